/*
 * Runs `init` once with an update that fails for a refused token and a renewal that brings none,
 * then checks that the user is signed out just when the store reports a refusal.
 */
import { runInAction } from 'mobx'
import { expect, test, vi } from 'vitest'
import { AppLauncher } from '../../../core/launch/AppLauncher'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStore } from '../../../core/session/DataStore'
import { phone } from '../../../native/phone'
import { WidgetController } from './WidgetController'

class Widgets extends WidgetController {
  protected readonly name = 'widgets'
  protected reconcile = () => Promise.reject({ error: 401 })
  saveLogin = async () => undefined
  updateAll = async () => undefined
}

test.each([
  ['keeps the user signed in while the cloud is in trouble', false],
  ['signs the user out once the cloud refuses to renew the tokens', true],
])('updating widgets %s', async (_, isRefused) => {
  // Off Android `init` returns before it reconciles, so no sign-out could be seen in either case.
  vi.spyOn(phone, 'isAndroid', 'get').mockReturnValue(true)
  vi.spyOn(AppLauncher, 'waitForLauch').mockResolvedValue(undefined as never)
  // False in both cases: a renewed token would end the run early, before `isRefused` is read.
  vi.spyOn(currentUserStore, 'renewTokens').mockResolvedValue(false)
  vi.spyOn(currentUserStore, 'isRefused', 'get').mockReturnValue(isRefused)
  const signOut = vi.fn()
  DataStore.logoutClear = signOut
  runInAction(() => (currentUserStore.at = 'token'))
  await new Widgets().init()
  expect(signOut).toHaveBeenCalledTimes(isRefused ? 1 : 0)
})
