import { action, observable, observableShallow, reaction, runInAction } from 'mobx'
import { hotspotVisit } from '../../../connectivity/pairing/hotspotVisit'
import { PairBurPointUtils, STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import type { FailureKind, PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import { type PairInfo, type PairStepFactory, PairTask } from '../../../connectivity/pairing/PairTask'
import { isDeviceHotspot } from '../../../connectivity/pairing/wifiNames'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { homeWifiPolls, wifiSettleTime } from '../../../core/config/pairing'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Routes } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { backgroundTimer } from '../../../native/timers'
import { reloadHome } from '../../../things/model/homepage'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getPairingText, type HintKind, joiningTime } from './hints'
import { type Added, askToQuit, type QuitDialog } from './leave'
import { openHomeInCloud } from './openHomeInCloud'
import { Question } from './Question'
import { rememberWifi } from './rememberWifi'

/*
 * A `PairRun` adds a device, while a progress page shows how far it is. The order of events:
 *
 * 1. `start` begins the countdown and calls `begin` of the page's `RunPlan`. That creates a task and starts its first step:
 *    `run.go(run.createTask(…), step)`.
 * 2. `go` calls the step's `before`, then the operation of the task's factory that the step names, then `judge` with the
 *    result.
 * 3. `judge` returns the next `RunStep`, with which `go` continues. It returns nothing if the run waits for an event.
 * 4. The run ends once, by `succeed`, `fail` or `quit`. It stops its tasks, timers and listeners, and calls the
 *    `RunListener`, which opens the next page.
 *
 * Anything called in a step can end the run with `fail(…)`; any other error fails it with the step's own `failure`. In
 * `judge`, `run.waitForNetwork()` and `run.waitForHomeWifi()` may be awaited. They never return once the run has ended.
 *
 * Steps that always follow one another can stand in one function, which calls `await run.do(task, step)` for each of them: see
 * `cameraSteps.ts`.
 *
 * To add devices in a new way, write a page with `createProgressPage` and a plan. Its last steps register the device: see
 * `registers`, `rememberName` and `judgeRegistration`.
 */

/** Why a run has failed. */
export interface Failure {
  entry: PairErrorEntry
  /** What the user sees: the entry's own number, the cloud's or the device's, or 6000 without an answer. */
  code?: number
  /** The reason, if more is known than `entry` says. The error page explains what to do about it. */
  kind?: FailureKind
  /** The device has to be reset before the next try can find it. */
  needsReset?: boolean
  deviceType?: string
}
class PairFailure extends Error {
  constructor(readonly failure: Failure) {
    super(failure.entry.NAME)
  }
}
/** Ends the run with this failure, when called within a step. */
export function fail(failure: Failure): never {
  throw new PairFailure(failure)
}

/** Creates the `failure` of a step that asks a device in the home's network. A phone without Wi-Fi can't reach it there. */
export const failingAtHome = (entry: PairErrorEntry, deviceType: string) => (): Failure => ({
  entry,
  deviceType,
  ...(['cellular', 'none'].includes(netWorkStore.network.type) && { kind: 'away' }),
})

/** What the functions of a step get: the run, its task, and what is known of the device. */
export interface StepContext {
  run: PairRun
  task: PairTask
  info: PairInfo
}
/** One step of a run, such as registering the device. */
export interface RunStep<R = any> {
  /** An operation of the task's factory. */
  step: string
  /** The page's row that begins with this step. `judge` marks its end, as some rows take several steps. */
  row?: number
  /** Name in the pair log. */
  log?: string
  /** The step puts the device into the account. The cloud's answer is read even after the user has left. */
  registers?: true
  before?(context: StepContext): unknown
  /** Checks the operation's result and returns the next step. (Called `then`, it would make the step a promise.) */
  judge(result: R, context: StepContext): MaybeStep | Promise<MaybeStep>
  /** How the run fails when the operation or `judge` throws an error. */
  failure(info: PairInfo): Failure
}

type MaybeStep = RunStep | void

