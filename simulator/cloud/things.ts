import { type Answer, type Call, type CloudFile, no, ok } from '../http/Api'
import type { Params, SimThing } from '../world/types'
import { deleteThing, refusesDeletion } from './deletion'
import { getFaults } from './homes'
import { changeSettings, describeFor, endShare, getPlace, setPlace } from './sharing'
import { panelCommands } from '../panel/commands'
import type { World } from '../world/World'

const firstPage = 0

/** Things that the list of a home lacks, though they are there. */
const unlisted = new Set<SimThing>()
Object.assign(panelCommands, {
  unlist(world: World, { id, isUnlisted }: Params) {
    const thing = world.findThing(id)
    if (thing) unlisted[isUnlisted ? 'add' : 'delete'](thing)
    world.hasNews = true
    world.tell('push', { message: { action: 'reportSubDevice', params: { state: 1 } } })
  },
})

const withThing =
  (field: string, work: (call: Call, thing: SimThing) => Answer) =>
  (call: Call): Answer => {
    const thing = call.world.findThing(call.fields[field])
    return thing && call.world.mayUse(call.account, thing) ? work(call, thing) : no(405, 'no such device')
  }

const things: CloudFile = (api) => {
  api.on('GET', 'THING_PAGE', ({ world, account, fields }) => {
    const home = world.findHome(account, fields['familyid'])
    if (!home) return no(406, 'the share has expired')
    if (home.id === world.closedHome) return no(500, 'closed on the panel')
    if (getFaults(world).lists > 0) {
      getFaults(world).lists--
      return no(500, 'failed on the panel')
    }
    const isHere = (thing: SimThing) =>
      thing.itemData['family'].familyid === home.id || getPlace(world, account, thing).familyid === home.id
    const isListed = (thing: SimThing) => isHere(thing) && !unlisted.has(thing)
    const all = world.things.filter(isListed)
    const rest = all.filter(({ index }) => index > Number(fields['beginIndex'] ?? firstPage))
    return ok({
      thingList: rest.slice(0, Number(fields['num'] ?? 30)).map((thing) => describeFor(world, account, thing)),
      total: all.length,
    })
  })
  api.on('POST', 'THING', ({ world, account, fields }) => {
    if (getFaults(world).isMute) return no(500, 'failed on the panel')
    const found = (fields['thingList'] as { id: string }[]).map(({ id }) => world.findThing(id))
    return ok({
      thingList: found.flatMap((one) => (one && world.mayUse(account, one) ? [describeFor(world, account, one)] : [])),
    })
  })
  api.on(
    'POST',
    'UPDATE_DEVICE_INFO',
    withThing('deviceid', ({ world, account, fields }, thing) => {
      const { itemData } = thing
      world.hasNews = true
      if (fields['name']) itemData['name'] = fields['name']
      if (fields['familyid'])
        setPlace(account, thing, { familyid: fields['familyid'], roomid: fields['roomid'] || undefined })
      else if (fields['roomid']) getPlace(world, account, thing).roomid = fields['roomid']
      return ok()
    }),
  )
  const mergeTags = (call: Call, { itemData }: SimThing): Answer => {
    Object.assign(itemData['tags'], call.fields['tags'])
    return ok()
  }
  api.on('POST', 'DEVICE_TAGS', withThing('deviceid', mergeTags))
  api.on('POST', 'DEVICE_BATCH_TAGS', ({ world, account, fields }) => {
    for (const { deviceid, tags } of fields['devices'] as { deviceid: string; tags: Params }[]) {
      const thing = world.findThing(deviceid)
      if (thing && world.mayUse(account, thing)) Object.assign(thing.itemData['tags'], tags)
    }
    return ok()
  })
  const remove = ({ world, account }: Call, thing: SimThing): Answer => {
    if (refusesDeletion(world)) return no(500, 'refused on the panel')
    if (thing.itemData['shareTo'].some(({ apikey }: Params) => apikey === account.apikey))
      endShare(world, thing, account.apikey) // it is still its owner's
    else deleteThing(world, thing)
    return ok()
  }
  api.on('DELETE', 'DEVICE', withThing('deviceid', remove))
  api.on('POST', 'BATCH_DELETE_DEVICE', (call) => {
    for (const id of call.fields['deviceidList'] as string[]) {
      const thing = call.world.findThing(id)
      if (thing && call.world.mayUse(call.account, thing)) remove(call, thing)
    }
    return ok()
  })
  api.on(
    'POST',
    'UPDATE_DEVICE_STATUS',
    withThing('id', ({ world, account, fields }, thing) => {
      const devices = fields['type'] === 2 ? world.getMembers(thing) : [thing]
      const answers = devices.map((device) => world.command(device, fields['params'], { account }))
      return answers.some(({ error }) => error === 0) ? ok() : no(answers[0]?.error ?? 405)
    }),
  )
  api.on(
    'GET',
    'UPDATE_DEVICE_STATUS',
    withThing('id', (_, { itemData }) => ok({ params: itemData['params'] })),
  )
  api.on(
    'POST',
    'CHANGE_STATE',
    withThing('id', ({ fields }, { itemData }) => {
      Object.assign(itemData['params'], fields['params'])
      return ok()
    }),
  )
  api.on('POST', 'DEVICE_SETTINGS', ({ world, account, fields: { deviceidList, settings } }) => {
    const things = (deviceidList as string[]).map((id) => world.findThing(id))
    if (things.some((thing) => !thing || !world.mayUse(account, thing))) return no(405)
    for (const thing of things) changeSettings(account, thing!, settings)
    return ok()
  })
  api.on('POST', 'GROUP_ADD', ({ world, fields: { name, familyid, roomid, mainDeviceId, deviceidList = [] } }) => {
    const ids = [...new Set<string>([mainDeviceId, ...deviceidList])]
    const { itemData } = world.addGroup({ name, family: { familyid, roomid: roomid || undefined } }, ids)
    return ok({ itemData: { id: itemData['id'] } })
  })
  api.on(
    'POST',
    'DEVICE_GROUP_UPDATE',
    withThing('id', ({ world, fields }, thing) => {
      world.setMembers(thing, fields['deviceidList'])
      return ok()
    }),
  )
  api.on(
    'POST',
    'GROUP_DELETE',
    withThing('id', (call, thing) => {
      if (!refusesDeletion(call.world)) call.world.setMembers(thing, [])
      return remove(call, thing)
    }),
  )
}

export default things
