import { putTags } from '../../../../things/changes/changeTag'
import type { HasUnreportedPowerOnState, PairsByCall } from '../../../../things/protocol/abilities'
import type { Params } from '../../../../things/templates/template'
import { RADIO_FAN_PROTOCOL } from '../RADIO_FAN_PROTOCOL'

/** The code of a key, and its parameters. */
export interface KeyCommand {
  cmd: number
  param1: number
  param2: number
}
/** The keys of a remote control, by their names. */
type KeyTable = Record<string, readonly [cmd: number, param1: number, param2?: number]>

/** The parameter for "toggle". */
const toggled = 2
/** The keys that the remotes of all such fans have. */
const remote: KeyTable = {
  switch: [1, toggled],
  mode: [2, 255],
  normal: [2, 0],
  nature: [2, 1],
  sleep: [2, 2],
  child: [2, 3],
  wind_percent: [3, 0],
  low: [4, 0],
  middle: [4, 1],
  high: [4, 2],
  add: [5, 1],
  sub: [5, 0],
  anion: [6, toggled],
  up_to_down: [7, toggled, 1],
  left_to_right: [7, toggled, 2],
  light: [8, toggled],
  silence: [10, 0],
  timer: [11, 0],
  obligate: [18, 0],
}

/** A fan light with the keys of a whole remote. */
export class BLUETOOTH_LIGHT_PROTOCOL extends RADIO_FAN_PROTOCOL implements PairsByCall {
  protected readonly table: KeyTable = remote

  /** The code and parameters of a key; undefined if the remote doesn't have it. */
  getCmdAndParam(name: string, value = 0): KeyCommand | undefined {
    const row = Object.hasOwn(this.table, name) ? this.table[name] : undefined
    if (!row) return undefined
    const [cmd, param1, param2 = 0] = row
    return { cmd, param1: name === 'wind_percent' ? value : param1, param2 }
  }
  /** The command for a key; undefined if the remote doesn't have it. */
  getCommandCode(name: string, value = 0): Params | undefined {
    const command = this.getCmdAndParam(name, value)
    return command && this.encode(command.cmd, [command.param1, command.param2])
  }
  /** The command that pairs the fan: the remote's pairing key or, if there is none, the key for the light. */
  getPairParams(): Params {
    return (this.getCommandCode('send_pair_code') ?? this.getCommandCode('light'))!
  }
}

const startupTag = 'fan_startup'
/** The keys that device lists show for this fan. */
export const listKeys = ['fan_open', 'fan_close', 'light_open', 'light_close']

/** A fan light whose light and fan can also be turned on or off directly, not only toggled. */
export class BLUETOOTH_FAN_LIGHT_PROTOCOL extends BLUETOOTH_LIGHT_PROTOCOL implements HasUnreportedPowerOnState {
  protected override readonly table: KeyTable = {
    ...remote,
    light_switch: [8, toggled],
    light_open: [8, 1],
    light_close: [8, 0],
    fan_switch: [12, toggled],
    fan_open: [12, 1],
    fan_close: [12, 0],
    send_pair_code: [13, 0],
    clear_pair_code: [13, 1],
    startup_off: [14, 0],
    startup_on: [14, 1],
    startup_stay: [14, 2],
  }
  /** The command for one of the `listKeys`. */
  toggleIndex(index: number): Params {
    return this.getCommandCode(listKeys[index]!)!
  }

  /** What the fan does after a power cut: "on", "off" or "stay". The fan never reports it, so a tag has the choice. */
  get startup(): string | undefined {
    return this.thing.tags.raw[startupTag] ?? undefined
  }
  getPowerOnParams(choice: string): Params {
    return this.getCommandCode(`startup_${choice}`) ?? {}
  }
  /** Stores the choice for `startup` in a tag. */
  keepPowerOn(choice: string): void {
    const tags = { [startupTag]: choice }
    this.thing.tags.setDynamicTags(tags)
    void putTags(this.thing, tags)
  }
}
