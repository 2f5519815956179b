/**
 * The single objects that the whole app shares, by name. Each is declared beside its class:
 * `declare module '@/core/instanceServices' { interface InstanceServices { AppDialog: AppDialog } }`
 */
export interface InstanceServices {} // eslint-disable-line @typescript-eslint/no-empty-object-type

export const instanceServices: Partial<InstanceServices> = {}

export function install<Name extends keyof InstanceServices>(
  name: Name,
  instance: InstanceServices[Name],
): InstanceServices[Name] {
  instanceServices[name] = instance
  return instance
}

/** For callers that can do without: some services exist only once the configuration has loaded. */
export function findService<Name extends keyof InstanceServices>(
  name: Name,
): InstanceServices[Name] | undefined {
  return instanceServices[name]
}

export function service<Name extends keyof InstanceServices>(name: Name): InstanceServices[Name] {
  const instance = findService(name)
  if (!instance) throw new Error(`${name} is not installed yet`)
  return instance as InstanceServices[Name]
}
