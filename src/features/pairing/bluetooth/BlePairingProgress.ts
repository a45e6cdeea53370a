import { observableRef, runInAction, when } from 'mobx'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import {
  BLUETOOTH_OFF,
  BlueToothPairStepFactory,
  judgeJoin,
} from '../../../connectivity/pairing/BlueToothPairStepFactory'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { PairTask } from '../../../connectivity/pairing/PairTask'
import type { BleScanItem, JoinAnswer, WifiEntry } from '../../../native/bluetooth'
import { onNativeEvent } from '../../../native/events'
import { toast } from '../../../ui/toasts/ToastUtil'
import { type FoundDevice, type HomeWifi, PairProgress } from '../many/PairProgress'
import { quietListener, quietPlan } from '../many/quietPlan'
import { runningSearches } from '../many/searches'
import { fail, PairRun, type RunStep, type StepContext } from '../run/PairRun'
import { rememberWifi } from '../run/rememberWifi'
import { isAtHome, isHidden, readReport } from './readReport'
import {
  createLinkSteps,
  deviceType,
  failUnanswered,
  getLinkFault,
  needsNoWifi,
  readIdentity,
  searchWifi,
} from './steps'

const tag = 'BlePairingProgress '
const { BLUE_TOOTH_STEP, QX_BLUE_PAIR_TYPE } = BlueToothPairStepFactory
const { BLUE_TOOTH_PAIR } = PairErrorCode.getErrorCode()
/** The number by which pages could find the task that adds a device; none looks for this one. */
const taskKind = 118
const isBluetoothOn = () => scanAccess.isOn
const createJoinFailure = () => ({ entry: BLUE_TOOTH_PAIR.DeviceConnectWifiFail, deviceType })

/** The networks among which the user chooses, for a device that couldn't join the home Wi-Fi. */
interface WifiChoice {
  device: FoundDevice
  networks: readonly WifiEntry[]
  isSearching: boolean
}
/** The network that the device is to join, with its password. */
type Wifi = Pick<WifiEntry, 'ssid' | 'bssid' | 'rssi' | 'connected'> & { password: string }

/** The fields that identify a device. */
const getKey = ({ deviceid, mac, bleName }: FoundDevice): FoundDevice => ({
  type: 'ble',
  mac,
  bleName,
  ...(deviceid && { deviceid }),
})

/**
 * Finds devices over Bluetooth, and adds one at a time. The device gets the home Wi-Fi; if it can't join that, the user
 * chooses among the networks that the device sees.
 */
export class BlePairingProgress extends PairProgress {
  @observableRef accessor choice: WifiChoice | undefined = undefined
  /** Devices that were reported already, as each list from Bluetooth holds all that were found so far. */
  private readonly reported = new Set<string>()
  private stopListening?: () => void
  /** Stops waiting for Bluetooth to be switched on again. */
  private stopWaiting?: () => void
  /** The task that searches. */
  private scan?: PairTask
  /** The run that adds a device, and its task. */
  private run?: PairRun
  private task?: PairTask

  constructor(private readonly wifi: HomeWifi) {
    super()
    this.startProgress()
  }

  startProgress(): void {
    runningSearches.add(this)
    this.stopListening = onNativeEvent('EVENT_GET_BLE_ARR', this._getBleList)
    this.search()
  }
  /** Starts the search. If Bluetooth is off, waits until it is on again. */
  private search(): void {
    this.scan = new PairTask(new BlueToothPairStepFactory())
    void this.scan.goStep(BLUE_TOOTH_STEP.START_FUSE_SCAN_BLUE_TOOTH_DEVICE, undefined, async (answer?: Error) => {
      if (answer?.message !== BLUETOOTH_OFF) return
      toast('NOT_OPEN_BLUE_TOOTH_CANNOT_PAIR')
      await scanAccess.look().catch(() => undefined)
      if (!scanAccess.isOn && runningSearches.has(this)) this.stopWaiting = when(isBluetoothOn, () => this.search())
    })
  }
  clearTask = (): void => {
    runningSearches.delete(this)
    this.stopListening?.()
    this.stopWaiting?.()
    this.removeListener()
    this.scan?.stopPairTask()
    this.run?.quit()
    runInAction(() => (this.choice = undefined))
  }

