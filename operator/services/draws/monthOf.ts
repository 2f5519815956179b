import { romeDay } from '../../clock'

/** The first day of the month that a request names as `mese` and `anno`; undefined without one. */
export function monthOf({ anno, mese }: Record<string, unknown>) {
  return romeDay(Number(anno), Number(mese))
}
