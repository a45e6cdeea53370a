import type { Routes } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Stored } from '../../../things/changes/stored'
import { type Reliance, reliesOn } from '../../../things/model/reliesOn'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Params } from '../../../things/templates/template'
import { House, LogOut, MoonStar } from '../../../ui/icons'
import type { AlarmForm } from './alarmForm'

/** A security mode of a hub, as its editor changes it. */
export interface SecurityMode {
  /** The user's own word; empty for the usual one. */
  name: string
  /** How the siren sounds, as the hub writes it. */
  alarm: Params
  /** Whether an alarm sends a notice; absent for hubs that don't ask. */
  notify?: boolean
  /** The devices that trigger an alarm, by id. */
  sensors: readonly Guarding[]
}
export interface Guarding {
  id: string
  [more: string]: unknown
}

/**
 * Whether the sensors of a mode can be heard. Sensors that aren't in the home's list count as heard: only the hub knows
 * them.
 */
export const findListeners = (sensors: readonly Guarding[]): Reliance =>
  reliesOn(sensors.map(({ id }) => ThingsStore.findDeviceEntityById(id) ?? { name: '', isHeard: true }))

/** How the modes of a kind of hub are read and written. */
export interface GuardModes {
  /** What the hub calls its three modes: at home, away, asleep. */
  readonly tags: readonly [string, string, string]
  /** One mode, by its place from 0. It is written whole, and merged with what others have changed. */
  getMode(hub: Thing, place: number): Stored<SecurityMode>
  /** Reads the modes, where changes aren't reported. */
  refresh?(hub: Thing): Promise<unknown>
  /** Devices behind the hub that belong to another home. Throws if the cloud doesn't answer. */
  findOthers?(hub: Thing): Promise<Thing[]>
  readonly alarm: AlarmForm
  readonly routes: { mode: keyof Routes; alarm: keyof Routes }
}

/**
 * All that the security pages need to know of a kind of hub. They are created with it: `securityPage(guard)`,
 * `securitySettings(guard)`, `modeSettings(guard)`, `alarmSettings(form)`.
 */
export interface Guard extends GuardModes {
  /** The place of the mode that is armed; undefined while none is. */
  getArmed(hub: Thing): number | undefined
  /** False until the hub has reported whether it is armed. Absent if the cloud always knows. */
  isTold?(hub: Thing): boolean
  /** Arms a mode, or disarms. A failure has been told to the user. */
  arm(hub: Thing, place: number, isOn: boolean): Promise<boolean>
  /** How old its state is, while the cloud doesn't answer. For observers. */
  describeAge?(hub: Thing): string
  /** The mode that a touch on the picture arms. Absent if it can't be touched. */
  getUsual?(hub: Thing): number
  /** The command that sounds the siren now. */
  toSiren(hub: Thing): Params
  /** The command that silences it, for hubs that have one. */
  toSilence?(hub: Thing): Params
}

export interface ModeParams {
  thing: Thing
  /** One of the hub's `tags`. */
  modeInfo: { tag: string }
}

export const modeLooks = [
  { text: 'AT_HOME_MODE', icon: House },
  { text: 'LEAVE_HOME_MODE', icon: LogOut },
  { text: 'SLEEPING_MODE', icon: MoonStar },
] as const satisfies readonly { text: TextKey; icon: typeof House }[]

/** The usual name of a mode, unless the user has given it another. */
export const nameMode = (place: number, name?: string): string => name || I18n.t(modeLooks[place]!.text)
