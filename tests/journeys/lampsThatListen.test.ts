/*
 * Works the pages of lamps and compares what the user does with what the simulated phone sends
 * over Bluetooth. `getCalls` turns the commands heard since the test began into short texts, and
 * `setPhoneAnswer` makes the phone refuse the permission or report that Bluetooth is off. The
 * tests share one simulator, so `testStart` has to be set before each of them, and a changed phone
 * answer is set back by the test that changed it. The LED strip is the exception: its results are
 * read from the device's params.
 */
import type { Locator, Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { hear } from '../../simulator/native/peers/receiver'
import { findDevice, openHome } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
let testStart = 0
/** The Bluetooth commands that the phone has sent since the test began, the oldest first. */
const getCalls = () =>
  hear(simulator.world)
    .filter(({ at }) => at >= testStart)
    .toReversed()
    .map(({ command, params }) => `${command}: ${params.join(' ')}`)
// Takes the time from the simulated world's clock, the one to compare with a command's `at`.
// Without this, commands of earlier tests would count as well.
beforeEach(() => void (testStart = simulator.world.clock.now()))

/** Sets what the simulated phone answers, such as `refused` when the app asks for permission to use Bluetooth. */
const setPhoneAnswer = (...args: unknown[]) =>
  fetch(`${simulator.url}/sim/native/Air/setAnswer`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ args }),
  })

async function openLamp(name: string, home = 'Showroom'): Promise<Page> {
  const phone = await openHome(simulator, home)
  await findDevice(phone, name)
  return phone
}
/** Drags over a control. The places are parts of its width and height. */
async function drag(phone: Page, control: Locator, places: readonly (readonly [x: number, y: number])[]) {
  // The control is measured after this, as a box measured while the page still moves would send
  // the drag to the wrong place.
  await settle(phone)
  const { x, y, width, height } = (await control.boundingBox())!
  // With a control at x 95 that is 200 wide, 0.9 across becomes 95 + 180 = 275.
  const points = places.map(([across, down]) => [x + across * width, y + down * height] as const)
  await phone.mouse.move(...points[0]!)
  await phone.mouse.down()
  // Each stretch is split into 6 moves, so the app sees a finger that travels and not one that
  // jumps.
  for (const point of points.slice(1)) await phone.mouse.move(...point, { steps: 6 })
  await phone.waitForTimeout(400) // the finger rests before it goes
  await phone.mouse.up()
}

test('an LED strip offers its recent colours and modes; a refused colour isn’t shown as set', async () => {
  const phone = await openLamp('Counter lights', 'Maple Street')
  const belt = find('Counter lights')
  const wheel = phone.getByRole('slider', { name: 'Color wheel' })
  await drag(phone, wheel, [[0.5, 0.5], [0.9, 0.5]]) // prettier-ignore
  await expect.poll(() => belt.itemData['params'].colorR).not.toBe(255)
  await phone.getByRole('button', { name: 'Mode' }).click()
  await phone.getByRole('radio', { name: 'My colors fade' }).click()
  await expect.poll(() => belt.itemData['params'].mode).toBe(4)
  await phone.getByText('Set how fast the colors change.').waitFor()
  await phone.getByRole('button', { name: 'Back' }).click()
  // Set only now, as the colour and the mode above had to be accepted first.
  belt.fault = 'refuse'
  await phone.getByRole('button', { name: 'Recent colors' }).click()
  await phone.getByRole('radio', { name: 'Color 1' }).click()
  await phone.getByText(/Counter lights didn.t accept that/).waitFor()
  await expect.poll(() => belt.itemData['params'].mode).toBe(4)
})

