import { reaction } from 'mobx'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { ThingsStore } from '../model/ThingsStore'
import { FirmWareFunctionConfig } from '../templates/FirmWareFunctionConfig'

const period = 50_000
const activeSeconds = 60

/** Tells devices that the app is in use, as some then report more. Each message lasts a minute, so it is repeated. */
class Manager {
  readonly uiActiveTimer = new Map<string, ReturnType<typeof setInterval>>()

  /** Begins to tell all devices that listen to it, also those that load later. Returns a function that stops it. */
  init(): () => void {
    const stop = reaction(
      () => ThingsStore.getDevices().filter((thing) => FirmWareFunctionConfig.getDeviceSupportUiActive(thing)),
      (listening) => {
        for (const { deviceid } of listening) this.setUiActiveTimer(deviceid)
        for (const id of this.uiActiveTimer.keys())
          if (!ThingsStore.findDeviceEntityById(id)) this.clearUiActiveTimer(id)
      },
      { fireImmediately: true },
    )
    return () => {
      stop()
      for (const id of this.uiActiveTimer.keys()) this.clearUiActiveTimer(id)
    }
  }
  /** Tells this device now and from then on that the app is in use. */
  setUiActiveTimer(deviceid: string): void {
    if (this.uiActiveTimer.has(deviceid)) return
    this.uiActiveTimer.set(
      deviceid,
      setInterval(() => this.send(deviceid), period),
    )
    this.send(deviceid)
  }
  clearUiActiveTimer(deviceid: string): void {
    clearInterval(this.uiActiveTimer.get(deviceid))
    this.uiActiveTimer.delete(deviceid)
  }
  private send(deviceid: string): void {
    const thing = ThingsStore.findDeviceEntityById(deviceid)
    if (thing && !thing.protocol.advertising) void OperatorUtils.handle(thing, { uiActive: activeSeconds })
  }
}

export const UiActiveManager = new Manager()
