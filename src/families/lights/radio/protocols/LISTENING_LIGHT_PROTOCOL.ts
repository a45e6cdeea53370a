import { observableRef } from 'mobx'
import type { NeedsFrames } from '../../../../connectivity/device'
import { CommonUtils } from '../../../../core/util/CommonUtils'
import { createAdvertisement, delayCommand } from '../../../../things/kits/advertising/createAdvertisement'
import type { Pace } from '../../../../things/kits/pacer/Pacer'
import type { CountsDown, PairsByCall } from '../../../../things/protocol/abilities'
import type { UpdateSource } from '../../../../things/protocol/PROTOCOL'
import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import { nextSerial } from '../../shared/lightFrames'
import { LIGHT_PROTOCOL } from '../../shared/LIGHT_PROTOCOL'
import type { Change, Tabs } from '../../shared/settings'
import { type Command, type CommandTable, type CommandValues, fillCommand } from './commands'
import { getLastValues, type Last, type LastValues } from '../../shared/LastValues'
import { readWanted, toLast, type WantedLight } from './wanted'

/** The command for the wanted light, and its number when it comes from a scene or a timer. */
export interface ChosenCommand {
  name: string
  fromScene?: number
}

const addressLength = 4
const red: Rgb = { r: 255, g: 0, b: 0 }

/**
 * A lamp without a connection: it takes Bluetooth advertisements and never answers, so only the last commands are known.
 * Behind a gateway it is also reached through the cloud, with plain params.
 */
export abstract class LISTENING_LIGHT_PROTOCOL extends LIGHT_PROTOCOL implements NeedsFrames, PairsByCall, CountsDown {
  protected abstract readonly table: CommandTable
  /** The command of the key "Pair". */
  abstract readonly pairCommand: string
  /** Whether the lamp sends its address and type while it is pairing. */
  readonly answersPairing: boolean = false
  /** The kinds of light that the lamp has. */
  abstract readonly lightKinds: readonly (keyof Tabs)[]
  readonly pace?: Pace
  /** The command that must reach the lamp half a second before a change. */
  get wakeCommand(): string | undefined {
    return undefined
  }

  @observableRef accessor addr: number[] = []
  /** Minutes until the lamp turns on, and until it turns off, for the command `setDelays`. */
  setDelayOn = 0
  setDelayOff = 0
  /** The last values that this phone has sent to the lamp. */
  readonly last: LastValues = this.createLast()

