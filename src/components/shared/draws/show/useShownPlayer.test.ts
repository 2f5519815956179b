/*
 * Checks that an open outcome survives a new login of the same player, but not that of another
 * one.
 */
import { effectScope, nextTick, ref, shallowRef } from 'vue'
import { expect, it, onTestFinished } from 'vitest'
import { showLayer } from '@/appState'
import { CLIENT } from '@/core/store'
import { useShownPlayer } from './useShownPlayer'

it('closes the outcome of one player before the next one, logged in over a showcase, sees it', async () => {
  const logIn = (idContoGioco: string) =>
    Object.assign(CLIENT, { logged: true, stateClient: { vendorId: '1', idContoGioco } })
  const openDetail = ref(true)
  const detailsPlayed = shallowRef<unknown>(['a win'])
  const scope = effectScope()
  onTestFinished(() => {
    scope.stop()
    showLayer('main')
    Object.assign(CLIENT, { logged: false, stateClient: null })
  })
  // The login comes first because `useShownPlayer` notes the current player when it is set up.
  logIn('7')
  scope.run(() => useShownPlayer({ openDetail, detailsPlayed }))

  const isOpenAfterLogin = async (idContoGioco: string) => {
    // With another layer on top and nobody logged in, there is no current player. The wait lets
    // the watcher see this before the login and the return to the main layer.
    showLayer('stack')
    CLIENT.logged = false
    await nextTick()
    logIn(idContoGioco)
    showLayer('main')
    await nextTick()
    return openDetail.value
  }
  // The order matters: player 7 must find the outcome still open for the login of player 8 to
  // close it.
  expect(await isOpenAfterLogin('7')).toBe(true)
  expect(await isOpenAfterLogin('8')).toBe(false)
  expect(detailsPlayed.value).toBeNull()
})
