/*
 * Tests the pages for wall switches, fades, excluding channels and "Do not disturb", along with
 * two pieces of `operationRows`. `aHome` builds the devices and hands back `things` and, where a
 * test reads it, `sent`, the list of commands to compare. Tests that need a certain answer, or
 * look at the sending call itself, put a spy on `RequestQueueOperator` or `OperatorUtils` instead.
 * A page is opened with `open`, used through `press` or a direct click, and saved with the
 * returned `save`. The spies sit on shared objects, so the hook after each test takes them off
 * again.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import lightTypes from '../../../families/lights/templates'
import switchTypes from '../../../families/switches/templates'
import { aHome } from '../../../things/kits/aHome'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import DeviceInnerLockListScreen from '../lock/DeviceInnerLockListScreen'
import LockSelectOutletScreen from '../lock/LockSelectOutletScreen'
import DevicePersonaliseScreen from '../../../families/switches/wallSwitch/DevicePersonaliseScreen'
import DetachRelayScreen from './DetachRelayScreen'
import { operationRows, startPairingMode } from './operationRows'
import SwitchGradientScreen from './SwitchGradientScreen'
import TriggerModeScreen from './TriggerModeScreen'

const insets = { top: 0, bottom: 0, left: 0, right: 0 }
/** Opens a page; `save` presses the button of its header. */
async function open(Screen: ComponentType<any>, params: object) {
  // Stands in for the navigator: `setOptions` records the header that the page asks for, which
  // `save` needs, and `goBack` shows whether the page has closed itself.
  const navigation = { setOptions: vi.fn(), push: vi.fn(), pop: vi.fn(), goBack: vi.fn(), isFocused: () => true }
  // The async form of `act` lets promises that settle at once finish, with their state changes,
  // before the test looks at the page.
  await act(async () => {
    render(
      <SafeAreaInsetsContext value={insets}>
        <Screen navigation={navigation} route={{ params }} />
      </SafeAreaInsetsContext>,
    )
  })
  // No header is drawn here, so the button comes from the options that the page set last; an
  // earlier header could hold handlers from an older state. It is rendered apart and removed after
  // the click, or queries such as `getByRole` would find it too.
  const save = async () => {
    const { container, unmount } = render(navigation.setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
    unmount()
  }
  return { navigation, save }
}
/**
 * A text has to match the whole accessible name or its part before a comma: "Each press" finds
 * "Each press, …" but not "Each presses". The text becomes a pattern unescaped, so names with
 * special characters are passed as a RegExp.
 */
const press = (name: string | RegExp, role = 'button') =>
  act(
    async () =>
      void fireEvent.click(
        screen.getByRole(role, { name: typeof name === 'string' ? new RegExp(`^${name}(, |$)`) : name }),
      ),
  )

/** Gives a device a timer for its first channel. Returns a list to which each deletion is added. */
function withTimer({ timerData }: Thing): string[] {
  const deleted: string[] = []
  // The timer belongs to channel 0 and has just the two methods given here; the cast hides the
  // rest from the type check.
  timerData.enableTimerList = [{ getOutletIndexs: () => [0], toJson: () => ({}) } as never]
  // `push` returns the new length, which is at least 1, so one expression notes the deletion and
  // answers true for success. The noted word tells which of the two methods was called.
  vi.spyOn(timerData, 'clearTimers').mockImplementation(async () => Boolean(deleted.push('all')))
  vi.spyOn(timerData, 'clearTimersByOutlets').mockImplementation(async () => Boolean(deleted.push('locked')))
  return deleted
}

/** The command that turns these channels off. */
const createOffCommand = (...outlets: number[]) => ({ switches: outlets.map((outlet) => ({ outlet, switch: 'off' })) })

let toasts: unknown[]
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
})
// Runs after a failed test as well, so fake timers or a replaced request can't reach the next one.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

describe('channels that exclude each other', () => {
  // A group that is off and holds channels 2 and 3. `colour` is a field the app doesn't use; it
  // must come back unchanged whenever the list is written.
  const known = { enabled: false, outlets: [2, 3], colour: 'red' }
  const aSwitch = () => aHome(switchTypes, { uiid: 4, params: { locks: [known] } })

  it('a new group needs two free channels, and their timers are deleted', async () => {
    const { things, sent } = aSwitch()
    const deleted = withTimer(things[0]!)
    // The first question is answered with no and later ones with yes, so the same page can be
    // saved twice.
    const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValueOnce(false).mockResolvedValue(true)
    const { navigation, save } = await open(LockSelectOutletScreen, { deviceid: things[0]!.deviceid })
    const boxes = screen.getAllByRole('checkbox')
    // Channels 2 and 3 belong to a group already, even though it is off, which leaves 0 and 1 to
    // choose from.
    expect(boxes).toHaveLength(2)
    await act(async () => void fireEvent.click(boxes[0]!))
    await save()
    // With one channel ticked, saving neither asks nor sends.
    expect([ask.mock.calls.length, sent]).toEqual([0, []])
    await act(async () => void fireEvent.click(boxes[1]!))
    await save() // the user cancels the question
    expect([sent, deleted]).toEqual([[], []])
    await save()
    // Deleting timers and sending go on after the click, hence the waiting. Just the timers of the
    // chosen channels go, and the page closes once.
    await vi.waitFor(() => expect([deleted, navigation.goBack.mock.calls.length]).toEqual([['locked'], 1]))
    // Channel 1 is turned off before the lock is sent, so that the pair isn't on together when it
    // starts to exclude. The list is written whole, with the known group first and the new one
    // behind it.
    expect(sent).toEqual([createOffCommand(1), { locks: [known, { enabled: true, outlets: [0, 1] }] }])
  })

  it('a group is turned on and off, and its unknown fields stay', async () => {
    const { things, sent } = aSwitch()
    await open(DeviceInnerLockListScreen, { deviceid: things[0]!.deviceid })
    await press(/·/, 'switch')
    // Of channels 2 and 3 the second is turned off first; then the same group follows with
    // `enabled` changed and `colour` kept.
    await vi.waitFor(() => expect(sent).toEqual([createOffCommand(3), { locks: [{ ...known, enabled: true }] }]))
    // With the group on, channels 0 and 1 are the ones outside any lock.
    expect(things[0]!.getUnlockOutlet()).toEqual([0, 1])
  })
})