/** The cloud's answer to a registration, of the maker's own device or of a partner's. */
interface RegistrationAnswer {
  error?: number
  data?: { itemData?: { deviceid?: string }; thingList?: { itemData?: { deviceid?: string } }[] }
}

/** Not begun, running, done. */
export type RowStatus = 'READY' | 'START' | 'END'
/** What a page decides about its run. */
export interface RunPlan {
  /** Names the page in all logs. */
  tag: string
  rows: readonly TextKey[]
  /** Shown below the page's title, in place of how the device has to look. */
  text?: TextKey
  /** How the run fails when the countdown ends. Without it there is no countdown, and the page shows percent. */
  timeOut?: Failure
  /** Length of the countdown, if it isn't the default. */
  seconds?: number
  /** Shows percent although there is a countdown, as that ends before the run does. */
  isInPercent?: boolean
  /** Called at the end of the countdown, instead of failing: a run for many devices may go on. */
  onTimeOut?(run: PairRun): unknown
  /** The page from which the run was started. It closes once the device is added, and stays after a failure. */
  base?: keyof Routes
  /** The run adds one of several devices at once, and writes no log and no statistics. */
  isQuiet?: boolean
  hints?: HintKind
  quit: QuitDialog
  deviceType: string
  /** For the statistics; without it nothing is counted. */
  getEventId?(pairInfo: PairInfo): string
  /** What is added to the statistics and the log when the user quits. */
  getExit?(pairInfo: PairInfo, run: PairRun): { value?: string; record: object }
  /** Starts the first step. */
  begin(run: PairRun): unknown
}

/** Callbacks for the outcome of a run. */
export interface RunListener {
  /** The device is in the account, even if a later step fails. */
  registered?(deviceid: string): unknown
  succeeded(added: Added): unknown
  /** `pairInfo`: all that is known, for the next try. */
  failed(failure: Failure & { code: number; isRegistered?: boolean }, pairInfo: PairInfo): unknown
  /** The user has ended the run. `isStep`: go back by one page only. */
  left(isStep: boolean): unknown
}

const everySecond = 1000
/** Milliseconds for telling the cloud which home is open, while the device waits to be registered. */
const openHomeTimeout = 3000
/** If the cloud can't be told in time, the user can still choose the home on the next page. */
const tryToOpenHome = () => CommonUtils.timeoutCall(openHomeInCloud, openHomeTimeout)

/** One attempt to add a device: does its steps, counts the time down, and reports the outcome to the page. */
export class PairRun {
  @observable accessor secondsLeft: number
  /** Whether the countdown is shown; otherwise the page shows percent. */
  @observable accessor isCounting: boolean
  /** The home Wi-Fi is being sent out, and no device has answered. */
  @observable accessor isBroadcasting = false
  /** The device was found: the end of the countdown isn't blamed on the Wi-Fi password, and no more hints are shown. */
  private hasAnswer = false
  /** A hint for the user, such as to keep the device near. Changes each minute. */
  @observable accessor hint: TextKey | undefined = undefined
  @observableShallow accessor rows: RowStatus[]
  @observable accessor isOver = false
  /** The row that began last. */
  currentStep = -1
  /** The user's name for the device if there is one, else the cloud's. */
  deviceName = ''
  /** The device is in the account: the home has to be loaded again, however the run ends. */
  isRegistered = false
  readonly pairType: number
  readonly seconds: number
  private readonly startedAt = Date.now()
  /** The tasks of this run, with their kinds. */
  private readonly tasks = new Map<PairTask, number>()
  /** What is to be stopped when the run ends. */
  private readonly ends = new Set<() => void>()
  private readonly question = new Question()

  constructor(
    readonly plan: RunPlan,
    readonly pairInfo: PairInfo,
    private readonly listener: RunListener,
  ) {
    this.pairType = pairInfo['pairType']
    this.secondsLeft = this.seconds = plan.seconds ?? PairTask.TOTAL_TIME
    this.isCounting = Boolean(plan.timeOut)
    this.rows = plan.rows.map(() => 'READY')
  }

