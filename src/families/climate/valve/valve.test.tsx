/*
 * Tests the valve from its pure helpers up to its pages, scenes, settings and charts. Most tests
 * build a valve with `aValve`, replace the sending functions by mocks and compare the exact params
 * that would go out, because these show both the units and which days or modes are touched. Mocks
 * and fake timers outlast a test unless they are undone, so tests that install them restore them
 * at the end.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, test, vi } from 'vitest'
import { NavigationRouteContext } from '@react-navigation/native'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import type { ScreenProps } from '../../../core/module'
import { Draft } from '../../../things/changes/Draft'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import type { SceneOperationClass } from '../../../things/scenes/sceneContract'
import { OverlayHost } from '../../../ui/overlays/OverlayHost'
import { hasUnsaved } from '../../../ui/page/leaving'
import { putTime } from '../programs/dayProgram'
import { dayIds } from '../programs/days'
import templates from '../templates'
import AdjustScheduleScreen from './AdjustScheduleScreen'
import { SchedulePlanner } from './kit/SchedulePlanner'
import SmartSchedulerScreen from './SmartSchedulerScreen'
import { getBatteryText, getStatusText, getTempText, getWorkModeText } from './display'
import { getDurations, getTempColor, stringToSchedule } from './model'
import valvePage from './page'
import type { THERMOSTAT_7017_PROTOCOL } from './protocol'
import { valveScenes } from './scenes'
import { valveRows } from './settings'
import { axes, readUsage, toValues } from './usage'
import { getWholeWeek, weekOf } from './week'

/**
 * Four hex digits for the minutes since midnight, then four for tenths of a degree: 0186 is 390,
 * or 06:30, and 00d2 is 210. A day with several times is a row of such groups.
 */
const day = '018600d2' // from 06:30 on 21 degrees
const week = Object.fromEntries(dayIds.map((id) => [id, day]))
/** A radiator valve that has stored the same plan for every day. */
const aValve = (params = {}, fields = {}) => {
  // `params` come after the week, so a test can replace single days; `fields` set what lies
  // outside the params, such as tags.
  const [thing] = aHome(templates, { uiid: 7017, params: { ...week, ...params }, ...fields }).things
  return { thing: thing!, protocol: thing!.protocol as THERMOSTAT_7017_PROTOCOL }
}

// Only half degrees from 4 to 35 have a colour. 215 is 21.5 and falls in the band up to 22, while
// 212 is no half degree, 30 and 360 are out of range, and undefined becomes NaN.
test('each half degree has a colour, from cold to warm', () => {
  expect([215, 212, 30, 360, undefined].map(getTempColor)).toEqual(['#FEBC08', 'grey', 'grey', 'grey', 'grey'])
  // A band includes its upper end: 60 is 6 degrees and still has the coldest colour. 335 lies
  // above 33, so it takes the last band, up to 35.
  expect([40, 55, 60, 335].map(getTempColor)).toEqual(['#1AD2E5', '#1AD2E5', '#1AD2E5', '#FB2C17'])
})

// This valve has reported nothing but its week, so its status is unknown. The mode "3" doesn't
// exist and gives an empty text.
test('describes the valve’s state', () => {
  const { thing } = aValve()
  expect([getStatusText(thing), getWorkModeText('3'), getTempText(215), getTempText('')]).toEqual([
    '--',
    '',
    '21.5 ℃',
    '--',
  ])
  // 30 already counts as medium and 50 as high.
  expect([29, 30, 50, undefined].map((level) => getBatteryText(level))).toEqual(['Low', 'Medium', 'High', '--'])
})