describe('the wired switch', () => {
  const aRelay = (swMode?: number | string) => aHome(switchTypes, { uiid: 141, params: { swMode, relaySeparation: 0 } })

  // Each case gives the marked choice, the stored `swMode`, the choice to press and the number
  // sent. The text '2' has to count like the number 2. In the second case the marked choice itself
  // is pressed, and 3 is still sent because the device has no value yet.
  it.each([
    ['Each flip', '2', 'Follows the switch', 1], // as another client has stored it
    ['Each press', undefined, 'Each press', 3], // marked, but never reported
  ])('how it switches is chosen with one press: %s, %s', async (marked, swMode, choice, next) => {
    const { things, sent } = aRelay(swMode)
    const { navigation } = await open(TriggerModeScreen, { thing: things[0] })
    expect(screen.getByRole('radio', { name: new RegExp(`^${marked}`) }).getAttribute('aria-checked')).toBe('true')
    await press(choice, 'radio')
    // One command and one step back, without `save`.
    expect([sent, navigation.goBack.mock.calls.length]).toEqual([[{ swMode: next }], 1])
  })

  it('it is separated from the relay only with "Save"', async () => {
    const { things, sent } = aRelay()
    const { save } = await open(DetachRelayScreen, { thing: things[0] })
    await press('Wall switch only starts scenes', 'switch')
    // The switch changes just the draft; the command waits for the header's button.
    expect(sent).toEqual([])
    await save()
    expect(sent).toEqual([{ relaySeparation: 1 }])
  })
})

it('a fade changes by tenths of a second, and the other one stays as it was', async () => {
  // 1001 is no multiple of 100, so it would show if saving rounded the fade that the user hasn't
  // touched.
  const { things } = aHome(lightTypes, { uiid: 7009, params: { slowlyLit: 1500, slowlyDimmed: 1001 } })
  const send = vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 4711 }) // which keeps the page open
  const { save } = await open(SwitchGradientScreen, { thing: things[0] })
  // The first "more" button belongs to `slowlyLit`; one click adds 100 ms, from 1500 to 1600.
  await act(async () => void fireEvent.click(screen.getAllByRole('button', { name: /more/i })[0]!))
  await save()
  expect(send.mock.lastCall![1]).toEqual({ slowlyLit: 1600, slowlyDimmed: 1001 })
  // The edited 1600 survives the update, while the untouched field follows the device to 3000. A
  // draft that copied both values on opening would send 1001 again.
  act(() => things[0]!.updateParams({ slowlyDimmed: 3000 })) // by another phone
  await save()
  expect(send.mock.lastCall![1]).toEqual({ slowlyLit: 1600, slowlyDimmed: 3000 })
})

it('the second step into pairing mode follows the end of the first by half a second', async () => {
  // Has to come before `startPairingMode`, whose timeout would otherwise run on the real clock.
  vi.useFakeTimers()
  const send = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  const thing = { protocol: { study: () => ({ step1: { a: 1 }, step2: { b: 2 } }) } }
  await startPairingMode(thing as unknown as Thing)
  // At 499 ms just the first step has been sent; one more millisecond reaches the pause of 500.
  await vi.advanceTimersByTimeAsync(499)
  expect(send.mock.calls.map(([, params]) => params)).toEqual([{ a: 1 }])
  await vi.advanceTimersByTimeAsync(1)
  expect(send.mock.lastCall![1]).toEqual({ b: 2 })
})

it('"All on" and "All off" can be hidden where a page has them', async () => {
  const locks = [{ enabled: true, outlets: [0, 1] }]
  const items = [{ uiid: 4 }, { uiid: 4, params: { locks } }, { uiid: 1 }, { uiid: 7022 }, { uiid: 211 }]
  const { when } = operationRows.find(({ label }) => label === 'HIDE_ALL_ON_OFF')!
  // The first two devices differ just in the enabled group of channels 0 and 1, which is enough to
  // take the row away.
  expect(aHome(switchTypes, ...items).things.map(when)).toEqual([true, false, false, false, true])
})

it.each([undefined, { from: '', to: '' }])(
  '“Do not disturb” also sends its hours if the switch has none: %o',
  async (doNotDisturbTime) => {
    const { things } = aHome(switchTypes, { uiid: 211, params: { doNotDisturbTime } })
    const send = vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 0 })
    await open(DevicePersonaliseScreen, { thing: things[0] })
    await press('Do not disturb', 'switch')
    await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
    // The order counts: the hours from 22:00 to 07:00 go first, then the command that turns the
    // setting on.
    expect(send.mock.calls.map(([, params]) => params)).toEqual([
      { doNotDisturbTime: { from: '22:00', to: '07:00' } },
      { doNotDisturb: 1 },
    ])
  },
)
