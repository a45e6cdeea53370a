/*
 * Tests the timers' pages by using them as a person would, against a pretend far device. Hooks set
 * the clock, connect the pretend devices and replace toasts and dialogs with recorders, and undo
 * this after each test. A typical test makes a FarDevice with stored timers, calls read() so that
 * its thing has them, opens a page and presses controls by their labels. It then compares the
 * page's name, the recorded messages and what the far device stores. A few tests drive TimerDraft
 * or CycleDraft directly, without a page.
 */
import { act, fireEvent } from '@testing-library/react'
import dayjs from 'dayjs'
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { wallSwitchTimers } from '../../families/switches/wallSwitch/timers'
import { channelTimers } from '../../things/kits/timers'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { AppStateStore } from '../../core/session/AppStateStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import * as homepage from '../../things/model/homepage'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import type { Params } from '../../things/templates/template'
import { connectFarDevices, FarDevice, singleTimer, weeklyTimer } from '../../things/timers/testing/FarDevice'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import { proposeAction } from '../../things/timers/propose'
import { TimingTimer } from '../../things/timers/TimingTimer'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import type { ScreenNavigation } from '../../core/module'
import { CycleDraft } from './CycleDraft'
import timers from './module'
import { Pages } from './testing/Pages'
import { TimerDraft } from './TimerDraft'

/**
 * The spies below append to these two lists in order of appearance. Tests often compare a whole
 * list, so a message too many fails them as well as a missing one.
 */
const toasts: unknown[] = []
const dialogs: unknown[] = []
let disconnect: () => void
beforeEach(() => {
  // Just Date is replaced, so timeouts and promises still run by themselves. The time has no zone
  // and is therefore local: 09:15:30 wherever the tests run. The clock doesn't move on by itself,
  // which lets tests compare times exactly.
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs('2024-03-05T09:15:30').valueOf() })
  disconnect = connectFarDevices()
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
  // Behaves like a user who cancels at once: both callbacks have run before the call returns. A
  // page that asks before it closes therefore goes on with its cancel branch in the same step.
  vi.spyOn(DialogUtil, 'createWarnDialog').mockImplementation(({ title, cancelCallBack, onClosed }) => {
    dialogs.push(title)
    cancelCallBack?.()
    onClosed?.()
    return {} as never
  })
  // Questions asked this way are answered with yes, so a deletion goes ahead without a further
  // press.
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
})
// Mocks and the clock are shared by the whole file, so what one test has replaced would otherwise
// reach the next.
afterEach(() => {
  disconnect()
  vi.restoreAllMocks()
  vi.useRealTimers()
  // Emptied in place, because the constants can't be assigned anew and the tests read these same
  // arrays.
  toasts.length = dialogs.length = 0
})

/** Starts the timers’ pages with this one. */
const openPage = (name: string, params: Params) => new Pages().open(name, params)
/**
 * Passes the index to `make` so that records can have different ids: a count of 8 gives "on 0" to
 * "on 7".
 */
const createRecords = (count: number, make: (index: number) => Params) =>
  Array.from({ length: count }, (_, i) => make(i))

// The editor is saved untouched, so the 30 minutes are the length it proposes. Pressing the row
// afterwards turns the countdown off: it leaves the device's list and is kept among the disabled
// ones with `enabled: 0`.
it('adds a countdown of half an hour, and shows it in the list', async () => {
  const far = new FarDevice().read()
  const pages = await openPage('TimerListScreen', { thing: far.thing, delay: true })
  await pages.press('Add')
  expect(pages.name).toBe('DeviceTimerScreen')
  await pages.header()
  expect([pages.name, toasts]).toEqual(['TimerListScreen', ['Done']])
  expect(pages.view.getByText('30 min')).toBeTruthy()
  expect(far.timers).toMatchObject([{ type: 'once', tessaly_timer_type: 'delay', period: 30, enabled: 1 }])
  await pages.press('30 min')
  expect([far.ids.device.length, far.disabled]).toMatchObject([0, [{ enabled: 0 }]])
})

