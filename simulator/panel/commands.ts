import {
  type CameraState,
  describeCameras,
  getCameras,
  type Saved,
  type Sound,
  type VideoFaults,
} from '../native/cameras/Camera'
import { describeLines, type LineState } from '../native/cameras/lines'
import { type CompanionState, describeCompanions } from '../native/companions/Companions'
import { getSupportDesk } from '../cloud/support'
import type { RequestName, Params, Trouble } from '../world/types'
import { verificationCode, type World } from '../world/World'

/** What the panel shows. */
export interface PanelState {
  /** The user who has last opened the app, and the home that it shows. */
  user?: string
  currentHome?: string
  homes: { id: string; name: string; owner: string; rooms: string[] }[]
  things: {
    id: string
    name: string
    home: string
    room: string
    online: boolean
    uiid: number
    params: Params
    /** The device doesn't report its state. `params` have the true one. */
    isSilent?: boolean | undefined
    /** What goes wrong when the device gets a command. */
    fault?: string
    /** The ways on which the device can't be reached, such as "mdns". */
    closed: string[]
  }[]
  /** The verification code that the cloud accepts. */
  code: string
  /** The time in the simulated world, in ms. */
  now: number
  /** The cloud refuses new WebSocket connections. */
  isCut: boolean
  /** The port of the second phone's app. */
  secondPort: number
  /** Each phone's network, by the host of its app. */
  networks: Record<string, string>
  /** The app opens a notice that is touched. */
  takesNotices: boolean
  /** How the next firmware update ends. */
  upgradeOutcome?: string
  /** What is wrong with downloaded plug-ins. */
  pluginFault?: string
  /** The newest request to the support desk. */
  lastTicket?: string
  /** The card that the phone has last handed to a chat app. */
  lastCard?: World['lastCard']
  /** The widgets that the app has last reported. */
  widgetReport?: World['widgetReport']
  /** Watch and today widget of each iPhone, by the host of its app. */
  companions: Record<string, CompanionState>
  /** Requests that go wrong. */
  troubles: Partial<Record<RequestName, Trouble>>
  cameras: CameraState[]
  /** Cameras that send their picture straight to the phone, and tablets. */
  lines: LineState[]
  /** What the app has saved among the phone's photos. */
  gallery: Saved[]
  isPhoneFull: boolean
  videoFaults: VideoFaults
  sound: Sound
}

const getRoomName = ({ homes }: World, { familyid, roomid }: Params): string =>
  homes.find(({ id }) => id === familyid)?.rooms.find(({ id }) => id === roomid)?.name ?? ''

/** How many devices of other homes the panel shows. */
const maxElsewhere = 200
/** Lists all devices of the phone's home, and some of the others: a panel can't draw thousands. */
function getShownDevices({ things, visitor }: World): World['things'] {
  const devices = things.filter(({ itemType }) => itemType === 1)
  const isHere = ({ itemData }: (typeof things)[number]) => itemData['family'].familyid === visitor?.currentFamilyId
  return [...devices.filter(isHere), ...devices.filter((thing) => !isHere(thing)).slice(0, maxElsewhere)]
}

export const getPanelState = (world: World): PanelState => ({
  cameras: describeCameras(world),
  lines: describeLines(world),
  gallery: getCameras(world).gallery,
  isPhoneFull: getCameras(world).isPhoneFull,
  videoFaults: getCameras(world).videoFaults,
  sound: getCameras(world).sound,
  user: world.visitor?.apikey,
  currentHome: world.visitor?.currentFamilyId,
  homes: world.homes.map(({ id, name, owner, rooms }) => ({ id, name, owner, rooms: rooms.map((room) => room.name) })),
  things: getShownDevices(world).map(({ itemData, fault, closed, isSilent, own }) => ({
    id: itemData['deviceid'],
    name: itemData['name'],
    home: itemData['family'].familyid,
    room: getRoomName(world, itemData['family']),
    online: itemData['online'],
    uiid: itemData['extra'].uiid,
    params: own ? { ...itemData['params'], ...own } : itemData['params'],
    isSilent: isSilent || (Boolean(own) && !itemData['online']),
    fault,
    closed: [...closed],
  })),
  code: verificationCode,
  now: world.clock.now(),
  isCut: world.isCut,
  secondPort: world.secondPort,
  networks: Object.fromEntries(world.networks),
  takesNotices: world.takesNotices,
  upgradeOutcome: world.upgradeOutcome,
  pluginFault: world.pluginFault,
  lastTicket: getSupportDesk(world).lastTicket,
  lastCard: world.lastCard,
  widgetReport: world.widgetReport,
  companions: describeCompanions(world),
  troubles: Object.fromEntries(world.troubles),
})

