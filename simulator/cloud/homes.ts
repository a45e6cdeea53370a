import { randomUUID } from 'node:crypto'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import { panelCommands } from '../panel/commands'
import type { Account, SimHome } from '../world/types'
import type { World } from '../world/World'
import { mayMove, setPlace } from './sharing'

const maxMembers = 50
const tooManyMembers = 20006

Object.assign(panelCommands, {
  /** Adds as many members as a home can have. */
  fillHome(world: World) {
    const home = world.homes.find(({ id }) => id === world.accounts[0]!.currentFamilyId)!
    while (home.members.length < maxMembers)
      home.members.push({ apikey: world.createId(), nickname: `Neighbour ${home.members.length + 1}` })
    world.noteNews()
  },
})

/** The campaign that the home page advertises. */
const campaign = {
  title: 'Lights out hour',
  steps: ['Add a lamp to your home', 'Make a scene that turns it off', 'Run it tonight at eight'],
  ways: [{ title: 'How scenes work', link: '/content/page/scenes' }, { title: 'In the app' }],
  rules: ['Everybody can take part once.', 'The reward is valid for a month.'],
}

/** A home as this user's apps get it. */
const describeHome = (world: World, account: Account, home: SimHome) => {
  const { id, name, index, owner, rooms, members } = home
  const ownerAccount = world.accounts.find(({ apikey }) => apikey === owner)
  return {
    id,
    name,
    index,
    apikey: owner,
    familyType: owner === account.apikey ? 1 : 2,
    roomList: rooms,
    members: members.map((member) => {
      const found = world.accounts.find(({ apikey }) => apikey === member.apikey)
      const { email, phoneNumber, nickname = member['nickname'] } = found ?? {}
      return { ...member, email, phoneNumber, nickname }
    }),
    sharedBy: owner === account.apikey ? undefined : { nickname: ownerAccount?.nickname, email: ownerAccount?.email },
  }
}

/** An invitation to a home that is sent in a chat. Each user can accept it once, so a removed member can't come back. */
interface Card {
  home: SimHome
  /** The end of a guest's stay. */
  expiredAt?: number
  /** When the card itself expires. */
  until: number
  /** The users who have accepted it. */
  takers: Set<string>
}
const cards = new Map<string, Card>()
const cardLifetime = 86_400_000
function createCard(world: World, home: SimHome, expiredAt?: number): string {
  const id = randomUUID()
  cards.set(id, { home, expiredAt, until: world.clock.now() + cardLifetime, takers: new Set() })
  return id
}

/** Wraps a request's handler: passes it the home that the request names. Only its owner may ask, unless `mayBeMember`. */
const withHome =
  (field: 'id' | 'familyid', work: (call: Call, home: SimHome) => Answer, mayBeMember = false) =>
  (call: Call): Answer => {
    const home = call.world.findHome(call.account, call.fields[field])
    if (!home) return refuse(406, 'the share has expired')
    return mayBeMember || home.owner === call.account.apikey ? work(call, home) : refuse(406, 'no permission')
  }
/** Wraps a request's handler: passes it the home and the place of the room that the request names, for the owner only. */
const withRoom = (work: (call: Call, home: SimHome, index: number) => Answer) => (call: Call) => {
  const home = call.world.homes.find(({ rooms }) => rooms.some(({ id }) => id === call.fields['id']))
  if (!home || home.owner !== call.account.apikey) return refuse(405, 'no such room')
  return work(
    call,
    home,
    home.rooms.findIndex(({ id }) => id === call.fields['id']),
  )
}