  start(): void {
    this.updateHint()
    if (this.plan.timeOut) this.countDown(this.plan.timeOut)
    this.guard(() => this.plan.begin(this), this.plan.timeOut ?? this.unforeseen())
  }
  /** The failure for errors outside any step. */
  private readonly unforeseen = (): Failure => ({ entry: { CODE: 2000, NAME: this.plan.tag, KIND: 'silent' } })

  // Time

  private countDown(timeOut: Failure): void {
    const timer = backgroundTimer.setInterval(() => {
      if (this.secondsLeft > 0) {
        runInAction(() => this.secondsLeft--)
        this.updateHint()
        return
      }
      // a second after the label has reached 0
      if (!this.plan.onTimeOut) return this.fail(this.hasAnswer ? { ...timeOut, kind: 'late' } : timeOut)
      backgroundTimer.clearInterval(timer)
      void this.plan.onTimeOut(this)
    }, everySecond)
    this.stopCountdown = this.onEnd(() => {
      backgroundTimer.clearInterval(timer)
      runInAction(() => (this.isCounting = this.isOver)) // the last number stays while the page leaves
    })
  }
  /** Ends the countdown early, for steps that have time limits of their own. */
  stopCountdown: () => void = () => undefined
  @action private updateHint(): void {
    if (this.hasAnswer) return
    this.hint = getPairingText(this.secondsLeft, this.seconds, this.plan.hints) ?? this.hint
  }
  /** How long the run has lasted, in seconds. */
  _getElapseTime = (): number => Math.round((Date.now() - this.startedAt) / 1000)

  /** Calls `stop` once: when the run ends, or earlier, when the returned function is called. */
  onEnd(stop: () => void): () => void {
    const end = () => {
      if (this.ends.delete(end)) stop()
    }
    if (this.isOver) stop()
    else this.ends.add(end)
    return end
  }
  /** Never returns once the run has ended. */
  private sleep(time: number): Promise<void> {
    return new Promise((done) => {
      const timer = backgroundTimer.setTimeout(() => {
        forget()
        done()
      }, time)
      const forget = this.onEnd(() => backgroundTimer.clearTimeout(timer))
    })
  }
  /** Notes that the phone has begun to send the home Wi-Fi to all devices nearby. */
  @action noteBroadcast(): void {
    this.isBroadcasting = true
  }
  /** Notes that the device was found, on the home Wi-Fi or by its own network. */
  @action noteAnswer(): void {
    this.isBroadcasting = false
    this.hasAnswer = true
    this.hint = undefined // some hints say how to reset a device, which would now undo its setup
  }
  /** No device has answered in the usual time: the Wi-Fi password may be wrong. */
  get isUnheard(): boolean {
    return this.isBroadcasting && this.secondsLeft <= PairTask.TOTAL_TIME - joiningTime
  }
  /** A network needs a moment after the phone has joined it. */
  waitForNetwork = (): Promise<void> => this.sleep(wifiSettleTime)

  /** Waits until the phone has left the device's network; false if that takes too long. Any other Wi-Fi counts as home. */
  async waitForHomeWifi(): Promise<boolean> {
    for (let count = 0; count < homeWifiPolls.maxPolls; count++) {
      await this.sleep(homeWifiPolls.interval)
      await netWorkStore.getCurrentWifiInfo()
      const { currentWifiSSID } = netWorkStore.network
      if (!currentWifiSSID || isDeviceHotspot(currentWifiSSID)) continue
      if (this.isOver) return never() // the next run may be on its way to another device's network
      hotspotVisit.end()
      return true
    }
    await this.sleep(homeWifiPolls.interval)
    return false
  }

  // Rows and records

  /** Sets how far a row of the page is. */
  @action mark(row: number, status: RowStatus): void {
    if (this.isOver || this.plan.isQuiet) return
    this.rows[row] = status
    if (status === 'START') this.currentStep = row
  }
  log(record: object): void {
    if (this.plan.isQuiet) return
    PairBurPointUtils._getFunctionByPairType(this.plan.tag, this.pairType, record)
  }
  /** Adds an event to the statistics. */
  count(key: string, value: unknown, eventId = this.plan.getEventId?.(this.pairInfo)): void {
    if (eventId && !this.plan.isQuiet) StatisticsUtil.onSubmitStatisticsEvent(eventId, key, value)
  }
  /** Closes the pair log. `reason`: one of `STOP_PAIR_TYPE`. */
  endLog(reason: number): void {
    if (!this.plan.isQuiet) void PairBurPointUtils.endPair(reason)
  }