it('tells a user who didn’t wait that the timer has been saved after all, and doesn’t close their page', async () => {
  // False stands for a user who stopped waiting. It applies to the first save alone; the second
  // one gets the real answer again and may close the page.
  vi.spyOn(LoadingUtil, 'during').mockResolvedValueOnce(false)
  const far = new FarDevice().read()
  const pages = await (await openPage('TimerListScreen', { thing: far.thing, delay: true })).press('Add')
  await pages.header()
  expect([pages.name, toasts]).toEqual(['DeviceTimerScreen', ['Your change has been saved after all']])
  await pages.header() // the same timer, not a second one
  // One entry after two saves shows that the draft remembers the timer it has already created.
  expect([pages.name, far.thing.timerData.enableTimerList.length]).toEqual(['TimerListScreen', 1])
})

// There are two limits with different messages. Eight enabled timers prevent both adding and
// turning on; twenty stored ones prevent adding even though none of them is enabled.
it('refuses further timers if the device has too many, but always lets the user turn one off', async () => {
  const on = createRecords(8, (index) => weeklyTimer(`on ${index}`))
  const far = new FarDevice({ timers: on, disabled: [singleTimer('over', -60, { enabled: 0 })] }).read()
  const pages = await openPage('NewTimerListScreen', { thing: far.thing })
  await pages.header()
  fireEvent.click(pages.view.getAllByRole('switch', { checked: false })[0]!)
  // Two refusals, one from adding and one from the switch, with a single distinct text between
  // them.
  expect([pages.name, toasts.length, new Set(toasts).size]).toEqual(['NewTimerListScreen', 2, 1])
  await act(async () => void fireEvent.click(pages.view.getAllByRole('switch', { checked: true })[0]!))
  // Turning one off is allowed at the limit, and the timer joins "over" among the disabled ones,
  // which makes two.
  await vi.waitFor(() => expect(far.disabled).toHaveLength(2))

  const full = new FarDevice({ disabled: createRecords(20, (index) => weeklyTimer(`off ${index}`)) }).read()
  // The second half compares the whole list of toasts, so the two refusals from above have to go
  // first.
  toasts.length = 0
  expect((await (await openPage('NewTimerListScreen', { thing: full.thing })).header()).name).toBe('NewTimerListScreen')
  expect(toasts).toEqual(['This device can’t have any more timers. Delete one first.'])
})

it('selects and deletes several timers, and tells the user if some are left', async () => {
  const far = new FarDevice({
    timers: [weeklyTimer('on')],
    disabled: [weeklyTimer('off'), singleTimer('delay', 9, { tessaly_timer_type: 'delay' })],
  })
  // The plain list leaves out the countdown "delay". Selecting all therefore checks two boxes for
  // three stored timers, and the countdown must survive the deletion.
  const pages = await openPage('TimerListScreen', { thing: far.read().thing })
  await pages.press(/^Select, /)
  await pages.header()
  expect(pages.view.getAllByRole('checkbox', { checked: true })).toHaveLength(2)
  // Makes the device refuse its next request. The enabled timer "on" stays where it is, while
  // "off", which is kept in the tag, is deleted all the same.
  far.device = [503]
  await pages.press('Delete')
  expect(far.ids).toEqual({ device: ['on'], tag: ['delay'] })
  expect(toasts).toEqual(['Lamp is offline'])
  // Selecting ends even though one of the chosen timers is left.
  expect(pages.view.queryAllByRole('checkbox')).toEqual([])
})

it('timers of the same time keep their places when one is turned off, as a second press would hit the wrong one', async () => {
  // All three run at 22:00 and differ just in the weekday, so the time alone can't decide their
  // order.
  const timers = ['1', '2', '3'].map((day) => weeklyTimer(`on day ${day}`, { at: `0 22 * * ${day}` }))
  const far = new FarDevice({ timers }).read()
  const pages = await openPage('TimerListScreen', { thing: far.thing })
  // Presses the first place, then the second. If the first timer moved down once it was off, the
  // second press would hit day 3 instead of day 2.
  for (const place of [0, 1]) await act(async () => void fireEvent.click(pages.view.getAllByRole('switch')[place]!))
  await vi.waitFor(() => expect(far.ids).toEqual({ device: ['on day 3'], tag: expect.anything() }))
  const states = pages.view.getAllByRole('switch').map((one: Element) => one.getAttribute('aria-checked'))
  expect(states).toEqual(['false', 'false', 'true'])
})

