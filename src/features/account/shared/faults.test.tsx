/*
 * Checks that the live message under a field and the toast of the shared rules agree for the same
 * input. Each case pairs a fault, worked out while the table is built, with a function that runs
 * the matching rule later, inside the test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LoginRegisterResetUtils as rules } from '../../../connectivity/user/LoginRegisterResetUtils'
import { localeStore } from '../../../core/session/LocaleStore'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { faults } from './faults'

const toast = vi.spyOn(ToastUtil, 'showToast')
// Forgets earlier calls, so that each case counts only its own toasts.
beforeEach(() => void toast.mockReset())
afterEach(() => localeStore.clear())

const account = (text: string, isPhone: boolean) =>
  [faults.account(text, isPhone), () => rules.checkAccountValidity('register', text)] as const
/**
 * A toast names only the first fault, so the fields are asked in the order code, password,
 * repetition.
 */
const password = (code: string, first: string, again = first) =>
  [
    faults.code(code) ?? faults.password(first) ?? faults.confirmation(first, again),
    () => rules.checkRegisterResetPasswordValidity(first, again, code),
  ] as const

// The passwords each break one rule: "1234567 " has only 7 characters once trimmed, "1234 678" has
// 8 but with a space inside, and the next ends in a full-width figure.
test.each([
  [faults.login(''), () => rules.checkLoginValidity('+63', '', 'x')],
  [faults.login('a b'), () => rules.checkLoginValidity('+63', 'a b', 'x')],
  [faults.login(' A@b.cd '), () => rules.checkLoginValidity('+63', ' A@b.cd ', 'x')],
  account(' ', true),
  account('555 1', true),
  account('555a', true),
  account('5551', true),
  account('a@b', false),
  account('a@b.cd', false),
  password('', 'longenough'),
  password('1', ''),
  password('1', '1234567 '),
  password('1', '1234 678'),
  password('1', '1234567８'),
  password('1', 'longenough', 'longenoughs'),
  password('1', 'longenough'),
] as const)('a field says the same as the toast: %s', async (fault: TextKey | undefined, check) => {
  // The country has to be set before `check` runs; `afterEach` clears it again.
  await localeStore.changeCountry('PH', '+63')
  expect(await check()).toBe(!fault)
  // A fault must give exactly one toast with the translated text, and valid input none.
  expect(toast.mock.calls).toEqual(fault ? [[I18n.t(fault)]] : [])
})

test('a domain that is known to be mistyped is a fault of the address', () => {
  // Both addresses are well formed, so only this list can tell them apart.
  settingStore.setRequestWrongEmailArray(['gmial.com'])
  expect([faults.account('a@gmial.com', false), faults.account('a@gmail.com', false)]).toEqual([
    'EMAIL_ERROR_INPUT_AGAIN',
    undefined,
  ])
  settingStore.setRequestWrongEmailArray([])
})