  // Tasks and steps

  /** Creates a task with a copy of `info`. A running task of the same kind is stopped. */
  createTask(kind: number, factory: PairStepFactory, info: PairInfo = this.pairInfo): PairTask {
    pairManager.getPairTaskByType(kind)?.stopPairTask()
    return this.adopt(kind, pairManager.createPairTask(kind, factory), info)
  }
  /** Makes the task part of this run. An earlier page may have begun it. */
  adopt(kind: number, task: PairTask, info: PairInfo = this.pairInfo): PairTask {
    task.savePairInfo({ ...info, pageName: this.plan.tag })
    this.tasks.set(task, kind)
    return task
  }
  /** Stops a task that the run no longer needs. */
  dropTask(task: PairTask): void {
    const kind = this.tasks.get(task)
    if (kind === undefined) return
    this.tasks.delete(task)
    task.stopPairTask()
    if (pairManager.getPairTaskByType(kind) === task) pairManager.clearPairTaskByType(kind)
  }
  has = (task: PairTask): boolean => this.tasks.has(task)

  /** Does this step, and then those that `judge` returns. */
  go(task: PairTask, step: RunStep): void {
    if (this.isOver || !this.tasks.has(task)) return
    const { row, log } = step
    const context = (): StepContext => ({ run: this, task, info: task.getPairInfo() })
    const guarded = (work: () => unknown) => this.guard(work, () => step.failure(task.getPairInfo()))
    const before = () =>
      guarded(async () => {
        if (row !== undefined) this.mark(row, 'START')
        if (log) this.log({ current_step: `BEFORE_${log}`, pair_status: 'START' })
        // the phone may be on another device's network, where it can't reach the cloud
        if (step.registers) await hotspotVisit.askWhenHome(() => this.has(task), tryToOpenHome)
        await step.before?.(context())
      })
    const after = (result: unknown) =>
      guarded(async () => {
        const next = (await step.judge(result, context())) as RunStep | undefined
        if (next) this.go(task, next)
      })
    const begun = (answer: Promise<unknown>) =>
      void answer.then((reply) => this.takeRegistration(reply, task.getPairInfo()))
    void task.goStep(step.step, before, after, step.registers && begun)
  }
  /** Does this step, and returns its result. Never returns once the run has ended. */
  do<R = any>(task: PairTask, step: Omit<RunStep<R>, 'judge'>): Promise<R> {
    return new Promise((judge) => this.go(task, { ...step, judge }))
  }
  /** Takes the cloud's answer to the registration, also while the task is paused and after the run has ended. */
  private takeRegistration(reply: unknown, info: PairInfo): void {
    if ((reply as RegistrationAnswer | undefined)?.error !== 0) return
    const { itemData, thingList } = (reply as RegistrationAnswer).data ?? {}
    const { deviceid = info['deviceid'] } = itemData ?? thingList?.[0]?.itemData ?? {}
    this.isRegistered = true
    if (!this.isOver) return void this.listener.registered?.(deviceid)
    reloadHome()
    toast('PAIR_ERROR_UNFINISHED')
  }
  /** Calls `work`; an error in it fails the run. */
  async guard(work: () => unknown, failure: Failure | (() => Failure)): Promise<void> {
    try {
      await work()
    } catch (error) {
      if (error instanceof PairFailure) return this.fail(error.failure)
      LogUtil.error(this.plan.tag, (error as Error)?.message)
      this.fail(typeof failure === 'function' ? failure() : failure)
    }
  }
  /** Halts all tasks after their present steps, while the user is asked something. */
  pause(): void {
    for (const task of this.tasks.keys()) task.pausePairTask()
  }
  resume(): void {
    for (const task of this.tasks.keys()) task.resumePairTask()
  }

  // The phone leaves the device's network

