/*
 * Uses the app in a browser as a person would, to sign in, create an account, replace a password
 * and sign out, with a simulator as the cloud. Each test opens a phone of its own and finds its
 * way by visible roles and names. Where the screen can't show the result, such as the region that
 * holds an account, the test looks into the simulator's world. These looks are polled, as the
 * world may change a little later than the page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { demoAccount } from '../../simulator/homes/demo'
import { verificationCode } from '../../simulator/world/World'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { press } from './atHome'
import { loseAnswer, passIntroduction, settle, signIn, useSimulator } from './phone'

const simulator = useSimulator()
/** Finds a text field by its role, as screens below the one on top are still in the page, but hidden. */
const field = (phone: Page, name: string) => phone.getByRole('textbox', { name, exact: true })
/**
 * The tab bar is absent while signed out, so this tab is the sign that the user is in.
 */
const waitForHome = (phone: Page) => phone.getByRole('tab', { name: 'Home' }).waitFor()

async function openSignIn(): Promise<Page> {
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  return phone
}

/**
 * Replaces only the digits 0 to 9, as `\d` matches no others in JavaScript: `12 a` becomes `١٢ a`.
 * Each Arabic digit is a single UTF-16 unit, so the digit's value can serve as its index.
 */
const toArabicDigits = (text: string) => text.replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]!)

async function chooseCountry(phone: Page, from: string, to: string): Promise<void> {
  // `from` is the country that the button shows now. Names match in part here, so a longer label
  // that contains the country is found too, but two matching buttons would make the click fail.
  await phone.getByRole('button', { name: from }).click()
  await field(phone, 'Search').fill(to)
  await phone.getByRole('button', { name: to }).click()
}

async function fillNewPassword(phone: Page, password: string): Promise<void> {
  // Needs the page that opens once a code was requested. `fill` replaces what a field holds, so a
  // test may correct one of these values afterwards.
  await field(phone, 'Verification code').fill(verificationCode)
  await field(phone, 'New password').fill(password)
  await field(phone, 'Repeat the password').fill(password)
}

test('signing in shows what is missing or wrong; after a reload the user is still signed in', async () => {
  const phone = await openSignIn()
  await field(phone, 'Email').fill(demoAccount.email)
  await press(phone, 'Sign in')
  await phone.getByRole('alert').getByText('Please fill this in').waitFor()

  await field(phone, 'Password').fill('wrong')
  await press(phone, 'Sign in')
  const dialog = phone.getByRole('dialog', { name: 'Wrong password' })
  await dialog.getByText('Forgot password').waitFor()
  // The dialog has to be closed before the next attempt, as it lies over the form.
  await dialog.getByText('Try again').click()

  await field(phone, 'Password').fill(demoAccount.password)
  await press(phone, 'Sign in')
  await waitForHome(phone)
  await settle(phone)
  await phone.reload()
  // Nothing was typed after the reload, so the home can only appear if the session was kept in the
  // browser.
  await waitForHome(phone)
})

test('a user whose account belongs to another region signs in as usual and sees their own home', async () => {
  const phone = await simulator.openPhone()
  // The space at each end and the capitals are part of the test: sign-in has to accept the address
  // in this form as well.
  await signIn(phone, { email: ' EU@orvane.test ', password: 'password1' })
  await phone.getByText('My home').waitFor()
})

test('in countries that require it, nothing is sent to the cloud before the user accepts the terms', async () => {
  const phone = await openSignIn()
  await chooseCountry(phone, 'United States', 'China')
  await press(phone, 'Agree')
  // Recording starts only now, so requests from before the form was filled don't count.
  const sent: string[] = []
  phone.on('request', (request) => request.method() === 'POST' && sent.push(request.url()))
  await field(phone, 'Phone number').fill('13800138000')
  await field(phone, 'Password').fill('password1')
  await press(phone, 'Sign in')
  // The alert shows that the press has been handled. Only then does an empty list of region
  // requests say anything.
  await phone.getByRole('alert').getByText('Please agree').waitFor()
  await expect.poll(() => sent.filter((url) => url.includes('/region/'))).toEqual([])

  // The number and the password are still in the form, so accepting the terms is all that was
  // missing.
  await phone.getByRole('checkbox').click()
  await press(phone, 'Sign in')
  await waitForHome(phone)
})

