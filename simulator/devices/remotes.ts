import type { DeviceFile } from '../createWorld'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'

// Radio remotes and their hubs, infrared remotes and their blasters, and small remotes that other
// devices learn.

type Update = NonNullable<Behaviour['update']>
const paramsOf = ({ itemData }: SimThing): Params => itemData['params']

/** What goes wrong with remotes, set on the panel. */
interface Faults {
  /** No remote is pressed while a device learns one. */
  noRemotePressed?: boolean
}
const getFaults = ofWorld((): Faults => ({}))

// Radio hubs

/** A command to a radio hub for one of its channels. */
export interface RadioCommand {
  id: string
  cmd: string
  rfChl: number
}
/** Returns the commands that radio hubs have got, the last one first. */
export const getRadioCommands = ofWorld((): RadioCommand[] => [])
/** The channel for which each radio hub learns a code, and a function that cancels its time limit. */
const learning = new WeakMap<SimThing, { rfChl: number; stop(): void }>()
/** A radio hub waits so many ms for a remote. */
const learningTimeout = 30_000
/** Lists the codes that a radio hub has learned. */
const getCodes = (thing: SimThing): { rfChl: number; rfVal: string }[] => paramsOf(thing)['rfList'] ?? []

/** Lets a radio hub learn or send a code. */
const controlRadioHub: Update = (params, thing, world) => {
  const { cmd, rfChl, alarm } = params
  if (alarm) return {}
  if (cmd === 'edit' || rfChl === undefined) {
    const { cmd: _, ...state } = params
    return state
  }
  getRadioCommands(world).unshift({ id: thing.itemData['deviceid'], cmd, rfChl })
  learning.get(thing)?.stop()
  learning.delete(thing)
  if (cmd.endsWith('capture')) {
    const stop = world.clock.after(learningTimeout, () => learning.delete(thing))
    learning.set(thing, { rfChl, stop })
  }
  const isSent = cmd.endsWith('transmit')
  if (isSent) return getCodes(thing).some((code) => code.rfChl === rfChl) ? {} : { error: 4301 }
  return { cmd: cmd.endsWith('capture') ? 'capture' : 'captureCancel', rfChl } // which all phones hear
}

/** Presses a radio remote near a hub: one that the hub has learned, or any while it learns. */
function pressRadio(world: World, thing: SimThing, rfChl: number): void {
  const waiting = learning.get(thing)
  if (!waiting) {
    if (getCodes(thing).some((code) => code.rfChl === rfChl))
      world.report(thing, { cmd: 'trigger', [`rfTrig${rfChl}`]: new Date(world.clock.now()).toISOString() })
    return
  }
  waiting.stop()
  learning.delete(thing)
  const rfVal = Math.random().toString(16).slice(2, 14)
  const others = getCodes(thing).filter((code) => code.rfChl !== waiting.rfChl)
  world.report(thing, { [`rfChl${waiting.rfChl}`]: rfVal })
  world.report(thing, { rfList: [...others, { rfChl: waiting.rfChl, rfVal }] })
}

const hour = 3_600_000
/** Invents past alarms of a radio hub's channels, more than one page. Returns undefined for other devices. */
export function inventAlarms({ itemData }: SimThing, now: number): Params[] | undefined {
  if (![28, 98].includes(itemData['extra']?.uiid)) return undefined
  const remotes = (itemData['tags'].zyx_info ?? []) as ({ remote_type?: string; buttonName?: Params[] } | null)[]
  const records = remotes.flatMap((one) =>
    (one?.buttonName ?? []).filter(Boolean).flatMap((button) => {
      const rfChl = Number(Object.keys(button)[0])
      const request = JSON.stringify({ params: { cmd: 'trigger', [`rfTrig${rfChl}`]: 1 } })
      return Array.from({ length: one?.remote_type === '6' ? 42 : 5 }, (_, place) => ({
        opsTime: now - (place + 1) * 5 * hour - rfChl * 60_000,
        userAgent: 'device',
        rfChl,
        request,
      }))
    }),
  )
  return records.sort((a, b) => b.opsTime - a.opsTime)
}

