import { computed, observable, observableRef, runInAction } from 'mobx'
import {
  BLUETOOTH_OFF,
  BlueToothPairStepFactory,
  SCAN_ENDED,
  stopScan,
} from '../../../connectivity/pairing/BlueToothPairStepFactory'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils, STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import type { PairTask } from '../../../connectivity/pairing/PairTask'
import type { BleScanItem } from '../../../native/bluetooth'
import { onNativeEvent } from '../../../native/events'
import { products } from '../products'
import { plainQuit } from '../run/leave'
import { fail, PairRun, type RunListener, type RunPlan, type RunStep } from '../run/PairRun'
import { type BluetoothDevice, isHidden, readReport } from './readReport'
import { createLinkSteps, deviceType, needsNoWifi, readIdentity } from './steps'

/** A device of the app's own maker that was found nearby and can be added. */
export interface NearbyDevice extends BluetoothDevice {
  deviceid: string
}

const { BLUE_TOOTH_STEP } = BlueToothPairStepFactory
const { BLUE_TOOTH_PAIR } = PairErrorCode.getErrorCode()
const pairType = PAIR_TYPE.BLUE_TOOTH

/** Callbacks for the page that owns the search. */
interface Listener extends RunListener {
  /** The device is linked, and waits for a Wi-Fi. */
  linked(): unknown
  /** The phone's Bluetooth is off. */
  powerless(): unknown
}

/**
 * Adds one device over Bluetooth, from the first search to the name page. The scan page owns it; the pages above it find it
 * in `current`, and may pause, fail or end it. Secrets stay in its task.
 */
export class BluetoothScan {
  static current?: BluetoothScan
  @observableRef private accessor foundDevices: readonly NearbyDevice[] = []
  @observable accessor isScanning = false
  @observableRef private accessor chosen: NearbyDevice | undefined = undefined
  /** A search will begin as soon as the phone may search. */
  @observable accessor isExpected = true
  /** The run from the search to the added device, and its task. */
  run?: PairRun
  task?: PairTask
  /** The passwords that were typed on the pages above, by network; "" for one whose name was typed, too. */
  readonly typed = new Map<string, { ssid?: string; password?: string }>()
  /** The last try to get the device on a Wi-Fi: only its outcome counts. */
  joining?: object
  /** Called when the device has joined a Wi-Fi after the user has left its form. */
  goOn?: (ssid: string) => void
  /** The device has been reached, and waits for its Wi-Fi. */
  private isLinked = false
  /** How often the user has searched again, for the log. */
  private times = 0
  private stopListening?: () => void

  constructor(
    private readonly listener: Listener,
    /** Id of the device that is picked as soon as it is found. */
    readonly wanted?: string,
  ) {}

  @computed get devices(): readonly NearbyDevice[] {
    return this.foundDevices.map(products.complete)
  }
  /** The device that is being added. */
  @computed get picked(): NearbyDevice | undefined {
    return this.chosen && products.complete(this.chosen)
  }
  /** A device is being linked or added: it may be in the account any moment. */
  get isAdding(): boolean {
    return Boolean(this.picked && !this.isLinked && this.run && !this.run.isOver)
  }
  /** Searches from the beginning. */
  begin(): void {
    this.end()
    BluetoothScan.current = this
    void PairBurPointUtils.startPair(pairType)
    const failed: Listener['failed'] = (...failure) => {
      this.end() // the page waits below for the next try
      this.listener.failed(...failure)
    }
    const run = (this.run = new PairRun(this.plan, { pairType }, { ...this.listener, failed }))
    this.times = 0
    this.isLinked = false
    run.start()
  }
  /** Ends the search, and stops adding the device. */
  end = (): void => {
    this.stopListening?.()
    this.run?.close()
    if (BluetoothScan.current === this) BluetoothScan.current = undefined
    runInAction(() => Object.assign(this, { foundDevices: [], isScanning: false, chosen: undefined, isExpected: true }))
  }
  /** Stops waiting for the permission to search, as the phone doesn't report it. The user can start the search. */
  giveUp = (): void => runInAction(() => void (this.isExpected = false))
  /** Searches once more, unless a search runs or a device was picked. */
  searchAgain = (): void => {
    if (this.isScanning || this.picked) return
    if (!this.run || !this.task || this.run.isOver) return this.begin()
    this.run.log({ current_step: 'ON_PRESS_REFRESH' })
    this.times++
    this.run.go(this.task, this.scan)
  }

