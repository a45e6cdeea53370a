import { observable, runInAction } from 'mobx'
import { isPrivate } from '../../../connectivity/lan/certificates'
import { endCallToMany } from '../../../connectivity/pairing/calls'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { getFailureKind, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { PairTask } from '../../../connectivity/pairing/PairTask'
import { switchedOn } from '../../../connectivity/pairing/switchedOn'
import { type Learned, TouchedStepFactory } from '../../../connectivity/pairing/TouchedStepFactory'
import { LogUtil } from '../../../core/log/LogUtil'
import { onNativeEvent } from '../../../native/events'
import { MultiMEspTouchManager } from '../../../native/wifi'
import { PairRun } from '../run/PairRun'
import { readEspDevice } from '../single/espSteps'
import { type FoundDevice, type HomeWifi, PairProgress } from './PairProgress'
import { quietPlan } from './quietPlan'
import { runningSearches } from './searches'

const tag = 'MulEspPairingProgress '

/** For a page that keeps a diary of its own. */
export interface Witness {
  heard?(event: object): void
  /** Without a failure the device was added. */
  ended?(ip: string, failure?: PairErrorEntry): void
}

/** Calls all devices that hear the home Wi-Fi. Each that joins it is added at once, side by side with the others. */
export class MulEspPairingProgress extends PairProgress {
  /** By address, in the order in which they were heard of. */
  readonly deviceInfo = observable.map<string, FoundDevice>({}, { deep: false })
  private readonly running = new Map<string, PairRun>()
  private stopListening?: () => void
  private end = false

  constructor(
    private readonly wifi: HomeWifi,
    private readonly witness: Witness = {},
  ) {
    super()
    this.startProgress()
  }

  startProgress(): void {
    this.end = false
    runInAction(() => this.deviceInfo.clear())
    this.stopListening?.()
    this.stopListening = onNativeEvent('ESP_TOUCH_FOUND_DEVICE', this.hear)
    runningSearches.add(this)
    switchedOn.note('callToMany', true)
    const { ssid, password, bssid } = this.wifi
    void this.call(() => MultiMEspTouchManager.startEspTouchWithSsid(ssid, password, bssid))
  }
  private async call(work: () => unknown): Promise<void> {
    try {
      await work()
    } catch (error) {
      LogUtil.warn(tag, (error as Error)?.message)
    }
  }
  stopFoundMulEspTouch(): void {
    if (this.end) return
    this.end = true
    runningSearches.delete(this)
    this.stopListening?.()
    this.removeListener()
    for (const run of this.running.values()) run.close()
    this.running.clear()
    void this.call(endCallToMany)
  }
  clearTask = (): void => this.stopFoundMulEspTouch()

  /** Whoever answers there gets the home's password: an address outside the home is nobody's. */
  private readonly hear = (event: { ip: string }): void => {
    const { ip } = event
    if (typeof ip !== 'string' || !isPrivate(ip)) return LogUtil.warn(tag, 'no address of the home')
    if (this.end || this.running.has(ip) || this.deviceInfo.get(ip)?.pairSuccess) return
    this.witness.heard?.(event)
    runInAction(() => this.deviceInfo.set(ip, { ...this.deviceInfo.get(ip), ip, type: 'esp' }))
    this.getDeviceMetaFromDevice(ip)
  }

  /** Runs all steps, also for the next try. */
  getDeviceMetaFromDevice(ip: string): void {
    if (this.end || this.running.has(ip)) return
    const run: PairRun = new PairRun(
      quietPlan(tag, () => run.go(run.adopt(run.pairType, task), readEspDevice)),
      { pairType: PAIR_TYPE.FUSE_PAIR, ...this.wifi, deviceIp: ip },
      {
        registered: () => this.set(ip, { isRegistered: true }),
        succeeded: ({ uiid, defaultName }) =>
          this.finish(ip, { status: 'reslove', pairSuccess: true, name: defaultName, ...(uiid && { uiid }) }),
        failed: ({ entry, code, isRegistered }) => {
          const failure = getFailureKind(entry, code)
          this.finish(
            ip,
            { status: 'reject', pairSuccess: false, failure, ...(isRegistered && { isRegistered }) },
            entry,
          )
        },
        left: () => undefined,
      },
    )
    const task = new PairTask(new TouchedStepFactory((learned) => this.learn(ip, learned)))
    this.running.set(ip, run)
    run.start()
  }
  private learn(ip: string, learned: Learned): void {
    if (this.end) return
    this.set(ip, learned.deviceid ? { ...learned, status: 'pending' } : learned)
    if (learned.deviceid && !this.deviceInfo.get(ip)?.uiid) void this.getDeviceFBBaseInfo(ip)
  }
  private finish(ip: string, fields: Partial<FoundDevice>, failure?: PairErrorEntry): void {
    this.running.delete(ip)
    this.set(ip, fields)
    this.witness.ended?.(ip, failure)
  }

  /** What its makers say of it; nobody waits for that. */
  async getDeviceFBBaseInfo(ip: string): Promise<void> {
    const reply = await PairHttpUtil.getDeviceFBInfo(this.deviceInfo.get(ip)?.deviceid ?? '')
    if (this.end || !reply || reply.error !== 0) return
    const { uiid, productFullName } = reply.data ?? {}
    this.set(ip, { ...(uiid && { uiid: parseInt(uiid, 10) }), ...(productFullName && { productFullName }) })
  }

  private set(ip: string, fields: Partial<FoundDevice>): void {
    const device = this.deviceInfo.get(ip)
    if (!device) return
    runInAction(() => this.deviceInfo.set(ip, { ...device, ...fields }))
    this.handleFindedDevice()
  }
  /** A device is shown once it is known what it is; if the cloud doesn't say, once it is known how it has ended. */
  handleFindedDevice(): void {
    const isKnown = ({ uiid, deviceid, status }: FoundDevice) => deviceid && (uiid || status !== 'pending')
    const known = [...this.deviceInfo.values()].filter(isKnown)
    if (known.length) this.deviceFoundedOrAddedListener?.(known)
  }
  update(device: FoundDevice, fields: Partial<FoundDevice>): void {
    const { ip } = device
    if (ip) runInAction(() => this.deviceInfo.set(ip, { ...(this.deviceInfo.get(ip) ?? device), ...fields }))
  }
  pair = ({ ip = '' }: FoundDevice): void => this.getDeviceMetaFromDevice(ip)
}
