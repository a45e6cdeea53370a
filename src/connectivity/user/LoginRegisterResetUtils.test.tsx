/*
 * Checks the rules that the account pages share: input checks, request fields, the wait between
 * two verification codes, and the messages for error codes. Most results are visible only as a
 * toast or a dialog, so both are spied on and their calls compared with translated texts. Country,
 * refused domains and notes about sent codes live in shared stores, so tests set what they need
 * and clean up afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { localeStore } from '../../core/session/LocaleStore'
import { settingStore } from '../../core/session/SettingStore'
import { keyValue } from '../../core/storage/keyValue'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { LoginRegisterResetUtils as rules } from './LoginRegisterResetUtils'

const toast = vi.spyOn(ToastUtil, 'showToast')
const dialog = vi.spyOn(DialogUtil, 'createWarnDialog')
const reset = { email: 'a@b.c', password: 'p', verificationCode: '1' }

beforeEach(() => {
  toast.mockReset()
  dialog.mockReset()
})
afterEach(async () => {
  vi.useRealTimers()
  // Notes about sent codes are kept by account plus purpose. Two rows below share the key
  // `555login`, so a note must not outlive its test.
  currentUserStore.smsInfo = {}
  await localeStore.clear()
  await keyValue.removeMany(await keyValue.getAllKeys())
})

/**
 * By default both passwords match and a code is present, so that a row fails only for the fault it
 * names.
 */
const checkPassword = (first: string, second = first, verifyCode = '1') =>
  rules.checkRegisterResetPasswordValidity(first, second, verifyCode)
// The third value is the key of the expected toast; a row without one describes valid input.
test.each<[string, () => boolean | Promise<boolean>, string?]>([
  ['no country', () => rules.checkLoginValidity('', 'a', 'b'), 'PLEASE_SELECT_COUNTRY_OR_REGION'],
  ['spaces around an account', () => rules.checkLoginValidity('+49', ' A@b.c ', ' ')],
  ['a space inside an account', () => rules.checkLoginValidity('+49', 'a b', 'c'), 'HAS_SPACE_ON_TEXT'],
  [
    'a phone number where e-mail counts',
    () => rules.checkAccountValidity('register', '555'),
    'EMAIL_ERROR_INPUT_AGAIN',
  ],
  ['an e-mail address', () => rules.checkAccountValidity('register', ' a@b.cd ')],
  ['a domain that is mistyped', () => rules.checkAccountValidity('register', 'a@gmial.com'), 'EMAIL_ERROR_INPUT_AGAIN'],
  ['the owner of an account in such a domain', () => rules.checkAccountValidity('reset', 'a@gmial.com')],
  ['a phone number to bind, wherever the phone is', () => rules.checkAccountValidity('bind_phone', '555')],
  ['no number to bind', () => rules.checkAccountValidity('bind_phone', 'a@b.cd'), 'INVALID_PHONE_NUMBER'],
  ['no code', () => checkPassword('12345678', '12345678', ''), 'enter_verifycode'],
  ['seven characters', () => checkPassword('1234567 '), 'info_fomat_paswd'],
  ['eight characters', () => checkPassword('12345678')],
  ['a space inside a password', () => checkPassword('1234 678'), 'PASSWORD_FORMAT_ERROR'],
  ['two passwords', () => checkPassword('12345678', '12345679'), 'two_passwords_notsam'],
  ['wide characters', () => checkPassword('1234567８'), 'PASSWORD_FORMAT_SBC_CASE'],
])('%s: one toast or none', async (_, check, key) => {
  await localeStore.changeCountry('DE', '+49')
  // The mistyped domain stops a registration but not a reset, as `checkAccountValidity` turns the
  // domain check off for `reset`.
  settingStore.setRequestWrongEmailArray(['gmial.com'])
  expect(await check()).toBe(!key)
  // Comparing the whole list of calls also proves that only the first fault is shown.
  expect(toast.mock.calls).toEqual(key ? [[I18n.t(key as never)]] : [])
})

