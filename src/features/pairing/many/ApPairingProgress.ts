import { reaction } from 'mobx'
import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import { IotPairStepFactory } from '../../../connectivity/pairing/IotPairStepFactory'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { getIdFromSSID, isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { getJoined, type Hotspot, HotspotList } from '../hotspot/HotspotList'
import { createCameraSteps } from '../run/cameraSteps'
import { createHotspotSteps } from '../run/hotspotSteps'
import { PairRun } from '../run/PairRun'
import { type FoundDevice, type HomeWifi, PairProgress, renewIn } from './PairProgress'
import { quietListener, quietPlan } from './quietPlan'

const tag = 'ApPairingProgress '
const cameraLinkTimeout = 60_000

const device = createHotspotSteps({ rows: { identity: 0, settings: 0, register: 0 }, home: 'join' })
const camera = createCameraSteps({
  rows: { link: 0, identity: 0, home: 0, register: 0, finish: 0 },
  waitsForHome: () => false,
  deviceType: 'IOT_DEVICE',
  linkTimeout: cameraLinkTimeout,
})

const read = ({ ssid, rssi, uiid, productFullName }: Hotspot): FoundDevice => ({
  type: 'ap',
  status: 'init',
  deviceid: getIdFromSSID(ssid),
  deviceSSID: ssid,
  deviceRSSI: rssi,
  ...(uiid && { uiid }),
  ...(productFullName && { productFullName }),
})

/** Finds the networks that new devices open, and adds one device at a time: the phone has to join its network. */
export class ApPairingProgress extends PairProgress {
  /** The strongest first. Whoever was there once stays: a network comes and goes while its device is being added. */
  VelmoWifiList: readonly FoundDevice[] = []
  private readonly list = new HotspotList(() => undefined)
  private stopReading?: () => void
  private run?: PairRun

  constructor(private readonly wifi: HomeWifi) {
    super()
    this.startProgress()
  }
  /** How to talk to each device; nobody else needs to know. */
  get deviceInfo() {
    return this.list.deviceInfo
  }

  startProgress(): void {
    this.stopReading = reaction(
      () => this.list.rows,
      (rows) => this.take(rows),
    )
    this.list.start()
  }
  clearTask = (): void => {
    this.stopReading?.()
    this.removeListener()
    this.list.stop()
    this.run?.close()
  }

  private take(rows: readonly Hotspot[]): void {
    const isListed = ({ ssid }: Hotspot) => this.VelmoWifiList.some(({ deviceSSID }) => deviceSSID === ssid)
    const found = rows.filter((row) => !isListed(row)).map(read)
    // the cloud may say only later what a device is
    const named = rows.filter(
      ({ ssid, uiid }) => uiid && this.VelmoWifiList.some((one) => one.deviceSSID === ssid && !one.uiid),
    )
    if (!found.length && !named.length) return
    for (const { ssid, uiid, productFullName } of named)
      this.update({ type: 'ap', deviceSSID: ssid }, { uiid, ...(productFullName && { productFullName }) })
    this.VelmoWifiList = [...this.VelmoWifiList, ...found].sort((a, b) => b.deviceRSSI! - a.deviceRSSI!)
    this.handleFindedDevice()
  }
  handleFindedDevice(): void {
    this.deviceFoundedOrAddedListener?.(this.VelmoWifiList)
  }
  update(device: FoundDevice, fields: Partial<FoundDevice>): void {
    const { deviceSSID } = device
    if (deviceSSID)
      this.VelmoWifiList = renewIn(this.VelmoWifiList, device, fields, (one) => one.deviceSSID === deviceSSID)
  }

  connectVelmoAuto({ deviceSSID = '' }: FoundDevice): void {
    this.run?.close()
    const tell = (fields: Partial<FoundDevice>) => {
      this.update({ type: 'ap', deviceSSID }, fields)
      this.handleFindedDevice()
    }
    const isCamera = isHAPORNXWiFiSSID(deviceSSID)
    const begin = (run: PairRun) => {
      const factory = isCamera ? new IotPairStepFactory() : new ApPairStepFactory()
      run.go(run.createTask(run.pairType, factory), isCamera ? camera.join : device.join)
    }
    const joined = getJoined(deviceSSID, this.deviceInfo)
    this.run = new PairRun(
      quietPlan(tag, begin),
      { pairType: PAIR_TYPE.FUSE_PAIR, ...this.wifi, ...joined },
      quietListener(tell),
    )
    tell({ status: 'pending' })
    this.run.start()
  }
  pair = (found: FoundDevice): void => this.connectVelmoAuto(found)
}
