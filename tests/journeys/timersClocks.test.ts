import type { BrowserContext, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Params } from '../../simulator/world/types'
import { openHome } from './atHome'
import { readStorage, scrollTo, settle, useSimulator } from './phone'
import { getSwitch, openTimerList } from './porchLight'

// Phones with a wrong clock, and the days on which clocks change.

const simulator = useSimulator()
const second = 1000
const day = 86_400 * second
const { find } = simulator
const getParams = (name: string) => find(name).itemData['params']

const minute = 60 * second
/** From the next page on the phone's clock is this much ahead of the simulator's. */
const setClock = (context: BrowserContext, ahead: number) =>
  context.addInitScript(`{
    const Real = (globalThis.RealDate ??= Date) // each later clock replaces the earlier
    globalThis.Date = class extends Real {
      constructor(...args) { args.length ? super(...args) : super(Real.now() + ${ahead}) }
      static now() { return Real.now() + ${ahead} }
    }
  }`)

test('on a phone with a wrong clock, countdowns still end at the right time', async () => {
  const phone = await openHome(simulator)
  const lamp = find('Desk lamp')
  for (const ahead of [10 * minute, -10 * minute]) {
    await setClock(phone.context(), ahead)
    await phone.reload()
    await phone.getByRole('tab', { name: 'Home' }).waitFor()
    simulator.world.command(lamp, { switch: 'on' })
    await scrollTo(phone, getSwitch(phone, 'Desk lamp', true))
    await openTimerList(phone, 'All', 'Desk lamp', 'Countdown')
    await phone.getByRole('button', { name: 'Add' }).first().click()
    const minutes = phone.getByRole('slider', { name: 'Minutes' })
    for (let left = 30; left > 2; left--) await minutes.press('ArrowDown')
    await phone.getByRole('button', { name: 'Save' }).click()
    // what is on is there to be switched off
    const isSoon = ({ at }: { at: string }) =>
      Math.abs(Date.parse(at) - simulator.world.clock.now() - 2 * minute) < 15 * second
    await expect.poll(() => getParams('Desk lamp').timers?.find(isSoon)?.do).toEqual({ switch: 'off' })
    await getSwitch(phone, '2 min', true).last().waitFor()
    await settle(phone)
    simulator.world.clock.step(2 * minute + second)
    await expect.poll(() => getParams('Desk lamp').switch).toBe('off')
  }
})

const timezone = 'Europe/Berlin'
/** By how many hours the clocks in Berlin are ahead of UTC at this time. */
const getOffset = (time: number): number => {
  const format = new Intl.DateTimeFormat('en', { timeZone: timezone, timeZoneName: 'longOffset' })
  return Number(/GMT([+-]\d+)/.exec(format.format(time))?.[1] ?? 0)
}
/** The next moment after `time` at which the clocks in Berlin change. */
function findClockChange(time: number): number {
  const hour = 3600 * second
  let next = Math.ceil(time / hour) * hour
  while (getOffset(next) === getOffset(next + hour)) next += hour
  return next + hour
}

test('a timer set shortly before the clocks change runs at the chosen local time', async () => {
  const { clock } = simulator.world
  const hour = 3600 * second
  const change = findClockChange(clock.now() + 2 * day)
  clock.skip(change - 6 * hour - clock.now())
  const before = getOffset(clock.now())
  const evening = new Date(clock.now() + (before + 1) * hour).toISOString().slice(11, 13)
  simulator.world.command(find('Desk lamp'), { timers: [], switch: 'off' })
  const phone = await openHome(simulator, undefined, { timezone })
  await openTimerList(phone, 'All', 'Desk lamp', 'Schedule')
  await phone.getByRole('button', { name: 'Add' }).first().click() // at the next full hour
  await phone.getByRole('checkbox', { name: 'Sun' }).click()
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByRole('button', { name: new RegExp(`^${evening}:.*On · Sun`) }).waitFor()
  await expect.poll(() => getParams('Desk lamp').timers).toHaveLength(1)
  await settle(phone)
  const untilThen = day + hour - (getOffset(change) - before) * hour
  clock.step(untilThen - 2 * minute)
  simulator.world.command(find('Desk lamp'), { switch: 'off' })
  clock.step(2 * minute)
  await expect.poll(() => getParams('Desk lamp').switch).toBe('on')
})

test('after the clocks have changed, one phone offers to shift the weekly timers back, and then no other does', async () => {
  const { clock } = simulator.world
  const change = findClockChange(clock.now() + 8 * day)
  clock.skip(change - 6 * day - clock.now())
  const [before, after] = [getOffset(change - 1), getOffset(change)]
  const lamp = find('Desk lamp')
  /** On each day at 7:45 there, as long as the clocks are so far ahead. */
  const toDailyTime = (ahead: number) => `45 ${7 - ahead} * * 0,1,2,3,4,5,6`
  const weekly = {
    type: 'repeat',
    tessaly_timer_type: 'repeat',
    at: toDailyTime(before),
    enabled: 1,
    do: { switch: 'on' },
  }
  simulator.world.command(lamp, { timers: [{ ...weekly, mId: 'old' }] })
  const phones = [
    await openHome(simulator, undefined, { timezone }),
    await openHome(simulator, undefined, { timezone }),
  ] as const
  for (const phone of phones) await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  const [phone, other] = phones
  // they have noted the hours of before
  for (const one of phones) await expect.poll(() => readStorage(one)).toMatch(/old\W+at\W+45 /)

  clock.step(7 * day)
  for (const one of phones) await one.clock.fastForward(7 * day)
  const findShiftOffer = (one: Page) =>
    one.getByRole('button', { name: /^Timers now run 1 h (later|earlier), Shift back$/ })
  /** Opens the timers to shift. The notice stands below all devices, and moves once the list has measured its last rows. */
  const openShift = async () => {
    await findShiftOffer(phone).scrollIntoViewIfNeeded()
    await settle(phone)
    await findShiftOffer(phone).click()
  }
  /** Closes the page once the shift has ended: before, it would ask whether to leave the other timers as they are. */
  const closePage = async () => {
    await expect.poll(() => phone.getByLabel('In progress').count()).toBe(0)
    await phone.getByRole('button', { name: 'Done' }).click()
  }
  const returnHomeAndCountOffers = async (one: Page) => {
    for (const name of ['Scenes', 'Home']) await one.getByRole('tab', { name, exact: true }).click()
    return findShiftOffer(one).count()
  }
  for (const one of [other, phone]) await expect.poll(() => returnHomeAndCountOffers(one), { interval: 1000 }).toBe(1)
  lamp.fault = 'refuse'
  await openShift()
  await phone.getByRole('checkbox', { name: /^0[68]:45/, checked: true }).waitFor()
  await phone.getByRole('button', { name: 'Shift' }).click()
  /** Whether the page says that the lamp has refused. The page waits a while for the lamp, so the clock is moved on. */
  const isTold = async () => {
    await phone.clock.fastForward(2 * second)
    return phone.getByText('Desk lamp · Not changed').count()
  }
  await expect.poll(isTold).toBe(1)
  await settle(phone) // for the phone more time has passed than for its command
  lamp.fault = undefined
  await closePage()
  await openShift() // nothing has moved yet
  await phone.getByRole('button', { name: 'Shift' }).click()
  await expect
    .poll(() => getParams('Desk lamp').timers.find(({ mId }: Params) => mId === 'old')?.at)
    .toBe(toDailyTime(after))
  await closePage()
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  for (const one of phones) await findShiftOffer(one).waitFor({ state: 'detached' })
  simulator.forgetProblems()
})
