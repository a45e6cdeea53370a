/*
 * Tests what happens when the work mode of a relay or wall switch changes: which commands go out,
 * in what order, and what stops them. `aHome` supplies the things and `sent`, the list of commands
 * that the expectations compare. Some tests call `saveWorkMode` directly through `changeWork`;
 * others open a screen with `openPage` and save with the button in its header. Toasts are gathered
 * in `toasts`, which starts empty for each test, and spies are restored afterwards. The last test
 * covers the calibration of a motor's stroke with fake timers.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { registerModules } from '../../../core/registry'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil, type WarnDialogOptions } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import switchTypes from '../templates'
import W68TWorkModeSelectScreen from '../wallSwitch/W68TWorkModeSelectScreen'
import M8UnSelectWorkModeScreen from './M8UnSelectWorkModeScreen'
import StrokeCalibrationScreen from './StrokeCalibrationScreen'
import { askToLeaveMotor, readSettings, saveWorkMode } from './workMode'
import WorkModeSelectScreen from './WorkModeSelectScreen'

// The rest of the module stays real. `sendWork` calls this function without waiting for it once a
// change is done, so a real request could outlive the test.
vi.mock('../../../things/split/changeSplit', async (load) => ({
  ...(await load<object>()),
  clearMutiChannelSeparate: vi.fn(), // asks the cloud
}))

/** Presses the button of the header. */
async function pressSave({ setOptions }: ReturnType<typeof openPage>['navigation']): Promise<void> {
  // The page hands its header to `setOptions` instead of drawing it, so the button is rendered
  // separately. The last call is used because it belongs to the page's latest state.
  const { container, unmount } = render(setOptions.mock.lastCall![0].headerRight())
  await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
  unmount()
}
/**
 * The name must end there or go on with a comma and a space: "Wall switches" finds a row "Wall
 * switches, ..." but "Start" doesn't find "Starting".
 */
const press = (name: string, role = 'button') =>
  act(async () => void fireEvent.click(screen.getByRole(role, { name: new RegExp(`^${name}(, |$)`) })))

/** Gives a device a timer. Returns a list to which its deletion is added. */
function withTimer({ timerData }: Thing): string[] {
  const deleted: string[] = []
  timerData.enableTimerList = [{ getOutletIndexs: () => [0], isDurationTimer: () => true } as never]
  // `push` returns the new length, at least 1, so the deletion counts as successful and the change
  // of work goes on.
  vi.spyOn(timerData, 'clearTimers').mockImplementation(async () => Boolean(deleted.push('all')))
  return deleted
}
/** The command that turns these channels off. */
const getOffCommand = (...outlets: number[]) => ({ switches: outlets.map((outlet) => ({ outlet, switch: 'off' })) })

let toasts: unknown[]
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
})
afterEach(() => {
  // The calibration test restores the clock itself, but only near its end. This also covers a
  // failure before that.
  vi.useRealTimers()
  vi.restoreAllMocks()
})

