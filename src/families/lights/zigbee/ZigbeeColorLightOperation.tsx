import { I18n, writePercent } from '../../../core/texts/I18n'
import { describeOnOff } from '../../../things/scenes/describeOnOff'
import { type OnOffChoice, OnOffOperationComponent } from '../../../things/scenes/OnOffOperationComponent'
import type { OnChangeOperation, SceneOperation, SceneOperationProps } from '../../../things/scenes/sceneContract'
import type { Params } from '../../../things/templates/template'
import { fromHsv, hexToRgb, type Rgb, rgb2Hsv } from '../../../ui/colour/colour'
import type { Kind, Wish } from '../shared/LightChoice'
import { type ChangeTask, WholeLightTask } from '../shared/LightPicker'
import { CCT, RGB } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

interface Entry {
  value: any
  disable: boolean
}
/** What of the light is set, and what stays as it is. Colours have no temperature, white has no hue. */
export type Entries = Partial<Record<'switch' | 'brightness' | 'colorTemp' | 'saturation' | 'hue' | 'colorMode', Entry>>
type Name = keyof Entries

const key = 'zigbeeLight'
/** The light's own names of what an entry holds. */
const entryOf: Record<string, Name> = {
  switch: 'switch',
  brightness: 'brightness',
  colorTemp: 'colorTemp',
  saturation: 'saturation',
  hue: 'hue',
  rgbBrightness: 'brightness',
  cctBrightness: 'brightness',
  colorMode: 'colorMode',
}
const term = /(\w+)\s*==\s*'([^']*)'/g

