import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { ThingsStore } from '../../things/model/ThingsStore'

/** Milliseconds between two requests. */
const pause = 50_000
/** The request: the device then measures for 60 s, every 5 s. */
const params = { subDevRssiSetting: { active: 60, duration: 5 } }

/** Asks a sub-device for its signal again and again while a page is open, as it only reports for a minute each time. */
class Poller {
  private timer: ReturnType<typeof setInterval> | null = null

  /** Starts to ask the device; only one device is asked at a time. */
  setSubDeviceRssi(deviceid: string): void {
    this.clearSubDeviceRssi()
    const askForSignal = () => {
      const thing = ThingsStore.findDeviceEntityById(deviceid)
      if (thing) void OperatorUtils.handle(thing, params)
    }
    askForSignal()
    this.timer = setInterval(askForSignal, pause)
  }
  /** Stops asking. */
  clearSubDeviceRssi(): void {
    if (this.timer) clearInterval(this.timer)
    this.timer = null
  }
}

export const signalPoller = new Poller()
