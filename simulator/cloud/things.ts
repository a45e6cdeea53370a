import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import type { Params, SimThing } from '../world/types'
import { deleteThing } from './deletion'
import { changeSettings, describeFor, endShare, getPlace, mayMove, owns, rename, setPlace } from './sharing'
import { panelCommands } from '../panel/commands'
import type { World } from '../world/World'

/** The `beginIndex` of a request for the first page. */
const firstPage = 0

/** Things that the cloud leaves out of the home's list, as set on the panel. */
const unlisted = new Set<SimThing>()
Object.assign(panelCommands, {
  /** Lets the cloud leave out a device from the home's list, or list it again. */
  unlist(world: World, { id, isUnlisted }: Params) {
    const thing = world.findThing(id)
    if (thing) unlisted[isUnlisted ? 'add' : 'delete'](thing)
    world.noteNews()
    world.tell('push', { message: { action: 'reportSubDevice', params: { state: 1 } } })
  },
})

/** Wraps a request's handler: passes it the thing that the request names, if the user may use it. */
const withThing =
  (field: string, work: (call: Call, thing: SimThing) => Answer) =>
  (call: Call): Answer => {
    const thing = call.world.findThing(call.fields[field])
    return thing && call.world.mayUse(call.account, thing) ? work(call, thing) : refuse(405, 'no such device')
  }

const refuseForbidden = () => refuse(406, 'no permission')
/** Wraps a request's handler: passes it the thing that the request names, if it belongs to the user. */
const withOwnThing = (field: string, work: (call: Call, thing: SimThing) => Answer) =>
  withThing(field, (call, thing) => (owns(call.world, call.account, thing) ? work(call, thing) : refuseForbidden()))

