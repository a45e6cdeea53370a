/*
 * Plays through the climate devices, from sensors and heaters to a fan, humidity rules and weekly
 * radiator schedules, as a user would on one or two phones. Taps go in through the page, while the
 * outcome is mostly read from the `params` of the simulated device, so a test notices when the
 * screen and the device disagree. Changes from outside come through `simulator.world.report`, and
 * `panelCommands` makes the cloud refuse a request or cuts the connection. Device values change
 * some time after a tap, which is why they are polled. The tests use one `simulator` and partly
 * the same devices, such as the study radiator, so they compare with values read at their start
 * where they can.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { readDay } from '../../src/families/climate/programs/dayProgram'
import { beginAutomation, goBack, openDevice, openHome, press, save } from './atHome'
import { called, scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** The params of a device in the simulated world. */
const paramsOf = (name: string) => find(name).itemData['params']

test('the list shows a sensor’s temperature in degrees', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await scrollTo(phone, phone.getByText('-5.1 ℃'))
})

test('“Warmer” on a group of heaters makes each room warmer', async () => {
  const phone = await openHome(simulator, 'Workbench')
  // This heater counts in Fahrenheit, so one press on the group must take it from 72 to 73 in its
  // own scale, while the other heater ends at 23.
  simulator.world.report(find('Downstairs heating'), { targetTemp: 72, tempScale: 'f' })
  await openDevice(phone, 'Heating', 'All floors')
  await phone.getByRole('button', { name: 'Warmer' }).click()
  await expect.poll(() => paramsOf('Upstairs heating').targetTemp).toBe(23)
  await expect.poll(() => paramsOf('Downstairs heating').targetTemp).toBe(73)
  await phone.getByRole('button', { name: 'Back' }).last().click()

  // Work mode '2' is the one that the page calls “By schedule”. A press on “Warmer” must leave it
  // for '0', since the chosen temperature would otherwise not count; 215 stands for 21.5 degrees.
  for (const name of ['Left radiator', 'Right radiator']) simulator.world.report(find(name), { workMode: '2' })
  await openDevice(phone, 'Heating', 'Both radiators')
  await phone.getByRole('button', { name: 'By schedule' }).waitFor()
  await phone.getByRole('button', { name: 'Warmer' }).click()
  for (const name of ['Left radiator', 'Right radiator'])
    await expect.poll(() => paramsOf(name)).toMatchObject({ workMode: '0', manTargetTemp: 215 })
})

test('a fan starts at 30 degrees, set in Fahrenheit', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Bedroom', 'Ceiling fan')
  // A press on the temperature changes the unit: 23.5 × 1.8 + 32 = 74.3. The limit below is then
  // typed in Fahrenheit.
  await phone.getByRole('button', { name: /^Temperature 23.5 ℃/ }).click()
  await phone.getByRole('button', { name: /^Temperature 74.3 ℉/ }).waitFor()

  await phone.getByRole('button', { name: 'Automatic', exact: true }).click()
  await phone.getByRole('button', { name: 'Temperature above' }).click()
  await phone.getByRole('textbox', { name: 'Temperature above' }).fill('86')
  await phone.getByText('Save').last().click()
  await phone.getByText('86 ℉ · On').waitFor()
  await phone.getByText('Save').last().click()
  await phone.getByText(/doesn.t work with automatic control/).waitFor()
  await phone.getByRole('button', { name: 'Continue' }).click()
  await phone.getByText('Temperature above 86 ℉: turns on').waitFor()
  // The device keeps Celsius whatever the unit on the page: (86 − 32) / 1.8 = 30. The same number
  // is the upper and the lower target, so there is no gap between turning on and turning off.
  await expect
    .poll(() => paramsOf('Ceiling fan'))
    .toMatchObject({
      pulse: 'off',
      mainSwitch: 'on',
      targets: [{ targetHigh: 30 }, { targetLow: 30 }],
    })

  // One degree above the limit. Nobody presses the switch after this, so its turning on comes from
  // the rule.
  simulator.world.report(find('Ceiling fan'), { currentTemperature: 31 })
  await phone.getByRole('switch', { name: 'Ceiling fan', checked: true }).waitFor()
  await phone.getByText('Automatic control', { exact: true }).first().waitFor()
})

