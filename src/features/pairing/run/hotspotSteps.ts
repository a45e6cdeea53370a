import { getDeviceServer, type Registration } from '../../../connectivity/pairing/deviceRequests'
import { getAccessData, readDeviceReply } from '../../../connectivity/pairing/accessData'
import { askToLeaveHotspot } from '../../../connectivity/pairing/leaveHotspot'
import { phone } from '../../../native/phone'
import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import type { FactoryInfo } from '../../../connectivity/pairing/PairHttpUtil'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { fail, type Failure, type PairRun, type RunStep, type StepContext } from './PairRun'
import { getError, judgeRegistration, rememberName } from './registration'

const { AP_STEP } = ApPairStepFactory
const { HTTP_FAIL_CODE } = PairErrorCode
const { AP_PAIR } = PairErrorCode.getErrorCode()

/** What differs between the pages that add a device over the device's own network. */
export interface HotspotWay {
  /** The page's row for each part of the work; joining and the way home may have none. */
  rows: { join?: number; identity: number; settings: number; home?: number; register: number }
  /** How the phone returns to the home Wi-Fi: the app joins it, waits for it, or does both. */
  home: 'join' | 'wait' | 'joinThenWait'
  /** The page is only for devices of the old kind, which encrypt nothing. */
  isOld?: boolean
}

/** The error codes and log names for one kind of device. */
interface Mode {
  errors: Record<HotspotFailure, Failure['entry']>
  deviceType: string
  name: 'SOFT_AP' | 'OLD_AP'
}
type HotspotFailure = keyof typeof AP_PAIR.OLD_AP
const oldMode: Mode = { errors: AP_PAIR.OLD_AP, deviceType: 'OLD_AP_DEVICE', name: 'OLD_AP' }
const softApMode: Mode = { errors: AP_PAIR.SOFT_AP, deviceType: 'SOFT_AP_DEVICE', name: 'SOFT_AP' }
/** Error codes and log names for the kind of device. */
export const getMode = ({ pairMode }: PairInfo): Mode =>
  pairMode === PairUtils.PAIR_MODE_SOFT_AP ? softApMode : oldMode

/** iPhone: asks the user to return to the home Wi-Fi, and waits. */
export async function askToReturnHome(run: PairRun): Promise<boolean> {
  if (!phone.isIOS) return false
  askToLeaveHotspot()
  return run.waitForHomeWifi()
}

/** Ends the run successfully, once the device is in the account. */
export function finish({ run, info }: StepContext, reply: Registration): void {
  const { name, extra } = reply.data?.itemData ?? {}
  const { deviceid } = info as { deviceid: string }
  run.deviceName ||= name ?? ''
  run.succeed({
    deviceid,
    defaultName: run.deviceName || PairUtils.getDefaultDeviceName(deviceid),
    uiid: extra?.uiid,
  })
}

