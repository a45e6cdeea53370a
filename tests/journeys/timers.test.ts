/*
 * Tests timers, countdowns and cycles as they are set on the phone, kept in the device's params
 * and carried out by the simulator. There are two clocks, the simulator's and that of the phone's
 * page; a test that lets time pass on both has to move them separately. Changes by another phone
 * are played by sending the device a whole new list of timers, or by opening a second phone. Times
 * in a timer's “at” are turned into local ones by toLocal before they are looked for on the page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { waitForNetwork } from '../../simulator/http/lag'
import { openHome } from './atHome'
import { scrollTo, settle, useSimulator } from './phone'
import { findTimerRow, getSwitch, morning, night, openTimerList, toLocal } from './porchLight'
import { describeOpen } from './traffic'

const simulator = useSimulator({ staysOpen: true })
const second = 1000
const minute = 60 * second
const day = 86_400 * second
const { find } = simulator
const getParams = (name: string) => find(name).itemData['params']
/** Finds a device's timer that has these fields. */
const getTimer = (name: string, wanted: object) =>
  getParams(name).timers?.find((timer: object) => expect.objectContaining(wanted).asymmetricMatch(timer))

/** Opens the list of timers of a device, if wanted on a phone whose clock can be moved ahead. */
async function openTimers(room: string, name: string, list: 'Schedule' | 'Countdown', hasClock = false): Promise<Page> {
  const phone = await openHome(simulator)
  // The clock is installed before the list of timers is opened, so that this page already works
  // with the time that the test moves.
  if (hasClock) await phone.clock.install()
  await openTimerList(phone, room, name, list)
  return phone
}

test('a countdown turns on the lamp, and is then shown as off', async () => {
  const phone = await openTimers('Hall', 'Porch light', 'Countdown', true)
  await phone.getByRole('button', { name: 'Add' }).click()
  const minutes = phone.getByRole('slider', { name: 'Minutes' })
  // The slider starts at 30, and the loop runs for 30 down to 2. These 29 presses leave it at 1
  // minute.
  for (let minute = 30; minute > 1; minute--) await minutes.press('ArrowDown')
  await phone.getByRole('button', { name: 'Save' }).click()
  await getSwitch(phone, '1 min', true).waitFor()
  await expect
    .poll(() => getTimer('Porch light', { period: 1 }))
    .toMatchObject({ type: 'once', enabled: 1, do: { switch: 'on' } })
  await settle(phone)

  // Collects what the app itself writes to the lamp from now on. It must stay empty: the countdown
  // is carried out by the device, and the phone only shows that it is over.
  const written: object[] = []
  const stop = simulator.world.listen((event, { thing, params, userAgent }) => {
    if (event === 'change' && userAgent === 'app' && thing === find('Porch light')) written.push(params)
  })
  // Two seconds more than the minute. The simulator's clock makes the countdown run out, the
  // phone's lets the page notice.
  simulator.world.clock.step(62 * second)
  await phone.clock.fastForward(62 * second)
  await getSwitch(phone, '1 min', false).waitFor()
  await expect.poll(() => [getParams('Porch light').switch, written]).toEqual(['on', []])
  // Stops listening before the timer is switched on again, since that is a change by the app that
  // is wanted.
  stop()

  await getSwitch(phone, '1 min', false).click()
  await getSwitch(phone, '1 min', true).waitFor()
  // Switched on again, the countdown must get a new end. With the old one, which has passed, it
  // would never run.
  await expect
    .poll(() => Date.parse(getTimer('Porch light', { period: 1 }).at))
    .toBeGreaterThan(simulator.world.clock.now())
})

test('when another phone deletes a timer, its open editor says so and doesn’t save it again', async () => {
  const phone = await openTimers('Hall', 'Porch light', 'Schedule')
  await findTimerRow(phone, morning).click()
  await phone.getByRole('button', { name: 'Save' }).waitFor()
  // A device's timers are replaced as a whole, so deleting one means sending the others.
  const left = getParams('Porch light').timers.filter(({ mId }: { mId: string }) => mId !== 'weekdays')
  simulator.world.command(find('Porch light'), { timers: left })
  await phone.getByText('This timer no longer exists').waitFor()
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await findTimerRow(phone, morning).waitFor({ state: 'detached' })
  // Leaving the editor must not have written the deleted timer back to the device.
  await expect.poll(() => getTimer('Porch light', { mId: 'weekdays' })).toBeUndefined()
  // The deleted timer is put back for the tests that follow: 6:30 from Monday to Friday, which the
  // list shows as “morning”.
  const weekdays = {
    mId: 'weekdays',
    type: 'repeat',
    tessaly_timer_type: 'repeat',
    at: '30 6 * * 1,2,3,4,5',
    enabled: 1,
  }
  simulator.world.command(find('Porch light'), { timers: [...left, { ...weekdays, do: { switch: 'on' } }] })
  await findTimerRow(phone, morning).waitFor()
})

