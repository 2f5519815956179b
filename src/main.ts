import '@/core/coreControllers'
import '@/core/AlertController'
import '@/styles/index.css'
import { publishGlobals } from '@/core/globals'
import { nextTask } from '@/core/nextTask'
import { platform } from '@/platform'
import { startApp } from '@/startApp'
import { offerStandIns } from '@/testing/offerStandIns'

async function boot(): Promise<void> {
  publishGlobals()
  if (import.meta.env.VITE_LOCAL_OPERATOR === 'true') await offerStandIns()
  await platform.lifecycle.whenReady()
  await nextTask()
  startApp()
}

void boot()
