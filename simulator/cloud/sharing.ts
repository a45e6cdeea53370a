import { demoAccount } from '../world/demoAccount'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import { panelCommands } from '../panel/commands'
import type { Account, Params, Region, SimThing } from '../world/types'
import { ofWorld } from '../world/ofWorld'
import type { World } from '../world/World'
import { getMessageBook } from './messages'

const hour = 3_600_000

// The cloud's codes for sharing, beside 405 and 406
const cardHasExpired = 30028
const ownCard = 30029
const receiverHasIt = 30030
const receiverHasSome = 30032
const receiverHasAll = 30033
const inOtherRegion = 30034
const cardIsTaken = 30036

/** An invitation to use devices, which is sent in a chat. */
interface Card {
  owner: Account
  entries: Params[]
  permit: number
  /** The chat in which the invitation is sent: `wechat` or `whatsapp`. */
  platform: string
  /** How many people can use it. */
  maxTakers: number
  /** When the card expires. */
  until: number
  /** The users who have accepted it. */
  takers: Set<string>
}
/** All invitations that were created, by their ids. */
export const getCards = ofWorld(() => new Map<string, Card>())

/** True for the owner of a thing and for the owner of the home that it stands in. */
export const owns = (world: World, { apikey }: Account, { itemData }: SimThing): boolean =>
  itemData['apikey'] === apikey ||
  world.homes.some(({ id, owner }) => id === itemData['family']?.familyid && owner === apikey)

/** Finds a thing that scenes and timers of a home may command: one that the home's owner may use. */
export function findForHome(world: World, familyid: string, id: string): SimThing | undefined {
  const owner = world.homes.find((home) => home.id === familyid)?.owner
  const account = world.accounts.find(({ apikey }) => apikey === owner)
  const thing = world.findThing(id)
  return thing && account && world.mayUse(account, thing) ? thing : undefined
}

const getReceivers = ({ itemData }: SimThing): Params[] => itemData['shareTo'] ?? []
const findShare = (thing: SimThing, apikey?: string): Params | undefined =>
  getReceivers(thing).find((one) => one['apikey'] === apikey)

/** Makes all phones load their lists of devices again; the phones of these accounts at once. */
function reloadLists(world: World, ...apikeys: string[]): void {
  world.noteNews()
  const message = { action: 'reportSubDevice', params: { state: 1 } }
  for (const apikey of apikeys) world.tell('push', { message, apikey })
}

/** Returns the home and room in which this user sees a thing. A borrower sees it in a home of their own. */
export function getPlace(world: World, account: Account, thing: SimThing): Params {
  const share = findShare(thing, account.apikey)
  if (!share) return thing.itemData['family']
  const own = world.homes.filter(({ owner }) => owner === account.apikey)
  if (!own.some(({ id }) => id === share['family']?.familyid))
    share['family'] = { familyid: (own.find(({ id }) => id === account.currentFamilyId) ?? own[0])?.id }
  return share['family']
}
/** Whether a user may move a thing to a home: it belongs to the user or is shared with them, and the home is their own. */
export function mayMove(world: World, account: Account, thing: SimThing, familyid: string): boolean {
  const isOwnHome = world.findHome(account, familyid)?.owner === account.apikey
  return isOwnHome && (owns(world, account, thing) || Boolean(findShare(thing, account.apikey)))
}
/** Moves a thing to another home or room, as this user sees it. */
export function setPlace(account: Account, thing: SimThing, family: Params): void {
  ;(findShare(thing, account.apikey) ?? thing.itemData)['family'] = family
}
/** Renames a thing. A receiver's name for a shared device is seen by this receiver alone. */
export function rename(world: World, account: Account, thing: SimThing, name: string): boolean {
  const share = findShare(thing, account.apikey)
  if (!share && !owns(world, account, thing)) return false
  ;(share ?? thing.itemData)['name'] = name
  return true
}