/** Taps a chart briefly. A click lets go only once the page has felt it, which a busy machine takes for a long touch. */
async function tapChart(chart: Locator): Promise<void> {
  // The mouse buttons act where the pointer is, so it has to be over the chart first. Down and up
  // are then sent together, without waiting for the page to answer the first.
  await chart.hover()
  const { mouse } = chart.page()
  await Promise.all([mouse.down(), mouse.up()])
}

test('changing a rule’s humidity limit keeps its hours; the stored history is shown when the cloud refuses it', async () => {
  const phone = await openHome(simulator)
  // A copy, because the device's own object may change in place, and the expected value would then
  // change along with it.
  const before = structuredClone(paramsOf('Greenhouse').autoControl[1])
  await openDevice(phone, 'Conservatory room', 'Greenhouse')
  await phone.getByRole('slider', { name: 'History, Temperature' }).waitFor()

  await phone.getByRole('button', { name: 'Rules' }).click()
  await phone.getByRole('button', { name: /^22:00 – 06:00 the next day/ }).click()
  await phone.getByRole('button', { name: 'Humidity above' }).click()
  await phone.getByRole('textbox', { name: 'Humidity above' }).fill('75')
  await phone.getByText('Save').last().click()
  await phone.getByText('75% · On').waitFor()
  await phone.getByText('Save').last().click()
  await phone.getByText('Humidity above 75%: turns on').waitFor()
  // The whole rule is compared: apart from the first target's `high`, now 75, everything must be
  // as before, including the hours and the second target.
  await expect
    .poll(() => paramsOf('Greenhouse').autoControl[1])
    .toEqual({
      ...before,
      targets: [{ ...before.targets[0], high: 75 }, before.targets[1]],
    })

  // The refusal has to be in place before the reload, so that the page asks for the history anew
  // and gets an error. “Last update:” then marks the stored values, which can still be tapped and
  // shown by month.
  panelCommands['answers']!(simulator.world, { of: 'GET_DEVICE_TEMP_HUM_HISTORY', error: 1 })
  await phone.reload()
  await openDevice(phone, 'Conservatory room', 'Greenhouse')
  await phone.getByText(/^Last update:/).waitFor()
  await tapChart(phone.getByRole('slider', { name: 'History, Temperature' }))
  await phone.getByRole('radio', { name: 'History, Month' }).click()
  await phone.getByText('Highest').first().waitFor()

  await goBack(phone)
  await phone.getByText(/^Last update:/).waitFor()
  // Without an `error` the cloud answers normally again. This comes before the connection is cut
  // and restored, because the new connection makes the phone read the history once more, and that
  // reading must succeed for “Last update:” to go away.
  panelCommands['answers']!(simulator.world, { of: 'GET_DEVICE_TEMP_HUM_HISTORY' })
  for (const isCut of [true, false]) panelCommands['cut']!(simulator.world, { isCut })
  await phone.getByText(/^Last update:/).waitFor({ state: 'detached' }) // read again with the next connection
})

