/*
 * Tests the time, sun and active-time choices of scenes, with the clock frozen at 10 March 2026,
 * 09:00 local time. Pure helpers are called directly, while pages are rendered with a faked
 * navigation or opened through `openPage`. The pages hand their header to `navigation.setOptions`,
 * so a test takes the latest options from that mock, renders the header apart and presses "Save"
 * there. The `gestureEnabled` option in the same options tells whether a page holds an unsaved
 * choice.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import dayjs from 'dayjs'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openPage } from '../../../things/detail/openPage'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneSunInfo } from '../../../things/scenes/SceneSunInfo'
import { readTimerInfo } from '../../../things/scenes/timerInfo'
import * as places from '../../../things/places/ownPlace'
import NewSceneEffectiveDateTimeScreen from './NewSceneEffectiveDateTimeScreen'
import * as dates from './openSpecifyDatePicker'
import SceneSunInfoScreen from './SceneSunInfoScreen'
import { createTimeInfo, once, onDate, readTimeChoice, weekly } from './timeChoice'
import TimePickerSceneConditionScreen from './TimePickerSceneConditionScreen'
import { pullApart } from './useEffectiveTime'

// Months count from 0 in `Date`, so 2 is March. The expected dates below depend on this moment.
beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 2, 10, 9, 0) }))
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})
const formatTime = (time: number) => dayjs(time).format('MM-DD HH:mm')

// At 09:00 on the 10th, 07:30 has passed, so the 11th is next. The same choice still gives the
// 11th at 06:00 that day, but the 12th at 08:00, because `createTimeInfo` reads the clock on each
// call.
it('a one-time trigger runs at the next such time, counted from when it’s saved', () => {
  const choice = { kind: once, time: '07:30', days: [], date: '' }
  expect(formatTime(createTimeInfo(choice).oneShotTimestamp)).toBe('03-11 07:30')
  vi.setSystemTime(new Date(2026, 2, 11, 6, 0))
  expect(formatTime(createTimeInfo(choice).oneShotTimestamp)).toBe('03-11 07:30')
  vi.setSystemTime(new Date(2026, 2, 11, 8, 0))
  expect(formatTime(createTimeInfo(choice).oneShotTimestamp)).toBe('03-12 07:30')
})

it('a stored date or weekly time is shown as it was chosen', () => {
  // Each kind leaves the other's field empty: `readTimeChoice` fills `date` just for `onDate`, and
  // `createTimeInfo` copies `days` just for `weekly`. Otherwise the round trip wouldn't be equal.
  const choices = [
    { kind: onDate, time: '18:05', days: [], date: '2026-04-01' },
    { kind: weekly, time: '18:05', days: [2, 3], date: '' },
  ]
  expect(choices.map((choice) => readTimeChoice(createTimeInfo(choice)))).toEqual(choices)
  const asTexts = { type: weekly, days: ['2', '3'], hour: '18', minute: '5' } // as another app may store it
  // The day texts must come back as numbers and minute "5" as "05" to equal the second choice.
  expect(readTimeChoice(readTimerInfo(asTexts))).toEqual(choices[1])
})

// Tomorrow is 2026-03-11 and the last day is 2027-03-10, so dates outside move to the nearer
// limit. A day that its month lacks becomes the month's last: 31 April turns into the 30th.
it.each([
  [2026, 3, 10, '2026-03-11'],
  [2026, 3, 11, '2026-03-11'],
  [2027, 3, 10, '2027-03-10'],
  [2027, 3, 11, '2027-03-10'],
  [2026, 4, 31, '2026-04-30'],
  [2027, 2, 29, '2027-02-28'],
])('the date wheels stay within a year from tomorrow: %i-%i-%i', (year, month, day, expected) => {
  const { y, m, d } = dates.limitDate({ y: year, m: month, d: day })
  // The wheels count months from 1 and `Date` from 0, hence `m - 1`.
  expect(dayjs(new Date(y, m - 1, d)).format('YYYY-MM-DD')).toBe(expected)
})

// The end moves on by one hour, modulo 24: 8 becomes 9, and 23 becomes (23 + 1) % 24 = 0.
it.each([
  [8, 9],
  [23, 0],
])('an all-day window that begins and ends at %i gets a later end', (hour, end) => {
  const window = new SceneEffectiveDateTime({
    type: 'any',
    startTime: { startHour: hour, startMin: 0 },
    stopTime: { endHour: hour, endMin: 0 },
  })
  // The second value proves that `pullApart` changed a copy and left the given window as it was.
  expect([pullApart(window).stopTime.endHour, window.stopTime.endHour]).toEqual([end, hour])
})

const place = { location: { latitude: 51.5, longitude: -0.1 }, cityStr: 'London' }
/**
 * Shared by the tests that render a page themselves, so its mocks may hold calls from earlier
 * tests. Read `lastCall`, not a fixed index.
 */
const navigation = { setOptions: vi.fn(), isFocused: () => true, goBack: vi.fn(), addListener: () => () => undefined }