  /** Reports the devices that are new in a list from Bluetooth. */
  private readonly _getBleList = (report: readonly BleScanItem[]): void => {
    for (const found of readReport(report)) {
      const { name: bleName, ...rest } = found
      const key = `${found.mac} ${bleName}`
      if (this.reported.has(key) || isHidden(found)) continue
      this.reported.add(key)
      const device = { type: 'ble', status: 'init', bleName, ...rest } as const
      this.handleFindedDevice(isAtHome(found.deviceid) ? { ...device, isAtHome: true } : device)
    }
  }

  /** Also ends the attempt that is still running for another device. */
  pair = (device: FoundDevice): void => {
    const { mac = '', bleName: name = '' } = device
    this.run?.close()
    const mustChoose = device.failure === 'wifi' // it didn't get on the home Wi-Fi
    const updateRow = (fields: Partial<FoundDevice>) => {
      runInAction(() => (this.choice = undefined))
      this.handleFindedDevice({ ...getKey(device), ...fields })
    }
    /** Goes on as soon as the phone has reached the device: puts it on a Wi-Fi if it needs one. */
    const goOnLinked = (context: StepContext) => {
      if (needsNoWifi(context)) {
        this.handleFindedDevice({ ...getKey(device), provesNoWifi: true })
        return readIdentity()
      }
      return mustChoose ? this.letChoose(device) : this.joinHome
    }
    const begin = (run: PairRun) => {
      const task = (this.task = run.createTask(taskKind, new BlueToothPairStepFactory()))
      task.savePairInfo({ bleDeviceItem: { name, mac } })
      const { readFactory, connect } = createLinkSteps(goOnLinked)
      run.go(task, name.includes(QX_BLUE_PAIR_TYPE) ? readFactory : connect)
    }
    this.run = new PairRun(quietPlan(tag, begin), { pairType: taskKind }, quietListener(updateRow))
    this.run.start()
  }

  /** Puts the device on the home Wi-Fi: by the router's address if the device sees the network, else by its name. */
  private readonly joinHome = searchWifi(
    () => undefined,
    (result, { task }) => {
      const { ssid, password } = this.wifi
      const seen = Array.isArray(result) ? result.find((network) => network.ssid === ssid) : undefined
      const { bssid = '', rssi = 1, connected = 0 } = seen ?? {}
      task.savePairInfo({ ssid, bssid, rssi, connected, password })
      return this.join((code) => (code ? fail(createJoinFailure()) : undefined))
    },
  )
  /** Lets the user choose among the networks that the device sees. */
  private letChoose(device: FoundDevice): RunStep {
    runInAction(() => (this.choice = { device, networks: [], isSearching: true }))
    /** Updates the networks on the page, unless the user has chosen: the device goes on looking even after that. */
    const show = (change: Partial<WifiChoice>) => {
      const { choice } = this
      if (choice) runInAction(() => (this.choice = { ...choice, ...change }))
    }
    return searchWifi(
      (networks) => show({ networks }),
      async (result) => {
        const hasNone = this.choice?.networks.length === 0
        if (hasNone && !Array.isArray(result)) await failUnanswered(BLUE_TOOTH_PAIR.SearchWifiFail)
        show({ isSearching: false })
      },
    )
  }
  /** Puts the device on the Wi-Fi that its task holds. `answer` gets 0 if that has worked, else the error code. */
  private readonly join = (answer: (code: number) => void): RunStep<JoinAnswer | undefined> => ({
    step: BLUE_TOOTH_STEP.DEVICE_CONNECT_WIFI,
    failure: createJoinFailure,
    async judge(reply, { info }) {
      if (!reply) fail({ ...createJoinFailure(), kind: await getLinkFault() }) // the next try begins with a new link
      const { code } = judgeJoin(reply)
      if (!code) void rememberWifi(info)
      answer(code)
      return code ? undefined : readIdentity()
    },
  })

  /** Puts the device on the network that the user has chosen. `callback` gets 0 if that has worked. */
  deviceConnectWifi(wifi: Wifi, callback: (code: number) => void): void {
    const { run, task } = this
    if (!run || !task || run.isOver) return callback(-1)
    task.savePairInfo(wifi)
    const answer = (code: number) => {
      const { device } = this.choice ?? {}
      const isHome = wifi.ssid === this.wifi.ssid && wifi.password === this.wifi.password
      if (!code && device && !isHome) this.handleFindedDevice({ ...getKey(device), provesNoWifi: true })
      if (!code) runInAction(() => (this.choice = undefined))
      callback(code)
    }
    run.go(task, this.join(answer))
  }
  /** The user gives up on this device: the next one has its turn. */
  stopChoosing = (): void => this.run?.fail(createJoinFailure())
}