it('lists a timer that another phone has added; a guest without rights can only read it', async () => {
  const far = new FarDevice({ timers: [weeklyTimer('mine')], sharedBy: { permit: 0 } }).read()
  const pages = await openPage('TimerListScreen', { thing: far.thing })
  // Changes what is stored far away without the page's doing; the read() that follows brings it to
  // the thing, and act() lets the open list draw the new row.
  far.timers = [weeklyTimer('mine'), weeklyTimer('other', { at: '0 3 * * 1' })]
  act(() => void far.read())
  const switches = pages.view.getAllByRole('switch')
  expect(switches).toHaveLength(2)
  await act(async () => void fireEvent.click(switches[0]!))
  // The click on the switch must have sent nothing, and there is no way to start selecting.
  expect([pages.view.queryByLabelText(/^Select/), far.sent]).toEqual([null, []])
})

it('offers a guest no changes once the owner has withdrawn the right', async () => {
  const far = new FarDevice({ timers: [weeklyTimer('mine')], sharedBy: { authority: { updateTimers: true } } }).read()
  const pages = await openPage('TimerListScreen', { thing: far.thing })
  const isOffered = () => pages.view.queryByLabelText(/^Select/) !== null
  expect(isOffered()).toBe(true)
  const sharedBy = { authority: { updateTimers: false } }
  // The new object inherits everything from the open thing except `sharedBy`. The page was opened
  // with the old object, whose right is unchanged, so it passes only if it follows the store's
  // entry.
  act(() => runInAction(() => (ThingsStore.thingsList = [Object.assign(Object.create(far.thing), { sharedBy })])))
  // The hooks above don't empty the store, so the test does it itself, also when an expectation
  // fails.
  onTestFinished(() => ThingsStore.empty())
  expect(isOffered()).toBe(false)
})

it.each([
  [
    'only the right to its timers',
    { authority: { updateTimers: false } },
    'The owner doesn’t let others change the timers',
  ],
  ['the device', undefined, 'This device is no longer shared with you'],
])('tells a guest who has lost %s meanwhile, and loads the home again', async (_, sharedBy, word) => {
  // Replaced so that no home is really loaded; the calls are counted at the end.
  const reload = vi.spyOn(homepage, 'reloadHome').mockReturnValue()
  const far = new FarDevice({ sharedBy: { authority: { updateTimers: true } } }).read()
  const pages = await (await openPage('TimerListScreen', { thing: far.thing, delay: true })).press('Add')
  // The right is withdrawn while the editor is open, and the save is then refused with 406. Both
  // cases get the same refusal, so the message has to come from what `sharedBy` says by now: still
  // shared without the right, or not shared at all.
  Object.assign(far, { sharedBy, device: [406] })
  await pages.header()
  await vi.waitFor(() => expect(toasts).toEqual([word]))
  expect([pages.name, reload.mock.calls.length]).toEqual(['DeviceTimerScreen', 1])
})

// Such a timer can't simply be enabled, since its moment is gone. Pressing its row opens the
// editor, and saving stores it with a new time.
it('turns a timer whose time has passed on again, unless the device has too many', async () => {
  const over = singleTimer('over', -3600, { enabled: 0 })
  const far = new FarDevice({ disabled: [over] }).read()
  const pages = await openPage('TimerListScreen', { thing: far.thing })
  await pages.press(/, Off|, On/)
  await pages.header()
  expect(pages.name).toBe('TimerListScreen')
  expect([far.read().shown, far.timers]).toMatchObject([{ tag: [] }, [{ mId: 'over', enabled: 1 }]])
  // The stored time has to be moved ahead; enabling the timer with its old one would leave it in
  // the past.
  expect(Date.parse(far.timers[0]!['at'])).toBeGreaterThan(Date.now())

  const full = new FarDevice({
    timers: createRecords(8, (index) => weeklyTimer(`on ${index}`)),
    disabled: [over],
  }).read()
  const others = await openPage('TimerListScreen', { thing: full.thing })
  // Finds the row by its time, because nine rows are listed and a pattern for "On" or "Off" would
  // match several.
  await others.press(new RegExp(`^${dayjs(over['at']).format('HH:mm')}`))
  await others.header()
  // The editor may be opened at the limit of eight, but saving is refused before any request is
  // sent.
  expect([others.name, full.sent]).toEqual(['DeviceTimerScreen', []])
})

