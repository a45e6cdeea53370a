import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { ThingsStore } from '../../things/model/ThingsStore'

const pause = 50_000
/** The device then measures for 60 s, every 5 s. */
const params = { subDevRssiSetting: { active: 60, duration: 5 } }

/** A sub-device reports its signal for a minute after each request, so it is asked again while the page is open. */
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
