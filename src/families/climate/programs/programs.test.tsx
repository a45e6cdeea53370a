/*
 * Tests weekly schedules from the stored text up to what devices are sent. Pure tests run a day
 * through reading, editing and writing back. The others build simulated devices with `aHome`,
 * replace the sending of commands by spies, and let `report` play a change made on another phone.
 * `createProgram` sends each edit by itself, whereas a `Draft` collects edits until `save`; both
 * are checked for lost answers and for edits that meet. Timers are fake, so a delayed answer
 * arrives only when a test advances the clock.
 */
import { act } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { Draft } from '../../../things/changes/Draft'
import { aHome } from '../../../things/kits/aHome'
import { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { readTimes, weekOf as rmtWeekOf } from '../rmtThermostat/points'
import type { RMT_THERMOSTAT_PROTOCOL } from '../rmtThermostat/protocol'
import templates from '../templates'
import { createProgram } from '../thermostat/program'
import { weekOf as valveWeekOf } from '../valve/week'
import { describeDay } from './TodayRow'
import { type Day, putTime, readDay, removeTime, toSlots, toTimes, writeDay } from './dayProgram'
import { readTarget } from './openPointPicker'

/** Writes a day as devices store it, from "06:00 21, -"; "-" is a free slot. */
const toStoredDay = (text: string): string =>
  writeDay(
    text.split(', ').map((place) => {
      // "-" has no second part, so it becomes a slot of zeros, which `isUsed` takes for free.
      // "06:00 21" becomes start 360 and target 210.
      const [time = '', target] = place.split(' ')
      const [hour, minute] = time.split(':').map(Number)
      return target ? { start: 60 * hour! + minute!, target: 10 * Number(target) } : { start: 0, target: 0 }
    }),
  )
/** A time of a heater's day: from this hour on, it heats to this temperature. */
const timeAt = (hour: number, target: number) => ({ start: 60 * hour, target: 10 * target })
/**
 * Midnight has start 0 but still counts as used because its target isn't 0. The free slots lie in
 * the middle, so a test notices when times are written to the wrong places.
 */
const valve = '00:00 15, -, -, 06:00 21, 22:00 17'

// `edit` gets the times without the free slots: in `valve`, `day[1]` is 06:00, although that is
// stored in the fourth slot.
test.each<[what: string, before: string, edit: (day: Day) => Day, after: string]>([
  ['midnight changes', valve, (day) => putTime(day, timeAt(0, 16), day[0]), '00:00 16, -, -, 06:00 21, 22:00 17'],
  [
    'a new time takes a free place',
    valve,
    (day) => putTime(day, timeAt(12, 19)),
    '00:00 15, 06:00 21, -, 12:00 19, 22:00 17',
  ],
  ['a free place stays for the next', valve, (day) => removeTime(day, day[1]!), '00:00 15, -, -, 22:00 17, -'],
  [
    'one moves past another',
    '06:00 21, 22:00 17, -',
    (day) => putTime(day, timeAt(23, 21), day[0]),
    '22:00 17, 23:00 21, -',
  ],
  [
    'one of two times with the same start changes',
    '06:30 21, 06:30 18, 22:30 17',
    (day) => putTime(day, { start: 390, target: 190 }, day[1]),
    '06:30 21, 06:30 19, 22:30 17',
  ],
  [
    'one of two times with the same start is deleted',
    '06:30 21, 06:30 18, 22:30 17',
    (day) => removeTime(day, day[0]!),
    '06:30 18, 22:30 17',
  ],
  [
    'a time is set twice',
    '06:00 21',
    (day) => putTime(putTime(day, timeAt(10, 19)), timeAt(10, 20)),
    '06:00 21, 10:00 20',
  ],
  [
    'nothing changes',
    valve,
    (day) => {
      // The id follows the start, so after the move it is "420" instead of "360". The way back
      // therefore needs `moved[1]`; `day[1]` would no longer be found.
      const moved = putTime(day, timeAt(7, 21), day[1])
      return putTime(moved, timeAt(6, 21), moved[1])
    },
    valve,
  ],
  [
    'one moves and another takes its start',
    '06:00 21',
    (day) => putTime(putTime(day, timeAt(7, 21), day[0]), timeAt(6, 18)),
    '06:00 18, 07:00 21',
  ],
])('a day in which %s', (_, before, edit, after) => {
  const old = readDay(toStoredDay(before))!
  // For the new time at 12:00, slots 0, 3 and 4 of `valve` are used and 1 and 2 are free. Four
  // times need one more place, so slot 1 is taken, and the sorted times go to 0, 1, 3 and 4. Slot
  // 2 stays free.
  expect(writeDay(toSlots(edit(toTimes(old)), old))).toBe(toStoredDay(after))
})

test('the wheel’s row is saved, except that an unchanged target between two rows stays exact', () => {
  // 57 lies nearest to 55, so row 1 means that the wheel wasn't turned and 57 is kept. Row 2 is a
  // real choice and gives 60. 0 lies below the first row, so it becomes 50.
  const wheel = [50, 55, 60]
  expect([readTarget(wheel, 1, 57), readTarget(wheel, 2, 57), readTarget(wheel, 0, 0)]).toEqual([57, 60, 50])
})

const toasts: unknown[] = []
beforeEach(() => {
  toasts.length = 0
  vi.useFakeTimers()
  // Collects the messages instead of showing them, so tests can compare their wording and number.
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
  vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValue(new Error('no cloud'))
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** Makes devices accept each command, after a delay. */
function acceptCommands(delay = 0) {
  // The device takes over the params before the answer arrives. A test that needs a failure
  // replaces this behaviour with `mockResolvedValue`, and then the device stays as it was.
  return vi.spyOn(OperatorUtils, 'handleWithVibrate').mockImplementation(async (device, next) => {
    // Without a delay no timer is set, so such a command finishes without the fake clock being
    // advanced.
    if (delay) await new Promise((done) => setTimeout(done, delay))
    device.updateParams(next)
    return { error: 0 }
  })
}
/** A heater of this type, and its schedule for the week. `fri`: what it has stored for Friday. */
function aProgram(uiid: number, fri?: string) {
  // Without `fri` the params are empty, which stands for a device that hasn't reported the day;
  // "-" would be a reported day without times.
  const [thing] = aHome(templates, { uiid, params: fri === undefined ? {} : { fri: toStoredDay(fri) } }).things
  const getDay = () => thing!.protocol.getReported('fri')
  const report = (day: string) => thing!.updateParams({ fri: toStoredDay(day) })
  return { thing: thing!, program: createProgram(thing!), getDay, report }
}
/**
 * Finds only times on the full hour, and expects that there is one.
 */
const findTime = (program: ReturnType<typeof createProgram>, hour: number) =>
  program.getTimes('fri')!.find(({ start }) => start === 60 * hour)!

const before = '06:00 21, 22:00 17, -'
test.each([127, 1769])('%i: only the user’s own changes are sent', async (uiid) => {
  // The slow device answers after ten seconds, the other without a delay. The expected days and
  // numbers of commands are the same.
  const isSlow = uiid === 1769
  const send = acceptCommands(isSlow ? 10_000 : 0)
  const { program, getDay, report } = aProgram(uiid, before)
  // Starts the change first and then advances the clock. Awaiting the promise at once would never
  // end for the slow device, as its answer hangs on a fake timer.
  const put = async (...change: Parameters<typeof program.put>) => {
    const isDone = program.put(...change)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(await isDone).toBe(true)
  }
  // `sent` counts all commands since the start of the test. The extra minute would reveal a
  // command that is repeated later.
  const expectDay = async (day: string, sent: number) => {
    await vi.advanceTimersByTimeAsync(60_000)
    expect([getDay(), send.mock.calls.length]).toEqual([toStoredDay(day), sent])
  }
  // taken back elsewhere
  await put('fri', timeAt(6, 23), findTime(program, 6))
  // Undoes the 23 degrees and adds a time. The count stays at 1, so the app accepts this and
  // doesn't send its own change again.
  report('06:00 21, 08:00 18, 22:00 17')
  await expectDay('06:00 21, 08:00 18, 22:00 17', 1)
  report(before)
  // corrected here
  const raised = program.put('fri', timeAt(6, 23), findTime(program, 6))
  await vi.advanceTimersByTimeAsync(isSlow ? 10_000 : 100)
  await raised
  await put('fri', timeAt(6, 21), findTime(program, 6))
  // Two more commands: up to 23, then back to 21. The correction has to be sent although it equals
  // the day before both edits.
  await expectDay(before, 3)
  // added, and moved at once
  await put('fri', timeAt(10, 19))
  await put('fri', timeAt(11, 19), findTime(program, 10))
  await expectDay('06:00 21, 11:00 19, 22:00 17', 5)
  const removed = program.remove('fri', findTime(program, 11))
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await removed).toBe(true)
  // The slot of the removed time is freed rather than dropped, so the text again equals `before`
  // with its "-" at the end.
  await expectDay(before, 6)
})

it('finds a time that has moved in the list, and says when it was deleted', async () => {
  const send = acceptCommands()
  const { program, getDay, report } = aProgram(127, '06:00 20, 08:00 18')
  // Holds the time as an open picker would. It is the second one now and the first after the next
  // report, so a position remembered from here would miss it.
  const opened = findTime(program, 8)
  report('08:00 18') // another phone has deleted the first
  await program.put('fri', timeAt(9, 18), opened)
  expect(getDay()).toBe(toStoredDay('09:00 18'))
  // The day is still reported but has no times. `opened` has nothing left to replace, so the
  // second `put` gives a message and the count stays at 1.
  report('-')
  await program.put('fri', timeAt(10, 18), opened)
  expect([toasts, send.mock.calls.length]).toEqual([['This was changed on another phone. Open it again.'], 1])
})

test.each([127, 1769])('%i: a time is saved once when the first answer got lost', async (uiid) => {
  // Each command now fails and leaves the device unchanged. The reports below supply what it had
  // in fact stored.
  const send = acceptCommands().mockResolvedValue({ error: 4000 })
  const { program, report } = aProgram(uiid, before)
  const opened = findTime(program, 6)
  expect(await program.put('fri', timeAt(7, 21), opened)).toBe(false)
  report('07:00 21, 22:00 17, -')
  expect(await program.put('fri', timeAt(7, 21), opened)).toBe(true)
  expect(await program.put('fri', timeAt(12, 19))).toBe(false)
  report('07:00 21, 12:00 19, 22:00 17')
  // Repeating a change that the device already has succeeds without a command. The two calls are
  // the first attempts, one for the move and one for the new time.
  expect([await program.put('fri', timeAt(12, 19)), send.mock.calls.length]).toEqual([true, 2])
})

it('offers no more times than a device behind a hub has slots, and no two at the same time', async () => {
  const send = acceptCommands()
  const { program, report } = aProgram(1769, '06:00 20, 08:00 18, -')
  expect(program.mayAdd!('fri')).toBe(true)
  // Moving 06:00 to 08:00 would give two times one start, so it is refused although a slot is
  // free.
  await program.put('fri', timeAt(8, 18), findTime(program, 6))
  expect(send).not.toHaveBeenCalled()
  // Now all three slots are used, so the next `put` fails for lack of room, with the second
  // message.
  report('06:00 20, 08:00 18, 09:00 18')
  expect(program.mayAdd!('fri')).toBe(false)
  await program.put('fri', timeAt(12, 20))
  expect([send.mock.calls.length, toasts]).toEqual([
    0,
    ['There’s already an entry at this time', 'The device can’t store any more'],
  ])
})

it('asks for a day that the device hasn’t reported, and adds nothing to it', async () => {
  const send = acceptCommands()
  const { program } = aProgram(127)
  program.onShow!('fri')
  await program.put('fri', timeAt(8, 20))
  // The second argument of each call holds the params. The request from `onShow` is the only one;
  // `put` sends nothing while the day is unknown.
  expect([program.getTimes('fri'), send.mock.calls.map((call) => call[1])]).toEqual([
    undefined,
    [{ getProgram: 'fri' }],
  ])
})

it('asks for a day that one room of a group hasn’t reported, as nothing can be added there before', () => {
  const { things } = aHome(templates, { uiid: 127, params: { fri: toStoredDay(before) } }, { uiid: 127 }, { uiid: 127 })
  // This room hasn't reported Friday either, but it is offline. The first has reported it, so only
  // `things[1]` is asked.
  things[2]!.online = false
  const send = acceptCommands()
  const group = new GroupEntity({ itemType: 3, itemData: { id: 'all rooms' } })
  group.deviceList = [...things]
  createProgram(group).onShow!('fri')
  expect(send.mock.calls.map(([thing, params]) => [thing, params])).toEqual([[things[1], { getProgram: 'fri' }]])
})

it('changes and deletes a time in each room of a group, which keep their other hours', async () => {
  const days = ['06:00 20', '09:00 18'].map(toStoredDay)
  const { things } = aHome(templates, ...days.map((fri) => ({ uiid: 127, params: { fri } })))
  acceptCommands()
  // The group inherits everything else from the first room, so `findTime` below reads that room's
  // times.
  const group = Object.create(things[0]!, { groupThing: { value: true }, deviceList: { value: things } }) as Thing
  vi.spyOn(ThingsStore, 'findDeviceEntityByGroupId').mockReturnValue(group as never)
  const program = createProgram(group)
  const getDays = () => things.map(({ protocol }) => protocol.getReported('fri'))
  const cover = vi.spyOn(LoadingUtil, 'during')
  await program.put('fri', timeAt(7, 21), findTime(program, 6))
  expect(cover).toHaveBeenCalledOnce() // one press is enough to go on without waiting
  // The first room moves its 06:00. The second has no such time, so it gets 07:00 as an addition
  // and keeps 09:00.
  expect(getDays()).toEqual([toStoredDay('07:00 21'), toStoredDay('07:00 21, 09:00 18')])
  await program.remove('fri', findTime(program, 7))
  // Both rooms keep their number of slots. In the second, 09:00 moves up into the first slot, and
  // the free one follows.
  expect(getDays()).toEqual([toStoredDay('-'), toStoredDay('09:00 18, -')])
  expect(await program.put('fri', timeAt(9, 20))).toBe(true) // the second room has another target for this hour
  // The first room fills its only slot. The second replaces the target of its 09:00 instead of
  // adding a second entry, so one slot stays free.
  expect(getDays()).toEqual([toStoredDay('09:00 20'), toStoredDay('09:00 20, -')])
})

/** A valve, which gets its week as a whole, and the older thermostat, which has its own format for times. */
const drafts = [
  { uiid: 7017, weekOf: valveWeekOf, write: (day: string): unknown => toStoredDay(day) },
  {
    uiid: 26,
    weekOf: rmtWeekOf,
    // This format writes 06:00 as 600 and 22:00 as 2200. The conversion is right for full hours
    // only: 06:30 would become 650 instead of 630, so tests that use it keep to full hours.
    write: (day: string): unknown =>
      readDay(toStoredDay(day))!.map(({ start, target }) => ({ start: (start / 60) * 100, target })),
  },
]
/** A device that has stored this Monday, and the page's draft of its week. */
function aDraft({ uiid, weekOf, write }: (typeof drafts)[number], mon: string) {
  // "none" can't be read as a day in either format, so Tuesday is missing from the draft.
  const [thing] = aHome(templates, { uiid, params: { mon: write(mon), tues: 'none' } }).things
  const send = vi.spyOn(OperatorUtils, 'handle').mockImplementation(async (device, next) => {
    device.updateParams(next)
    return { error: 0 }
  })
  const report = (day: string) => act(() => thing!.updateParams({ mon: write(day) }))
  return { thing: thing!, send, report, draft: new Draft(weekOf(thing!)) }
}
test.each(drafts)('$uiid: two phones edit a day with equal times and free slots', async (kind) => {
  const { write } = kind
  const { send, report, draft } = aDraft(kind, `${valve}, 22:00 16`)
  act(() => draft.edit({ mon: putTime(draft.value.mon!, timeAt(0, 16), draft.value.mon![0]) }))
  // The other phone has filled the first free slot with 03:00, while the draft still builds on the
  // day without it.
  report('00:00 15, 03:00 12, -, 06:00 21, 22:00 17, 22:00 16')
  expect(await draft.save()).toBe(true)
  // Both edits stand, the remaining free slot keeps its place, and the two entries at 22:00
  // survive: a pair that was stored before doesn't stop the save.
  expect(send.mock.lastCall![1]).toMatchObject({ mon: write('00:00 16, 03:00 12, -, 06:00 21, 22:00 17, 22:00 16') })
  expect([draft.isChanged, draft.value.tues]).toEqual([false, undefined])
})

/** Two phones at "06:00 21, 22:00 17, -": this one changes the first time, and both changes stand afterwards. */
const shared: [what: string, here: ReturnType<typeof timeAt>, there: string, both: string][] = [
  ['moved here, warmer there', timeAt(7, 21), '06:00 23, 22:00 17, -', '07:00 21, 22:00 17, -'],
  ['warmer here, moved there', timeAt(6, 23), '13:00 15, 22:00 17, -', '06:00 23, 13:00 15, 22:00 17'],
  ['moved here, moved there', timeAt(8, 21), '07:00 21, 22:00 17, -', '07:00 21, 08:00 21, 22:00 17'],
  ['warmer here, colder there', timeAt(6, 23), '06:00 18, 22:00 17, -', '06:00 23, 22:00 17, -'],
  ['warmer here, deleted there', timeAt(6, 23), '-, -, 22:00 17', '06:00 23, -, 22:00 17'],
]
test.each(shared)('two phones change one time of a week: %s', async (_, here, there, both) => {
  for (const kind of drafts)
    for (const isFirst of [true, false]) {
      const { thing, report, draft } = aDraft(kind, before)
      // Taken before the report, so in the second round the edit starts from a time that may have
      // moved or gone.
      const opened = draft.value.mon![0]!
      const edit = () => act(() => draft.edit({ mon: putTime(draft.value.mon!, here, opened) }))
      if (isFirst) edit()
      report(there)
      // With "warmer here, moved there", `putTime` no longer finds 06:00 in the day and adds it
      // with 23 degrees beside the 13:00 of the other phone. That equals the result of editing
      // first.
      if (!isFirst) edit() // its wheels were open meanwhile
      expect(await draft.save()).toBe(true)
      expect([thing.protocol.getReported('mon'), draft.isChanged]).toEqual([kind.write(both), false])
    }
})

test.each([127, 1769])(
  '%i: another phone’s time is neither changed nor deleted in place of one that has gone',
  async (uiid) => {
    const send = acceptCommands()
    const { program, report } = aProgram(uiid, before)
    const opened = findTime(program, 6)
    report('13:00 15, 22:00 17, -')
    expect(await program.put('fri', timeAt(6, 23), opened)).toBe(false)
    await program.remove('fri', opened)
    // The failed change and the failed removal together give one message and no command, so 13:00
    // stays untouched.
    expect([toasts, send.mock.calls.length]).toEqual([['This was changed on another phone. Open it again.'], 0])
  },
)

test.each(drafts)(
  '$uiid: two times that two phones set to one start are both kept, and nothing is sent',
  async (kind) => {
    const { send, report, draft } = aDraft(kind, before)
    act(() => draft.edit({ mon: putTime(draft.value.mon!, timeAt(7, 21), draft.value.mon![0]) }))
    // The other phone has 07:00 with 19 degrees, this one with 21. Neither may silently win, so
    // `save` refuses.
    report('06:00 21, 07:00 19, 22:00 17')
    expect(await draft.save()).toBe(false)
    expect([toasts, send.mock.calls.length]).toEqual([['There’s already an entry at this time'], 0])
    // The draft now contains both entries at 07:00. Removing the one with target 190 keeps this
    // phone's own, and the save goes through.
    act(() =>
      draft.edit({
        mon: removeTime(
          draft.value.mon!,
          draft.value.mon!.find(({ target }) => target === 190)!,
        ),
      }),
    )
    expect(await draft.save()).toBe(true)
  },
)

test.each(drafts)('$uiid: a day is saved once when the first answer got lost', async (kind) => {
  const { send, report, draft } = aDraft(kind, before)
  act(() => draft.edit({ mon: putTime(draft.value.mon!, timeAt(7, 23), draft.value.mon![0]) }))
  act(() => draft.edit({ mon: putTime(draft.value.mon!, timeAt(12, 19)) }))
  // Fails once and leaves the device unchanged; a further command would be accepted, and the count
  // at the end would show it.
  send.mockResolvedValueOnce({ error: 4000 })
  expect(await draft.save()).toBe(false)
  report('07:00 23, 12:00 19, 22:00 17')
  // The report already contains both edits, so the second `save` has nothing left to send and the
  // draft counts as unchanged.
  expect([await draft.save(), draft.isChanged, send.mock.calls.length]).toEqual([true, false, 1])
})

test('the older thermostat keeps unreadable points', async () => {
  // 630 means 06:30 in this format. The first point can be read although its start is a string,
  // and it has an extra key; the other two can't be shown as times.
  const mon = [{ start: '630', target: 210, by: 'hand' }, null, { start: 900 }]
  const [thing] = aHome(templates, { uiid: 26, params: { mon } }).things
  const send = vi.spyOn(thing!.protocol as RMT_THERMOSTAT_PROTOCOL, 'sendParams').mockResolvedValue(true)
  const draft = new Draft(rmtWeekOf(thing!))
  act(() => draft.edit({ mon: putTime(draft.value.mon!, timeAt(22, 17)) }))
  await draft.save()
  // The readable point keeps its extra key, and its start becomes a number. The new time follows
  // it, and the unreadable points move behind both instead of getting lost.
  expect(send.mock.lastCall).toEqual([
    { mon: [{ start: 630, target: 210, by: 'hand' }, { start: 2200, target: 170 }, null, { start: 900 }] },
  ])
  // The params are spread last, so `isReported: true` among them overrides the false before it.
  const read = (params: object) => readTimes({ isReported: false, params, ...params } as RMT_THERMOSTAT_PROTOCOL, 'mon')
  // A missing or null day is empty once the device has reported, and unknown before that. An
  // object instead of a list is unknown, and a list without a readable point is empty.
  const days = [{}, { isReported: true }, { isReported: true, mon: null }, { mon: {} }, { mon: [null] }].map(read)
  expect([describeDay(read({ mon })!), ...days]).toEqual(['06:30 21.0 ℃', undefined, [], [], undefined, []])
})

it('a borrower can change the schedule only with permission', async () => {
  const fri = toStoredDay('06:00 20')
  const { things } = aHome(
    templates,
    ...[1, 15].map((permit) => ({ uiid: 127, params: { fri }, sharedBy: { permit } })),
  )
  const send = acceptCommands()
  const answers = await Promise.all(things.map((thing) => createProgram(thing).put('fri', timeAt(8, 18))))
  // The refused borrower gets false without a command, so the single call belongs to the second
  // one.
  expect([answers, send.mock.calls.length]).toEqual([[false, true], 1])
})
