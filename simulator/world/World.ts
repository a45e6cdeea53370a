import { createHash, randomBytes } from 'node:crypto'
import { Clock } from './clock'
import type { PluginFault } from '../plugins/servePlugin'
import { mergeState } from './merge'
import { Tokens } from './Tokens'
import type { Account, RequestName, HomePlan, Params, Region, SimHome, SimThing, ThingPlan, Trouble } from './types'

/** How a device type acts. A type without a behaviour accepts every command as it comes. */
export interface Behaviour {
  uiid: number
  /** State of a new device of this type. */
  params?: Params
  /** Carries out a command. Returns the params that change, or an error if the device refuses. */
  update?(params: Params, thing: SimThing, world: World): Params | { error: number }
  /** The device has no connection and never reports its state. */
  isSilent?: boolean
  /** Returns what a command in a Bluetooth advertisement changes in `own`, the state that only the device knows. */
  hear?(call: HeardCall, own: Params): Params
  /** Does what the device does by itself, several times a minute. */
  tick?(thing: SimThing, world: World): void
}

/** A command in a Bluetooth advertisement. */
export interface HeardCall {
  command: number
  params: number[]
}

/** A change of a device's state, as the listeners of `World` get it. */
export interface Change {
  thing: SimThing
  params: Params
  /** "device", or the app that asked. */
  userAgent: 'device' | 'app'
  /** The connection that asked: it has its answer and needs no push. */
  source?: unknown
}

/** The code that the cloud sends to users by email or text message. */
export const verificationCode = '123456'
const createKey = (bytes = 12) => randomBytes(bytes).toString('hex')
/** Creates the key of an account. With an email address or phone number it is the same at each start. */
const createApikey = ({ email, phoneNumber }: Partial<Account>): string =>
  createHash('sha256')
    .update(email ?? phoneNumber ?? createKey())
    .digest('hex')
    .slice(0, 36)

/** Adds the ids of rooms to the channels that are listed like devices. Plans have only the names of rooms. */
function addRoomIds(tags: Params, findRoom: (name?: string) => string | undefined): Params {
  for (const channel of Object.values((tags['channelSplit'] ?? {}) as Record<string, Params>))
    channel['roomId'] ??= findRoom(channel['room'])
  return tags
}

/** All that the app talks to: accounts, homes and devices, with their changes. */
export class World {
  readonly clock = new Clock()
  readonly accounts: Account[] = []
  readonly homes: SimHome[] = []
  readonly things: SimThing[] = []
  readonly behaviours = new Map<number, Behaviour>()
  readonly tokens = new Tokens(this.accounts)
  /** Requests to the cloud that go wrong. */
  readonly troubles = new Map<RequestName, Trouble>()
  /** The user who has last opened the app. */
  visitor?: Account
  /** The cloud's notice to all users. */
  notice: { notice?: string; url?: string } = {}
  /** How the next firmware updates end; they succeed without it. */
  upgradeOutcome?: 'fails' | 'never'
  /** What is wrong with the plug-ins that are fetched. */
  pluginFault?: PluginFault
  /** The card that the phone has handed to a chat app last. */
  lastCard?: { text: string; link: string }
  /** The widgets on the phone's home page, as the app has last reported them. */
  widgetReport?: { widgetId: string; type: string; things: { id: string }[] }[]
  /** The cloud refuses new WebSocket connections. */
  isCut = false
  /** The port for the second phone: browsers keep the storage of each port apart. */
  secondPort = 0
  /** The network of each phone, by the host of its app's address. */
  readonly networks = new Map<string, 'wifi' | 'cellular' | 'local' | 'none'>()
  /** An app has said that it is ready for notices. */
  takesNotices = false
  /** The number with which histories name the cause of the present changes; see `because`. */
  cause = 0
  /** The home that each phone has last loaded, by its token, and whether the home has changed since. */
  private readonly loadedHomes = new Map<string, { home: string; isOld: boolean }>()
  private readonly listeners = new Set<(event: string, payload: any) => void>()
  private lastId = 0x1000a0
  private lastIndex = 0

  /** Calls the listener with each event, until the returned function is called. */
  listen(listener: (event: string, payload: any) => void): () => void {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }
  /**
   * Sends an event to all listeners: "panel" redraws the panel, "native" reaches a phone's app as an event of its system,
   * "push" as a message of the cloud. "change" says that a device has changed, "local" that it has changed without the cloud,
   * "transports" that the ways to reach it have changed. "upgrade" starts a firmware update, "cut" ends connections to the
   * cloud, and "numb" leaves them open but silent. Files add events of their own, such as "shared".
   */
  tell(event: string, payload: unknown): void {
    for (const listener of this.listeners) listener(event, payload)
  }

