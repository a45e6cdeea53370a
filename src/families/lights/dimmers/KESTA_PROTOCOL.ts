import { observableRef, runInAction } from 'mobx'
import type { ReceivesAdvertising } from '../../../connectivity/device'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { rhythmSettings } from '../../../core/config/rhythm'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import {
  countRemotes,
  type LearnedRemotes,
  readRemotes,
  emitLearnedRemote,
  toDeleteRemote,
  toStudy,
} from '../../../things/kits/advertising/remotes'
import { readStoredLights, putStoredLight, type StoredLight } from '../../../things/kits/lightScenes/slots'
import { REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL } from '../../../things/kits/REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL'
import type { KeepsLightScenes, LearnsRemotes } from '../../../things/protocol/abilities'
import { reported, reportedAs, reportedWhole, type UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import { colorFrame, createLightFrame, toggleFrame, whiteFrame } from '../shared/lightFrames'
import { LastSentLight } from '../shared/LastSentLight'
import { findScene, readSceneLight } from '../shared/lightScenes'
import type { LightState } from '../shared/LightState'
import { mergeLight } from '../shared/lightValues'
import type { Tab, TabName, Tabs } from '../shared/settings'

/** The values of `ltype` for light without a scene. */
export const SCENE_TYPE = { WHITE: 'white', COLOR: 'color' } as const

/** A white: `br` is its brightness in percent, `ct` goes from warm (0) to cold (100). */
export interface White {
  br: number
  ct: number
}
/** The values that a scene has from the factory. */
const getFactoryScene = <V>(key: string): V => findScene(key)!.values as V

/**
 * A dimmer with named whites. Without a connection it still takes advertisements but never answers: then the last command
 * is shown as its state.
 */
export class Kesta_2_LIGHT_PROTOCOL
  extends REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL
  implements LightState, KeepsLightScenes, LearnsRemotes, ReceivesAdvertising
{
  /** Params that are records of a light; a report may have only some of their fields. */
  protected readonly records: readonly string[] = ['white', 'bright', 'read', 'computer', 'nightLight']
  @reported accessor switch: string | undefined
  /** "white", or the scene that runs. */
  @reported accessor ltype: string = SCENE_TYPE.WHITE
  /** The light without a scene. The next four are the lights of the scenes that are named so. */
  @observableRef accessor white: White = { br: 50, ct: 100 }
  @observableRef accessor bright: White = getFactoryScene('bright')
  @observableRef accessor read: White = getFactoryScene('read')
  @observableRef accessor computer: White = getFactoryScene('computer')
  @observableRef accessor nightLight: White = getFactoryScene('nightLight')
  @reportedAs(readRemotes) accessor remoteCtrlList: LearnedRemotes[] = []
  /** The lights that the dimmer stores for its remotes, as reported: see `getCompatibleLightScenes`. */
  @reportedWhole accessor lightScenes: readonly unknown[] = []
  private readonly lastSent = new LastSentLight(this.thing.deviceid, (light) => {
    if (this.advertising) runInAction(() => Object.assign(this, light))
  })

  /** Whether the lamp can only be reached by Bluetooth advertisements now. */
  get advertising(): boolean {
    return isAdvertising(this.params['addr'], this.thing)
  }
  get remotesLength(): number {
    return countRemotes(this.remoteCtrlList)
  }
  /** The command that lets the dimmer learn a remote control. */
  study(outlet?: number): Params {
    return toStudy(outlet)
  }
  deleteRemote(address: string, outlet?: number): Params {
    return toDeleteRemote(address, outlet)
  }

  /** A sent advertisement counts as the lamp's state, because the lamp may not report it. */
  readonly readsFrames = true
  override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(this.lastSent.read(params), source)
    if (this.fromServer) void this.lastSent.readCloudRecord(params)
  }
  /** A record of a light keeps the fields that the report lacks. */
  protected override updateParam(key: string, value: any, params: Params): void {
    const { remoteCtrlList: before } = this
    if (this.records.includes(key)) Object.assign(this, { [key]: mergeLight(this.getScene(key), value) })
    else super.updateParam(key, value, params)
    // listeners look the remote up in the list, so the list is updated first
    if (key === 'remoteCtrlList' && !this.fromServer) emitLearnedRemote(before, this.remoteCtrlList)
  }

  get isReported(): boolean {
    return this.switch !== undefined
  }
  isOn(): boolean {
    return this.switch === 'on'
  }
  toggle(isOn = this.isOn()): Params {
    return this.advertising ? toggleFrame(this.params['addr']) : { switch: isOn ? 'off' : 'on' }
  }
  turnOn(): Params {
    return this.toggle(false)
  }
  turnOff(): Params {
    return this.toggle(true)
  }
  getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCH
  }
  /** The path of light commands on the local network. */
  getDimmableApi(): string {
    return mdnsPath.LAN_CONTROL_DIMMABLE
  }
  /** The advertisement that sends a command to the lamp with this address. */
  getQJBroadParams(address: string, command: number, bytes: readonly number[]): Params {
    return createLightFrame(address, command, bytes)
  }

  getScene(key: string): Params {
    return (this.records.includes(key) && (this as Params)[key]) || {}
  }
  /** The lights that the dimmer stores for its remotes. */
  getCompatibleLightScenes(_originFlag?: number): StoredLight[] {
    return readStoredLights(this.lightScenes)
  }
  /** The params that store a light for the remotes. */
  getLightScenes(index: number, light: Params): Params {
    return { lightScenes: putStoredLight(this.lightScenes, index, light) }
  }

  /** The command that sets a light. If it is an advertisement, the light is remembered, because the dimmer won't report it. */
  protected toLight(ltype: string, values: Params, createFrame: () => Params): Params {
    const params = { ltype, [ltype]: values }
    return this.advertising ? this.lastSent.attach(params, createFrame()) : params
  }
  private get whiteTab(): Tab<number> {
    return {
      brightness: this.white.br,
      value: this.white.ct,
      toParams: (_, { brightness, value }) => {
        const white = { br: Math.round(brightness), ct: Math.round(value) }
        return this.toLight(SCENE_TYPE.WHITE, white, () => whiteFrame(this.params['addr'], white))
      },
    }
  }
  getTabs(): Tabs {
    return { white: this.whiteTab }
  }
  /** Whether the lamp shows a colour or white; undefined while a scene runs. */
  get shownKind(): TabName | undefined {
    return this.ltype === SCENE_TYPE.WHITE ? 'white' : undefined
  }
  /** The colour and brightness of the lamp while a scene runs. */
  get sceneLight(): Light | undefined {
    return readSceneLight(this.ltype, this.getScene(this.ltype))
  }
}

