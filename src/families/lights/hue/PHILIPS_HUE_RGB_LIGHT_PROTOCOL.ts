import { observable, observableRef, runInAction } from 'mobx'
import { readNumber } from '../../../core/util/outside'
import type { HasHueBridge } from '../../../connectivity/device'
import { HueBridgeLocal } from '../../../connectivity/hue/HueBridgeLocal'
import type { BridgeAccess, HueAnswer, HueLight } from '../../../connectivity/hue/requests'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { PROTOCOL, reported, reportedAs, reportedWhole, type UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { fromHsv, hexToRgb, type Rgb, rgb2Hsv } from '../../../ui/colour/colour'
import { clamp } from '../../../ui/sliders/steps'
import type { LightState } from '../shared/LightState'
import type { Tab, TabName, Tabs } from '../shared/settings'
import { createPresets, type Presets } from './presets'

const maxBrightness = 254
const maxHue = 65535
/** The range of white in mireds, for lights that don't report theirs. */
const defaultRange = { min: 153, max: 500 }

/** A light's state as the bridge reports it; missing values have defaults. */
const defaultState = {
  on: true,
  bri: maxBrightness,
  hue: 0,
  sat: maxBrightness,
  xy: [[0, 0]] as unknown[],
  ct: 500,
  alert: 'none',
  effect: 'none',
  colormode: 'ct',
  reachable: false,
}
/** Storage keys of the presets that the user can change. */
const editablePresets = [
  StorageKeys.SCENE_PARTY,
  StorageKeys.SCENE_LEISURE,
  StorageKeys.SCENE_SOFT,
  StorageKeys.SCENE_COLORFUL,
] as const

const requestLights = async (access: BridgeAccess) =>
  (await import('../../../connectivity/hue/requests')).getDevicesState(access)
/** Requests that haven't been answered yet: all lights of a bridge need the same list, so they share one request. */
const runningRequests = new Map<string, Promise<Record<string, HueLight>>>()
/** Reads the state of all lights from their bridge. */
function readLights(access: BridgeAccess): Promise<Record<string, HueLight>> {
  const key = `${access.bridgeId} ${access.ip}`
  const answer = runningRequests.get(key) ?? requestLights(access).finally(() => runningRequests.delete(key))
  runningRequests.set(key, answer)
  return answer
}

/** A light behind another maker's bridge. Only the phone can reach the bridge, the cloud can't. */
export class PHILIPS_HUE_RGB_LIGHT_PROTOCOL extends PROTOCOL implements LightState, HasHueBridge {
  readonly isHue = true
  /**
   * The light's state, under the names that the bridge has for it. `bri`: brightness; `sat`: saturation; `ct`: the white, in
   * mireds; `alert`: blinking; `effect`: a loop of colours; `transitiontime`: how long a change takes.
   */
  @reported accessor on = defaultState.on
  @reportedAs(readNumber) accessor bri = defaultState.bri
  @reportedAs(readNumber) accessor hue = defaultState.hue
  @reportedAs(readNumber) accessor sat = defaultState.sat
  @reportedWhole accessor xy: readonly unknown[] = defaultState.xy
  @reportedAs(readNumber) accessor ct = defaultState.ct
  @reported accessor alert = defaultState.alert
  @reported accessor effect = defaultState.effect
  @reportedAs(readNumber) accessor transitiontime = 400
  @reported accessor colormode = defaultState.colormode
  @reported accessor reachable = defaultState.reachable
  /** False for lights with white alone. */
  @observable accessor hasColors = true
  @observable accessor ctMin = defaultRange.min
  @observable accessor ctMax = defaultRange.max
  @observableRef accessor presets: Presets = {}
  /** The bridge's word for what controls the light. No page uses it. */
  mode = 'homeautomation'
  bridgeIp: string | undefined
  /** The light's number at the bridge. */
  tempId: string | undefined

  get bridgeId(): string {
    return this.params['bridgeId'] ?? ''
  }
  /** The user's registration at the bridge, which each request to it needs. */
  private get localUserName(): string {
    return this.params['userName'] ?? ''
  }
  /** The light's lasting id, by which it is found in the bridge's list. */
  get uniqueId(): string {
    return this.params['uniqueId'] ?? ''
  }
  /** What requests to the bridge need; undefined while the bridge is out of reach. */
  get access(): BridgeAccess | undefined {
    const { bridgeIp: ip, bridgeId, localUserName: userName } = this
    return ip && userName ? { bridgeId, ip, userName } : undefined
  }

  /** Looks up the bridge's address in the local network, and reads the light's state from it. */
  async getResource(): Promise<void> {
    this.bridgeIp = HueBridgeLocal.getBridgeIP(this.bridgeId)
    if (this.bridgeIp) {
      await this.updateResource()
      runInAction(() => (this.thing.mdns = this.bridgeIp !== undefined))
    } else await this.getSceneParam()
  }
  /** Marks the light as out of reach. */
  loseBridge(): void {
    this.bridgeIp = undefined
    runInAction(() => {
      this.reachable = false
      this.thing.mdns = false
    })
  }
  /** Reads the light's state from the bridge. */
  async updateResource(): Promise<void> {
    const { access } = this
    if (!access) return
    try {
      const lights = await readLights(access)
      const own = Object.entries(lights).find(
        ([, { uniqueid }]) => uniqueid?.toLowerCase() === this.uniqueId.toLowerCase(),
      )
      if (own) this.applyReport(...own)
    } catch (error) {
      LogUtil.error('updateResource error ', this.thing.deviceid, ' ', (error as Error).message)
    }
    if (this.bridgeIp) HueBridgeLocal.setLANToken(this.bridgeId, access.userName)
    await this.getSceneParam()
  }
  private applyReport(id: string, { state, capabilities }: HueLight): void {
    const { min, max } = { ...defaultRange, ...capabilities?.control?.ct }
    this.tempId = id
    this.mode = state['mode'] ?? this.mode
    runInAction(() => Object.assign(this, { ctMin: min, ctMax: max, hasColors: 'hue' in state }))
    this.updateParams({ ...defaultState, ...state })
  }

  /** Stores reported params. If the light's number is still unknown, asks the bridge for it once that can be reached. */
  override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(params, source)
    if (params['reachable'] && !this.tempId) void this.updateResource()
  }

  /** Loads the presets. The user can change four of them, for all lamps together. */
  async getSceneParam(): Promise<void> {
    const own = await Promise.all(editablePresets.map((key) => DataStorageUtils.get<Params>(key)))
    const changed = Object.fromEntries(editablePresets.flatMap((key, index) => (own[index] ? [[key, own[index]]] : [])))
    runInAction(() => (this.presets = { ...createPresets(this), ...changed }))
  }

  isOn(): boolean {
    return this.on
  }
  turnOn(): Params {
    return { on: true }
  }
  turnOff(): Params {
    return { on: false }
  }
  toggle(isOn = this.isOn()): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }

  /** Converts a brightness in percent to the bridge's scale. */
  brToPhilipBri(percent: number): number {
    return clamp(Math.round((percent * maxBrightness) / 100), 1, maxBrightness)
  }
  /** The hue of a colour on the bridge's scale. */
  rgbToPhilipHue(r: number, g: number, b: number): number {
    return Math.round((rgb2Hsv({ r, g, b }).h / 360) * maxHue)
  }
  /** Like `brToPhilipBri`; without a value the highest brightness. */
  brightTransform(br = 100): number {
    return this.brToPhilipBri(br)
  }
  /** Converts a white from warm (0) to cold (100) into mireds. */
  tempTransform(ct = 50): number {
    return Math.round(this.ctMax - ((this.ctMax - this.ctMin) * ct) / 100)
  }

  /** The bridge's params for a light in a scene or a timer. */
  getSceneParams(setting: Params): Params | undefined {
    const { switch: word, ltype } = setting
    if (!Object.keys(setting).length) return {}
    const turned = word === 'on' ? this.turnOn() : this.turnOff()
    if (word && Object.keys(setting).length === 1) return turned
    if (ltype === 'color') {
      const { r = 255, g = 0, b = 0, br } = setting['color'] ?? {}
      return { hue: this.rgbToPhilipHue(r, g, b), sat: maxBrightness, bri: this.brightTransform(br), ...turned }
    }
    if (ltype === 'white') {
      const { ct, br } = setting['white'] ?? {}
      return { ct: this.tempTransform(ct), bri: this.brightTransform(br), ...turned }
    }
    return ltype ? { ...this.presets[ltype], ...turned } : undefined
  }
  /** The params as the bridge takes them. "Off" is sent alone, because some bridges refuse it together with other values. */
  toHueState(params: Params): Params {
    const state = 'switch' in params ? (this.getSceneParams(params) ?? {}) : params
    if (state['on'] === false) return this.turnOff()
    if ('hue' in state) return { ...state, colormode: 'hs' }
    return 'ct' in state ? { ...state, colormode: 'ct' } : state
  }
  /** Converts the bridge's answer to the form of other requests' results. */
  hueResult2NormalResult(answer: HueAnswer): Result {
    const refused = Array.isArray(answer) ? answer.find(({ error }) => error) : { error: { type: -1 } }
    return refused ? { error: refused.error!['type'] || -1, msg: refused.error!['description'] } : { error: 0 }
  }

  private get brightnessPercent(): number {
    return Math.max(1, Math.round((100 * this.bri) / maxBrightness))
  }
  /** The param for a brightness in percent; empty without one. */
  private toBri(brightness?: number): Params {
    return brightness === undefined ? {} : { bri: this.brToPhilipBri(brightness) }
  }
  getTabs(): Tabs {
    const { ctMin, ctMax, brightnessPercent: brightness } = this
    const white: Tab<number> = {
      brightness,
      value: clamp(Math.round((100 * (ctMax - this.ct)) / (ctMax - ctMin)), 0, 100),
      toParams: (change) => ({
        ...(change.value !== undefined && { ct: this.tempTransform(change.value), colormode: 'ct' }),
        ...this.toBri(change.brightness),
      }),
    }
    if (!this.hasColors) return { white }
    const toColor = (value: Rgb): Params => {
      const { h, s } = rgb2Hsv(value)
      return { hue: Math.round((h / 360) * maxHue), sat: Math.round(s * maxBrightness), colormode: 'hs' }
    }
    const color: Tab<Rgb> = {
      brightness,
      value: hexToRgb(fromHsv({ h: (this.hue / maxHue) * 360, s: this.sat / maxBrightness, v: 1 })),
      toParams: (change) => ({ ...(change.value && toColor(change.value)), ...this.toBri(change.brightness) }),
    }
    return { white, color }
  }
  /** Whether the light shows a colour or white. */
  get shownKind(): TabName {
    return this.hasColors && this.colormode !== 'ct' ? 'color' : 'white'
  }
}