  /**
   * Asks the user what to do if the phone leaves the device's network, unless that `isExpected` by now. Goes on by itself when
   * the phone is back.
   */
  watchHotspot(ssid: string, isExpected: () => boolean): void {
    const getCurrent = () => netWorkStore.network.currentWifiSSID
    const askIfGone = (current: string | undefined) => {
      if (!current || current === ssid || isExpected()) return
      this.ask((stay) => {
        const log = (more?: object) => this.log({ current_step: 'SHOW_DISCONNECT_DIALOG', ...more })
        log()
        return DialogUtil.createNormalDialog({
          desc: I18n.t('PAIR_FAIL_DUE_HOTSPOT_DISCONN'),
          confirmText: I18n.t('GO_BACK'),
          cancelText: I18n.t('WAIT_PLEASE'),
          confirmCallBack: () => {
            log({ step_desc: 'STOP_PAIR_TASK' })
            this.goBack()
          },
          cancelCallBack: () => log({ step_desc: 'RESUME_PAIR_TASK' }),
          isNeeded: () => getCurrent() !== ssid,
          onClosed: stay,
        })
      })
    }
    const stop = reaction(getCurrent, askIfGone, { fireImmediately: true })
    const timer = backgroundTimer.setInterval(() => void netWorkStore.getCurrentWifiInfo(), homeWifiPolls.interval)
    this.onEnd(() => {
      stop()
      backgroundTimer.clearInterval(timer)
    })
  }

  // Ends

  /** Opens a dialog. The tasks wait for the user's answer, the countdown doesn't. */
  private ask(create: Parameters<Question['ask']>[0]): void {
    this.pause()
    this.question.ask((stay) =>
      create(() => {
        this.resume()
        stay()
      }),
    )
  }
  askToQuit = (): void => {
    if (!this.isOver) this.ask((stay) => askToQuit(() => this.quit(), this.plan.quit, stay))
  }
  /** What is known about the device by now. */
  private getInfo(): PairInfo {
    const [task] = this.tasks.keys()
    return task?.getPairInfo() ?? this.pairInfo
  }
  /** Ends the run for the user. `leave` opens another page than usual. */
  quit(leave = () => this.listener.left(false)): void {
    if (this.isOver) return
    const exit = this.plan.getExit?.(this.getInfo(), this)
    if (exit?.value) this.count('CANCEL_BY_USER', exit.value)
    this.log(exit?.record ?? { exit_reason: 'CANCEL_BY_USER' })
    this.endLog(STOP_PAIR_TYPE.USER_EXIT)
    this.close()
    if (this.isRegistered) toast('PAIR_ERROR_UNFINISHED')
    leave()
  }
  /** Ends the run and goes back by one page, for another try. */
  private goBack(): void {
    if (this.close()) this.listener.left(true)
  }

  fail(failure: Failure): void {
    if (this.isOver) return
    const { entry, code = entry.CODE, deviceType = this.plan.deviceType } = failure
    const info = { ...this.getInfo() }
    this.count('PAIR_ERROR_CODE', String(entry.CODE))
    this.log({ device_type: deviceType, pair_status: 'FAILD', error_code: code, error_msg: entry })
    this.endLog(STOP_PAIR_TYPE.RETRY_MAX_TIMES_OR_FAILD)
    this.close()
    const { isRegistered } = this
    this.listener.failed({ ...failure, code, deviceType, ...(isRegistered && { isRegistered }) }, info)
  }
  succeed(added: Added): void {
    if (this.isOver) return
    this.endLog(STOP_PAIR_TYPE.PAIR_SUCCESS)
    void rememberWifi(this.pairInfo)
    this.close()
    this.listener.succeeded(added)
  }

  /** Stops everything. False if the run was over already. */
  close(): boolean {
    if (this.isOver) return false
    runInAction(() => (this.isOver = true))
    for (const task of this.tasks.keys()) this.dropTask(task)
    for (const end of this.ends) end()
    this.question.close()
    if (this.isRegistered) reloadHome()
    return true
  }
}

/** A promise that is never fulfilled: a step that awaits it stops there. */
const never = () => new Promise<never>(() => undefined)
