/*
 * Checks the pages, protocols and timer texts of washing machine, bed and vacuum robot. `aHome`
 * builds a home from the templates, and `openPage` shows a page for one of its things. Presses and
 * touches then go through the real page, and `sent` collects the commands that result. Reports of
 * a device are played by `updateParams`, after which the page or the protocol is read again.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, it, test, vi } from 'vitest'
import { Size } from '../../core/look/measures'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import type { Thing } from '../../things/model/Thing'
import { findOpenLayers } from '../../ui/overlays/layers'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import BedPage from './bed/page'
import { getRechargeStr, getVoiceStr } from './robot/choices'
import RobotPage from './robot/page'
import templates from './templates'
import { MIDEA_WASHING_MACHINE_PROTOCOL } from './washer/protocol'
import WasherPage from './washer/page'

/**
 * For tests that need only the thing and not the commands it sends.
 */
const aDevice = (uiid: number, params: object): Thing => aHome(templates, { uiid, params }).things[0]!

// "start" and "work" both read as washing, but only "start" offers a pause.
test.each([
  ['start', 'Washing', 'Time left', ['Pause', 'Delay start']],
  ['work', 'Washing', 'Time left', ['Start', 'Delay start']],
  ['pause', 'Paused', 'Time left', ['Start', 'Delay start']],
  ['order', 'Scheduled', 'Time left', ['Start', 'Delay start']],
  ['', 'Ready', 'Time left', ['Start', 'Delay start']],
])('the page of a washing machine in the state "%s"', (running_status, badge, caption, actions) => {
  // The remaining time is in minutes: 600 are shown as "10 h".
  openPage(WasherPage, aDevice(176, { power: 'on', running_status, remain_time: 600 }))
  expect(screen.getAllByText(badge).length).toBeGreaterThan(0)
  expect([screen.getByText(caption), screen.getByText('10 h')]).toHaveLength(2)
  const entries = screen.getByRole('toolbar').querySelectorAll('button')
  // The first button is left out; the others must come in this order.
  expect([...entries].slice(1).map((entry) => entry.getAttribute('aria-label'))).toEqual(actions)
})

it('a washing machine with a fault gets no commands', async () => {
  const { things, sent } = aHome(templates, { uiid: 176, params: { power: 'on', running_status: 'fault' } })
  openPage(WasherPage, things[0])
  // Emptied in place, as the home goes on writing to this same list.
  sent.length = 0 // the page has asked for live reports
  // Pressed one after the other, each within its own `act`, so that a command sent with a delay by
  // a promise would still be seen.
  for (const entry of screen.getByRole('toolbar').querySelectorAll('button'))
    await act(async () => void fireEvent.click(entry))
  expect(sent).toEqual([])
})

it('the buttons of a washing machine that is off keep their places, as a second press on “On/off” would start it', async () => {
  const { things, sent } = aHome(templates, { uiid: 176, params: { power: 'off', running_status: '' } })
  openPage(WasherPage, things[0])
  sent.length = 0 // the page has asked for live reports
  // Both buttons are still found by their names while the machine is off, but pressing them sends
  // nothing.
  for (const name of ['Start', 'Delay start'])
    await act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  expect(sent).toEqual([])
})

it('a press on a bed’s picture switches it off, and then its functions are disabled', async () => {
  const { things, sent } = aHome(templates, { uiid: 49, params: { switch: 'on' } })
  openPage(BedPage, things[0])
  const findMassage = () => screen.queryByRole('switch', { name: 'Massage' })
  expect(findMassage()).toBeTruthy()
  // The picture is a switch that bears the name of the device.
  await act(async () => void fireEvent.click(screen.getByRole('switch', { name: things[0]!.name })))
  expect(sent).toEqual([{ switch: 'off' }])
  // The device's own report. Only after it does the page count the bed as off.
  act(() => things[0]!.updateParams({ switch: 'off' }))
  // The tile stays visible with its text but can no longer be found as a switch.
  expect([findMassage(), screen.getByText('Massage')]).toEqual([null, expect.anything()])
})