  /**
   * Makes phones load the home again, or every home without `home`. `knows` returns true for the tokens of phones that
   * know of the change already.
   */
  noteNews(knows: (at: string) => boolean = () => false, home?: string): void {
    for (const [at, reading] of this.loadedHomes)
      if (!knows(at) && (!home || reading.home === home)) reading.isOld = true
  }
  /** Remembers that the phone with this token has loaded the home. */
  noteReading(at: string, home: string): void {
    this.loadedHomes.set(at, { home, isOld: false })
  }
  /** Whether the home has changed since the phone with this token has loaded it. True for a new token. */
  hasNewsFor(at: string): boolean {
    return this.loadedHomes.get(at)?.isOld ?? true
  }

  /** Whether this phone can't reach the cloud. */
  isOffline(host = ''): boolean {
    return ['local', 'none'].includes(this.networks.get(host) ?? 'wifi')
  }

  /** Adds a behaviour of a device type. Several files may do so for one type. */
  learn(behaviour: Behaviour): void {
    const known = this.behaviours.get(behaviour.uiid)
    this.behaviours.set(behaviour.uiid, { ...known, ...behaviour, params: { ...known?.params, ...behaviour.params } })
  }

  createId(): string {
    return `${(this.lastId++).toString(16)}${createKey(2)}`.slice(0, 10)
  }

  addAccount(account: Partial<Account> & Pick<Account, 'region' | 'countryCode'>): Account {
    const made: Account = { apikey: createApikey(account), profile: { ipCountry: 'US' }, settings: {}, ...account }
    this.accounts.push(made)
    if (!this.homes.some(({ owner }) => owner === made.apikey)) this.addHomeOf(made, 'My home')
    return made
  }
  findAccount(region: Region | undefined, name: { email?: string; phoneNumber?: string }): Account | undefined {
    const email = name.email?.toLowerCase()
    return this.accounts.find(
      (account) =>
        (!region || account.region === region) &&
        ((email && account.email === email) || (name.phoneNumber && account.phoneNumber === name.phoneNumber)),
    )
  }
  removeAccount(account: Account): void {
    this.accounts.splice(this.accounts.indexOf(account), 1)
    for (const home of this.homes.filter(({ owner }) => owner === account.apikey)) this.removeHome(home)
  }
  signIn(account: Account): { at: string; rt: string } {
    return this.tokens.create(account)
  }

  /** Adds an empty home. */
  addHomeOf(account: Account, name: string, rooms: string[] = []): SimHome {
    const home: SimHome = {
      id: createKey(),
      name,
      owner: account.apikey,
      rooms: [],
      members: [],
      index: this.homes.length,
    }
    home.rooms = rooms.map((room, index) => ({ id: createKey(8), name: room, index }))
    this.homes.push(home)
    account.currentFamilyId ??= home.id
    return home
  }
  removeHome(home: SimHome): void {
    this.homes.splice(this.homes.indexOf(home), 1)
    const rest = this.things.filter(({ itemData }) => itemData['family'].familyid !== home.id)
    this.things.splice(0, Infinity, ...rest)
  }
  canSee(account: Account, home: SimHome): boolean {
    return home.owner === account.apikey || home.members.some(({ apikey }) => apikey === account.apikey)
  }
  getHomes(account: Account): SimHome[] {
    return this.homes.filter((home) => this.canSee(account, home))
  }
  findHome(account: Account, id: string): SimHome | undefined {
    return this.getHomes(account).find((home) => home.id === id)
  }

  /** Whether the account may see and switch a thing. */
  mayUse(account: Account, { itemData }: SimThing): boolean {
    const home = this.homes.find(({ id }) => id === itemData['family']?.familyid)
    const isShared = (itemData['shareTo'] as Params[]).some(({ apikey }) => apikey === account.apikey)
    return Boolean(home && this.canSee(account, home)) || isShared
  }
  findThing(id: string): SimThing | undefined {
    return this.things.find(({ itemData }) => itemData['deviceid'] === id || itemData['id'] === id)
  }

  addThing(home: SimHome, plan: ThingPlan): SimThing {
    const { name, uiid, room, online = true, params, tags, extra, devConfig, fault, ...fields } = plan
    const findRoom = (wanted?: string) => home.rooms.find((one) => one.name === wanted)?.id
    const { fwVersion = '3.5.0', rssi = -48, ...state } = { ...this.behaviours.get(uiid)?.params, ...params }
    const deviceid = (fields['deviceid'] as string | undefined) ?? this.createId()
    const model = (extra as Params | undefined)?.['model'] ?? `SIM-${uiid}`
    const thing: SimThing = {
      itemType: 1,
      index: ++this.lastIndex,
      closed: new Set(),
      seq: 1,
      isSilent: this.behaviours.get(uiid)?.isSilent,
      ...(fault && { fault }),
      itemData: {
        deviceid,
        mac: `d8:f1:5b:${deviceid.slice(-6).replace(/..(?=.)/g, '$&:')}`,
        firewareName: `${model}-FW`,
        name,
        apikey: fields['sharedBy'] ? createKey(18) : home.owner,
        devicekey: createKey(18),
        online,
        extra: { uiid, model, ...(extra as Params) },
        params: structuredClone({ fwVersion, rssi, ...state }),
        tags: addRoomIds(structuredClone(tags ?? {}), findRoom),
        devConfig: devConfig ?? {},
        denyFeatures: [],
        shareTo: [],
        devGroups: [],
        isSupportGroup: true,
        family: { familyid: home.id, roomid: findRoom(room) },
        ...fields,
      },
    }
    this.things.push(thing)
    return thing
  }

