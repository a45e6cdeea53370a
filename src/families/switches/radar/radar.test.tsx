/*
 * Tests the radar modes at two levels: the functions that build changes, called with plain
 * records, and the detail page, opened on a thing from `aHome`, whose `sent` list collects the
 * commands. The records share one evening range, so expected values differ only in what a test
 * changes.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, it, test } from 'vitest'
import { openPage } from '../../../things/detail/openPage'
import { getPhoneZone } from '../../../things/scenes/timerInfo'
import { aHome } from '../../../things/kits/aHome'
import { changeMode, chooseOutlets, mergeEffective, turnMode } from './changes'
import { type Effective, MODE, radarOf, type TimeRange } from './protocol'
import RadarModeDetail from './RadarModeDetailScreen'
import { defaultRanges } from './ranges'
import types from './types'

/**
 * Index 0 also identifies the range when `mergeEffective` merges two edits.
 */
const evening = { index: 0, from: '18:00', to: '23:00', enabled: 1 }
/** When a channel follows the radar: on Mondays and Tuesdays in the evening, or always if `enabled` is 0. */
const createEffective = (outlet: number, enabled = 1): Effective => ({
  outlet,
  enabled,
  days: [1, 2],
  effIndex: [evening],
})
const current = [0, 1, 2, 3].map((outlet) => createEffective(outlet))
/**
 * Expected wherever the given mode has no `timeZone` of its own, as `getZone` then falls back to
 * the phone's.
 */
const timeZone = getPhoneZone()

test('channels that no longer follow the radar lose their hours once the switch has accepted', () => {
  const chosen = chooseOutlets([0, 2], { effectives: current })
  expect(chosen).toEqual({
    outlets: [0, 2],
    effectives: [createEffective(0), createEffective(1, 0), createEffective(2), createEffective(3, 0)],
    timeZone,
  })
  // Building a change must copy the records, not edit them: the state has to stay valid if the
  // switch refuses.
  expect(current[1]!.enabled).toBe(1) // it may still be refused
})

// Turning off the inductive mode also sends its records, set to all day. For the alarm mode the
// ranges are left out, and with them the time zone.
it.each([
  [MODE.INDUCTIVE, { enabled: 0, effectives: current.map(({ outlet }) => createEffective(outlet, 0)), timeZone }],
  [MODE.ALARM, { enabled: 0 }],
])('%s, turned off', (mode, change) => expect(turnMode(mode, false, { effectives: current })).toEqual(change))

test('a mode is written back whole, with its unknown fields', () => {
  // `later` stands for a field that has no reader. It must pass through reading and writing
  // untouched.
  const inductiveMode = { enabled: 1, dTime: 90, tUnit: 'm', outlets: [0], effectives: current, later: 1 }
  const [thing] = aHome(types, { uiid: 114, params: { inductiveMode } }).things
  const change = { outlets: [3], effectives: [createEffective(3, 0)] }
  expect(radarOf(thing!)!.getSetModeParams(MODE.INDUCTIVE, change)).toEqual({
    inductiveMode: { ...inductiveMode, outlets: [3], effectives: [...current.slice(0, 3), createEffective(3, 0)] },
  })
})

test('a mode with numbers as text is read', () => {
  const inductiveMode = { enabled: '1', dTime: '5', tUnit: 'm', outlets: ['1', '3'] }
  const [thing] = aHome(types, { uiid: 114, params: { inductiveMode } }).things
  expect(radarOf(thing!)!.inductiveMode).toEqual({ enabled: 1, dTime: 5, tUnit: 'm', outlets: [1, 3] })
})

test('each channel has its own hours, and the second range starts disabled', async () => {
  const inductiveMode = { enabled: 1, dTime: 5, tUnit: 'm', outlets: [3, 1] }
  const { things, sent } = aHome(types, { uiid: 114, params: { inductiveMode } })
  const { navigation } = openPage(RadarModeDetail, things[0], { mode: MODE.INDUCTIVE, title: 'Light' } as object)
  // Names count from 1 and outlets from 0: outlets [3, 1] are Channel 4 and Channel 2, so Channel
  // 1 must have no row.
  expect(screen.queryByRole('button', { name: /^Channel 1, All day/ })).toBeNull()
  fireEvent.click(screen.getByRole('button', { name: /^Channel 4, All day/ }))
  const [route, { effectItem, effectDetailCallBack }] = navigation.push.mock.lastCall!
  // Index 0 is falsy, so only the first range gets the new start, 22:00 to 23:59. The second stays
  // disabled.
  const night = defaultRanges.map((range) => (range.index ? range : { ...range, from: '22:00' }))
  await act(async () => void (await effectDetailCallBack({ ...effectItem, enabled: 1, effIndex: night })))
  // The switch reported no records, yet four are sent, one per channel, with defaults for the
  // three that weren't edited. `outlets` keeps its reported order.
  const { outlets, effectives } = sent[0]![MODE.INDUCTIVE]
  expect([route, outlets, effectives.map((one: Effective) => [one.outlet, one.enabled])]).toEqual([
    'RadarEffectiveDetailScreen',
    [3, 1],
    [
      [0, 0],
      [1, 0],
      [2, 0],
      [3, 1],
    ],
  ])
  expect(effectives[3].effIndex.filter(({ enabled }: TimeRange) => enabled)).toEqual([night[0]])
})

// One phone moved the end from 23:00 to 22:00 while the other, opened before that, changed the
// days to [3]. The result has both: the end at 22:00 and the days [3]. The zone stays six hours
// off the phone's because an active range depends on it.
test('changes of days and of hours by two phones are merged, in the time zone of the hours', () => {
  const [opened] = current
  const theirs = { ...opened!, effIndex: [{ ...evening, to: '22:00' }] }
  const mode = { effectives: [theirs], timeZone: timeZone + 6 }
  expect(mergeEffective(opened!, { ...opened!, days: [3] }, mode)).toEqual({ ...theirs, days: [3] })
  expect(chooseOutlets([0], mode).timeZone).toBe(timeZone + 6)
})

test('a guest without the right to change timers sees the modes and can’t change them', async () => {
  const inductiveMode = { enabled: 1, dTime: 5, tUnit: 'm', outlets: [0], effectives: current }
  const extra = { sharedBy: { authority: { updateTimers: false } } }
  const { things, sent } = aHome(types, { uiid: 114, params: { inductiveMode }, ...extra })
  const [thing] = things
  openPage(RadarModeDetail, thing, { mode: MODE.INDUCTIVE, title: 'Light' } as object)
  expect(screen.getByText(/doesn’t let others change the timers/)).toBeTruthy()
  await act(async () => void fireEvent.click(screen.getByRole('switch', { name: /^Light/ })))
  // Calls `changeMode` directly as well, since the disabled toggle alone wouldn't show that the
  // change itself is refused.
  expect([await changeMode(thing!, MODE.INDUCTIVE, () => ({ enabled: 0 })), sent]).toEqual([false, []])
})
