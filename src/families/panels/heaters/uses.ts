import { readWhole } from '../../../connectivity/http/failure'
import { now } from '../../../core/util/now'
import { DeviceOperateRecordApi } from '../../../things/history/DeviceOperateRecordApi'
import { type OperateRecord, orElse, readSwitches, type Switched } from '../../../things/history/records'
import type { Thing } from '../../../things/model/Thing'

/** What records name in place of a device or the cloud when somebody has used the app or the website. */
const people: readonly unknown[] = ['app', 'pc_orvane']
const pageSize = 30

const isOff = ({ switch: word }: Switched): boolean => word === 'off' || word === false

/**
 * Whether somebody has used a device since a moment of this phone's clock: it was off meanwhile, or a person has switched it
 * on. `outlets`: these channels alone. Nothing where the cloud keeps no records of it; fails when it can't be asked.
 */
export async function readUse({ deviceid }: Thing, since: number, outlets?: readonly number[]) {
  const fromTimeStamp = now()
  const reply = await DeviceOperateRecordApi.getDeviceOperateRecordHttp({ deviceid, pageSize, fromTimeStamp })
  const { histories } = readWhole(reply || { error: -1 }, (data) => Array.isArray(data.histories))
  if (!histories.length) return undefined
  const begin = since + now() - Date.now()
  const isConcerned = ({ outlet }: Switched) => !outlets || outlets.includes(Number(outlet))
  return histories.some((record: OperateRecord) => {
    if (!((record?.opsTime ?? 0) > begin)) return false
    const isByHand = !record.triggerType && people.includes(record.userAgent)
    return orElse([], () => readSwitches(record)).some((one) => isConcerned(one) && (isOff(one) || isByHand))
  })
}
