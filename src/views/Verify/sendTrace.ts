/*
 * Starts, labels and stops a trace in direct succession, so its attribute is what counts; without
 * the service nothing is sent.
 */
import { findService } from '@/core/instanceServices'
import type { TraceAttribute } from '@/services/FirebaseInstance'

/** A whole trace at once. */
export function sendTrace(trace: string, attribute: TraceAttribute): void {
  const device = findService('InfoDevice')
  device?.technicalTracking('start', trace)
  device?.technicalTracking('putAttribute', trace, [attribute])
  device?.technicalTracking('stop', trace)
}
