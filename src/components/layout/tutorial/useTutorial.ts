/*
 * Loads the tutorial pages as soon as it is called, then shows the first one or closes at once.
 * Each page shown is tracked, and closing tracks how the tutorial ended, may store the app version
 * as seen, and calls onClose. The model is set before anything is tracked, because the event names
 * are built from it.
 */
import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { BUS } from '@/core/events/viewBus'
import { seenVersions } from '@/services/rootView/tutorialCheck'
import { fetchTutorial, type TutorialPages } from './tutorialFile'

/** One showing of the tutorial: its pages, the page shown, and what is remembered at the end. */
export function useTutorial(isWatchingAgain: boolean, onClose: () => void) {
  const model = shallowRef<TutorialPages>()
  /** -1 until the first page shows. */
  const currentStep = ref(-1)
  const isShowAgainChecked = ref(true)
  const closing = ref(false)
  // False before the pages are here, as 0 is not undefined; with two pages it turns true at index
  // 1.
  const isLastStep = computed(() => currentStep.value + 1 === model.value?.steps.length)

  // Numbers the loads: an answer is dropped when a later load has begun or the scope has ended.
  let latest = 0
  async function load() {
    const request = ++latest
    const pages = await fetchTutorial().catch((error: unknown) => {
      console.warn('tutorial', error)
      return null
    })
    if (request !== latest) return
    // Undefined means no entry for this version; null means a failure that has already been
    // reported.
    if (pages === undefined) console.warn('tutorial slide not configured for app version')
    if (!pages) return close()

    model.value = pages
    if (pages.disabled && !isWatchingAgain) close()
    else showStep(0)
  }

  function showStep(index: number) {
    currentStep.value = index
    track('ENTER')
  }

  function close() {
    // Keeps the final event and onClose to one time, however often close is called.
    if (closing.value) return
    closing.value = true
    // Without pages nothing has been seen, and the next start tries again.
    if (model.value) {
      if (isLastStep.value) track('QUIT', { mostra: isShowAgainChecked.value ? HIDE : SHOW })
      else track('SKIP')
      if (isLastStep.value || isWatchingAgain) rememberSeen()
    }
    onClose()
  }

  function track(event: 'ENTER' | 'SKIP' | 'QUIT', more?: Record<string, string>) {
    BUS.emit('APP-TRACKING', `${model.value?.trackId}:${event}`, {
      accesso: isWatchingAgain ? '_rivedi' : '',
      step_tutorial: model.value?.steps[currentStep.value]?.tracking ?? '',
      ...more,
    })
  }

  function rememberSeen() {
    const seen = seenVersions()
    // Unticked, the version is stored only when the player watches again and there is no list yet;
    // an empty list counts as one.
    if (!isShowAgainChecked.value && (seen || !isWatchingAgain)) return
    const version = appState.version.trim()
    if (seen?.includes(version)) return
    localStorage.setItem(
      ZEVO_CONFIGURATIONS.tutorialLocalStorageKey,
      JSON.stringify([...(seen ?? []), version]),
    )
  }

  void load()
  watch(
    () => appState.remoteConfig,
    () => {
      // A load that finds no pages closes the tutorial, so this only replaces one still under way.
      if (!model.value && !closing.value) void load()
    },
  )
  onScopeDispose(() => latest++)

  return { model, currentStep, isShowAgainChecked, closing, isLastStep, showStep, close }
}

const HIDE = 'non_mostrare_più'
const SHOW = 'mostra_ancora'