test('if a device doesn’t respond, its timers and the list stay unchanged', async () => {
  const phone = await openTimers('Hall', 'Porch light', 'Schedule', true)
  // A copy, because the simulator's own list could change in place and would then be compared with
  // itself.
  const before = structuredClone(getParams('Porch light').timers)
  find('Porch light').fault = 'silent'
  await getSwitch(phone, morning, true).click()
  await expect.poll(() => describeOpen(phone)).toContain('update') // a request to the cloud before it would be late, too
  await waitForNetwork() // until the command has reached the silent device
  // Ten seconds of the phone's time are enough for the app to give up waiting, without the test
  // taking as long.
  await phone.clock.fastForward(10 * second)
  await phone.getByText('Porch light didn’t respond').waitFor()
  await getSwitch(phone, morning, true).waitFor()
  find('Porch light').fault = undefined
  // runFor goes through the time and fires the timers as they come due, so repeated questions take
  // place, too. A jump with fastForward would fire each of them once at most.
  await phone.clock.runFor(40 * second) // it is asked again whether it has obeyed after all
  await getSwitch(phone, morning, true).waitFor()
  await expect.poll(() => getParams('Porch light').timers).toEqual(before)
})

test('a timer that the app can’t read stays when others change; a timer from another phone is listed', async () => {
  const phone = await openTimers('Hall', 'Porch light', 'Schedule')
  // Remembered before the other timers are changed. The app sends the whole list with each change,
  // so a timer it can't read could easily get lost.
  const tide = getTimer('Porch light', { mId: 'tide' })
  await getSwitch(phone, morning, true).click()
  await getSwitch(phone, morning, false).waitFor()
  await findTimerRow(phone, night).click()
  await phone.getByRole('button', { name: 'Delete' }).click()
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await settle(phone)
  await findTimerRow(phone, night).waitFor({ state: 'detached' })
  // Shows that the timer was there at all: if it had not been found, the comparison below would
  // hold undefined against undefined.
  expect(tide).toMatchObject({ harbour: 'Lake' })
  await expect.poll(() => getTimer('Porch light', { mId: 'tide' })).toEqual(tide)

  // Built from the unreadable timer, but with a type and time that the app knows: “15 4 * * *” is
  // 4:15 daily, and the list must show it in local time.
  const added = { ...tide, mId: 'new', type: 'repeat', tessaly_timer_type: 'repeat', at: '15 4 * * *', do: {} }
  simulator.world.command(find('Porch light'), { timers: [...getParams('Porch light').timers, added] })
  await findTimerRow(phone, toLocal(4, 15)).waitFor()
})

test('if two phones save a cycle for one lamp, it gets only one, and the second phone is told', async () => {
  // Both phones open the page for the cycle before either saves. The second therefore still
  // believes that there is none when it presses “Save”.
  const phones = [await openHome(simulator), await openHome(simulator)] as const
  for (const phone of phones) {
    await phone.getByRole('tab', { name: 'All', exact: true }).click()
    await (await scrollTo(phone, phone.getByRole('button', { name: 'Desk lamp, details' }))).click()
    await phone.getByRole('button', { name: 'Cycle' }).click()
    await phone.getByText('Start').waitFor()
  }
  const getCycles = () => (getParams('Desk lamp').timers ?? []).filter(({ type }: any) => type === 'duration')
  await phones[0].getByRole('button', { name: 'Save' }).click()
  await expect.poll(() => getCycles().length).toBe(1)
  await settle(phones[0])
  await phones[1].getByRole('button', { name: 'Save' }).click()
  await phones[1].getByText('Another phone has set a cycle here').waitFor()
  // The second phone now has the first one's cycle before it and can delete it, which leaves the
  // lamp with none.
  await phones[1].getByRole('button', { name: 'Delete' }).click()
  await phones[1].getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect.poll(() => getCycles().length).toBe(0)
  simulator.world.command(find('Desk lamp'), { switch: 'off' }) // the cycle may have begun meanwhile
})

test('a weekly timer switches the lamp on its day', async () => {
  const phone = await openTimers('All', 'Desk lamp', 'Schedule')
  await phone.getByRole('button', { name: 'Add' }).first().click()
  // Tomorrow is taken because its time is still ahead whatever the hour is now. The checkbox and
  // the list use the first three letters, such as “Wed” for Wednesday.
  const tomorrow = new Date(simulator.world.clock.now() + day).toLocaleDateString('en', { weekday: 'long' })
  await phone.getByRole('checkbox', { name: tomorrow.slice(0, 3) }).click()
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByRole('button', { name: new RegExp(`On · ${tomorrow.slice(0, 3)}`) }).waitFor()
  await expect.poll(() => getParams('Desk lamp')).toMatchObject({ switch: 'off', timers: [{ type: 'repeat' }] })
  await settle(phone)
  // The first two fields of “at” are minutes and hours: “30 6 …” gives 30 and 6.
  const [minutes, hours] = getParams('Desk lamp').timers[0].at.split(' ').map(Number)
  // The clock counts from a midnight in UTC, so the remainder is the time gone since the last one.
  // At 20:00 UTC four hours are left; for a timer at 6:30 the step is then 4 hours and 391
  // minutes, which ends at 6:31, one minute after it is due.
  const untilMidnight = day - (simulator.world.clock.now() % day)
  simulator.world.clock.step(untilMidnight + (hours * 60 + minutes + 1) * minute) // and no further: scenes switch it, too
  await expect.poll(() => getParams('Desk lamp').switch).toBe('on')
})