/** A dimmer that also has colours, and scenes with changing colours. */
export class Kesta_5_LIGHT_PROTOCOL extends Kesta_2_LIGHT_PROTOCOL {
  protected override readonly records = [
    'white',
    'bright',
    'read',
    'computer',
    'nightLight',
    'color',
    'partyRGB',
    'leisureRGB',
    'softRGB',
    'colorfulRGB',
  ]
  @observableRef accessor color: Rgb & { br: number } = { r: 255, g: 0, b: 0, br: 100 }
  @observableRef accessor partyRGB: Params = getFactoryScene('partyRGB')
  @observableRef accessor leisureRGB: Params = getFactoryScene('leisureRGB')
  @observableRef accessor softRGB: Params = getFactoryScene('softRGB')
  @observableRef accessor colorfulRGB: Params = getFactoryScene('colorfulRGB')

  override getTabs(): Tabs {
    const { br, ...value } = this.color
    const color: Tab<Rgb> = {
      value,
      brightness: br,
      toParams: (_, shown) => {
        const { r, g, b } = shown.value
        const next = { r, g, b, br: Math.round(shown.brightness) }
        return this.toLight(SCENE_TYPE.COLOR, next, () => colorFrame(this.params['addr'], next))
      },
    }
    return { ...super.getTabs(), color }
  }
  override get shownKind(): TabName | undefined {
    return this.ltype === SCENE_TYPE.COLOR ? 'color' : super.shownKind
  }

  /** The command that begins a light show, in which the dimmer follows the music that a phone hears. */
  getRhythmStartParams(gid: number, token: number): Params {
    return { rhythmLive: { on: 1, gid, token } }
  }
  getRhythmStopParams(): Params {
    return { rhythmLive: { on: 0 } }
  }
  /** The command that lets the lamp blink. */
  getRhythmIdentifyParams(): Params {
    return { identify: 1 }
  }
  getRhythmApi(): string {
    return rhythmSettings.path
  }
  getRhythmIdentifyApi(): string {
    return rhythmSettings.identifyPath
  }
}
