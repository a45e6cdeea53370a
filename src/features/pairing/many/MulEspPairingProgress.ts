import { isPrivate } from '../../../connectivity/lan/certificates'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import type { PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { PairTask } from '../../../connectivity/pairing/PairTask'
import { type Learned, TouchedStepFactory } from '../../../connectivity/pairing/TouchedStepFactory'
import { LogUtil } from '../../../core/log/LogUtil'
import { onNativeEvent } from '../../../native/events'
import { MultiMEspTouchManager } from '../../../native/wifi'
import { PairRun } from '../run/PairRun'
import { readEspDevice } from '../single/espSteps'
import { type FoundDevice, type HomeWifi, PairProgress } from './PairProgress'
import { quietListener, quietPlan } from './quietPlan'
import { runningSearches } from './searches'

const tag = 'MulEspPairingProgress '

/** Callbacks for a page that writes a log of its own. */
export interface LogHooks {
  /** A device has joined the home Wi-Fi. */
  onJoined?(event: object): void
  /** A device was added or, with `failure`, couldn't be. */
  onEnded?(ip: string, failure?: PairErrorEntry): void
}

/** Sends out the home Wi-Fi to all new devices. Each that joins it is added at once, at the same time as the others. */
export class MulEspPairingProgress extends PairProgress {
  /** The runs that add devices, by the devices' addresses. */
  private readonly running = new Map<string, PairRun>()
  /** The ids of the devices, by their addresses. */
  private readonly ids = new Map<string, string>()
  /** The addresses of the devices that were added. */
  private readonly added = new Set<string>()
  private stopListening?: () => void
  private hasEnded = false

  constructor(
    private readonly wifi: HomeWifi,
    private readonly hooks: LogHooks = {},
  ) {
    super()
    this.startProgress()
  }

  /** Begins to send out the home Wi-Fi, and to listen for devices that join it. */
  startProgress(): void {
    this.hasEnded = false
    this.stopListening?.()
    this.stopListening = onNativeEvent('ESP_TOUCH_FOUND_DEVICE', this.onFound)
    runningSearches.add(this)
    const { ssid, password, bssid } = this.wifi
    void this.attempt(() => MultiMEspTouchManager.startEspTouchWithSsid(ssid, password, bssid))
  }
  /** Calls `work`; an error is only logged. */
  private async attempt(work: () => unknown): Promise<void> {
    try {
      await work()
    } catch (error) {
      LogUtil.warn(tag, (error as Error)?.message)
    }
  }
  /** Ends the search, and stops adding devices. */
  stopFoundMulEspTouch(): void {
    if (this.hasEnded) return
    this.hasEnded = true
    runningSearches.delete(this)
    this.stopListening?.()
    this.removeListener()
    for (const run of this.running.values()) run.quit()
    this.running.clear()
    void this.attempt(() => MultiMEspTouchManager.stopEspTouch(() => undefined))
  }
  clearTask = (): void => this.stopFoundMulEspTouch()

  /** The device at this address gets the home's password: one outside the home's network is ignored. */
  private readonly onFound = (event: { ip: string }): void => {
    const { ip } = event
    if (typeof ip !== 'string' || !isPrivate(ip)) return LogUtil.warn(tag, 'no address of the home')
    if (this.hasEnded || this.running.has(ip) || this.added.has(ip)) return
    this.hooks.onJoined?.(event)
    this.getDeviceMetaFromDevice(ip)
  }

  /** Adds the device at this address, or tries again. */
  getDeviceMetaFromDevice(ip: string): void {
    if (this.hasEnded || this.running.has(ip)) return
    const { succeeded, failed, ...listener } = quietListener((fields) => this.report(ip, fields))
    const run: PairRun = new PairRun(
      quietPlan(tag, () => run.go(run.adopt(run.pairType, task), readEspDevice)),
      { pairType: PAIR_TYPE.FUSE_PAIR, ...this.wifi, deviceIp: ip },
      {
        ...listener,
        succeeded: (device) => {
          this.running.delete(ip)
          this.added.add(ip)
          succeeded(device)
          this.hooks.onEnded?.(ip)
        },
        failed: (failure, info) => {
          this.running.delete(ip)
          failed(failure, info)
          this.hooks.onEnded?.(ip, failure.entry)
        },
      },
    )
    const task = new PairTask(new TouchedStepFactory((learned) => this.onLearned(ip, learned)))
    this.running.set(ip, run)
    run.start()
  }
  /** Reports what a step has learned about the device. */
  private onLearned(ip: string, learned: Learned): void {
    if (this.hasEnded) return
    if (learned.deviceid) this.ids.set(ip, learned.deviceid)
    this.report(ip, learned.deviceid ? { status: 'pending' } : learned)
  }
  /** Reports what has changed about a device, once its id is known. */
  private report(ip: string, fields: Partial<FoundDevice>): void {
    const deviceid = this.ids.get(ip)
    if (deviceid) this.handleFindedDevice({ type: 'esp', ip, deviceid, ...fields })
  }
  /** Tries again to add a device that couldn't be added. */
  pair = ({ ip = '', deviceid = '' }: FoundDevice): void => {
    this.ids.set(ip, deviceid)
    this.getDeviceMetaFromDevice(ip)
  }
}