it('saves a new time for a timer whose time has passed, also if the first try was refused', async () => {
  const far = new FarDevice({ disabled: [singleTimer('over', -3600, { enabled: 0 })] }).read()
  const pages = await (await openPage('TimerListScreen', { thing: far.thing })).press(/, Off|, On/)
  // Refuses one request. The editor stays open with the old timer, and the second save must still
  // enable it, so the failed try may not leave the draft looking as if it were saved.
  far.device = [500]
  await pages.header()
  expect([pages.name, far.timers]).toEqual(['DeviceTimerScreen', []])
  await pages.header()
  expect([pages.name, far.timers]).toMatchObject(['TimerListScreen', [{ mId: 'over', enabled: 1 }]])

  const countdown = singleTimer('late', -60, { tessaly_timer_type: 'delay', period: 30, enabled: 0 })
  const other = new FarDevice({ disabled: [countdown] }).read()
  const editor = await (await openPage('TimerListScreen', { thing: other.thing, delay: true })).press(/^30 min,/)
  const minutes = editor.view.getByRole('slider', { name: 'Minutes' })
  // One press and release of the key moves the slider a step, from 30 to 31 minutes. The new
  // length is saved and the expired countdown is enabled with it.
  for (const type of ['keyDown', 'keyUp'] as const) fireEvent[type](minutes, { key: 'ArrowUp' })
  await editor.header()
  expect(other.timers).toMatchObject([{ mId: 'late', period: 31, enabled: 1 }])
})

// Outlets count from 0 and labels from 1: `channel(1, 'on')` is shown as "Channel 2".
it('changes only a copy of a timer until the user saves it', async () => {
  const channel = (outlet: number, word: string) => ({ outlet, switch: word })
  const before = { switches: [channel(1, 'on')] }
  const far = new FarDevice({
    timers: [weeklyTimer('on', { do: before })],
    protocol: { isMotorMode: () => false },
    template: { device: { size: 3 }, timerTemplate: wallSwitchTimers },
  }).read()
  // Opens the weekly timer and sets channel 2 to off without saving, so each caller starts with a
  // changed draft.
  const openEditor = async () => {
    const list = await openPage('NewTimerListScreen', { thing: far.thing })
    return (await list.press(/^\d\d:\d\d,/)).press('Channel 2, Off')
  }
  const pages = await openEditor()
  await pages.header('headerLeft')
  expect([pages.name, dialogs.length]).toEqual(['NewTimerListScreen', 1])
  // Switching the timer off and on in the list writes it again from the list's own object. If the
  // editor had changed that object, "off" would now reach the device instead of the stored "on".
  for (const isOn of [false, true]) {
    await act(async () => void fireEvent.click(pages.view.getByRole('switch', { checked: !isOn })))
    await pages.view.findByRole('switch', { checked: isOn })
  }
  expect(far.timers).toMatchObject([{ mId: 'on', do: before }])

  // Channel 2 was the timer's sole action, so "No change" leaves nothing to do and the save is
  // refused. The three requests come from the switching above.
  const editor = await (await openEditor()).press('Channel 2, No change')
  await editor.header()
  expect([dialogs.at(-1), far.sent.length]).toEqual(['Choose an action first', 3])
  // An action for channel 3, which is outlet 2, makes the timer valid again. Channel 2 is gone
  // from the saved record.
  await (await editor.press('Channel 3, Off')).header()
  expect(far.timers).toMatchObject([{ do: { switches: [channel(2, 'off')] } }])
})

// 9 March is a Saturday, four days after the pretend today. At 19:00 the timer could still run
// today, so an editor that looked for the next such hour would lose the date.
it('shows the date of a single timer, and keeps it when the time is changed', async () => {
  const at = dayjs('2024-03-09T18:00:00')
  const far = new FarDevice({ timers: [singleTimer('saturday', 0, { at: at.toISOString() })] }).read()
  const pages = await (await openPage('TimerListScreen', { thing: far.thing })).press(/^18:00/)
  expect(pages.view.getByText(/^Once · Sat/)).toBeTruthy()
  const hours = pages.view.getByRole('slider', { name: 'Hours' })
  for (const type of ['keyDown', 'keyUp'] as const) fireEvent[type](hours, { key: 'ArrowUp' })
  await pages.header()
  const moved = dayjs(far.timers[0]!['at'])
  expect([moved.isSame(at, 'day'), moved.hour()]).toEqual([true, 19])
})