type Command = (world: World, fields: Params) => unknown
/** Wraps a command: passes it the device that the panel names. */
const withThing =
  (work: (thing: NonNullable<ReturnType<World['findThing']>>, world: World, fields: Params) => unknown): Command =>
  (world, fields) => {
    const thing = world.findThing(fields['id'])
    if (thing) work(thing, world, fields)
    world.tell('panel', {})
  }

/** Everything that the panel can do to the simulated world, by name. */
export const panelCommands: Record<string, Command> = {
  /** Changes nothing: the answer to every command has the newest `PanelState`. */
  state: () => undefined,
  /** Lets a device report these params, as if somebody had changed them on the device. */
  report: withThing((thing, world, { params }) => world.report(thing, params)),
  /** Connects a device with the cloud, or takes it offline. */
  online: withThing((thing, world, { online }) => world.setOnline(thing, online)),
  /** Sets what goes wrong when a device gets a command; see `SimThing`. */
  fault: withThing((thing, _, { fault }) => (thing.fault = fault || undefined)),
  /** Sets by how many ms a device answers late. */
  delay: withThing((thing, _, { delay }) => (thing.delay = delay)),
  /** Opens or closes one of the ways to reach a device, such as "mdns". */
  transport: withThing((thing, world, { transport, open }) => {
    if (open) thing.closed.delete(transport)
    else thing.closed.add(transport)
    world.tell('transports', thing)
  }),
  /** The cloud no longer takes any token of the user who has last opened the app. */
  endTokens(world) {
    if (world.visitor) world.tokens.endAll(world.visitor)
  },
  /** Ends all WebSocket connections to the cloud, and refuses new ones while `isCut`. */
  cut(world, { isCut }) {
    world.isCut = Boolean(isCut)
    world.tell('cut', {})
  },
  /** Lets the open WebSocket connections carry nothing from now on, though they look open. */
  numb: (world) => world.tell('numb', {}),
  /** Changes a phone's network; without `network` its app is told the present one again. */
  network(world, { host, network = world.networks.get(host) ?? 'wifi' }) {
    const wasCut = world.isOffline(host)
    world.networks.set(host, network)
    if (world.isOffline(host) && !wasCut) world.tell('cut', { host })
    world.tell('native', { event: 'phone', payload: { network }, host })
  },
  /** An event of the phone's system. Without a host all phones get it. */
  native: (world, { event, payload, host }) => world.tell('native', { event, payload, host }),
  /** Sends a message of the cloud to the apps of one user, or of all. */
  push: (world, { message, apikey }) => world.tell('push', { message, apikey }),
  /** Puts the clock of the simulated world forward. */
  step(world, { milliseconds }) {
    world.clock.step(milliseconds)
    world.tell('panel', {})
  },
  /** Sets how the next firmware update ends. */
  upgradeOutcome(world, { outcome }) {
    world.upgradeOutcome = outcome
    world.tell('panel', {})
  },
  /** Sets what is wrong with downloaded plug-ins. */
  pluginFault(world, { fault }) {
    world.pluginFault = fault
    world.tell('panel', {})
  },
  /** Sets the cloud's notice. The app asks for it with each new connection. */
  notice(world, { notice, url }) {
    world.notice = { notice, url }
    world.tell('cut', {})
  },
  /** Makes all phones load their homes again. */
  news(world) {
    world.noteNews()
  },
  /** Adds a home with so many devices to the demo account. */
  bigHome(world, { count = 1000 }) {
    const [owner] = world.accounts
    const rooms = ['Kitchen', 'Bedroom', 'Hall', 'Study', 'Garden', 'Bathroom']
    const home = world.addHomeOf(owner!, `${count} things`, rooms)
    for (let i = 0; i < count; i++)
      world.addThing(home, { name: `Lamp ${i + 1}`, uiid: 1, room: rooms[i % rooms.length], online: i % 17 !== 16 })
    owner!.currentFamilyId = home.id
    world.tell('push', { message: { action: 'reportSubDevice', params: { state: 1 } } })
  },
}