  /** Adds a home with its devices, groups and members. */
  addHome(plan: HomePlan): SimHome {
    const account = this.accounts.find(({ email, phoneNumber }) => [email, phoneNumber].includes(plan.owner))!
    const named = [...(plan.things ?? []), ...(plan.groups ?? [])].flatMap(({ room }) => room ?? [])
    const home = this.addHomeOf(account, plan.name, [...new Set([...(plan.rooms ?? []), ...named])])
    for (const member of plan.members ?? []) {
      const found = this.accounts.find(({ email, phoneNumber }) => [email, phoneNumber].includes(member.account))
      if (found) home.members.push({ apikey: found.apikey, comment: member.comment, expiredAt: member.expiredAt })
    }
    const things = (plan.things ?? []).map((thing) => this.addThing(home, thing))
    for (const { name, room, members, params = {} } of plan.groups ?? []) {
      const ids = members.map((member) => {
        const device = things.find(({ itemData }) => itemData['name'] === member)
        if (!device) throw new Error(`${plan.name} has no ${member} for the group ${name}`)
        return device.itemData['deviceid'] as string
      })
      const family = { familyid: home.id, roomid: home.rooms.find((one) => one.name === room)?.id }
      this.addGroup({ name, family, params }, ids)
    }
    return home
  }

  /** Adds a group of devices. The first is its main device. */
  addGroup({ params = {}, ...fields }: { name: string; family: Params; params?: Params }, ids: string[]): SimThing {
    const itemData = { id: createKey(), ...fields, params, mainDeviceId: ids[0], shareTo: [] }
    const group = { itemType: 3, index: ++this.lastIndex, closed: new Set<string>(), seq: 1, itemData }
    this.things.push(group)
    this.setMembers(group, ids)
    return group
  }
  getMembers({ itemData: { id } }: SimThing): SimThing[] {
    return this.things.filter(({ itemData }) => itemData['devGroups']?.some(({ groupId }: Params) => groupId === id))
  }
  setMembers(group: SimThing, ids: string[]): void {
    const groupId = group.itemData['id']
    for (const { itemData } of this.getMembers(group))
      itemData['devGroups'] = itemData['devGroups'].filter((one: Params) => one['groupId'] !== groupId)
    for (const id of ids) this.findThing(id)?.itemData['devGroups'].push({ groupId })
  }

  /** Sends a command to a device. Returns the params that the device has taken over, or an error. */
  command(thing: SimThing, params: Params, source?: unknown): { error: number; params?: Params } {
    const { itemData } = thing
    if (!itemData['online'] || thing.fault === 'refuse') return { error: itemData['online'] ? 403 : 503 }
    const answer = this.behaviours.get(itemData['extra']?.uiid)?.update?.(params, thing, this) ?? params
    if (typeof answer['error'] === 'number' && answer['error']) return { error: answer['error'] }
    const { config: _, ...state } = answer as Params // an answer to a question isn't pushed to other phones
    const userAgent = params['zyx_watch_control'] ? 'device' : 'app' // the cloud reports what a watch has changed as if the device had said it
    this.change({ thing, params: state, userAgent, source })
    return { error: 0, params: answer }
  }
  /** Runs `work`. Histories show this cause for all changes that it makes. */
  because<T>(cause: number, work: () => T): T {
    const before = this.cause
    this.cause = cause
    try {
      return work()
    } finally {
      this.cause = before
    }
  }
  /** Changes a device's state and tells all listeners. */
  change(change: Change): void {
    const { thing, params } = change
    thing.seq++
    thing.itemData['params'] = mergeState(thing.itemData['params'], params)
    if ('online' in params) thing.itemData['online'] = params['online']
    this.tell('change', change)
  }
  /** Changes a device's state as if the device had done so itself. */
  report(thing: SimThing, params: Params): void {
    this.change({ thing, params, userAgent: 'device' })
  }
  setOnline(thing: SimThing, online: boolean): void {
    thing.itemData['online'] = online
    this.tell('change', { thing, params: { online }, userAgent: 'device' } satisfies Change)
  }
}