it('a countdown begins with its whole length when it is switched on again', async () => {
  const countdown = singleTimer('a', 300, { tessaly_timer_type: 'delay', period: 30, enabled: 0 })
  const far = new FarDevice({ disabled: [countdown] }).read()
  await (await openPage('TimerListScreen', { thing: far.thing, delay: true })).press('30 min')
  // The stored end is ignored and counted anew from the period: 30 minutes after 09:15:30 is
  // 09:45:30. The exact comparison relies on the clock of the hook.
  expect(Date.parse(far.timers[0]!['at']) - Date.now()).toBe(30 * 60_000)
})

// The proposal is the opposite of the channel's present state: channel 0 is on, so "off" is
// proposed; channel 1 is off, so "on".
it('proposes a new action when the channel is changed, until the user has chosen one', async () => {
  const { thing } = new FarDevice({
    protocol: { indexOnSwitches: () => [true, false], isOn: () => true },
    template: {
      device: { size: 2 },
      timerTemplate: { ...channelTimers, outletAble: true, operation: channelTimers.startOperation },
    },
  }).read()
  const timer = new TimingTimer(thing)
  proposeAction(thing, timer)
  const params = { timer, deviceEntity: thing, title: '', defaultTimeObj: new DateTimeInfo() }
  const draft = new TimerDraft(params, true)
  // Looks up `timer.operation` at each call, so it also sees an operation that the draft has put
  // in place of the former one.
  const readAction = () => timer.operation!.toTimerDo(timer.operation)
  expect(readAction()).toEqual({ switch: 'off', outlet: 0 })
  draft.setOutlet(1)
  expect(readAction()).toEqual({ switch: 'on', outlet: 1 })
  // Stands for the user's own choice, which replaces the proposed "on" of channel 1. The next
  // change of channel has to keep it.
  timer.operation!.turnOff!(timer.operation)
  draft.setOutlet(0)
  expect(readAction()).toEqual({ switch: 'off', outlet: 0 })
})

// Both of the two channels are locked, which leaves none to choose. Adding is refused on either
// list, with the same explanation.
it('offers no timer if all channels exclude each other', async () => {
  const { thing } = new FarDevice({
    protocol: { lockObject: { hasLockedChannels: [0, 1] } },
    template: { device: { size: 2 } },
  }).read()
  for (const route of ['TimerListScreen', 'DurationTimerListScreen'])
    expect((await (await openPage(route, { thing })).press('Add')).name).toBe(route)
  expect(new Set(toasts)).toEqual(new Set(['Timers don’t work for channels that can’t be on at the same time.']))
})

it('explains why some channels are missing in a timer’s editor', async () => {
  // Channels 1 and 2 of three are locked, so just index 0 remains. It is labelled "Channel 1"; the
  // label "Channel 2" must be missing.
  const { thing } = new FarDevice({
    timers: [weeklyTimer('on', { do: { switches: [{ outlet: 0, switch: 'on' }] } })],
    protocol: { lockObject: { hasLockedChannels: [1, 2] } },
    template: { device: { size: 3 }, timerTemplate: wallSwitchTimers },
  }).read()
  const { view } = await (await openPage('NewTimerListScreen', { thing })).press(/^\d\d:\d\d,/)
  expect(view.getByText('Timers don’t work for channels that can’t be on at the same time.')).toBeTruthy()
  expect([view.queryByText('Channel 1'), view.queryByText('Channel 2')].map(Boolean)).toEqual([true, false])
})

it('a timer of a wall switch with one key doesn’t name the key, and may be for its light alone', async () => {
  // The template has size 3 but counts one channel. The row therefore reads as the time followed
  // directly by "Off", and the editor says "Action" where others name a channel.
  const { thing } = new FarDevice({
    timers: [weeklyTimer('on', { do: { switches: [{ outlet: 0, switch: 'off' }] } })],
    template: { device: { size: 3, countChannels: () => 1 }, timerTemplate: wallSwitchTimers },
  }).read()
  const pages = await openPage('NewTimerListScreen', { thing })
  await pages.press(/^\d\d:\d\d, Off/)
  expect(pages.view.getByRole('radio', { name: 'Action, No change' })).toBeTruthy()
})

