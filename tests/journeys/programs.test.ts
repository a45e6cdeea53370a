/*
 * Edits today's schedule of a radiator valve on the phone, then lets the simulator report the old
 * schedule, which must replace the edits both on the page and in the valve's params.
 */
import { expect, test } from 'vitest'
import { dayIds } from '../../src/families/climate/programs/dayIds'
import { openDevice, openHome, press } from './atHome'
import { called, useSimulator } from './phone'

const simulator = useSimulator()

test('the user deletes and adds times in a radiator valve’s schedule; when another client restores the old schedule, it stays', async () => {
  const valve = simulator.find('Bath valve')
  // `getDay()` counts from Sunday as 0, while this index counts from Monday: Sunday becomes (0 +
  // 6) % 7 = 6 and Wednesday (3 + 6) % 7 = 2. The day comes from the simulator's clock.
  const today = dayIds[(new Date(simulator.world.clock.now()).getDay() + 6) % 7]!
  const getTodaysSchedule = (): string => valve.itemData['params'][today]
  const before = getTodaysSchedule()
  const phone = await openHome(simulator, 'Workbench')
  await openDevice(phone, 'Heating', 'Bath valve')
  await press(phone, /^Today’s schedule/)
  await press(phone, 'Delete, 06:30')
  await phone.getByRole('button', { name: called('06:30') }).waitFor({ state: 'detached' })
  await expect.poll(() => getTodaysSchedule().length).toBe(before.length)
  await press(phone, 'Add')
  await press(phone, 'Confirm')
  await phone.getByRole('button', { name: called('10:30') }).waitFor()
  await expect.poll(() => getTodaysSchedule().length).toBe(before.length)

  simulator.world.report(valve, { [today]: before })
  await phone.getByRole('button', { name: called('06:30') }).waitFor()
  await phone.waitForTimeout(4000) // nothing of it comes back later
  await expect.poll(getTodaysSchedule).toBe(before)
})
