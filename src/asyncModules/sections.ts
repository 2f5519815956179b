/*
 * Maps section names to dynamic imports, so that a section's code is fetched only when loadSection
 * asks for it. The record is typed by GenericSection, and a name without an entry doesn't compile.
 */
import type { Component } from 'vue'
import type { GenericSection } from '@/core/genericSections'

/** Where each section's module stands: `name: () => import('./name')`. */
const SECTIONS: Record<GenericSection, () => Promise<{ default: Component }>> = {
  estrazioneFrequente: () => import('./estrazioneFrequente'),
  estrazioneImmediata: () => import('./estrazioneImmediata'),
  estrazioneCinqueEmarbo: () => import('./estrazioneCinqueEmarbo'),
  archive10eMarbo: () => import('./archive10eMarbo'),
  archive5eMarbo: () => import('./archive5eMarbo'),
  archiveMarbo: () => import('./archiveMarbo'),
  stats10eMarbo: () => import('./stats10eMarbo'),
  stats5eMarbo: () => import('./stats5eMarbo'),
  statsMarbo: () => import('./statsMarbo'),
  streamingMarbo: () => import('./streamingMarbo'),
  archivioStreamingMarbo: () => import('./archivioStreamingMarbo'),
}

/** The name comes from the address: it may be any text. */
export async function loadSection(name: string): Promise<Component> {
  // A plain lookup would also find inherited members: "constructor" would yield a function and get
  // past the check below.
  const load = Object.hasOwn(SECTIONS, name) ? SECTIONS[name as GenericSection] : undefined
  // As the function is async, callers get this as a rejected promise, just like a failed import.
  if (!load) throw new Error(`there is no section "${name}"`)
  return (await load()).default
}
