import { lookUp } from '../../../../core/util/outside'
import type { Pace } from '../../../../things/kits/pacer/Pacer'
import type { HasUnreportedPowerOnState } from '../../../../things/protocol/abilities'
import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import type { Last } from '../../shared/LastValues'
import type { TabName } from '../../shared/settings'
import { LISTENING_LIGHT_PROTOCOL, type ChosenCommand } from './LISTENING_LIGHT_PROTOCOL'
import type { CommandTable } from './commands'
import { commands183 } from './commands183'
import { commands184, PARAMS_TYPE } from './commands184'
import type { WantedLight } from './wanted'

/** The numbers that commands have when a scene sends them. */
const fromScene = { light: 146, toggle: 17, preset: 32 }
/** Names a command that sets brightness, white or colour, with its number in scenes. */
const light = (name: string): ChosenCommand => ({ name, fromScene: fromScene.light })

/** One of the six presets as the user has made it: off, on, or a light. White runs from cold (0) to warm. */
export interface Preset {
  switch?: 'on' | 'off'
  ltype?: 'white' | 'color'
  light?: number
  white?: { br: number; ct: number }
  color?: Rgb
}
/** The lamp's numbers for what a preset sets. */
const kinds = { off: 0b000, on: 0b001, white: 0b010, color: 0b011 }
const storePreset = 34

/** The light that a lamp comes back with after a power cut; -1 is not set. */
export interface PowerOnLight {
  powerOnBright?: number
  powerOnColorTemp?: number
  powerOnColorRGB?: Rgb | -1
}
const storePowerOn = 48
/** The lamp's numbers for a light of the user's own after a power cut. */
const ownLight = { white: 4, color: 5 }
/** The lamp's numbers for the power-on states. */
const toKind = { off: 0, on: 1, stay: 2, diy: 4 } as const
export type PowerOnChoice = keyof typeof toKind
/** Whether a value of a `PowerOnLight` is set. */
export const isSet = <V>(value: V | -1 | undefined): value is V => value !== undefined && value !== -1

/** A white lamp with the commands of the second series. */
export class BLUETOOTH_LIGHT183_QJ_PROTOCOL extends LISTENING_LIGHT_PROTOCOL implements HasUnreportedPowerOnState {
  protected readonly table: CommandTable = commands183
  readonly pairCommand = PARAMS_TYPE.SEND_PAIR_CODE
  readonly lightKinds: readonly TabName[] = ['white']
  override readonly pace: Pace = { interval: 200, step: 2, repeats: true }

  /** The preset that was started last. */
  get scene(): number | undefined {
    const { scene = -1 } = this.last.values
    return scene < 0 ? undefined : scene
  }
  /** The advertisement for a command by its name. */
  getParams(member: string): Params {
    return this.toggleIndex(member)
  }

  /** Also remembers the white and the brightness of a mode, which are in its command. */
  protected override toLast(wanted: WantedLight): Partial<Last> {
    const [, , bright, colorTemp] = lookUp(this.table, wanted.lightMode) ?? []
    const isWhite = typeof bright === 'number' && typeof colorTemp === 'number'
    return { ...(isWhite && { bright, colorTemp, shining: 'white' }), ...super.toLast(wanted) }
  }
  protected chooseCommand(wanted: WantedLight): ChosenCommand {
    const { bright, colorTemp, lightMode } = wanted
    if (wanted.switch === undefined) return { name: 'SCENE', fromScene: fromScene.preset }
    if (lightMode) return light(lightMode)
    if (bright !== undefined && colorTemp !== undefined) return light('BRIGHTNESS_COLOR_TEMP')
    if (colorTemp !== undefined) return light('COLOR_TEMP')
    return bright === undefined ? this.chooseSwitch(wanted) : light('BRIGHTNESS')
  }
  /** The command for on or off. */
  protected chooseSwitch({ switch: word }: WantedLight): ChosenCommand {
    return { name: word === 'on' ? 'TUNRN_ON' : 'TUNRN_OFF', fromScene: fromScene.toggle }
  }

  /** The command that stores one of the presets in the lamp. */
  getLightScenes(index: number, preset: Preset): Params {
    const { ltype } = preset
    const kind = ltype && this.lightKinds.includes(ltype) ? ltype : preset.switch === 'on' ? 'on' : 'off'
    const first = kinds[kind] * 32 + index
    return this._getSendCommand({
      cmd: storePreset,
      param: this.toSixBytes([first, ...this.getPresetBytes(kind, preset)]),
    })
  }
  /** The values of a preset, as the command that stores it has them. */
  protected getPresetBytes(kind: keyof typeof kinds, { white }: Preset): number[] {
    return kind === 'white' && white ? [white.br, white.ct] : []
  }
  /** Fills the bytes of a command up with zeros, to six. */
  protected toSixBytes(bytes: readonly number[]): number[] {
    return [...bytes, 0, 0, 0, 0, 0].slice(0, 6).map(Math.round)
  }