test('the user creates an account with Arabic digits; going back doesn’t shorten the wait for a new code', async () => {
  const phone = await openSignIn()
  await press(phone, 'Create account')
  await chooseCountry(phone, 'United States', 'Philippines')
  await press(phone, 'Next')
  // The number is written as people do at home, with spaces and a leading zero. The account must
  // end up with `+639170000001`: the zero dropped and 63 put in front.
  await field(phone, 'Phone number or email').fill('٠٩١٧ ٠٠٠ ٠٠٠١')
  // The page's clock is taken over before the code is requested, so that the countdown runs on it
  // and can be moved forward.
  await phone.clock.install()
  await press(phone, 'Send me a code')
  // The wait is 120 seconds; 119 is accepted too, as a second may pass before the text is read.
  await phone.getByText(/^Resend in 1(20|19) s/).waitFor()
  await press(phone, 'Back')
  await phone.clock.fastForward(40_000)
  await press(phone, 'Send me a code')
  // 120 less the 40 skipped seconds leaves 80. The pattern takes 70 to 80, which allows for a slow
  // machine, while a countdown that had started anew would show about 120.
  await phone.getByText(/^Resend in (80|7\d) s/).waitFor()

  await fillNewPassword(phone, 'sunny-days')
  // Overwrites the code just filled in with the same one in Arabic digits and with a space at the
  // end.
  await field(phone, 'Verification code').fill(`${toArabicDigits(verificationCode)} `)
  // Must be set up before the press. Even without the answer to its registration, the app has to
  // bring the user home.
  await loseAnswer(phone, V2ApiPaths.REGISTER)
  await press(phone, 'Create account')
  await waitForHome(phone)
  await expect
    .poll(() => simulator.world.findAccount('as', { phoneNumber: '+639170000001' })?.password)
    .toBe('sunny-days')

  const american = await openSignIn()
  // The same number in its international form, with the zero in brackets. It has to lead to the
  // same account although this phone is still set to the United States.
  await field(american, 'Email').fill('+٦٣ (٠)٩١٧ ٠٠٠-٠٠٠١')
  await field(american, 'Password').fill('sunny-days')
  await press(american, 'Sign in')
  await waitForHome(american)
  simulator.forgetProblems()
})

test('a user who chooses another country while creating an account gets a new code from there', async () => {
  const sent: string[] = []
  const stop = simulator.world.listen((event, { to }) => event === 'code' && sent.push(to))
  const phone = await openSignIn()
  await press(phone, 'Create account')
  await press(phone, 'Next')
  await field(phone, 'Email').fill('mover@orvane.test')
  await press(phone, 'Send me a code')
  await field(phone, 'Verification code').waitFor()
  // The first step back leaves the page of the code, the second that of the address, which leads
  // to the choice of country.
  await press(phone, 'Back')
  await press(phone, 'Back')
  await chooseCountry(phone, 'United States', 'Germany')
  await press(phone, 'Next')
  // The address isn't typed again, so it must have survived the way back. Unlike a mere return to
  // the page, another country needs a new code at once.
  await press(phone, 'Send me a code')
  await fillNewPassword(phone, 'sunny-days')
  await press(phone, 'Create account')
  await waitForHome(phone)
  stop()
  // The same address twice: one code for each country. The account itself must then exist in `eu`,
  // the region of the country chosen last.
  expect(sent).toEqual(['mover@orvane.test', 'mover@orvane.test'])
  await expect.poll(() => simulator.world.findAccount('eu', { email: 'mover@orvane.test' })).toBeDefined()
})

test('a forgotten password is replaced, and lets its owner in at once', async () => {
  const phone = await openSignIn()
  await field(phone, 'Email').fill('us@orvane.test')
  await press(phone, 'Forgot password')
  // The address typed on the sign-in page is carried over, so no field has to be filled before the
  // code is requested.
  await press(phone, 'Next')
  await press(phone, 'Send me a code')
  await fillNewPassword(phone, 'brand-new-1')
  await press(phone, 'Save password')
  await waitForHome(phone)
  // The first phone was let in by the reset itself. Only a sign-in on a second one shows that the
  // new password is in force.
  const again = await simulator.openPhone()
  await signIn(again, { email: 'us@orvane.test', password: 'brand-new-1' })
})

test('an account of another region gets a new password once its country is chosen', async () => {
  const phone = await openSignIn()
  await field(phone, 'Email').fill('eu@orvane.test')
  await field(phone, 'Password').fill('forgotten')
  await press(phone, 'Sign in')
  await phone.getByRole('dialog', { name: 'Wrong password' }).getByText('Forgot password').click()
  // The reset starts with the country of the phone. The account is in `eu`, so it can be found
  // only after a country of that region was chosen.
  await chooseCountry(phone, 'United States', 'Germany')
  await press(phone, 'Next')
  await press(phone, 'Send me a code')
  await fillNewPassword(phone, 'brand-new-2')
  await press(phone, 'Save password')
  await waitForHome(phone)
  await expect.poll(() => simulator.world.findAccount('eu', { email: 'eu@orvane.test' })?.password).toBe('brand-new-2')
})

test('signing out in one tab signs out in all, and stays so', async () => {
  const phone = await simulator.openHome()
  await settle(phone)
  // A page of the same browser context shares its storage with the first one, as two tabs of one
  // browser do.
  const other = await phone.context().newPage()
  await other.goto(phone.url())
  await waitForHome(other)
  await other
    .getByRole('button', { name: /, details$/ })
    .first()
    .waitFor() // it has started
  // The exact match is needed, as `Me` would otherwise also be found in `Home`.
  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  await press(phone, 'Settings')
  await press(phone, 'Sign out')
  // Searched within the dialog, because the button on the page behind it has the same name.
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await field(phone, 'Email').waitFor()
  await field(other, 'Email').waitFor()
  // The other tab has already left its home by itself. The reload shows that the stored session is
  // gone too, and not just the page.
  await other.reload()
  await field(other, 'Email').waitFor()
})