/** Settings such as notices that belong to a user, not to the device. The owner's are in the record. */
const ownSettings = new WeakMap<SimThing, Record<string, Params>>()
/** Returns this user's own settings for a thing. */
export const getSettings = ({ apikey }: Account, thing: SimThing): Params =>
  (apikey === thing.itemData['apikey'] ? thing.itemData['userSetting'] : ownSettings.get(thing)?.[apikey]) ?? {}
/** Changes this user's own settings for a thing. */
export function changeSettings(account: Account, thing: SimThing, change: Params): void {
  const { apikey } = account
  const next = { ...getSettings(account, thing), ...change }
  if (apikey === thing.itemData['apikey']) thing.itemData['userSetting'] = next
  else ownSettings.set(thing, { ...ownSettings.get(thing), [apikey]: next })
}

/** Returns a thing's record for this user. Owners also get the receivers, and receivers the owner. */
export function describeFor(world: World, account: Account, thing: SimThing): Params {
  const { itemType, index } = thing
  const itemData: Params = { ...thing.itemData, userSetting: getSettings(account, thing) }
  const share = findShare(thing, account.apikey)
  if (!share) {
    const shareTo = getReceivers(thing).map(({ family: _, name: __, ...one }) => one)
    return { itemType, index, itemData: { ...itemData, shareTo } }
  }
  const { permit, authority, expiredAt, shareTime, name = itemData['name'] } = share
  const { apikey, nickname, email, phoneNumber } =
    world.accounts.find((one) => one.apikey === thing.itemData['apikey']) ?? {}
  const sharedBy = { apikey, nickname, email, phoneNumber, permit, authority, expiredAt, shareTime }
  return {
    itemType,
    index,
    itemData: { ...itemData, name, shareTo: [], sharedBy, family: getPlace(world, account, thing) },
  }
}

/** The share through which an account uses a device. Empty for owners and members of the home, who may do everything. */
export const getRights = (thing: SimThing, account?: Account): Params =>
  findShare(thing, account?.apikey) ?? thing.itemData['sharedBy'] ?? {}

/** Takes a shared thing away from the user with this `apikey`. */
export function endShare(world: World, thing: SimThing, apikey: string): void {
  thing.itemData['shareTo'] = getReceivers(thing).filter((one) => one['apikey'] !== apikey)
  reloadLists(world, apikey, thing.itemData['apikey'])
}
/** Ends a share when it expires, unless its end was changed meanwhile. */
function endWhenExpired(world: World, thing: SimThing, share: Params): void {
  const { expiredAt, apikey } = share
  if (!expiredAt) return
  world.clock.at(expiredAt, () => {
    if (findShare(thing, apikey) === share && share['expiredAt'] === expiredAt) endShare(world, thing, apikey)
  })
}

/** The conditions of a share; `permit` has a bit for each right to change timers. */
interface Terms {
  permit: number
  comment?: string
  /** How the devices were shared: by an invitation in the chat `wechat` or `whatsapp`, or directly in the `app`. */
  platform?: string
}
/** Shares things with an account. Returns 0, or a code if the account had some of them already. */
function lend(world: World, to: Account, entries: readonly Params[], terms: Terms): number {
  const found = entries.flatMap(({ deviceid, ...entry }) => {
    const thing = world.findThing(deviceid)
    return thing ? [{ thing, entry }] : []
  })
  const fresh = found.filter(({ thing }) => !world.mayUse(to, thing))
  const { apikey, nickname, email, phoneNumber } = to
  for (const { thing, entry } of fresh) {
    const share = { apikey, nickname, email, phoneNumber, shareTime: world.clock.now(), ...terms, ...entry }
    thing.itemData['shareTo'] = [...getReceivers(thing), share]
    endWhenExpired(world, thing, share)
  }
  if (fresh.length) {
    const deviceList = fresh.map(({ thing }) => ({ name: thing.itemData['name'] }))
    const text = deviceList.map(({ name }) => name).join(', ')
    const message = { title: 'Devices for you', text, message: { deviceList } }
    getMessageBook(world).add(to, { messageType: 'share', action: 'shareDeviceFrom', ...message })
    reloadLists(world, apikey)
  }
  if (fresh.length === found.length) return 0
  if (fresh.length) return receiverHasSome
  return found.length === 1 ? receiverHasIt : receiverHasAll
}

