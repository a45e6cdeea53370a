import type { Routes } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Stored } from '../../../things/changes/stored'
import { type Reliance, reliesOn } from '../../../things/model/reliesOn'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { isOwners } from '../../../things/settings/deviceRows'
import type { Params } from '../../../things/templates/template'
import { House, LogOut, MoonStar } from '../../../ui/icons'
import type { AlarmForm } from './alarmForm'

/** A security mode of a hub, as its editor changes it. */
export interface SecurityMode {
  /** The name that the user has given it; empty for the default one. */
  name: string
  /** How the siren sounds, in the hub's own format. */
  alarm: Params
  /** Whether an alarm sends a notice; absent for hubs that don't ask. */
  notify?: boolean
  /** The devices that trigger an alarm, by id. */
  sensors: readonly ModeSensor[]
}
/** A sensor of a mode, with the hub's further fields for it. */
export interface ModeSensor {
  id: string
  [more: string]: unknown
}

/**
 * Says whether all, some or none of a mode's sensors are reachable. Sensors that aren't in the home's list count as reachable, as only the
 * hub has them.
 */
export const checkModeSensors = (sensors: readonly ModeSensor[]): Reliance =>
  reliesOn(sensors.map(({ id }) => ThingsStore.findDeviceEntityById(id) ?? { name: '', isStateCurrent: true }))

/** How the security modes of one kind of hub are read and written. */
export interface GuardModes {
  /** The hub's names for its three modes: at home, away, asleep. */
  readonly tags: readonly [string, string, string]
  /** Reads and changes a mode; `place` is its index in `tags`. Changes are merged with those of other phones. */
  getMode(hub: Thing, place: number): Stored<SecurityMode>
  /** Reads the modes again, for hubs that don't report changes. */
  refresh?(hub: Thing): Promise<unknown>
  /** Finds devices behind the hub that belong to another home. Throws if the cloud doesn't answer. */
  findOthers?(hub: Thing): Promise<Thing[]>
  readonly alarm: AlarmForm
  readonly routes: { mode: keyof Routes; alarm: keyof Routes }
}

/**
 * All that the security pages need to know about one kind of hub. To create its pages: `securityPage(guard)`,
 * `securitySettings(guard)`, `modeSettings(guard)`, `alarmSettings(form)`.
 */
export interface Guard extends GuardModes {
  /** The index of the armed mode; undefined while none is. */
  getArmed(hub: Thing): number | undefined
  /** False until it is known whether the hub is armed. */
  isReported(hub: Thing): boolean
  /** Arms a mode, or disarms. Shows a failure to the user, and returns false then. */
  arm(hub: Thing, place: number, isOn: boolean): Promise<boolean>
  /** Describes how old the shown state is, while the cloud doesn't answer. For observers. */
  describeAge?(hub: Thing): string
  /** The mode that a touch on the picture arms. Absent if it can't be touched. */
  getDefaultMode?(hub: Thing): number
  /** The command that sounds the siren now. */
  toSiren(hub: Thing): Params
  /** The command that silences the siren, for hubs that have one. */
  toSilence?(hub: Thing): Params
}

/** The params of the page that edits a mode. */
export interface ModeParams {
  thing: Thing
  /** One of the hub's `tags`. */
  modeInfo: { tag: string }
}

/** The default names and icons of the three modes. */
export const modeLooks = [
  { text: 'AT_HOME_MODE', icon: House },
  { text: 'LEAVE_HOME_MODE', icon: LogOut },
  { text: 'SLEEPING_MODE', icon: MoonStar },
] as const satisfies readonly { text: TextKey; icon: typeof House }[]

/** The name that the user has given a mode, or its default name. */
export const nameMode = (place: number, name?: string): string => name || I18n.t(modeLooks[place]!.text)

/** Says that a mode has no sensors. Only the hub's owner can choose some. */
export const describeUnguarded = (hub: Thing): string =>
  I18n.t(isOwners(hub) ? 'SECURITY_UNGUARDED' : 'SECURITY_SENSORS', { count: 0 })
