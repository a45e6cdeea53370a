import { type CloudFile, no, ok } from '../http/Api'
import type { Account, Params } from '../world/types'
import type { World } from '../world/World'

interface Group {
  id: string
  name: string
  deviceList: { deviceid: string }[]
}
interface Console {
  settings: Params
  current?: string | undefined
  groups: Group[]
}

const listOf = (world: World, names: readonly string[]): Group['deviceList'] =>
  world.things
    .filter(({ itemData }) => names.includes(itemData['name']))
    .map(({ itemData }) => ({ deviceid: itemData['deviceid'] }))

/** What the cloud keeps of each user's light shows. */
const rhythm: CloudFile = (api) => {
  const consoles = new Map<string, Console>()
  let count = 0
  const create = (world: World): Console => ({
    settings: {},
    groups: [
      // the second group names a light of another home
      { id: `rhythm${++count}`, name: 'Living room', deviceList: listOf(world, ['Living room dimmer', 'Sofa light']) },
      { id: `rhythm${++count}`, name: 'Everywhere', deviceList: listOf(world, ['Sofa light', 'Dance floor']) },
    ],
  })
  const consoleOf = (world: World, { apikey }: Account): Console => {
    if (!consoles.has(apikey)) consoles.set(apikey, create(world))
    return consoles.get(apikey)!
  }
  // the upstairs lamp hangs in another network
  for (const thing of api.world.things) if (thing.itemData['name'] === 'Dance floor, upstairs') thing.closed.add('mdns')

  api.on('GET', 'RHYTHM_CONSOLE', ({ world, account }) => {
    const { settings, groups, current } = consoleOf(world, account)
    return ok({ settings, rhythmGroupInfo: groups.find(({ id }) => id === current) ?? null })
  })
  api.on('POST', 'RHYTHM_CONSOLE', ({ world, account, fields }) => {
    const own = consoleOf(world, account)
    if (!own.groups.some(({ id }) => id === fields['groupid'])) return no(405, 'no such group')
    own.current = fields['groupid']
    return ok()
  })
  api.on('POST', 'RHYTHM_SETTING', ({ world, account, fields }) => {
    Object.assign(consoleOf(world, account).settings, fields)
    return ok()
  })
  api.on('GET', 'RHYTHM_GROUP', ({ world, account }) => ok({ groups: consoleOf(world, account).groups }))
  api.on('POST', 'RHYTHM_GROUP', ({ world, account, fields }) => {
    const group = { id: `rhythm${++count}`, name: fields['name'], deviceList: fields['deviceList'] }
    consoleOf(world, account).groups.push(group)
    return ok(group)
  })
  api.on('PUT', 'RHYTHM_GROUP', ({ world, account, fields }) => {
    const group = consoleOf(world, account).groups.find(({ id }) => id === fields['id'])
    if (!group) return no(405, 'no such group')
    Object.assign(group, fields)
    return ok()
  })
  api.on('DELETE', 'RHYTHM_GROUP', ({ world, account, fields }) => {
    const own = consoleOf(world, account)
    own.groups = own.groups.filter(({ id }) => id !== fields['id'])
    if (own.current === fields['id']) own.current = undefined
    return ok()
  })
}
export default rhythm