it('blames the connection, not the device, if a request to the cloud has failed', async () => {
  const far = new FarDevice({ timers: [weeklyTimer('on')] }).read()
  const pages = await openPage('TimerListScreen', { thing: far.thing })
  // This is a plain assignment, which restoring the mocks doesn't undo; hence the deletion when
  // the test has finished.
  HttpErrorCodes.ports.showToast = (text) => toasts.push(text)
  onTestFinished(() => void delete HttpErrorCodes.ports.showToast)
  // An answer that can't be parsed and an error from the cloud itself must give the same advice.
  // Each failure is queued for one click.
  for (const failure of [new SyntaxError('a page to sign in'), { error: 5000 }]) {
    vi.mocked(ThingHttp.getSingleThing).mockRejectedValueOnce(failure)
    await act(async () => void fireEvent.click(pages.view.getByRole('switch')))
  }
  far.tags = [4000] // the tag that should have taken it
  await act(async () => void fireEvent.click(pages.view.getByRole('switch')))
  const text = 'That didn’t work. Check your connection and try again.'
  // Three failed tries give three equal messages, and the timer is still on the device: a failed
  // move may not lose it.
  expect([toasts, far.ids.device]).toEqual([[text, text, text], ['on']])
})

/** A stored cycle that turns a channel on and off in turn. */
const cycle = (mId: string, outlet: number, more: Params = {}) =>
  weeklyTimer(mId, {
    type: 'duration',
    tessaly_timer_type: 'duration',
    at: '2024-03-05T06:30:00.000Z 90 30',
    startDo: { switch: 'on', outlet },
    endDo: { switch: 'off', outlet },
    ...more,
  })
/**
 * Gives outlets 0 to 3, labelled "Channel 1" to "Channel 4".
 */
const fourChannels = { device: { size: 4 }, listItemTemplate: {} }

// Outlets 0 and 2 have cycles, so the editor proposes outlet 1, shown as "Channel 2". The proposed
// start is the next minute, 09:16.
it('adds a cycle on a free channel, and explains when there is none', async () => {
  const far = new FarDevice({ timers: [cycle('a', 0), cycle('c', 2)], template: fourChannels }).read()
  const pages = await openPage('DurationTimerListScreen', { thing: far.thing })
  await pages.header()
  const { view } = pages
  for (const shown of ['30 min', `Today, ${dayjs().add(1, 'minute').format('HH:mm')}`, 'Channel 2'])
    expect(view.getByText(shown)).toBeTruthy()
  await pages.press('Type, Alternate two actions')
  await pages.press('Swap the two actions')
  await pages.header()
  expect(far.timers[2]).toMatchObject({ startDo: { switch: 'off', outlet: 1 }, endDo: { switch: 'on', outlet: 1 } })
  // After the start come the length of the whole cycle and that of its first action, in minutes:
  // 60 and 30 mean half an hour for each of the two actions.
  expect(far.timers[2]!['at']).toMatch(/Z 60 30$/)

  // Now each of the four outlets has a cycle. The page stays on the list and explains this instead
  // of opening an editor.
  far.timers = [0, 1, 2, 3].map((outlet) => cycle(`on ${outlet}`, outlet))
  const next = new FarDevice({ timers: far.timers, template: fourChannels }).read()
  const full = await (await openPage('DurationTimerListScreen', { thing: next.thing })).header()
  expect([full.name, toasts.at(-1)]).toEqual([
    'DurationTimerListScreen',
    'Every channel already has a cycle. Change or delete one of them.',
  ])
})

it('a guest without rights can read a cycle, or sees that there is none', async () => {
  const guest = { sharedBy: { authority: { updateTimers: false } } }
  // The same page serves both cases. The stored "90 30" repeats every 90 minutes, which is shown
  // as 1 h 30 min.
  for (const [timers, text] of [
    [[], 'No cycle'],
    [[cycle('a', 0)], 'Every 1 h 30 min'],
  ] as const) {
    const { thing } = new FarDevice({ ...guest, timers }).read()
    const { view } = await openPage('DurationDeviceTimerScreen', { thing })
    expect(view.getByText(text)).toBeTruthy()
    expect([view.queryByLabelText('Save'), view.queryByLabelText('Add')]).toEqual([null, null])
    // With no cycle there may be no switch at all, so the query must be one that accepts an empty
    // result.
    for (const control of view.queryAllByRole('switch')) expect(control.getAttribute('aria-disabled')).toBe('true')
  }
})