it('merges what two phones do to one week, and keeps unreadable days', async () => {
  const { thing } = aValve({ wed: 'what?' }, { tags: { scheduleIconIds: { mon: ['3'], sun: ['2'] } } })
  // Updates the thing as a valve that accepts the command would, so that the second save builds on
  // the result of the first.
  const send = vi.spyOn(OperatorUtils, 'handle').mockImplementation(async (device, next) => {
    device.updateParams(next)
    return { error: 0 }
  })
  const icons = { sun: ['5'], sat: ['6'] } // chosen on another phone
  const cloud = { itemData: { tags: { scheduleIconIds: icons } } }
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [cloud] } as never)
  const save = vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })

  const draft = new Draft(weekOf(thing))
  // One unreadable day is enough for `getWholeWeek` to give nothing, though the other days can
  // still be edited.
  expect([draft.value.wed, getWholeWeek(draft.value), draft.value.mon![0]!.iconId]).toEqual([undefined, undefined, '3'])
  act(() => draft.edit({ mon: putTime(draft.value.mon!, { start: 1320, target: 170 }) }))
  const early = '016800d2' // from 06:00
  // While the draft is open, the valve reports another time on Monday and a different Tuesday.
  act(() => thing.updateParams({ mon: `${early}${day}`, tues: early }))
  await act(async () => void (await draft.save()))
  // Only the draft's own change, 22:00 at 17 degrees, is added to what the valve reported last.
  // Monday so has three times, Tuesday keeps its new plan, and Wednesday's text goes back
  // untouched.
  expect(send.mock.lastCall![1]).toEqual({ ...week, wed: 'what?', tues: early, mon: `${early}${day}052800aa` })
  // Waits for the pictures on their own, so that the test doesn't rely on their being saved before
  // `draft.save` resolves.
  await vi.waitFor(() => expect(save).toHaveBeenCalledOnce())
  // The cloud's pictures for Sunday and Saturday win over the older "2" that this phone had for
  // Sunday; only Monday, which was edited here, is written anew.
  expect(save.mock.lastCall![1]!['tags']).toEqual({ scheduleIconIds: { ...icons, mon: expect.anything() } })

  send.mockClear()
  // Copying Thursday replaces the unreadable text, and with it the week becomes whole.
  act(() => draft.edit({ wed: draft.value.thur }))
  expect(getWholeWeek(draft.value)!.wed).toHaveLength(1)
  expect(await draft.save()).toBe(true)
  expect(send.mock.lastCall![1]).toMatchObject({ wed: day })
  vi.restoreAllMocks()
})

it('a week with unsaved changes stays open when a press on the tab would close it', async () => {
  const { thing } = aValve()
  // The page gets this route from the context, and `hasUnsaved` is asked about the same one; with
  // different routes the unsaved change wouldn't be found.
  const route = { key: 'schedule', name: 'SmartSchedulerScreen' }
  const Schedule = (props: object) => (
    <NavigationRouteContext value={route}>
      <SmartSchedulerScreen {...(props as ScreenProps<'SmartSchedulerScreen'>)} />
    </NavigationRouteContext>
  )
  openPage(Schedule, thing)
  expect(hasUnsaved([route])).toBe(false)
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: /^Delete/, hidden: true })))
  expect(hasUnsaved([route])).toBe(true)
})

test('the schedule’s page says when the valve doesn’t follow it; the page of a time can delete it', async () => {
  const { thing } = aValve()
  const { navigation } = openPage(SmartSchedulerScreen, thing)
  // The hint appears once in manual mode, and goes away when the valve follows its schedule.
  for (const [workMode, count] of [
    ['0', 1],
    ['2', 0],
  ] as const) {
    act(() => thing.updateParams({ workMode }))
    expect(screen.queryAllByText(/choose the mode “By schedule”/)).toHaveLength(count)
  }
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: /^06:30/ })))
  // The page of the time isn't rendered here. Its `onDelete` is taken from the params of the last
  // push and called as that page would do it.
  act(() => navigation.push.mock.lastCall![1].onDelete(navigation))
  expect(screen.queryByText('06:30')).toBeNull()
})

it('the first time of a valve without a schedule is sent with six empty days, and no day that isn’t known', async () => {
  const { thing } = aValve()
  const send = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  // Clears all seven days before it sets the given params, so no day is left over from an earlier
  // step.
  const readDraft = (params: object) => {
    thing.updateParams({ ...Object.fromEntries(dayIds.map((id) => [id, undefined])), ...params })
    return new Draft(weekOf(thing))
  }
  // With nothing reported at all, a day is unknown, which differs from an empty one.
  expect(readDraft({}).value.mon).toBeUndefined()
  const early = readDraft({ mon: day }) // the other days aren't known yet, and would be erased as empty ones
  act(() => early.edit({ mon: [] }))
  expect(await early.save()).toBe(true)
  expect(send.mock.lastCall![1]).toEqual({ mon: '' })
  // Here the valve has reported its mode but no day at all. That counts as a week without times,
  // so Monday can be edited and the save writes all seven days.
  const draft = readDraft({ workMode: '0' })
  act(() => draft.edit({ mon: putTime(draft.value.mon!, { start: 390, target: 210 }) }))
  expect(await draft.save()).toBe(true)
  expect(send.mock.lastCall![1]).toEqual({ ...Object.fromEntries(dayIds.map((id) => [id, ''])), mon: day })
  vi.restoreAllMocks()
})

