import type { Routes } from '../../../core/module'
import { toList, toNumber, toText } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { alwaysRings, getDesc } from '../../../things/settings/security'
import type { Params } from '../../../things/templates/template'

/** How a siren sounds, in a form for all hubs. */
export interface Alarm {
  /** The id of one of the hub's sounds; undefined if it has only one. */
  sound?: string | undefined
  /** In percent, from 1. */
  volume: number
  /** In seconds; undefined means until the user disarms. */
  seconds?: number | undefined
}

/** Each kind of hub writes its alarms in a form of its own. */
export interface AlarmForm {
  read(record: Params): Alarm
  /** Puts the alarm into the hub's record, and leaves its other fields. */
  write(record: Params, alarm: Alarm): Params
  /** What the hub can play, if there is a choice. */
  getSounds?(hub: Thing): readonly { id: string; name: string }[]
  /** A page on which they can be heard. */
  readonly soundPage?: keyof Routes
  /** How many minutes the wheel for its time offers, and the seconds at which it starts. */
  readonly wheel?: { minutes: number; first: number }
  /** The command that plays it for a moment, so that the user hears how loud it is. */
  toTest(alarm: Alarm): Params
}

/** Volume and length, for a row. */
export function describeAlarm(form: AlarmForm, record: Params): string {
  const { volume, seconds: duration = alwaysRings } = form.read(record)
  return getDesc({ volume, duration })
}

export const firstAlarm = { test: false, mode: 'keep', volume: 50, duration: 10 } as const
export const testTime = 2

/** Limits an alarm that the siren button starts: disarming wouldn't silence it. */
export function limitAlarm(form: AlarmForm, record: Params): Params {
  const alarm = form.read(record)
  const longest = firstAlarm.duration
  return (alarm.seconds ?? Infinity) > longest ? form.write(record, { ...alarm, seconds: longest }) : record
}

/** The form of hubs that keep `buzzerAlarm`. */
export const buzzerForm: AlarmForm = {
  read({ fileName, volume, duration }) {
    const [sound, seconds] = [toText(fileName), toNumber(duration, firstAlarm.duration)]
    return {
      ...(sound && { sound }),
      volume: toNumber(volume, firstAlarm.volume),
      ...(seconds !== alwaysRings && { seconds }),
    }
  },
  write: (record, { sound, volume, seconds = alwaysRings }) => ({
    ...record,
    ...(sound && { fileName: sound }),
    volume,
    duration: seconds,
  }),
  getSounds: ({ protocol }) =>
    toList<unknown>(protocol.isSupportCustomMusic?.() && protocol.getReported('musics')).flatMap((one) => {
      const id = toText(one)
      return id ? [{ id, name: id }] : []
    }),
  toTest: ({ sound, volume }) => ({
    buzzerAlarm: { test: true, volume, duration: testTime, ...(sound && { fileName: sound }) },
  }),
}
