import { ref, type Ref } from 'vue'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askPostLogon } from '@/services/store/askPostLogon'

/** The wheel that plays Dedadudozi this month; null until Marbo's service has named it. */
export function usePromotedWheel(): Readonly<Ref<string | null>> {
  const wheel = ref<string | null>(null)
  askPostLogon(ZEVO_SERVICES.MARBO.POSTLOGON).then(
    (answer) => {
      const name = answer?.ruotaDedadudoziInPromozione
      if (typeof name === 'string') wheel.value = name
    },
    () => {}, // the cards do without the mark
  )
  return wheel
}
