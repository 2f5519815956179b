import { isRecord } from '@/core/isRecord'
import { askPlugin, findPlugin } from './plugins'

/** A member is missing when the device doesn't tell it. */
export interface DeviceInformation {
  platform?: string
  version?: string
  manufacturer?: string
  model?: string
  uuid?: string
}

export const device = {
  /** What the shell knows at once; undefined in a browser. */
  get information(): DeviceInformation | undefined {
    return findPlugin('DeviceInformation')
  },

  get isAndroid(): boolean {
    return device.information?.platform?.toLowerCase() === 'android'
  },

  /** Asks the device anew: its uuid can come late, or change. Undefined when it answers nothing. */
  async getInfo(): Promise<{ version: string; model: string; uuid: string } | undefined> {
    const answer = await askPlugin('DeviceInformation', (plugin, ...callbacks) =>
      plugin.getInfo(...callbacks),
    )
    if (!isRecord(answer)) return undefined
    const { version, model, uuid } = answer
    return { version: asText(version), model: asText(model), uuid: asText(uuid) }
  },
}

function asText(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : ''
}
