/*
 * Leads a browser page through what a user can do with an account: language and appearance,
 * password, pattern lock, phone number, email address, creation and deletion. The tests act on the
 * labels a user sees, then compare the page with `simulator.world`, which holds the accounts and
 * homes as the cloud knows them. Several use `loseAnswer` just before a request, to see how the
 * app copes when no answer reaches it, and call `simulator.forgetProblems()` before they end. The
 * lock tests share one `pattern`, which `turnLockOn` sets and later drawings must repeat.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createCard } from '../../simulator/cloud/sharing'
import { demoAccount } from '../../simulator/homes/demo'
import { getPushState } from '../../simulator/native/notices'
import { verificationCode } from '../../simulator/world/World'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { button, openHome, press, seeToast } from './atHome'
import { loseAnswer, passIntroduction, settle, signIn, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
/** Presses a row of the settings. Only the beginning of its label is compared, as the row's value follows. */
const openRow = (phone: Page, name: string) => phone.getByRole('button', { name: new RegExp(`^${name}`) }).click()
/**
 * The name has to match in full: a search for "New password" would otherwise also find "Repeat the
 * new password", and Playwright refuses to act on two matches.
 */
const findField = (phone: Page, name: string) => phone.getByRole('textbox', { name, exact: true })

/**
 * Finds the tab by its place, and the button by its English or Arabic name, so that it also works
 * after the language has changed. The tab bar must be in view when this is called.
 */
async function openAppSettings(phone: Page): Promise<void> {
  await phone.getByRole('tab').last().click()
  await phone.getByRole('button', { name: /^(Settings|الإعدادات)$/ }).click()
}

/** Draws through these dots of the pad, counted from 1. */
async function drawPattern(phone: Page, dots: readonly number[]): Promise<void> {
  const pad = phone.getByRole('img', { name: 'Pattern of nine dots' })
  // The mouse goes to fixed coordinates of the page, so the pad is measured only after this. If it
  // still moved afterwards, the stroke would miss its dots.
  await settle(phone)
  const { x, y, width } = (await pad.boundingBox())!
  for (const [index, dot] of dots.entries()) {
    // Each dot sits in the middle of its cell, at 1/6, 3/6 or 5/6 of the pad. Dot 6 is in column 2
    // and row 1, counted from 0, so it lies at 5/6 of the width and 3/6 of the height. The width
    // serves for both directions, as the pad is taken to be square.
    const place = [(dot - 1) % 3, Math.floor((dot - 1) / 3)].map((step) => ((step * 2 + 1) * width) / 6)
    await phone.mouse.move(x + place[0]!, y + place[1]!, { steps: 4 })
    // The button goes down only once the mouse is on the first dot, and stays down until the last
    // one, so that the whole pattern is a single stroke.
    if (index === 0) await phone.mouse.down()
  }
  await phone.mouse.up()
}

/**
 * Runs along the top row and then down to the end of the second. Neighbouring dots follow each
 * other, so the stroke passes over no dot that isn't in the list.
 */
const pattern = [1, 2, 3, 6]
/**
 * Needs a phone that is signed in and shows its tabs. It leaves the page of the lock open, where a
 * test can go on with "Change pattern".
 */
async function turnLockOn(phone: Page): Promise<void> {
  await openAppSettings(phone)
  await openRow(phone, 'Pattern lock')
  await phone.getByRole('switch', { name: 'Pattern lock' }).click()
  await drawPattern(phone, pattern)
  // The second drawing has to wait for this request, or it could begin while the pad is still busy
  // with the first.
  await phone.getByText('Draw it again').waitFor()
  await drawPattern(phone, pattern)
  await seeToast(phone, 'The pattern lock is on')
}
/** Signs out on the page of settings, which must be open. */
async function signOut(phone: Page): Promise<void> {
  await press(phone, 'Sign out')
  await phone.getByRole('dialog').getByText('Sign out', { exact: true }).click()
}

