import { reaction } from 'mobx'
import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import { IotPairStepFactory } from '../../../connectivity/pairing/IotPairStepFactory'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { getFailureKind } from '../../../connectivity/pairing/PairErrorCode'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { getIdFromSSID, isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { askHowToJoin, type Hotspot, HotspotList } from '../hotspot/HotspotList'
import { createCameraSteps } from '../run/cameraSteps'
import { isOnWifi } from '../run/explainFailure'
import { goOn } from '../run/goOn'
import { createHotspotSteps } from '../run/hotspotSteps'
import { PairRun } from '../run/PairRun'
import { type FoundDevice, type HomeWifi, PairProgress } from './PairProgress'
import { quietListener, quietPlan } from './quietPlan'

const tag = 'ApPairingProgress '
const cameraLinkTimeout = 60_000

const deviceSteps = createHotspotSteps({ rows: { identity: 0, settings: 0, register: 0 }, home: 'join' })
const cameraSteps = createCameraSteps({
  rows: { link: 0, identity: 0, home: 0, register: 0, finish: 0 },
  waitsForHome: () => false,
  deviceType: 'IOT_DEVICE',
  linkTimeout: cameraLinkTimeout,
})

/** The fields that identify a device. */
const getKey = (deviceSSID: string) => ({ type: 'ap', deviceid: getIdFromSSID(deviceSSID), deviceSSID }) as const

/** Finds the networks that new devices open, and adds one device at a time: the phone has to join its network. */
export class ApPairingProgress extends PairProgress {
  private readonly list = new HotspotList(() => undefined)
  /** Networks that were reported already, as they come and go while their devices are being added. */
  private readonly reported = new Set<string>()
  private stopReading?: () => void
  private run?: PairRun

  constructor(
    private readonly wifi: HomeWifi,
    /** What is known of devices that have joined the home Wi-Fi, but couldn't be registered, by the names of their own networks. */
    private readonly onWifi: Map<string, PairInfo>,
  ) {
    super()
    this.startProgress()
  }

  startProgress(): void {
    this.stopReading = reaction(
      () => this.list.rows,
      (rows) => rows.forEach(this.onHotspot),
    )
    this.list.start()
  }
  clearTask = (): void => {
    this.stopReading?.()
    this.removeListener()
    this.list.stop()
    this.run?.quit()
  }

  private readonly onHotspot = ({ ssid, rssi, uiid }: Hotspot): void => {
    if (this.reported.has(ssid)) return
    this.reported.add(ssid)
    this.handleFindedDevice({ ...getKey(ssid), status: 'init', deviceRSSI: rssi, ...(uiid && { uiid }) })
  }

  /** Joins the device's network and adds the device. The next try goes on where this one has stopped. */
  connectVelmoAuto({ deviceSSID = '' }: FoundDevice): void {
    this.run?.close()
    const updateRow = (fields: Partial<FoundDevice>) => this.handleFindedDevice({ ...getKey(deviceSSID), ...fields })
    const isCamera = isHAPORNXWiFiSSID(deviceSSID)
    const known = this.onWifi.get(deviceSSID)
    this.onWifi.delete(deviceSSID)
    const begin = async (run: PairRun) => {
      if (known) return goOn(run, known)
      const info = await askHowToJoin(deviceSSID, run.pairInfo)
      if (run.isOver) return
      const factory = isCamera ? new IotPairStepFactory() : new ApPairStepFactory()
      run.go(run.createTask(run.pairType, factory, info), isCamera ? cameraSteps.join : deviceSteps.join)
    }
    const info = { pairType: PAIR_TYPE.FUSE_PAIR, ...this.wifi }
    const listener = quietListener(updateRow)
    this.run = new PairRun(quietPlan(tag, begin), info, {
      ...listener,
      failed: (failure, pairInfo) => {
        const { kind = getFailureKind(failure.entry, failure.code) } = failure
        if (isOnWifi(pairInfo, kind)) this.onWifi.set(deviceSSID, pairInfo)
        listener.failed(failure, pairInfo)
      },
    })
    this.run.start()
  }
  pair = (found: FoundDevice): void => this.connectVelmoAuto(found)
}
