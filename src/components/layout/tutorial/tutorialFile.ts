import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import { readText } from '@/core/readText'

interface TutorialStep {
  title: string
  text: string
  imgUrl: string
  /** Shows something that the last version did not have. */
  new: boolean
  /** The page's name in the tracking events. */
  tracking: string
}

export interface TutorialPages {
  trackId: string
  /** Shown only to a player who asks for the tutorial. */
  disabled: boolean
  autoplayMs?: number
  steps: TutorialStep[]
}

/** The tutorial for this version of the app; undefined when the file has none. */
export async function fetchTutorial(): Promise<TutorialPages | undefined> {
  const file = fillHosts(await fetchDocument(ZEVO_CONFIGURATIONS.tutorialConfiguration))
  if (!isRecord(file) || !Array.isArray(file.tutorials)) {
    throw new TypeError('the tutorial file has no tutorials')
  }
  const entry = file.tutorials.filter(isRecord).find(({ version }) => isForThisApp(version))
  if (!entry) return undefined
  if (!Array.isArray(entry.steps) || !entry.steps.length) {
    throw new TypeError('the tutorial has no steps')
  }
  const { autoplay } = entry
  return {
    trackId: String(file.trackId),
    disabled: Boolean(entry.disabled),
    autoplayMs: isRecord(autoplay) && autoplay.status ? Number(autoplay.time) * 1000 : undefined,
    steps: entry.steps.filter(isRecord).map(readStep),
  }
}

function isForThisApp(version: unknown): boolean {
  const { appVersion } = ZEVO_CONFIGURATIONS
  return isRecord(version) && Number(version.min) <= appVersion && appVersion <= Number(version.max)
}

function readStep(step: Record<string, unknown>): TutorialStep {
  return {
    title: readText(step.title),
    text: readText(step.text),
    imgUrl: readText(step.imgUrl),
    new: Boolean(step.new),
    tracking: readText(step.tracking),
  }
}
