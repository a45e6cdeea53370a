/*
 * Renders cards and rows of the list with real protocols, presses their controls and checks what
 * is shown and sent. `OperatorUtils.handleWithVibrate` is mocked, so commands end there: with
 * `outcome.error` at 0 the mock writes the params into the protocol, as if the device had
 * confirmed them. `outcome`, `toast` and `send` are shared by the tests and set anew before each
 * one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import type { ScreenNavigation } from '../../core/module'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { aSwitch } from '../kits/aSwitch'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { SINGLE_CHANNEL_PROTOCOL } from '../kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { QXDeviceCard, QXDeviceCard2, StatusDeviceCard } from './cards'
import { MultipleChannelRowListComponent } from './channelRows'
import { getListItemHeightStyle } from './metrics'

/**
 * Has only `push`; a call of another navigation method would throw.
 */
const navigation = { push: vi.fn() } as unknown as ScreenNavigation
/**
 * Makes a device count as the user's own and as reached through the cloud.
 */
const own = { belongToCurrentUser: () => true, belongToHomeShared: () => false, groupThing: false, online: true }
function aLamp(fields: Params = {}): Thing {
  const { thing } = aSwitch(SINGLE_CHANNEL_PROTOCOL, 1, { switch: 'off' })
  // `fields` comes last and wins, so `aLamp({ online: false })` is offline in spite of `own`.
  return Object.assign(thing, own, fields)
}
/**
 * Throws if there is no such switch, so tests that expect none use `queryByRole` instead.
 */
const getSwitch = (name = 'Switch') => screen.getByRole('switch', { name })
/**
 * Reads the state given to screen readers, which is the confirmed one and not the one just asked
 * for.
 */
const isOn = () => getSwitch().getAttribute('aria-checked') === 'true'

let toast: ReturnType<typeof vi.spyOn>
let send: ReturnType<typeof vi.spyOn>
/**
 * Read at each command, so a test can change it between two presses.
 */
