import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'

type Step =
  | 'SERVICE-MODULE-getNextGame'
  | 'SERVICE-MODULE-getClientListPlay'
  | 'SERVICE-MODULE-getCurrentExtraction'
  | 'SERVICE-MODULE-getLastListExtractionS'
  | 'SERVICE-MODULE-getNumberSubscribe'

type Topic =
  | 'ESTRAZIONEFREQUENTE-GET-NEXT-GAME'
  | 'ESTRAZIONEFREQUENTE-GET-CLIENT-LIST-PLAY'
  | 'ESTRAZIONEFREQUENTE-GET-CURRENT-EXTRACTION'
  | 'ESTRAZIONEFREQUENTE-GET-LAST-LIST-EXTRATIONS'
  /** The show has left the screen: nothing goes on, but what is known stays. */
  | 'ESTRAZIONEFREQUENTE-STOP'

declare module '@/core/events/publicEvents' {
  interface EstrazioneFrequenteSteps extends Record<Step, true> {} // eslint-disable-line @typescript-eslint/no-empty-object-type
  interface ModuleTopics extends Record<Topic, true> {} // eslint-disable-line @typescript-eslint/no-empty-object-type
}

export const SHOW_EVENTS = PUBLIC_EVENTS_ZEVO.ESTRAZIONE_FREQUENTE

export const EBUS = SHOW_EVENTS.BUS_EVENT
