import type { Routes } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { alwaysRings, getDesc } from '../../../things/settings/security'
import type { Params } from '../../../things/templates/template'

/** How a siren sounds, in words that all hubs share. */
export interface Alarm {
  /** One of the hub's sounds; nothing where there is one alone. */
  sound?: string | undefined
  /** In percent, from 1. */
  volume: number
  /** In seconds; nothing: until somebody disarms. */
  seconds?: number | undefined
}

/** Each kind of hub writes its alarms in a form of its own. */
export interface AlarmForm {
  read(record: Params): Alarm
  /** Puts the changes into the record; what it holds besides stays. */
  write(record: Params, alarm: Alarm): Params
  /** A few words for a row. */
  describe(record: Params): string
  /** What the hub can play, if there is a choice. */
  getSounds?(hub: Thing): readonly { id: string; name: string }[]
  /** A page on which they can be heard. */
  readonly soundPage?: keyof Routes
  /** How many minutes the wheel for its time offers, and the seconds at which it starts. */
  readonly wheel?: { minutes: number; first: number }
  /** Rings for a moment, so that one hears how loud it is. */
  toTest(alarm: Alarm): Params
}

export const firstAlarm = { test: false, mode: 'keep', volume: 50, duration: 10 } as const
export const testTime = 2

/** The form of hubs that keep `buzzerAlarm`. */
export const buzzerForm: AlarmForm = {
  read: ({ fileName: sound, volume = firstAlarm.volume, duration = firstAlarm.duration }) => ({
    ...(sound && { sound }),
    volume,
    ...(duration !== alwaysRings && { seconds: duration }),
  }),
  write: (record, { sound, volume, seconds = alwaysRings }) => ({
    ...record,
    ...(sound && { fileName: sound }),
    volume,
    duration: seconds,
  }),
  describe: (record) => getDesc({ ...firstAlarm, ...record }),
  getSounds: ({ protocol }) =>
    protocol.isSupportCustomMusic?.() ? protocol.getReported('musics').map((id: string) => ({ id, name: id })) : [],
  toTest: ({ sound, volume }) => ({
    buzzerAlarm: { test: true, volume, duration: testTime, ...(sound && { fileName: sound }) },
  }),
}
