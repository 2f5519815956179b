import { h } from 'vue'
import { RouterView } from 'vue-router'
import { CLIENT } from '@/core/store'
import type { SCREENS as Screens } from '../screens'
import StoreFrame from '../StoreFrame.vue'
import { useRouteGuards } from '../useRouteGuards'

const profileFrame = {
  setup() {
    useRouteGuards({ checkAgainOn: () => CLIENT.endLogIn })
    return () => h(RouterView)
  },
}
const frames = { profile: profileFrame, storeFrame: StoreFrame }
const emptyScreen = { render: () => null }

/** For tests of navigation: the frames with their guards, and in place of the screens nothing. */
export const SCREENS = new Proxy(frames, {
  get: (_frames, name) => frames[name as keyof typeof frames] ?? emptyScreen,
}) as unknown as typeof Screens
