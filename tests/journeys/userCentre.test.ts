import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { demoAccount } from '../../simulator/homes/demo'
import { verificationCode } from '../../simulator/world/World'
import { passIntroduction, signIn, useSimulator } from './phone'

const simulator = useSimulator()
const button = (phone: Page, name: string) => phone.getByRole('button', { name, exact: true })
const press = (phone: Page, name: string) => button(phone, name).click()
/** A row's name goes on with its value. */
const openRow = (phone: Page, name: string) => phone.getByRole('button', { name: new RegExp(`^${name}`) }).click()
const field = (phone: Page, name: string) => phone.getByRole('textbox', { name, exact: true })
const hear = (phone: Page, text: string) => phone.getByRole('alert').getByText(text).waitFor()

async function openSettings(phone: Page): Promise<void> {
  await phone.getByRole('tab').last().click()
  await phone.getByRole('button', { name: /^(Settings|الإعدادات)$/ }).click()
}

/** Draws through these dots of the pad, counted from 1. */
async function draw(phone: Page, dots: readonly number[]): Promise<void> {
  const pad = phone.getByRole('img', { name: 'Pattern of nine dots' })
  await pad.click({ trial: true }) // once the screen has come to rest
  const { x, y, width } = (await pad.boundingBox())!
  for (const [index, dot] of dots.entries()) {
    const place = [(dot - 1) % 3, Math.floor((dot - 1) / 3)].map((step) => ((step * 2 + 1) * width) / 6)
    await phone.mouse.move(x + place[0]!, y + place[1]!, { steps: 4 })
    if (index === 0) await phone.mouse.down()
  }
  await phone.mouse.up()
}

test('language and appearance change the whole app at once, and outlive a restart', async () => {
  const phone = await simulator.openHome()
  await openSettings(phone)
  await openRow(phone, 'Language')
  await phone.getByRole('radio', { name: 'العربية' }).click()
  await phone.getByRole('heading', { name: 'اللغة' }).waitFor()
  await press(phone, 'رجوع')
  await openRow(phone, 'المظهر')
  await phone.getByRole('radio', { name: 'داكن' }).click()
  await press(phone, 'حفظ')
  await phone.reload()
  await openSettings(phone)
  await phone.getByText('داكن').waitFor()
  expect(await phone.locator('html').getAttribute('dir')).toBe('rtl')
  expect(await phone.evaluate(() => localStorage.getItem('scheme'))).toBe('dark')
})

test('a password is changed by who knows the old one', async () => {
  const phone = await simulator.openPhone()
  await signIn(phone, { email: 'us@orvane.test', password: 'password1' })
  await openSettings(phone)
  await press(phone, 'Change password')
  await field(phone, 'Old password').fill('not-the-one')
  await field(phone, 'New password').fill('new-password')
  await field(phone, 'Repeat the new password').fill('new-password')
  await press(phone, 'Save')
  await hear(phone, 'The old password is wrong')
  await phone.getByRole('alert').waitFor({ state: 'hidden' })
  await field(phone, 'Old password').fill('password1')
  await press(phone, 'Save')
  await hear(phone, 'Password changed')
  expect(simulator.world.findAccount('us', { email: 'us@orvane.test' })?.password).toBe('new-password')
})

test('after five wrong patterns nobody gets on, and who has forgotten it signs in again', async () => {
  const phone = await simulator.openHome()
  await openSettings(phone)
  await openRow(phone, 'Pattern lock')
  await phone.getByRole('switch', { name: 'Pattern lock' }).click()
  await draw(phone, [1, 2, 3, 6])
  await phone.getByText('Draw it once more').waitFor()
  await draw(phone, [1, 2, 3, 6])
  await press(phone, 'Change pattern')
  for (const left of [4, 3, 2, 1]) {
    await draw(phone, [7, 8, 9, 6])
    await phone.getByText(`Tries left: ${left}`).waitFor()
  }
  await draw(phone, [7, 8, 9, 6])
  await phone.getByText(/^Try again in (30|29) s$/).waitFor()
  await press(phone, 'Forgot pattern')
  await phone.getByRole('dialog', { name: 'Forgot pattern' }).getByText('Sign out').click()
  await phone.getByLabel('Email').fill(demoAccount.email)
  await phone.getByLabel('Password', { exact: true }).fill(demoAccount.password)
  await press(phone, 'Sign in')
  await phone.getByText('Draw a new pattern').waitFor()
})

test('nothing opens above the lock: a link waits until the pattern is drawn', async () => {
  const phone = await simulator.openHome()
  await openSettings(phone)
  await openRow(phone, 'Pattern lock')
  await phone.getByRole('switch', { name: 'Pattern lock' }).click()
  await draw(phone, [1, 2, 3, 6])
  await phone.getByText('Draw it once more').waitFor()
  await draw(phone, [1, 2, 3, 6])
  await hear(phone, 'The pattern lock is on')
  const card = 'https://orvane.test/app-share/device.html?type=shareDevice&name=Porch&shareid=abc'
  await phone.goto(`${simulator.url}/app?lang=en&link=${encodeURIComponent(card)}`)
  const question = phone.getByRole('dialog', { name: 'Accept shared devices?' })
  await question.waitFor()
  const accept = (await question.getByText('Accept', { exact: true }).boundingBox())!
  await phone.mouse.click(accept.x + 10, accept.y + 10)
  await phone.keyboard.press('Escape')
  await draw(phone, [1, 2, 3, 6])
  await phone.getByText('Draw your pattern').waitFor({ state: 'detached' })
  await phone.mouse.click(accept.x + 10, accept.y + 10)
  await hear(phone, 'The devices are in your list now')
})

