import { createApp } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { install } from '@/core/instanceServices'
import { DieciEMarboVideoService } from '@/services/DieciEMarboVideoService'
import { registerDesignComponents } from '@/Templates'
import '@/core/coreControllers' // the schedules ask for the draws
import '@/styles/index.css'
import KitPage from './KitPage.vue'
import PhoneFrame from './PhoneFrame.vue'

const WIDEST_PHONE_PX = 900

if (innerWidth > WIDEST_PHONE_PX) {
  createApp(PhoneFrame).mount('#viewcontainer')
} else {
  // Some components ask which screen they stand on.
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', name: 'home', component: KitPage }],
  })
  install('DieciEMarboVideoService', new DieciEMarboVideoService(router))

  const app = createApp(KitPage).use(router)
  registerDesignComponents(app)
  await router.push('/')
  app.mount('#viewcontainer')
  // once the slides have come, as they move what stands below
  setTimeout(() => document.getElementById(location.hash.slice(1))?.scrollIntoView(), 700)
}
