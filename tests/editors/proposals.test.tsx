/*
 * Checks what a new timer proposes and that a saved proposal changes the device when its time
 * comes. The first test reads proposals without rendering an editor, lets a simulated device that
 * is on or open obey them, and expects a lower count from countOn. The second saves proposals
 * through the timer editors, then steps the simulated clock from one due time to the next. Both
 * rely on the fixed date that is set before each test.
 */
import { cleanup } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { runTimers } from '../../simulator/devices/timers'
import { openEditor, TimerListVariant } from '../../src/features/timers/listedTimers'
import { neverReports, readOn } from '../../src/things/cards/state'
import type { Item } from '../../src/things/kits/aHome'
import type { Thing } from '../../src/things/model/Thing'
import { waitForParts } from '../../src/things/templates/later'
import type { Params } from '../../src/things/templates/template'
import type { DeviceTimer } from '../../src/things/timers/DeviceTimer'
import { timerEditors } from './timerEditors'
import { aSimulatedHome, getTypesWithTimers, readState } from './simulatedHome'

beforeEach(() => {
  // Only Date is faked, at 9:05:30 on 4 May 2026 (months count from 0). Real timeouts keep
  // running, which vi.waitFor needs.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, 4, 9, 5, 30).getTime() })
  vi.spyOn(console, 'error').mockReturnValue()
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

/** What a new timer does, as it is proposed. */
function getProposed(thing: Thing, delay: boolean): Params {
  // The fake navigation catches the timer that openEditor hands to the page. This works because
  // navigate is called before openEditor returns; otherwise `timer` would still be undefined
  // below.
  let timer: DeviceTimer | undefined
  const navigation = { navigate: (_: string, params: { timer: DeviceTimer }) => void (timer = params.timer) }
  openEditor(navigation as never, thing, { variant: TimerListVariant, delay })
  return timer!.operation!.toTimerDo(timer!.operation)
}
/** How many channels are on, or how far a motor is open. */
function countOn(thing: Thing): number {
  const { protocol, template } = thing
  const place = protocol.getReported('percentageControl') ?? protocol.getReported('currLocation')
  if (protocol.work === 'motor') return place
  // Without channels this gives 1 or 0. An unknown state becomes NaN, which counts as not on in
  // the checks of the first test.
  return protocol.indexOnSwitches?.(template.device.size).filter(Boolean).length ?? Number(readOn(thing))
}

test('for a device that is on, open, armed or heating, a new timer or countdown proposes the opposite', () => {
  const { things, obey } = aSimulatedHome(...getTypesWithTimers())
  const problems: string[] = []
  let count = 0
  for (const thing of things)
    for (const delay of [false, true]) {
      const { protocol, template } = thing
      const first = template.timerTemplate!.operation!(undefined, thing)
      if (protocol.work !== 'motor') obey(thing, protocol.turnAll?.(true, template.device.size) ?? {})
      // If turning everything on had no effect, or the device is a motor that stands at 0, the
      // type's own first action is tried to get it on or open.
      if (!countOn(thing)) obey(thing, first.toTimerDo(first))
      const before = countOn(thing)
      if (!before || neverReports(thing)) continue // it doesn't say how it stands
      count++
      const proposed = getProposed(thing, delay)
      obey(thing, proposed)
      // A lower count is enough: with four channels on, a proposal that turns off one of them
      // passes, and one that leaves all four on doesn't.
      if (countOn(thing) >= before) problems.push(`${thing.uiid} ${JSON.stringify(proposed)}: ${readState(thing)}`)
    }
  expect(problems).toEqual([])
  expect(count).toBeGreaterThan(100)
  const gateway = things.find(({ uiid }) => uiid === 98)!
  obey(gateway, { setState: 'arm' })
  expect(getProposed(gateway, true)).toEqual({ setState: 'disarm' })
})

const minute = 60_000
const createOffChannels = (size: number) => Array.from({ length: size }, (_, outlet) => ({ outlet, switch: 'off' }))
const locks = [{ enabled: true, outlets: [0, 1] }]
const asMotor = { workMode: 2, initSetting: 1 }
const kinds: [name: string, item: Item, hasCycles?: boolean][] = [
  ['a switch', { uiid: 1, params: { switch: 'off' } }, true],
  ['a switch with several channels', { uiid: 113, params: { switches: createOffChannels(2) } }, true],
  [
    'one whose first channels exclude each other',
    { uiid: 211, params: { switches: createOffChannels(3), locks } },
    true,
  ],
  ['one that is on', { uiid: 6, params: { switches: [{ outlet: 0, switch: 'on' }] } }, true],
  ['one that names its channel otherwise', { uiid: 7020, params: { switch: false } }, true],
  ['a lamp', { uiid: 22, params: { state: 'on' } }],
  ['a bath heater', { uiid: 105, params: { mainswitch: 'on' } }],
  ['a curtain', { uiid: 11, params: { switch: 'off', setclose: 100 } }],
  ['a relay that drives a motor', { uiid: 126, params: { ...asMotor, motorTurn: 0, currLocation: 0, location: 0 } }],
  ['a wall switch that drives one', { uiid: 211, params: { ...asMotor, calibState: true, percentageControl: 100 } }],
]
it.each(kinds)('%s carries out a proposed timer at its time', async (_, item, hasCycles) => {
  // Each editor gets a device of its own, all made from the same item. So their timers don't mix,
  // and one `before` holds for all of them.
  const { things, world } = aSimulatedHome(...timerEditors.map(() => item))
  runTimers(world)
  const before = readState(things[0]!)
  const tried = timerEditors.map((editor, place) => ({ editor, thing: things[place]! })).slice(0, hasCycles ? 3 : 2)
  for (const { editor, thing } of tried) {
    const pages = await editor.open(thing, 'TimerListScreen')
    await waitForParts()
    await pages.header()
    // The header button saves, and the timer reaches the device a little later, so this waits
    // until it can be read back.
    await vi.waitFor(() => expect(editor.read(thing)).toBeTruthy())
    cleanup()
  }
  const moments = [2, 31, 60] // the next minute, in half an hour, and at the next full one
  // The last editor comes first. With three, they are due after 2, 31 and 60 minutes; with two,
  // slice drops the 2, and the second editor gets 31 and the first 60.
  for (const [place, { editor, thing }] of tried.toReversed().entries()) {
    const moment = moments.slice(-tried.length)[place]!
    // The clock has already passed the due times of the devices before this one, so this also
    // shows that its own timer didn't run early.
    expect([editor.name, readState(thing)]).toEqual([editor.name, before])
    // Subtracting the simulated clock's time makes the moment a point counted from Date.now(), not
    // an addition to the steps before it.
    world.clock.step(Date.now() + moment * minute - world.clock.now())
    expect([editor.name, readState(thing)]).not.toEqual([editor.name, before])
  }
})
