/*
 * Prints the biometric state and the device data into a system dialog, then emits an analytics
 * event according to the button that closes it. The two sending buttons lead to one emit each on
 * the bus, and any other choice ends the function without an event.
 */
import { service } from '@/core/instanceServices'
import { escapeMarkup } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import type { BiometricAuthService } from '@/services/account/BiometricAuthService'

/** What support asks for when the biometric login fails; its buttons try out the analytics. */
export async function getBiometricTrackingSettingsInfo({
  state,
}: BiometricAuthService): Promise<void> {
  // The empty object keeps the destructuring from throwing while there is no device information;
  // model and version then print their NA texts.
  const { manufacturer, model, version } = platform.device.information ?? {}
  const lines = [
    'Biometric:',
    `technicalTracking Status: ${state.technicalTracking}`,
    `device feature: ${state.device.feature?.type ?? 'disabled'}`,
    `device model: ${model ? `${manufacturer} | ${model}` : 'Device Model NA'}`,
    `SO version: ${version || 'SO Version NA'}`,
  ]
  // Each line is escaped before the join, so the line breaks remain markup while the device's own
  // values are shown as text.
  const { choose } = await service('AppDialog').openDialog({
    name: 'BiometricTrackingSettingsInfo',
    title: 'Info di Sistema',
    description: lines.map(escapeMarkup).join('<br>'),
    buttons: [
      { title: 'INVIA EVENTO ANALYTICS FB', action: 'SEND_EVENT' },
      { title: 'INVIA PAGEVIEW ANALYTICS FB', action: 'SEND_PAGE' },
      { title: 'CHIUDI', action: 'OK' },
    ],
  })
  if (choose.action === 'SEND_EVENT') {
    BUS.emit('APP-TRACKING', 'MODALI_SCHEDINA:ACTION', {
      modal_name: 'technical:tracking:event_profiling',
      context: 'technical',
      label: 'tracking:event_profiling',
    })
  }
  if (choose.action === 'SEND_PAGE') {
    BUS.emit('APP-TRACKING', 'MODALI_SCHEDINA:PAGE-CHANGE', {
      modal_name: 'page_profiling',
      context: 'technical:tracking:page_profiling',
    })
  }
}
