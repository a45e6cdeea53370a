import { alarm, getAlarms } from '../devices/panels'
import { readReading } from '../devices/readings'
import { type CloudFile, no, ok } from '../http/Api'
import type { Params } from '../world/types'
import type { Change } from '../world/World'
import { isOlder } from './histories'

// What wall panels leave to the cloud.

/** In both forms that the cloud has had. */
const bindable: (number | { uiid: number })[] = [{ uiid: 1 }, { uiid: 6 }, { uiid: 15 }, 7, 8, 138, 162]

const panels: CloudFile = (api) => {
  const { world } = api
  world.listen((event, change: Change) => event === 'change' && alarm(world, change))
  api.on('GET', 'SUPPORT_UIIDS', () => ok({ uiids: bindable }))
  api.on('POST', 'SET_MIRAVO_EXTENAL_DEVICE', ({ account, fields }) => {
    const [panel, source] = [fields['deviceid'], fields['extenalDeviceid']].map((id) => world.findThing(id))
    if (!panel || !source || !world.mayUse(account, panel)) return no(405, 'no such device')
    if (!source.itemData['online']) return no(503, 'offline')
    const { tempsource } = fields
    const readings: Params =
      tempsource === 1
        ? { temperature: readReading(source, 'temperature'), humidity: readReading(source, 'humidity') || 'blank' }
        : {}
    world.report(panel, { tempsource, sDeviceid: tempsource === 1 ? fields['extenalDeviceid'] : '', ...readings })
    return ok()
  })
  api.on('GET', 'MIRAVOPRO_V2_DEVICE_HISTORY', ({ account, fields: { deviceid, from, num = 15 } }) => {
    const panel = world.findThing(deviceid)
    if (!panel || !world.mayUse(account, panel)) return no(405, 'no such device')
    const all = getAlarms(panel, world.clock.now())
    return ok({ alarmHistories: all.filter(({ opsTime }) => isOlder(opsTime, from)).slice(0, Number(num)) })
  })
}

export default panels
