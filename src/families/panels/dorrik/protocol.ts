import { observable, observableRef } from 'mobx'
import { isRecord, toNumber } from '../../../core/util/outside'
import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import { reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** One of the hub's security modes, as the hub stores it. */
export interface SecurityRecord {
  /** 1, 2 or 3. */
  sid: number
  /** "home_mode", "away_mode", "sleep_mode", or the user's own word. */
  name?: string
  /** Whether this mode is armed. */
  enable?: boolean
  /** A touch on the hub's picture arms this mode. */
  default_armed?: boolean
  alarm_tone?: Params
  /** All devices behind the hub; those with `enable` trigger the alarm. */
  trigger_device_lists?: Params[]
}
/** The params of the three security modes. */
export const modeKeys = ['security_1', 'security_2', 'security_3'] as const

/** The home hub: it guards the home by itself, and can play sounds. */
export class DORRIK_PROTOCOL extends HUB_PROTOCOL {
  @observableRef accessor securityModesList: readonly (SecurityRecord | undefined)[] = []
  /** `sid` of the mode that a touch on the picture arms. */
  @observable accessor defaultMode = 1
  /** `sid` of the mode that was armed last. `arm_state` says whether it still is. */
  @observable accessor currentMode = 1
  /** Whether its system is open to developers, or once was. */
  @reported accessor rooted = false
  /** Whether its system is open to developers now. */
  @reported accessor maskrom = false

  override get subDevMaxNum(): number {
    return toNumber(this.params['subDevMaxNum'], 128)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    const place = (modeKeys as readonly string[]).indexOf(key)
    if (place >= 0 && isRecord(value)) {
      const sid = toNumber(value['sid'], place + 1)
      const modes = [...this.securityModesList]
      modes[place] = value as SecurityRecord
      this.securityModesList = modes
      if (value['default_armed'] === true) this.defaultMode = sid
      if (value['enable'] === true) this.currentMode = sid
    }
    super.updateParam(key, value, params)
  }
}