/** All that the phone keeps, as its owner could read it. */
const readStorage = (phone: Page) =>
  phone.evaluate(async () => {
    // Turns a request of IndexedDB, which answers through events, into a promise. These helpers
    // are defined inside the callback because it runs in the page, where nothing from the test's
    // own scope can be reached.
    const read = <T>(request: IDBRequest<T>) =>
      new Promise<T>((done, fail) => {
        request.onsuccess = () => done(request.result)
        request.onerror = () => fail(request.error)
      })
    // The caller must use the store at once: a transaction of IndexedDB ends by itself when
    // control returns to the event loop and nothing has been asked of it.
    const find = async (name: string, store: string) =>
      (await read(indexedDB.open(name))).transaction(store).objectStore(store)
    // The key is stored as a `CryptoKey` object, so it can decipher here without its bytes ever
    // being read.
    const key: CryptoKey = await read((await find('orvane-keys', 'keys')).get('secrets'))
    const toBytes = (text: string) => Uint8Array.from(atob(text), (sign) => sign.charCodeAt(0))
    const decipher = async (text: string) => {
      // An enciphered entry is two base64 texts with a dot between them: first the initialization
      // vector, then the data.
      const [iv, data] = text.split('.').map(toBytes)
      return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv: iv! }, key, data!))
    }
    const texts = (await read((await find('orvane', 'entries')).getAll())) as string[]
    // An entry that can't be deciphered is returned as it stands. A secret that was stored in
    // plain text therefore shows up in the result too, instead of making the whole reading fail.
    return (await Promise.all(texts.map((text) => decipher(text).catch(() => text)))).join('\n')
  })

test('a new language or appearance applies to the whole app at once, and stays after a restart', async () => {
  const phone = await openHome(simulator)
  await openAppSettings(phone)
  await openRow(phone, 'Language')
  await phone.getByRole('radio', { name: 'العربية' }).click()
  // This is the heading of the same page in Arabic, so the language has changed without a restart.
  // The next presses use Arabic labels: "Back", "Appearance", "Dark" and "Save".
  await phone.getByRole('heading', { name: 'اللغة' }).waitFor()
  await press(phone, 'رجوع')
  await openRow(phone, 'المظهر')
  await phone.getByRole('radio', { name: 'داكن' }).click()
  await press(phone, 'حفظ')
  // Lets the app finish its work before the reload, which would cut short anything still being
  // written.
  await settle(phone)
  await phone.reload()
  await openAppSettings(phone)
  await phone.getByText('داكن').waitFor()
  // The direction of writing and the stored scheme are read from the document itself, as a
  // translated label alone would prove neither.
  await expect.poll(() => phone.locator('html').getAttribute('dir')).toBe('rtl')
  await expect.poll(() => phone.evaluate(() => localStorage.getItem('scheme'))).toBe('dark')
})