  /** The seconds in which the lamp fades in. */
  get slowStartTime(): number {
    return this.last.values.slowStartTime ?? 0
  }
  /** The seconds in which the lamp fades out. */
  get slowCloseTime(): number {
    return this.last.values.slowCloseTime ?? 0
  }
  /** The command that sets how long the lamp takes to fade in or out. */
  getSlowParams(way: 'start' | 'close', seconds: number): Params {
    const [name, key] = way === 'start' ? ['SLOW_START', 'slowStartTime'] : ['SLOW_CLOSE', 'slowCloseTime']
    const time = { [key!]: seconds }
    return this.last.attach(time, this._getSendCommand(this.createCommand(name!, { ...this.getValues(), ...time })))
  }

  get powerOnBright(): number {
    return this.last.values.startupDiy?.['powerOnBright'] ?? -1
  }
  get powerOnColorTemp(): number {
    return this.last.values.startupDiy?.['powerOnColorTemp'] ?? -1
  }
  get powerOnColorRGB(): Rgb | -1 {
    return this.last.values.startupDiy?.['powerOnColorRGB'] ?? -1
  }
  /** What this phone has last told the lamp to do after a power cut; undefined before the first time. */
  get startup(): PowerOnChoice | undefined {
    return this.last.values.startup as PowerOnChoice | undefined
  }
  /** The command that stores the lamp's power-on state, by the lamp's number for it. */
  getPowerOnSetting(kind: number, light: PowerOnLight = this.last.values.startupDiy ?? {}): Params {
    const { powerOnBright = -1, powerOnColorTemp = -1, powerOnColorRGB = -1 } = light
    const isLeftInColor = powerOnColorTemp < 0 && this.last.values.shining === 'color'
    const wanted = isSet(powerOnColorRGB) ? powerOnColorRGB : isLeftInColor ? this.color : undefined
    const color = this.lightKinds.includes('color') ? wanted : undefined
    const sent = kind === ownLight.white && color ? ownLight.color : kind
    const { r, g, b } = color ?? { r: 0, g: 0, b: 0 }
    // missing values of the user's own light stay as they were; 0 would mean dark
    const toStoredValue = (value: number, last: number) => (value >= 0 ? value : kind === ownLight.white ? last : 0)
    const rest = sent === ownLight.color ? [r, g, b] : [toStoredValue(powerOnColorTemp, this.colorTemp)]
    const bright = toStoredValue(powerOnBright, this.bright)
    return this._getSendCommand({ cmd: storePowerOn, param: this.toSixBytes([sent, 0, bright, ...rest]) })
  }
  /** The command that stores the chosen power-on state in the lamp. */
  getPowerOnParams(choice: PowerOnChoice, startupDiy: PowerOnLight = {}): Params {
    return this.getPowerOnSetting(toKind[choice], choice === 'diy' ? startupDiy : undefined)
  }
  /** Remembers the choice, because the lamp doesn't report it. */
  keepPowerOn(choice: PowerOnChoice, startupDiy: PowerOnLight = {}): void {
    this.last.save({ startup: choice, ...(choice === 'diy' && { startupDiy }) })
  }
}

/** A lamp with colour and white, and the commands of the second series. */
export class BLUETOOTH_LIGHT184_QJ_PROTOCOL extends BLUETOOTH_LIGHT183_QJ_PROTOCOL {
  protected override readonly table = commands184
  override readonly lightKinds: readonly TabName[] = ['color', 'white']

  protected override chooseCommand(wanted: WantedLight): ChosenCommand {
    const { bright, colorTemp, color, lightMode } = wanted
    if (wanted.switch === undefined) return { name: 'SCENE', fromScene: fromScene.preset }
    if (bright !== undefined) {
      if (colorTemp !== undefined) return light('BRIGHTNESS_COLOR_TEMP')
      return light(color ? 'BRIGHTNESS_COLOR' : 'BRIGHTNESS')
    }
    if (colorTemp !== undefined) return light('COLOR_TEMP')
    if (color) return light('COLOR')
    return lightMode ? light(lightMode) : this.chooseSwitch(wanted)
  }
  protected override getPresetBytes(kind: keyof typeof kinds, preset: Preset): number[] {
    const { white, color, light: bright = white?.br ?? 100 } = preset
    if (kind === 'white' && white) return [bright, white.ct]
    return kind === 'color' && color ? [bright, color.r, color.g, color.b] : []
  }
}

/** A white lamp with two support lights. */
export class BLUETOOTH_LIGHT148_PROTOCOL extends BLUETOOTH_LIGHT183_QJ_PROTOCOL {
  override readonly pace: Pace = { interval: 500, end: 'inTurn', step: 2, repeats: true }

  /** The command for on or off. */
  getCommandCode(isOn: boolean): Params {
    return this.toCommand({ switch: isOn ? 'on' : 'off' })
  }
  /** The command that toggles one of the support lights. */
  _getSupportLight(number: 1 | 2): Params {
    return this.toggleIndex(`AUXILIARY_LIGHT${number}`)
  }
  _getBright(bright: number): Params {
    return this.toCommand({ switch: 'on', bright })
  }
  _getColorTemperature(colorTemp: number): Params {
    return this.toCommand({ switch: 'on', colorTemp })
  }
}