test('a time without a picture shows the first one, and choosing that changes nothing', async () => {
  const onSave = vi.fn()
  const node = { time: { hour: 6, minute: 30 }, temp: 210 }
  const { navigation } = openPage(AdjustScheduleScreen, undefined, { node, onSave } as object)
  // The save button lives in the header, which the test has to render itself. It takes the options
  // set last, because an earlier button could hold the state from before the choice.
  const save = async () => {
    const { container, unmount } = render(navigation.setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
    unmount()
  }
  const [first, second] = screen.getAllByRole('radio')
  fireEvent.click(first!)
  await save()
  // The node has no `iconId`, which shows as picture "1". Choosing that one is no change, so the
  // page closes without calling `onSave`.
  expect([navigation.goBack.mock.calls.length, onSave.mock.calls]).toEqual([1, []])
  fireEvent.click(second!)
  await save()
  expect(onSave.mock.lastCall![0]).toEqual({ ...node, iconId: '2' })
})

test('a scheduled temperature applies until the next time, the last one until midnight', () => {
  // The two surplus digits at the end don't make up a whole time, and the text yields no times at
  // all.
  expect(getDurations(stringToSchedule('00000096016800d20528009600')?.slice(0) ?? [])).toEqual([])
  // The starts are 0, 360 and 1320 minutes, so the last time holds for 1440 - 1320 = 120. The
  // three add up to a full day.
  expect(getDurations(stringToSchedule('00000096016800d205280096')!)).toEqual([360, 960, 120])
})

test('a group of valves has only a manual target, which its buttons change', async () => {
  // The two targets differ on purpose: one step up from the manual 215 is 220, whereas from the
  // schedule's 200 it would be 205.
  const { thing } = aValve({ workMode: '2', autoTargetTemp: 200, manTargetTemp: 215 })
  Object.assign(thing, { groupThing: true, deviceList: [] })
  const send = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockResolvedValue({ error: 0 })
  vi.useFakeTimers()
  openPage(valvePage, thing)
  expect([screen.getByText('--'), screen.queryByText('Weekly schedule')]).toEqual([expect.anything(), null])
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Warmer' })))
  // Lets any delayed sending happen, so that the comparison below also proves that there is just
  // one command.
  await act(async () => void (await vi.advanceTimersByTimeAsync(3000)))
  vi.useRealTimers()
  expect(send.mock.calls.map((call) => call[1])).toEqual([{ workMode: '0', manTargetTemp: 220 }])
  send.mockRestore()
})

// One step up and one down lead back to the start, yet a command is expected: it makes the value a
// manual target. The start is 215 for a group, but for a single valve it is the 200 that the
// schedule has set.
test.each([
  ['a group’s hidden manual target is', { groupThing: true, deviceList: [] }, ['ArrowUp', 'ArrowDown'], 215],
  ['the schedule has set it', {}, ['ArrowUp', 'ArrowDown'], 200],
])('a ring that is turned and left where %s sends a manual target', async (_, fields, keys, target) => {
  const { thing } = aValve({ workMode: '2', autoTargetTemp: 200, manTargetTemp: 215 })
  Object.assign(thing, fields)
  const send = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockResolvedValue({ error: 0 })
  openPage(valvePage, thing)
  const ring = screen.getByRole('slider', { name: 'Set to' })
  // The keys only turn the ring. Releasing counts as letting go, and two presses with one release
  // give a single command.
  for (const key of keys) fireEvent.keyDown(ring, { key })
  await act(async () => void fireEvent.keyUp(ring))
  expect(send.mock.calls.map((call) => call[1])).toEqual([{ workMode: '0', manTargetTemp: target }])
  send.mockRestore()
})

it('the bar of a day shows no time over another one', () => {
  // 6.5 becomes 06:30: the whole part is the hour, and 60 times the rest the minutes.
  const times = [6.5, 7, 8.5, 17, 22.5].map((hour) => ({
    time: { hour: Math.floor(hour), minute: 60 * (hour % 1) },
    temp: 200,
  }))
  const { container } = render(<SchedulePlanner schedule={times} />)
  // 08:30 is the one left out, as it would collide with a neighbour. The texts follow the order of
  // the elements, not of the day.
  expect(container.textContent).toBe(['06:30', '22:30', '07:00', '17:00', '24:00'].join(''))
})

test('a scene’s condition compares degrees, and its action sets a target only in manual mode', async () => {
  const { thing } = aValve()
  const { conditionOperations: conditions, taskOperations: tasks } = valveScenes
  const Temperature = conditions!['temperature'] as SceneOperationClass
  // The stored condition counts in tenths, its value in degrees: 195 is read as 19.5 and must be
  // written back as 195, or a scene would change by being opened and saved.
  const expression = 'update.params.temperature>=195&&update.params.temperature<=220'
  const [warmth] = Temperature.createWithString(expression, thing)
  expect([warmth!.value, warmth!.getServerStr()]).toEqual([{ minValue: 19.5, maxValue: 22 }, expression])

  const stored = { workMode: '0', manTargetTemp: 225 }
  // Relies on the order of the keys in `taskOperations`: the mode comes first, then the target.
  const [mode, target] = Object.entries(tasks as Record<string, SceneOperationClass>).map(
    ([key, Task]) => Task.createWithObject(stored, thing, key)[0]!,
  )
  expect([mode!.getDesc(), target!.getDesc(), target!.getServerParams()]).toEqual(['Manual', 'Set to 22.5 ℃', stored])
  // Choosing the frost mode takes the target out of the action. It then adds no params, and passes
  // `verify` although it has no value.
  target!.onChangeOperation('workMode', '1', false)
  expect([target!.getServerParams(), target!.verify().error]).toEqual([{}, 0])
})

test('charts end with the newest value', () => {
  // The 31st is a delicate day for counting back months, since February has no such day; each
  // month must still appear once.
  const { labels, write } = axes.monthly(new Date(2024, 4, 31).getTime())
  expect(labels.map((label) => write!(label))).toEqual(['Dec', 'Jan', 'Feb', 'Mar', 'Apr', 'May'])
  // The newest entry comes first in the list and lands last in the chart. Its average 20.04 is
  // rounded to 20, and the places without an entry are filled with null.
  expect(toValues(labels.length, [{ avg: 20.04 }, null])).toEqual([null, null, null, null, null, 20])
})

test('a valve without measurements has an empty history; an incomplete answer is a failure', () => {
  const none = { hourly: [] }
  const data = { temperature: none, targetTemperature: none }
  // Empty lists are a valid answer, as long as all three are there; below, `gasUsage` is missing.
  expect(readUsage({ error: 0, data: { ...data, gasUsage: none } }, 'hourly')?.gasUsage).toEqual([])
  expect(readUsage({ error: 0, data }, 'hourly')).toBeUndefined()
})

test('settings are sent, and a wheel begins with the nearest value that it offers', async () => {
  vi.useFakeTimers()
  // Neither temperature is on its wheel at first: 45 is, being 40 plus one step, but -90 lies
  // below the lowest value, -70.
  const { thing } = aValve({ childLock: true, ecoTargetTemp: 45, tempCorrection: -90 })
  const handle = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  const rows = valveRows.filter(({ when }) => when(thing))
  render(
    <>
      {rows.map(({ Row, label }) => (
        <Row key={String(label)} name={String(label)} thing={thing} navigation={{} as never} />
      ))}
      <OverlayHost />
    </>,
  )
  for (const row of screen.getAllByRole('switch')) await act(async () => fireEvent.click(row))
  for (const row of ['ANTI_FROST_TEMP', 'TEMP_CALI']) {
    await act(async () => fireEvent.click(screen.getByText(row)))
    const wheel = screen.getByRole('slider')
    await act(async () => {
      fireEvent.keyDown(wheel, { key: 'ArrowUp' })
      fireEvent.keyUp(wheel, { key: 'ArrowUp' })
      // Gives the wheel time to settle on the new row before the choice is confirmed.
      await vi.advanceTimersByTimeAsync(1000)
    })
    await act(async () => fireEvent.click(screen.getByText('Confirm')))
    await act(async () => void (await vi.advanceTimersByTimeAsync(1000)))
  }
  // The window switch was never reported and counts as off, so a press turns it on. One step up
  // leads from 45 to 50, and from -70, the value nearest to -90, to -68.
  expect(handle.mock.calls.map((call) => call[1])).toEqual([
    { childLock: false },
    { windowSwitch: true },
    { ecoTargetTemp: 50 },
    { tempCorrection: -68 },
  ])
  vi.useRealTimers()
})