/** Answers requests about devices and groups: lists, commands, names, rooms, tags and settings. */
const things: CloudFile = (api) => {
  // Lists the devices and groups of a home, a page at a time.
  api.on('GET', 'THING_PAGE', ({ world, account, at, fields }) => {
    const home = world.findHome(account, fields['familyid'])
    if (!home) return refuse(406, 'the share has expired')
    if (!fields['beginIndex']) world.noteReading(at, home.id)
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
  // Returns the devices and groups whose ids the request names.
  api.on('POST', 'THING', ({ world, account, fields }) => {
    const found = (fields['thingList'] as { id: string }[]).map(({ id }) => world.findThing(id))
    return ok({
      thingList: found.flatMap((one) => (one && world.mayUse(account, one) ? [describeFor(world, account, one)] : [])),
    })
  })
  // Changes a device’s name, or moves it to another home or room.
  api.on(
    'POST',
    'UPDATE_DEVICE_INFO',
    withThing('deviceid', ({ world, account, at, fields }, thing) => {
      const { name, familyid = getPlace(world, account, thing).familyid, roomid } = fields
      const isMove = Boolean(fields['familyid'] || roomid)
      if (isMove && !mayMove(world, account, thing, familyid)) return refuseForbidden()
      if (name && !rename(world, account, thing, name)) return refuseForbidden()
      world.noteNews((phone) => phone === at)
      if (isMove) setPlace(account, thing, { familyid, roomid: roomid || undefined })
      return ok()
    }),
  )
  /** Stores the tags in the request, and leaves the thing's other tags as they are. */
  const mergeTags = (call: Call, { itemData }: SimThing): Answer => {
    Object.assign(itemData['tags'], call.fields['tags'])
    call.world.noteNews((phone) => phone === call.at)
    return ok()
  }
  api.on('POST', 'DEVICE_TAGS', withThing('deviceid', mergeTags))
  api.on('POST', 'DEVICE_BATCH_TAGS', ({ world, account, at, fields }) => {
    for (const { deviceid, tags } of fields['devices'] as { deviceid: string; tags: Params }[]) {
      const thing = world.findThing(deviceid)
      if (thing && world.mayUse(account, thing)) Object.assign(thing.itemData['tags'], tags)
    }
    world.noteNews((phone) => phone === at)
    return ok()
  })
  /** Deletes a thing. A user with whom it is only shared gives back the share. */
  const remove = ({ world, account }: Call, thing: SimThing): Answer => {
    if (thing.itemData['shareTo'].some(({ apikey }: Params) => apikey === account.apikey))
      endShare(world, thing, account.apikey) // for its owner the device stays
    else if (owns(world, account, thing)) deleteThing(world, thing)
    else return refuseForbidden()
    return ok()
  }
  api.on('DELETE', 'DEVICE', withThing('deviceid', remove))
  api.on('POST', 'BATCH_DELETE_DEVICE', (call) => {
    const found = (call.fields['deviceidList'] as string[]).flatMap((id) => call.world.findThing(id) ?? [])
    const usable = found.filter((thing) => call.world.mayUse(call.account, thing))
    return usable.map((thing) => remove(call, thing)).find(({ error }) => error) ?? ok()
  })
  // Sends a command to a device, or to all devices of a group.
  api.on(
    'POST',
    'UPDATE_DEVICE_STATUS',
    withThing('id', ({ world, account, fields }, thing) => {
      const devices = fields['type'] === 2 ? world.getMembers(thing) : [thing]
      const answers = devices.map((device) => world.command(device, fields['params'], { account }))
      return answers.some(({ error }) => error === 0) ? ok() : refuse(answers[0]?.error ?? 405)
    }),
  )
  // Returns a device’s params.
  api.on(
    'GET',
    'UPDATE_DEVICE_STATUS',
    withThing('id', (_, { itemData }) => ok({ params: itemData['params'] })),
  )
  // Stores the state of a group whose devices have got their commands already.
  api.on(
    'POST',
    'CHANGE_STATE',
    withThing('id', ({ fields }, { itemData }) => {
      Object.assign(itemData['params'], fields['params'])
      return ok()
    }),
  )
  // Changes the user’s own settings for devices, such as which notices arrive.
  api.on('POST', 'DEVICE_SETTINGS', ({ world, account, fields: { deviceidList, settings } }) => {
    const things = (deviceidList as string[]).map((id) => world.findThing(id))
    if (things.some((thing) => !thing || !world.mayUse(account, thing))) return refuse(405)
    for (const thing of things) changeSettings(account, thing!, settings)
    return ok()
  })
  /** Whether the user may put these devices into a group. */
  const mayGroup = ({ world, account }: Call, ids: readonly string[]) =>
    ids.every((id) => {
      const thing = world.findThing(id)
      return !thing || world.mayUse(account, thing)
    })
  api.on('POST', 'GROUP_ADD', (call) => {
    const { world, account, at, fields } = call
    const { name, familyid, roomid, mainDeviceId, deviceidList = [] } = fields
    const ids = [...new Set<string>([mainDeviceId, ...deviceidList])]
    if (world.findHome(account, familyid)?.owner !== account.apikey || !mayGroup(call, ids)) return refuseForbidden()
    const { itemData } = world.addGroup({ name, family: { familyid, roomid: roomid || undefined } }, ids)
    world.noteNews((phone) => phone === at)
    return ok({ itemData: { id: itemData['id'] } })
  })
  // Changes which devices belong to a group.
  api.on(
    'POST',
    'DEVICE_GROUP_UPDATE',
    withOwnThing('id', (call, thing) => {
      if (!mayGroup(call, call.fields['deviceidList'])) return refuseForbidden()
      call.world.setMembers(thing, call.fields['deviceidList'])
      call.world.noteNews((phone) => phone === call.at)
      return ok()
    }),
  )
  api.on(
    'POST',
    'GROUP_DELETE',
    withOwnThing('id', (call, thing) => {
      call.world.setMembers(thing, [])
      return remove(call, thing)
    }),
  )
}

export default things
