/*
 * Carries out the action of a banner by turning it into events on `BUS`. `openBanner` takes the
 * action out of unchecked params, then `runAction` chooses by `type` between a section, a link and
 * a showcase. An unknown `type` does nothing.
 */
import { nextTick } from 'vue'
import { isRecord } from '@/core/isRecord'
import { BUS } from '@/core/events/viewBus'
import { leaveShowcaseRequest } from '@/services/navigation/showcaseRequest'

/** The deep link that opens each showcase. */
const SHOWCASE_LINKS = {
  vetrinaSF: 'vetrinaSCF',
  vetrinaBigliettiSF: 'vetrinaBigliettiSCF',
} as const

/** A shop's page has banners; their actions come from outside. */
export function openBanner(params: unknown): void {
  const action = isRecord(params) ? params.action : undefined
  if (!isRecord(action)) return console.warn('[storeLocator] a banner without an action')
  // Nothing has been emitted yet when `openBanner` returns.
  void nextTick(() => runAction(action))
}

/**
 * The rest, such as `idGioco`, stays in `action` for the showcase.
 */
function runAction({ type, target, ...action }: Record<string, unknown>): void {
  if (typeof target !== 'string') return
  switch (type) {
    case 'OPEN-SECTION':
      return BUS.emit('OPEN-DEEP-LINK', target)
    case 'OPEN-LINK-EXT':
      return BUS.emit('LOAD-CONTENT', { link: target, target: 'external' })
    case 'OPEN-LINK-INT':
      return BUS.emit('LOAD-CONTENT', { link: target, target: 'internal' })
    case 'OPEN-GAME-SCF':
      if (target === 'vetrinaSF' || target === 'vetrinaBigliettiSF') openShowcase(target, action)
  }
}

function openShowcase(
  showcase: keyof typeof SHOWCASE_LINKS,
  { idGioco }: Record<string, unknown>,
): void {
  // Left before the deep link goes out, so that the request is there when the showcase opens. An
  // `idGioco` of 42 asks for that game; only undefined asks for all, so null still counts as a
  // game.
  leaveShowcaseRequest(
    showcase,
    idGioco === undefined ? { type: 'OPEN-ALL' } : { type: 'OPEN-GAME', gioco: idGioco },
  )
  BUS.emit('OPEN-DEEP-LINK', SHOWCASE_LINKS[showcase])
}
