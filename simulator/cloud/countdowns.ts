import { type CloudFile, ok, refuse } from '../http/Api'
import type { Params } from '../world/types'
import { isOlder } from './histories'

/** Countdowns of devices that don't report them: the app stores them in the cloud. */
const countdowns: CloudFile = (api) => {
  const records: Params[] = []
  // Adds a countdown to a device’s history.
  api.on(
    'POST',
    'OPERATE_HISTORY',
    ({ world, account, fields: { deviceid, outlet, delay, switch: word, opsTime } }) => {
      const thing = world.findThing(deviceid)
      if (!thing || !world.mayUse(account, thing)) return refuse(405)
      records.unshift({ deviceid, outlet, delay, switch: word, opsTime })
      return ok()
    },
  )
  // Returns a device’s countdowns, the newest first.
  api.on('GET', 'OPERATE_HISTORY', ({ world, account, fields: { deviceid, num = 30, from } }) => {
    const thing = world.findThing(deviceid)
    if (!thing || !world.mayUse(account, thing)) return refuse(405)
    const found = records.filter((record) => record['deviceid'] === deviceid && isOlder(record['opsTime'], from))
    return ok({ histories: found.slice(0, Number(num)) })
  })
}

export default countdowns
