import { action } from 'mobx'
import { LogUtil } from '../../../core/log/LogUtil'
import { readMoment } from '../../../core/util/TimeUtil'
import { now } from '../../../core/util/now'
import type { Thing } from '../../../things/model/Thing'
import type { UpdateSource } from '../../../things/protocol/PROTOCOL'
import { world } from '../../../things/protocol/world'
import type { Params } from '../../../things/templates/template'
import { WIFI_SENSOR_PROTOCOL } from '../shared/WIFI_SENSOR_PROTOCOL'

/** The `type` of a report that the sensor was removed. */
const takenOff = '6'
/** A door sensor with Wi-Fi, which needs no hub. */
export class WIFI_DOOR_SENSOR_PROTOCOL extends WIFI_SENSOR_PROTOCOL {
  /** "on" while the door is open. */
  get switch(): string | undefined {
    return this.params['switch']
  }
  /** When it last moved, in milliseconds. */
  get movedAt(): number | undefined {
    return readMoment(this.params['actionTime'])
  }
  /** The sensor was removed from the door, so that the door's state isn't known. */
  get isTakenOff(): boolean {
    return String(this.params['type']) === takenOff
  }
  isOn(): boolean {
    return this.switch === 'on'
  }
}

/** In ms. The sensor reports every two hours, and when the door moves. */
const maxSilence = 7_500_000

/** Whether a door magnet has reported recently enough to count as online. */
export function isDoorMagneticOnline(thing: Pick<Thing, 'unwatchedParams'> | undefined): boolean {
  const { actionTime, lastUpdateTime } = thing?.unwatchedParams ?? {}
  return [actionTime, lastUpdateTime].some((time) => now() - (readMoment(time) ?? 0) < maxSilence)
}

/** An older door sensor. The cloud doesn't say whether it is online, so the app judges by the time of its last report. */
export class DOOR_MAGNETIC_PROTOCOL extends WIFI_DOOR_SENSOR_PROTOCOL {
  get deviceid(): string {
    return this.thing.deviceid
  }

  /** Adds a report to the sensor's state. Its time also decides whether the sensor counts as online. */
  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    try {
      Object.assign(this.params, params)
      this.checkOnline()
      this.endFirmwareUpdate()
      world.deviceUpdated(this.thing, source)
    } catch (error) {
      LogUtil.error('DOOR_MAGNETIC_PROTOCOL ', this.deviceid, ' ', (error as Error).message)
    }
  }
  @action checkOnline(): void {
    const isOnline = isDoorMagneticOnline(this.thing)
    if (this.thing.online !== isOnline) this.thing.online = isOnline
  }
  /** Ends a firmware update once the sensor reports another version. */
  private endFirmwareUpdate(): void {
    const { params } = this
    const firmware = 'upgradeInfo' in params ? world.findFirmware(this.deviceid) : undefined
    if (!firmware || firmware.firewareVersion === params['fwVersion']) return
    firmware.updateFwVersion(params['fwVersion'])
    delete params['upgradeInfo']
  }
}
