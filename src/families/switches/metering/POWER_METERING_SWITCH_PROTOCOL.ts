import { observable, observableRef } from 'mobx'
import type { Thing } from '../../../things/model/Thing'
import { SINGLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import type { Params } from '../../../things/templates/template'

interface Limit {
  min: number
  max: number
}
/** A switch that measures what runs through it. */
export class POWER_METERING_SWITCH_PROTOCOL extends SINGLE_CHANNEL_PROTOCOL {
  protected override readonly fields = ['current', 'voltage', 'power', 'dayKwh', 'monthKwh', 'threshold']
  /** As the device reports them. */
  @observable accessor current = 0
  @observable accessor voltage = 0
  @observable accessor power = 0
  @observable accessor dayKwh = 0
  @observable accessor monthKwh = 0
  /** Within which limits the protection may be set, in hundredths of the unit that is shown. */
  @observableRef accessor threshold: Partial<Record<'actPow' | 'voltage' | 'current', Limit>> = {}

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.switches = this.switches.slice(0, 1)
    this.pulses = [{ outlet: 0, pulse: 'off', width: 500, switch: 'off' }]
    this.pulseWidth = 500
  }
}