it('a planned wash can only be cancelled, which takes two commands', async () => {
  const { things, sent } = aHome(templates, { uiid: 176, params: { power: 'on', running_status: 'delay' } })
  openPage(WasherPage, things[0])
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  sent.length = 0 // the page has asked for live reports
  // While a wash is planned, neither of these two may send anything.
  await press('On/off')
  await press('Start')
  expect(sent).toEqual([])
  await press('Cancel delay')
  // The second command may come later than the press, hence the wait. The order counts: first the
  // cancelling, then the cleared appointment.
  await vi.waitFor(() => expect(sent).toEqual([{ control: 'cancel' }, { appointment_time: 0, appointment: 'off' }]))
})

// The right is needed both for planning and for cancelling.
it.each([
  ['', 'Delay start'],
  ['delay', 'Cancel delay'],
])('a borrower without the right to change timers can’t plan a wash: %s', async (running_status, name) => {
  // `mockReset` forgets earlier calls, so the count below is that of this press.
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReset()
  const sharedBy = { apikey: 'owner', authority: { updateTimers: false } }
  const { things, sent } = aHome(templates, { uiid: 176, params: { power: 'on', running_status }, sharedBy })
  openPage(WasherPage, things[0])
  sent.length = 0 // the page has asked for live reports
  await act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  // No command, no open dialog to choose a time, and one message that tells why.
  expect([sent, findOpenLayers(), toast.mock.calls.length]).toEqual([[], [], 1])
})

it('a planned wash keeps its start, however late the page reads it', () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 3, 21, 30) })
  try {
    // 180 minutes from 21:30 make 00:30 on the next day. The start must be fixed when the value
    // arrives; computed on reading, it would move on with the clock.
    const thing = aDevice(176, { power: 'on', running_status: 'delay', appointment_time: 180 })
    const protocol = thing.protocol as unknown as MIDEA_WASHING_MACHINE_PROTOCOL
    vi.setSystemTime(new Date(2026, 4, 3, 22, 10))
    expect(protocol.runingTime).toEqual({ day: 'Tomorrow', time: '00:30' })
    // The same value in a reload is no new plan, so the start stays.
    protocol.adopt({ appointment_time: 180 }, thing) // the home is loaded again
    expect(protocol.runingTime.time).toBe('00:30')
    // A report from the device does count from now: 22:10 and 180 minutes make 01:10.
    protocol.updateParams({ appointment_time: 180 }) // planned anew
    expect(protocol.runingTime.time).toBe('01:10')
  } finally {
    vi.useRealTimers()
  }
})

it('the ring of a washing machine’s door begins empty with each wash, also after one that was stopped early', () => {
  // The first remaining time of a wash is taken as its whole length, against which the ring is
  // drawn.
  const thing = aDevice(176, { power: 'on', running_status: 'start', remain_time: 90 })
  const getWhole = () => (thing.protocol as unknown as MIDEA_WASHING_MACHINE_PROTOCOL).wholeTime
  thing.updateParams({ remain_time: 40 })
  // The whole stays at 90 while the rest falls to 40.
  expect(getWhole()).toBe(90)
  // Leaving the running state ends the wash. If 90 were kept, the next one with 30 minutes would
  // begin with a ring that is two thirds full.
  thing.updateParams({ running_status: 'standby' })
  thing.updateParams({ running_status: 'start', remain_time: 30 })
  expect(getWhole()).toBe(30)
})

it('a running programme isn’t ended by a touch on the time that is left', async () => {
  const { things, sent } = aHome(templates, { uiid: 176, params: { power: 'on', running_status: 'work' } })
  openPage(WasherPage, things[0])
  // A pattern, as the label of the drum may hold more than the name.
  const findDrum = () => screen.queryByRole('switch', { name: new RegExp(things[0]!.name) })
  // During a programme the drum is no switch at all, so a touch has nothing to trigger.
  expect(findDrum()).toBeNull()
  // Without a running programme the drum switches the power again.
  act(() => things[0]!.updateParams({ running_status: '' }))
  sent.length = 0
  await act(async () => void fireEvent.click(findDrum()!))
  expect(sent).toEqual([{ power: 'off' }])
})

