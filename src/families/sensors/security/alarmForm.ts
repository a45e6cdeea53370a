import type { Routes } from '../../../core/module'
import { toList, toNumber, toText } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { alwaysRings, getDesc } from '../../../things/settings/security'
import type { Params } from '../../../things/templates/template'

/** How a siren sounds, in the same format for all hubs. */
export interface Alarm {
  /** The id of one of the hub's sounds; undefined if it has only one. */
  sound?: string | undefined
  /** In percent, from 1. */
  volume: number
  /** In seconds; undefined means until the user disarms. */
  seconds?: number | undefined
}

/** Converts alarms between `Alarm` and the format of one kind of hub. */
export interface AlarmForm {
  read(record: Params): Alarm
  /** Returns the hub's record with this alarm. Its other fields stay. */
  write(record: Params, alarm: Alarm): Params
  /** The sounds that the hub can play, if it has several. */
  getSounds?(hub: Thing): readonly { id: string; name: string }[]
  /** A page for choosing the sound, in place of a simple list. */
  readonly soundPage?: keyof Routes
  /** How many minutes the wheel for its time offers, and the seconds at which it starts. */
  readonly wheel?: { minutes: number; first: number }
  /** The command that plays an alarm for a moment, so that the user hears how loud it is. */
  toTest(alarm: Alarm): Params
}

/** The volume and length of an alarm in words, for a row. */
export function describeAlarm(form: AlarmForm, record: Params): string {
  const { volume, seconds: duration = alwaysRings } = form.read(record)
  return getDesc({ volume, duration })
}

/** The alarm of a mode for which the user hasn't chosen one. */
export const defaultAlarm = { test: false, mode: 'keep', volume: 50, duration: 10 } as const
/** In seconds. How long a test of the siren sounds. */
export const testTime = 2

/** Shortens an alarm for the siren button: disarming wouldn't silence it. */
export function limitAlarm(form: AlarmForm, record: Params): Params {
  const alarm = form.read(record)
  const maxSeconds = defaultAlarm.duration
  return (alarm.seconds ?? Infinity) > maxSeconds ? form.write(record, { ...alarm, seconds: maxSeconds }) : record
}

/** Reads and writes the alarms of hubs that store them in `buzzerAlarm`. */
export const buzzerForm: AlarmForm = {
  read({ fileName, volume, duration }) {
    const [sound, seconds] = [toText(fileName), toNumber(duration, defaultAlarm.duration)]
    return {
      ...(sound && { sound }),
      volume: toNumber(volume, defaultAlarm.volume),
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
