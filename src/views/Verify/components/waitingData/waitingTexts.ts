import { isRecord } from '@/core/isRecord'
import { setting, type RemoteConfiguration } from '@/core/configuration/remoteConfiguration'

/** Each "<br>" in them is a line break, in the operator's as well. */
const DEFAULT_TEXTS = {
  first: 'Elaborazione in corso<br>incrocia le dita',
  second: "Attendi ancora un po', <br>ci siamo quasi",
  third: 'Fidati di noi,<br>qualche altro istante',
  four: 'Ci dispiace!<br>Riprova a scansionare',
  assistanceBtn: 'Invia segnalazione',
  sendedAssistance: 'Segnalazione inviata',
}

type WaitingText = keyof typeof DEFAULT_TEXTS

const DEFAULT_SECONDS = 10

/** How long the player waits, and what they read meanwhile. */
export function readWaiting(remoteConfig: RemoteConfiguration | null) {
  const waiting = setting(remoteConfig, 'infoDevice')?.waiting
  if (!isRecord(waiting)) {
    return { seconds: DEFAULT_SECONDS, showAssistance: false, text: lines(DEFAULT_TEXTS) }
  }
  return {
    seconds: Number(waiting.time) || 0,
    showAssistance: Boolean(waiting.showAssistance),
    text: lines(isRecord(waiting.messages) ? waiting.messages : DEFAULT_TEXTS),
  }
}

const lines = (texts: Record<string, unknown>) => (name: WaitingText) =>
  String(texts[name] ?? '').replace(/\s*<br\s*\/?>\s*/gi, '\n')

/** The text for each quarter of the time; the last one offers help, if there is any. */
export function waitingStage(
  remaining: number,
  seconds: number,
  showAssistance: boolean,
): 'first' | 'second' | 'third' | 'four' {
  if (remaining === seconds) return 'first'
  const quarters = (4 * remaining) / seconds
  if (quarters <= 1 && showAssistance) return 'four'
  if (quarters <= 2) return 'third'
  return quarters <= 3 ? 'second' : 'first'
}
