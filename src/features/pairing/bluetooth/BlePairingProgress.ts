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
import { type FoundDevice, type HomeWifi, PairProgress, renewIn } from '../many/PairProgress'
import { quietListener, quietPlan } from '../many/quietPlan'
import { runningSearches } from '../many/searches'
import { fail, PairRun, type RunStep, type StepContext } from '../run/PairRun'
import { rememberWifi } from '../run/rememberWifi'
import { Products } from './Products'
import { type Heard, isAtHome, isHidden, readReport } from './readReport'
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
/** Beside the tasks of the pages, which have numbers of their own. */
const taskKind = 118
const isOn = () => scanAccess.isOn
const failure = () => ({ entry: BLUE_TOOTH_PAIR.DeviceConnectWifiFail, deviceType })

/** The user helps a device that hasn't got on the home Wi-Fi. */
interface WifiChoice {
  device: FoundDevice
  networks: readonly WifiEntry[]
  isSearching: boolean
}
type Wifi = Pick<WifiEntry, 'ssid' | 'bssid' | 'rssi' | 'connected'> & { password: string }

const isSame = (one: FoundDevice, { mac, bleName }: FoundDevice): boolean =>
  Boolean(mac) && one.mac === mac && one.bleName === bleName

/**
 * Finds devices over Bluetooth, and adds the one that it is given. It gets the home Wi-Fi; where that has failed, the user
 * chooses among the networks that the device sees.
 */
export class BlePairingProgress extends PairProgress {
  bleList: readonly FoundDevice[] = []
  @observableRef accessor choice: WifiChoice | undefined = undefined
  private readonly products = new Products()
  /** The home Wi-Fi didn't take them. */
  private readonly refused = new Set<string>()
  private stopListening?: () => void
  /** For Bluetooth to be switched on again. */
  private stopWaiting?: () => void
  private scan?: PairTask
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
  private search(): void {
    this.scan = new PairTask(new BlueToothPairStepFactory())
    void this.scan.goStep(BLUE_TOOTH_STEP.START_FUSE_SCAN_BLUE_TOOTH_DEVICE, undefined, async (answer?: Error) => {
      if (answer?.message !== BLUETOOTH_OFF) return
      toast('NOT_OPEN_BLUE_TOOTH_CANNOT_PAIR')
      await scanAccess.look().catch(() => undefined)
      if (!scanAccess.isOn && runningSearches.has(this)) this.stopWaiting = when(isOn, () => this.search())
    })
  }
  clearTask = (): void => {
    runningSearches.delete(this)
    this.stopListening?.()
    this.stopWaiting?.()
    this.removeListener()
    this.scan?.stopPairTask()
    this.run?.close()
    runInAction(() => (this.choice = undefined))
  }

  /** Each report holds all that were found so far; what is known of them stays. */
  private readonly _getBleList = (report: readonly BleScanItem[]): void => {
    const toFound = ({ name: bleName, ...heard }: Heard) => ({ type: 'ble', bleName, ...heard }) as const
    const isListed = (heard: Heard) => this.bleList.some((one) => isSame(one, toFound(heard)))
    const found = readReport(report, this.products, isListed)
      .filter((heard) => !isHidden(heard))
      .map((heard): FoundDevice => {
        const device = { ...toFound(heard), status: 'init' } as const
        return isAtHome(heard.deviceid) ? { ...device, isAtHome: true } : device
      })
    if (!found.length) return
    this.bleList = [...this.bleList, ...found]
    this.handleFindedDevice()
    const ids = this.bleList.flatMap(({ deviceid }) => deviceid ?? [])
    void this.products.ask(ids, (id, product) => {
      this.bleList = this.bleList.map((one) => (one.deviceid === id ? { ...product, ...one } : one))
      this.handleFindedDevice()
    })
  }
  handleFindedDevice(): void {
    this.deviceFoundedOrAddedListener?.(this.bleList)
  }
  update(device: FoundDevice, fields: Partial<FoundDevice>): void {
    if (device.mac) this.bleList = renewIn(this.bleList, device, fields, (one) => isSame(one, device))
  }

  pair = (device: FoundDevice): void => {
    const { mac = '', bleName: name = '' } = device
    this.run?.close() // whatever it still hears acts on nobody
    const mustChoose = this.refused.has(mac)
    const tell = (fields: Partial<FoundDevice>) => {
      if (fields.failure === 'wifi') this.refused.add(mac)
      runInAction(() => (this.choice = undefined))
      this.update(device, fields)
      this.handleFindedDevice()
    }
    const ready = (context: StepContext) => {
      if (needsNoWifi(context)) {
        this.update(device, { provesNoWifi: true })
        return readIdentity()
      }
      return mustChoose ? this.letChoose(device) : this.joinHome
    }
    const begin = (run: PairRun) => {
      const task = (this.task = run.createTask(taskKind, new BlueToothPairStepFactory()))
      task.savePairInfo({ bleDeviceItem: { name, mac } })
      const { readFactory, connect } = createLinkSteps(ready)
      run.go(task, name.includes(QX_BLUE_PAIR_TYPE) ? readFactory : connect)
    }
    this.run = new PairRun(quietPlan(tag, begin), { pairType: taskKind }, quietListener(tell))
    tell({ status: 'pending' })
    this.run.start()
  }

  /** By its place if the device sees it, else by its name. */
  private readonly joinHome = searchWifi(
    () => undefined,
    (result, { task }) => {
      const { ssid, password } = this.wifi
      const seen = Array.isArray(result) ? result.find((network) => network.ssid === ssid) : undefined
      const { bssid = '', rssi = 1, connected = 0 } = seen ?? {}
      task.savePairInfo({ ssid, bssid, rssi, connected, password })
      return this.join((code) => (code ? fail(failure()) : undefined))
    },
  )
  private letChoose(device: FoundDevice): RunStep {
    runInAction(() => (this.choice = { device, networks: [], isSearching: true }))
    /** The device goes on looking while the user chooses, and even after that. */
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
  private readonly join = (answer: (code: number) => void): RunStep<JoinAnswer | undefined> => ({
    step: BLUE_TOOTH_STEP.DEVICE_CONNECT_WIFI,
    failure,
    async judge(reply, { info }) {
      if (!reply) fail({ ...failure(), kind: await getLinkFault() }) // the next try begins with a new link
      const { code } = judgeJoin(reply)
      if (!code) void rememberWifi(info)
      answer(code)
      return code ? undefined : readIdentity()
    },
  })

  /** The network that the user has chosen: 0 when the device is on it. Otherwise another may be tried. */
  deviceConnectWifi(wifi: Wifi, callback: (code: number) => void): void {
    const { run, task } = this
    if (!run || !task || run.isOver) return callback(-1)
    task.savePairInfo(wifi)
    const answer = (code: number) => {
      const { device } = this.choice ?? {}
      const isHome = wifi.ssid === this.wifi.ssid && wifi.password === this.wifi.password
      if (!code && device && !isHome) this.update(device, { provesNoWifi: true })
      if (!code) runInAction(() => (this.choice = undefined))
      callback(code)
    }
    run.go(task, this.join(answer))
  }
  /** The user gives up on this one; the next in the row has its turn. */
  stopChoosing = (): void => this.run?.fail(failure())
}
