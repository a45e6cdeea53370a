import type { DeviceFile } from '../createWorld'
import { panelCommands } from '../panel/commands'
import type { Params, SimThing, ThingPlan } from '../world/types'
import type { World } from '../world/World'
import { arm } from '../cloud/security'

// Hubs and the devices behind them.

const ids = {
  guard: '10009a0168',
  shown: '10009a1168',
  shared: '10009a2168',
  garden: '10009a0067',
  bridge: '10009a3002',
}
const room = 'Porch'

/** Describes devices behind a hub. */
export function planSubDevices(
  hubId: string,
  inRoom: string,
  ...plans: [name: string, uiid: number, params?: Params][]
): ThingPlan[] {
  return plans.map(([name, uiid, params], place) => ({
    name,
    uiid,
    room: inRoom,
    deviceid: hubId.slice(0, -1) + 'abcdef'[place],
    params: { parentid: hubId, ...params },
  }))
}
/** Lists devices in the form in which their hub stores them. */
export const toSubDevices = (plans: readonly ThingPlan[]) =>
  plans.map(({ uiid, ...plan }) => ({ deviceid: plan['deviceid'] as string, uiid }))

/** The sensors and the button behind the demo home's security hub. */
const guards = planSubDevices(
  ids.guard,
  room,
  ['Back door', 3026],
  ['Cellar window', 7003],
  ['Stairs movement', 2026],
  ['Cellar smoke', 5026],
  ['Night button', 1000, { key: 0, trigTime: String(Date.now() - 50 * 60_000) }],
)
/** A device that the hub lists though no home has it. */
const lostDevice = { deviceid: '10009a9168', uiid: 4026 }

/** How the siren sounds in each mode, but for its volume. */
const firstSiren = { test: false, mode: 'keep', volume: 50, duration: 10 }
/** Creates a security mode in which these sensors guard. */
const createMode = (name: string, sensors: readonly object[] = []) => ({ name, sensors, notify: true })
/**
 * Creates the security modes of a hub. The smoke alarm guards at home and at night; for “away” sensors have to be chosen first.
 */
const createModes = (hubId: string): Params => {
  const smoke = toSubDevices(guards).slice(3, 4)
  const siren = (volume: number) => [{ deviceid: hubId, buzzerAlarm: { ...firstSiren, volume } }]
  return {
    sceneId: `modes-${hubId}`,
    trigger: {
      current: 0,
      defences_1: createMode('', smoke),
      defences_2: createMode(''),
      defences_3: createMode('', smoke),
    },
    operation: { defences_1: siren(40), defences_2: siren(80), defences_3: siren(60) },
  }
}

/** The logo of a brand, as some devices show it. */
export const logo =
  'data:image/svg+xml,' +
  encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 140 94"><path d="M20 62 L48 32 L76 62" fill="none" stroke="#0c7761" stroke-width="9" stroke-linecap="round" stroke-linejoin="round"/><circle cx="104" cy="47" r="17" fill="#ffb938"/></svg>',
  )

const matterNodeId = '30002001'
/** The devices behind the Matter bridge. */
const bridged = planSubDevices(
  ids.bridge,
  'Matter',
  ['Bridge lamp', 30001, { matterNodeId, subDeviceEndpointValue: 3, switch: 'on', currentLevel: 120 }],
  ['Bridge plug', 30000, { matterNodeId, subDeviceEndpointValue: 4, switches: [{ outlet: 0, switch: 'off' }] }],
)
const lamps = planSubDevices('10009a0111', 'Hubs', ['Partner lamp', 1257], ['Partner door', 3026])

const things: ThingPlan[] = [
  {
    name: 'House guard',
    uiid: 168,
    room,
    deviceid: ids.guard,
    brandLogo: logo,
    params: { subDevices: [...toSubDevices(guards), lostDevice], musics: ['Siren', 'Dog', 'Bell'] },
    deviceFeature: [createModes(ids.guard)],
  },
  ...guards,
  { name: 'Garden hub', uiid: 66, room, deviceid: ids.garden, online: false },
]

