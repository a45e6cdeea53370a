import type { BrowserContext, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { scrollTo, settle, useSimulator } from './phone'
import { findRow, getSwitch, morning, night, openList, toLocal } from './porchLight'

const simulator = useSimulator()
const second = 1000
const day = 86_400 * second
const { find } = simulator
const getParams = (name: string) => find(name).itemData['params']
const getTimer = (name: string, wanted: object) =>
  getParams(name).timers?.find((timer: object) => expect.objectContaining(wanted).asymmetricMatch(timer))

/** The list of timers of a device, on a phone whose clock can be moved ahead. */
async function openTimers(room: string, name: string, list: 'Schedule' | 'Countdown'): Promise<Page> {
  const phone = await simulator.openHome()
  await phone.clock.install()
  await openList(phone, room, name, list)
  return phone
}

test('a countdown switches the lamp, and is off then without a word from the app', async () => {
  const phone = await openTimers('Hall', 'Porch light', 'Countdown')
  await phone.getByRole('button', { name: 'Add' }).click()
  const minutes = phone.getByRole('slider', { name: 'Minutes' })
  for (let minute = 30; minute > 1; minute--) await minutes.press('ArrowDown')
  await phone.getByRole('button', { name: 'Save' }).click()
  await getSwitch(phone, '1 min', true).waitFor()
  await expect
    .poll(() => getTimer('Porch light', { period: 1 }))
    .toMatchObject({ type: 'once', enabled: 1, do: { switch: 'on' } })
  await settle(phone)

  const written: object[] = []
  const stop = simulator.world.listen((event, { thing, params, userAgent }) => {
    if (event === 'change' && userAgent === 'app' && thing === find('Porch light')) written.push(params)
  })
  simulator.world.clock.step(62 * second)
  await phone.clock.fastForward(62 * second)
  await getSwitch(phone, '1 min', false).waitFor()
  await expect.poll(() => [getParams('Porch light').switch, written]).toEqual(['on', []])
  stop()

  await getSwitch(phone, '1 min', false).click()
  await getSwitch(phone, '1 min', true).waitFor()
  await expect
    .poll(() => Date.parse(getTimer('Porch light', { period: 1 }).at))
    .toBeGreaterThan(simulator.world.clock.now())
})

test('a weekly timer switches the lamp on its day', async () => {
  const phone = await openTimers('All', 'Desk lamp', 'Schedule')
  await phone.getByRole('button', { name: 'Add' }).first().click()
  const tomorrow = new Date(simulator.world.clock.now() + day).toLocaleDateString('en', { weekday: 'long' })
  await phone.getByRole('checkbox', { name: tomorrow.slice(0, 3) }).click()
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByRole('button', { name: new RegExp(`On · ${tomorrow.slice(0, 3)}`) }).waitFor()
  await expect.poll(() => getParams('Desk lamp')).toMatchObject({ switch: 'off', timers: [{ type: 'repeat' }] })
  await settle(phone)
  const [minutes, hours] = getParams('Desk lamp').timers[0].at.split(' ').map(Number)
  const untilMidnight = day - (simulator.world.clock.now() % day)
  simulator.world.clock.step(untilMidnight + (hours * 60 + minutes + 1) * minute) // and no further: scenes switch it, too
  await expect.poll(() => getParams('Desk lamp').switch).toBe('on')
})

const minute = 60 * second
/** From the next page on the phone's clock is this much ahead of everybody else's. */
const setClock = (context: BrowserContext, ahead: number) =>
  context.addInitScript(`{
    const Real = (globalThis.RealDate ??= Date) // each later clock replaces the earlier
    globalThis.Date = class extends Real {
      constructor(...args) { args.length ? super(...args) : super(Real.now() + ${ahead}) }
      static now() { return Real.now() + ${ahead} }
    }
  }`)

test('a phone with a wrong clock takes no timer away, and its countdowns run when they say', async () => {
  const phone = await simulator.openHome()
  const lamp = find('Desk lamp')
  for (const ahead of [10 * minute, -10 * minute]) {
    const before = (getParams('Desk lamp').timers ?? []).length
    await setClock(phone.context(), ahead)
    await phone.reload()
    await phone.getByRole('tab', { name: 'Home' }).waitFor()
    simulator.world.command(lamp, { switch: 'on' })
    await openList(phone, 'All', 'Desk lamp', 'Countdown')
    await phone.getByRole('button', { name: 'Add' }).first().click()
    const minutes = phone.getByRole('slider', { name: 'Minutes' })
    for (let left = 30; left > 2; left--) await minutes.press('ArrowDown')
    await phone.getByRole('button', { name: 'Save' }).click()
    await expect.poll(() => getParams('Desk lamp').timers?.length).toBe(before + 1)
    // what is on is there to be switched off
    const isSoon = ({ at }: { at: string }) =>
      Math.abs(Date.parse(at) - simulator.world.clock.now() - 2 * minute) < 15 * second
    await expect.poll(() => getParams('Desk lamp').timers.find(isSoon)?.do).toEqual({ switch: 'off' })
    await getSwitch(phone, '2 min', true).last().waitFor()
    await settle(phone)
    simulator.world.clock.step(2 * minute + second)
    await expect.poll(() => getParams('Desk lamp').switch).toBe('off')
  }
})

test('two phones that each save a cycle give the lamp one, and the second one sees it', async () => {
  const phones = [await simulator.openHome(), await simulator.openHome()] as const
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
  await phones[1].getByRole('button', { name: 'Delete' }).click()
  await phones[1].getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect.poll(() => getCycles().length).toBe(0)
})

test('a timer that is deleted elsewhere isn’t brought back by its open editor', async () => {
  const phone = await openTimers('Hall', 'Porch light', 'Schedule')
  await findRow(phone, morning).click()
  await phone.getByRole('button', { name: 'Save' }).waitFor()
  const left = getParams('Porch light').timers.filter(({ mId }: { mId: string }) => mId !== 'weekdays')
  simulator.world.command(find('Porch light'), { timers: left })
  await phone.getByText('This timer no longer exists').waitFor()
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await findRow(phone, morning).waitFor({ state: 'detached' })
  await expect.poll(() => getTimer('Porch light', { mId: 'weekdays' })).toBeUndefined()
  const weekdays = {
    mId: 'weekdays',
    type: 'repeat',
    tessaly_timer_type: 'repeat',
    at: '30 6 * * 1,2,3,4,5',
    enabled: 1,
  }
  simulator.world.command(find('Porch light'), { timers: [...left, { ...weekdays, do: { switch: 'on' } }] })
  await findRow(phone, morning).waitFor()
})

test('a device that stays silent keeps its timers, and so does the list', async () => {
  const phone = await openTimers('Hall', 'Porch light', 'Schedule')
  const before = structuredClone(getParams('Porch light').timers)
  find('Porch light').fault = 'silent'
  await getSwitch(phone, morning, true).click()
  await phone.clock.fastForward(10 * second)
  await phone.getByText('Porch light didn’t respond').waitFor()
  await getSwitch(phone, morning, true).waitFor()
  find('Porch light').fault = undefined
  await phone.clock.runFor(40 * second) // it is asked again whether it has obeyed after all
  await getSwitch(phone, morning, true).waitFor()
  await expect.poll(() => getParams('Porch light').timers).toEqual(before)
})

test('a timer that the app can’t read outlives every change, and one from another phone appears', async () => {
  const phone = await openTimers('Hall', 'Porch light', 'Schedule')
  const tide = getTimer('Porch light', { mId: 'tide' })
  await getSwitch(phone, morning, true).click()
  await getSwitch(phone, morning, false).waitFor()
  await findRow(phone, night).click()
  await phone.getByRole('button', { name: 'Delete' }).click()
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await settle(phone)
  await findRow(phone, night).waitFor({ state: 'detached' })
  expect(tide).toMatchObject({ harbour: 'Lake' })
  await expect.poll(() => getTimer('Porch light', { mId: 'tide' })).toEqual(tide)

  const added = { ...tide, mId: 'new', type: 'repeat', tessaly_timer_type: 'repeat', at: '15 4 * * *', do: {} }
  simulator.world.command(find('Porch light'), { timers: [...getParams('Porch light').timers, added] })
  await findRow(phone, toLocal(4, 15)).waitFor()
})

const timezone = 'Europe/Berlin'
/** By how many hours the clocks there are ahead of UTC. */
const getOffset = (time: number): number => {
  const format = new Intl.DateTimeFormat('en', { timeZone: timezone, timeZoneName: 'longOffset' })
  return Number(/GMT([+-]\d+)/.exec(format.format(time))?.[1] ?? 0)
}
function findClockChange(time: number): number {
  const hour = 3600 * second
  let next = Math.ceil(time / hour) * hour
  while (getOffset(next) === getOffset(next + hour)) next += hour
  return next + hour
}

test('what is planned on the eve of a clock change comes at its hour', async () => {
  const { clock } = simulator.world
  const hour = 3600 * second
  const change = findClockChange(clock.now() + 2 * day)
  clock.skip(change - 6 * hour - clock.now())
  const before = getOffset(clock.now())
  const evening = new Date(clock.now() + (before + 1) * hour).toISOString().slice(11, 13)
  simulator.world.command(find('Desk lamp'), { timers: [], switch: 'off' })
  const phone = await simulator.openHome({ timezone })
  await openList(phone, 'All', 'Desk lamp', 'Schedule')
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

test('when the clocks have changed, one line moves the weekly timers back, once for all phones', async () => {
  const { clock } = simulator.world
  const change = findClockChange(clock.now() + 8 * day)
  clock.skip(change - 6 * day - clock.now())
  const [before, after] = [getOffset(change - 1), getOffset(change)]
  const lamp = find('Desk lamp')
  /** On each day at 7:45 there, as long as the clocks are so far ahead. */
  const at = (ahead: number) => `45 ${7 - ahead} * * 0,1,2,3,4,5,6`
  const weekly = { type: 'repeat', tessaly_timer_type: 'repeat', at: at(before), enabled: 1, do: { switch: 'on' } }
  simulator.world.command(lamp, { timers: [{ ...weekly, mId: 'old' }] })
  const phones = [await simulator.openHome({ timezone }), await simulator.openHome({ timezone })] as const
  for (const phone of phones) await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  const [phone, other] = phones

  clock.step(7 * day)
  for (const one of phones) await one.clock.fastForward(7 * day)
  const offer = (one: Page) => one.getByRole('button', { name: /^Timers now run 1 h (later|earlier), Shift back$/ })
  /** Earlier it would ask whether to leave the others as they are. */
  const close = async () => {
    await expect.poll(() => phone.getByLabel('In progress').count()).toBe(0)
    await phone.getByRole('button', { name: 'Done' }).click()
  }
  /** It comes while nobody looks, as it moves the devices. */
  const comeBack = async (one: Page) => {
    for (const name of ['Scenes', 'Home']) await one.getByRole('tab', { name, exact: true }).click()
    return offer(one).count()
  }
  for (const one of [other, phone]) await expect.poll(() => comeBack(one), { interval: 1000 }).toBe(1)
  lamp.fault = 'refuse'
  await offer(phone).click()
  await phone.getByRole('checkbox', { name: /^0[68]:45/, checked: true }).waitFor()
  await phone.getByRole('button', { name: 'Shift' }).click()
  await phone.clock.fastForward(12 * second)
  await phone.getByText('Desk lamp · Not changed').waitFor()
  lamp.fault = undefined
  await close()
  await offer(phone).click() // nothing has moved yet
  await phone.getByRole('button', { name: 'Shift' }).click()
  await expect.poll(() => getTimer('Desk lamp', { mId: 'old' })?.at).toBe(at(after))
  await close()
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  for (const one of phones) await offer(one).waitFor({ state: 'detached' })
  simulator.forgetProblems()
})