Object.assign(panelCommands, {
  /** Shares a device as another phone of its owner would. */
  lendElsewhere(world: World, { id, email }: { id: string; email: string }) {
    const to = world.findAccount(undefined, { email })
    if (to) lend(world, to, [{ deviceid: id }], { permit: 15 })
  },
})

/** Finds these things. Returns undefined if one of them doesn't belong to the user. */
function findOwn({ world, account }: Call, deviceids: readonly string[]): SimThing[] | undefined {
  const found = deviceids.flatMap((id) => world.findThing(id) ?? [])
  return found.length && found.every(({ itemData }) => itemData['apikey'] === account.apikey) ? found : undefined
}

/** Shares these things with the user whom the request names. */
function handleShare(call: Call, entries: readonly Params[]): Answer {
  const { world, account, region, fields } = call
  const { user, permit, comment } = fields
  const own = findOwn(
    call,
    entries.map(({ deviceid }) => deviceid),
  )
  if (!own) return refuse(406, 'no such right')
  const to = findReceiver(world, region, user)
  if (typeof to === 'number') return refuse(to, 'no such receiver')
  if (to === account) return refuse(ownCard, 'shared to oneself')
  const resultCode = lend(world, to, entries, { permit, comment, platform: 'app' })
  return ok({
    ...(resultCode && { resultCode }),
    updatedThingList: own.map((thing) => describeFor(world, account, thing)),
  })
}
/** Returns the account to share with, or the code of an error. */
function findReceiver(world: World, region: Region, user: Params): Account | number {
  return world.findAccount(region, user) ?? (world.findAccount(undefined, user) ? inOtherRegion : 405)
}

/** Creates a card with which the first people who open it get these things. */
export function createCard(world: World, owner: Account, { deviceList, deviceidList, ...fields }: Params): string {
  const id = world.createId()
  const entries: Params[] = deviceList ?? (deviceidList as string[]).map((deviceid) => ({ deviceid }))
  const { permit = 15, platform = 'whatsapp', shareNum: maxTakers = 1, prescription = 2 } = fields
  const until = world.clock.now() + prescription * hour
  getCards(world).set(id, { owner, entries, permit, platform, maxTakers, until, takers: new Set() })
  return id
}
/** Gives the devices of a card to the user who opens it. */
function acceptCard({ world, account, fields }: Call): Answer {
  const card = getCards(world).get(fields['shareID'])
  if (card?.owner.region !== account.region) return refuse(405, 'no such card here')
  const { owner, entries, permit, platform, maxTakers, until, takers } = card
  if (owner === account) return refuse(ownCard, 'a card of their own')
  if (world.clock.now() >= until) return refuse(cardHasExpired, 'the card is too old')
  if (!takers.has(account.apikey) && takers.size >= maxTakers) return refuse(cardIsTaken, 'others have taken it')
  const isKnown = takers.has(account.apikey) // their first answer was lost
  takers.add(account.apikey)
  const resultCode = isKnown ? 0 : lend(world, account, entries, { permit, platform })
  reloadLists(world, owner.apikey)
  const things = entries.flatMap(({ deviceid }) => world.findThing(deviceid) ?? [])
  return ok({ resultCode, thingList: things.map((thing) => describeFor(world, account, thing)) })
}

/** Wraps a request's handler: passes it the share that the request names, or refuses with 405. */
const withShare =
  (work: (call: Call, thing: SimThing, share: Params) => Answer) =>
  (call: Call): Answer => {
    const [thing] = findOwn(call, [call.fields['deviceid']]) ?? []
    const found = thing && findShare(thing, call.fields['apikey'])
    return found ? work(call, thing, found) : refuse(405, 'no such share')
  }

