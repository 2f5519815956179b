import { service } from '@/core/instanceServices'

/** What a shop's terminal reads from the code. */
type BookingQrText = `PRNMRB${string}`

/** The picture of a booking's code, as a data URL. It has no margin of its own. */
export function getQrcodeData(bookingId: string, size: number): Promise<string> {
  const generator = service('QRCODE')
  generator.value = `PRNMRB${bookingId}` satisfies BookingQrText
  generator.size = size
  generator.level = 'H'
  generator.padding = 0
  generator.foreground = '#000000'
  return generator.toDataURL()
}
