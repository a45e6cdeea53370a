import { observableStruct } from 'mobx'
import { I18n } from '../../core/texts/I18n'
import { toRecord, toText } from '../../core/util/outside'
import type { Params } from '../templates/template'

/** A part of the cloud's record, kept unchanged. */
export interface ServerRecord extends Params {
  getServerData(): Params
}
const asSent = {
  getServerData(): Params {
    return { ...this }
  },
}
/** Makes a `ServerRecord` from the cloud's data. */
export const toServerRecord = (data: Params): ServerRecord => Object.assign(Object.create(asSent), data) as ServerRecord

/** Reads the name of a device or group, which another client may have left empty. */
export const toThingName = (value: unknown): string => toText(value).trim() || I18n.t('THING_NAMELESS')
/** Reads the home and room of a device or group. Some clients write the room's id as a number. */
export const toFamily = (value: unknown): Params => {
  const family = toRecord(value)
  return { ...family, ...('roomid' in family && { roomid: toText(family['roomid']) }) }
}

/** Scenes that the cloud runs for one device: the modes of a security hub, what makes a camera film. */
export class DeviceFeature {
  @observableStruct accessor deviceSceneList: Params[]
  constructor(scenes: Params[] = []) {
    this.deviceSceneList = scenes
  }
  getDeviceSceneList(): Params[] {
    return this.deviceSceneList
  }
  /** Replaces the device's scenes by this one: it has one at most. */
  setDeviceSceneList(scene: Params): void {
    this.deviceSceneList = [scene]
  }
}

/** Extra settings that the cloud keeps for a device. The app itself uses only those with a comment here. */
export class DevConfig {
  p2pServerName?: string
  p2pAccout?: string
  p2pLicense?: string
  remoteInfos?: unknown
  lowVolAlarm?: unknown
  /** "8/20": how many timers may be enabled, and how many there may be. */
  timerCount?: string | null
  /** The lowest and highest number of lamp beads that an LED strip may have. */
  icNumber?: unknown
  /** The ranges in which the user may set limits for power, voltage and current. */
  threshold?: unknown
  /** The shortest time for which a door's motor can be set to run. */
  runningTime?: unknown
  private readonly source: Params

  constructor(source?: Params) {
    this.source = source ?? {}
    if (!source) return
    for (const key of ['p2pServerName', 'p2pAccout', 'p2pLicense', 'remoteInfos'] as const)
      if (key in source) this[key] = source[key]
    this.lowVolAlarm = source['lowVolAlarm']
    for (const key of ['timerCount', 'icNumber', 'threshold', 'runningTime'] as const) this[key] = source[key] ?? null
  }
  getServerData(): Params {
    return this.source
  }
}

/** The status of a device as the cloud describes it. No page uses it. */
export class StatusInfo {
  readonly status: unknown
  readonly statusMsg: unknown
  /** Taken from the field `translate`. */
  readonly tradeMark: unknown
  constructor(source: Params) {
    this.status = source['status']
    this.statusMsg = source['statusMsg']
    this.tradeMark = source['translate']
  }
}

/** The scene after which an automation starts, as a trigger names it. */
export class OtherSceneInfo {
  constructor(
    readonly id = '',
    readonly name = '',
  ) {}
  static createFromServerData({ id, name }: { id: string; name: string }): OtherSceneInfo {
    return new OtherSceneInfo(id, name)
  }
  toJson(): { id: string; name: string } {
    return { id: this.id, name: this.name }
  }
}