/** The whole light of a Zigbee lamp in one: on or off, white or colour, and how bright. */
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

  override getDefaultValue(): Entries {
    return structuredClone(this.device?.template?.sceneTemplate?.defualtValue ?? {})
  }
  static hueToRgb(hue: number | string): Rgb {
    return hexToRgb(fromHsv({ h: Number(hue), s: 1, v: 1 }))
  }

  /** What the light is told, or has told, as entries. Texts stay texts. */
  private static read(params: Params, device: any): SceneOperation[] {
    const operation = new ZigbeeColorLightOperation({ key, device, enable: true })
    const { value } = operation
    if (params['colorMode'] === RGB) delete value.colorTemp
    else if ('colorMode' in params) {
      delete value.saturation
      delete value.hue
    }
    for (const [name, told] of Object.entries(params)) {
      const entry = entryOf[name]
      if (!entry || !value[entry]) continue
      value[entry] = { value: name === 'hue' ? this.hueToRgb(told) : told, disable: false }
    }
    return [operation]
  }
  static override createWithString(expression: string, device: any): SceneOperation[] {
    const told = [...expression.matchAll(term)].map(([, name, text]) => [name!, text!] as const)
    return this.read(Object.fromEntries(told), device)
  }
  static override createWithObject(params: Params, device: any): SceneOperation[] {
    return Object.keys(params).some((name) => name in entryOf) ? this.read(params, device) : []
  }

  constructor(props: SceneOperationProps) {
    super({ ...props, key })
  }
  private get defaults(): Entries {
    return this.getDefaultValue()
  }
  get hasColors(): boolean {
    return 'hue' in this.defaults
  }
  get kinds(): readonly Kind[] {
    return this.hasColors ? ['white', 'color'] : ['white']
  }
  private get<T>(name: Name): T | undefined {
    const entry = this.value[name]
    return entry && !entry.disable ? entry.value : undefined
  }

  getPicker(change: ChangeTask) {
    const { kinds, wish } = this
    return {
      kinds,
      wish,
      word: this.value.switch?.value,
      onTurn: (word: string) => change(() => (this.value = { ...this.value, switch: { value: word, disable: false } })),
      onChange: (next: Wish) => change(() => this.setWish(next)),
    }
  }
  private get isColor(): boolean {
    return this.get('colorMode') === RGB || this.get('hue') !== undefined
  }
  get wish(): Wish {
    const saturation = Number(this.get('saturation') ?? 100)
    const { h } = rgb2Hsv(this.get<Rgb>('hue') ?? { r: 255, g: 0, b: 0 })
    const isSet = this.get('brightness') !== undefined || this.get('colorMode') !== undefined
    return {
      kind: isSet ? (this.isColor ? 'color' : 'white') : undefined,
      brightness: Number(this.get('brightness') ?? 100),
      temperature: Number(this.get('colorTemp') ?? 50),
      color: hexToRgb(fromHsv({ h, s: saturation / 100, v: 1 })),
    }
  }
  setWish({ kind, brightness, temperature, color }: Wish): void {
    const { switch: word = this.defaults.switch } = this.value
    const set = (value: unknown): Entry => ({ value, disable: false })
    const { h, s } = rgb2Hsv(color ?? { r: 255, g: 0, b: 0 })
    const mode = this.hasColors && { colorMode: set(kind === 'color' ? RGB : CCT) }
    const values = {
      white: { colorTemp: set(temperature) },
      color: { hue: set(ZigbeeColorLightOperation.hueToRgb(h)), saturation: set(Math.round(s * 100)) },
    }
    this.value =
      kind === 'white' || kind === 'color'
        ? { switch: word!, brightness: set(brightness), ...mode, ...values[kind] }
        : { ...this.defaults, switch: word! }
  }

  override getServerParams(): Params {
    const word = this.get<string>('switch') ?? 'on'
    const brightness = this.get('brightness')
    const colorTemp = this.get('colorTemp')
    if (this.disable) return {}
    if (word !== 'on' || (brightness ?? colorTemp ?? this.get('hue')) === undefined) return { switch: word }
    const plain = { switch: word, ltype: 'normal' }
    const bright = (name: string) => brightness !== undefined && { [name]: Number(brightness) }
    const white = colorTemp !== undefined && { colorTemp: Number(colorTemp) }
    if (!this.hasColors) return { ...plain, ...bright('brightness'), ...white }
    if (!this.isColor) return { ...plain, colorMode: CCT, ...bright('cctBrightness'), ...white }
    const hue = Math.round(rgb2Hsv(this.get<Rgb>('hue') ?? { r: 255, g: 0, b: 0 }).h) % 360
    return {
      ...plain,
      colorMode: RGB,
      hue,
      saturation: Number(this.get('saturation') ?? 100),
      ...bright('rgbBrightness'),
    }
  }
  /** As a condition only what the lamp is turned to counts, unless a stored one says more. */
  override getServerStr(): string {
    const { ltype: _, ...params } = this.getServerParams()
    return Object.entries(params)
      .map(([name, value]) => `update.params.${name}=='${value}'`)
      .join('&&')
  }
  override getDesc(): string {
    if (this.disable) return ''
    const word = I18n.t(this.get('switch') === 'off' ? 'OFF' : 'ON')
    const { kind, brightness } = this.wish
    if (!kind || this.get('switch') === 'off') return word
    return `${word}, ${I18n.t(kind === 'color' ? 'RGB_COLOURFUL_LIGHT' : 'RGB_WHITE_LIGHT')} ${writePercent(brightness)}`
  }
  override getSentence(name: string, isCondition: boolean): string {
    const sentence = describeOnOff(name, this.get<string>('switch') ?? 'on', isCondition)
    const [, light] = this.getDesc().split(', ')
    return light ? `${sentence}, ${light}` : sentence
  }

  override renderConditionPicker(onChange?: OnChangeOperation) {
    const choose = (word: OnOffChoice | undefined) => {
      this.value = { ...this.defaults, switch: { value: word ?? 'on', disable: false } }
      onChange?.(this.key, this.value, this.disable)
    }
    return <OnOffOperationComponent defaultValue={this.get<string>('switch')} onSubmitSwitch={choose} />
  }
}
