/*
 * Checks the pages of devices that measure energy: live values, measurements from “Start” to
 * “Stop”, the monthly history and its export. Tests change the simulated device directly with
 * `report` or `fault` and then read the figures that the app shows. Hours of use are imitated by
 * moving the stored start time back, so no test has to wait for them.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openHome, press, see } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator

/**
 * Returns once the device's own heading is there, so callers can press buttons of its page at
 * once. It finds devices of the Utility room.
 */
async function openDevice(phone: Page, name: string): Promise<void> {
  await phone.getByRole('tab', { name: 'Utility room' }).click()
  await phone.getByRole('button', { name: `${name}, details` }).click()
  await phone.getByRole('heading', { name, exact: true }).waitFor()
}

test('a relay’s page changes with its work mode; as a meter it measures what a channel uses between “Start” and “Stop”', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Pumps')
  await phone.getByRole('switch', { name: 'Fountain' }).waitFor()
  // The page stays open while the mode changes, so it must exchange its controls by itself: first
  // the switch, then a position, then the measured power.
  simulator.world.report(find('Pumps'), { workMode: 2 })
  await see(phone, '40% open')
  simulator.world.report(find('Pumps'), { workMode: 3 })
  await phone.getByLabel(/^Active power 4\d W$/).waitFor()

  await press(phone, 'Energy')
  await press(phone, 'Fountain')
  await phone.getByText('2.25', { exact: true }).waitFor()
  await phone.getByRole('radio', { name: 'Energy, Measure' }).click()
  await press(phone, 'Start')
  await phone.getByRole('button', { name: 'Stop' }).waitFor()
  await expect
    .poll(() => find('Pumps').itemData['params'])
    .toMatchObject({ startTime_01: expect.any(String), endTime_01: '' })
  // The start must have been dealt with before its time is overwritten below.
  await settle(phone)
  // as if it had run for an hour
  simulator.world.report(find('Pumps'), { startTime_01: new Date(Date.now() - 3_600_000).toISOString() })
  await press(phone, 'Refresh')
  // One hour gives 1.20; the next test expects 6.00 after five hours, which is the same rate: 5 ×
  // 1.20.
  await phone.getByText('1.20', { exact: true }).waitFor()
  await press(phone, 'Stop')
  await phone.getByLabel(/^End \d+ \w+ \d\d:\d\d:\d\d$/).waitFor()
})

test('a measurement that continued while the app was closed shows the right result at once', async () => {
  const startTime_01 = new Date(Date.now() - 5 * 3_600_000).toISOString()
  // Sets the mode as well, so the result doesn't depend on a mode reported earlier. All this
  // happens before the phone opens, as if the app had been closed meanwhile.
  simulator.world.report(find('Pumps'), { workMode: 1, startTime_01, endTime_01: '' })
  const phone = await openHome(simulator)
  await openDevice(phone, 'Pumps')
  await press(phone, 'Energy')
  await press(phone, 'Fountain')
  await phone.getByRole('radio', { name: 'Energy, Measure' }).click()
  await phone.getByText('6.00', { exact: true }).waitFor()
})

test('a meter’s history can be loaded again after a failure, and paged back to its first month', async () => {
  const phone = await openHome(simulator)
  // The fault must be there before the page asks for the history, or the first attempt would
  // succeed.
  find('Fridge').fault = 'short'
  await openDevice(phone, 'Fridge')
  await press(phone, 'Energy')
  await phone.getByText(/load the history/).waitFor()
  find('Fridge').fault = undefined
  await press(phone, 'Try again')
  await phone.getByLabel('Usage 10.05 kWh').waitFor()
  const earlier = phone.getByRole('button', { name: 'Earlier' })
  // The button remains on the page at the first month and is marked as disabled, so its attribute
  // ends the loop. The limit of 7 keeps a button that never gets disabled from looping forever;
  // the check below then fails.
  for (let month = 0; month < 7 && (await earlier.getAttribute('aria-disabled')) !== 'true'; month++)
    await earlier.click()
  await expect.poll(() => earlier.getAttribute('aria-disabled')).toBe('true')
  await phone.getByRole('radio', { name: 'Usage, Year' }).click()
  // A year has no earlier page here, so the button goes away altogether and isn't just disabled.
  await earlier.waitFor({ state: 'detached' })
})

test('the user exports a meter’s hourly consumption as a table', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Washing machine')
  await press(phone, 'Energy')
  // Begins to wait before the press, so that a quick download isn't missed.
  const download = phone.waitForEvent('download')
  await press(phone, 'Export')
  const file = await download
  await expect.poll(() => file.suggestedFilename()).toMatch(/^History_[\d.]+-[\d.]+_UTC \+8\.csv$/)
  // Removes the byte order mark, which would otherwise be part of the first heading, and splits at
  // the CRLF line ends.
  const [head, first] = (await readFile(await file.path(), 'utf8')).replace('\uFEFF', '').split('\r\n')
  expect([head, first]).toEqual([
    'data,time,consumption/KWh',
    expect.stringMatching(/^\d+\/\d+\/\d+,00:00-01:00,0.05$/),
  ])
})
