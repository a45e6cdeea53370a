import { action, observable, observableRef, toJS } from 'mobx'
import { readNumber, toNumber } from '../../../../core/util/outside'
import { isSame } from '../../../../things/changes/mergeEdits'
import type { Thing } from '../../../../things/model/Thing'
import type { HasLampBeads } from '../../../../things/protocol/abilities'
import type { UpdateSource } from '../../../../things/protocol/PROTOCOL'
import { world } from '../../../../things/protocol/world'
import type { Params } from '../../../../things/templates/template'
import { findOwn, getUserEnding } from '../../../../things/model/DeviceTags'
import type { Rgb } from '../../../../ui/colour/colour'
import type { Light } from '../../../../ui/sliders/Lamp'
import type { TabName, Tabs } from '../../shared/settings'
import { dark, getLook } from '../scenes/looks'
import { maxOwnScenes, type OwnScene, readOwnScenes } from '../scenes/ownScene'
import { LINKED_LIGHT_PROTOCOL } from '../../linked/LINKED_LIGHT_PROTOCOL'
import { beltModes, createBeltState, getTempoKeys, toTempo } from './state'

const plainSceneTag = 'diySceneArr'

/** An LED strip (“belt”): plain light in four modes, music, built-in scenes, and scenes that users have composed. */
export class RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL extends LINKED_LIGHT_PROTOCOL implements HasLampBeads {
  declare mode: number
  declare colorR: number
  declare colorG: number
  declare colorB: number
  /** The pattern in which the light follows music, and how sensitive it is to sound. */
  declare rhythmMode: number
  declare rhythmSensitive: number
  /** The order of the strip's wires for red, green and blue. */
  declare lineSequence: string | null

  /** The user has opened the colour picker while a scene runs. */
  @observable accessor pressPalette = false
  /** The last change that the belt has reported. */
  @observableRef accessor updateFromDevice: Params | undefined

  constructor(params: Params, thing: Thing) {
    super(params, thing, createBeltState())
  }

  /** Closes the colour picker, too, when the belt starts a scene or follows music. */
  protected override setReported(key: string, value: any): void {
    if (key === 'mode' && value >= beltModes.rhythm) this.pressPalette = false
    super.setReported(key, value)
  }
  protected override onUpdated(params: Params, source?: UpdateSource | false): void {
    const isReport = source === 'updateFromDevice' || source === 'updateFromBLEDevice'
    if (isReport && Object.keys(params).length) this.updateFromDevice = { ...params, whichWayUpdate: source }
    this.updateWidgets()
  }
  /** Updates the home-screen widgets. */
  protected updateWidgets(): void {
    world.deviceUpdated(this.thing)
  }
  /** Shows the colour picker although a scene runs. */
  @action showPalette(): void {
    this.pressPalette = true
  }
  getParams(): Params {
    return this.params
  }

