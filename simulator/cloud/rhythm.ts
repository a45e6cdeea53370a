import { type CloudFile, ok, refuse } from '../http/Api'
import type { Account, Params } from '../world/types'
import type { World } from '../world/World'

/** Lights that play a show together. */
interface Group {
  id: string
  name: string
  deviceList: { deviceid: string }[]
}
/** A user's light shows: the settings, the groups, and the id of the group in use. */
interface Console {
  settings: Params
  current?: string | undefined
  groups: Group[]
}

/** Finds the devices with these names. */
const findDevices = (world: World, names: readonly string[]): Group['deviceList'] =>
  world.things
    .filter(({ itemData }) => names.includes(itemData['name']))
    .map(({ itemData }) => ({ deviceid: itemData['deviceid'] }))

/** What the cloud keeps of each user's light shows. */
const rhythm: CloudFile = (api) => {
  const consoles = new Map<string, Console>()
  let count = 0
  const createConsole = (world: World): Console => ({
    settings: {},
    groups: [
      // the second group names a light of another home
      {
        id: `rhythm${++count}`,
        name: 'Living room',
        deviceList: findDevices(world, ['Living room dimmer', 'Sofa light']),
      },
      { id: `rhythm${++count}`, name: 'Everywhere', deviceList: findDevices(world, ['Sofa light', 'Dance floor']) },
    ],
  })
  const getConsole = (world: World, { apikey }: Account): Console => {
    if (!consoles.has(apikey)) consoles.set(apikey, createConsole(world))
    return consoles.get(apikey)!
  }
  // the upstairs lamp hangs in another network
  for (const thing of api.world.things) if (thing.itemData['name'] === 'Dance floor, upstairs') thing.closed.add('mdns')

  // Returns the settings of the light shows, and the group of lights in use.
  api.on('GET', 'RHYTHM_CONSOLE', ({ world, account }) => {
    const { settings, groups, current } = getConsole(world, account)
    return ok({ settings, rhythmGroupInfo: groups.find(({ id }) => id === current) ?? null })
  })
  // Chooses the group of lights for the shows.
  api.on('POST', 'RHYTHM_CONSOLE', ({ world, account, fields }) => {
    const own = getConsole(world, account)
    if (!own.groups.some(({ id }) => id === fields['groupid'])) return refuse(405, 'no such group')
    own.current = fields['groupid']
    return ok()
  })
  api.on('POST', 'RHYTHM_SETTING', ({ world, account, fields }) => {
    Object.assign(getConsole(world, account).settings, fields)
    return ok()
  })
  api.on('GET', 'RHYTHM_GROUP', ({ world, account }) => ok({ groups: getConsole(world, account).groups }))
  api.on('POST', 'RHYTHM_GROUP', ({ world, account, fields }) => {
    const group = { id: `rhythm${++count}`, name: fields['name'], deviceList: fields['deviceList'] }
    getConsole(world, account).groups.push(group)
    return ok(group)
  })
  api.on('PUT', 'RHYTHM_GROUP', ({ world, account, fields }) => {
    const group = getConsole(world, account).groups.find(({ id }) => id === fields['id'])
    if (!group) return refuse(405, 'no such group')
    Object.assign(group, fields)
    return ok()
  })
  api.on('DELETE', 'RHYTHM_GROUP', ({ world, account, fields }) => {
    const own = getConsole(world, account)
    own.groups = own.groups.filter(({ id }) => id !== fields['id'])
    if (own.current === fields['id']) own.current = undefined
    return ok()
  })
}
export default rhythm
