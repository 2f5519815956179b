import { recordOf } from '../../recordOf'

/** The page that `paginazione` asks for; without one, everything. */
export function pageOf<Row>(rows: Row[], paginazione: unknown): Row[] {
  const { index, group } = recordOf(paginazione)
  const size = Number(group) || rows.length
  const start = size * (Number(index) || 0)
  return rows.slice(start, start + size)
}
