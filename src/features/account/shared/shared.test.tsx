/*
 * Checks what the account pages share: the wait between verification codes, requests whose answer
 * got lost, full storage, the search for a country and the mark on a refused code. The tests use
 * the same stores and storage one after another, so what one leaves behind has to be cleared
 * before the next. Where the clock is faked, time moves only when the test moves it.
 */
import { act, renderHook } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { settingStore } from '../../../core/session/SettingStore'
import { keyValue } from '../../../core/storage/keyValue'
import { getCountryNames, loadCountryNames } from '../../../core/texts/getCountryByCode'
import { acceptOnce } from './acceptOnce'
import { createOnce, done } from './createOnce'
import { listCountries, searchCountries } from './countries'
import { sendCode } from './sendCode'
import { useCodeFault } from './useCode'
import { useCodeCountdown } from './useCodeCountdown'

// Runs after a failed test too, so a fake clock or a noted code can't reach the next one.
// `settingStore` isn't reset here; the test that changes it does so itself.
afterEach(async () => {
  vi.useRealTimers()
  currentUserStore.smsInfo = {}
  await localeStore.clear()
  await keyValue.removeMany(await keyValue.getAllKeys())
})

test('the wait for a new verification code continues while the page is closed, and ends once the code was used', async () => {
  // Other timers, such as `setTimeout`, stay real.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'], now: 1_700_000_000_000 })
  // `act` applies the state that the ticks set. The async form also lets promises settle, so even
  // 0 seconds are enough for the hook to receive the end of the wait.
  const passSeconds = (seconds: number) => act(async () => void (await vi.advanceTimersByTimeAsync(seconds * 1000)))
  /** Opens the page with the countdown. */
  const open = async () => {
    const hook = renderHook(() => useCodeCountdown('register', '555'))
    await passSeconds(0)
    return hook
  }
  await localeStore.changeCountry('PH', '+63')
  await LoginRegisterResetUtils.operateSMSTime('register', '555')
  const first = await open()
  expect(first.result.current.periodTime).toBe(120)
  await passSeconds(10)
  expect(first.result.current.periodTime).toBe(110)
  first.unmount()
  await passSeconds(30)

  const { result } = await open()
  // 120 - 10 - 30 = 80: the hook reads the end of the wait as a point in time, so the 30 seconds
  // without a page count too.
  expect(result.current.periodTime).toBe(80)
  await passSeconds(80)
  expect(result.current.periodTime).toBe(0)
  await LoginRegisterResetUtils.operateSMSTime('register', '555')
  // The hook learns of the second code only through this call, which makes it read the end of the
  // wait again. That is now 180 seconds away, not 120 as after the first code.
  act(() => result.current.startIntervalTask())
  await passSeconds(0)
  expect(result.current.periodTime).toBe(180)
  await act(() => result.current.endIntervalTask())
  expect(result.current.periodTime).toBeNull()
  expect(await currentUserStore.getOperateSMSInfo()).toEqual({})
})

test('if the phone’s clock was ahead when a code was sent, the user needn’t wait longer for the next one', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: 1_700_000_000_000 })
  await LoginRegisterResetUtils.operateSMSTime('register', 'a@b.c')
  // Sets the clock back by a day, so the code seems to have been sent in the future.
  vi.setSystemTime(Date.now() - 86_400_000)
  expect(await LoginRegisterResetUtils.getWaitEnd('register', 'a@b.c')).toBeNull()
  expect(await LoginRegisterResetUtils.getOperateSMSTaskState('register', 'a@b.c')).toBe(false)
  await LoginRegisterResetUtils.operateSMSTime('register', 'a@b.c')
  // Waits end at a time in seconds, not milliseconds: 1,699,913,600 + 60 here.
  expect(await LoginRegisterResetUtils.getWaitEnd('register', 'a@b.c')).toBe(Date.now() / 1000 + 60)
})

test('if the cloud’s answer got lost, the app finds out whether the request was carried out; a refusal stays a refusal', async () => {
  const once = createOnce()
  const find = vi.fn(async (): Promise<Result | undefined> => undefined)
  const refusal = async () => ({ error: 10001 })
  const silence = async () => Promise.reject(new Error('lost'))
  // The array is filled in order, so the calls are counted after the request has ended: a plain
  // refusal doesn't ask `find`.
  expect([await once(refusal, find), find.mock.calls.length]).toEqual([{ error: 10001 }, 0])
  await expect(once(silence, find)).rejects.toThrow('lost')
  find.mockResolvedValue(done)
  // An answer to this same `once` got lost before, so now even a refusal makes it ask `find`. A
  // fresh one does that for 409, but not for 10001.
  expect(await once(refusal, find)).toBe(done)
  expect(await createOnce()(silence, find)).toBe(done)
  expect(await createOnce()(async () => ({ error: 409 }), find)).toBe(done)
})

test('a user can accept the terms even if the phone’s storage is full', async () => {
  await settingStore.rejectService()
  const write = vi.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full'))
  await acceptOnce()
  write.mockRestore()
  expect(settingStore.getServiceAccepted()).toBe(true)
  await settingStore.rejectService()
})

test('a sent code counts as sent even if the phone’s storage is full', async () => {
  vi.spyOn(UserHttp, 'sms').mockResolvedValue({ error: 0 })
  // The cloud accepts the request, but the time for the countdown can't be stored. `sendCode`
  // awaits that step before it returns true, so a failure there mustn't come through.
  const write = vi.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full'))
  const isSent = await sendCode({ operateType: 'register', account: 'a@b.c', countryCode: '+1' })
  write.mockRestore()
  expect(isSent).toBe(true)
})

test('a country is found by any of its names, its letters and its dialling code', async () => {
  await loadCountryNames('en')
  const countries = listCountries(getCountryNames('en'))
  const find = (text: string) => searchCountries(countries, text)[0]?.id
  // Only the first hit counts. The searches include a missing accent, spaces around the text and
  // 966 in Arabic digits.
  const found = ['germ', 'cote d', 'usa', '+63', ' united k ', '٩٦٦'].map(find)
  expect(found).toEqual(['DE', 'CI', 'US', 'PH', 'GB', 'SA'])
  expect(listCountries(getCountryNames('en'), 'cn').map(({ id }) => id)).toEqual(['CN'])
})

test('a code that the cloud refuses marks its field until it is changed', () => {
  const { result, rerender } = renderHook(({ code }) => useCodeFault(code), { initialProps: { code: '' } })
  const takeRefusal = (reply: Result) => act(() => void result.current.takeRefusal(reply))
  act(() => result.current.check())
  expect(result.current.fault).toBe('enter_verifycode')
  rerender({ code: '111111' })
  takeRefusal({ error: 409 })
  expect(result.current.fault).toBeUndefined()
  takeRefusal({ error: 498 })
  expect(result.current.fault).toBe('error_sms_code')
  // The hook remembers which code was refused, here 111111, so typing another one clears the mark
  // without a reset.
  rerender({ code: '222222' })
  expect(result.current.fault).toBeUndefined()
  // A 400 marks the field here, with a message that names the code; the 409 above didn't.
  takeRefusal({ error: 400, msg: 'wrong verificationCode' })
  expect(result.current.fault).toBe('error_sms_code')
})