test('the request fields depend on whether the account is a phone number or an e-mail address', () => {
  expect(rules.getSMSParams('reset', '555', '+63')).toEqual({ type: 1, countryCode: '+63', phoneNumber: '+63555' })
  // A purpose without a number of its own falls back to type 1, the same as `reset`. The address
  // keeps its capitals here, whereas the registration below trims and lowers it.
  expect(rules.getSMSParams('else', 'A@b.c', '+63')).toEqual({ type: 1, countryCode: '+63', email: 'A@b.c' })
  expect(rules.getRegisterAndResetParams('register', ' A@b.c ', '1', 'p', '+49')).toEqual({
    ...reset,
    countryCode: '+49',
  })
  expect(rules.getRegisterAndResetParams('reset', 'a@b.c', '1', 'p', '+49')).toEqual(reset)
})

test.each([
  ['a phone number where accounts may be either', 'PH', '+63', '555', [120, 180, 300, 300]],
  ['an e-mail address there', 'PH', '+63', 'a@b.c', [60, 60, 60]],
  ['a phone number elsewhere', 'CN', '+86', '555', [60, 60]],
])('%s must wait for the next verification code', async (_, id, countryCode, name, waits) => {
  // Only `Date` is faked, so real timers still run while the storage calls are awaited.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_700_000_000_000 })
  await localeStore.changeCountry(id, countryCode)
  expect(await rules.getOperateSMSTaskState('login', name)).toBe(false)
  for (const wait of waits) {
    // In the first row the stored count goes 0, 1, 2 and then stays at 2, which gives waits of
    // 120, 180, 300 and 300 seconds. The other rows store a plain time without a count and wait 60
    // seconds each.
    await rules.operateSMSTime('login', name)
    vi.setSystemTime(Date.now() + wait * 1000)
    // The end itself still counts as waiting: a code sent at second 0 with a wait of 120 blocks at
    // 120 and is free at 121.
    expect(await rules.getOperateSMSTaskState('login', name)).toBe(true)
    vi.setSystemTime(Date.now() + 1000)
    expect(await rules.getOperateSMSTaskState('login', name)).toBe(false)
  }
})

// The first row has no code, so the default 1000 applies, which has no message and ends in the
// general one. For 400 the text names the refused fields, and the pair of phone number and code
// must be tested before either alone.
test.each<[number | undefined, object, string]>([
  [undefined, {}, 'OPERATION_FAIL_CHECK_NETWORK_RETRY'],
  [400, { errorMsg: 'phoneNumber or verificationCode' }, 'ACCOUNT_VERIFICATION_ERROR'],
  [400, { errorMsg: 'email is wrong' }, 'INCORRECT_EMAIL_FORMAT'],
  [400, {}, 'OPERATION_FAIL_CHECK_NETWORK_RETRY'],
  [10014, { loginType: 'default' }, 'ACCOUNT_PASSWORD_ERROR'],
  [10014, {}, 'SMS_VERIFICATION_CODE_INCORRECT'],
])('the code %s with %o is shown as a toast', (error, options, key) => {
  rules.handleLoginRegisterResetErrorCode(error, options)
  expect(toast).toHaveBeenCalledExactlyOnceWith(I18n.t(key as never))
})

test('after a wrong password the reset is offered, unless the caller handles the error', () => {
  const onPressReset = vi.fn()
  // A true result from `errorCodeDetermine` ends the handling before a message is looked up.
  rules.handleLoginRegisterResetErrorCode(10001, { onPressReset, errorCodeDetermine: (error) => error === 10001 })
  expect(dialog).not.toHaveBeenCalled()
  rules.handleLoginRegisterResetErrorCode(10001, { onPressReset })
  const [options] = dialog.mock.lastCall!
  expect(options).toMatchObject({ title: I18n.t('CONTENT_PWD_ERROR'), confirmText: I18n.t('FORGET_PASSWORD') })
  // Pressing the button here is what calls `onPressReset`. The dialog gets no result from it, as
  // the callback drops whatever the page's handler returns.
  expect(options.confirmCallBack?.()).not.toBe(true)
  expect(onPressReset).toHaveBeenCalledOnce()
})
