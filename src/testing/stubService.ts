import { onTestFinished } from 'vitest'
import { install, instanceServices, type InstanceServices } from '@/core/instanceServices'

/** Puts the part of a service that a test needs in its place, until the test has ended. */
export function stubService<Name extends keyof InstanceServices, Part extends object>(
  name: Name,
  part: Part,
): Part {
  install(name, part as unknown as InstanceServices[Name])
  onTestFinished(() => {
    delete instanceServices[name]
  })
  return part
}
