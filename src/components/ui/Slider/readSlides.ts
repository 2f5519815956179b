/*
 * Supplies slides from two sources: the banners of a configuration, at once, or the answer of a
 * slide service, after a fetch. Missing banners give an empty list, but a malformed service answer
 * throws.
 */
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import type { SliderConfig, SliderItem } from './sliderItem'

export function configuredSlides(config: SliderConfig | null | undefined): SliderItem[] {
  // An empty banners list also returns here, so "visible" stays untouched.
  if (config?.banners) return config.banners.filter((banner) => banner.url)
  if (config && !config.url) config.visible = false // its host reads it and leaves the place empty
  return []
}

/** The slides of a service's first component that has an `id`. */
export async function fetchSlides(address: string): Promise<SliderItem[]> {
  return readSlides(await fetchDocument(address, 'v'))
}

function readSlides(answer: unknown): SliderItem[] {
  const components = isRecord(answer) && Array.isArray(answer.components) ? answer.components : []
  // The key alone counts, whatever its value. Later components with an id are ignored, even if
  // this one has no items.
  const component: unknown = components.find((one) => isRecord(one) && 'id' in one)
  const data = isRecord(component) && component.data
  if (!isRecord(data) || !Array.isArray(data.items)) {
    throw new TypeError('the slide service names no slides')
  }
  return fillHosts(data.items as SliderItem[])
}
