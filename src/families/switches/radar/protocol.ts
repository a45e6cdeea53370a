import { isRecord, lookUp, readNumber, toList, toNumber, toNumbers, toRecord } from '../../../core/util/outside'
import type { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { readEntries } from '../../../things/kits/channelSwitch/records'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'

/** The radar modes, by the device's keys. */
export const MODE = { INDUCTIVE: 'inductiveMode', LOW_ENERGY: 'lowEnergyMode', ALARM: 'alarmMode' } as const
export type RadarMode = (typeof MODE)[keyof typeof MODE]

/** A period of the day in which a channel follows the radar. */
export interface TimeRange {
  index: number
  /** "HH:MM" */
  from: string
  to: string
  /** 1 if it is active. */
  enabled: number
}
/** When a channel follows the radar. */
export interface Effective {
  outlet: number
  /** 0: always. 1: within the ranges. */
  enabled: number
  /** 0 is Sunday. */
  days: number[]
  /** The ranges. */
  effIndex: readonly TimeRange[]
}
/** The settings of a radar mode, as the switch reports them. */
export interface ModeObject {
  /** 1 if the mode is on. */
  enabled?: number
  /** How long the channels stay on after the last movement, in `tUnit`. */
  dTime?: number
  tUnit?: 'm' | 's'
  /** The channels that follow the radar. */
  outlets?: number[]
  /** When each of them does so. */
  effectives?: Effective[]
  /** Hours east of UTC, for the ranges. */
  timeZone?: number
}
/** Changed settings of a mode. */
export type ModeChange = Omit<ModeObject, 'tUnit'>

/** The record of a channel that always follows the radar. */
export const getDefaultEffective = (outlet: number): Effective => ({
  outlet,
  enabled: 0,
  days: [0, 1, 2, 3, 4, 5, 6],
  effIndex: [],
})

const readRange = (range: TimeRange): TimeRange => ({
  ...range,
  index: toNumber(range.index),
  enabled: toNumber(range.enabled),
})
const readEffective = (record: Effective): Effective => ({
  ...record,
  enabled: toNumber(record.enabled),
  days: toNumbers(record.days),
  effIndex: toList<TimeRange>(record.effIndex).filter(isRecord).map(readRange),
})
const readers: Readonly<Record<string, (value: unknown) => unknown>> = {
  enabled: readNumber,
  dTime: readNumber,
  timeZone: readNumber,
  outlets: toNumbers,
  effectives: (list) => readEntries<Effective>(list).map(readEffective),
}
/** Reads a reported record and turns text into numbers. */
const readMode = (reported: unknown): ModeObject =>
  Object.fromEntries(
    Object.entries(toRecord(reported)).map(([key, value]) => [key, lookUp(readers, key)?.(value) ?? value]),
  )

/** Adds radar modes to the state class of a switch. Modes are kept as reported, and written back whole. */
export function withRadar<Base extends new (...options: any[]) => MULTIPLE_CHANNEL_PROTOCOL>(Protocol: Base) {
  return class RADAR_PROTOCOL extends Protocol {
    get inductiveMode(): ModeObject {
      return this.getModeObject(MODE.INDUCTIVE)
    }
    getModeObject(mode: RadarMode): ModeObject {
      return readMode(this.params[mode])
    }
    /** The command that changes a mode. Settings that aren't changed are sent as they are. */
    getSetModeParams(
      mode: RadarMode,
      { effectives, ...change }: ModeChange,
      current = this.getModeObject(mode),
    ): Params {
      const others = (current.effectives ?? []).filter(
        ({ outlet }) => !effectives?.some((one) => one.outlet === outlet),
      )
      const all = effectives && [...others, ...effectives].sort((a, b) => a.outlet - b.outlet)
      return { [mode]: { ...current, ...change, ...(all && { effectives: all }) } }
    }
  }
}
type Radar = InstanceType<ReturnType<typeof withRadar>>

/** The state of a switch with a radar; undefined for other devices. */
export const radarOf = ({ protocol }: Thing): Radar | undefined =>
  'getModeObject' in protocol ? (protocol as unknown as Radar) : undefined