  // Plain light. Each picker of the page has a mode of its own: the colour wheel, the colour disk, white from warm to cold
  // (`CCT`), and a single white (`W`).
  get color(): Rgb {
    return { r: this.colorR, g: this.colorG, b: this.colorB }
  }
  /** From warm (0) to cold. */
  get temperature(): number {
    return toNumber(this.colorTemp)
  }
  /** The command that turns the belt on in this mode. */
  private getLightParams(mode: number, params: Params): Params {
    return { ...this.turnOn(), mode, ...params }
  }
  getColorWheelParams({ r, g, b }: Rgb): Params {
    return this.getLightParams(beltModes.ring, { colorR: r, colorG: g, colorB: b })
  }
  getColorWheelBrightParams(bright: number): Params {
    return this.getLightParams(beltModes.ring, { bright })
  }
  getColorDiskParams({ r, g, b }: Rgb): Params {
    return this.getLightParams(beltModes.disk, { colorR: r, colorG: g, colorB: b })
  }
  getColorDiskBrightParams(bright: number): Params {
    return this.getLightParams(beltModes.disk, { bright })
  }
  getCCTDiskColorTempParams(colorTemp: number): Params {
    return this.getLightParams(beltModes.warmth, { colorTemp })
  }
  getCCTDiskBrightParams(bright: number): Params {
    return this.getLightParams(beltModes.warmth, { bright })
  }
  getWDiskBrightParams(bright: number): Params {
    return this.getLightParams(beltModes.white, { bright })
  }
  getTabs(): Tabs {
    return {
      white: {
        brightness: this.bright,
        value: this.temperature,
        toParams: (_, { value, brightness }) => ({ ...this.getCCTDiskColorTempParams(value), bright: brightness }),
      },
      color: {
        brightness: this.bright,
        value: this.color,
        toParams: (_, { value, brightness }) => ({ ...this.getColorDiskParams(value), bright: brightness }),
      },
    }
  }
  /** Whether the belt shows a colour or white; undefined while a scene or music plays. */
  get shownKind(): TabName | undefined {
    if (this.mode >= beltModes.rhythm) return undefined
    return this.mode >= beltModes.warmth ? 'white' : 'color'
  }
  /** The colour and brightness of the belt while a scene or music plays. */
  get sceneLight(): Light | undefined {
    if (this.shownKind) return undefined
    const { colors } = getLook(this)
    return { color: colors.find((one) => one !== dark) ?? colors[0]!, brightness: 100 }
  }

  // Scenes and music
  private getTempo(mode: number): { speed?: number; bright?: number } {
    const { speed, bright } = getTempoKeys(mode)
    const fields = this as unknown as Params
    return { speed: fields[speed], bright: fields[bright] }
  }
  /** Starts a scene with the speed and brightness that the belt has for it. */
  getSetModeParams(mode: number): Params {
    const { speed, bright } = this.getTempo(mode)
    return this.getLightParams(mode, toTempo(mode, speed, bright))
  }
  /** The params for the speed of a scene, by default of the running one. */
  getCurrentSceneModeParams(speed: number | undefined, mode = this.mode): Params {
    return toTempo(mode, speed)
  }
  /** The params for the brightness of a scene, by default of the running one. */
  getCurrentSceneModeBrightParams(bright: number | undefined, mode = this.mode): Params {
    return toTempo(mode, undefined, bright)
  }
  /**
   * The speed and brightness of a scene, and its index among the scenes. Scenes above 30 have no fields here, but the belt
   * may have reported their values.
   */
  getCurrentSpeedAndIndexByMode(mode: number): { speed?: number; bright?: number; index: number } {
    const keys = getTempoKeys(mode)
    const { speed = readNumber(this.params[keys.speed]), bright = readNumber(this.params[keys.bright]) } =
      this.getTempo(mode)
    return { speed, bright, index: mode - beltModes.own - 1 }
  }
  /** The params that let the belt follow music, with its last pattern and sensitivity. */
  getRhythmMode(): Params {
    const { rhythmMode, rhythmSensitive } = this.params
    const isReported = this.mode === beltModes.rhythm && rhythmMode != null && rhythmSensitive != null
    return isReported
      ? { mode: beltModes.rhythm, rhythmMode, rhythmSensitive }
      : { mode: beltModes.rhythm, rhythmMode: this.rhythmMode || 0, rhythmSensitive: this.rhythmSensitive ?? 50 }
  }

  /** A command that restores the belt's present light later, also if the belt is off. */
  getLightNow(): Params {
    const { mode, bright, color, temperature } = this
    const { diySpeed, diyBright, diyMode, diyRGB } = toJS(this.params)
    const tempo = this.getCurrentSpeedAndIndexByMode(mode)
    const light: Record<number, Params> = {
      [beltModes.ring]: this.getColorWheelParams(color),
      [beltModes.disk]: this.getColorDiskParams(color),
      [beltModes.warmth]: this.getCCTDiskColorTempParams(temperature),
      [beltModes.white]: { mode },
      [beltModes.rhythm]: this.getRhythmMode(),
      [beltModes.own]: { mode, diySpeed, diyBright, diyMode, diyRGB },
    }
    const plain = mode < beltModes.rhythm && { bright }
    return { ...(light[mode] ?? { mode, ...toTempo(mode, tempo.speed, tempo.bright) }), ...plain, switch: this.switch }
  }

