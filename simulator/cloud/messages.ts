import type { MainType, Message } from '../../src/features/messages/centre/message'
import { type CloudFile, ok } from '../http/Api'
import { ofWorld } from '../world/ofWorld'
import { demoAccount } from '../world/demoAccount'
import type { Account, SimHome, SimThing } from '../world/types'
import type { Change, World } from '../world/World'
import { isOlder } from './histories'
import { getSupportDesk } from './support'

const hour = 3_600_000

/** The list of the message centre in which each type of message appears. */
const lists: Record<Message['messageType'], MainType> = {
  share: 'systemMsg',
  service: 'systemMsg',
  customerService: 'systemMsg',
  marketing: 'systemMsg',
  sceneExecute: 'sceneMsg',
  addedDevice: 'deviceMsg',
  opt: 'deviceMsg',
  alarm: 'deviceMsg',
  offline: 'deviceMsg',
  demAlarm: 'deviceMsg',
}
/** A message that has no id and time yet. */
type NewMessage = Omit<Message, 'id' | 'ts'>

/** The messages of each user, the newest first. */
class MessageBook {
  private readonly messages = new Map<string, Message[]>()
  /** When each user has last seen each list, on any phone. */
  private readonly viewed = new Map<string, number>()
  constructor(private readonly world: World) {
    world.listen((event, payload) => {
      if (event === 'change') this.noteOffline(payload)
      if (event === 'sceneRun') this.noteScene(payload)
      if (event === 'shared') this.noteShare(payload)
      if (event === 'answered') this.add(payload.account, aboutSupportRequest(payload.request))
    })
  }

  /** The user's messages, the newest first. */
  of(account: Account): Message[] {
    const { apikey } = account
    if (!this.messages.has(apikey)) this.messages.set(apikey, this.inventMessages(account))
    return this.messages.get(apikey)!
  }
  add(account: Account, plan: NewMessage): void {
    this.of(account).unshift({ id: this.world.createId(), ts: this.world.clock.now(), ...plan })
  }
  clear({ apikey }: Account): void {
    this.messages.set(apikey, [])
  }
  /** Remembers that the user has seen a list. */
  markViewed({ apikey }: Account, list: MainType): void {
    this.viewed.set(apikey + list, this.world.clock.now())
  }
  getViewedAt = ({ apikey }: Account, list: MainType): number | undefined => this.viewed.get(apikey + list)

  /** Adds a message for each user who may use a device that has gone offline. */
  private noteOffline({ thing, params }: Change): void {
    if (params['online'] !== false) return
    for (const account of this.world.accounts)
      if (this.messages.has(account.apikey) && this.world.mayUse(account, thing))
        this.add(account, aboutDevice(thing, 'offline', 'is offline', 'deviceDetail'))
  }
  private noteScene({ scene, hasFailed }: { scene: Record<string, any>; hasFailed: boolean }): void {
    for (const account of this.world.accounts)
      if (this.messages.has(account.apikey) && this.world.findHome(account, scene['familyid']))
        this.add(account, {
          messageType: 'sceneExecute',
          title: scene['name'],
          text: hasFailed ? 'Not everything went well' : 'Has run',
          action: 'sceneLog',
        })
  }

  private noteShare({ home, account }: { home: SimHome; account: Account }): void {
    const text = `“${home.name}” is shared with you`
    this.add(account, {
      messageType: 'share',
      title: 'A home for you',
      text,
      action: 'familyHomepage',
      familyid: home.id,
    })
  }