/** Answers requests about homes, their rooms and their members. */
const homes: CloudFile = (api) => {
  // Lists the user’s homes. The cloud calls a home a family.
  api.on('GET', 'FAMILY', ({ world, account }) => {
    const list = world.getHomes(account)
    const currentFamilyId = list.some(({ id }) => id === account.currentFamilyId)
      ? account.currentFamilyId
      : list[0]?.id
    return ok({ familyList: list.map((home) => describeHome(world, account, home)), currentFamilyId })
  })
  api.on('POST', 'FAMILY', ({ world, account, fields }) =>
    ok({ id: world.addHomeOf(account, fields['name'], fields['roomNameList']).id }),
  )
  // Renames a home.
  api.on(
    'PUT',
    'FAMILY',
    withHome('id', ({ fields }, home) => {
      home.name = fields['name']
      return ok()
    }),
  )
  // Deletes a home; its devices move to another one.
  api.on(
    'DELETE',
    'FAMILY',
    withHome('id', ({ world, account, fields }, home) => {
      const receiver = world.findHome(account, fields['deviceFamily'])
      if (!receiver || receiver === home) return refuse(400, 'no home for the devices')
      for (const { itemData } of world.things)
        if (itemData['family'].familyid === home.id) itemData['family'] = { familyid: receiver.id }
      account.currentFamilyId = receiver.id
      world.removeHome(home)
      return ok()
    }),
  )
  // Makes a home the user’s current one.
  api.on(
    'POST',
    'FAMILY_SWITCH',
    withHome(
      'id',
      ({ account }, home) => {
        account.currentFamilyId = home.id
        return ok()
      },
      true,
    ),
  )
  api.on(
    'POST',
    'FAMILY_LEAVE',
    withHome(
      'familyid',
      ({ account }, home) => {
        home.members = home.members.filter(({ apikey }) => apikey !== account.apikey)
        return ok()
      },
      true,
    ),
  )
  // Adds a member to a home.
  api.on(
    'POST',
    'FAMILY_SHARE',
    withHome('familyid', ({ world, account, region, fields }, home) => {
      const found = world.findAccount(region, fields['user'])
      if (!found) return refuse(20008, 'no such account')
      if (found === account) return refuse(20005, 'shared to oneself')
      if (home.members.length >= maxMembers) return refuse(tooManyMembers, 'too many members')
      if (home.members.some(({ apikey }) => apikey === found.apikey)) return refuse(20004, 'a member already')
      home.members.push({ apikey: found.apikey, comment: fields['comment'], expiredAt: fields['expiredAt'] })
      world.tell('shared', { home, account: found })
      return ok()
    }),
  )
  // Removes a member from a home.
  api.on(
    'DELETE',
    'FAMILY_SHARE',
    withHome('familyid', ({ fields }, home) => {
      home.members = home.members.filter(({ apikey }) => apikey !== fields['apikey'])
      return ok()
    }),
  )
  // Creates an invitation to a home, which the owner sends in a chat.
  api.on(
    'POST',
    'FAMILY_SHARE_CARD',
    withHome('familyid', ({ world, fields }, home) =>
      home.members.length >= maxMembers
        ? refuse(tooManyMembers, 'too many members')
        : ok({ shareID: createCard(world, home, fields['expiredAt']) }),
    ),
  )
  // Accepts an invitation to a home.
  api.on('POST', 'FAMILY_SHARE_ACCEPT', ({ world, account, fields }) => {
    const card = cards.get(fields['shareID'])
    if (!card || !world.homes.includes(card.home) || world.clock.now() >= card.until)
      return refuse(20011, 'the card has expired')
    const { home, expiredAt, takers } = card
    if (world.canSee(account, home)) return ok()
    if (takers.has(account.apikey)) return refuse(20011, 'removed since')
    takers.add(account.apikey)
    home.members.push({ apikey: account.apikey, expiredAt })
    return ok()
  })
  // Changes the owner’s note about a member.
  api.on(
    'PUT',
    'FAMILY_MEMBER',
    withHome('familyid', ({ fields }, home) => {
      const member = home.members.find(({ apikey }) => apikey === fields['apikey'])
      if (!member) return refuse(20010, 'not a member')
      member.comment = fields['comment']
      return ok()
    }),
  )
  api.on(
    'POST',
    'ROOM',
    withHome('familyid', ({ world, fields }, home) => {
      const room = { id: world.createId(), name: fields['name'], index: home.rooms.length }
      home.rooms.push(room)
      return ok(room)
    }),
  )
  api.on(
    'PUT',
    'ROOM',
    withRoom(({ fields }, home, index) => {
      home.rooms[index]!.name = fields['name']
      return ok()
    }),
  )
  api.on(
    'DELETE',
    'ROOM',
    withRoom(({ world }, home, index) => {
      const [room] = home.rooms.splice(index, 1)
      for (const { itemData } of world.things)
        if (itemData['family'].roomid === room!.id) itemData['family'] = { familyid: home.id }
      return ok()
    }),
  )
  api.on(
    'POST',
    'ROOM_SORT',
    withHome('familyid', ({ fields }, home) => {
      const order = fields['idList'] as string[]
      home.rooms.sort((a, b) => order.indexOf(a.id) - order.indexOf(b.id))
      home.rooms.forEach((room, index) => (room.index = index))
      return ok()
    }),
  )
  // Moves devices and groups to a room.
  api.on(
    'POST',
    'ROOM_THINGS',
    withHome('familyid', ({ world, account, at, fields }, home) => {
      const found = (fields['thingList'] as { id: string }[]).flatMap(({ id }) => world.findThing(id) ?? [])
      if (!found.every((thing) => mayMove(world, account, thing, home.id))) return refuse(406, 'no permission')
      for (const thing of found) setPlace(account, thing, { familyid: home.id, roomid: fields['roomid'] || undefined })
      world.noteNews((phone) => phone === at)
      return ok()
    }),
  )
  // Returns whether the home has changed since this phone last loaded it.
  api.on('POST', 'FAMILY_RESOURCE_CHECK', ({ world, at }) => ok({ update: world.hasNewsFor(at) }))
  // Describes the advertising campaign.
  api.on('GET', 'ACTIVITIES', () => ok(campaign))
  // Returns whether the user takes part in the campaign.
  api.on('GET', 'THIRDPARTY_ACTIVITY', () => ok({ isParticipate: false }))
  // Lets the user take part in the campaign, and returns the reward.
  api.on('POST', 'THIRDPARTY_ACTIVITY', () => ok({ isParticipate: true, reward: 'A month of history for free' }))
  // Returns the user’s profile, which says whether the app offers the forum.
  api.on('POST', 'HOME_PAGE', ({ account }) => ok({ userInfo: { apikey: account.apikey, ...account.profile } }))
}

export default homes
