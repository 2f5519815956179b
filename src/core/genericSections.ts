/** The live draw shows start afresh when they are opened again while they are shown. */
const LIVE_SHOWS = ['estrazioneFrequente', 'estrazioneImmediata'] as const

export type LiveShow = (typeof LIVE_SHOWS)[number]

/** What the routed generic view can show as a component. */
export type GenericSection =
  | LiveShow
  | 'estrazioneCinqueEmarbo'
  | 'archive10eMarbo'
  | 'archive5eMarbo'
  | 'archiveMarbo'
  | 'stats10eMarbo'
  | 'stats5eMarbo'
  | 'statsMarbo'
  | 'streamingMarbo'
  | 'archivioStreamingMarbo'

export function isLiveShow(name: string): boolean {
  return LIVE_SHOWS.some((show) => show === name)
}
