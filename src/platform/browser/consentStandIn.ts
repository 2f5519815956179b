/*
 * Keeps the player's consent as one JSON record in `localStorage`, from category to yes or no.
 * `ask` mounts a dialog that reads the present answers through `getStatus` and, on closing,
 * replaces the whole record.
 */
import { createApp } from 'vue'
import ConsentDialog from './ConsentDialog.vue'

const STORAGE_KEY = 'brivanaDevice.consent'

type Consent = Record<string, boolean>

/** A small consent service that really asks and remembers. */
export const consentStandIn = {
  hasAnswer: () => localStorage.getItem(STORAGE_KEY) !== null,

  /** 1 given, 0 refused, -1 not asked yet. */
  getStatus(category: string): number {
    const stored = localStorage.getItem(STORAGE_KEY)
    const isGiven = stored ? (JSON.parse(stored) as Consent)[category] : undefined
    // A category that the stored record lacks also gives -1, even though `hasAnswer` is true by
    // then.
    return isGiven === undefined ? -1 : Number(isGiven)
  },

  ask(startsWithChoices: boolean): void {
    const container = document.body.appendChild(document.createElement('div'))
    const dialog = createApp(ConsentDialog, {
      startsWithChoices,
      isGiven: (category: string) => consentStandIn.getStatus(category) === 1,
      onClose(consent: Consent) {
        localStorage.setItem(STORAGE_KEY, JSON.stringify(consent))
        dialog.unmount()
        container.remove()
        // Sent after the record is stored, so a listener that asks for a status gets the new
        // answer.
        document.dispatchEvent(new Event('allSDKViewsDismissed'))
      },
    })
    dialog.mount(container)
  },
}
