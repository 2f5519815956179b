import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { readJson } from '@/core/readJson'

/** The state of the notice "Schedine trasferite". */
interface CartTransfertConfig {
  /** The cart went to a terminal, and the player has not closed the notice yet. */
  notify: boolean
  /** The player never wants to see the notice again. */
  disabled?: true
}

export function readCartTransfertConfig(): CartTransfertConfig | undefined {
  const stored = readJson(localStorage.getItem(ZEVO_CONFIGURATIONS.nameCartTransfertModal))
  if (!isRecord(stored)) return undefined
  return { notify: stored.notify === true, ...(stored.disabled ? { disabled: true } : {}) }
}

export function changeCartTransfertConfig(change: CartTransfertConfig): void {
  const config = JSON.stringify({ ...readCartTransfertConfig(), ...change })
  try {
    localStorage.setItem(ZEVO_CONFIGURATIONS.nameCartTransfertModal, config)
  } catch (error) {
    logInfo('[core] cart notice', String(error)) // a full storage must not keep a played code alive
  }
}