it('writes a changed cycle only to the device; one that was turned off moves from the device to its tag', async () => {
  const far = new FarDevice({ timers: [cycle('a', 0)] }).read()
  const { enableTimerList } = far.thing.timerData
  // Takes the last timer of the list at the moment of the call, so the second draft starts from
  // what the first one has saved.
  const draft = () => new CycleDraft(far.thing, { timer: enableTimerList.at(-1) as DurationTimer })
  const navigation = { goBack: vi.fn() } as unknown as ScreenNavigation

  const first = draft()
  // "90 30" is read as 30 minutes for the first action and the remaining 60 for the second. After
  // the swap the first action lasts 60, so "90 60" is written and the total is unchanged.
  expect([first.startSpan, first.endSpan]).toEqual([30, 60])
  first.swapActions()
  await first.save(navigation)
  expect(far.timers).toMatchObject([{ at: '2024-03-05T06:30:00.000Z 90 60', startDo: { switch: 'off' } }])
  expect(far.sent.map(({ to }) => to)).toEqual(['device'])

  const second = draft()
  second.enabled = 0
  // A span of zero is refused before anything is sent: the count of requests stays at 1 and the
  // page isn't closed.
  second.endSpan = 0
  await second.save(navigation)
  expect([dialogs, far.sent.length]).toEqual([['The time can’t be zero'], 1])
  // 1500 minutes, more than a day, is accepted. As the cycle is now off, saving takes two more
  // requests and its id moves from the device to the tag.
  second.endSpan = 1500
  await second.save(navigation)
  expect([far.ids, far.sent.length]).toEqual([{ device: [], tag: ['a'] }, 3])
  // Once for each successful save; the refused one in between doesn't count.
  expect(navigation.goBack).toHaveBeenCalledTimes(2)
})

it('keeps an unchanged start, and accepts the present minute as the time of a fault', async () => {
  // Opens the page with a date and confirms it untouched. The result is undefined if the page
  // closes without reporting a start.
  const chooseStart = async (date: Date, more: Params) => {
    const picked = vi.fn()
    await (await openPage('DurationTimerStartTimerScreen', { date, _startTimeCallback: picked, ...more })).header()
    return picked.mock.calls[0]?.[0] as Date | undefined
  }
  const lastYear = dayjs().subtract(1, 'year').startOf('minute').toDate()
  // A start a year ago would fail the check for past times, but an unchanged one needs no check
  // and isn't reported.
  expect(await chooseStart(lastYear, { checkPastTime: true })).toBeUndefined()
  const submitSelectedBreakDownTime = vi.fn()
  await chooseStart(new Date(), { isBreakDownTime: true, submitSelectedBreakDownTime })
  // The page works in whole minutes: 09:15:30 is handed over as 09:15:00, in milliseconds. The
  // present minute thus counts as past and is accepted for a fault.
  expect(submitSelectedBreakDownTime).toHaveBeenCalledWith(dayjs().startOf('minute').valueOf())
})

it('when the user leaves the app, it remembers at which hour weekly timers run, to notice when the clocks have changed', async () => {
  const { timerData } = new FarDevice({ timers: [weeklyTimer('first', { at: '0 3 * * 1' })] }).read().thing
  // Has just the two members that this test needs. Its live part is undefined until the timers are
  // handed over below.
  const device = { deviceid: 'lamp', getLivePart: vi.fn() }
  vi.spyOn(ThingsStore, 'getDevices').mockReturnValue([device as unknown as Thing])
  const stop = timers.start!()
  // Waits until the started module has asked the device once, so that the timers given next are
  // first seen when the app goes to the background.
  await vi.waitFor(() => expect(device.getLivePart).toHaveBeenCalled())
  device.getLivePart.mockReturnValue(timerData)
  AppStateStore._appStateChange('background')
  await vi.waitFor(async () =>
    expect(await DataStorageUtils.get('timers_clock')).toMatchObject({ timers: { lamp: {} } }),
  )
  // Ends what start() has begun, so that it doesn't run on after the test.
  stop()
})