  private readonly plan: RunPlan = {
    tag: 'ScanBlueToothDeviceScreen ',
    rows: [],
    quit: plainQuit,
    deviceType,
    getEventId: () => 'BLUE_TOOTH_PAIR',
    getExit: ({ bleType = BlueToothPairStepFactory.OPL_BLUE_PAIR_TYPE }) => ({
      ...((this.devices.length > 1 || this.isLinked) && { value: 'BLE' }),
      record: { exit_reason: 'CANCEL_BY_USER', pair_duration_time: this.run?._getElapseTime(), bleType },
    }),
    begin: (run) => {
      this.stopListening = onNativeEvent('EVENT_GET_BLE_ARR', this.onFound)
      this.task = run.createTask(pairType, new BlueToothPairStepFactory())
      run.go(this.task, this.scan)
    },
  }

  private log(current_step: string, pair_status: string, more: object = {}): void {
    this.run?.log({ current_step, pair_status, current_ble_list: this.devices, times: this.times, ...more })
  }
  /** The step that searches for devices. */
  private readonly scan: RunStep<string | Error | undefined> = {
    step: BLUE_TOOTH_STEP.START_SCAN_BLUE_TOOTH_DEVICE,
    failure: () => ({ entry: BLUE_TOOTH_PAIR.ScanBlueToothDeviceFail, deviceType }),
    before: () => {
      runInAction(() => Object.assign(this, { foundDevices: [], isScanning: true, isExpected: false }))
      this.log('BEFORE_START_SCAN_BLUE_TOOTH_DEVICE', 'START')
    },
    judge: (answer, { run }) => {
      if (this.picked) return
      const record = 'AFTER_START_SCAN_BLUE_TOOTH_DEVICE'
      if (answer instanceof Error) {
        this.log(record, 'END', { response_message: BLUETOOTH_OFF })
        run.endLog(STOP_PAIR_TYPE.NO_PERMISSION)
        this.end()
        return void this.listener.powerless()
      }
      if (answer !== undefined && answer !== SCAN_ENDED) return
      runInAction(() => (this.isScanning = false))
      const duration_time = run._getElapseTime()
      if (answer) this.log(record, 'END', { duration_time })
      if (!answer || !this.devices.length) fail(this.scan.failure({}))
      run.count('FOUND_DEVICE', 'BLE')
      run.count('FOUND_DEVICE_TIME', duration_time)
    },
  }

  /** Lists the devices that are new in a report. Each report holds all that were found so far. */
  private readonly onFound = (found: readonly BleScanItem[]): void => {
    if (!this.isScanning) return
    const isListed = ({ name, mac }: BluetoothDevice) =>
      this.foundDevices.some((one) => one.name === name && one.mac === mac)
    const fresh = readReport(found).filter((one): one is NearbyDevice => Boolean(one.deviceid) && !isListed(one))
    const listed = fresh.filter((one) => !isHidden(one))
    if (listed.length) runInAction(() => (this.foundDevices = [...this.foundDevices, ...listed]))
    for (const { deviceid } of [...this.foundDevices, ...fresh]) void products.ask(deviceid)
    this.run?.log({
      current_step: 'START_SCAN_BLUE_TOOTH_DEVICE_RECEIVE_RESULT',
      pair_status: 'RECEIVING',
      receive_ble_list: this.devices,
    })
    const wanted = fresh.find(({ deviceid }) => deviceid.toLowerCase() === this.wanted?.toLowerCase())
    if (wanted) this.pick(wanted)
  }
  /** Links the device, which is then added. */
  pick = (device: NearbyDevice): void => {
    const { run, task } = this
    if (this.picked || !run || !task) return
    runInAction(() => Object.assign(this, { chosen: device, isScanning: false }))
    stopScan()
    const { name, mac } = device
    task.savePairInfo({ bleDeviceItem: { name, mac } })
    run.log({
      current_step: 'ON_PRESS_BLE_ITEM',
      ble_type: BlueToothPairStepFactory.QX_BLUE_PAIR_TYPE,
      item_info: device,
    })
    const { readFactory } = createLinkSteps((context) => {
      if (needsNoWifi(context)) return readIdentity()
      this.isLinked = true
      return void this.listener.linked()
    })
    run.go(task, readFactory)
  }
}