test('a humidity rule that was turned off can be turned on again after a restart', async () => {
  const limits = [
    { targetHigh: 70, reaction: { switch: 'on' } },
    { targetLow: 50, reaction: { switch: 'off' } },
  ]
  // The rule is set on the device before a phone opens: on above 70%, off below 50%.
  simulator.world.report(find('Ceiling fan'), {
    mainSwitch: 'on',
    deviceType: 'humidity',
    targets: limits,
    pulse: 'off',
  })
  const phone = await openHome(simulator)
  await phone.reload()
  // Each call flips the rule's “Enabled” switch: the first turns it off, the second on again. Both
  // expect to find “70% · On” in the editor, so the second also proves that the limit outlived the
  // time when the rule was off.
  const toggleHumidityRule = async () => {
    await openDevice(phone, 'Bedroom', 'Ceiling fan')
    await phone.getByRole('button', { name: 'Automatic', exact: true }).click()
    await phone.getByRole('button', { name: 'Humidity above, 70% · On' }).waitFor()
    await phone.getByRole('switch', { name: 'Enabled' }).click()
    await phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  }
  await toggleHumidityRule()
  // A rule that is off leaves the device with the type 'normal', which says nothing of humidity.
  // After the reload the app must still bring back the type and both limits.
  await expect.poll(() => paramsOf('Ceiling fan').deviceType).toBe('normal')
  await settle(phone)
  await phone.reload()
  await toggleHumidityRule()
  await expect.poll(() => paramsOf('Ceiling fan')).toMatchObject({ deviceType: 'humidity', targets: limits })
})

test('an automation can start when a device is warmer than one in another home', async () => {
  const phone = await openHome(simulator)
  await beginAutomation(phone, 'Conservatory room', 'Greenhouse')
  await phone.getByRole('textbox', { name: 'Temperature, At least' }).fill('20')
  await phone.getByRole('textbox', { name: 'Temperature, At most' }).fill('30')
  // The page offers this button more than once; the first one is taken here. The device to compare
  // with is in another home, so the choice leads through the list of homes first.
  await phone.getByRole('button', { name: 'Compare with another device' }).first().click()
  await press(phone, 'Compared with')
  await press(phone, /^Maple Street/)
  await phone.getByText('Lake cabin').last().click()
  await phone.getByRole('radio', { name: 'Cabin air' }).click()
  await save(phone)
  await save(phone)
  // The 2 ℃ are not typed in this test; they are what the app itself puts in.
  await phone.getByText('Temperature difference (Cabin air): at least 2 ℃').waitFor()
  await save(phone)
  // The range typed at the beginning has to survive the detour through the comparison.
  await phone.getByText(/Temperature 20 to 30 ℃/).waitFor()
})

test('a radiator that was turned off stays off; the user changes its weekly schedule and copies a day to others', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Bedroom', 'Bedroom radiator')
  await phone.getByRole('button', { name: 'Warmer' }).click()
  await phone.getByText('21.5', { exact: true }).waitFor()
  // Turning it off right after “Warmer” is the point: the new temperature is on the screen, but
  // may not have been sent yet.
  await phone.getByRole('button', { name: 'Manual' }).click()
  await phone.getByRole('radio', { name: 'Off' }).click()
  await phone.getByRole('button', { name: 'Off' }).waitFor()
  await phone.waitForTimeout(2500) // longer than a chosen temperature waits for the next tap: it isn’t sent any more
  // 21.5 was shown, which would be 215 on the device. That 210 is still there, with work mode '1'
  // for off, shows that the waiting temperature was dropped and did not turn the radiator on
  // again.
  await expect.poll(() => paramsOf('Bedroom radiator')).toMatchObject({ workMode: '1', manTargetTemp: 210 })

  await phone.getByRole('button', { name: 'Off' }).click()
  await phone.getByRole('radio', { name: 'By schedule' }).click()
  await phone.getByRole('button', { name: 'Weekly schedule' }).click()
  await phone.getByRole('radio', { name: 'Mon' }).click()
  await phone.getByRole('button', { name: called('06:30') }).click()
  // The first slider is the time and moves by an hour, so 06:30 becomes 05:30 or 07:30, and the
  // pattern below takes either.
  await phone.getByRole('slider').nth(0).press('ArrowDown')
  await phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await phone.getByRole('button', { name: /^0[57]:30/ }).waitFor()
  // Holding the day opens the copying, whereas a short tap merely chooses the day.
  await phone.getByRole('radio', { name: 'Mon' }).click({ delay: 800 })
  await phone.getByRole('checkbox', { name: 'Tue' }).click()
  await phone.getByRole('checkbox', { name: 'Wed' }).click()
  await phone.getByRole('button', { name: 'Copy', exact: true }).click()
  await phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await phone.getByRole('button', { name: 'Warmer' }).waitFor()
  await settle(phone)
  // Tuesday and Wednesday were ticked and must equal the changed Monday. Thursday was not, and has
  // to differ from it.
  const { mon, tues, wed, thur } = paramsOf('Bedroom radiator')
  expect([tues, wed, thur === mon]).toEqual([mon, mon, false])
})

