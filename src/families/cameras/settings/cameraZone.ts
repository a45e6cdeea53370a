import { getTimeZoneList } from '../../../connectivity/region/TimeZoneList'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import { toNumber, toText } from '../../../core/util/outside'
import type { NumText } from '../../../native/types'
import type { ArrayOption } from '../../../ui/pickers/screens'

/** A time zone as cameras store it. */
export interface CameraZone {
  timeZoneHour: NumText
  timeZoneMinu: NumText
}

/** Writes a time zone as "UTC 5:30" or "UTC 8". */
export function writeZone(hour: NumText, minute?: NumText): string {
  const [hours, minutes] = [toText(hour), toText(minute)]
  return hours && `UTC ${hours}${minutes && minute !== 0 ? `:${minutes}` : ''}`
}

/** A camera's time zone in hours ahead of UTC. The stored minutes have the sign of the hours. */
export function getZoneOffset({ timeZoneHour, timeZoneMinu }: CameraZone): number {
  const part = toNumber(timeZoneMinu) / 60
  return toNumber(timeZoneHour) + (toText(timeZoneHour).startsWith('-') ? -part : part)
}

/** All zones that a camera can have. The first one with its offset is selected. */
export async function getZoneOptions({ timeZoneHour, timeZoneMinu }: CameraZone): Promise<ArrayOption[]> {
  const list = await getTimeZoneList()
  const tag = LanguageManager.getLanguageTag()
  const name = `${tag.includes('zh') ? 'zh' : tag}_name` as const
  const isSame = (a: unknown, b: unknown) => Number(a || 0) === Number(b || 0)
  const current = list.findIndex(
    ({ zoneHour, zoneMinu }) => isSame(zoneHour, timeZoneHour) && isSame(zoneMinu, timeZoneMinu),
  )
  return list.map((value, place) => ({
    name: writeZone(value.zoneHour, value.zoneMinu),
    desc: value[name] || value.en_name,
    value,
    isSelect: place === current,
  }))
}