  // Scenes and colours of the user, which are stored in the belt's tags. Each user has tags of their own; these are their names.
  getSceneTagUserKey = (): string => `${plainSceneTag}_${getUserEnding()}`
  getRGBColorTagUserKey = (): string => `rgbColors_${getUserEnding()}`
  /** The six presets on the page of older belts. */
  getPresetTagUserKey = (): string => `presetColors_${getUserEnding()}`
  getCCTColorTagUserKey = (): string => `cctColors_${getUserEnding()}`
  getWColorTagUserKey = (): string => `wColors_${getUserEnding()}`

  /** The list that all users of the belt once shared. */
  get commonScenes(): unknown {
    return this.thing.rawTags[plainSceneTag]
  }
  /** The scenes that the user has composed. */
  get diySceneMode(): readonly OwnScene[] {
    return readOwnScenes(findOwn(this.thing.rawTags, this.getSceneTagUserKey()) ?? this.commonScenes)
  }
  /** The user's scenes, and the key of the tag that stores them. */
  getCustomizeAllScene(): { data: readonly OwnScene[]; key: string } {
    return { data: this.diySceneMode.slice(0, maxOwnScenes), key: this.getSceneTagUserKey() }
  }
  /** Replaces the user's scenes. */
  setCustomizeAllScene(scenes: readonly OwnScene[]): void {
    this.thing.updateTags({ [this.getSceneTagUserKey()]: scenes })
  }
  /** The params that play one of the user's scenes; for index -1 those of a new scene. */
  getDIYSceneMode(index: number): { data: Params; id: number; name?: string } {
    const scene = index >= 0 ? this.diySceneMode[index] : undefined
    const { diySpeed, diyBright, diyMode, diyRGB, name } = scene ?? {}
    const data = {
      ...this.turnOn(),
      mode: beltModes.own,
      diySpeed: diySpeed ?? 50,
      diyBright: diyBright ?? 50,
      diyMode: diyMode ?? 1,
      diyRGB: diyRGB?.length ? diyRGB : [[255, 0, 0], [255, 86, 16]], // prettier-ignore
    }
    return { data, id: scene?.id ?? Date.now(), name }
  }
  /**
   * The user's scene that is running. The belt reports only colours and transition, so of two equal scenes the one started
   * last counts.
   */
  get runningScene(): OwnScene | undefined {
    if (!this.isOn() || this.mode !== beltModes.own) return undefined
    const { diyMode, diyRGB } = this.params
    const alike = this.diySceneMode.filter((scene) => scene.diyMode === diyMode && isSame(scene.diyRGB, toJS(diyRGB)))
    return alike.find(({ id }) => id === this.currentDiyModeId) ?? alike[0]
  }
  /** The id of the user's scene that was started last. */
  get currentDiyModeId(): number {
    return this.thing.tags.currentDiyModeId
  }
  setCurrentDiyModeId(id: number): void {
    this.thing.tags.currentDiyModeId = id
  }

  // How it is built
  getLineSequence(lines: readonly { chosen: string }[]): Params {
    return { lineSequence: lines.map(({ chosen }) => chosen).join('') }
  }
  /** The params that set the number of LEDs. */
  getICNumberParams(icNumber: number): Params {
    return { icNumber }
  }
}

/** A newer belt, which turns on by itself when it gets a scene. Home-screen widgets don't support it. */
export class RHYTHMIC_LIGHT_BELT_BRISKO_2_PROTOCOL extends RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL {
  protected override updateWidgets(): void {}
  override getDIYSceneMode(index: number) {
    const { data, ...rest } = super.getDIYSceneMode(index)
    const { switch: _, ...params } = data
    return { data: params as Params, ...rest }
  }
}
