/*
 * Creates the router on the section history, so that both move through one platform history.
 */
import { createRouter } from 'vue-router'
import { AppRoutes } from './routes'
import { createSectionHistory } from './sectionHistory'

export const sectionHistory = createSectionHistory()

export const router = createRouter({
  history: sectionHistory.routerHistory,
  routes: AppRoutes,
})
