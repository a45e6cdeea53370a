/*
 * Checks layouts that differ from an upright phone: one turned sideways, at 844 × 390, and a
 * tablet at 1180 × 820. The size is changed after the app has started, so the open page has to
 * adapt.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { findDevice, openHome, press } from './atHome'
import { passIntroduction, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const turnSideways = (phone: Page) => phone.setViewportSize({ width: 844, height: 390 })
/** Whether the user sees the text without scrolling: covered pages, and bars at the foot of this one, can hide it. */
const isInSight = (text: Locator): Promise<boolean> =>
  text.evaluateAll((nodes) =>
    nodes.some((node) => {
      // Asks which element lies on top at the text's centre: a box at (100, 200), 40 wide and 20
      // high, is tested at (120, 210). Outside the window there is none, and `contains(null)` is
      // false.
      const { x, y, width, height } = node.getBoundingClientRect()
      return node.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    }),
  )

test('an account can be created on a phone that is turned, too', async () => {
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  await turnSideways(phone)
  await press(phone, 'Create account')
  await phone.getByRole('heading', { name: 'Create account' }).waitFor()
})

test('on a phone that is turned sideways, a sensor’s whole state is visible without scrolling', async () => {
  const phone = await openHome(simulator)
  await findDevice(phone, 'Office movement')
  await turnSideways(phone)
  await expect.poll(() => isInSight(phone.getByText('Battery good'))).toBe(true) // the last of what it says
})

test('on a tablet, a press anywhere beside a menu closes it', async () => {
  const phone = await openHome(simulator)
  await phone.setViewportSize({ width: 1180, height: 820 })
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: 'Search' }).waitFor()
  // Clicks a bare point, so whatever covers the page there receives the press.
  await phone.mouse.click(40, 400)
  await phone.getByRole('menuitem', { name: 'Search' }).waitFor({ state: 'detached' })
})
