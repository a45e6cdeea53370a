import dayjs from 'dayjs'
import { Mearikit } from '../../../connectivity/cameras/Mearikit'
import { now } from '../../../core/util/now'
import type { MeariAlarm } from '../../../native/cameras'
import { cameraRead } from '../shared/cameraCalls'

/** A motion alarm of a partner's camera, with its clip. */
export interface Alarm extends MeariAlarm {
  /** The camera's name. */
  name?: string
}

/** Today and the days before it, from midnight to midnight on this phone. */
export const getLastDays = (count = 7): number[] =>
  Array.from({ length: count }, (_, place) => dayjs(now()).startOf('day').subtract(place, 'day').valueOf())

/** Reads the alarms of one day, the newest first. `day` is its midnight. */
export async function readAlarms(sn: string, day: number): Promise<Alarm[]> {
  const query = { sn, from: day, to: dayjs(day).add(1, 'day').valueOf() }
  const list = await cameraRead(() => Mearikit.getAlarmList(query))
  return Array.isArray(list) ? list.sort((a, b) => b.time - a.time) : []
}
