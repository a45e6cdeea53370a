/*
 * Runs a real `PairRun` on a fake clock and checks how it ends: by success, failure, the end of
 * its time or the user's wish. `startRun` builds a small plan whose task uses the operations of
 * `Steps`, and the outcome is read from the mocks in `listener`. Network, toasts, home reloads and
 * dialogs are spied on, so a test plays the user by calling the callbacks in `openedDialogs` and
 * moves the phone with `setWifi`. These mocks and the stores are shared by the tests, so
 * `afterEach` resets them, after checking that the run has left neither a timer nor a task behind.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { hotspotVisit } from '../../../connectivity/pairing/hotspotVisit'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import { PairStepFactory } from '../../../connectivity/pairing/PairTask'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import * as homepage from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { plainQuit } from './leave'
import { fail, PairRun, type RunPlan, type RunStep } from './PairRun'

const { AP_PAIR, ESP_PAIR } = PairErrorCode.getErrorCode()
const timeOut = { entry: ESP_PAIR.PairingTimeout }
const kind = 8

/**
 * `answer` resolves without a timer, so a step using it reaches `judge` in no fake time.
 * `register` takes 5 seconds, which leaves room to quit while the cloud's reply is still due. Its
 * `error: 0` is what `takeRegistration` accepts as a registered device.
 */
class Steps extends PairStepFactory {
  answer = async () => 'answer'
  register = () => new Promise((done) => setTimeout(() => done({ error: 0, data: { itemData } }), 5000))
}
const itemData = { deviceid: 'lamp' }
const listener = { succeeded: vi.fn(), failed: vi.fn(), left: vi.fn() }
/**
 * The return values set here last for all tests, as `clearAllMocks` empties only the recorded
 * calls.
 */
const endPair = vi.spyOn(PairBurPointUtils, 'endPair').mockResolvedValue()
vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
vi.spyOn(netWorkStore, 'getCurrentWifiInfo').mockResolvedValue()
const reload = vi.spyOn(homepage, 'reloadHome').mockReturnValue()
const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
const dialogs = ['createNormalDialog', 'createWarnDialog'] as const
/**
 * One mock serves both kinds of dialog, so its calls count every dialog that was closed.
 */
const close = vi.fn()
const openedDialogs: any[] = []
for (const name of dialogs)
  vi.spyOn(DialogUtil, name).mockImplementation((options: object) => {
    openedDialogs.push(options)
    return { close } as never
  })

/**
 * The failure differs from `timeOut`, so a test can tell a failed step from an expired countdown.
 */
const createStep = (judge: RunStep['judge']): RunStep => ({
  step: 'answer',
  row: 0,
  judge,
  failure: () => ({ entry: AP_PAIR.OLD_AP.GetMetaFromDeviceFail }),
})
/**
 * Entries of `plan` come last and replace the defaults. A plan with its own `begin` therefore has
 * to start its first step itself.
 */
function startRun(first: RunStep, plan: Partial<RunPlan> = {}) {
  const run = new PairRun(
    {
      tag: 'Test ',
      rows: ['ADD', 'SAVE'],
      timeOut,
      quit: plainQuit,
      deviceType: 'TEST',
      getEventId: () => 'TEST',
      begin: (own) => own.go(own.createTask(kind, new Steps()), first),
      ...plan,
    },
    { pairType: kind, deviceSSID: 'VELMO-1' },
    listener,
  )
  run.start()
  return run
}
/**
 * The async variant also lets promises settle between timers, which the awaits in `guard` and `go`
 * need. With 0 it does only that.
 */
const passSeconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)
/**
 * The change takes effect at once: the reaction in `watchHotspot` has run when this returns.
 */
const setWifi = (ssid: string) => runInAction(() => (netWorkStore.network.currentWifiSSID = ssid))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  // Has to come before `useRealTimers`, which discards the fake clock and its count.
  expect(vi.getTimerCount()).toBe(0) // nothing of an ended run is alive
  expect(pairManager.IDMappper.size).toBe(0)
  vi.useRealTimers()
  vi.clearAllMocks()
  openedDialogs.length = 0
  setWifi('')
})

test('adding a device fails once, a second after the countdown has reached 0', async () => {
  const run = startRun(createStep(() => undefined))
  await passSeconds(1)
  expect(run.secondsLeft).toBe(299)
  // 1 + 299 ticks bring 300 down to 0. Only tick 301 finds nothing left to subtract and fails the
  // run.
  await passSeconds(299)
  expect([run.secondsLeft, listener.failed.mock.calls.length]).toEqual([0, 0])
  await passSeconds(1)
  // Comes too late: `isOver` is set, so `succeed` returns before it can write a second end to the
  // log or call the listener.
  run.succeed({ deviceid: '1', defaultName: '' })
  expect(listener.failed).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ code: ESP_PAIR.PairingTimeout.CODE }),
    expect.anything(),
  )
  expect(endPair.mock.calls).toEqual([[4]])
  expect(listener.succeeded).not.toHaveBeenCalled()
})

