import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import { type EspFound, EspPairStepFactory } from '../../../connectivity/pairing/EspPairStepFactory'
import { IotPairStepFactory } from '../../../connectivity/pairing/IotPairStepFactory'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import type { PairTask } from '../../../connectivity/pairing/PairTask'
import { mustJoinByHand, PairUtils } from '../../../connectivity/pairing/PairUtils'
import { globalPush } from '../../../core/navigation/navigation'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { phone } from '../../../native/phone'
import { getJoinedDevice } from '../hotspot/HotspotList'
import { products } from '../products'
import { createCameraSteps } from '../run/cameraSteps'
import { createHotspotSteps } from '../run/hotspotSteps'
import { plainQuit } from '../run/leave'
import { fail, type PairRun, type RunPlan, type RunStep } from '../run/PairRun'
import { createProgressPage } from '../run/ProgressPage'
import { readEspDevice } from './espSteps'

const { ESP_PAIR, AP_PAIR } = PairErrorCode.getErrorCode()
const event = 'ONE_KEY_PAIR'
const cameraLinkTimeout = 60_000

/** The steps for a device whose own network the phone joins. */
const hotspot = createHotspotSteps({
  rows: { join: 0, identity: 1, settings: 2, home: 2, register: 3 },
  home: 'joinThenWait',
})
const camera = createCameraSteps({
  rows: { link: 0, identity: 1, home: 2, register: 3, finish: 3 },
  waitsForHome: mustJoinByHand,
  deviceType: 'ESP_DEVICE',
  linkTimeout: cameraLinkTimeout,
})

/** Asks the user to join the device's network by hand, then goes on with `next`. */
function joinByHand(run: PairRun, task: PairTask, next: RunStep): void {
  globalPush('GoOsSettingScreen', {
    pairInfo: task.getPairInfo(),
    async onFinishConnectDeviceWifi(hasQuit: boolean) {
      if (run.isOver) return
      if (hasQuit) return run.quit()
      const { currentWifiSSID } = netWorkStore.network // the user may have joined another new device's
      if (currentWifiSSID !== task.getPairInfo()['deviceSSID'])
        task.savePairInfo(getJoinedDevice(currentWifiSSID, products.getRecords()))
      await run.waitForNetwork()
      run.mark(0, 'END')
      run.go(task, next)
    },
  })
}

/** Adds to the log and the statistics that the device was found, and in which way. */
function logFound(run: PairRun, what: string, record: object): void {
  run.count('FOUND_DEVICE', what)
  run.count('FOUND_DEVICE_TIME', run._getElapseTime())
  run.log({ pair_status: 'END', duration_time: run._getElapseTime(), ...record })
}

/** Goes on with the steps for cameras, as the network that was found belongs to one. */
function goToCamera(run: PairRun, task: PairTask, deviceSSID: string): void {
  task.savePairInfo({ deviceid: PairUtils.getIdFromSSID(deviceSSID), deviceSSID, deviceSsidPwd: '' })
  const info = { ...task.getPairInfo() }
  run.dropTask(task)
  const cameraTask = run.createTask(run.pairType, new IotPairStepFactory(), info)
  if (mustJoinByHand()) joinByHand(run, cameraTask, camera.connect)
  else run.go(cameraTask, camera.join)
}

/** Searches for the device in two ways at once: the first that finds it stops the other. */
function search(run: PairRun): void {
  const { AP_STEP } = ApPairStepFactory
  const { ESP_STEP } = EspPairStepFactory
  const apTask = phone.isAndroid ? run.createTask(PAIR_TYPE.AP, new ApPairStepFactory()) : undefined
  const espTask = run.createTask(PAIR_TYPE.ESP, new EspPairStepFactory())

  const askHowToAdd = hotspot.askHowToAdd(({ task }) => {
    if (!mustJoinByHand()) return hotspot.join
    joinByHand(run, task, hotspot.readIdentity)
  })
  /** Looks for the network that the device has opened. */
  const scan: RunStep<string | false | undefined> = {
    step: AP_STEP.SCAN_VELMO_HEADER_WIFI,
    failure: () => ({ entry: AP_PAIR.ScanVelmoHeaderWifiFail, deviceType: 'AP_DEVICE' }),
    judge(deviceSSID, { task }) {
      if (!deviceSSID) {
        run.dropTask(task)
        if (!run.has(espTask)) fail({ ...scan.failure({}), kind: 'unheard' })
        return
      }
      run.dropTask(espTask)
      run.noteAnswer()
      const deviceid = PairUtils.getIdFromSSID(deviceSSID)
      if (PairUtils.isHAPORNXWifi(deviceSSID)) return goToCamera(run, task, deviceSSID)
      logFound(run, 'AP', { current_step: 'AFTER_SCAN_VELMO_HEADER_WIFI', response: deviceSSID, deviceid })
      task.savePairInfo({ deviceid, deviceSSID })
      return askHowToAdd
    },
  }
  /** Sends the home Wi-Fi to the device, and waits until the device has joined it. */
  const touch: RunStep<EspFound | false> = {
    step: ESP_STEP.START_PAIR_TASK,
    failure: () => ({ entry: ESP_PAIR.SearchDeviceCatch }),
    async judge(reply, { task }) {
      if (reply && reply.success) {
        if (apTask) run.dropTask(apTask)
        run.noteAnswer()
        logFound(run, 'ESP', { current_step: 'AFTER_START_PAIR_TASK', device_type: 'ESP_DEVICE', response: reply })
        run.mark(0, 'END')
        task.savePairInfo({ deviceIp: reply.result })
        return readEspDevice
      }
      run.dropTask(task)
      if (apTask && run.has(apTask)) return // the other search decides
      if (phone.isAndroid) {
        const is5GHz = await PairCheckUtil.is5GWifi(netWorkStore.network.currentWifiSSID)
        run.count('WIFI_FREQUENCY_BAND', is5GHz ? '5G' : '2.4G')
      }
      const result = reply && reply.result
      if (result === -1) fail({ entry: ESP_PAIR.SearchDeviceFail })
      fail({ entry: result ? ESP_PAIR.GetDeviceIpFail : ESP_PAIR.SearchDeviceCatch })
    },
  }
  if (apTask) run.go(apTask, scan)
  run.go(espTask, touch)
  run.noteBroadcast()
}

const plan: RunPlan = {
  tag: 'FastPairingScreen ',
  rows: ['PAIR_ROW_FIND', 'PAIR_ROW_READ', 'PAIR_ROW_HAND_OVER', 'PAIR_ROW_ADD'],
  timeOut: { entry: ESP_PAIR.PairingTimeout, deviceType: 'ESP_DEVICE' },
  quit: plainQuit,
  deviceType: 'ESP_DEVICE',
  getEventId: () => event,
  begin(run) {
    run.count('SCREEN_NAME', 'FastPairingScreen')
    run.log({ current_step: 'START_FAST_PAIRING' })
    run.mark(0, 'START')
    search(run)
  },
}

/** Adds one device: the phone sends it the home Wi-Fi, or finds the network that it has opened. */
export default createProgressPage(plan)
