import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { ThingsStore } from '../../things/model/ThingsStore'

const pause = 50_000
/** For how long, and how often, the device then measures. */
const params = { subDevRssiSetting: { active: 60, duration: 5 } }

/** A sub-device tells its signal only for a while after it was asked: it is asked as long as somebody looks. */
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
