import { act, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { MDNSManager } from '../../../connectivity/lan/MDNSManager'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { registerModules } from '../../../core/registry'
import lightTypes from '../../../families/lights/templates'
import switchTypes from '../../../families/switches/templates'
import { aHome } from '../../../things/kits/aHome'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil, type WarnDialogOptions } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import DeviceInnerLockListScreen from '../lock/DeviceInnerLockListScreen'
import LockSelectOutletScreen from '../lock/LockSelectOutletScreen'
import DevicePersonaliseScreen from '../../../families/switches/wallSwitch/DevicePersonaliseScreen'
import DetachRelayScreen from './DetachRelayScreen'
import { operationRows, startPairingMode } from './operationRows'
import StrokeCalibrationScreen from './StrokeCalibrationScreen'
import SwitchGradientScreen from './SwitchGradientScreen'
import TriggerModeScreen from './TriggerModeScreen'
import { askToLeaveMotor, readSettings, saveWorkMode } from './workMode'
import W68TWorkModeSelectScreen from './W68TWorkModeSelectScreen'
import WorkModeSelectScreen from './WorkModeSelectScreen'

vi.mock('../../../things/split/changeSplit', async (load) => ({
  ...(await load<object>()),
  clearMutiChannelSeparate: vi.fn(), // asks the cloud
}))

