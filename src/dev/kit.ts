import { createApp } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { install } from '@/core/instanceServices'
import { DieciEMarboVideoService } from '@/services/DieciEMarboVideoService'
import { registerDesignComponents } from '@/Templates'
import '@/core/coreControllers' // the schedules ask for the draws
import '@/styles/index.css'
import { homeContents, remoteConfig } from './kit/documents'
import KitPage from './KitPage.vue'
import PhoneFrame from './PhoneFrame.vue'

const WIDEST_PHONE_PX = 900

if (innerWidth > WIDEST_PHONE_PX) {
  createApp(PhoneFrame).mount('#viewcontainer')
} else {
  // Some components ask which screen they stand on.
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/home', name: 'home', component: KitPage },
      { path: '/:screen(.*)', component: KitPage },
    ],
  })
  appState.remoteConfig = { ...remoteConfig, HOME_CONFIGURATIONS_CMS: homeContents }
  appState.timeStampServer = toDateTime('2025-12-01T12:00') // the national lottery is on sale
  install('DieciEMarboVideoService', new DieciEMarboVideoService(router))

  const app = createApp(KitPage).use(router)
  registerDesignComponents(app)
  await router.push('/home')
  app.mount('#viewcontainer')
  // once the slides have come, as they move what stands below
  setTimeout(() => document.getElementById(location.hash.slice(1))?.scrollIntoView(), 700)
}