/** Hubs for the demo account's home "Showroom". */
const showroom = {
  things: [
    { name: 'Guard without modes', uiid: 168, room: 'Hubs', deviceid: ids.shown },
    {
      name: 'Neighbour’s guard',
      uiid: 168,
      room: 'Hubs',
      deviceid: ids.shared,
      sharedBy: { nickname: 'Mia', permit: 15 },
      deviceFeature: [createModes(ids.shared)],
    },
    { name: 'First Zigbee hub', uiid: 66, room: 'Hubs', params: { subDevMaxNum: 1 } },
    {
      name: 'Partner’s hub',
      uiid: 111,
      room: 'Hubs',
      deviceid: '10009a0111',
      params: { subDevices: toSubDevices(lamps) },
    },
    ...lamps,
    { name: 'Smart gateway', uiid: 149, room: 'Hubs' },
    {
      name: 'Home server',
      uiid: 20000,
      room: 'Hubs',
      params: { colorR: 255, colorG: 140, colorB: 40, bright: 70 },
    },
    {
      name: 'Matter bridge',
      uiid: 30002,
      room: 'Matter',
      deviceid: ids.bridge,
      params: { matterNodeId, endpointList: [{ endpointValue: 1 }], subDevices: toSubDevices(bridged) },
    },
    ...bridged,
  ] satisfies ThingPlan[],
}

/** Tells all phones that a device has joined a hub (type 0) or left it (1). */
function notifyPhones(world: World, hub: SimThing, type: number, deviceid: string, uiid: number): void {
  const cmds = [{ type, deviceid, uiid }]
  world.tell('push', { message: { action: 'subDevice', deviceid: hub.itemData['deviceid'], params: { cmds } } })
  world.tell('push', { message: { action: 'reportSubDevice', params: { state: 1 } } })
  world.noteNews()
}
/** Adds a new device to a hub and its home. */
export function joinHub(world: World, hub: SimThing, plan: ThingPlan): SimThing {
  const { deviceid, family, params } = hub.itemData
  const home = world.homes.find(({ id }) => id === family.familyid)!
  const thing = world.addThing(home, { ...plan, params: { ...plan.params, parentid: deviceid } })
  thing.itemData['family'].roomid ??= family.roomid
  const id = thing.itemData['deviceid'] as string
  params.subDevices = [...(params.subDevices ?? []), { deviceid: id, uiid: plan.uiid }]
  notifyPhones(world, hub, 0, id, plan.uiid)
  return thing
}
/** Removes a device from its hub and from the world. */
export function leaveHub(world: World, thing: SimThing): void {
  const { deviceid, params, extra } = thing.itemData
  const hub = world.findThing(params.parentid)
  world.things.splice(world.things.indexOf(thing), 1)
  if (!hub) return
  const own = hub.itemData['params']
  own.subDevices = (own.subDevices ?? []).filter((one: Params) => one['deviceid'] !== deviceid)
  notifyPhones(world, hub, 1, deviceid, extra.uiid)
}

/** The devices that join a hub while it looks for new ones, each after its time in ms. */
const joiners: readonly (readonly [time: number, plan: ThingPlan])[] = [
  [20_000, { name: 'New door', uiid: 3026 }],
  [40_000, { name: 'New button', uiid: 1000 }],
]
/** Functions that cancel the coming of new devices, by hub. */
const searches = new WeakMap<SimThing, (() => void)[]>()
/** Opens a hub's network to new devices, or closes it. No device joins a hub that is full. */
export function controlJoining(
  { addSubDevState: word, addDevTime: _, ...params }: Params,
  hub: SimThing,
  world: World,
) {
  if (!word) return params
  for (const cancel of searches.get(hub) ?? []) cancel()
  const hasRoom = () =>
    (hub.itemData['params'].subDevices?.length ?? 0) < (hub.itemData['params'].subDevMaxNum ?? Infinity)
  const timers =
    word === 'on'
      ? joiners.map(([time, plan]) => world.clock.after(time, () => void (hasRoom() && joinHub(world, hub, plan))))
      : []
  searches.set(hub, timers)
  return { ...params, addSubDevState: word } // all phones hear of it
}

Object.assign(panelCommands, {
  /** Adds a new device to a hub: a door sensor unless another type is named. */
  joinHub(world: World, { id, name = 'New door', uiid = 3026 }: Params) {
    const hub = world.findThing(id)
    if (hub) joinHub(world, hub, { name, uiid })
  },
  /** Removes a device from its hub. */
  leaveHub(world: World, { id }: Params) {
    const thing = world.findThing(id)
    if (thing) leaveHub(world, thing)
  },
})

const file: DeviceFile = {
  behaviours: [
    ...[66, 111, 149, 20000].map((uiid) => ({ uiid, update: controlJoining })),
    {
      uiid: 168,
      /** Carries out a command to the security hub. Scenes arm and disarm it; its modes are kept by the cloud. */
      update({ DEVICE_FEATURE: feature, ...params }, thing, world) {
        if (feature) arm(thing, feature.defence)
        return controlJoining(params, thing, world)
      },
    },
  ],
  things,
  showroom,
}
export default file