/** Creates the steps that add a device over its own network. */
export function createHotspotSteps(way: HotspotWay) {
  const { rows } = way
  const modeOf = (info: PairInfo) => (way.isOld ? oldMode : getMode(info))
  const failure =
    (name: HotspotFailure) =>
    (info: PairInfo): Failure => {
      const { errors, deviceType } = modeOf(info)
      return { entry: errors[name], deviceType }
    }
  const homeFailure = failure('ConnectHomeWifiFail')
  /** Names the cloud's silence as the reason: without its answer the app has only guessed how to reach the device. */
  const getSilence = ({ isUnanswered }: PairInfo): Pick<Failure, 'kind'> => (isUnanswered ? { kind: 'noCloud' } : {})

  const register: RunStep<Registration | false> = {
    step: AP_STEP.REGISTER_DEVICE_TO_SERVER,
    row: rows.register,
    log: 'REGISTER_DEVICE_TO_SERVER',
    registers: true,
    failure: failure('RegisterDeviceToServerFail'),
    before: rememberName,
    async judge(reply, context) {
      const { run, info } = context
      const registration = await judgeRegistration(reply, failure('RegisterDeviceToServerFail')(info), context)
      run.mark(rows.register, 'END')
      run.count('PAIR_SUCCESS', modeOf(info).name)
      run.log({ current_step: 'AFTER_REGISTER_DEVICE_TO_SERVER', pair_status: 'END', response: registration })
      finish(context, registration)
    },
  }

  async function waitForHome({ run, info }: StepContext): Promise<RunStep> {
    if (rows.home !== undefined) run.mark(rows.home, 'START')
    run.log({ current_step: 'WAIT_FOR_HOME_WIFI', pair_status: 'START' })
    if (!(await run.waitForHomeWifi())) fail(homeFailure(info))
    run.log({ current_step: 'WAIT_FOR_HOME_WIFI', pair_status: 'END' })
    if (rows.home !== undefined) run.mark(rows.home, 'END')
    return register
  }
  const joinHome: RunStep<boolean> = {
    step: AP_STEP.CONNECT_HOME_WIFI,
    row: rows.home,
    log: 'CONNECT_HOME_WIFI',
    failure: homeFailure,
    async judge(hasJoined, context) {
      const { run, info } = context
      // with the very password that the device has got; an iPhone's user may have refused, or chosen another network
      if (!hasJoined && !(await askToReturnHome(run))) fail({ ...homeFailure(info), kind: 'wifi' })
      if (way.home === 'joinThenWait') return waitForHome(context)
      run.log({ current_step: 'AFTER_CONNECT_HOME_WIFI', pair_status: 'END' })
      await run.waitForNetwork()
      if (rows.home !== undefined) run.mark(rows.home, 'END')
      return register
    },
  }

  const sendSettings: RunStep<{ error?: number } | false> = {
    step: AP_STEP.SEND_INFO_TO_DEVICE,
    row: rows.settings,
    log: 'SEND_INFO_DEVICE',
    failure: failure('SendInfoToDeviceFail'),
    judge(reply, context) {
      const { run, task, info } = context
      const failed = failure('SendInfoToDeviceFail')(info)
      const code = getError(reply)
      // the device may have joined the Wi-Fi and closed its network, so that only its answer was lost
      if (code === undefined) fail({ ...failed, needsReset: true })
      if (code !== 0) fail({ ...failed, code, kind: 'wifi' })
      task.savePairInfo({ isOnWifi: true })
      run.mark(rows.settings, 'END')
      run.log({ current_step: 'AFTER_SEND_INFO_DEVICE', pair_status: 'END', response: reply })
      return way.home === 'wait' ? waitForHome(context) : joinHome
    },
  }

  const readIdentity: RunStep = {
    step: AP_STEP.GET_DEVICE_META_FROM_DEVICE,
    row: rows.identity,
    log: 'GET_META_FROM_DEVICE',
    failure: failure('GetMetaFromDeviceFail'),
    judge(reply, { run, task, info }) {
      const identity = readDeviceReply(reply, way.isOld ? {} : info)
      if (!identity) fail({ ...failure('GetMetaFromDeviceFail')(info), ...getSilence(info) })
      run.mark(rows.identity, 'END')
      saveIdentity(task, identity)
      run.log({ current_step: 'GET_META_FROM_DEVICE', pair_status: 'END', response: identity })
      return sendSettings
    },
  }

  const join: RunStep<boolean> = {
    step: AP_STEP.CONNECT_TO_DEVICE_WIFI,
    row: rows.join,
    log: 'CONNECT_TO_DEVICE_WIFI',
    failure: failure('ConnectToDeviceWifiFail'),
    async judge(hasJoined, { run, info }) {
      if (!hasJoined) return failToJoin(info)
      await run.waitForNetwork()
      run.log({ current_step: 'AFTER_CONNECT_TO_DEVICE_WIFI', pair_status: 'END', response: hasJoined })
      if (rows.join !== undefined) run.mark(rows.join, 'END')
      return readIdentity
    },
  }
  async function failToJoin(info: PairInfo): Promise<never> {
    const { errors, deviceType } = getMode(info)
    const isGone = errors === AP_PAIR.SOFT_AP && !(await PairUtils.scanVelmoHeaderWifiSSID(false).catch(() => false))
    if (isGone) fail({ entry: AP_PAIR.SOFT_AP.InvalidWifiList, deviceType })
    fail({ entry: errors.ConnectToDeviceWifiFail, deviceType, ...getSilence(info) })
  }

  /** Creates the step that asks the cloud how to add the device whose network was found. `go` returns the next step. */
  const askHowToAdd = (go: (context: StepContext) => RunStep | void): RunStep<FactoryInfo | false> => ({
    step: AP_STEP.GET_DEVICE_META_FROM_SERVER,
    failure: () => ({ entry: AP_PAIR.GetDeviceMetaFromServerFail, deviceType: 'AP_DEVICE' }),
    judge(reply, context) {
      const { run, task } = context
      const code = getError(reply) ?? HTTP_FAIL_CODE
      if (!reply || code !== 0) fail({ entry: AP_PAIR.GetDeviceMetaFromServerFail, code, deviceType: 'AP_DEVICE' })
      task.savePairInfo(getAccessData(reply.data))
      const { name, deviceType } = getMode(task.getPairInfo())
      run.count('FOUND_DEVICE', name)
      const record = { device_type: deviceType, current_step: 'AFTER_GET_DEVICE_META_FROM_SERVER', pair_status: 'END' }
      run.log({ ...record, duration_time: run._getElapseTime(), response: reply })
      return go(context)
    },
  })

  return { askHowToAdd, join, readIdentity, register }
}

/** Stores in the task what the device has reported about itself, and the server that it is to use. */
export function saveIdentity(
  task: StepContext['task'],
  { deviceid, apikey, chipid }: { deviceid: string; apikey: string; chipid?: string },
): void {
  task.savePairInfo({ deviceid, apikey, ...getDeviceServer(), ...(chipid && { chipid }) })
}
