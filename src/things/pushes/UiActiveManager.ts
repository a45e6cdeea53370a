import { autorun } from 'mobx'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { ThingsStore } from '../model/ThingsStore'
import { FirmWareFunctionConfig } from '../templates/FirmWareFunctionConfig'

const period = 50_000
const activeFor = 60

/** Some devices report more while somebody looks; they are told again and again that this is so. */
class Manager {
  readonly uiActiveTimer = new Map<string, ReturnType<typeof setInterval>>()

  init(): () => void {
    const stop = autorun(() => {
      const devices = ThingsStore.getDevices()
      for (const thing of devices)
        if (FirmWareFunctionConfig.getDeviceSupportUiActive(thing)) this.setUiActiveTimer(thing.deviceid)
      const there = new Set(devices.map(({ deviceid }) => deviceid))
      for (const id of this.uiActiveTimer.keys()) if (!there.has(id)) this.clearUiActiveTimer(id)
    })
    return () => {
      stop()
      for (const id of this.uiActiveTimer.keys()) this.clearUiActiveTimer(id)
    }
  }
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
    if (thing && !thing.protocol['advertising']) void OperatorUtils.handle(thing, { uiActive: activeFor })
  }
}

export const UiActiveManager = new Manager()
