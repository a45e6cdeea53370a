import { observable, observableRef } from 'mobx'
import { readNumber, toNumber, toRecord } from '../../../core/util/outside'
import type { HasPowerOnLight, HasPowerOnState } from '../../../things/protocol/abilities'
import { isSame } from '../../../things/changes/mergeEdits'
import {
  PROTOCOL,
  reported,
  reportedAs,
  reportedNumber,
  reportedRecord,
  type Unread,
} from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { fromHsv, type Rgb } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import { clamp } from '../../../ui/sliders/steps'
import { findScene, readSceneLight } from '../shared/lightScenes'
import type { LightState } from '../shared/LightState'
import { mergeLight } from '../shared/lightValues'
import type { TabName, Tabs } from '../shared/settings'
import { fromColorList, toColorList, toHue, toRgb } from './hues'

// The values of `colorMode`: white, or a colour.
export const CCT = 'cct'
export const RGB = 'rgb'
/** The mode of lights without colours. */
export const ONLY_CCT = 'onlyCCT'
export type Mode = typeof CCT | typeof RGB | typeof ONLY_CCT

interface Values {
  brightness?: number | undefined
  colorTemp?: number
  hue?: number
  saturation?: number
}
/** White or colour, as timers, scenes and the power-on state store it. */
export interface LightSetting extends Params {
  switch: string
  ltype: string
  colorMode?: string
  normal?: { br?: number; ct?: number; hue?: number; saturation?: number }
}

const levels = ['hue', 'saturation', 'rgbBrightness', 'cctBrightness', 'colorTemp']
const defaultStartUp = {
  startup: 'diy',
  startupDiy: { switch: 'on', ltype: 'normal', normal: { br: 100, ct: 50 } } as LightSetting,
}