it('a robot drives once a thumb has stayed on the pad, not when the page is scrolled there', async () => {
  // Whether a touch is a hold, a tap or a scroll depends on its duration, so the test moves the
  // clock itself.
  vi.useFakeTimers()
  try {
    const { things, sent } = aHome(templates, { uiid: 55, params: { switch: 'on' } })
    openPage(RobotPage, things[0])
    const pad = screen.getByRole('slider', { name: 'Steer' })
    // A point at the top of the pad, halfway across, which means forward.
    const [x, top] = [Size(210), Size(40)]
    const touch = (how: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', y = top) => {
      const finger = { identifier: 0, clientX: x, clientY: y, pageX: x, pageY: y }
      // A finger that has left is listed in `changedTouches` but no longer in `touches`.
      const isOver = how === 'touchEnd' || how === 'touchCancel'
      act(() => void fireEvent[how](pad, { changedTouches: [finger], touches: isOver ? [] : [finger] }))
    }
    // The async form also lets promises run between the timers.
    const wait = (time: number) => act(async () => void (await vi.advanceTimersByTimeAsync(time)))
    touch('touchStart')
    await wait(60)
    touch('touchMove', top + 30)
    await wait(60)
    // The page takes over the touch for scrolling after 120 ms, and even a second later nothing
    // may have been sent.
    touch('touchCancel', top + 30)
    await wait(1000)
    expect(sent).toEqual([])

    touch('touchStart')
    // Long enough for a hold, so driving begins while the thumb is still down.
    await wait(150)
    expect(sent).toEqual([{ direction: 'forward' }])
    // The middle means no direction. Moving there and letting go give one "stop" together, not
    // two.
    touch('touchMove', Size(210)) // its middle
    await wait(500)
    touch('touchEnd')
    touch('touchStart')
    // A tap is too short for the hold, so its "forward" comes on release and its "stop" follows by
    // a timer within 300 ms.
    touch('touchEnd') // a tap drives a little
    expect(sent.map(({ direction }) => direction)).toEqual(['forward', 'stop', 'forward'])
    await wait(300)
    expect(sent.map(({ direction }) => direction)).toEqual(['forward', 'stop', 'forward', 'stop'])
  } finally {
    vi.useRealTimers()
  }
})

it('a robot with an unknown fault shows its state; its settings have words', () => {
  // Fault 10 has no text, so no alert may appear and the state is shown as usual.
  openPage(RobotPage, aDevice(55, { switch: 'on', status: 1, errorStatus: 10, mode: 2 }))
  expect(screen.getByText('Cleaning')).toBeTruthy()
  expect(screen.queryByRole('alert')).toBeNull()
  // Numbers outside the known choices still get words: 9 reads like 0, and voice 7 is "Normal".
  expect([getVoiceStr(7), ...[0, 1, 2, 9].map(getRechargeStr)]).toEqual([
    'Normal',
    '1 h 40 min',
    '30 min',
    '1 h 10 min',
    '1 h 40 min',
  ])
})

test('the timers of a vacuum robot and of a bed use their own words, such as “Return to dock”', () => {
  // Calls the template's function directly. The second argument is left undefined, so these
  // descriptions must manage without it.
  const describe = (uiid: number, action: object) =>
    aDevice(uiid, {}).template.timerTemplate!.listItemDescription!(action, undefined as never)
  expect([
    describe(55, { switch: 'on' }),
    describe(55, { switch: 'off' }),
    describe(49, { switch: 'on' }),
    aDevice(49, {}).template.timerTemplate!.operation!(undefined, undefined as never).isOn,
  ]).toEqual(['Automatic', 'Return to dock', 'On', false])
})
