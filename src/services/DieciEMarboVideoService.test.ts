/*
 * Leaves the home by a real router and reads after each navigation whether the service's hook has
 * opened the floating player.
 */
import { createMemoryHistory, createRouter } from 'vue-router'
import { expect, it } from 'vitest'
import { DieciEMarboVideoService } from './DieciEMarboVideoService'

it.each([
  ['/store', 1, [true]],
  ['/store', 0, [false]],
  // opened, put aside at once, and back with the first screen that may show it
  ['/verify /verifyKDV /store', 1, [false, false, true]],
  ['/home?tutorial=true', 1, [false]],
])('from the home to %s with the volume at %d', async (path, volume, expected) => {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:screen', component: {} }],
  })
  // Done before the service registers its hook, so the hook first sees the step away from the
  // home.
  await router.push('/home')
  const { videoProps } = new DieciEMarboVideoService(router)
  Object.assign(videoProps, { play: true, volume })

  const seen: boolean[] = []
  for (const address of path.split(' ')) {
    // For the third row, /verify saves true and hides the player, /verifyKDV restores and saves it
    // again, and /store restores it.
    await router.push(address)
    expect(videoProps.floatingVisible).toBe(videoProps.floatingEnabled)
    seen.push(videoProps.floatingEnabled)
  }
  expect(seen).toEqual(expected)
})