/** Opens the weekly schedule of one radiator on two phones. */
async function openWeeks(): Promise<[Page, Page]> {
  // Both phones have the schedule open before either changes it, so the one that saves last starts
  // from a week that is out of date by then.
  const phones: [Page, Page] = [await openHome(simulator), await openHome(simulator)]
  for (const phone of phones) {
    await openDevice(phone, 'Living room', 'Study radiator')
    await phone.getByRole('button', { name: 'Weekly schedule' }).click()
    await phone.getByRole('radio', { name: 'Mon' }).waitFor()
  }
  return phones
}

test('two phones plan one week of a radiator', async () => {
  const phones = await openWeeks()
  const before = paramsOf('Study radiator').mon
  // The first phone adds 07:00 to Tuesday and saves. The second, opened before that, does the same
  // on Monday; if it sent its whole old week, Tuesday would lose the new time.
  for (const [phone, day] of [
    [phones[0], 'Tue'],
    [phones[1], 'Mon'],
  ] as const) {
    await phone.getByRole('radio', { name: day }).click()
    await phone.getByRole('button', { name: called('Add') }).click()
    await save(phone) // the usual time, 07:00
    await phone.getByRole('button', { name: called('07:00') }).waitFor()
    await save(phone)
    await phone.getByRole('button', { name: 'Warmer' }).waitFor()
    await settle(phone)
  }
  const { mon, tues, wed } = paramsOf('Study radiator')
  // Monday and Tuesday started alike and got the same addition, so they must be equal again, and
  // Wednesday must still be what Monday was.
  expect([mon, wed]).toEqual([tues, before])
  // One more time makes a stored day longer by 8.
  expect(tues).toHaveLength(before.length + 8)
})

test('two phones change the same time of a radiator’s schedule, and both changes are kept', async () => {
  /** The first two times of the radiator's Monday, with their temperatures. */
  const getFirstMondayTimes = () => readDay(paramsOf('Study radiator').mon)!.slice(0, 2)
  // Read before any phone makes a change, as the starting point for what is expected at the end.
  const [before] = getFirstMondayTimes()
  const phones = await openWeeks()
  // Both phones change the entry of 06:30 before either saves. The first moves slider 0, the time,
  // one step down; the second moves slider 2, the temperature, one step up.
  for (const [place, phone] of phones.entries()) {
    await phone.getByRole('radio', { name: 'Mon' }).click()
    await phone.getByRole('button', { name: called('06:30') }).click()
    await phone
      .getByRole('slider')
      .nth(2 * place)
      .press(place ? 'ArrowUp' : 'ArrowDown')
  }
  // Saving happens one phone after the other. The second phone never chose 05:30 itself, so it can
  // see that time only by taking in what the first has saved.
  for (const phone of phones) {
    await save(phone)
    await phone.getByRole('button', { name: called('05:30') }).waitFor()
    await save(phone)
    await phone.getByRole('button', { name: 'Warmer' }).waitFor()
    await settle(phone)
  }
  const { start, target } = before!
  // Two changes to one entry become two entries: the moved time with its old temperature, and the
  // old time with the new temperature. With 06:30 as minute 390, the first starts at 330, and the
  // second is warmer by 5 tenths of a degree.
  await expect.poll(getFirstMondayTimes).toEqual([
    { start: start - 60, target },
    { start, target: target + 5 },
  ])
})