  /** Two months of messages for the demo account. Other users have none at first. */
  private inventMessages(account: Account): Message[] {
    if (account.email !== demoAccount.email) return []
    const homes = this.world.getHomes(account)
    const ids = new Set(homes.map(({ id }) => id))
    const things = this.world.things.filter(
      ({ itemType, itemData }) => itemType === 1 && ids.has(itemData['family'].familyid),
    )
    const devices = things.flatMap((thing, place): NewMessage[] => [
      aboutDevice(thing, 'offline', 'is offline', 'deviceDetail'),
      ...(place % 3 ? [] : [aboutDevice(thing, 'opt', 'was switched on by Leo', 'deviceOptHistory')]),
      ...(place % 5 ? [] : [aboutDevice(thing, 'addedDevice', 'has joined your home', 'deviceDetail')]),
    ])
    const away = homes.find(({ id }) => id !== account.currentFamilyId)
    const plans: NewMessage[] = [
      ...(devices.length ? [aboutDeletedDevice] : []),
      ...listOtherMessages(account, away?.id),
      aboutSupportRequest(getSupportDesk(this.world).getFirst(account)),
      ...(things[0] ? [aboutDevice(things[0], 'alarm', 'draws more than it should', 'deviceDetail')] : []),
      { messageType: 'demAlarm', title: 'Energy', text: 'This month is above your plan', action: 'demDashboard' },
      ...devices,
    ]
    const now = this.world.clock.now()
    return plans.map((plan, place) => ({
      id: this.world.createId(),
      ts: now - hour - place * 5 * hour - (place % 7) * 431_000,
      ...plan,
    }))
  }
}

/** A message about a device. */
const aboutDevice = (
  { itemData: { deviceid, name, family } }: SimThing,
  messageType: Message['messageType'],
  text: string,
  action: Message['action'],
): NewMessage => ({ messageType, title: name, text, icon: 'deviceIcon', action, deviceid, familyid: family.familyid })

/** A message about an answer of the support desk. */
const aboutSupportRequest = ({ id, subject }: { id: string | number; subject: string }): NewMessage => ({
  messageType: 'customerService',
  title: 'We have an answer',
  text: `About “${subject}”`,
  action: 'ticketDetail',
  ticketID: String(id),
})

/** A message about a device that was deleted. */
const aboutDeletedDevice: NewMessage = {
  messageType: 'offline',
  title: 'Old fan',
  text: 'is offline',
  icon: 'defaultDeviceIcon',
  action: 'deviceDetail',
  deviceid: '1000000000',
}

/** Messages of all other kinds, for the demo account. */
const listOtherMessages = ({ nickname = 'You' }: Account, familyid?: string): NewMessage[] => [
  {
    messageType: 'share',
    title: 'A home for you',
    text: 'Leo shares “Leo’s flat” with you',
    action: 'familyHomepage',
    familyid,
  },
  {
    messageType: 'share',
    title: 'Your home has a new guest',
    text: 'Ana may switch the devices now',
    action: 'familyMemberList',
    familyid,
  },
  {
    messageType: 'share',
    title: 'Shared with Ann',
    text: 'Desk lamp, Kettle',
    action: 'shareDeviceTo',
    message: { deviceList: [{ name: 'Desk lamp' }, { name: 'Kettle' }] },
  },
  { messageType: 'service', title: `Welcome, ${nickname}`, text: 'Your profile is ready', action: 'personalCenter' },
  {
    messageType: 'marketing',
    title: 'Two lamps for one',
    text: 'Until the end of the month',
    action: 'appWebView',
    url: '/content/page/offer',
  },
  { messageType: 'sceneExecute', title: 'Good night', text: 'Has run', action: 'sceneLog' },
  { messageType: 'sceneExecute', title: 'Wake up', text: 'Not everything went well', action: 'sceneLog' },
]

/** The messages of this world. Other files add theirs with `add`. */
export const getMessageBook = ofWorld((world) => new MessageBook(world))

/** Serves the lists of the message centre. */
const messages: CloudFile = (api) => {
  const book = getMessageBook(api.world)
  api.on('GET', 'MESSAGE_LIST', ({ account, fields: { type, from, num } }) =>
    ok({
      messageList: book
        .of(account)
        .filter(({ messageType, ts }) => lists[messageType] === type && isOlder(ts, from))
        .slice(0, Number(num)),
      viewedAt: book.getViewedAt(account, type),
    }),
  )
  // Stores that the user has now seen the messages of one list.
  api.on('POST', 'MESSAGE_VIEW', ({ account, fields: { type } }) => {
    book.markViewed(account, type)
    return ok()
  })
  // Deletes all messages of the user.
  api.on('POST', 'MESSAGE_CLEAN', ({ account }) => {
    book.clear(account)
    return ok()
  })
}

export default messages
