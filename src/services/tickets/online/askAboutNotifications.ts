import { watch } from 'vue'
import { service } from '@/core/instanceServices'

const QUESTION = {
  name: 'onlineTicketsNotification',
  title: 'Consenti notifiche',
  description: 'Vuoi ricevere una notifica sulle estrazioni delle tue giocate online?',
  mustBeRead: true,
  buttons: [
    { title: 'SI, ATTIVA NOTIFICHE', action: 'yes' },
    { title: 'NO, NON CONSENTIRE', action: 'no' },
  ],
}

/**
 * Whether the player wants them; undefined when the back button has cleared the dialog away. Such a
 * dialog never answers by itself, and the player would never hear that the slip was filed.
 */
export function askAboutNotifications(): Promise<boolean | undefined> {
  const dialogs = service('AppDialog')
  return new Promise((resolve) => {
    const end = (isWanted?: boolean) => {
      stopWatching()
      resolve(isWanted)
    }
    void dialogs.openDialog(QUESTION).then(({ choose }) => end(choose.action === 'yes'))
    // A press removes the dialog, too, but its answer comes first.
    const stopWatching = watch(
      () => dialogs.model.some(({ name }) => name === QUESTION.name),
      () => queueMicrotask(end),
    )
  })
}
