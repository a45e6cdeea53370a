import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { ThingsStore } from '../../things/model/ThingsStore'

const pause = 50_000
/** The device then measures for 60 s, every 5 s. */
const params = { subDevRssiSetting: { active: 60, duration: 5 } }

/** Asks a sub-device for its signal again and again while a page is open, as it only reports for a minute each time. */
class Poller {
  private timer: ReturnType<typeof setInterval> | null = null

  setSubDeviceRssi(deviceid: string): void {
    this.clearSubDeviceRssi()
    const ask = () => {
      const thing = ThingsStore.findDeviceEntityById(deviceid)
      if (thing) void OperatorUtils.handle(thing, params)
    }
    ask()
    this.timer = setInterval(ask, pause)
  }
  clearSubDeviceRssi(): void {
    if (this.timer) clearInterval(this.timer)
    this.timer = null
  }
}

export const signalPoller = new Poller()
