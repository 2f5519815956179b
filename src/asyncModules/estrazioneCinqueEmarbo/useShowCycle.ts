import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { appState } from '@/appState'
import { toDateTime, type DateTime } from '@/core/dates/dateTime'
import { readDorabellaDraw } from '@/core/draws/drawAnswers'
import { untilAborted } from '@/core/draws/untilAborted'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askGameService } from '@/core/http/askGameService'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { ZEVO_STORE } from '@/core/store'
import { whileWaiting } from '@/core/waiting'
import { fetchServerTime } from '@/services/rootView/serverTime'
import { fetchDrawnDraw, type DorabellaDraw, type DrawTime } from './drawnDraw'

/**
 * Whether the player waits for the draw or watches it. The server alone knows whether it is there.
 * Once it is shown, no answer takes it back.
 */
export function useShowCycle(close: () => void) {
  const nextDraw = ZEVO_STORE.NEXT_EXTRACTION_CINQUEEMARBO
  const state = ref<'INIT' | 'WAITING' | 'START_EXTRACTION'>('INIT')
  const timeStampServer = shallowRef<DateTime>()
  const acceptedDraw = shallowRef<DorabellaDraw>()

  // The wait can last past midnight.
  watch(
    () => appState.timeStampServer,
    (now) => {
      const shown = timeStampServer.value
      if (now && shown && now > shown) timeStampServer.value = now
    },
  )

  const leaving = new AbortController()
  onScopeDispose(() => leaving.abort())
  const ask = <Answer>(request: Promise<Answer>) => untilAborted(request, leaving.signal)

  async function enterSection() {
    try {
      await whileWaiting(getTimeStamp)
    } catch {
      if (leaving.signal.aborted) return
      showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, { buttons: true })
      close()
    }
  }

  async function getTimeStamp() {
    timeStampServer.value = toDateTime(await ask(fetchServerTime()))
    if (nextDraw.readyToWatch) await getCurrentExtraction()
    else state.value = 'WAITING'
  }

  async function getCurrentExtraction() {
    const { DATI_LOOP_VISORE } = ZEVO_SERVICES.CINQUEEMARBO
    const current = readCurrentDraw(await ask(askGameService(DATI_LOOP_VISORE)))
    if (!current || !nextDraw.readyToWatch) {
      state.value = 'WAITING'
      return
    }
    timeStampServer.value = current.serverTime
    await checkIfExtrationIsReady(current)
  }

  async function checkIfExtrationIsReady(time: DrawTime) {
    // Whatever keeps the draw from coming, the show goes on waiting for it.
    const draw = await ask(fetchDrawnDraw(time)).catch(() => undefined)
    if (leaving.signal.aborted || state.value === 'START_EXTRACTION') return
    if (draw) acceptedDraw.value = draw
    state.value = draw ? 'START_EXTRACTION' : 'WAITING'
  }

  void enterSection()

  return { state, timeStampServer, acceptedDraw, checkIfExtrationIsReady }
}

/** Undefined when the service names no draw. */
function readCurrentDraw(answer: unknown): (DrawTime & { serverTime: DateTime }) | undefined {
  try {
    const { serverMs, startMs, drawNumber } = readDorabellaDraw(answer)
    if (drawNumber === null) return undefined
    return {
      serverTime: toDateTime(serverMs),
      orarioInizioEstrazione: toDateTime(startMs),
      progGiornaliero: drawNumber,
    }
  } catch {
    return undefined // a refusal, or a message in its place
  }
}
