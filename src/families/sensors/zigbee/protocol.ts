import { observable } from 'mobx'
import { ZigbeeSubDeviceProtocolBase } from '../../../things/kits/ZigbeeSubDeviceProtocolBase'
import { readNoticed } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'
import type { HasBattery, HasOnState } from '../../../things/protocol/abilities'
import { PROTOCOL, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** A sensor behind a Zigbee hub. `sensor` of its template is the param that says whether it notices something. */
export class ZIGBEE_SENSOR_PROTOCOL extends ZigbeeSubDeviceProtocolBase implements HasOnState {
  /** When it noticed something last, in milliseconds. */
  @reportedNumber accessor trigTime: number | undefined

  /** Whether it notices something now; nothing before its first report. */
  get hasNoticed(): boolean | undefined {
    const { sensor } = this.thing.template
    return sensor && readNoticed(this.thing.params[sensor])
  }
  /** Whether the sensor's tile is lit: while it notices something. */
  isOn(): boolean {
    return this.hasNoticed === true
  }
}

/** What `getScenceKey` returns for each type. New types need no entry. */
const scenceKeys: Record<number, string> = {
  1002: 'multichannel_double',
  1003: 'multichannel_three',
  1004: 'multichannel_four',
  1006: 'multichannel_six',
}
/** The state of a wireless switch: how it was pressed last. */
export class ZIGBEE_SCENE_SWITCH_PROTOCAL extends PROTOCOL implements HasBattery {
  /** How it was pressed: an index in `presses`. */
  @reportedNumber accessor key: number | undefined
  /** Which button, from 0. */
  @reportedNumber accessor outlet: number | undefined
  /** When it was pressed last, in milliseconds. */
  @reportedNumber accessor trigTime: number | undefined
  @reportedNumber accessor battery: number | undefined
  /** Whether the switch reports its battery. */
  @observable accessor isSupportPowConfig = false

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.isSupportPowConfig = 'battery' in params
  }
  /** A name for the number of buttons. No page uses it. */
  getScenceKey(): string | undefined {
    return scenceKeys[this.thing.uiid]
  }
}

/** The state of a repeater, which extends a hub's range. */
export class ZIGBEE_REPEATER_PROTOCOL extends ZigbeeSubDeviceProtocolBase {}