test('a password is changed by a user who knows the old one, and nothing of it stays after the sign-out', async () => {
  const phone = await simulator.openPhone()
  await signIn(phone, { email: 'us@orvane.test', password: 'password1' })
  await openAppSettings(phone)
  await press(phone, 'Change password')
  await findField(phone, 'Current password').fill('not-the-one')
  await findField(phone, 'New password').fill('new-password')
  await findField(phone, 'Repeat the new password').fill('new-password')
  await press(phone, 'Save')
  await seeToast(phone, 'The current password is wrong')
  await findField(phone, 'Current password').fill('password1')
  // The complaint has to go as soon as the field is corrected, before anything is saved again.
  await expect.poll(() => phone.getByText('The current password is wrong').count()).toBe(0)
  // The app gets no answer to its request, but must still end with "Password changed", and the
  // world must hold the new password.
  await loseAnswer(phone, V2ApiPaths.MODIFY_PASSWORD)
  await press(phone, 'Save')
  await seeToast(phone, 'Password changed')
  await expect.poll(() => simulator.world.findAccount('us', { email: 'us@orvane.test' })?.password).toBe('new-password')
  // The new password is in the storage while the user is signed in. This also proves that
  // `readStorage` can see it, without which the check after the sign-out would mean nothing.
  await expect.poll(() => readStorage(phone)).toContain('new-password')
  await signOut(phone)
  await button(phone, 'Sign in').waitFor()
  await settle(phone)
  // Looks for an `at` or `rt` that has a value, and for the three passwords typed above, including
  // the wrong one. An empty `"at":""` is allowed, as `\w` asks for at least one character after
  // the quote.
  await expect.poll(() => readStorage(phone)).not.toMatch(/"[ar]t":"\w|password1|new-password|not-the-one/)
  simulator.forgetProblems()
})

test('five wrong patterns lock the app, and a user who has forgotten it signs in again', async () => {
  const phone = await openHome(simulator)
  await turnLockOn(phone)
  // The old pattern has to be drawn before a new one can be chosen, so wrong patterns can be tried
  // here without a restart.
  await press(phone, 'Change pattern')
  for (const left of [4, 3, 2, 1]) {
    // As long as the right pattern and with the same last dot, so neither the length nor the end
    // gives it away as wrong.
    await drawPattern(phone, [7, 8, 9, 6])
    await phone.getByText(`Attempts left: ${left}`).waitFor()
  }
  // The fifth attempt stands outside the loop because it is followed by a waiting time, not by a
  // number of attempts left.
  await drawPattern(phone, [7, 8, 9, 6])
  // A second may pass before the text is read, so 29 is accepted as well as 30.
  await phone.getByText(/^Try again in (30|29) s$/).waitFor()
  await press(phone, 'Forgot pattern?')
  await phone.getByRole('dialog', { name: 'Forgot pattern?' }).getByText('Sign out').click()
  await phone.getByLabel('Email').fill(demoAccount.email)
  await phone.getByLabel('Password', { exact: true }).fill(demoAccount.password)
  await press(phone, 'Sign in')
  // Signing in again doesn't turn the lock off: the user has to choose another pattern in place of
  // the forgotten one.
  await phone.getByText('Draw a new pattern').waitFor()
})

test('nothing opens above the lock: the page of a plug-in and a link wait until the pattern is drawn', async () => {
  const phone = await openHome(simulator)
  await turnLockOn(phone)
  await settle(phone)
  const { deviceid } = simulator.find('Desk fan').itemData
  // Leaves a notice about the fan for the app to collect when it starts.
  getPushState(simulator.world).kept = { msg_type: 'smartLife', deviceid, deviceFamilyName: 'Maple Street' }
  await phone.reload()
  await phone.getByText('Draw your pattern').waitFor()
  // Once the notice is gone from here, the app has taken it. Without this wait, the missing
  // `iframe` below could just mean that the notice hadn't arrived yet.
  await expect.poll(() => getPushState(simulator.world).kept).toBeUndefined()
  await settle(phone)
  await expect.poll(() => phone.locator('iframe').count()).toBe(0)
  await drawPattern(phone, pattern)
  await phone.locator('iframe[title="Desk fan"]').waitFor()

  const { accounts, homes } = simulator.world
  const leo = accounts.find(({ email }) => email === 'us@orvane.test')!
  // Takes a home of Leo's that has no other members, and puts a new lamp there to share.
  const own = homes.find(({ owner, members }) => owner === leo.apikey && !members.length)!
  const lamp = simulator.world.addThing(own, { name: 'Porch lamp', uiid: 1 }).itemData['deviceid']
  const id = createCard(simulator.world, leo, { deviceidList: [lamp] })
  const card = `https://orvane.test/app-share/device.html?type=shareDevice&name=Leo&shareid=${id}`
  // The card's address has parameters of its own. Unless it is encoded, its `&name=` and
  // `&shareid=` would be read as parameters of the app's address and be lost from the link.
  await phone.goto(`${simulator.url}/app?lang=en&link=${encodeURIComponent(card)}`)
  const question = phone.getByRole('dialog', { name: 'Accept shared devices?' })
  await phone.getByText('Draw your pattern').waitFor()
  await settle(phone)
  await expect.poll(() => question.count()).toBe(0)
  await drawPattern(phone, pattern)
  // The first attempt gets no answer and is reported as failed. The question must stay open, so
  // that the user can accept once more.
  await loseAnswer(phone, V2ApiPaths.ACCEPT_SHARE)
  await question.getByText('Accept', { exact: true }).click()
  await seeToast(phone, 'Couldn’t accept the devices')
  await phone.getByText('Couldn’t accept the devices').waitFor({ state: 'detached' })
  await question.getByText('Accept', { exact: true }).click()
  await seeToast(phone, 'The devices are now in your list')
  await question.waitFor({ state: 'detached' })
  simulator.forgetProblems()
})

test('verification codes for a phone number are sent to the account’s own country', async () => {
  const sent: string[] = []
  // Notes where each code is sent, in order, until `stop` is called.
  const stop = simulator.world.listen((event, { to }) => event === 'code' && sent.push(to))
  const phone = await simulator.openPhone()
  await signIn(phone, { email: 'as@orvane.test', password: 'password1' })
  await openAppSettings(phone)
  await openRow(phone, 'Account and security')
  await press(phone, 'Delete account')
  await phone.getByRole('checkbox').click()
  // Typed without a country code. The account belongs to the Philippines, so the code has to go to
  // +639171234567.
  await findField(phone, 'Phone number or email').fill('9171234567')
  await press(phone, 'Send code')
  await phone.getByText(/^Resend in/).waitFor()
  await press(phone, 'Back')

  await openRow(phone, 'Phone')
  await press(phone, 'Send code')
  // The first code proves that the user has the old number; the second, further down, is for the
  // new one.
  await findField(phone, 'Verification code').fill(verificationCode)
  await press(phone, 'Next')
  await findField(phone, 'Phone number').fill('9175550000')
  await press(phone, 'Send me a code')
  await findField(phone, 'Verification code').fill(verificationCode)
  await press(phone, 'Done')
  await phone.getByRole('dialog').getByText('Change', { exact: true }).click()
  await button(phone, 'Sign in').waitFor()
  stop()
  // One code for the deletion that was left unfinished, one for the old number and one for the
  // new, all with +63 in front.
  expect(sent).toEqual(['+639171234567', '+639171234567', '+639175550000'])
  await expect.poll(() => simulator.world.findAccount('as', { phoneNumber: '+639175550000' })).toBeDefined()
})

test('a guest creates an account, and can delete it', async () => {
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  await press(phone, 'Just look around')
  await press(phone, 'Continue')
  await phone.getByText('Floor lamp').waitFor() // there is something to try
  await phone.getByRole('tab').last().click()
  await press(phone, 'Guest')
  await press(phone, 'Create account')
  await findField(phone, 'Email').fill('409@refuse.test')
  await press(phone, 'Send me a code')
  await seeToast(phone, 'This account already exists')
  // Typed with a capital letter, while the steps below look for the account in small letters.
  await findField(phone, 'Email').fill('Guest@orvane.test')
  await press(phone, 'Send me a code')
  await findField(phone, 'Verification code').fill(verificationCode)
  await findField(phone, 'New password').fill('sunny-days')
  await findField(phone, 'Repeat the password').fill('sunny-days')
  await loseAnswer(phone, V2ApiPaths.UPDATE_ACCOUNT)
  await press(phone, 'Create account')
  await seeToast(phone, 'Your account is ready')

  await openAppSettings(phone)
  await press(phone, 'News by email')
  // Nothing here presses "Subscribe", so the new account has to count as subscribed already. The
  // button may show for a moment but must give way to "Unsubscribe".
  await button(phone, 'Subscribe').waitFor({ state: 'detached' })
  await button(phone, 'Unsubscribe').waitFor()
  await press(phone, 'Back')
  await press(phone, 'Account and security')
  await press(phone, 'Delete account')
  await findField(phone, 'Email').fill('guest@orvane.test')
  await phone.getByRole('checkbox').click()
  const confirmDeletion = async (code: string) => {
    await findField(phone, 'Verification code').fill(code)
    await press(phone, 'Delete account')
    await phone.getByRole('dialog').last().getByText('Delete', { exact: true }).click()
  }
  // A wrong code must leave the account in place, which is checked in the world before the right
  // code is tried.
  await confirmDeletion('000000')
  await seeToast(phone, 'The verification code is wrong')
  await expect.poll(() => simulator.world.findAccount('us', { email: 'guest@orvane.test' })).toBeDefined()
  await loseAnswer(phone, V2ApiPaths.DELETE_ACCOUNT)
  await confirmDeletion(verificationCode)
  await phone.getByRole('dialog', { name: 'Your account has been deleted' }).waitFor()
  await phone.reload() // in place of "OK"
  await passIntroduction(phone)
  await button(phone, 'Sign in').waitFor()
  simulator.forgetProblems()
  await expect.poll(() => simulator.world.findAccount('us', { email: 'guest@orvane.test' })).toBeUndefined()
})

test('adding an email address needs a code sent to the phone number; changing the address also signs the user out', async () => {
  // Without an email address, so that the first visit to "Email" adds one and the second changes
  // it. The returned object is the world's own account, and the checks below read the new address
  // from it.
  const owner = simulator.world.addAccount({
    region: 'as',
    countryCode: '+63',
    phoneNumber: '+639170000009',
    password: 'password1',
  })
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  await phone.getByRole('button', { name: 'United States' }).click()
  await findField(phone, 'Search').fill('Philippines')
  await phone.getByRole('button', { name: 'Philippines' }).click()
  await findField(phone, 'Phone number or email').fill('9170000009')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await press(phone, 'Sign in')
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await openAppSettings(phone)
  await openRow(phone, 'Account and security')

  const confirmWithCode = async (name: string) => {
    await findField(phone, 'Verification code').fill(verificationCode)
    await press(phone, name)
  }
  await openRow(phone, 'Email')
  await phone.getByText(/We’ll send a code to .*09/).waitFor()
  await press(phone, 'Send code')
  await confirmWithCode('Next')
  await phone.getByRole('heading', { name: 'Add your email' }).waitFor()
  await findField(phone, 'Email').fill(' First@orvane.test')
  await press(phone, 'Send me a code')
  await loseAnswer(phone, V2ApiPaths.UPDATE_ACCOUNT)
  await confirmWithCode('Done')
  await seeToast(phone, 'Added to your account')
  await expect.poll(() => owner.email).toBe('first@orvane.test')

  await openRow(phone, 'Email')
  await press(phone, 'Send code')
  await confirmWithCode('Next')
  await findField(phone, 'Email').fill('second@orvane.test')
  await press(phone, 'Send me a code')
  await loseAnswer(phone, V2ApiPaths.UPDATE_ACCOUNT)
  await confirmWithCode('Done')
  // Only a change asks for this confirmation and leads back to the sign-in page. Adding the first
  // address did neither.
  await phone.getByRole('dialog').getByText('Change', { exact: true }).click()
  await button(phone, 'Sign in').waitFor()
  await expect.poll(() => owner.email).toBe('second@orvane.test')
  simulator.forgetProblems()
})

test('an email address that was changed on another phone is shown here, and the pattern lock stays on', async () => {
  const owner = simulator.world.addAccount({
    region: 'us',
    countryCode: '+1',
    email: 'old@orvane.test',
    password: 'password1',
  })
  const phone = await simulator.openPhone()
  await signIn(phone, { email: 'old@orvane.test', password: 'password1' })
  await turnLockOn(phone)
  await settle(phone)

  // Written straight into the world's account, so the app can learn of it only by asking the cloud
  // again.
  owner.email = 'new-one@orvane.test'
  await phone.reload()
  await drawPattern(phone, pattern)
  await openAppSettings(phone)
  await phone.getByRole('button', { name: 'Pattern lock, On' }).waitFor()
  await openRow(phone, 'Account and security')
  await openRow(phone, 'Email')
  // The address may be partly hidden, but its name must still contain an "n", as in "new-one". The
  // name "old" has none, so the former address can't pass.
  await phone.getByText(/We’ll send a code to .*n\S+@orvane.test/).waitFor()
  await press(phone, 'Back')
  await press(phone, 'Back')
  await signOut(phone)
  // The sign-in form must offer the new address, not the one this user typed at first.
  await expect.poll(() => findField(phone, 'Email').inputValue()).toBe('new-one@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await press(phone, 'Sign in')
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await settle(phone)
  // The lock shows only when the app starts, so a reload is needed to see that it has outlived the
  // sign-out.
  await phone.reload()
  await phone.getByText('Draw your pattern').waitFor()
})