test('once a device was found, the end of the time isn’t blamed on it, nor on the Wi-Fi password', async () => {
  const run = startRun(createStep(() => undefined))
  run.noteBroadcast()
  await passSeconds(60)
  expect(run.isUnheard).toBe(true)
  run.noteAnswer()
  await passSeconds(130)
  expect(run.hint).toBeUndefined() // no advice to hold the button of a device that is being added
  // 60 + 130 + 111 = 301 seconds, the tick that fails the run. `noteAnswer` has made it add `kind:
  // 'late'`, while the entry keeps its own `KIND`.
  await passSeconds(111)
  expect(listener.failed.mock.lastCall![0]).toMatchObject({ entry: { KIND: 'unheard' }, kind: 'late' })
})

// The first judge throws a `PairFailure`, whose code 30012 takes precedence over the entry's. The
// second causes a plain TypeError, for which `guard` falls back on the step's `failure`.
test.each([
  ['what was thrown', () => fail({ entry: AP_PAIR.ApPairTimeout, code: 30012 }), 30012],
  ['the step’s own failure', () => (undefined as any).thingList[0], AP_PAIR.OLD_AP.GetMetaFromDeviceFail.CODE],
])('if a step throws an error, adding the device fails with %s', async (_, judge, code) => {
  const run = startRun(createStep(judge))
  await passSeconds(0)
  expect(listener.failed).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ code }), expect.anything())
  expect(run.rows[0]).toBe('START')
})

const register = vi.fn()
const waitForHome = createStep(async (_, { run }) => {
  if (!(await run.waitForHomeWifi())) fail({ entry: AP_PAIR.OLD_AP.ConnectHomeWifiFail })
  return createStep(() => {
    register()
    run.succeed({ deviceid: '1', defaultName: 'Plug' })
  })
})

// `waitForHomeWifi` sleeps before each poll and once more after the last, and a device's hotspot
// doesn't count as home. The whole wait ends in the 62nd second.
test('adding a device fails if the phone isn’t back on the home Wi-Fi after 62 seconds', async () => {
  setWifi('VELMO-1')
  startRun(waitForHome)
  await passSeconds(61)
  expect(listener.failed).not.toHaveBeenCalled()
  await passSeconds(1)
  expect(listener.failed.mock.calls[0]![0].entry).toBe(AP_PAIR.OLD_AP.ConnectHomeWifiFail)
})

test('while the user is asked whether to stop, the device isn’t added; after “Cancel” it’s added once', async () => {
  const run = startRun(waitForHome)
  await passSeconds(3)
  run.askToQuit()
  run.askToQuit()
  expect(openedDialogs).toHaveLength(1)
  setWifi('Home')
  // The wait for the Wi-Fi ends during this time, but the paused task holds back the next step.
  // The countdown isn't paused: 300 - 3 - 90 = 207.
  await passSeconds(90)
  expect(register).not.toHaveBeenCalled()
  expect(run.secondsLeft).toBe(207) // the countdown goes on
  openedDialogs[0].cancelCallBack()
  await passSeconds(1)
  expect(register).toHaveBeenCalledOnce()
  expect(endPair).toHaveBeenLastCalledWith(5)
})

test('stopping and starting again doesn’t count the phone as back on the home Wi-Fi while it’s on a device’s hotspot', async () => {
  let answer = () => {}
  // Holds the first poll open, so that the run can be ended while `waitForHomeWifi` is awaiting
  // it.
  vi.mocked(netWorkStore.getCurrentWifiInfo).mockReturnValueOnce(new Promise((done) => (answer = done)))
  const run = startRun(waitForHome)
  await passSeconds(3)
  run.quit()
  hotspotVisit.begin()
  setWifi('Home')
  answer()
  await passSeconds(1)
  // The old poll now sees a home Wi-Fi, but its run is over. If it still called
  // `hotspotVisit.end()`, it would end the visit that began after it.
  expect(hotspotVisit.isAway).toBe(true)
  hotspotVisit.end()
})

test('the question whether to stop closes when the device is added or has failed', async () => {
  const late = startRun(createStep(() => undefined))
  await passSeconds(299)
  late.askToQuit()
  // One second was left: the first tick reaches 0, the second fails the run, and `close` shuts the
  // question with it.
  await passSeconds(2)
  expect([listener.failed.mock.calls.length, close.mock.calls.length]).toEqual([1, 1])

  const run = startRun(createStep(() => undefined))
  run.askToQuit()
  run.succeed({ deviceid: '1', defaultName: 'Plug' })
  expect([listener.succeeded.mock.calls.length, close.mock.calls.length]).toEqual([1, 2])
})