  protected createLast(): LastValues {
    return getLastValues(this.thing.deviceid)
  }
  /** A sent frame counts as the lamp's state, because the lamp never reports it. */
  readonly readsFrames = true
  /** Called with a report through a gateway, or with a frame that this phone has sent. */
  override updateParams(params: Params, source?: UpdateSource | false): void {
    if (params['advertiseData']) return this.last.markSent(params)
    super.updateParams(params, source)
    // the cloud's list may be older than this phone's last command
    if (!this.fromServer) this.last.save(this.toLast(readWanted(params)))
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'addr') this.addr = value ? CommonUtils.getAddr(value, addressLength) : []
    super.updateParam(key, value, params)
  }

  protected readonly defaultBright: number = 100
  get bright(): number {
    return this.last.values.bright ?? this.defaultBright
  }
  /** From cold (0) to warm, as the lamp's commands have it. */
  get colorTemp(): number {
    return this.last.values.colorTemp ?? 50
  }
  /** From warm (0) to cold, as pallets have it. */
  get colorTemperature(): number {
    return 100 - this.colorTemp
  }
  get color(): Rgb {
    return this.last.values.color ?? red
  }
  /** Whether the lamp was last set to a colour or to white; undefined after a mode or a preset. */
  get shownKind(): keyof Tabs | undefined {
    const { mode, scene = -1, shining } = this.last.values
    if (mode || scene >= 0) return undefined
    return shining && this.lightKinds.includes(shining) ? shining : this.lightKinds[0]
  }

  /** The values for a command: the wanted ones, and the last ones for all others. */
  protected getValues(wanted: WantedLight = {}): CommandValues {
    const { slowStartTime = 0, slowCloseTime = 0, scene = 0 } = this.last.values
    const colorTemp = wanted.colorTemp ?? this.colorTemp
    return {
      bright: wanted.bright ?? this.bright,
      colorTemp,
      colorTemperature: 100 - colorTemp,
      ...(wanted.color ?? this.color),
      scene: wanted.scene ?? Math.max(0, scene),
      slowStartTime,
      slowCloseTime,
      setDelayOn: this.setDelayOn,
      setDelayOff: this.setDelayOff,
      delay: 0,
    }
  }
  /** The values to remember after a command. */
  protected toLast(wanted: WantedLight): Partial<Last> {
    return toLast(wanted)
  }
  /** Chooses the command that sets the wanted light. */
  protected abstract chooseCommand(wanted: WantedLight): ChosenCommand

  /** Makes a command from its entry in the `table`, with these values. */
  protected createCommand(name: string, values: CommandValues): Command {
    const row = this.table[name]
    if (!row) throw new Error(`the lamp knows no ${name}`)
    return fillCommand(row, values)
  }
  /** A command by its name, with the lamp's last values. */
  getCmdAndParam(name: string, delay = 0): Command {
    return this.createCommand(name, { ...this.getValues(), delay })
  }
  /** A command by its name, with the values in `params`. */
  getSiriCmdAndParam(name: string, params: Params, delay = 0): Command {
    return this.createCommand(name, { ...this.getValues(readWanted(params)), delay })
  }

  /** The params that the phone sends as an advertisement. */
  protected _getSendCommand({ cmd, param }: Command): Params {
    return createAdvertisement({ command: cmd, params: param, address: this.addr, serial: nextSerial() })
  }
  /** A command for the phone's shortcuts, which make the advertisement themselves. */
  protected toSiri({ cmd, param }: Command): Params {
    return { cmd, advertiseData: param, address: [...this.addr] }
  }
  /** The advertisement for a command by its name. */
  toggleIndex(name: string): Params {
    return this._getSendCommand(this.getCmdAndParam(name))
  }
  getPairParams(): Params {
    return this.toggleIndex(this.pairCommand)
  }
  /** Starts a countdown in the lamp: minutes until it goes on, and until it goes off. */
  getDelayParams(untilOn: number, untilOff: number): Params {
    return this._getSendCommand({ cmd: delayCommand, param: [untilOn, untilOff, 0, 0, 0, 0] })
  }
  /** Like `toggleIndex`, for the phone's shortcuts. */
  siriToggleIndex(name: string): Params {
    return this.toSiri(this.getCmdAndParam(name))
  }

  /** The advertisement for the plain params of scenes, timers and widgets. */
  convertParamsToCommand(params: Params): Params {
    return this._getSendCommand(this.toSceneCommand(params))
  }
  /** Like `convertParamsToCommand`, for the phone's shortcuts. */
  convertParamsToSiriCommand(params: Params): Params {
    return this.toSiri(this.toSceneCommand(params))
  }
  /** How the phone makes the frame of a shortcut. */
  protected readonly protocolType: string = 'qj'
  /** A scene's action for the phone's shortcuts: the lamp takes all its parts in one command. */
  getSiriObj(params: Params): Params {
    return { ...this.convertParamsToSiriCommand(params), protocolType: this.protocolType }
  }
  /** The command for a scene's action. */
  private toSceneCommand(params: Params): Command {
    const { name, fromScene } = this.chooseCommand(readWanted(params))
    const { cmd, param } = this.getSiriCmdAndParam(name, params)
    return { cmd: fromScene ?? cmd, param }
  }

  /**
   * The command for a change on the lamp's own pages. Groups get plain params: each of their lamps makes an advertisement
   * with its own address.
   */
  toCommand(params: Params): Params {
    const { online, groupThing } = this.thing
    if (online || groupThing) return params
    const wanted = readWanted(params)
    const command = this.createCommand(this.chooseCommand(wanted).name, this.getValues(wanted))
    return this.last.attach(this.toLast(wanted), this._getSendCommand(command))
  }

  getTabs(): Tabs {
    const { bright: brightness, lightKinds } = this
    const toParams =
      <V>(toValue: (value: V) => Params) =>
      (change: Change<V>): Params =>
        this.toCommand({
          switch: 'on',
          ...(change.brightness !== undefined && { bright: change.brightness }),
          ...(change.value !== undefined && toValue(change.value)),
        })
    const white = {
      brightness,
      value: this.colorTemperature,
      toParams: toParams((value: number) => ({ colorTemp: 100 - value })),
    }
    const color = {
      brightness,
      value: this.color,
      toParams: toParams(({ r, g, b }: Rgb) => ({ colorR: r, colorG: g, colorB: b })),
    }
    return { ...(lightKinds.includes('white') && { white }), ...(lightKinds.includes('color') && { color }) }
  }
}
