import { computed } from 'vue'
import type { ListAnswer, ListRequest } from '@/components/shared/games/keypad/useListRequest'
import { INFO_TEXTS } from '@/core/messages/infoTexts'
import { BUS, useBus } from '@/core/events/viewBus'
import { tell } from '@/services/games/engine/serviceMessages'
import { emitGame, GAME_EVENTS } from '../engine/gameEvents'
import { COUNT_TYPES, type CountKind, type OptionsRecord } from '../engine/options/optionsRecord'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'OPEN-INPUTS-5EMARBO': [request: ListRequest<CountKind>]
    'OPEN-INPUTS-5EMARBO-RESPONSE': [answer: ListAnswer<CountKind>]
  }
}

/** The ways to another count: the stepper, its list, and the answer to the message of a limit. */
export function useCountChoice(options: Readonly<OptionsRecord>) {
  /** Both times together are two draws. */
  const hasBothDraws = computed(
    () => options.primaEstrazioneSelected && options.secondaEstrazioneSelected,
  )
  /** The subscriptions cannot go lower. */
  const disabledSubscription = computed(
    () => options.SubscriptionSelected <= (hasBothDraws.value ? 2 : 1),
  )

  function changeType(kind: CountKind, value: number): void {
    if (value < 1) return
    if (value === 1 && hasBothDraws.value) {
      return tell(INFO_TEXTS.CINQUEEMARBO.INFO_ABBONAMENTI_DISABILITATI)
    }
    emitGame('viewEmit_5emarbo_Change_Multiple_Or_Subscription', { type: COUNT_TYPES[kind], value })
  }

  function openKeyboard(): void {
    BUS.emit('OPEN-INPUTS-5EMARBO', {
      type: 'list',
      typeCallBack: 'SubscriptionSelected',
      text: 'abbonamenti',
      value: options.SubscriptionSelected,
      maxValue: options.maxSubscription,
    })
  }

  /** It only ever lowers them: a link may have begun another slip under the message. */
  function callBackMaxSubscription(): void {
    const { SubscriptionSelected, maxSubscription } = options
    if (SubscriptionSelected > maxSubscription) changeType('SubscriptionSelected', maxSubscription)
  }

  useBus('OPEN-INPUTS-5EMARBO-RESPONSE', ({ typeCallBack, value }) =>
    changeType(typeCallBack, value),
  )
  useBus(GAME_EVENTS.viewEmit_5emarbo_callBack_max_subscription, callBackMaxSubscription)

  return { disabledSubscription, changeType, openKeyboard }
}
