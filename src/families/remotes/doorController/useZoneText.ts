import { getTimeZoneList } from '../../../connectivity/region/TimeZoneList'
import { getCountryWithTimeZone } from '../../../core/texts/getCountryWithTimeZone'
import { toRecord, toText } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { useLoaded } from '../../../ui/page/useLoaded'

/** The time zone that a device keeps, by the name of its country; for observers. */
export function useZoneText({ protocol }: Thing): string {
  const { value: zones } = useLoaded('time zones', getTimeZoneList)
  const name = toText(toRecord(protocol.getReported('tzInfo'))['tzName'])
  return getCountryWithTimeZone(
    zones?.find(({ zoneId }) => zoneId === name),
    name,
  )
}