const insets = { top: 0, bottom: 0, left: 0, right: 0 }
/** Opens a page; `save` presses the button of its header. */
async function open(Screen: ComponentType<any>, params: object) {
  const navigation = { setOptions: vi.fn(), push: vi.fn(), pop: vi.fn(), goBack: vi.fn(), isFocused: () => true }
  await act(async () => {
    render(
      <SafeAreaInsetsContext value={insets}>
        <Screen navigation={navigation} route={{ params }} />
      </SafeAreaInsetsContext>,
    )
  })
  const save = async () => {
    const { container, unmount } = render(navigation.setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
    unmount()
  }
  return { navigation, save }
}
const press = (name: string | RegExp, role = 'button') =>
  act(
    async () =>
      void fireEvent.click(
        screen.getByRole(role, { name: typeof name === 'string' ? new RegExp(`^${name}(, |$)`) : name }),
      ),
  )

/** Gives a device a timer for its first channel, and tells which were deleted. */
function withTimer({ timerData }: Thing): string[] {
  const deleted: string[] = []
  timerData.enableTimerList = [{ getOutletIndexs: () => [0], toJson: () => ({}) } as never]
  vi.spyOn(timerData, 'clearTimers').mockImplementation(async () => Boolean(deleted.push('all')))
  vi.spyOn(timerData, 'clearTimersByOutlets').mockImplementation(async () => Boolean(deleted.push('locked')))
  return deleted
}

const offs = (...outlets: number[]) => ({ switches: outlets.map((outlet) => ({ outlet, switch: 'off' })) })

let toasts: unknown[]
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
  vi.spyOn(MDNSManager.getInstance(), 'getMdnsDataNow').mockResolvedValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

describe('channels that exclude each other', () => {
  const known = { enabled: false, outlets: [2, 3], colour: 'red' }
  const aSwitch = () => aHome(switchTypes, { uiid: 4, params: { locks: [known] } })

  it('a new group takes free channels, two at least, and costs them their timers', async () => {
    const { things, sent } = aSwitch()
    const deleted = withTimer(things[0]!)
    const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValueOnce(false).mockResolvedValue(true)
    const { navigation, save } = await open(LockSelectOutletScreen, { deviceid: things[0]!.deviceid })
    const boxes = screen.getAllByRole('checkbox')
    expect(boxes).toHaveLength(2)
    await act(async () => void fireEvent.click(boxes[0]!))
    await save()
    expect([ask.mock.calls.length, sent]).toEqual([0, []])
    await act(async () => void fireEvent.click(boxes[1]!))
    await save() // and thinks better of it
    expect([sent, deleted]).toEqual([[], []])
    await save()
    await vi.waitFor(() => expect([deleted, navigation.goBack.mock.calls.length]).toEqual([['locked'], 1]))
    expect(sent).toEqual([offs(1), { locks: [known, { enabled: true, outlets: [0, 1] }] }])
  })

  it('goes on and off whole, with what the app cannot read', async () => {
    const { things, sent } = aSwitch()
    await open(DeviceInnerLockListScreen, { deviceid: things[0]!.deviceid })
    await press(/·/, 'switch')
    await vi.waitFor(() => expect(sent).toEqual([offs(3), { locks: [{ ...known, enabled: true }] }]))
    expect(things[0]!.getUnlockOutlet()).toEqual([0, 1])
  })
})

describe('the wired switch', () => {
  const aRelay = () => aHome(switchTypes, { uiid: 141, params: { swMode: 2, relaySeparation: 0 } })

  it('is chosen with one press', async () => {
    const { things, sent } = aRelay()
    const { navigation } = await open(TriggerModeScreen, { thing: things[0] })
    expect(screen.getByRole('radio', { name: /^Each flip/ }).getAttribute('aria-checked')).toBe('true')
    await press('Follows the switch', 'radio')
    expect([sent, navigation.goBack.mock.calls.length]).toEqual([[{ swMode: 1 }], 1])
  })

  it('is parted from the relay by "Save" alone', async () => {
    const { things, sent } = aRelay()
    const { save } = await open(DetachRelayScreen, { thing: things[0] })
    await press('Wall switch only starts scenes', 'switch')
    expect(sent).toEqual([])
    await save()
    expect(sent).toEqual([{ relaySeparation: 1 }])
  })
})

describe('what a relay drives', () => {
  const aRelay = (params = {}) => aHome(switchTypes, { uiid: 126, params: { workMode: 2, motorSwMode: 1, ...params } })
  const change = (thing: Thing, mode: number, motor = {}) => {
    const settings = readSettings(thing)
    const onSaved = vi.fn()
    return saveWorkMode({ thing, mode, settings: { ...settings, motor: { ...settings.motor, ...motor } }, onSaved })
  }

  it('other work ends its timers, another wall switch does not', async () => {
    const { things, sent } = aRelay()
    const deleted = withTimer(things[0]!)
    await change(things[0]!, 2, { motorSwMode: 3 })
    expect(sent).toEqual([{ workMode: 2, motorSwMode: 3, outputReverse: 0, motorSwReverse: 0 }])
    expect(deleted).toEqual([])
    await change(things[0]!, 1)
    expect(sent.slice(1)).toEqual([offs(0, 1), expect.any(Object)])
    expect(sent[2]).toEqual({ workMode: 1, swMode_00: 2, swMode_01: 2, swReverse_00: 0, swReverse_01: 0 })
    expect(deleted).toEqual(['all'])
  })

  it('keeps its work as long as timers of it are left', async () => {
    const { things, sent } = aRelay()
    vi.spyOn(things[0]!.timerData, 'clearTimers').mockResolvedValue(false)
    await change(things[0]!, 1)
    expect(sent).toEqual([offs(0, 1)])
  })

  it('keeps its work as long as something else would go on switching it', async () => {
    const { things, sent } = aRelay({ workMode: 1 })
    const deleted = withTimer(things[0]!)
    let [isAgreed, hasEnded] = [true, false]
    const end = vi.fn(async () => hasEnded)
    const otherWork = [async () => end, async () => (isAgreed ? end : undefined)]
    registerModules([{ name: 'rules', screens: {}, adds: { otherWork } }])
    await change(things[0]!, 2)
    expect([sent, deleted, end.mock.calls.length]).toEqual([[offs(0, 1)], [], 1])
    isAgreed = false // to the last question: nothing is done of what was agreed to before
    await change(things[0]!, 2)
    expect([sent.length, deleted, end.mock.calls.length]).toEqual([1, [], 1])
    isAgreed = true
    hasEnded = true
    await change(things[0]!, 2)
    expect(deleted).toEqual(['all'])
  })

  it('as a motor it stands still when the power returns', async () => {
    const configure = [0, 1].map((outlet) => ({ outlet, startup: 'on' }))
    const { things, sent } = aRelay({ workMode: 3, configure })
    withTimer(things[0]!)
    await change(things[0]!, 2)
    expect(sent[1]).toEqual({ configure: configure.map((channel) => ({ ...channel, startup: 'off' })) })
    expect(sent[2]).toMatchObject({ workMode: 2 })
  })

  it.each<[string, number, ComponentType<any>, string, number]>([
    ['relay', 126, WorkModeSelectScreen, 'Two switches', 3],
    ['wall switch', 211, W68TWorkModeSelectScreen, 'Two separate devices', 0],
  ])('a %s asks for the word also when another phone made it a motor', async (_, uiid, Screen, choice, workMode) => {
    const { things, sent } = aHome(switchTypes, { uiid, params: { workMode } })
    const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
    const { save } = await open(Screen, { thing: things[0] })
    await press(choice, 'radio')
    expect(dialog).not.toHaveBeenCalled()
    act(() => things[0]!.updateParams({ workMode: 2 }))
    await save()
    expect([dialog.mock.calls.length, sent]).toEqual([1, []])
  })

  it('a motor needs to know its wall switch', async () => {
    const { things, sent } = aRelay({ motorSwMode: 0 })
    await change(things[0]!, 2)
    expect([sent, toasts]).toEqual([[], ['Choose the kind of wall switch first']])
  })

  it.each([
    ['Confirm', true],
    ['confirm ', false],
    ['', false],
  ])('to leave a motor with "%s": %s', async (text, isLeft) => {
    const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
    const answer = askToLeaveMotor()
    const { otherContent, confirmCallBack, onClosed } = dialog.mock.lastCall![0] as WarnDialogOptions & {
      otherContent: { props: { onChange(text: string): void } }
    }
    otherContent.props.onChange(text)
    expect(confirmCallBack!() === 'stayOpen').toBe(!isLeft)
    onClosed!()
    expect(await answer).toBe(isLeft)
  })
})

it.each([
  [211, true],
  [126, 1],
])('the motor of a switch of type %i has two minutes to measure its way', async (uiid, calibState) => {
  vi.useFakeTimers()
  const { things, sent } = aHome(switchTypes, { uiid, params: { workMode: 2, calibState } })
  const { navigation } = await open(StrokeCalibrationScreen, { thing: things[0] })
  await press('Start')
  expect(sent).toEqual([{ calibration: 1 }])
  await act(() => vi.advanceTimersByTimeAsync(120_000))
  expect([toasts.length, navigation.goBack.mock.calls.length]).toEqual([1, 0])
  await press('Start')
  act(() => things[0]!.updateParams({ calibState }))
  await act(() => vi.advanceTimersByTimeAsync(10_000)) // what the home still writes down
  vi.useRealTimers()
  expect([toasts[1], navigation.goBack.mock.calls.length]).toEqual(['Device 0 is calibrated', 1])
})

it('a fade changes by tenths of a second, and what nobody touched stays as it was', async () => {
  const { things } = aHome(lightTypes, { uiid: 7009, params: { slowlyLit: 1500, slowlyDimmed: 1001 } })
  const send = vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 4711 }) // which keeps the page open
  const { save } = await open(SwitchGradientScreen, { thing: things[0] })
  await act(async () => void fireEvent.click(screen.getAllByRole('button', { name: /more/i })[0]!))
  await save()
  expect(send.mock.lastCall![1]).toEqual({ slowlyLit: 1600, slowlyDimmed: 1001 })
  act(() => things[0]!.updateParams({ slowlyDimmed: 3000 })) // by another phone
  await save()
  expect(send.mock.lastCall![1]).toEqual({ slowlyLit: 1600, slowlyDimmed: 3000 })
})

