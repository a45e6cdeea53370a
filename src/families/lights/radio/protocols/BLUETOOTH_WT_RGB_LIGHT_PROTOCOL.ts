import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'
import { onlyLast, type Pace } from '../../../../things/kits/pacer/Pacer'
import type { Params } from '../../../../things/templates/template'
import { hexToRgb, type Rgb, rgbToHex } from '../../../../ui/colour/colour'
import type { Change, TabName, Tabs } from '../../shared/settings'
import { LISTENING_LIGHT_PROTOCOL, type ChosenCommand } from './LISTENING_LIGHT_PROTOCOL'
import type { Command, CommandTable } from './commands'
import { type Last, LastValues } from '../../shared/LastValues'
import { commands166 } from './commands166'
import type { WantedLight } from './wanted'

/** Commands of the first series, under the names that the oldest lamps have for them. */
const commands = {
  sendPairCode: commands166.sendPairCode,
  turnWTLightOn: commands166.turnOn,
  turnWTLightOff: commands166.turnOff,
  turnRGBLightOn: commands166.turnOn,
  turnRGBLightOff: commands166.turnOff,
  selectWTColourTemp: [18, 1, 0, 'colorTemp'],
  selectWTLightIntensity: commands166.selectLightIntensity,
  selectRGBLightColorAndIntensity: commands166.selectRGBAndBright,
} as const satisfies CommandTable

const defaultLevel = 50
const keys = { color: 'rgbLightColor', colorTemp: 'wtLight', colorBright: 'lightbright', bright: 'wtbright' } as const
type Kept = keyof typeof keys

/** The last values that were set on this phone. All lamps of these types share them, under their old storage keys. */
class SharedValues extends LastValues {
  /** Keeps the brightness of the colour apart from that of the white. */
  override save({ bright, color, ...rest }: Partial<Last>): void {
    const brightness = bright !== undefined && (color ? { colorBright: bright } : { bright })
    super.save({ ...rest, ...(color && { color }), ...brightness })
  }
  protected override async read(): Promise<Partial<Last>> {
    const names = Object.keys(keys) as Kept[]
    const stored = await Promise.all(names.map(async (name) => [name, await DataStorageUtils.get(keys[name])] as const))
    const { color, ...numbers } = Object.fromEntries(stored.filter(([, value]) => value !== null))
    return { ...numbers, ...(color && { color: hexToRgb(color) }) }
  }
  protected override async write(change: Partial<Last>): Promise<void> {
    const { color } = change
    const values: Partial<Record<Kept, unknown>> = { ...change, color: color && rgbToHex(color.r, color.g, color.b) }
    const names = (Object.keys(keys) as Kept[]).filter((name) => name in change)
    await Promise.all(names.map((name) => DataStorageUtils.save(keys[name], values[name])))
  }
}
const shared = new SharedValues('')

const tabs: Record<number, readonly TabName[]> = { 123: ['white'], 124: ['color'], 125: ['color', 'white'] }
/** The type that must be turned on before it accepts anything else. */
const slowWaker = 124

/** The oldest lamps without a connection. The phone's native module makes their frames. */
export class BLUETOOTH_WT_RGB_LIGHT_PROTOCOL extends LISTENING_LIGHT_PROTOCOL {
  protected readonly table: CommandTable = commands
  readonly pairCommand = 'sendPairCode'
  override readonly answersPairing = true
  protected override readonly defaultBright = defaultLevel
  override readonly pace: Pace = { ...onlyLast, ...(this.wakeCommand && { end: 500 }) }

  protected override createLast(): LastValues {
    return shared
  }
  get lightKinds(): readonly TabName[] {
    return tabs[this.thing.uiid] ?? tabs[125]!
  }
  /** The command that the lamp needs half a second before a change. */
  override get wakeCommand(): string | undefined {
    return this.thing.uiid === slowWaker ? 'turnRGBLightOn' : undefined
  }

  /** The colour that was set last. */
  get defaultColor(): Rgb {
    return this.color
  }
  /** The white that was set last, from cold (0) to warm. */
  get defaultLight(): number {
    return this.colorTemp
  }
  /** The brightness of the colour. */
  get LIGHT_BRIGHT(): number {
    return this.last.values.colorBright ?? defaultLevel
  }
  /** The brightness of the white. */
  get WT_BRIGHT(): number {
    return this.bright
  }

  protected chooseCommand({ switch: word, bright, colorTemp, color }: WantedLight): ChosenCommand {
    if (color) return { name: 'selectRGBLightColorAndIntensity' }
    if (colorTemp !== undefined) return { name: 'selectWTColourTemp' }
    if (bright !== undefined) return { name: 'selectWTLightIntensity' }
    return { name: `turn${this.lightKinds.includes('color') ? 'RGB' : 'WT'}Light${word === 'on' ? 'On' : 'Off'}` }
  }
  override getCmdAndParam(name: string): Command {
    const bright = name === 'selectRGBLightColorAndIntensity' ? this.LIGHT_BRIGHT : this.WT_BRIGHT
    return this.createCommand(name, { ...this.getValues(), bright })
  }
  /** The params from which the phone's native module makes the advertisement. */
  protected override _getSendCommand(command: Command): Params {
    return this.toSiri(command)
  }
  /** The same params, for the phone's shortcuts. */
  protected override toSiri({ cmd, param }: Command): Params {
    return { cmd, advertiseData: param, address: this.params['addr'] ?? '' }
  }
  /** Returns the same as `toggleIndex`, under the name that scenes call. */
  getCommandCode(name: string): Params {
    return this.toggleIndex(name)
  }
  protected override readonly protocolType = 'wxd'

  /** Colour and its brightness always go together. */
  override getTabs(): Tabs {
    const { white, color } = super.getTabs()
    const toParams = (_: unknown, { brightness, value: { r, g, b } }: Required<Change<Rgb>>) =>
      this.toCommand({ switch: 'on', bright: brightness, colorR: r, colorG: g, colorB: b })
    return { ...(white && { white }), ...(color && { color: { ...color, brightness: this.LIGHT_BRIGHT, toParams } }) }
  }
}