it('a one-time trigger that has fired can be saved again for the next day', async () => {
  const onSubmitTime = vi.fn()
  // This moment is a day before the frozen clock. Saving without any edit must give the next
  // 07:30, not the stored timestamp.
  const defaultTimeObj = readTimerInfo({ type: once, timestamp: new Date(2026, 2, 9, 7, 30).getTime() })
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <TimePickerSceneConditionScreen
        navigation={navigation as never}
        route={{ params: { defaultTimeObj, onSubmitTime } } as never}
      />
    </SafeAreaInsetsContext>,
  )
  const { headerRight, header } = navigation.setOptions.mock.lastCall![0]
  render((headerRight ?? header)({}))
  // The async `act` lets pending promises settle before the submitted value is read.
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Save' })))
  expect(formatTime(onSubmitTime.mock.lastCall![0].oneShotTimestamp)).toBe('03-11 07:30')
})

/**
 * The location lookup is replaced before the page renders, so a lookup made on opening already
 * gets `place`.
 */
const openSunPage = (params: object) => {
  vi.spyOn(places, 'findOwnPlace').mockResolvedValue(place)
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <SceneSunInfoScreen navigation={navigation as never} route={{ params } as never} />
    </SafeAreaInsetsContext>,
  )
}

it('a sunset trigger that was stored without a location gets the phone’s', async () => {
  const onSubmitSunInfo = vi.fn()
  openSunPage({ defauleSunInfo: new SceneSunInfo({ type: 'sunset' }), onSubmitSunInfo })
  // Fake timers stand still by themselves, so the test must move them on before the city can
  // appear.
  await act(() => vi.advanceTimersByTimeAsync(600))
  // `getByText` throws if the text is missing, so this line is a check too.
  screen.getByText('London')
  const { headerRight, header } = navigation.setOptions.mock.lastCall![0]
  render((headerRight ?? header)({}))
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Save' })))
  expect(onSubmitSunInfo.mock.lastCall![0]).toMatchObject({ type: 'sunset', ...place })
})

it('“Save” is busy until the panel that stores the sunset has answered, and sends it once', async () => {
  // This promise never settles, which keeps the save pending for the rest of the test.
  const onSubmitSunInfo = vi.fn(() => new Promise(() => undefined))
  openSunPage({ defauleSunInfo: new SceneSunInfo({ type: 'sunset', ...place }), onSubmitSunInfo })
  // The stored event is a sunset, so this gives the page a change to save.
  fireEvent.click(screen.getByRole('radio', { name: 'Sunrise' }))
  for (const _ of [1, 2]) {
    // The options are read again in each round, since the first press may have replaced the
    // header. If the new one has no button, the click lands on the container instead.
    const { headerRight, header } = navigation.setOptions.mock.lastCall![0]
    const { container, unmount } = render((headerRight ?? header)({}))
    await act(async () => void fireEvent.click(container.querySelector('[role=button]') ?? container))
    await act(() => vi.advanceTimersByTimeAsync(3000))
    unmount()
  }
  expect(onSubmitSunInfo).toHaveBeenCalledOnce()
})

it('a choice made before the location is found still counts as unsaved', async () => {
  // A function, because each call must look at the newest options.
  const leavesAtOnce = () => navigation.setOptions.mock.lastCall![0].gestureEnabled
  openSunPage({})
  expect(leavesAtOnce()).toBe(true)
  // The choice comes before the clock moves on. The location that arrives afterwards must not
  // become part of a new starting point that hides this choice.
  fireEvent.click(screen.getAllByRole('radio')[0]!)
  await act(() => vi.advanceTimersByTimeAsync(600))
  expect(leavesAtOnce()).toBe(false)
})

it('a press on the chosen event changes nothing until the wheel is turned', () => {
  openSunPage({ defauleSunInfo: new SceneSunInfo({ type: 'sunset', ...place }) })
  fireEvent.click(screen.getByRole('radio', { name: 'Sunset' }))
  expect(navigation.setOptions.mock.lastCall![0].gestureEnabled).toBe(true)
})

it.each([
  ['a date', TimePickerSceneConditionScreen, 'On a date', 'Once'],
  ['the daytime', NewSceneEffectiveDateTimeScreen, /^Daytime/, 'All day'],
])('%s that was chosen and taken back leaves nothing to save', async (_, Page, other, first) => {
  vi.spyOn(places, 'findOwnPlace').mockResolvedValue(place)
  // The replaced picker submits the date that it was given at once, so no wheel has to be turned.
  vi.spyOn(dates, 'openSpecifyDatePicker').mockImplementation((date, onSubmit) => onSubmit(date))
  const defaultTimeObj = readTimerInfo({ type: once, timestamp: new Date(2026, 2, 10, 12, 0).getTime() })
  // This `navigation` comes from `openPage` and hides the shared one above. The parameters cover
  // both pages of the table.
  const { navigation } = openPage(Page, undefined, {
    defaultTimeObj,
    effectiveDateTime: new SceneEffectiveDateTime(),
  } as object)
  const leavesAtOnce = []
  // The first press makes a change and the second takes it back, so leaving is blocked and then
  // free again: `[false, true]`.
  for (const name of [other, first]) {
    await act(async () => void fireEvent.click(screen.getByText(name)))
    leavesAtOnce.push(navigation.setOptions.mock.lastCall![0].gestureEnabled)
  }
  expect(leavesAtOnce).toEqual([false, true])
})
