import { effectScope } from 'vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { install } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { AppTrackingAdobe } from './AppTrackingAdobe'
import { TrackingAdobeModule } from './TrackingAdobeModule'
import { startTrackingFirebase } from './startTrackingFirebase'
import { TrackingModule } from './TrackingModule'

/** Called in the set-up of the root view, before loading begins, and ends with that view. */
export function startTracking(): void {
  startTrackingFirebase()
  const pageTracker = install('AppTrackingAdobe', new AppTrackingAdobe())
  for (const tracker of [pageTracker, new TrackingAdobeModule(), new TrackingModule()]) {
    effectScope().run(() => tracker.start())
  }
}

/** `tracking-error`: keeps a trace of the tracked paths in the log, where a tester can read it. */
export function startTrackingErrors(): void {
  if (!platform.onDevice && !ZEVO_CONFIGURATIONS.local) return
  BUS.on('TRACKING-ERROR', (report) => logInfo('tracking-error', report))
}