test('while a finger moves on the ring, a Bluetooth lamp gets the new white, and the last value twice', async () => {
  const phone = await openLamp('Garden lamp', 'Maple Street')
  await phone.getByRole('button', { name: 'On', exact: true }).click()
  await expect.poll(getCalls).toEqual(['17: 1 0 0 0 0 0'])
  const ring = phone.getByRole('slider', { name: /White, from warm/ })
  // The three places follow the ring from the top to its left edge. All are about 0.4 of the size
  // away from the centre, so the finger stays on the ring.
  await drag(phone, ring, [[0.5, 0.08], [0.2, 0.25], [0.09, 0.5]]) // prettier-ignore
  await expect.poll(() => getCalls().length).toBeGreaterThan(2)
  // A set drops duplicates, so size 1 means that the last two commands are equal. More than two
  // were sent by now, so the command that switched the lamp on isn't one of them.
  await expect.poll(() => new Set(getCalls().slice(-2)).size).toBe(1)
  // Only the third number may vary, as it depends on where exactly the drag ended.
  await expect.poll(() => getCalls().at(-1)).toMatch(/^18: 1 0 \d+ 0 0 0$/)
  await expect.poll(() => find('Garden lamp').own).toMatchObject({ switch: 'on', kind: 'white' })

  await phone.getByRole('button', { name: 'Color' }).click()
  await phone.getByRole('button', { name: 'Fine adjustment' }).click()
  const green = phone.getByRole('slider', { name: 'Green' })
  await drag(phone, green, [[0.02, 0.5], [0.5, 0.5]]) // prettier-ignore
  await expect.poll(() => getCalls().at(-1)).toMatch(/^18: 3 0 0 255 /)
})

test('if the lamp to be paired is of another type, a message says so once', async () => {
  const phone = await openLamp('Rainbow and white')
  find('Rainbow and white').fault = 'other'
  await phone.getByRole('button', { name: 'Pair' }).click()
  await phone.getByText('This is a different type of lamp').waitFor()
  // The whole list is compared, so a second attempt to pair would fail the test.
  await expect.poll(() => getCalls()).toEqual(['19: 3 0 0 0 0 0'])
  await phone.getByRole('button', { name: 'OK' }).click()
  // Leaves time for the message to come up again. A check right after OK could pass too early.
  await phone.waitForTimeout(1000)
  await expect.poll(() => phone.getByText('This is a different type of lamp').count()).toBe(0)
})

test('without permission for Bluetooth, no command is sent to a lamp', async () => {
  await setPhoneAnswer('bluetooth', 'refused')
  const phone = await openLamp('Rainbow and white')
  await phone.getByRole('button', { name: 'Pair' }).click()
  await phone.getByText('Allow Bluetooth', { exact: true }).waitFor()
  await expect.poll(() => getCalls()).toEqual([])
  // The next test expects commands to be sent, which a refusal left in place would prevent.
  await setPhoneAnswer('bluetooth', '')
})

test('if Bluetooth is off, a lamp’s page says so and sends nothing; once it’s on, presets can be changed and used', async () => {
  await setPhoneAnswer('bluetoothOn', 'refused')
  const phone = await openLamp('Terrace lamp')
  await drag(phone, phone.getByRole('slider', { name: 'Brightness' }), [[0.9, 0.5], [0.4, 0.5]]) // prettier-ignore
  await phone.getByText('Turn on Bluetooth to reach Terrace lamp').waitFor()
  await expect.poll(() => getCalls()).toEqual([])
  // Puts the mouse over the page, as the wheel scrolls what is beneath it, and then moves down to
  // the presets.
  await phone.mouse.move(195, 600)
  await phone.mouse.wheel(0, 500)
  await setPhoneAnswer('bluetoothOn', '')
  await phone.getByRole('radio', { name: 'Reading' }).click()
  // This is the complete list, so it also shows that the brightness chosen while Bluetooth was off
  // isn't sent later.
  await expect.poll(getCalls).toEqual(['146: 2 60 50 0 0 0'])

  await phone.getByRole('button', { name: 'Presets' }).click()
  await phone.getByRole('button', { name: 'Preset 4, Edit' }).click()
  await phone.getByRole('radio', { name: 'Light, Off' }).click()
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByRole('radio', { name: 'Preset 4' }).click()
  // Leaves out the command for Reading, checked above. The 3 in both commands is Preset 4 counted
  // from zero, the same as `index` below.
  await expect.poll(() => getCalls().slice(1)).toEqual(['34: 3 0 0 0 0 0', '32: 3 0 0 0 0 0'])
  await expect.poll(() => find('Terrace lamp').itemData['tags'].lightScenes).toEqual([{ index: 3, switch: 'off' }])
})
