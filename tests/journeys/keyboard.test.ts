/*
 * Checks that the on-screen keyboard hides neither the focused field nor the page's button, and
 * that keyboard focus goes to a sensible place after a page closes or a tab changes. The keyboard
 * is imitated by making the viewport smaller while a field has the focus.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openHome, openSettings, press } from './atHome'
import { passIntroduction, useSimulator } from './phone'

const simulator = useSimulator()

const size = { width: 390, height: 844 }
const keyboard = 336
/** Looks whether the keyboard leaves these fields free, and the page's button. */
async function expectClear(phone: Page, fields: readonly string[], button: string): Promise<void> {
  // The whole element must be within the part above the keyboard: 844 − 336 leaves 508 pixels, so
  // a button at y 470 with a height of 48 fails, as it ends at 518.
  const isClear = async (what: Locator) => {
    const { y, height } = (await what.boundingBox())!
    return y >= 0 && y + height <= size.height - keyboard
  }
  for (const name of fields) {
    await phone.getByRole('textbox', { name, exact: true }).focus()
    await phone.setViewportSize({ ...size, height: size.height - keyboard }) // phones make the app smaller, too
    await expect.poll(() => isClear(phone.getByRole('textbox', { name, exact: true }))).toBe(true)
    await expect.poll(() => isClear(phone.getByRole('button', { name: button, exact: true }))).toBe(true)
    // Back to full height, so that the next field gets its focus before the keyboard appears.
    await phone.setViewportSize(size)
  }
}

test('the keyboard covers neither field nor button at the sign-in and in a report', async () => {
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  await expectClear(phone, ['Email', 'Password'], 'Sign in')
  await press(phone, 'Help')
  await press(phone, 'Didn’t find what you need?')
  await expectClear(phone, ['Contact', 'What happened?'], 'Send')
})

test('the keyboard covers neither field nor button in a long form', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openSettings(phone, 'Climate', 'Nursery air')
  await press(phone, 'Comfort range')
  await expectClear(phone, ['Temperature, From', 'Humidity, To'], 'Save')
})

test('after a page closes, the keyboard focus returns to the button that opened it; after a change of tab it’s on that tab', async () => {
  const phone = await openHome(simulator)
  // Compares the focused element with all matches, so it also holds when several elements have a
  // matching name.
  const expectFocusOn = (role: 'button' | 'tab', name: string) =>
    expect
      .poll(() => phone.getByRole(role, { name }).evaluateAll((all) => all.includes(document.activeElement as never)))
      .toBe(true)
  // `press` focuses the button before it sends the key, which gives the closing page a place to
  // return to.
  await phone.getByRole('button', { name: 'Kettle, details' }).press('Enter')
  await phone.getByRole('heading', { name: 'Kettle' }).waitFor()
  await phone.keyboard.press('Escape')
  await expectFocusOn('button', 'Kettle, details')
  await phone.getByRole('tab', { name: 'Scenes' }).press('Enter')
  await phone.getByRole('button', { name: 'New scene' }).waitFor()
  await expectFocusOn('tab', 'Scenes')
})
