/*
 * Checks gestures and form behaviour on a phone whose pages really move. Swipes start on sliders
 * and charts at positions measured from their boxes on the screen, so the page has to be at rest
 * before each measurement. What a finger must not change is compared with a copy of the device's
 * params taken beforehand.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { findDevice, openHome, press } from './atHome'
import { settle, swipe, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** The params of a device that somebody can set; the room’s temperature changes by itself. */
const paramsOf = (name: string) => {
  // The copy is a snapshot: without it, later changes in the world would show up in the earlier
  // state too, and the comparison could never fail.
  const { indoor_temperature: _, ...params } = structuredClone(find(name).itemData['params'])
  return params
}

async function openDevice(phone: Page, name: string): Promise<void> {
  await phone.getByRole('tab', { name: 'Kitchen' }).waitFor()
  await findDevice(phone, name)
}

/** Whether the page is at its top, so that a finger can’t pull it down any further. */
const isAtTop = (target: Locator): Promise<boolean> =>
  target.evaluate((node) => {
    // Climbs through all ancestors, as any of them may be the one that scrolls; a single one that
    // has moved is enough to answer no.
    for (let outer = node.parentElement; outer; outer = outer.parentElement) if (outer.scrollTop > 0) return false
    return true
  })

/**
 * The position is relative to the visible part of the page, so it changes when the page scrolls.
 * The target must be visible, as it has no box otherwise.
 */
const middleOf = async (target: Locator): Promise<[number, number]> => {
  const { x, y, width, height } = (await target.boundingBox())!
  return [x + width / 2, y + height / 2]
}

test.each(['Counter lights', 'Blind', 'Air conditioner', 'Robot'])(
  'a finger that comes down on the sliders of %s scrolls the page, and sends nothing',
  async (name) => {
    const phone = await openHome(simulator, undefined, { moves: true })
    await openDevice(phone, name)
    // A small screen gives the page something to scroll, and its height of 420 makes 210 the
    // middle used below.
    await phone.setViewportSize({ width: 320, height: 420 })
    const sliders = phone.getByRole('slider')
    await sliders.first().waitFor()
    await settle(phone)
    const before = paramsOf(name)
    for (const slider of await sliders.all()) {
      await slider.scrollIntoViewIfNeeded()
      const { width, height } = (await slider.boundingBox())!
      const [middle, y] = await middleOf(slider)
      const x = middle - (height > 100 ? width * 0.42 : 0) // of a ring: on its band, beside the knob
      // From the lower half, or if the page is at its top, the finger moves up by 150; otherwise
      // it moves down. A slider at 100 on a page that has been scrolled is therefore pulled down.
      // The 6 sideways are the slight slant of a real finger.
      await swipe(phone, [x, y], [6, y > 210 || (await isAtTop(slider)) ? -150 : 150])
      // The slider must have moved by at least half a pixel, which shows that the page scrolled.
      await expect.poll(async () => (await middleOf(slider))[1]).not.toBeCloseTo(y, 0)
      await (await slider.elementHandle())!.waitForElementState('stable') // before the next finger comes
    }
    await settle(phone)
    await expect.poll(() => paramsOf(name)).toMatchObject(before) // a meter may have told more meanwhile
  },
)

test('moving a finger along a chart shows the values there, and doesn’t change the period', async () => {
  const phone = await openHome(simulator, undefined, { moves: true })
  await phone.getByRole('tab', { name: 'Conservatory room' }).click()
  await phone.getByRole('button', { name: 'Greenhouse, details' }).click()
  await phone.getByRole('button', { name: 'History', exact: true }).click()
  const day = phone.getByRole('radio', { name: 'Day', checked: true })
  await day.waitFor()
  await settle(phone)
  const curve = phone.getByRole('slider', { name: 'Temperature' }).last()
  const readCurveValue = () => curve.getAttribute('aria-valuetext')
  const { x, y, width, height } = (await curve.boundingBox())!
  // The first swipe ends at 20 % of the chart's width, the second at 80 %, so the values read
  // after them should differ. Both are almost level.
  await swipe(phone, [x + width * 0.8, y + height / 2], [-width * 0.6, 4])
  const early = await readCurveValue()
  await swipe(phone, [x + width * 0.3, y + height / 2], [width * 0.5, 4])
  await expect.poll(() => readCurveValue()).not.toBe(early)
  await day.waitFor()
})

test('if a room’s name is taken, a message below it says so, and the name is marked until it’s changed', async () => {
  const phone = await openHome(simulator, undefined, { moves: true })
  await phone.getByRole('tab', { name: 'Kitchen' }).waitFor()
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: 'Rooms' }).click()
  await press(phone, 'New room')
  const field = phone.getByRole('textbox')
  // Differs from the existing room only in its capital letter, and still counts as taken.
  await field.fill('kitchen')
  await press(phone, 'Save')
  const message = phone.getByRole('alert').getByText('There’s already a room with this name')
  await message.waitFor()
  const [top, bottom] = [await message.boundingBox(), await field.boundingBox()]
  // The message has to begin below the lower edge of the field, which is its top plus its height.
  await expect.poll(() => top!.y).toBeGreaterThan(bottom!.y + bottom!.height)
  await expect.poll(() => field.getAttribute('aria-invalid')).toBe('true')
  await field.fill('Pantry')
  await expect.poll(() => field.getAttribute('aria-invalid')).not.toBe('true')
  await press(phone, 'Back')
  // Going back with an unsaved name asks first; after staying, the name must still be there to be
  // saved.
  await press(phone, 'Keep editing')
  await press(phone, 'Save')
  await expect.poll(() => JSON.stringify(simulator.world.homes)).toContain('Pantry')
})
