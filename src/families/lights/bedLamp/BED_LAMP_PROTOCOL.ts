import { readNumber } from '../../../core/util/outside'
import { I18n } from '../../../core/texts/I18n'
import { reportedAs } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { rgbToHex, type Rgb } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import { MODE_LIGHT_PROTOCOL } from '../shared/MODE_LIGHT_PROTOCOL'
import { type ModeLamp, toShade, toWhiteType, whiteTypes } from '../shared/ModeLamp'
import type { TabName, Tabs } from '../shared/settings'
import { bedLampScenes } from './bedLampScenes'

/** A lamp beside the bed: one colour, one of three whites, or one of eight scenes. */
export class BED_LAMP_PROTOCOL extends MODE_LIGHT_PROTOCOL implements ModeLamp {
  static readonly TYPE_COLD = whiteTypes.TYPE_COLD
  static readonly TYPE_MIDDLE = whiteTypes.TYPE_MIDDLE
  static readonly TYPE_WARM = whiteTypes.TYPE_WARM
  static readonly MODE_COLOR = 1
  static readonly MODE_WHITE = 2
  static readonly MODE_SCENE = 3

  /** The white that the lamp shows: one of the `whiteTypes`, or 0 if it hasn't reported any. */
  @reportedAs(readNumber) accessor temperatureClass = 0
  @reportedAs(readNumber) accessor colorR = 255
  @reportedAs(readNumber) accessor colorG = 0
  @reportedAs(readNumber) accessor colorB = 0

  isColorMode(): boolean {
    return this.light_type === BED_LAMP_PROTOCOL.MODE_COLOR
  }
  isWhiteMode(): boolean {
    return this.light_type === BED_LAMP_PROTOCOL.MODE_WHITE
  }
  isSceneMode(): boolean {
    return this.light_type === BED_LAMP_PROTOCOL.MODE_SCENE
  }
  /** One of the `whiteTypes`. */
  getColdWarmType(): number {
    return this.temperatureClass || whiteTypes.TYPE_MIDDLE
  }
  getRGBColorHex(): string {
    return rgbToHex(this.colorR, this.colorG, this.colorB)
  }
  getMinValue(key: string): number {
    return this.thing.template.protocolTemplate.minValue?.[key] ?? 1
  }
  getMaxValue(key: string): number {
    return this.thing.template.protocolTemplate.maxValue?.[key] ?? 100
  }

  /** The params that set the brightness of the white, or one of the `whiteTypes`. */
  getWhiteCommandParams({ bright, type }: { bright?: number; type?: number }): Params {
    const white = { light_type: BED_LAMP_PROTOCOL.MODE_WHITE }
    return type === undefined ? { ...white, bright } : { ...white, temperatureClass: type }
  }
  getColorWheelParams({ r, g, b }: Rgb): Params {
    return { light_type: BED_LAMP_PROTOCOL.MODE_COLOR, colorR: r, colorG: g, colorB: b }
  }
  /** The params for a colour, a white or a scene, by the numbers `MODE_…`. */
  getSetLightModeParams(type: number): Params {
    return { light_type: type }
  }
  /** The params that start a scene. */
  getSetModeParams(mode: number): Params {
    return this.getChangeModeParams('mode', mode)
  }
  /** The params that start a scene, or change one of its values. */
  getChangeModeParams(key: string, value: number): Params {
    return { light_type: BED_LAMP_PROTOCOL.MODE_SCENE, [key]: value }
  }

  /** `getSetModeParams`, under the name that all lamps with scenes have for it. */
  toScene(scene: number): Params {
    return this.getSetModeParams(scene)
  }
  getScenes() {
    return bedLampScenes.map(({ title, ...scene }) => ({ ...scene, name: I18n.t(title) }))
  }
  get runningScene(): number | undefined {
    return this.isSceneMode() ? this.mode : undefined
  }
  /** Whether the lamp shows a colour or white; undefined while a scene runs. */
  get shownKind(): TabName | undefined {
    return this.isSceneMode() ? undefined : this.isColorMode() ? 'color' : 'white'
  }
  /** The colour and brightness of the lamp while a scene runs. */
  get sceneLight(): Light | undefined {
    const scene = bedLampScenes.find(({ key }) => key === this.runningScene)
    return scene && { color: scene.colors[0]!, brightness: 100 }
  }
  getTabs(): Tabs {
    const { MODE_COLOR, MODE_WHITE } = BED_LAMP_PROTOCOL
    return {
      white: {
        brightness: this.bright,
        value: toShade(this.getColdWarmType()),
        isOneOfThree: true,
        range: [this.getMinValue('bright'), this.getMaxValue('bright')],
        toParams: ({ brightness, value }) => ({
          ...(value !== undefined && this.getWhiteCommandParams({ type: toWhiteType(value) })),
          ...(brightness !== undefined && this.getWhiteCommandParams({ bright: brightness })),
        }),
        choose: () => this.getSetLightModeParams(MODE_WHITE),
      },
      color: {
        value: { r: this.colorR, g: this.colorG, b: this.colorB },
        toParams: (_, { value }) => this.getColorWheelParams(value),
        choose: () => this.getSetLightModeParams(MODE_COLOR),
      },
    }
  }
}