test('the codes of an account go to its own country, wherever the phone says it is', async () => {
  const sent: string[] = []
  const stop = simulator.world.listen((event, { to }) => event === 'code' && sent.push(to))
  const phone = await simulator.openPhone()
  await signIn(phone, { email: 'as@orvane.test', password: 'password1' })
  await openSettings(phone)
  await openRow(phone, 'Account and security')
  await press(phone, 'Delete account')
  await phone.getByRole('checkbox').click()
  await field(phone, 'Phone number or email').fill('9171234567')
  await press(phone, 'Send code')
  await phone.getByText(/s to resend$/).waitFor()
  await press(phone, 'Back')

  await openRow(phone, 'Phone')
  await press(phone, 'Send code')
  await field(phone, 'Verification code').fill(verificationCode)
  await press(phone, 'Next')
  await field(phone, 'Phone number').fill('9175550000')
  await press(phone, 'Send me a code')
  await field(phone, 'Verification code').fill(verificationCode)
  await press(phone, 'Done')
  await phone.getByRole('dialog').getByText('Confirm').click()
  await button(phone, 'Sign in').waitFor()
  stop()
  expect(sent).toEqual(['+639171234567', '+639171234567', '+639175550000'])
  expect(simulator.world.findAccount('as', { phoneNumber: '+639175550000' })).toBeDefined()
})

test('a guest becomes somebody, and leaves for good', async () => {
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  await press(phone, 'Just look around')
  await press(phone, 'Continue')
  await phone.getByText('Floor lamp').waitFor() // there is something to try
  await phone.getByRole('tab').last().click()
  await press(phone, 'Guest')
  await press(phone, 'Create account')
  await field(phone, 'Email').fill('Guest@orvane.test')
  await press(phone, 'Send me a code')
  await field(phone, 'Verification code').fill(verificationCode)
  await field(phone, 'New password').fill('sunny-days')
  await field(phone, 'Repeat the password').fill('sunny-days')
  await press(phone, 'Create account')
  await hear(phone, 'Your account is ready')

  await openSettings(phone)
  await press(phone, 'News by email')
  await button(phone, 'Subscribe').waitFor({ state: 'detached' })
  await button(phone, 'Unsubscribe').waitFor()
  await press(phone, 'Back')
  await press(phone, 'Account and security')
  await press(phone, 'Delete account')
  await field(phone, 'Email').fill('guest@orvane.test')
  await phone.getByRole('checkbox').click()
  const remove = async (code: string) => {
    await field(phone, 'Verification code').fill(code)
    await press(phone, 'Delete account')
    await phone.getByRole('dialog').last().getByText('Delete', { exact: true }).click()
  }
  await remove('000000')
  await hear(phone, 'The verification code is wrong')
  expect(simulator.world.findAccount('us', { email: 'guest@orvane.test' })).toBeDefined()
  await remove(verificationCode)
  await phone.getByRole('dialog', { name: 'Your account is deleted' }).getByText('OK').click()
  await button(phone, 'Sign in').waitFor()
  expect(simulator.world.findAccount('us', { email: 'guest@orvane.test' })).toBeUndefined()
})

test('a first address is added at once; another one needs a code to the old one, and signs out', async () => {
  const owner = simulator.world.addAccount({
    region: 'as',
    countryCode: '+63',
    phoneNumber: '+639170000009',
    password: 'password1',
  })
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  await phone.getByRole('button', { name: 'United States' }).click()
  await field(phone, 'Search').fill('Philippines')
  await phone.getByRole('button', { name: 'Philippines' }).click()
  await field(phone, 'Phone number or email').fill('9170000009')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await press(phone, 'Sign in')
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await openSettings(phone)
  await openRow(phone, 'Account and security')

  const confirm = async (name: string) => {
    await field(phone, 'Verification code').fill(verificationCode)
    await press(phone, name)
  }
  await openRow(phone, 'Email')
  await field(phone, 'Email').fill(' First@orvane.test')
  await press(phone, 'Send me a code')
  await confirm('Done')
  await hear(phone, 'Added to your account')
  expect(owner.email).toBe('first@orvane.test')

  await openRow(phone, 'Email')
  await press(phone, 'Send code')
  await confirm('Next')
  await field(phone, 'Email').fill('second@orvane.test')
  await press(phone, 'Send me a code')
  await confirm('Done')
  await phone.getByRole('dialog').getByText('Confirm').click()
  await button(phone, 'Sign in').waitFor()
  expect(owner.email).toBe('second@orvane.test')
})
