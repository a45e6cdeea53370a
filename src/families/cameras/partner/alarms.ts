import dayjs from 'dayjs'
import { Mearikit } from '../../../connectivity/cameras/Mearikit'
import { now } from '../../../core/util/now'
import { cameraRead } from '../shared/cameraCalls'

/** An alarm of a partner's camera, with its clip. */
export interface Alarm {
  id: string
  /** Of the camera. */
  sn: string
  time: number
  /** How long the clip is. */
  seconds?: number
  picture?: string
  /** The camera's name. */
  name?: string
}

/** Today and the days before it, from midnight to midnight on this phone. */
export const getLastDays = (count = 7): number[] =>
  Array.from({ length: count }, (_, place) => dayjs(now()).startOf('day').subtract(place, 'day').valueOf())

export async function readAlarms(sn: string, day: number): Promise<Alarm[]> {
  const query = { sn, from: day, to: dayjs(day).add(1, 'day').valueOf() }
  const list = await cameraRead(() => Mearikit.getAlarmList(query))
  return Array.isArray(list) ? (list as Alarm[]).sort((a, b) => b.time - a.time) : []
}