// Devices that learn small remotes

/** A remote is pressed so many ms after a device has begun to listen for one. */
const pressDelay = 2000
/** The remotes that a channel of a device has learned, by their addresses. */
interface Learned {
  outlet: number
  addr: string[]
}
/** Lets a channel learn a small remote. */
function learnRemote(
  world: World,
  thing: SimThing,
  outlet = 0,
  address = Math.random().toString(16).slice(2, 10),
): void {
  const list = structuredClone(paramsOf(thing)['remoteCtrlList'] ?? []) as Learned[]
  const entry = list.find((one) => one.outlet === outlet)
  if (entry) entry.addr.push(address)
  else list.push({ outlet, addr: [address] })
  world.report(thing, { remoteCtrlList: list })
}
/**
 * Lets a device learn small remotes. While it listens one is pressed nearby: the device learns it, or adds it as a
 * device of its own.
 */
export const withRemotes =
  (update: Update = (params) => params): Update =>
  (params, thing, world) => {
    const { addRemote, deleteRemote, addSubDevState, ...rest } = params
    const isPressed = () => !getFaults(world).noRemotePressed
    if (addRemote) world.clock.after(pressDelay, () => isPressed() && learnRemote(world, thing, addRemote.outlet))
    if (deleteRemote) {
      const { outlet = 0, addr } = deleteRemote
      const list = (paramsOf(thing)['remoteCtrlList'] as Learned[]).map((one) =>
        one.outlet === outlet ? { ...one, addr: one.addr.filter((address) => address !== addr) } : one,
      )
      world.clock.after(1, () => world.report(thing, { remoteCtrlList: list }))
    }
    if (addSubDevState) {
      getPairingCommands(world).push(addSubDevState)
      const isOpen = () => getPairingCommands(world).at(-1) === 'on' && isPressed()
      if (addSubDevState === 'on')
        world.clock.after(2 * pressDelay, () => {
          const id = thing.itemData['deviceid']
          if (isOpen()) panelCommands['joinHub']!(world, { id, name: 'New scene remote', uiid: 174 })
        })
    }
    return addRemote || deleteRemote || addSubDevState ? {} : update(rest, thing, world)
  }
/** Returns the commands with which devices were told to accept new remotes ("on") and to stop that ("off"). */
export const getPairingCommands = ofWorld((): string[] => [])

Object.assign(panelCommands, {
  /** Presses a radio remote near a hub. */
  pressRadio(world: World, { id, rfChl }: Params) {
    const thing = world.findThing(id)
    if (thing) pressRadio(world, thing, rfChl)
  },
  /** Lets a device learn a small remote, as if another phone had started that. */
  learnRemote(world: World, { id, outlet, address }: Params) {
    const thing = world.findThing(id)
    if (thing) learnRemote(world, thing, outlet, address)
  },
  /** Sets what goes wrong with remotes. */
  remoteFaults: (world: World, change: Faults) => void Object.assign(getFaults(world), change),
})

// The homes

const ids = { bridge: '10009a0028', blaster: '10009a0088', dimmer: '10009a0135' }
const mac = '5c:cf:7f:0a:00:88'
const room = 'Den'
const hoursAgo = (hours: number) => new Date(Date.now() - hours * hour).toISOString()
/** The radio codes that a hub has learned for these channels. */
const createCodes = (...channels: number[]) => channels.map((rfChl) => ({ rfChl, rfVal: `a1b2c3${rfChl}` }))
/** A radio remote with its buttons by channel, as the tags of a hub store it. */
const createRemote = (name: string, kind: string, buttons: Record<number, string>): Params => ({
  name,
  remote_type: kind,
  buttonName: Object.entries(buttons).map(([channel, label]) => ({ [channel]: label })),
})
/** Describes an infrared remote behind its blaster. Ids: `tid` kind of appliance, `bid` brand, `rid` remote. */
const planInfrared = (name: string, tid: number, more: Params = {}, parent = ids.blaster): ThingPlan => ({
  name,
  uiid: 88,
  room: parent === ids.blaster ? room : 'Remotes',
  params: {
    parentid: parent,
    macAddress: mac,
    ir_device_type: 1,
    tid,
    tname: name,
    bid: 101,
    bname: 'Lumora',
    rid: `${tid}-101-b`,
    ...more,
  },
})

