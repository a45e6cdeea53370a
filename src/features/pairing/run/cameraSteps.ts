import { type LinkStatus, linkedStatus, wrongPasswordStatus } from '../../../connectivity/cameras/SYConnectManager'
import { getDeviceServer } from '../../../connectivity/pairing/deviceRequests'
import { IotPairStepFactory } from '../../../connectivity/pairing/IotPairStepFactory'
import { PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { getIdFromSSID, isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { pairingSettings } from '../../../core/config/pairing'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { CustomCameraModule } from '../../../native/cameras'
import { backgroundTimer } from '../../../native/timers'
import { cameraUiid } from '../hotspot/HotspotList'
import { askToReturnHome, getMode } from './hotspotSteps'
import type { Added } from './leave'
import { fail, type Failure, type PairRun, type RunStep, type StepContext } from './PairRun'
import { findPartnerName, getError, judgePartner, rememberPartnerName } from './registration'

const { IOT_PAIR_STEP } = IotPairStepFactory
const { AP_PAIR, IOT_AP_PAIR } = PairErrorCode.getErrorCode()
/** The cloud's number for this kind of camera. */
const partnerType = 8
/** The cloud's numbers for how a camera was found: by sound, or by its own network. */
const [bySound, overHotspot] = [1, 3] as const
const hasBeenAddedCode = PairErrorCode.getRegionErrorCode().THIRD_PARTY_DEVICE.IOT_CAMERA_HAS_ADDED.CODE

/** The failures that every way tells apart. */
type Needed = 'PasswordWrong' | 'RegisterDeviceToServerFail' | 'SendInfoToDeviceFail' | 'UpdateDeviceInfoFail'
/** The error codes of one way to add cameras. Some ways tell more failures apart than others. */
export type CameraErrors = Record<`IOTCamera${Needed}`, PairErrorEntry> &
  Partial<
    Record<
      `IOTCamera${'ConnectFail' | 'ConnectTimeout' | 'GetDeviceMetaFromDeviceFail' | 'HasBeenAdded'}`,
      PairErrorEntry
    >
  >

/** What all ways to add a camera have in common. */
interface CommonWay {
  /** The page's row for each part of the work. Parts may share a row, which ends with the last of them. */
  rows: { link: number; identity: number; register: number; finish: number }
  deviceType: string
  /** Milliseconds for linking to the camera. Without it the page's countdown is the limit, and stops once linked. */
  linkTimeout?: number
}
/** How to add a camera over the network that it has opened itself. */
export interface HotspotCamera extends CommonWay {
  rows: CommonWay['rows'] & { home: number }
  /** Whether the user brings the phone back to the home Wi-Fi; otherwise the app does. */
  waitsForHome: () => boolean
  onWifiSent?(): void
}
/** How to add a camera that is in the home's network; `info.did` is its id. */
export interface CameraAtHome extends CommonWay {
  errors: CameraErrors
  /** How it was found, in the cloud's numbers: 1 by sound, 2 by its id. */
  addType: 1 | 2
  /** For the statistics. */
  event: readonly [value: string, eventId: string]
}
export type CameraWay = HotspotCamera | CameraAtHome

/** The id of the camera that has opened this Wi-Fi network; empty for all other networks. */
export const getCameraId = (ssid = ''): string => (isHAPORNXWiFiSSID(ssid) ? getIdFromSSID(ssid) : '')
const isCamera = (did: string, params: Record<string, any>): boolean => params['partnerDevice']?.ezVedioSerial === did
/** The user's name for a camera that is in one of the homes already. */
export const findCameraName = (did: string): Promise<string | undefined> =>
  findPartnerName((params) => isCamera(did, params))
/** Whether this may be the id of a camera that the app can add. */
export const isKnownCamera = (did: string) => /AIOT|ORNX/.test(did)

/** The camera as the last page needs it. */
const toAdded = ({ deviceName }: PairRun, { deviceid }: PairInfo): Added => ({
  deviceid,
  defaultName: deviceName || I18n.t('ORVANE_CAMERA', { id: String(deviceid).slice(-4) }),
  uiid: cameraUiid,
})

/** Drops the direct link that a pairing has opened. */
export const removeConnectByDid = (did: string): void => {
  if (did) CustomCameraModule.removeAllDevice(did).catch(() => undefined) // there may be none
}

/** Creates the steps that add a camera. The first is `connect`, or `join` if the phone has to join the camera's network. */
export function createCameraSteps(way: CameraWay) {
  const { rows, deviceType, linkTimeout } = way
  const hotspot = 'waitsForHome' in way ? way : undefined
  const addType = 'addType' in way ? way.addType : overHotspot
  const errors: CameraErrors = 'errors' in way ? way.errors : IOT_AP_PAIR
  const failing = (entry: PairErrorEntry) => (): Failure => ({ entry, deviceType })
  const connectFailure = failing(errors.IOTCameraConnectFail ?? errors.IOTCameraConnectTimeout!)

  /** Sets up the camera that the phone is linked to, and adds it to the account. */
  async function addLinked(context: StepContext): Promise<void> {
    if (hotspot) await sendWifi(context)
    await readCamera(context)
    if (hotspot) await returnHome(context, hotspot)
    await register(context)
    await handOver(context)
  }
  /** Does a step, which fails if the camera doesn't answer. */
  const askCamera = async ({ run, task, info }: StepContext, step: Omit<RunStep, 'judge'>) =>
    (await run.do(task, step)) || fail(step.failure(info))
  async function sendWifi({ run, task }: StepContext): Promise<void> {
    const answer = await run.do(task, { step: IOT_PAIR_STEP.SEND_WIFI_INFO_TO_DEVICE, failure: connectFailure })
    const code = getError(answer)
    // the camera may have joined the Wi-Fi and closed its network, so that only its answer was lost
    if (code === undefined) fail({ ...connectFailure(), needsReset: true })
    if (code !== 0) fail({ ...connectFailure(), code, kind: 'wifi' })
    hotspot?.onWifiSent?.()
    run.log({ current_step: 'AFTER_SEND_WIFI_INFO' })
  }
  async function readCamera(context: StepContext): Promise<void> {
    const { run, task, info } = context
    const camera = await askCamera(context, {
      step: IOT_PAIR_STEP[hotspot ? 'MUTI_DEVICE_META_FROM_DEVICE' : 'GET_DEVICE_META_FROM_DEVICE'],
      ...(!hotspot && { row: rows.identity }),
      // a camera that has just got the home Wi-Fi is silent mostly because of a wrong password, which it can't report
      failure: () => ({
        entry: errors.IOTCameraGetDeviceMetaFromDeviceFail ?? errors.IOTCameraRegisterDeviceToServerFail,
        deviceType,
        kind: hotspot ? 'unheard' : 'silent',
      }),
    })
    run.mark(rows.identity, 'END')
    const { thirdPartyDeviceId } = info
    const { chipid, model, vendor } = camera
    task.savePairInfo({
      isOnWifi: true,
      apikey: currentUserStore.apikey,
      type: partnerType,
      accessToken: thirdPartyDeviceId,
      partnerDevice: [{ thirdPartyDeviceId, chipid, model, vendor, addType }],
    })
    run.log({ current_step: 'AFTER_GET_META_FROM_DEVICE' })
  }
  /** Brings the phone back to the home Wi-Fi, or waits until the user has done so. */
  async function returnHome({ run, task, info }: StepContext, { waitsForHome, rows }: HotspotCamera): Promise<void> {
    const mode = getMode(info)
    const failure = { entry: mode.errors.ConnectHomeWifiFail, deviceType: mode.deviceType }
    if (waitsForHome()) {
      run.mark(rows.home, 'START')
      run.log({ current_step: 'START_WAIT_FOR_HOME_WIFI' })
      if (!(await run.waitForHomeWifi())) fail(failure)
      run.log({ current_step: 'END_WAIT_FOR_HOME_WIFI' })
    } else {
      const hasJoined = await run.do(task, {
        step: IOT_PAIR_STEP.CONNECT_HOME_WIFI,
        row: rows.home,
        log: 'CONNECT_HOME_WIFI',
        failure: () => failure,
      })
      if (!hasJoined && !(await askToReturnHome(run))) fail({ ...failure, kind: 'wifi' })
      await run.waitForNetwork()
      run.log({ current_step: 'AFTER_CONNECT_HOME_WIFI', pair_status: 'START' })
    }
    run.mark(rows.home, 'END')
  }
  async function register({ run, task, info }: StepContext): Promise<void> {
    const failure = failing(errors.IOTCameraRegisterDeviceToServerFail)
    const isIt = (params: Record<string, any>) => isCamera(info['thirdPartyDeviceId'], params)
    const reply = await run.do(task, {
      step: IOT_PAIR_STEP.REGISTER_DEVICE_TO_SERVER,
      row: rows.register,
      log: 'REGISTER_DEVICE_TO_SERVER',
      registers: true,
      before: () => rememberPartnerName(run, isIt),
      failure,
    })
    const added = await judgePartner(reply, isIt)
    const { IOTCameraHasBeenAdded: taken } = errors
    if (taken && added === hasBeenAddedCode) fail({ entry: taken, deviceType, code: added })
    if (typeof added === 'number') fail({ ...failure(), code: added })
    if (rows.register !== rows.finish) run.mark(rows.register, 'END')
    run.isRegistered = true
    run.log({ current_step: 'AFTER_REGISTER_DEVICE_TO_SERVER', pair_status: 'END' })
    const { deviceid, devicekey, name, params } = added
    run.deviceName ||= name ?? ''
    const { serverName, port } = getDeviceServer()
    const newPwd = params?.partnerDevice?.p2pPasswd
    task.savePairInfo({ deviceid, apikey: devicekey, newPwd, deviceServerip: serverName, deviceServerport: port })
  }
  /** Tells the camera its server and its new password, and the cloud its name. */
  async function handOver(context: StepContext): Promise<void> {
    const { run, task, info } = context
    const sent = await askCamera(context, {
      step: IOT_PAIR_STEP.SEND_INFO_TO_DEVICE,
      row: rows.finish,
      log: 'SEND_INFO_DEVICE',
      failure: failing(errors.IOTCameraSendInfoToDeviceFail),
    })
    run.log({ current_step: 'AFTER_SEND_INFO_DEVICE', pair_status: 'END', response: sent })

    const failure = failing(errors.IOTCameraUpdateDeviceInfoFail)
    const changed = await askCamera(context, { step: IOT_PAIR_STEP.UPDATE_DEVICE_INFO, failure })
    const added = toAdded(run, info)
    task.savePairInfo({ defaultName: added.defaultName })
    run.log({ current_step: 'AFTER_UPDDATE_DEVICE_INFO', pair_status: 'END', response: changed })

    // without its name the camera is in the account all the same: the user names it on the next page
    const named = await run.do(task, { step: IOT_PAIR_STEP.CHANGE_DEVICE_NAME, failure })
    run.log({ current_step: 'AFTER_CHANGE_DEVICE_INFO', pair_status: 'END', response: named })
    run.mark(rows.finish, 'END')
    const [success, eventId] = 'event' in way ? way.event : (['IOT_MANUAL', 'IOT'] as const)
    run.count('PAIR_SUCCESS', success, eventId)
    run.succeed(added)
  }

  /** Goes on once the camera is linked, which may be reported several times. */
  function continueOnceLinked(context: StepContext, did: string): void {
    const { run, info } = context
    const timer = linkTimeout && backgroundTimer.setTimeout(() => run.fail(connectFailure()), linkTimeout)
    const subscription = AppEventEmitter.addListener(
      AppEventEmitter.EVENT.IOT_CAMERA_CONNECT_STATUS_CHANGE,
      ({ host_did, host_status }: LinkStatus) => {
        if (host_did !== did) return
        if (Number(host_status) === wrongPasswordStatus) {
          // it has taken the new password of the last try, whose answer was lost
          if (info['newPwd']) return run.succeed(toAdded(run, info))
          run.fail(failing(errors.IOTCameraPasswordWrong)())
        }
        if (Number(host_status) !== linkedStatus) return
        stop()
        if (rows.link !== rows.identity) run.mark(rows.link, 'END')
        run.log({ current_step: 'IOT_RECIVE_CONNECTED' })
        // what follows has limits of its own; for a camera found by sound the countdown goes on
        if (!linkTimeout && addType !== bySound) run.stopCountdown()
        void run.guard(() => addLinked(context), failing(errors.IOTCameraRegisterDeviceToServerFail))
      },
    )
    const stop = run.onEnd(() => {
      subscription.remove()
      if (timer) backgroundTimer.clearTimeout(timer)
    })
  }
  const connect: RunStep = {
    step: IOT_PAIR_STEP.CONNECT_TO_DEVICE,
    row: rows.link,
    log: 'GET_META_FROM_DEVICE', // in the pair log, reading the camera begins with the link to it
    failure: connectFailure,
    before(context) {
      const { run, task, info } = context
      const did = hotspot ? getCameraId(info['deviceSSID']) : info['did']
      // the app can't add this kind of camera; without an id the phone is on another device's network
      if (hotspot && !isKnownCamera(did)) fail({ ...connectFailure(), ...(did && { kind: 'refused' }) })
      run.onEnd(() => removeConnectByDid(did))
      task.savePairInfo({ thirdPartyDeviceId: did, oldPwd: pairingSettings.cameraPassword, addType })
      continueOnceLinked(context, did)
    },
    judge(hasBegun, { run }) {
      if (!hasBegun) fail(connectFailure())
      run.log({ current_step: 'AFTER_CONNECT_TO_DEVICE' })
    },
  }
  const join: RunStep<boolean> = {
    step: IOT_PAIR_STEP.CONNECT_TO_DEVICE_WIFI,
    row: rows.link,
    log: 'CONNECT_TO_DEVICE_WIFI',
    failure: () => ({ entry: AP_PAIR.OLD_AP.ConnectToDeviceWifiFail, deviceType: 'IOT_DEVICE' }),
    async judge(hasJoined, { run, info }) {
      if (!hasJoined) fail(join.failure(info))
      await run.waitForNetwork()
      run.mark(rows.link, 'END')
      run.log({ current_step: 'AFTER_CONNECT_TO_DEVICE_WIFI', pair_status: 'END', response: hasJoined })
      return connect
    },
  }
  return { join, connect }
}
