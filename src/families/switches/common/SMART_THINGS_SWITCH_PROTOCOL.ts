import { observable } from 'mobx'
import { createCommand, type SmartThingsCommand, smartThingsError } from '../../../things/kits/smartThings'
import type { HasOwnErrors, ShowsOnWatch, Switched } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** A socket of a partner's cloud. Its commands and states are grouped by capability. */
export class SMART_THINGS_SWITCH_PROTOCOL extends PROTOCOL implements Switched, HasOwnErrors, ShowsOnWatch {
  readonly ownErrors = smartThingsError
  /** "on" or "off". */
  @observable accessor SWITCH: string | undefined

  /** Reads whether the socket is on from a report of the partner's cloud, or from a command that it has accepted. */
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switch') this.SWITCH = value?.switch?.value
    // an accepted command counts at once, as the partner's cloud reports it late
    else if (key === 'commands') this.SWITCH = (value as SmartThingsCommand[]).at(-1)?.command ?? this.SWITCH
    else super.updateParam(key, value, params)
  }
  get isReported(): boolean {
    return this.SWITCH !== undefined
  }
  isOn(): boolean {
    return this.SWITCH === 'on'
  }
  turnOn(): Params {
    return { commands: [createCommand('switch', 'on')] }
  }
  turnOff(): Params {
    return { commands: [createCommand('switch', 'off')] }
  }
  toggle(isOn: boolean): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }
  updateToWatch(): Params {
    return { switch: this.SWITCH }
  }
}