/** Shares a light of the neighbour Ann with the demo account. */
function lendHallLight(world: World): void {
  const demo = world.findAccount('us', demoAccount)
  const light = world.things.find(({ itemData }) => itemData['name'] === 'Ann’s hall light')
  const home = world.homes.find(({ name }) => name === 'Maple Street')
  if (!demo || !light || !home) return
  const family = { familyid: home.id, roomid: home.rooms.find(({ name }) => name === 'Hall')?.id }
  const { apikey, nickname, email } = demo
  light.itemData['shareTo'] = [{ apikey, nickname, email, permit: 0, authority: { updateTimers: false }, family }]
}

/** Answers requests about sharing devices: with an account, or by a card that is sent in a chat. */
const sharing: CloudFile = (api) => {
  lendHallLight(api.world)
  // Shares devices with one account, all with the same end and rights.
  api.on('POST', 'SHARE_DEVICE', (call) => {
    const { deviceidList, expiredAt, authority } = call.fields
    return handleShare(
      call,
      (deviceidList as string[]).map((deviceid) => ({ deviceid, expiredAt, authority })),
    )
  })
  // Shares devices with one account, each with its own end and rights.
  api.on('POST', 'BATCH_SHARE_DEVICE', (call) => handleShare(call, call.fields['deviceList']))
  // Changes the note, end and rights of a share.
  api.on(
    'PUT',
    'SHARE_DEVICE',
    withShare(({ world, fields: { comment, expiredAt, authority } }, thing, found) => {
      Object.assign(found, { comment, expiredAt }, authority && { authority, permit: authority.updateTimers ? 15 : 0 })
      endWhenExpired(world, thing, found)
      reloadLists(world, found['apikey'])
      return ok()
    }),
  )
  // Changes only the owner’s note about the person with whom a device is shared.
  api.on(
    'PUT',
    'MODIFIED_COMMON',
    withShare(({ fields }, _, found) => {
      found['comment'] = fields['comment']
      return ok()
    }),
  )
  api.on(
    'DELETE',
    'DELETE_SHARE',
    withShare(({ world, account }, thing, { apikey }) => {
      endShare(world, thing, apikey)
      return ok({ updatedThing: describeFor(world, account, thing) })
    }),
  )
  api.on('POST', 'BATCH_DELETE_SHARE', (call) => {
    const { deviceidList, apikey } = call.fields
    const own = findOwn(call, deviceidList)
    if (!own) return refuse(406, 'no such right')
    for (const thing of own) endShare(call.world, thing, apikey)
    return ok()
  })
  // Creates an invitation to use devices, which the user sends in a chat.
  api.on('POST', 'CREATE_SHARE_CARD', (call) => {
    const { deviceList, deviceidList } = call.fields
    const ids: string[] = deviceidList ?? (deviceList as Params[]).map(({ deviceid }) => deviceid)
    if (!findOwn(call, ids)) return refuse(406, 'no such right')
    return ok({ shareID: createCard(call.world, call.account, call.fields) })
  })
  // Accepts an invitation to use devices.
  api.on('POST', 'ACCEPT_SHARE', acceptCard)
  // Lists the user’s own devices, and those that others share with the user.
  api.on('GET', 'LIST_SHARE', ({ world, account }) => {
    const devices = world.things.filter(({ itemType }) => itemType === 1)
    const own = world.homes.filter(({ owner }) => owner === account.apikey).map(({ id }) => id)
    const isHere = ({ itemData }: SimThing) => own.includes(itemData['family'].familyid)
    const isTheirs = ({ itemData }: SimThing) => itemData['apikey'] === account.apikey
    const isBorrowed = (thing: SimThing) =>
      Boolean(findShare(thing, account.apikey) ?? (isHere(thing) && thing.itemData['sharedBy']))
    const describe = (thing: SimThing) => describeFor(world, account, thing)
    return ok({
      thingList: devices.filter((thing) => isHere(thing) && isTheirs(thing)).map(describe),
      receivedList: devices.filter(isBorrowed).map(describe),
    })
  })
}

export default sharing