/** A Zigbee light with white, perhaps colours, scenes, and a power-on state that the user can choose. */
export class ZIGBEE_P_7009_LIGHT_PROTOCOL extends PROTOCOL implements LightState, HasPowerOnState, HasPowerOnLight {
  @reported accessor switch: string | undefined
  @reported accessor colorMode: string = CCT
  @reportedNumber accessor hue: number | undefined
  /** 0 is white; full colour is assumed until the light has reported a value. */
  @reportedNumber accessor saturation: number | undefined
  @reportedAs(readNumber) accessor rgbBrightness = 100
  /** The brightness of white, in lights that also have colours. */
  @reportedAs(readNumber) accessor cctBrightness = 100
  @reportedAs(readNumber) accessor colorTemp = 50
  /** The brightness of lights without colours. */
  @observable accessor brightness = 50
  /** "normal" for white or a colour, else the key of the running scene. */
  @reported accessor ltype = 'normal'
  @observable accessor startup: string | undefined = undefined
  @observableRef accessor powerOnOffParams: Params = {}
  /** How long the light takes to go off, and to come on, in ms. */
  @reported accessor slowlyDimmed: unknown = undefined
  @reported accessor slowlyLit: unknown = undefined
  /** Further settings that the light has reported. No page uses them. */
  @reported accessor quickSwitch: unknown = undefined
  @reported accessor dimming: unknown = undefined
  /** The scenes as the user has changed them, each under its key. */
  @reportedRecord() accessor bright: Unread | undefined
  @reportedRecord() accessor computer: Unread | undefined
  @reportedRecord() accessor read: Unread | undefined
  @reportedRecord() accessor nightLight: Unread | undefined
  @reportedRecord() accessor partyRGB: Unread | undefined
  @reportedRecord() accessor leisureRGB: Unread | undefined
  @reportedRecord() accessor softRGB: Unread | undefined
  @reportedRecord() accessor colorfulRGB: Unread | undefined

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'brightness') this.brightness = toNumber(value, 50)
    else if (levels.includes(key)) Object.assign(this, { [key]: toNumber(value, (this as Params)[key]) })
    else if (key === 'startup' || key === 'startupDiy') {
      if (key === 'startup') this.startup = value
      this.powerOnOffParams = { ...this.powerOnOffParams, [key]: value }
    } else super.updateParam(key, value, params)
  }

  get hsv() {
    return { h: this.hue ?? 0, s: this.saturation ?? 100, v: 100 }
  }
  get color(): Rgb {
    return this.hsv2Rgb(this.hsv.h, this.hsv.s)
  }
  hsv2Rgb(hue: number, saturation = 100): Rgb {
    return toRgb({ hue, saturation })
  }
  rgb2Hue(color: Rgb): { h: number; s: number } {
    const { hue: h, saturation: s } = toHue(color)
    return { h, s }
  }
  _getRightValue(value: number, min: number, max: number): number {
    return clamp(value, min, max)
  }

  get isReported(): boolean {
    return this.switch !== undefined
  }
  isOn(): boolean {
    return this.switch === 'on'
  }
  turnOn(): Params {
    return { switch: 'on' }
  }
  turnOff(): Params {
    return { switch: 'off' }
  }
  toggle(isOn = this.isOn()): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }

  /** The params of white or colour, with the given values or the last ones. */
  changeMode(mode: Mode, values: Values = {}): Params {
    const { brightness, colorTemp = this.colorTemp, hue = this.hsv.h, saturation = this.hsv.s } = values
    const plain = { ltype: 'normal', switch: 'on' }
    if (mode === RGB)
      return { colorMode: RGB, ...plain, hue, saturation, rgbBrightness: brightness ?? this.rgbBrightness }
    if (mode === CCT) return { colorMode: CCT, ...plain, cctBrightness: brightness ?? this.cctBrightness, colorTemp }
    return { ...plain, brightness: brightness ?? this.brightness, colorTemp }
  }
  /** The params of a brightness. The other values are only sent if the light has to change its mode. */
  brightnessFn(mode: Mode, value: number, shown: Values = {}): Params {
    const brightness = this._getRightValue(value, 1, 100)
    const key = { [ONLY_CCT]: 'brightness', [CCT]: 'cctBrightness', [RGB]: 'rgbBrightness' }[mode]
    const isThere = this.ltype === 'normal' && (mode === ONLY_CCT || this.colorMode === mode)
    return isThere ? { switch: 'on', [key]: brightness } : this.changeMode(mode, { ...shown, brightness })
  }
  /** The params of a white. */
  colorTempAndBright(colorTemp: number, brightness?: number, mode: Mode = CCT): Params {
    return this.changeMode(mode, { colorTemp, brightness })
  }
  /** The params of a colour. */
  hueSaturationAndBrightness(hue: number, saturation: number, brightness?: number): Params {
    return this.changeMode(RGB, { hue, saturation, brightness })
  }

  /** The present white or colour as timers and scenes store it. */
  get normal(): LightSetting['normal'] {
    const br = this.colorMode === RGB ? this.rgbBrightness : this.cctBrightness
    return { br, ct: this.colorTemp, hue: this.hsv.h, saturation: this.hsv.s }
  }
  /** What the light does when the power returns: "on", "off", "stay", or "diy" for a light of the user's choice. */
  getStartUpConfig(): string | undefined {
    return this.startup
  }
  /** The power-on params for their editor, with the fields of `extra` if given. Without a chosen light it is white. */
  getStartUpDefaultParams(extra?: Params): Params {
    if (extra) return { ...this.powerOnOffParams, ...extra }
    return this.powerOnOffParams['startupDiy'] ? this.powerOnOffParams : structuredClone(defaultStartUp)
  }
  /** One value of a stored action for its editor; false if the action doesn't have it. */
  getSceneParams(setting: LightSetting, kind: string): unknown {
    const { normal, colorMode, ltype } = setting
    if (kind === 'bright' && normal) return normal.br
    if (kind === 'temperature' && colorMode === CCT && normal) return normal.ct
    if (kind === 'color' && colorMode === RGB && normal)
      return fromHsv({ h: normal.hue ?? 0, s: (normal.saturation ?? 100) / 100, v: 1 })
    if (kind === 'scene' && findScene(ltype)) return setting
    return kind === 'switch' ? setting.switch : false
  }
  /** A scene in this light's own format: the stored one, or the factory's. */
  getStoredScene(key: string): Params {
    const scene = findScene(key)
    const own = (scene || key === 'normal') && (this as Params)[key]
    return mergeLight(toColorList(scene?.values ?? {}), toColorList(toRecord(own)))
  }
  /** A scene in the form that is common to all lights. */
  getScene(key: string): Params {
    return fromColorList(this.getStoredScene(key))
  }

  /** Whether the light shows a colour or white; undefined while a scene runs. */
  get shownKind(): TabName | undefined {
    if (findScene(this.ltype)) return undefined
    return this.colorMode === RGB ? 'color' : 'white'
  }
  /** The colour and brightness of the light while a scene runs. */
  get sceneLight(): Light | undefined {
    return readSceneLight(this.ltype, this.getScene(this.ltype))
  }
  /** Uses the values that the page shows, because the light may not have answered the last change yet. */
  getTabs(): Tabs {
    return {
      white: {
        brightness: this.cctBrightness,
        value: this.colorTemp,
        toParams: (change, { brightness, value }) =>
          change.value === undefined
            ? this.brightnessFn(CCT, brightness, { colorTemp: value })
            : this.colorTempAndBright(value, brightness),
      },
      color: {
        brightness: this.rgbBrightness,
        value: this.color,
        toParams: (change, { brightness, value }) => {
          const isOwn = !change.value && isSame(value, this.color) // the stored hue is kept: it can't be calculated from white
          const { h, s } = isOwn ? this.hsv : this.rgb2Hue(value)
          return change.value
            ? this.hueSaturationAndBrightness(h, s, brightness)
            : this.brightnessFn(RGB, brightness, { hue: h, saturation: s })
        },
      },
    }
  }
}

/** A Zigbee light with white and scenes, but without colours. */
export class ZIGBEE_P_7008_LIGHT_PROTOCOL extends ZIGBEE_P_7009_LIGHT_PROTOCOL {
  override get shownKind(): TabName | undefined {
    return findScene(this.ltype) ? undefined : 'white'
  }
  override get normal() {
    return { br: this.brightness, ct: this.colorTemp }
  }
  override getTabs(): Tabs {
    return {
      white: {
        brightness: this.brightness,
        value: this.colorTemp,
        toParams: (change, { brightness, value }) =>
          change.value === undefined
            ? this.brightnessFn(ONLY_CCT, brightness, { colorTemp: value })
            : this.colorTempAndBright(value, brightness, ONLY_CCT),
      },
    }
  }
}
