import { I18n } from '../../../core/texts/I18n'
import { describeOnOff } from '../../../things/scenes/describeOnOff'
import { type OnOffChoice, OnOffOperationComponent } from '../../../things/scenes/OnOffOperationComponent'
import type { OnChangeOperation, SceneOperation, SceneOperationProps } from '../../../things/scenes/sceneContract'
import { lookUp } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'
import { fromHsv, hexToRgb, type Rgb, rgb2Hsv } from '../../../ui/colour/colour'
import { nameLight } from '../shared/lightActions'
import type { Kind, ChosenLight } from '../shared/LightChoice'
import { findScene } from '../shared/lightScenes'
import { type ChangeTask, WholeLightTask } from '../shared/LightPicker'
import { CCT, RGB } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

interface Entry {
  value: any
  disable: boolean
}
type Name = 'switch' | 'ltype' | 'brightness' | 'colorTemp' | 'saturation' | 'hue' | 'colorMode'
/**
 * The values that an action sets; disabled ones stay as they are. Colours have no temperature, white has no hue. `hue`
 * is an RGB colour, `ltype` is 'normal' or the name of a lamp's scene.
 */
export type Entries = Partial<Record<Name, Entry>>

const key = 'zigbeeLight'
/** The entry that holds each of the light's params. */
const entryOf: Record<string, Name> = {
  switch: 'switch',
  ltype: 'ltype',
  brightness: 'brightness',
  colorTemp: 'colorTemp',
  saturation: 'saturation',
  hue: 'hue',
  rgbBrightness: 'brightness',
  cctBrightness: 'brightness',
  colorMode: 'colorMode',
}
/** The entries that an action of this device type can have, all disabled. */
const getDefault = (device: any): Entries => structuredClone(device?.template?.sceneTemplate?.defualtValue ?? {})
const toEntry = (value: unknown): Entry => ({ value, disable: false })
/** Finds the parts of a condition, such as `hue=='120'`. */
const term = /(\w+)\s*==\s*(?:'([^']*)'|"([^"]*)"|([^\s&]+))/g

/**
 * A scene's action of a Zigbee light: on or off, white or colour, and brightness. `args` has values that another app has
 * stored, such as a scene of the lamp; they stay until the user chooses white or a colour.
 */
export class ZigbeeColorLightOperation extends WholeLightTask<Entries> {
  static readonly ACTION_ZIGBEE_LIGHT_KEY = key
  static readonly ACTION_PARAMS: Params = {
    switch: ['on', 'off'],
    brightness: [1, 100],
    colorTemp: [0, 100],
    saturation: [0, 100],
    hue: [0, 359],
    rgbBrightness: [0, 100],
    cctBrightness: [0, 100],
    colorMode: [CCT, RGB],
  }

  /** The values with which an action begins. A new one turns the light on, a stored one only if it says so. */
  override getDefaultValue(): Entries {
    return { ...getDefault(this.device), switch: toEntry('on') }
  }
  static hueToRgb(hue: number | string): Rgb {
    return hexToRgb(fromHsv({ h: Number(hue), s: 1, v: 1 }))
  }

  /** Reads params into entries. Texts stay texts. */
  private static read(params: Params, device: any): SceneOperation[] {
    const value = getDefault(device)
    const operation = new ZigbeeColorLightOperation({ key, value, device, enable: true })
    if (value.colorMode && 'rgbBrightness' in params) value.colorMode.value = RGB // whichever mode it leaves the lamp in
    if (params['colorMode'] === RGB) delete value.colorTemp
    else if ('colorMode' in params) {
      delete value.saturation
      delete value.hue
    }
    const others = Object.entries(params).filter(([name, param]) => {
      const entry = lookUp(entryOf, name)
      if (entry && value[entry]) value[entry] = toEntry(name === 'hue' ? this.hueToRgb(param) : param)
      return !entry
    })
    if (others.length) operation.args = Object.fromEntries(others)
    return [operation]
  }
  static override createWithString(expression: string, device: any): SceneOperation[] {
    const params = [...expression.matchAll(term)].map(
      ([, name, ...texts]) => [name!, texts.find(Boolean) ?? ''] as const,
    )
    return this.read(Object.fromEntries(params), device)
  }
  static override createWithObject(params: Params, device: any): SceneOperation[] {
    return Object.keys(params).some((name) => name in entryOf) ? this.read(params, device) : []
  }

  constructor(props: SceneOperationProps) {
    super({ ...props, key })
  }
  get hasColors(): boolean {
    return 'hue' in getDefault(this.device)
  }
  get kinds(): readonly Kind[] {
    return this.hasColors ? ['white', 'color'] : ['white']
  }
  private getValue<T>(name: Name): T | undefined {
    const entry = this.value[name]
    return entry && !entry.disable ? entry.value : undefined
  }