describe('what a relay drives', () => {
  // By default a relay that drives a motor (2) and has a kind of wall switch chosen. In these
  // tests work mode 1 means two switches and 3 a meter.
  const aRelay = (params = {}) => aHome(switchTypes, { uiid: 126, params: { workMode: 2, motorSwMode: 1, ...params } })
  /** Saves another work mode, and changes of the motor's settings. */
  const changeWork = (thing: Thing, mode: number, motor = {}, more = {}) => {
    // Only the motor's settings can be overridden. `pickSettings` sends them for mode 2 alone, so
    // `motor` has no effect on the other modes.
    const settings = readSettings(thing)
    return saveWorkMode({ thing, mode, settings: { ...settings, motor: { ...settings.motor, ...motor } }, ...more })
  }

  it('changing the work mode deletes the timers; changing the kind of wall switch doesn’t', async () => {
    const { things, sent } = aRelay()
    const deleted = withTimer(things[0]!)
    // The mode stays 2, so `sendWork` takes its short path: it sends the settings without cutting
    // power or removing old work.
    await changeWork(things[0]!, 2, { motorSwMode: 3 })
    expect(sent).toEqual([{ workMode: 2, motorSwMode: 3, outputReverse: 0, motorSwReverse: 0 }])
    expect(deleted).toEqual([])
    await changeWork(things[0]!, 1)
    // The old mode is the motor's, so both channels are turned off before the timers are deleted
    // and the new mode is sent.
    expect(sent.slice(1)).toEqual([getOffCommand(0, 1), expect.any(Object)])
    expect(sent[2]).toEqual({ workMode: 1, swMode_00: 2, swMode_01: 2, swReverse_00: 0, swReverse_01: 0 })
    expect(deleted).toEqual(['all'])
  })

  it('the lists show how far the motor has opened', () => {
    const thing = aRelay({ currLocation: 40 }).things[0]!
    const showsPosition = () =>
      (['listItemComponent', 'standaloneRowListItemComponent'] as const).map((item) => {
        const { container, unmount } = render(<>{thing.template.listItemTemplate[item](thing, {} as never)}</>)
        const isSaid = container.textContent!.includes('40% open')
        unmount()
        return isSaid
      })
    expect(showsPosition()).toEqual([true, true])
    // `currLocation` is still 40, but a meter has no position to show, so both list items must
    // drop the text.
    act(() => thing.updateParams({ workMode: 3 }))
    expect(showsPosition()).toEqual([false, false])
  })

  it('the work mode doesn’t change if the timers can’t be deleted', async () => {
    const { things, sent } = aRelay()
    vi.spyOn(things[0]!.timerData, 'clearTimers').mockResolvedValue(false)
    await changeWork(things[0]!, 1)
    // The power is cut before anything is removed, so this command goes out even though the
    // deletion then fails and the mode stays.
    expect(sent).toEqual([getOffCommand(0, 1)])
  })

  it('the work mode doesn’t change if rules that switch the relay can’t be removed', async () => {
    const { things, sent } = aRelay({ workMode: 1 })
    const deleted = withTimer(things[0]!)
    let [isAgreed, hasEnded] = [true, false]
    const end = vi.fn(async () => hasEnded)
    // Two sources of other work share one `end`. All questions are asked before the first ending
    // runs, so a refusal of the second must leave the first one's work untouched.
    const otherWork = [async () => end, async () => (isAgreed ? end : undefined)]
    registerModules([{ name: 'rules', screens: {}, adds: { otherWork } }])
    await changeWork(things[0]!, 2)
    // The first ending returns false, which stops the loop: `end` is called once rather than
    // twice, and the timers, which come last, are kept.
    expect([sent, deleted, end.mock.calls.length]).toEqual([[getOffCommand(0, 1)], [], 1])
    isAgreed = false // not to the last question, so that nothing is removed
    await changeWork(things[0]!, 2)
    // Nothing has grown since the first attempt: without agreement `sendWork` returns before it
    // cuts the power.
    expect([sent.length, deleted, end.mock.calls.length]).toEqual([1, [], 1])
    isAgreed = true
    hasEnded = true
    await changeWork(things[0]!, 2)
    expect(deleted).toEqual(['all'])
  })

  it('a relay that is set to drive a motor stays off after a power cut', async () => {
    const configure = [0, 1].map((outlet) => ({ outlet, startup: 'on' }))
    const { things, sent } = aRelay({ workMode: 3, configure })
    withTimer(things[0]!)
    await changeWork(things[0]!, 2)
    // The first command turned the channels off. The startup state follows as the last step of
    // removing old work, so it is set before the relay becomes a motor's.
    expect(sent[1]).toEqual({ configure: configure.map((channel) => ({ ...channel, startup: 'off' })) })
    expect(sent[2]).toMatchObject({ workMode: 2 })
  })

  // The columns are the title's word, the uiid, the screen, the option to press and the mode
  // before, which is not the motor's in either row.
  it.each<[string, number, ComponentType<any>, string, number]>([
    ['relay', 126, WorkModeSelectScreen, 'Two switches', 3],
    ['wall switch', 211, W68TWorkModeSelectScreen, 'Separate devices', 0],
  ])(
    'a %s asks for the typed word also when another phone has just made it a motor’s',
    async (_, uiid, Screen, choice, workMode) => {
      const { things, sent } = aHome(switchTypes, { uiid, params: { workMode } })
      const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
      const { navigation } = openPage(Screen, things[0])
      await press(choice, 'radio')
      expect(dialog).not.toHaveBeenCalled()
      // Stands for the other phone: the mode changes after the option was picked, while the screen
      // is still open.
      act(() => things[0]!.updateParams({ workMode: 2 }))
      await pressSave(navigation)
      // The question depends on the mode at the time of saving, not of picking. The mocked dialog
      // never answers, so nothing may be sent.
      expect([dialog.mock.calls.length, sent]).toEqual([1, []])
    },
  )

  it('before a wall switch with two keys drives a motor, only these are turned off', async () => {
    const switches = [0, 1].map((outlet) => ({ outlet, switch: 'on' }))
    const { things, sent } = aHome(switchTypes, { uiid: 211, params: { workMode: 1, switches } })
    withTimer(things[0]!)
    const { navigation } = openPage(W68TWorkModeSelectScreen, things[0])
    await press('A motor', 'radio')
    await pressSave(navigation)
    // Power is cut first because the new mode is a motor's. Unlike a relay's command, this one
    // carries no motor settings.
    expect(sent).toEqual([getOffCommand(0, 1), { workMode: 2 }])
  })

  it('a relay that becomes a meter supplies power from then on, once the user agrees', async () => {
    const switches = [0, 1].map((outlet) => ({ outlet, switch: 'off' }))
    const pulses = [{ outlet: 0, pulse: 'on', width: 500 }]
    const { things, sent } = aRelay({ workMode: 1, switches, pulses })
    // The first question is refused, and every later one is accepted.
    vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValueOnce(false).mockResolvedValue(true)
    await changeWork(things[0]!, 3)
    // The question about power comes before all other steps of `sendWork`, so a refusal leaves the
    // relay as it was.
    expect(sent).toEqual([])
    await changeWork(things[0]!, 3)
    const on = switches.map(({ outlet }) => ({ outlet, switch: 'on' }))
    // No command to turn off comes first, as neither mode 1 nor 3 is a motor's. Power after a cut
    // is set before the channels turn on, and inching is switched off while its width of 500 is
    // kept.
    expect(sent).toEqual([
      { workMode: 3 },
      { configure: [0, 1].map((outlet) => ({ outlet, startup: 'on' })) },
      { switches: on, workMode: 3, pulses: [{ outlet: 0, pulse: 'off', width: 500 }] },
    ])
  })

  it.each([
    ['saved', {}, {}],
    ['set up', { workMode: undefined, initSetting: 0 }, { initSetting: 1 }],
  ])('the work mode “meter” is %s only once both channels are on', async (_, params, setUp) => {
    const { things, sent } = aRelay({ workMode: 1, ...params })
    vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
    const handle = vi.mocked(OperatorUtils.handle)
    // Kept before it is replaced, so that commands which aren't refused are still carried out and
    // recorded in `sent`.
    const accept = handle.getMockImplementation()!
    let refuses = true
    handle.mockImplementation(async (thing, params, ...rest) =>
      refuses && params['switches'] ? { error: 500 } : accept(thing, params, ...rest),
    )
    // Only the second row is a first setup, as only its `setUp` has `initSetting`.
    const more = { onSaved: vi.fn(), isFirst: 'initSetting' in setUp }
    await changeWork(things[0]!, 3, {}, more)
    // The mode has arrived, but without `initSetting`: a meter's setup must not end while its
    // channels lack power. The refused command shows one toast, and `onSaved` waits.
    expect([sent[0], toasts.length, more.onSaved.mock.calls.length]).toEqual([{ workMode: 3 }, 1, 0])
    refuses = false
    await changeWork(things[0]!, 3, {}, more)
    const on = [0, 1].map((outlet) => ({ outlet, switch: 'on' }))
    // On the second attempt `initSetting` travels in the same command as the switches, so the
    // setup can't end without power.
    expect([sent.at(-1), more.onSaved.mock.calls.length]).toEqual([{ switches: on, workMode: 3, ...setUp }, 1])
  })

  it.each([
    ['would be off after a power cut', { configure: [0, 1].map((outlet) => ({ outlet, startup: 'off' })) }],
    ['turns off by inching', { pulses: [{ outlet: 0, pulse: 'on', width: 500 }] }],
  ])('“Save” gives a meter power if a channel %s', async (_, lack) => {
    // Both channels are on and would be after a power cut. Each row then spoils one condition, so
    // `lacksPower` is tested for that one alone.
    const switches = [0, 1].map((outlet) => ({ outlet, switch: 'on' }))
    const configure = [0, 1].map((outlet) => ({ outlet, startup: 'on' }))
    const { things, sent } = aRelay({ workMode: 3, switches, configure, ...lack })
    vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
    const { navigation } = openPage(WorkModeSelectScreen, things[0])
    // No option is pressed: saving the mode that is already set must be enough to restore the
    // power.
    await pressSave(navigation)
    expect(sent.at(-1)).toMatchObject({ switches })
    await pressSave(navigation) // nothing is left to do
    expect(sent.filter((one) => 'switches' in one)).toHaveLength(1)
  })

  it('the wall switch of one channel is saved without undoing what another phone has set for the other', async () => {
    const { things, sent } = aRelay({ workMode: 1, swMode_00: 2, swMode_01: 2 })
    const { navigation } = openPage(WorkModeSelectScreen, things[0])
    await press('Wall switches')
    // The second argument of `push` holds the params of the next screen, including the callback
    // through which it returns the choice.
    const { swMode, swReverse, switchModeCallBack } = navigation.push.mock.lastCall![1]
    act(() => things[0]!.updateParams({ swMode_01: 3 }))
    // `swMode` was read before the other phone's change, so it still says 2 for the second
    // channel. Only the first channel was changed by this user.
    act(() => switchModeCallBack({ ...swMode, swMode_00: 1 }, swReverse))
    await pressSave(navigation)
    // The result joins both changes: 1 from this user for the first channel, 3 from the other
    // phone for the second.
    expect(sent).toEqual([{ workMode: 1, swMode_00: 1, swMode_01: 3, swReverse_00: 0, swReverse_01: 0 }])
  })

  it('only the owner can choose what a new relay drives', () => {
    const { things } = aRelay({ initSetting: 0 })
    vi.spyOn(things[0]!, 'belongToCurrentUser').mockReturnValue(false)
    openPage(M8UnSelectWorkModeScreen, things[0])
    expect(screen.queryAllByRole('radio')).toEqual([])
    screen.getByText('Its owner has to choose first what’s connected')
  })

  it('a new relay’s card asks what is connected, but the card of a group never does, as that would change all its relays', () => {
    // Without a registered screen `openWorkMode` returns false for the single relay too, and the
    // test would show no difference.
    registerModules([{ name: 'first', screens: { M8UnSelectWorkModeScreen: vi.fn() } }])
    const thing = aRelay({ initSetting: 0 }).things[0]!
    // The group inherits everything from the relay, including `initSetting: 0`, so `groupThing`
    // alone makes the difference.
    const group = Object.create(thing, { groupThing: { value: true } })
    expect([thing, group].map((one) => thing.template.open!({ push: vi.fn() } as never, one))).toEqual([true, false])
  })

  it('a relay can’t drive a motor before the kind of wall switch is chosen', async () => {
    // 0 is not among the ids 1 to 3 of `motorSwitches`, so `saveWorkMode` stops with a toast
    // before it sends anything.
    const { things, sent } = aRelay({ motorSwMode: 0 })
    await changeWork(things[0]!, 2)
    expect([sent, toasts]).toEqual([[], ['Choose the kind of wall switch first']])
  })

  // Capitals don't matter, but the text isn't trimmed: the space after "confirm " makes it a wrong
  // word.
  it.each([
    ['Confirm', true],
    ['confirm ', false],
    ['', false],
  ])('with the typed word "%s", a relay may stop driving a motor: %s', async (text, isLeft) => {
    const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
    const answer = askToLeaveMotor()
    const { otherContent, confirmCallBack, onClosed } = dialog.mock.lastCall![0] as WarnDialogOptions & {
      otherContent: { props: { onChange(text: string): void } }
    }
    otherContent.props.onChange(text)
    expect(confirmCallBack!() === 'stayOpen').toBe(!isLeft)
    // Closing answers false in every case. After the right word the promise is already settled
    // with true, so this changes nothing; after a wrong one it is what ends the wait.
    onClosed!()
    expect(await answer).toBe(isLeft)
  })
})

// The two types report a finished calibration differently: 211 with true, 126 with 1.
it.each([
  [211, true],
  [126, 1],
])('the calibration of a switch of type %i may take two minutes', async (uiid, calibState) => {
  vi.useFakeTimers()
  // The motor is already calibrated at the start, so this old value must not be mistaken for the
  // end of the new calibration.
  const { things, sent } = aHome(switchTypes, { uiid, params: { workMode: 2, calibState } })
  const { navigation } = openPage(StrokeCalibrationScreen, things[0])
  await press('Start')
  expect(sent).toEqual([{ calibration: 1 }])
  await act(() => vi.advanceTimersByTimeAsync(120_000))
  // After two minutes without a report there is one toast, and the page stays open for another
  // attempt.
  expect([toasts.length, navigation.goBack.mock.calls.length]).toEqual([1, 0])
  await press('Start')
  // The value is the same as before. It is the new report after the start that ends the
  // calibration.
  act(() => things[0]!.updateParams({ calibState }))
  await act(() => vi.advanceTimersByTimeAsync(10_000)) // the stores write to the phone a little later
  vi.useRealTimers()
  expect([toasts[1], navigation.goBack.mock.calls.length]).toEqual(['Device 0 is calibrated', 1])
})
