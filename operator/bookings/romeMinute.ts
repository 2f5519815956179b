import { inRome } from '../clock'

/** A moment as the booking service writes it: "04/05/2024 10:00". */
export const romeMinute = (momentMs: number) => inRome(momentMs).toFormat('dd/MM/yyyy HH:mm')