  getPicker(change: ChangeTask) {
    const { kinds, chosenLight } = this
    return {
      kinds,
      chosenLight,
      word: this.getValue<string>('switch'),
      onTurn: (word: string) => change(() => (this.value = { ...this.value, switch: toEntry(word) })),
      onChange: (next: ChosenLight) => change(() => this.setChosenLight(next)),
    }
  }
  private get isColor(): boolean {
    return this.value.colorMode?.value === RGB || this.getValue('hue') !== undefined
  }
  private readNumber(name: Name): number | undefined {
    const value = this.getValue(name)
    return value === undefined ? undefined : Number(value)
  }
  get chosenLight(): ChosenLight {
    const [brightness, temperature] = [this.readNumber('brightness'), this.readNumber('colorTemp')]
    const [hue, saturation = 100] = [this.getValue<Rgb>('hue'), this.readNumber('saturation')]
    const isSet = [brightness, temperature, hue, this.getValue('saturation'), this.getValue('colorMode')].some(
      (one) => one !== undefined,
    )
    return {
      kind: isSet ? (this.isColor ? 'color' : 'white') : undefined,
      brightness,
      temperature,
      ...(hue && { color: hexToRgb(fromHsv({ h: rgb2Hsv(hue).h, s: saturation / 100, v: 1 })) }),
    }
  }
  /** Stores the values that the user has changed; each value of the light is independent. */
  setChosenLight({ brightness, temperature, color, ...change }: ChosenLight): void {
    const { kind } = change
    const { switch: word } = this.value
    const isOther = 'kind' in change && kind !== this.chosenLight.kind
    if (isOther) this.args = undefined
    const { h, s } = rgb2Hsv(color ?? { r: 255, g: 0, b: 0 })
    this.value = {
      ...(isOther ? { ...(!kind && getDefault(this.device)), ...(word && { switch: word }) } : this.value),
      ...(isOther && kind && { ltype: toEntry('normal') }),
      ...(isOther && kind && this.hasColors && { colorMode: toEntry(kind === 'color' ? RGB : CCT) }),
      ...(brightness !== undefined && { brightness: toEntry(brightness) }),
      ...(temperature !== undefined && { colorTemp: toEntry(temperature) }),
      ...(color && { hue: toEntry(ZigbeeColorLightOperation.hueToRgb(h)), saturation: toEntry(Math.round(s * 100)) }),
    }
  }

  override getServerParams(): Params {
    if (this.disable) return {}
    const word = this.getValue<string>('switch')
    const turn = word !== undefined && { switch: word }
    const { brightness, temperature: colorTemp } = this.chosenLight
    if ((word ?? 'on') !== 'on') return { ...turn }
    const level = !this.hasColors ? 'brightness' : this.isColor ? 'rgbBrightness' : 'cctBrightness'
    const [ltype, colorMode, hue] = [this.getValue('ltype'), this.getValue('colorMode'), this.getValue<Rgb>('hue')]
    const saturation = this.readNumber('saturation')
    return {
      ...turn,
      ...this.args,
      ...(ltype !== undefined && { ltype }),
      ...(colorMode !== undefined && { colorMode }),
      ...(hue && { hue: Math.round(rgb2Hsv(hue).h) % 360 }),
      ...(saturation !== undefined && { saturation }),
      ...(brightness !== undefined && { [level]: brightness }),
      ...(colorTemp !== undefined && { colorTemp }),
    }
  }
  /** A condition only has on or off, unless a stored one has more. */
  override getServerStr(): string {
    return Object.entries(this.getServerParams())
      .map(([name, value]) => `update.params.${name}=='${value}'`)
      .join('&&')
  }
  override getDesc(): string {
    if (this.disable) return ''
    const word = this.getValue('switch')
    const { kind, brightness } = this.chosenLight
    const scene = findScene(this.getValue('ltype'))
    const light = kind ? nameLight(kind, brightness) : scene && I18n.t(scene.title)
    if (word === 'off') return I18n.t('OFF')
    return [word && I18n.t('ON'), light].filter(Boolean).join(', ')
  }
  override getSentence(name: string, isCondition: boolean): string {
    const word = this.getValue<string>('switch')
    if (word === undefined) return '' // without on or off there is no sentence
    const [, light] = this.getDesc().split(', ')
    return [describeOnOff(name, word, isCondition), light].filter(Boolean).join(', ')
  }

  override renderConditionPicker(onChange?: OnChangeOperation) {
    const choose = (word: OnOffChoice | undefined) => {
      this.value = { ...getDefault(this.device), switch: toEntry(word ?? 'on') }
      this.args = undefined
      onChange?.(this.key, this.value, this.disable)
    }
    return <OnOffOperationComponent defaultValue={this.getValue<string>('switch')} onSubmitSwitch={choose} />
  }
}