it('the second step into pairing mode follows the end of the first by half a second', async () => {
  vi.useFakeTimers()
  const send = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  const thing = { protocol: { study: () => ({ step1: { a: 1 }, step2: { b: 2 } }) } }
  await startPairingMode(thing as unknown as Thing)
  await vi.advanceTimersByTimeAsync(499)
  expect(send.mock.calls.map(([, params]) => params)).toEqual([{ a: 1 }])
  await vi.advanceTimersByTimeAsync(1)
  expect(send.mock.lastCall![1]).toEqual({ b: 2 })
})

it('offers to hide "All on" and "All off" where a page has them', async () => {
  const locks = [{ enabled: true, outlets: [0, 1] }]
  const items = [{ uiid: 4 }, { uiid: 4, params: { locks } }, { uiid: 1 }, { uiid: 7022 }, { uiid: 211 }]
  const { when } = operationRows.find(({ label }) => label === 'HIDE_ALL_ON_OFF')!
  expect(aHome(switchTypes, ...items).things.map(when)).toEqual([true, false, false, false, true])
})

it('a wall switch that is told to be quiet for the first time is told when', async () => {
  const { things } = aHome(switchTypes, { uiid: 211 })
  const send = vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 0 })
  await open(DevicePersonaliseScreen, { thing: things[0] })
  await press('Do not disturb', 'switch')
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
  expect(send.mock.calls.map(([, params]) => params)).toEqual([
    { doNotDisturbTime: { from: '22:00', to: '07:00' } },
    { doNotDisturb: 1 },
  ])
})
