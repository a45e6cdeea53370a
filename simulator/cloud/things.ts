import { type Answer, type Call, type CloudFile, no, ok } from '../http/Api'
import type { Params, SimThing } from '../world/types'

const firstPage = 0

/** As the cloud's list tells it; a device shared by somebody says by whom. */
const describe = ({ itemType, index, itemData }: SimThing) => ({ itemType, index, itemData })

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
    const all = world.things.filter(({ itemData }) => itemData['family'].familyid === home.id)
    const rest = all.filter(({ index }) => index > Number(fields['beginIndex'] ?? firstPage))
    return ok({ thingList: rest.slice(0, Number(fields['num'] ?? 30)).map(describe), total: all.length })
  })
  api.on('POST', 'THING', ({ world, account, fields }) => {
    const found = (fields['thingList'] as { id: string }[]).map(({ id }) => world.findThing(id))
    return ok({
      thingList: found.filter((thing) => thing && world.mayUse(account, thing)).map((one) => describe(one!)),
    })
  })
  api.on(
    'POST',
    'UPDATE_DEVICE_INFO',
    withThing('deviceid', ({ fields }, { itemData }) => {
      if (fields['name']) itemData['name'] = fields['name']
      if (fields['familyid']) itemData['family'] = { familyid: fields['familyid'], roomid: fields['roomid'] }
      return ok()
    }),
  )
  const mergeTags = (call: Call, { itemData }: SimThing): Answer => {
    Object.assign(itemData['tags'], call.fields['tags'])
    return ok()
  }
  api.on('POST', 'DEVICE_TAGS', withThing('deviceid', mergeTags))
  api.on('POST', 'DEVICE_BATCH_TAGS', ({ world, fields }) => {
    for (const { deviceid, tags } of fields['devices'] as { deviceid: string; tags: Params }[])
      Object.assign(world.findThing(deviceid)?.itemData['tags'] ?? {}, tags)
    return ok()
  })
  const remove = ({ world }: Call, thing: SimThing): Answer => {
    world.things.splice(world.things.indexOf(thing), 1)
    return ok()
  }
  api.on('DELETE', 'DEVICE', withThing('deviceid', remove))
  api.on('POST', 'BATCH_DELETE_DEVICE', (call) => {
    for (const id of call.fields['deviceidList'] as string[]) {
      const thing = call.world.findThing(id)
      if (thing) remove(call, thing)
    }
    return ok()
  })
  api.on(
    'POST',
    'UPDATE_DEVICE_STATUS',
    withThing('id', ({ world, fields }, thing) => {
      const devices = fields['type'] === 2 ? members(thing.itemData['id'], world.things) : [thing]
      const answers = devices.map((device) => world.command(device, fields['params']))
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
  api.on('POST', 'GROUP_ADD', ({ world, fields }) => {
    const id = world.createId()
    const ids = [fields['mainDeviceId'], ...((fields['deviceidList'] as string[]) ?? [])]
    setMembers(world.things, id, ids)
    const family = { familyid: fields['familyid'], roomid: fields['roomid'] || undefined }
    const itemData = { id, name: fields['name'], mainDeviceId: fields['mainDeviceId'], params: {}, family, shareTo: [] }
    world.things.push({ itemType: 3, index: world.things.length + 1, closed: new Set(), seq: 1, itemData })
    return ok({ itemData: { id } })
  })
  api.on(
    'POST',
    'DEVICE_GROUP_UPDATE',
    withThing('id', ({ world, fields }) => {
      setMembers(world.things, fields['id'], fields['deviceidList'])
      return ok()
    }),
  )
  api.on(
    'POST',
    'GROUP_DELETE',
    withThing('id', (call, thing) => {
      setMembers(call.world.things, thing.itemData['id'], [])
      return remove(call, thing)
    }),
  )
  api.on('GET', 'GET_DEVICE_SUPPORT_ICONTYPE', () => ok({ supportIconType: [], splitChannelIconType: [] }))
  api.on('POST', 'USER_MANUAL', ({ fields }) => ok({ thingList: (fields['thingList'] as unknown[]).map(() => ({})) }))
}

const members = (groupId: string, all: SimThing[]) =>
  all.filter(({ itemData }) => itemData['devGroups']?.some((group: { groupId: string }) => group.groupId === groupId))

function setMembers(all: SimThing[], groupId: string, ids: string[]): void {
  for (const { itemData } of all.filter(({ itemType }) => itemType === 1)) {
    const others = itemData['devGroups'].filter((group: { groupId: string }) => group.groupId !== groupId)
    itemData['devGroups'] = ids.includes(itemData['deviceid']) ? [...others, { groupId }] : others
  }
}

export default things
