import { test } from 'vitest'
import { openDevice, openHome, press } from './atHome'
import { hide, settle, useSimulator } from './phone'

const simulator = useSimulator()
const hour = 3_600_000

test('charts that stay open while the app sleeps are right at the return; without a network the last ones stay', async () => {
  const { clock } = simulator.world
  // Tomorrow at 8:30: no hour ends by itself during the test, and no day while the phone is offline.
  clock.skip(32.5 * hour - (clock.now() % (24 * hour)))
  const phone = await openHome(simulator, undefined, { timezone: 'UTC' })
  const sleep = async (hours: number) => {
    await hide(phone, true)
    clock.skip(hours * hour)
    await phone.clock.fastForward(hours * hour)
    await hide(phone, false)
  }
  /** Finds the chart that ends at the present hour. */
  const findByHour = () => {
    const present = new Date(clock.now()).toISOString().slice(11, 13)
    return phone.locator(`[aria-valuetext^="${present}:00, "]`).first()
  }
  /** Finds the name of the meter's chart. The first "Today" names a reading. */
  const findByDay = () => phone.getByText('Today', { exact: true }).nth(1)

  for (const { room, name, entry, find } of [
    { room: 'Conservatory room', name: 'Greenhouse', find: findByHour },
    { room: 'Utility room', name: 'Washing machine', entry: 'Energy', find: findByDay },
    { room: 'Bedroom', name: 'Bedroom radiator', entry: 'History', find: findByHour },
  ]) {
    await openDevice(phone, room, name)
    if (entry) await press(phone, entry)
    await find().waitFor()
    await sleep(25)
    const chart = find()
    await chart.waitFor()
    await settle(phone)

    await phone.context().setOffline(true)
    await sleep(2)
    await settle(phone)
    await chart.waitFor()
    if (find === findByHour)
      await phone
        .getByText(/^Last update: /)
        .first()
        .waitFor()
    await phone.context().setOffline(false)
    await phone.reload()
  }
})
