/*
 * Checks that six ways into the app end in the same two steps: loading the user's features, then
 * starting notifications. Each entry of `waysToSignIn` triggers one way, with the cloud's answers
 * mocked, and the test records the two calls in `came`. The ways share global stores, so these are
 * emptied after each case.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { settingStore } from '../../../core/session/SettingStore'
import { startCentre } from '../centre/startCentre'
import RegisterResetVerifyCodeScreen from '../register/RegisterResetVerifyCodeScreen'
import { signIn, signInAsGuest } from '../signIn/signIn'

const welcome = { error: 0, data: { at: 'at', rt: 'rt', region: 'us', user: { apikey: 'me', countryCode: '+1' } } }
const none = { top: 0, left: 0, right: 0, bottom: 0, x: 0, y: 0, width: 390, height: 844 }
const visit = { retryCount: 0 }

/**
 * Goes through the real form rather than calling a function. `tempAccount` is filled first, so
 * that the test can see at the end that it was emptied.
 */
function setPassword(operateType: 'register' | 'reset'): void {
  vi.spyOn(UserHttp, 'registerAndReset').mockResolvedValue(welcome)
  LoginRegisterResetUtils.tempAccount = 'me@a.b'
  const params = { operateType, account: 'me@a.b', countryCode: '+1', title: '' }
  render(
    <SafeAreaProvider initialMetrics={{ insets: none, frame: none }}>
      <RegisterResetVerifyCodeScreen {...({ route: { params }, navigation: {} } as any)} />
    </SafeAreaProvider>,
  )
  const type = (name: string, value: string) => fireEvent.change(screen.getByLabelText(name), { target: { value } })
  type('Verification code', '123456')
  type('New password', 'sunny-days')
  type('Repeat the password', 'sunny-days')
  fireEvent.click(screen.getByRole('button', { name: operateType === 'register' ? 'Create account' : 'Save password' }))
}

const credentials = { account: 'me@a.b', secret: 'sunny-days' }
const waysToSignIn: Record<string, () => unknown> = {
  'with a password': () => signIn(visit, { ...credentials, loginType: 'default' }, {}),
  'with a code': () => signIn(visit, { ...credentials, loginType: 'phoneLogin' }, {}),
  'as a guest': () => signInAsGuest(visit, '', {}),
  'with a new account': () => setPassword('register'),
  'with a new password': () => setPassword('reset'),
  'since the last run': () => {
    // This way sends no sign-in request: the session has to be in the store before `startCentre`
    // runs.
    Object.assign(currentUserStore, { at: 'at', apikey: 'me' })
    // The returned function is kept for `afterEach`, which calls it before it empties the stores.
    onTestEnd = startCentre()
  },
}
let onTestEnd = () => {}
afterEach(async () => {
  onTestEnd()
  vi.restoreAllMocks()
  await AppStateStore.clear()
  await currentUserStore.clear()
})

test.each(Object.keys(waysToSignIn))('signing in %s loads features and starts notifications', async (way) => {
  vi.spyOn(UserHttp, 'login').mockResolvedValue(welcome)
  vi.spyOn(UserHttp, 'anonymousLogin').mockResolvedValue(welcome)
  const came: string[] = []
  // Records the user's key instead of a fixed word: 'me' proves that the user was in the store
  // before the features were requested.
  vi.spyOn(settingStore, 'updateSetting').mockImplementation(async () => void came.push(currentUserStore.apikey))
  vi.spyOn(settingStore, 'initUMengSDKAfterLogin').mockImplementation(async () => void came.push('notices'))
  // Not awaited, because some ways return nothing to wait for. `waitFor` repeats the check until
  // both calls have come in this order.
  void waysToSignIn[way]!()
  await vi.waitFor(() => expect(came).toEqual(['me', 'notices']))
  expect(LoginRegisterResetUtils.tempAccount).toBe('')
})
