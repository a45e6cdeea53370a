import { getAlarms, soundAlarm } from '../devices/panels'
import { readReading } from '../devices/readings'
import { type CloudFile, ok, refuse } from '../http/Api'
import type { Params, SimThing } from '../world/types'
import type { Change, World } from '../world/World'
import { isOlder } from './histories'
import { readFile, readForm } from './support'

// What wall panels leave to the cloud.

/** Types that a panel can be linked with; the cloud has two forms for them. */
const bindable: (number | { uiid: number })[] = [{ uiid: 1 }, { uiid: 6 }, { uiid: 15 }, 7, 8, 138, 162]

/** Types that the large panel can show. */
const showable = [{ uiid: 1 }, 7]

/** The things that each panel shows, by type, id and place. */
const relations = new WeakMap<SimThing, Params[]>()
/** Returns the things that a panel shows; at first those that its params name. */
export function getRelation(panel: SimThing): Params[] {
  if (!relations.has(panel)) {
    const { screenList1 = [], screenList2 = [], screenList3 = [], temp_control = [] } = panel.itemData['params']
    const pages = [screenList1, screenList2, screenList3] as string[][]
    const needed = (temp_control as Params[]).flatMap(({ trigger, operations }) => [trigger, ...operations] as string[])
    const shown = pages.flatMap((page) => page.map((id, index) => ({ type: 'device', id, index })))
    const more = [...new Set(needed)].filter((id) => !shown.some((one) => one.id === id))
    relations.set(panel, [...shown, ...more.map((id, index) => ({ type: 'device', id, index }))])
  }
  return relations.get(panel)!
}
/** A thing shown on a panel, as the cloud describes it. */
function describeShown(world: World, { type, id, index }: Params): Params[] {
  const thing = world.findThing(id)
  if (!thing) return []
  const { name, family, online = true, extra, mainDeviceId } = thing.itemData
  const uiid = extra?.uiid ?? world.findThing(mainDeviceId)?.itemData['extra'].uiid
  return [{ type, [type === 'group' ? 'id' : 'deviceid']: id, index, name, familyid: family.familyid, online, uiid }]
}

/** Answers requests about wall panels, and stores their pictures. */
const panels: CloudFile = (api) => {
  const { world } = api
  world.listen((event, { name, request, form }) => {
    if (event !== 'bucket' || !/^picture-[\w.-]+$/.test(name)) return
    void readForm(request, form).then(async (parts) => {
      const file = { content: await readFile(parts, 'file'), type: (parts.get('file') as File).type }
      api.onPath('GET', `/bucket/${name}`, () => ({ error: 0, file }))
    })
  })
  world.listen((event, change: Change) => event === 'change' && soundAlarm(world, change))
  // Lists the device types that a wall panel can control.
  api.on('GET', 'SUPPORT_UIIDS', ({ fields: { type } }) => ok({ uiids: type === 'miravo-195' ? showable : bindable }))
  // Returns the devices and groups that a wall panel shows.
  api.on('GET', 'DEVICE_RELATION', ({ account, fields }) => {
    const panel = world.findThing(fields['deviceid'])
    if (!panel || !world.mayUse(account, panel)) return refuse(405, 'no such device')
    return ok({ relation: getRelation(panel).flatMap((one) => describeShown(world, one)) })
  })
  // Stores which devices and groups a wall panel shows.
  api.on('POST', 'DEVICE_RELATION', ({ account, fields }) => {
    const panel = world.findThing(fields['deviceid'])
    if (!panel || !world.mayUse(account, panel)) return refuse(405, 'no such device')
    relations.set(panel, fields['relation'])
    return ok()
  })
  // Sets the sensor from which a wall panel takes its temperature.
  api.on('POST', 'SET_MIRAVO_EXTENAL_DEVICE', ({ account, fields }) => {
    const [panel, source] = [fields['deviceid'], fields['extenalDeviceid']].map((id) => world.findThing(id))
    if (!panel || !source || ![panel, source].every((one) => world.mayUse(account, one)))
      return refuse(405, 'no such device')
    if (!source.itemData['online']) return refuse(503, 'offline')
    const { tempsource } = fields
    const readings: Params =
      tempsource === 1
        ? { temperature: readReading(source, 'temperature'), humidity: readReading(source, 'humidity') || 'blank' }
        : {}
    world.report(panel, { tempsource, sDeviceid: tempsource === 1 ? fields['extenalDeviceid'] : '', ...readings })
    return ok()
  })
  // Returns the security log of a large wall panel.
  api.on('GET', 'MIRAVOPRO_V2_DEVICE_HISTORY', ({ account, fields: { deviceid, from, num = 15 } }) => {
    const panel = world.findThing(deviceid)
    if (!panel || !world.mayUse(account, panel)) return refuse(405, 'no such device')
    const all = getAlarms(panel, world.clock.now())
    return ok({ alarmHistories: all.filter(({ opsTime }) => isOlder(opsTime, from)).slice(0, Number(num)) })
  })
}

export default panels
