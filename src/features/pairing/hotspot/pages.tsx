import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import { getDefaultAccess } from '../../../connectivity/pairing/accessData'
import { IotPairStepFactory } from '../../../connectivity/pairing/IotPairStepFactory'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { mustJoinByHand, PairUtils } from '../../../connectivity/pairing/PairUtils'
import type { TextKey } from '../../../core/texts/I18n'
import { createCameraSteps } from '../run/cameraSteps'
import { goOn } from '../run/goOn'
import { createHotspotSteps, getMode, type HotspotWay } from '../run/hotspotSteps'
import { patientQuit, plainQuit } from '../run/leave'
import { fail, type PairRun, type RunPlan, type RunStep } from '../run/PairRun'
import { createProgressPage } from '../run/ProgressPage'
import { mayKnowWifi } from '../checkLocation'

const { AP_PAIR } = PairErrorCode.getErrorCode()
const { AP, SOFT_AP, FAST_TO_COMPATIBLE, FUSE_PAIR } = PAIR_TYPE
const { AP_STEP } = ApPairStepFactory

/** The event under which the statistics count a run, by kind of pairing. */
const events: Record<number, string> = {
  [FAST_TO_COMPATIBLE]: 'FAST_TO_COMPATIBLE',
  [SOFT_AP]: 'SCAN_CODE_PAIR',
  [AP]: 'COMPATIBLE_PAIR',
  [FUSE_PAIR]: 'FUSE_PAIR',
}
/** The name of each kind of pairing in the log. */
const kindNames: Record<number, string> = {
  [FAST_TO_COMPATIBLE]: 'FAST_TO_COMPATIBLE',
  [SOFT_AP]: 'SCAN_CODE',
  [AP]: 'AP',
}
const getEventId = ({ pairType }: PairInfo): string => events[pairType] ?? ''

const common = { deviceType: 'AP_DEVICE', getEventId, hints: 'setup' } satisfies Partial<RunPlan>
const timeOut = { entry: AP_PAIR.ApPairTimeout, deviceType: 'AP_DEVICE' }

// The phone looks for the device's network and joins it by itself

/** Creates the step that finds the device's network. The steps `askHowToAdd` and `join` follow. */
const createSearch = (
  join: HotspotSteps['join'],
  askHowToAdd: HotspotSteps['askHowToAdd'],
): RunStep<string | false | undefined> => ({
  step: AP_STEP.SCAN_VELMO_HEADER_WIFI,
  failure: () => ({ entry: AP_PAIR.ScanVelmoHeaderWifiFail, deviceType: 'OLD_AP_DEVICE' }),
  async judge(deviceSSID, { run, task }) {
    if (!deviceSSID) {
      const isAllowed = await mayKnowWifi() // else the phone shows no networks either
      const failure = { entry: AP_PAIR.ScanVelmoHeaderWifiFail, deviceType: 'OLD_AP_DEVICE' }
      fail({ ...failure, ...(!isAllowed && { kind: 'notAllowed' }) })
    }
    const deviceid = PairUtils.getIdFromSSID(deviceSSID)
    run.count('FOUND_DEVICE', 'AP')
    run.log({ current_step: 'AFTER_SCAN_VELMO_HEADER_WIFI', pair_status: 'END', response: deviceSSID, deviceid })
    task.savePairInfo({ deviceid, deviceSSID })
    return askHowToAdd(() => join)
  },
})
type HotspotSteps = ReturnType<typeof createHotspotSteps>

/** What is logged when the user gives up: the kind of device or, if that isn't known yet, the kind of pairing. */
function getKnownExit({ pairType, pairMode }: PairInfo) {
  const { name, deviceType } = getMode({ pairMode })
  const isKnown = pairMode !== undefined && pairType !== SOFT_AP
  const value = isKnown ? name : (kindNames[pairType] ?? '')
  const type = pairType === SOFT_AP ? 'SOFT_AP_DEVICE' : isKnown ? deviceType : 'AP_DEVICE'
  return { value, record: { device_type: type, exit_reason: `CANCEL_BY_USER_${value}` } }
}

/** Finds the device's network, joins it and adds the device. */
export const ApPairingScreen = createProgressPage({
  ...common,
  tag: 'ApPairingScreen ',
  rows: ['PAIR_ROW_JOIN', 'PAIR_ROW_READ', 'PAIR_ROW_SEND_WIFI', 'PAIR_ROW_ACCOUNT'],
  timeOut,
  quit: plainQuit,
  getExit: getKnownExit,
  begin(run) {
    run.log({ current_step: 'START_AP_PAIRING' })
    run.count('SCREEN_NAME', 'ApPairingScreen')
    run.log({ current_step: 'DISTINGUISH_PAIR_TYPE', pair_type: kindNames[run.pairType] })
    const rows = { join: 0, identity: 1, settings: 2, register: 3 }
    const { askHowToAdd, join } = createHotspotSteps({ rows, home: 'join' })
    const scannedTask = run.pairType === SOFT_AP && pairManager.getPairTaskByType(SOFT_AP)
    if (scannedTask) run.go(run.adopt(SOFT_AP, scannedTask), join)
    else run.go(run.createTask(run.pairType, new ApPairStepFactory()), createSearch(join, askHowToAdd))
  },
})