test('after the user has stopped, nothing more happens, even if the home Wi-Fi returns', async () => {
  const run = startRun(waitForHome)
  await passSeconds(3)
  run.askToQuit()
  openedDialogs[0].confirmCallBack()
  setWifi('Home')
  // Longer than the whole countdown, so a timer that survived `quit` would show up as a failure.
  await passSeconds(400)
  expect(listener.left).toHaveBeenCalledExactlyOnceWith(false)
  expect([register.mock.calls.length, listener.failed.mock.calls.length]).toEqual([0, 0])
  expect(endPair.mock.calls).toEqual([[1]])
})

test('a phone that leaves the device’s hotspot too early shows one dialog until it is back; later it shows none', async () => {
  setWifi('VELMO-1')
  // Finishes the pending `judge` with the step it is given, so the test decides when the run moves
  // on.
  let next: (step: RunStep) => void = () => undefined
  const run = startRun(
    createStep(() => new Promise<RunStep>((done) => (next = done))),
    {
      begin(own) {
        own.watchHotspot('VELMO-1', () => own.currentStep >= 1)
        own.go(
          own.createTask(kind, new Steps()),
          createStep(() => new Promise<RunStep>((done) => (next = done))),
        )
      },
    },
  )
  await passSeconds(1)
  setWifi('Home')
  setWifi('Next door')
  expect(openedDialogs).toHaveLength(1)
  // The step is handed over while the dialog has paused the task. Row 1 isn't marked yet, so
  // `currentStep` stays 0.
  next({ ...createStep(() => undefined), row: 1 })
  await passSeconds(1)
  expect([run.currentStep, openedDialogs[0].isNeeded()]).toEqual([0, true])
  setWifi('VELMO-1')
  expect(openedDialogs[0].isNeeded()).toBe(false)
  // `onClosed` is what resumes the tasks; being back on the hotspot only makes `isNeeded` false.
  openedDialogs[0].onClosed()
  await passSeconds(1)
  expect(run.currentStep).toBe(1)
  // Row 1 has begun, so `isExpected` is true and leaving the hotspot raises no question.
  setWifi('Home')
  expect(openedDialogs).toHaveLength(1)
  // The last step returns nothing, so the countdown and the Wi-Fi polling would go on into the
  // check in `afterEach`.
  run.close()
})

const registration: RunStep = {
  ...createStep((_, { run }) => run.succeed({ deviceid: 'lamp', defaultName: 'Lamp' })),
  step: 'register',
  registers: true,
}
test.each([
  ['one device', {}],
  ['one of a list', { isQuiet: true }],
])('stopping ends at once; if the cloud still adds the device, a toast says so: %s', async (_, plan) => {
  const run = startRun(registration, plan)
  await passSeconds(1)
  run.askToQuit()
  openedDialogs[0].confirmCallBack()
  expect([listener.left.mock.calls.length, toast.mock.calls.length, reload.mock.calls.length]).toEqual([1, 0, 0])
  // 1 + 4 = 5 seconds, when `register` replies. `takeRegistration` finds the run over, so it
  // reloads the home and shows the toast, even for a quiet run.
  await passSeconds(4)
  expect([toast.mock.calls.length, reload.mock.calls.length, openedDialogs.length]).toEqual([1, 1, 1])
})

test('before adding a device, the cloud is told which home is open; if it doesn’t answer, the device is added all the same', async () => {
  const home = { id: 'home', name: 'Home', familyType: 1 } // the cloud may still have a lost shared home as the open one
  Object.assign(homeStore, { homeList: [home], currentHome: home })
  // Never settles, so only the limit of 3000 ms in `tryToOpenHome` lets the step go on.
  const open = vi.spyOn(HomeHttp, 'httpSwitchHome').mockReturnValue(new Promise(() => undefined))
  const added = createStep((_, { run }) => run.succeed({ deviceid: 'lamp', defaultName: 'Lamp' }))
  hotspotVisit.begin()
  startRun({ ...added, registers: true })
  await passSeconds(30)
  expect(open).not.toHaveBeenCalled() // on a device's own network the phone can't reach the cloud
  hotspotVisit.end()
  // 2 seconds are within that limit, so the request is out but the device isn't added. The next 3
  // pass it, and `answer` itself takes no time.
  await passSeconds(2)
  expect([open.mock.lastCall, listener.succeeded.mock.calls.length]).toEqual([[{ id: 'home' }], 0])
  await passSeconds(3)
  expect(listener.succeeded).toHaveBeenCalledOnce()
})