/** Keeps devices out of groups. */
const withoutGroups = (plans: ThingPlan[]): ThingPlan[] => plans.map((plan) => ({ isSupportGroup: false, ...plan }))

const things = withoutGroups([
  { name: 'Infrared blaster', uiid: 88, room, deviceid: ids.blaster, params: { macAddress: mac, ir_device_type: 1 } },
  planInfrared('Den television', 2),
  planInfrared('Den cooler', 7),
  {
    name: 'Radio bridge',
    uiid: 28,
    room,
    deviceid: ids.bridge,
    params: { rfList: createCodes(3, 4, 6), rfTrig6: hoursAgo(3) },
    tags: {
      zyx_info: [
        createRemote('Key fob', '2', { 3: 'Gate', 4: 'Garage' }),
        createRemote('Garden bell', '7', { 6: 'Ring' }),
      ],
    },
  },
  {
    name: 'Scene remote',
    uiid: 174,
    room,
    params: { parentid: ids.dimmer },
    tags: { qx_channel_name: ['Reading', 'Film', 'Good night', 'Party', 'Away', 'Music'] },
  },
])

const benchId = '10009a1088'
/** Remotes and their hubs for the demo account's home "Workbench". */
const workbench = withoutGroups([
  {
    name: 'Bench blaster',
    uiid: 88,
    room: 'Remotes',
    deviceid: benchId,
    params: { macAddress: `${mac.slice(0, -2)}89`, ir_device_type: 2 },
  },
  planInfrared('Paper lamp', 8, {}, benchId),
  planInfrared('Old television', 2, { learnCodes: { power: '01learned-power' } }, benchId),
  { ...planInfrared('Neighbour’s television', 2, {}, benchId), sharedBy: { nickname: 'Mia', permit: 15 } },
  {
    name: 'Neighbour’s bridge',
    uiid: 28,
    room: 'Remotes',
    sharedBy: { nickname: 'Mia', permit: 15 },
    params: { rfList: createCodes(0) },
    tags: { zyx_info: [createRemote('Mia’s key', '1', { 0: 'Door' })] },
  },
  {
    name: 'Bench bridge',
    uiid: 28,
    room: 'Remotes',
    deviceid: '10009a1028',
    params: {
      rfList: createCodes(0, 1, 2, 3, 5),
      rfTrig3: hoursAgo(30),
      timers: [
        {
          mId: 'second-key',
          type: 'repeat',
          tessaly_timer_type: 'repeat',
          enabled: 1,
          at: '0 7 * * *',
          do: { rfChl: 5, cmd: 'transmit' },
        },
      ],
    },
    tags: {
      zyx_info: [
        createRemote('Blind', '5', { 0: 'Open', 1: 'Stop', 2: 'Close' }),
        createRemote('Cellar alarm', '6', { 3: 'Alarm' }),
        createRemote('Half learned', '2', { 4: 'First', 5: 'Second' }),
      ],
    },
  },
  {
    name: 'Doorbell gateway',
    uiid: 98,
    room: 'Remotes',
    params: { rfList: createCodes(0, 1), setState: 'arm', setArmDelay: { enable: 1, time: 90 } },
    tags: { zyx_info: [createRemote('Front bell', '7', { 0: 'Ring' })] },
  },
  { name: 'Three scenes', uiid: 177, room: 'Remotes', params: { parentid: ids.dimmer, outlet: 0, key: 0 } },
])

/** The devices of the simulated homes that learn remotes, or replace them. */
const file: DeviceFile = {
  workbench: { things: workbench },
  behaviours: [
    { uiid: 28, params: { rfList: [] }, update: controlRadioHub }, // radio bridge
    { uiid: 98, params: { rfList: [], setState: 'disarm' }, update: controlRadioHub }, // doorbell gateway
    { uiid: 88, params: {} }, // infrared blaster and its remotes
  ],
  things,
}
export default file