let outcome: { error: number }
beforeEach(() => {
  outcome = { error: 0 }
  toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  send = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockImplementation(async (thing, params) => {
    // A failed command leaves the state of the device as it was.
    if (outcome.error === 0) (thing as Thing).protocol.updateParams(params)
    return outcome
  })
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

/**
 * The async `act` lets the promises started by the press settle and the component render before
 * the test goes on.
 */
const press = (button: HTMLElement) => act(async () => void fireEvent.click(button))

it('a press on an offline device, which is shown as off, turns it on', async () => {
  const thing = aLamp({ online: false })
  // The stored state is on but the card shows off. The press must go by what is shown and send
  // "on", not the opposite of the stored value.
  thing.protocol.updateParams({ switch: 'on' })
  render(<QXDeviceCard thing={thing} navigation={navigation} toggleAble />)
  expect(isOn()).toBe(false)
  await press(getSwitch())
  expect(send.mock.lastCall![1]).toEqual({ switch: 'on' })
})

it('shows what the device has confirmed', async () => {
  const thing = aLamp()
  render(<QXDeviceCard thing={thing} navigation={navigation} toggleAble />)
  // Replaced by the promise's `done` when the command is sent, so the test decides when the device
  // answers.
  let answer = () => {}
  // Applies to the first press only; the second one meets the mock from `beforeEach` again.
  send.mockImplementationOnce(async (lamp: Thing, params: Params) => {
    await new Promise<void>((done) => (answer = done))
    lamp.protocol.updateParams(params)
    return { error: 0 }
  })
  await press(getSwitch())
  // The command is still open: the switch is busy, and its confirmed state is still off.
  expect([isOn(), getSwitch().getAttribute('aria-busy')]).toEqual([false, 'true'])
  await act(async () => answer())
  expect([isOn(), getSwitch().getAttribute('aria-busy'), screen.queryByText('On') !== null]).toEqual([
    true,
    'false',
    true,
  ])

  // Any number other than 0 makes the command fail.
  outcome = { error: 4711 }
  await press(getSwitch())
  expect(send.mock.lastCall![1]).toEqual({ switch: 'off' })
  // The lamp stays on, as "off" wasn't confirmed. The single toast is counted over the whole test,
  // so the successful press has shown none.
  expect([isOn(), toast.mock.calls.length]).toEqual([true, 1])
})

it('draws no state for a device whose state can’t be read', () => {
  const thing = aLamp()
  Object.assign(thing.protocol, {
    isOn() {
      throw new Error('no state')
    },
  })
  // An error that escaped from `isOn` would already fail the test here.
  render(<QXDeviceCard thing={thing} navigation={navigation} toggleAble />)
  expect([screen.queryByRole('switch'), screen.queryByText('Off')]).toEqual([null, null])
})

it.each([
  ['the cloud', {}, true],
  ['the local network alone', { online: false, mdns: true }, true],
  ['Bluetooth alone', { online: false, bleControl: true }, true],
  ['nothing', { online: false }, false],
])('a device reached by %s', (_, fields, isReached) => {
  const thing = aLamp(fields)
  // Stored as on in all four cases, so a switch shown as off can only come from the device being
  // out of reach.
  thing.protocol.updateParams({ switch: 'on' })
  render(<QXDeviceCard thing={thing} navigation={navigation} toggleAble />)
  expect([isOn(), screen.queryByText('Offline') === null]).toEqual([isReached, isReached])
})

it.each([
  ['has no state to show', { isStateless: true }],
  ['doesn’t want one now', { showToggleIcon: () => false }],
])('a card has no switch if its device %s', (_, props) => {
  render(<QXDeviceCard thing={aLamp()} navigation={navigation} toggleAble {...props} />)
  expect(screen.queryByRole('switch')).toBeNull()
})

it('a device that never reports its state has a button in place of a switch', async () => {
  const thing = aLamp()
  // Defines the property on the object itself, which works even where the class has only a getter
  // and an assignment would fail.
  Object.defineProperty(thing.protocol, 'advertising', { value: true })
  render(<QXDeviceCard thing={thing} navigation={navigation} toggleAble />)
  expect([screen.queryByRole('switch'), screen.queryByText('Off')]).toEqual([null, null])
  await press(screen.getByRole('button', { name: 'Switch' }))
  expect(send).toHaveBeenCalledTimes(1)
})

it('a device with a fault can’t be switched', async () => {
  const thing = aLamp()
  Object.assign(thing.protocol, { isError: true })
  render(<StatusDeviceCard thing={thing} navigation={navigation} toggleAble getStatusText={() => 'Blocked'} />)
  // The switch is still drawn and takes the press; the command must be stopped before it is sent.
  await press(getSwitch())
  expect(send).not.toHaveBeenCalled()
  expect(screen.getByText('Blocked')).toBeTruthy()
})

it('a card that needs the cloud says “Offline” for a device that is only reached locally', () => {
  const props = { navigation, renderOffLineComponent: true, bottomDesComponent: () => <i>24 °C</i> }
  // The table above counts `mdns` alone as reached; here `renderOffLineComponent` makes the same
  // device show as offline, without its bottom text.
  render(<QXDeviceCard2 thing={aLamp({ online: false, mdns: true })} {...props} />)
  expect([screen.queryByText('Offline') !== null, screen.queryByText('24 °C')]).toEqual([true, null])
})

it('each channel has a button, and each press on it counts', async () => {
  const { thing } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 3, {
    switches: ['on', 'off', 'off'].map((word, outlet) => ({ outlet, switch: word })),
  })
  render(<MultipleChannelRowListComponent thing={Object.assign(thing, own)} navigation={navigation} />)
  const readStates = () => screen.getAllByRole('switch').map((one) => one.getAttribute('aria-checked'))
  // The label joins the name of the thing and that of the channel; "Fan" is outlet 1, the second
  // entry of `readStates`.
  const fan = getSwitch('Switch, Fan')
  await press(fan)
  expect(readStates()).toEqual(['true', 'true', 'false'])
  // Follows the first press directly, so two commands show that a quick second press isn't
  // dropped.
  await press(fan)
  expect(readStates()).toEqual(['true', 'false', 'false'])
  expect(send).toHaveBeenCalledTimes(2)
})

// Without a list type the size decides: 1 gives one line, 4 two, 5 three, and 0 or no size two. A
// known type beats the size, as with 6 and `oneLine`; an unknown one gives two lines even for size
// 1.
it.each([
  [1, undefined, 'one'],
  [4, undefined, 'two'],
  [5, undefined, 'three'],
  [0, undefined, 'two'],
  [undefined, undefined, 'two'],
  [1, 'twoLine', 'two'],
  [1, 'whatever', 'two'],
  [6, 'oneLine', 'one'],
])('a row of %s channels, as %s, has %s lines', (size, listType, lines) => {
  // The expected heights come from the function itself, called with each named type, so the test
  // depends on no measures.
  const [one, two, three] = ['oneLine', 'twoLine', 'threeLine'].map(
    (name) => getListItemHeightStyle({ thing: {} as Thing, listType: name }).height,
  )
  const thing = { template: { device: { size } } } as Thing
  expect(getListItemHeightStyle({ thing, listType }).height).toBe({ one, two, three }[lines])
})
