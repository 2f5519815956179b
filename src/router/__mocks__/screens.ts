import { h } from 'vue'
import { RouterView } from 'vue-router'
import { CLIENT } from '@/core/store'
import type { SCREENS as Screens } from '../screens'
import { useRouteGuards } from '../useRouteGuards'

const guardedFrame = (checkAgainOn?: () => unknown) => ({
  setup() {
    useRouteGuards({ checkAgainOn })
    return () => h(RouterView)
  },
})
const frames = { profile: guardedFrame(() => CLIENT.endLogIn), storeFrame: guardedFrame() }
const emptyScreen = { render: () => null }

/** For tests of navigation: the frames with their guards, and in place of the screens nothing. */
export const SCREENS = new Proxy(frames, {
  get: (_frames, name) => frames[name as keyof typeof frames] ?? emptyScreen,
}) as unknown as typeof Screens
