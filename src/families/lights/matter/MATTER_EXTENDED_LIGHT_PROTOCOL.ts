import { observable, observableRef, runInAction } from 'mobx'
import type { MatterReport } from '../../../connectivity/matter/MatterReportDispatcher'
import { MatterClusterIds as ids, MatterDeviceType } from '../../../connectivity/matter/matterIds'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import {
  type Chromaticity,
  chromaticityToRgb,
  FinalXYZtoXYZ,
  hsvToRgb,
  RGBtoXYZ,
  rgbToHsv,
  XYZtoFinalXYZ,
  XYZtoRGB,
} from '../../../things/kits/matter/colour'
import { type Endpoint, matterNode } from '../../../things/kits/matter/matterNode'
import type { Thing } from '../../../things/model/Thing'
import { PROTOCOL, type UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { type Rgb, rgbToHex } from '../../../ui/colour/colour'
import { clamp } from '../../../ui/sliders/steps'
import type { LightState } from '../shared/LightState'
import type { Tab, TabName, Tabs } from '../shared/settings'

const maxLevel = 254
const [coldest, warmest] = [153, 500]
const colorModes = { hueSaturation: 0, xy: 1, temperature: 2 }
const noColor: Chromaticity = { currentX: 0, currentY: 0, currentZ: 0, currentSumXYZ: 0 }
/** The storage key of a light's last picked colour; the light's id follows. */
export const LOCAL_XYZ_KEY = StorageKeys.LOCAL_SAVE_XYZ

/**
 * The params that go to a light in one call, in this order. The colour comes before the level: if it had to wait for a slow
 * light, it could undo a white that the user has chosen meanwhile.
 */
const keyGroups = [
  ['switch'],
  ['pairingMode'],
  ['currentX', 'currentY', 'currentZ', 'currentSumXYZ'],
  ['currentHue', 'currentSaturation'],
  ['colorTemperatureMireds'],
  ['currentLevel'],
]
const numericKeys = [
  'currentLevel',
  'currentX',
  'currentY',
  'currentHue',
  'currentSaturation',
  'colorTemperatureMireds',
  'colorMode',
]
/** The params of this device type. */
const ownKeys = ['switch', ...numericKeys, 'currentZ', 'currentSumXYZ']
const clusters = ['ClusterTypeOnOff', 'LevelControlCluster', 'ColorControlCluster']

/** The params of the colour cluster's attributes. */
const attributes: Record<number, string> = {
  [ids.COLOR_ATTRIBUTE_CURRENT_X]: 'currentX',
  [ids.COLOR_ATTRIBUTE_CURRENT_Y]: 'currentY',
  [ids.COLOR_ATTRIBUTE_CURRENT_HUE]: 'currentHue',
  [ids.COLOR_ATTRIBUTE_CURRENT_SATURATIO]: 'currentSaturation',
  [ids.COLOR_ATTRIBUTE_COLOR_MODE_ID]: 'colorMode',
  [ids.COLOR_ATTRIBUTE_TEMPERATURE_ID]: 'colorTemperatureMireds',
}

/** A Matter light of any maker. It has the abilities for which it reports values. */
export class MATTER_EXTENDED_LIGHT_PROTOCOL extends matterNode(PROTOCOL) implements LightState {
  @observable accessor switch: string | undefined
  @observable accessor currentLevel: number | undefined = undefined
  @observable accessor currentHue: number | undefined = undefined
  @observable accessor currentSaturation: number | undefined = undefined
  @observable accessor currentX: number | undefined = undefined
  @observable accessor currentY: number | undefined = undefined
  @observable accessor colorTemperatureMireds: number | undefined = undefined
  @observable accessor colorMode: number | undefined = undefined
  /** The last picked colour. Lights that report only x and y can't return it exactly. */
  @observableRef accessor localSaveXYZInfo = noColor

  override get clusters() {
    return clusters
  }
  override get ownKeys() {
    return ownKeys
  }
  get matterType(): number | string {
    return this.params['matterType'] ?? MatterDeviceType.extendedColorLight
  }
  /** The parts of the device (endpoints) that can be turned on and off. A light has the same ones for brightness and colour. */
  getOnOffEndpointInfo(): Endpoint[] {
    return this.endpointList
  }
  getLevelEndpointInfo(): Endpoint[] {
    return this.endpointList
  }
  getColorEndpointInfo(): Endpoint[] {
    return this.endpointList
  }
  /** Whether the light takes colours as hue and saturation. */
  isSupportHSColorControl(): boolean {
    return this.currentHue !== undefined && this.currentSaturation !== undefined
  }
  /** Whether the light takes colours as x and y. */
  isSupportXYColorControl(): boolean {
    return this.currentX !== undefined && this.currentY !== undefined
  }
  /** Whether the light has white from cold to warm. */
  isSupportCTColorControl(): boolean {
    return this.colorTemperatureMireds !== undefined
  }

  /** Loads the last picked colour, too, when the app first shows a light that can't report it exactly. */
  override adopt(params: Params, thing: Thing): void {
    const isNew = thing.protocol !== this
    super.adopt(params, thing)
    if (isNew && this.isSupportXYColorControl() && !this.isSupportHSColorControl()) void this.getiInitLocalSaveXYZInfo()
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switch') this.switch = value
    else if (numericKeys.includes(key)) {
      const number = Number.parseInt(value, 10)
      Object.assign(this, { [key]: Number.isNaN(number) ? undefined : number })
    } else super.updateParam(key, value, params)
  }
  /** Stores a newly picked colour, too. */
  override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(params, source)
    const { currentX, currentY, currentZ, currentSumXYZ } = params
    if (currentSumXYZ && !this.fromServer)
      void this.saveLocalSaveXYZInfo({ currentX, currentY, currentZ, currentSumXYZ })
  }

  /** Loads the last picked colour, which this phone has stored. */
  async getiInitLocalSaveXYZInfo(): Promise<void> {
    const stored = await DataStorageUtils.get<Chromaticity>(LOCAL_XYZ_KEY + this.thing.deviceid)
    runInAction(() => (this.localSaveXYZInfo = stored ?? noColor))
  }
  /** Stores the last picked colour on this phone. */
  saveLocalSaveXYZInfo(color: Chromaticity): Promise<void> {
    runInAction(() => (this.localSaveXYZInfo = color))
    return DataStorageUtils.save(LOCAL_XYZ_KEY + this.thing.deviceid, color)
  }

  override readReport({ matterParams, value }: MatterReport): Params | undefined {
    const { clusterId, attributeId } = matterParams
    if (clusterId === ids.ON_OFF_CLUSTER_ID) return { switch: value ? 'on' : 'off' }
    if (clusterId === ids.LEVEL_CONTROL_CLUSTER_ID) return { currentLevel: value }
    const key = clusterId === ids.COLOR_CONTROL_CLUSTER_ID && attributes[attributeId]
    return key ? { [key]: value } : undefined
  }

  /** Splits a command, because a light takes its level and its colour in separate calls. */
  override splitMatterParams(params: Params): Params[] {
    const parts = keyGroups.map((keys) =>
      Object.fromEntries(keys.flatMap((key) => (key in params ? [[key, params[key]]] : []))),
    )
    const calls = parts.filter((part) => Object.keys(part).length > 0)
    return calls.length ? calls : [params]
  }
  override parseMatterParams(params: Params) {
    const { switch: word, pairingMode, currentLevel, currentX, currentY, currentHue, currentSaturation } = params
    const { colorTemperatureMireds } = params
    const createCall = (clusterType: string, clusterMethod: string, ...values: number[]) => ({
      clusterType,
      clusterMethod,
      matterFuncParams: [this.endpointList[0]?.endpointValue, ...values],
    })
    const createColorCall = (method: string, ...values: number[]) =>
      createCall('ColorControlCluster', method, ...values)
    if (word !== undefined) return createCall('ClusterTypeOnOff', word === 'on' ? 'sendOn' : 'sendOff')
    if (pairingMode !== undefined) return super.parseMatterParams(params)
    if (currentLevel !== undefined) return createCall('LevelControlCluster', 'sendLevelControl', currentLevel)
    if (currentX !== undefined && currentY !== undefined)
      return createColorCall('sendColorXYControl', currentX, currentY)
    if (currentHue !== undefined && currentSaturation !== undefined)
      return createColorCall('sendColorControl', currentHue, currentSaturation)
    if (colorTemperatureMireds !== undefined)
      return createColorCall('sendColorTemperatureControl', colorTemperatureMireds)
    return undefined
  }

  // Conversions between the values of pages (percent, degrees) and those of Matter (up to 254, or mireds).
  getCurrentRealLevel(percent: number): number {
    return clamp(Math.round((percent * maxLevel) / 100), 1, maxLevel)
  }
  getPercentShowLevel(level: number, min: number): number {
    return Math.max(min, Math.round((level * 100) / maxLevel))
  }
  getHueByValue(degrees: number): number {
    return (degrees * maxLevel) / 360
  }
  getSaturationByValue(percent: number): number {
    return (percent * maxLevel) / 100
  }
  getUIShowHue(hue: number): number {
    return (hue * 360) / maxLevel
  }
  getUIShowSaturation(saturation: number): number {
    return (saturation * 100) / maxLevel
  }
  /** Converts a white from cold (0) to warm (100) into mireds. */
  getCurrentRealColorTemperatureMireds(percent: number): number {
    return Math.round(coldest + ((warmest - coldest) * percent) / 100)
  }
  /** Converts mireds into a white from cold (0) to warm (100). */
  getHundredColorTemperatureMireds(mireds: number): number {
    return clamp(Math.round((100 * (mireds - coldest)) / (warmest - coldest)), 0, 100)
  }

  /** One value of a stored action for its editor; 0 if the action doesn't have it. */
  getSceneParams(setting: Params, kind: string): number | string {
    const { currentLevel, colorTemperatureMireds, currentHue, currentSaturation } = setting
    if (kind === 'bright' && currentLevel) return this.getPercentShowLevel(currentLevel, 0)
    if (kind === 'temperature' && colorTemperatureMireds)
      return this.getHundredColorTemperatureMireds(colorTemperatureMireds)
    if (kind !== 'color' || !currentHue || !currentSaturation) return 0
    const { r, g, b } = this.fromHue(currentHue, currentSaturation)
    return rgbToHex(r, g, b)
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

  /** Converts a hue and a saturation from Matter's scales into a colour. */
  private fromHue(hue: number, saturation: number): Rgb {
    return hsvToRgb(this.getUIShowHue(hue), this.getUIShowSaturation(saturation))
  }
  /** The params of a colour, in the form that this light supports. */
  toColorParams({ r, g, b }: Rgb): Params {
    const truncate = (values: object) =>
      Object.fromEntries(Object.entries(values).map(([key, value]) => [key, Math.trunc(value)]))
    if (!this.isSupportHSColorControl()) {
      const { X, Y, Z } = RGBtoXYZ(r, g, b)
      return truncate(XYZtoFinalXYZ({ X, Y, Z }))
    }
    const { h, s } = rgbToHsv([r, g, b])
    return truncate({ currentHue: this.getHueByValue(h), currentSaturation: this.getSaturationByValue(s) })
  }
  /** The colour of the light, or of a stored action. */
  readColor(setting: Params = this): Rgb {
    const { currentHue, currentSaturation, currentX = 0, currentY = 0 } = setting
    if (currentHue !== undefined && currentSaturation !== undefined) return this.fromHue(currentHue, currentSaturation)
    const { currentSumXYZ, ...picked } = this.localSaveXYZInfo
    if (currentX === picked.currentX && currentY === picked.currentY) {
      const { finalX, finalY, finalZ } = FinalXYZtoXYZ(currentX, currentY, picked.currentZ, currentSumXYZ)
      return XYZtoRGB(finalX, finalY, finalZ)
    }
    return chromaticityToRgb(currentX, currentY) // the colour wasn't set on this phone
  }

  getTabs(): Tabs {
    const level = { brightness: this.getPercentShowLevel(this.currentLevel ?? maxLevel, 1) }
    const toLevel = (brightness?: number) =>
      brightness !== undefined && { currentLevel: this.getCurrentRealLevel(brightness) }
    const { colorTemperatureMireds: mireds } = this
    const white: Tab<number> = {
      ...level,
      ...(mireds !== undefined && { value: 100 - this.getHundredColorTemperatureMireds(mireds) }),
      toParams: ({ brightness, value }) => ({
        ...toLevel(brightness),
        ...(value !== undefined && { colorTemperatureMireds: this.getCurrentRealColorTemperatureMireds(100 - value) }),
      }),
    }
    const hasColors = this.isSupportHSColorControl() || this.isSupportXYColorControl()
    if (!hasColors) return { white }
    const color: Tab<Rgb> = {
      ...level,
      value: this.readColor(),
      toParams: ({ brightness, value }) => ({ ...toLevel(brightness), ...(value && this.toColorParams(value)) }),
    }
    return mireds === undefined ? { color } : { white, color }
  }
  /** Whether the light shows a colour or white. */
  get shownKind(): TabName | undefined {
    const isWhite = this.colorMode === colorModes.temperature || !this.getTabs().color
    return isWhite ? 'white' : 'color'
  }
}
