import type { Component } from 'vue'
import type { GenericSection } from '@/core/genericSections'

/** Where each section's module stands: `name: () => import('./name')`. */
const SECTIONS: { [Section in GenericSection]?: () => Promise<{ default: Component }> } = {}

/** The name comes from the address: it may be any text. */
export async function loadSection(name: string): Promise<Component> {
  const load = Object.hasOwn(SECTIONS, name) ? SECTIONS[name as GenericSection] : undefined
  if (!load) throw new Error(`there is no section "${name}"`)
  return (await load()).default
}
