import type { Component } from 'vue'

/** The live draw shows start afresh when they are opened again while they are shown. */
const LIVE_SHOWS = ['estrazioneFrequente', 'estrazioneImmediata'] as const

type GenericSection =
  | (typeof LIVE_SHOWS)[number]
  | 'estrazioneCinqueEmarbo'
  | 'archive10eMarbo'
  | 'archive5eMarbo'
  | 'archiveMarbo'
  | 'stats10eMarbo'
  | 'stats5eMarbo'
  | 'statsMarbo'
  | 'streamingMarbo'
  | 'archivioStreamingMarbo'

/** Where each section's module stands: `name: () => import('@/asyncModules/name')`. */
const SECTIONS: { [Section in GenericSection]?: () => Promise<{ default: Component }> } = {}

/** The name comes from the address: it may be any text. */
export async function loadSection(name: string): Promise<Component> {
  const load = Object.hasOwn(SECTIONS, name) ? SECTIONS[name as GenericSection] : undefined
  if (!load) throw new Error(`there is no section "${name}"`)
  return (await load()).default
}

export function isLiveShow(name: string): boolean {
  return LIVE_SHOWS.some((show) => show === name)
}