// The phone is on the device's network already

const rows: readonly TextKey[] = ['PAIR_ROW_READ', 'PAIR_ROW_SEND_WIFI', 'PAIR_ROW_HOME_WIFI', 'PAIR_ROW_ACCOUNT']
const rowNumbers = { identity: 0, settings: 1, home: 2, register: 3 }

/** Begins a run on a phone that has joined the device's network already: reads the device's identity first. */
function beginOnHotspot(run: PairRun, way: Omit<HotspotWay, 'rows'>, info: PairInfo = run.pairInfo): void {
  const { readIdentity } = createHotspotSteps({ rows: rowNumbers, ...way })
  run.go(run.createTask(run.pairType, new ApPairStepFactory(), info), readIdentity)
}
/** Asks the user if the phone leaves the device's network before the second step. Later the device closes it itself. */
const watchHotspot = (run: PairRun) => run.watchHotspot(run.pairInfo['deviceSSID'], () => run.currentStep >= 1)

/** What is logged when the user gives up, by the kind of device. */
const getExitByMode = ({ pairMode }: PairInfo) => {
  const value = pairMode === PairUtils.PAIR_MODE_AP ? 'OLD_AP' : 'SOFT_AP'
  return { value, record: { device_type: `${value}_DEVICE`, exit_reason: `CANCEL_BY_USER_${value}` } }
}

/** Android: adds a device whose network the user has joined in the phone's settings. */
export const AndroidQApPairing = createProgressPage({
  ...common,
  tag: 'AndroidQApPairing ',
  rows,
  timeOut,
  quit: plainQuit,
  getExit: getExitByMode,
  begin(run) {
    run.log({ current_step: 'START_AP_PAIRING' })
    beginOnHotspot(run, { home: 'wait' })
  },
})

/** Android: adds a device that was chosen from a list, and whose network the phone has joined. */
export const NewAndroidQApPairing = createProgressPage({
  ...common,
  tag: 'NewAndroidQApPairing ',
  rows,
  quit: patientQuit,
  getExit: getExitByMode,
  begin(run) {
    run.log({ current_step: 'START_NEW_ANDROID_AP_PAIRING' })
    watchHotspot(run)
    beginOnHotspot(run, { home: mustJoinByHand() ? 'wait' : 'join' })
  },
})

/** iPhone: adds a device whose network the user has joined. */
export const IOSApPairingScreen = createProgressPage({
  ...common,
  tag: 'IOSApPairingScreen ',
  rows,
  quit: { ...patientQuit, isWarn: true },
  begin(run) {
    run.log({ current_step: 'START_AP_PAIRING' })
    if (run.pairType !== SOFT_AP) run.count('SCREEN_NAME', 'ApPairingScreen')
    run.count('FOUND_DEVICE', 'AP')
    watchHotspot(run)
    const info = { ...getDefaultAccess(), ...run.pairInfo }
    beginOnHotspot(run, { home: 'join', isOld: true }, info)
  },
})

/** Adds a camera whose network the phone has joined. */
export const IotAndroidQApPairing = createProgressPage({
  ...common,
  tag: 'IotAndroidQApPairing ',
  rows: ['PAIR_ROW_CAMERA', 'PAIR_ROW_HOME_WIFI', 'PAIR_ROW_ACCOUNT', 'PAIR_ROW_ADD'],
  timeOut,
  isInPercent: true,
  quit: patientQuit,
  deviceType: 'IOT_DEVICE',
  getExit: () => ({ record: { device_type: 'IOT_DEVICE', exit_reason: 'CANCEL_BY_USER' } }),
  begin(run) {
    run.log({ current_step: 'START_IOT_AP_PAIRING' })
    let knowsWifi = false
    run.watchHotspot(run.pairInfo['deviceSSID'], () => knowsWifi || run.currentStep >= 1)
    const { connect } = createCameraSteps({
      rows: { link: 0, identity: 0, home: 1, register: 2, finish: 3 },
      waitsForHome: mustJoinByHand,
      deviceType: 'IOT_DEVICE',
      onWifiSent: () => void (knowsWifi = true),
    })
    run.go(run.createTask(run.pairType, new IotPairStepFactory()), connect)
  },
})

/** Adds a device that is on the home Wi-Fi already, as the last try has failed only after that. */
export const GoOnPairingScreen = createProgressPage({
  ...common,
  tag: 'GoOnPairingScreen ',
  rows: ['PAIR_ROW_ACCOUNT'],
  text: 'PAIR_CHECK_ON_WIFI',
  timeOut,
  quit: patientQuit,
  begin(run) {
    void PairBurPointUtils.startPair(run.pairType) // the last try has ended its log
    goOn(run, run.pairInfo)
  },
})
