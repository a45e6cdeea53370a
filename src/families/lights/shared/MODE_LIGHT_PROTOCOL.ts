import { observable } from 'mobx'
import { readNumber } from '../../../core/util/outside'
import { reported, reportedAs } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { LIGHT_PROTOCOL } from './LIGHT_PROTOCOL'

/** The state that LED strips with Wi-Fi and bed lamps have in common: a kind of light, and a mode with its speed. */
export abstract class MODE_LIGHT_PROTOCOL extends LIGHT_PROTOCOL {
  /** The param `switch`: "on" or "off". */
  @observable accessor SWITCH: string | undefined
  /** The number of the light's animated mode or scene. */
  @reportedAs(readNumber) accessor mode = 1
  /** Whether the light shows a colour (1) or white (2); 3 for a scene of a bed lamp. */
  @reportedAs(readNumber) accessor light_type = 1
  @reportedAs(readNumber) accessor bright = 1
  @reportedAs(readNumber) accessor speed = 1
  /** The sensitivity of the light's microphone, for music. */
  @reportedAs(readNumber) accessor sensitive = 1
  /** "on": after each switching the light returns to its other state by itself, `pulseWidth` ms later. */
  @reported accessor pulse = 'off'
  @reportedAs(readNumber) accessor pulseWidth = 500

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switch') this.SWITCH = value
    else super.updateParam(key, value, params)
  }
  override get isReported(): boolean {
    return this.SWITCH !== undefined
  }
  override isOn(): boolean {
    return this.SWITCH === 'on'
  }
}
