/*
 * Loads the played proposals and hands them out in a shallow ref, which ends as a list, perhaps an
 * empty one, or as 'ERROR'. The first request starts with the call itself; another follows when
 * the server's time moves to a different day than that of the last good answer. The counter
 * `latest` ties the requests to the scope: an answer is stored while its request is still the
 * newest.
 */
import { onScopeDispose, shallowRef, watch } from 'vue'
import { appState } from '@/appState'
import type { DateTime } from '@/core/dates/dateTime'
import { logInfo } from '@/core/Logger'
import { CLIENT } from '@/core/store'
import { askProposals, isQuickPlay } from '@/services/proposals/askProposals'
import type { ProposalCard } from '@/services/proposals/proposalCard'

const FILTERS = {
  '10eMarbo': 'DIECIEMARBO',
  Marbo: 'MARBO',
  Dorabella: 'CINQUEEMARBO',
} as const satisfies Record<string, ProposalCard['tipo']>

export type ProposalFilter = keyof typeof FILTERS

/** The proposals of the default retailer; null while they are on their way. A new day brings others. */
export function useProposals(filter: () => ProposalFilter | undefined) {
  const proposalsPlayed = shallowRef<ProposalCard[] | 'ERROR' | null>(null)
  let timeStampProposalsPlayed: DateTime | null = null
  let latest = 0

  async function getProposalsPlayed(): Promise<void> {
    const request = ++latest
    // Without a stamp the watcher stays quiet, both while this request runs and after it has
    // failed.
    timeStampProposalsPlayed = null
    proposalsPlayed.value = null
    let answer: ProposalCard[] | 'ERROR'
    try {
      const cards = await askProposals('PROPOSALSPLAYED', CLIENT.defaultVendorId)
      answer = cards.filter((card) => !isQuickPlay(card) && passes(card))
    } catch (error) {
      logInfo('[QuickGames]', 'no proposals', error) // the screen does without them
      answer = 'ERROR'
    }
    if (request !== latest) return
    proposalsPlayed.value = answer
    if (answer !== 'ERROR') timeStampProposalsPlayed = appState.timeStampServer
  }

  function passes({ tipo }: ProposalCard): boolean {
    const name = filter()
    const wanted = name && FILTERS[name]
    return !wanted || tipo === wanted
  }

  watch(
    () => appState.timeStampServer,
    (now) => {
      const isOutdated = now && timeStampProposalsPlayed?.isSameDay(now) === false
      if (isOutdated) void getProposalsPlayed()
    },
  )
  // Raising the counter makes a request still under way outdated, so its answer is dropped.
  onScopeDispose(() => latest++)
  void getProposalsPlayed()

  return proposalsPlayed
}
