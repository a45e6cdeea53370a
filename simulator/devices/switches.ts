import type { DeviceFile } from '../createWorld'
import { withRemotes } from './remotes'
import { withMotor } from './motors'
import { withMeter } from './switchesMeters'
import type { GroupPlan, Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'

type Update = NonNullable<Behaviour['update']>

/** Creates an entry for each channel. */
const eachChannel = <T>(count: number, describe: (outlet: number) => T) =>
  Array.from({ length: count }, (_, outlet) => ({ outlet, ...describe(outlet) }))
/** Creates the state of channels, of which these are on. */
const channels = (count: number, on: number[] = []) =>
  eachChannel(count, (outlet) => ({ switch: on.includes(outlet) ? 'on' : 'off' }))
/** The state of a new switch with several channels. "pulse" is inching; see `withInching`. */
const severalChannels = (count: number): Params => ({
  switches: channels(count),
  pulses: eachChannel(count, () => ({ pulse: 'off', width: 1000 })),
  configure: eachChannel(count, () => ({ startup: 'off' })),
  lock: 0,
})
/** The state of a new switch with one channel. */
const oneChannel: Params = { switch: 'off', startup: 'off', pulse: 'off', pulseWidth: 500 }

/** Carries out a command to a switch. The word "flip", which scenes use, toggles a channel. */
export const turnSwitches: Update = (params, { itemData }) => {
  const turn = (word: string, now: string) => (word === 'flip' ? (now === 'on' ? 'off' : 'on') : word)
  const { switches, switch: word } = params
  if (word) return { ...params, switch: turn(word, itemData['params'].switch) }
  if (!switches) return params
  const known = itemData['params'].switches as Params[]
  return {
    ...params,
    switches: (switches as Params[]).map((one) => ({
      ...one,
      switch: turn(one['switch'], known?.find(({ outlet }) => outlet === one['outlet'])?.['switch']),
    })),
  }
}

/** Carries out a command to a switch with inching: it turns off by itself some time after it was turned on. */
export const withInching: Update = (params, thing, world) => {
  const { pulse, pulseWidth } = { ...thing.itemData['params'], ...params }
  const next = turnSwitches(params, thing, world) as Params
  if (next['switch'] === 'on' && pulse === 'on')
    world.clock.after(pulseWidth, () => world.report(thing, { switch: 'off' }))
  return next
}

/** A motor needs so many ms to find its end positions. */
const motorTime = 2000
/** Moves a relay's motor: 1 opens and 2 closes. */
const withRelayMotor = withMotor(
  {
    key: 'currLocation',
    open: 100,
    closed: 0,
    readTarget: ({ location, motorTurn }) => location ?? (['stop', 100, 0] as const)[motorTurn as 0],
    describe: (_place, _isAtEnd, isThere) => (isThere ? { motorTurn: 0 } : {}),
  },
  turnSwitches,
)

/** Calibrates a motor on request, which takes a moment. `update` handles the other commands. */
const withCalibration =
  (update: Update): Update =>
  (params, thing, world) => {
    if (!params['calibration']) return update(params, thing, world)
    world.clock.after(motorTime, () => world.report(thing, { calibState: true }))
    return { calibState: false }
  }

/** A search for new devices takes so many ms. */
const scanTime = 6000
/** Ends a search for new devices after a while. */
const withScan: Update = (params, thing, world) => {
  if (params['add_sub_devices'] === 'start')
    world.clock.after(scanTime, () => world.report(thing, { add_sub_devices: 'stop' }))
  return params
}

const voltage = 23_000 // hundredths, as meters report
/** Reports the power of each channel, which varies a little. */
function reportPower(thing: SimThing, world: World): void {
  const switches = (thing.itemData['params'].switches ?? []) as { outlet: number; switch: string }[]
  const readings = switches.map(({ outlet, switch: state }) => {
    const power = state === 'on' ? 4000 + Math.round(Math.random() * 400) : 0
    const end = `_0${outlet}`
    return {
      [`actPow${end}`]: power,
      [`current${end}`]: Math.round((power / voltage) * 100),
      [`voltage${end}`]: voltage,
      [`reactPow${end}`]: Math.round(power / 9),
      [`apparentPow${end}`]: Math.round(power * 1.01),
    }
  })
  world.report(thing, Object.assign({}, ...readings))
}

/** Measures the signal of a hub's device on request, and reports it a moment later. */
const withSignal: Update = (params, thing, world) => {
  if (!params['subDevRssiSetting']) return turnSwitches(params, thing, world)
  const { subDevRssi = -62 } = thing.itemData['params']
  world.clock.after(500, () => world.report(thing, { subDevRssi }))
  return {}
}

/** The state of a new relay that moves a motor. */
const relay = { workMode: 2, initSetting: 1, switches: channels(2), motorTurn: 0, currLocation: 40, location: 40 }
/** The state of a new touch wall switch. */
const wallSwitch = {
  ...severalChannels(3),
  lightSwitch: 'on',
  lightMode: 5,
  calibState: true,
  percentageControl: 0,
  onEffects: { r: 30, g: 190, b: 150, statusLight: 'on', statusLightTop: 1, statusLightBelow: 1 },
  offEffects: { r: 255, g: 170, b: 60, statusLight: 'off', statusLightTop: 0, statusLightBelow: 0 },
}
/** A switch with so many channels. */
const createSwitch = (uiid: number, count: number): Behaviour => ({
  uiid,
  params: severalChannels(count),
  update: turnSwitches,
})

const behaviours: Behaviour[] = [
  { uiid: 1, params: oneChannel, update: withInching },
  { uiid: 24, params: oneChannel, update: withInching },
  ...[6, 138, 1256].map((uiid) => createSwitch(uiid, 1)),
  ...[2, 7, 139, 2256, 30000].map((uiid) => createSwitch(uiid, 2)),
  ...[3, 8, 140, 3256].map((uiid) => createSwitch(uiid, 3)),
  ...[4, 9, 141, 4256].map((uiid) => createSwitch(uiid, 4)),
  ...[1256, 2256, 3256, 4256].map((uiid) => ({ uiid, update: withSignal })),
  { uiid: 126, params: relay, update: withMeter(withCalibration(withRelayMotor)), tick: reportPower },
  { uiid: 165, params: relay, update: withCalibration(withRelayMotor) },
  { uiid: 128, params: { add_sub_devices: 'stop' }, update: withScan }, // fuse box with meters behind it
  { uiid: 130, params: severalChannels(4), update: withMeter(turnSwitches), tick: reportPower },
  { uiid: 211, params: wallSwitch, update: withCalibration(turnSwitches) },
  ...[138, 139, 140, 141].map((uiid) => ({ uiid, update: withRemotes(turnSwitches) })),
]

const hour = 3_600_000
/** The full hour so many hours from now. */
const inHours = (hours: number) => new Date(Math.ceil(Date.now() / hour) * hour + hours * hour).toISOString()
/** Creates a timer of the kettle, unless `fields` say otherwise. */
const timer = (kind: string, fields: Params): Params => ({
  mId: `kettle-${kind}`,
  type: kind === 'delay' ? 'once' : kind,
  tessaly_timer_type: kind,
  enabled: 1,
  do: { outlet: 0, switch: 'on' },
  ...fields,
})
/** The kettle's timers, one of each kind. */
const timers = [
  timer('once', { at: inHours(20) }),
  timer('repeat', { at: '0 7 * * 1,2,3,4,5' }),
  timer('delay', { at: inHours(1), period: 60 }),
  timer('duration', {
    at: `${inHours(0)} 240 30`,
    startDo: { outlet: 0, switch: 'on' },
    endDo: { outlet: 0, switch: 'off' },
  }),
]

/** The fault report of a meter that works. */
const noFault = { subDevCom: true, overloadTrig: false, overTemp: false, overLimit: false, cse7761Com: [true, true] }
const meterId = '10009a0128'
const hubId = '10009a0066'
const atticId = '10009a2256'

/** The numbers of the pictures that owners can choose for their devices. */
const pictures = { plug: 2, bulb: 4, ceilingLight: 5, heater: 10, speaker: 12 }

const things: ThingPlan[] = [
  { name: 'Desk lamp', uiid: 1, room: 'Living room', tags: { deviceIconType: pictures.bulb } },
  {
    name: 'Kettle',
    uiid: 6,
    room: 'Kitchen',
    params: { switches: channels(1, [0]), rssi: -52, timers },
    tags: { deviceIconType: pictures.plug },
    brandName: 'Orvane',
    showBrand: true,
    productModel: 'K6-R2',
  },
  { name: 'Bedside lamp', uiid: 1, room: 'Bedroom', online: false, tags: { deviceIconType: pictures.bulb } },
  {
    name: 'Ceiling lights',
    uiid: 9,
    room: 'Living room',
    params: { switches: channels(4, [0, 2]), locks: [{ enabled: true, outlets: [0, 1] }] },
    tags: { qx_channel_name: ['Reading', 'Film', 'Dining table', 'Shelf'], deviceIconType: pictures.ceilingLight },
  },
  {
    name: 'Garden gate',
    uiid: 24,
    room: 'Hall',
    online: false,
    iccid: '89490200001012345678',
    shareTo: [{ apikey: 'mia', nickname: 'Mia', permit: 15 }],
  },
  {
    name: 'Power strip',
    uiid: 4,
    params: { switches: channels(4, [1]) },
    tags: {
      qx_channel_name: ['Television', 'Speakers', 'Heating pad', 'Charger'],
      channelSplitIcon: { 1: pictures.speaker, 2: pictures.heater, 3: pictures.plug },
      channelSplit: {
        0: { room: 'Living room' },
        1: { room: 'Living room' },
        2: { room: 'Bedroom' },
        3: { room: 'Bedroom' },
      },
    },
  },
  { name: 'Hall switch', uiid: 7, room: 'Hall', isSupportGroup: true },
  { name: 'Stairs switch', uiid: 7, room: 'Hall', isSupportGroup: true },
  {
    name: 'Blind',
    uiid: 126,
    room: 'Conservatory room',
    extra: { model: 'SIM-126' },
    params: {
      timers: [{ ...timer('repeat', { at: '0 20 * * 1,2,3,4,5' }), mId: 'blind-evening', do: { location: 0 } }],
    },
  },
  {
    name: 'Touch switch',
    uiid: 211,
    room: 'Bedroom',
    extra: { model: 'TXK-H74-JN' },
    params: {
      fwVersion: '3.2.0',
      switches: channels(3, [0]),
      locks: [{ enabled: true, outlets: [0, 1] }],
    },
    tags: { qx_channel_name: ['Ceiling', 'Bed', 'Mirror'] },
  },
  { name: 'Workshop meter', uiid: 130, room: 'Conservatory room', params: { faultState: noFault } },
  { name: 'Fuse box', uiid: 128, room: 'Hall', deviceid: meterId },
  ...['Upstairs', 'Downstairs', 'Garden'].map((name, index) => ({
    name,
    uiid: 130,
    room: 'Hall',
    online: index < 2,
    params: { parentid: meterId, faultState: noFault, switches: channels(4, [index]) },
  })),
  {
    name: 'Wardrobe light',
    uiid: 138,
    room: 'Bedroom',
    params: {
      addr: '1A2B3C4D',
      remoteCtrlList: [{ outlet: 0, addr: ['0F0F0F01'] }],
      autoUpgrade: { enable: false, range: ['02:00', '04:00'] },
    },
  },
  {
    name: 'Twin plug',
    uiid: 30000,
    room: 'Kitchen',
    params: {
      matterNodeId: '30000001',
      endpointList: [{ endpointValue: 1 }, { endpointValue: 2 }],
      switches: channels(2, [1]),
    },
  },
  {
    name: 'Zigbee hub',
    uiid: 96,
    room: 'Hall',
    deviceid: hubId,
    params: {
      subDevices: [
        { deviceid: atticId, uiid: 2256 },
        { deviceid: '10009a7009', uiid: 7009 },
      ],
    },
  },
  { name: 'Attic light', uiid: 2256, room: 'Hall', deviceid: atticId, params: { parentid: hubId } },
  { name: 'Weather frog', uiid: 99_999, room: 'Conservatory room' },
  {
    name: 'Neighbour’s lamp',
    uiid: 1,
    tags: { deviceIconType: pictures.bulb },
    sharedBy: { nickname: 'Mia', permit: 15 },
  },
  { name: 'Cellar light', uiid: 1, room: 'Hall', online: false, extra: { isLocal: true } },
]

const groups: GroupPlan[] = [{ name: 'Way upstairs', room: 'Hall', members: ['Hall switch', 'Stairs switch'] }]

/** Switches with different firmware, which decides in which format they report inching (see `withInching`). */
const oneChannelModules = ['2.7.0', '3.0.0', '2.10.0'].map((fwVersion) => ({
  name: `Switch with ${fwVersion}`,
  uiid: 6,
  room: 'Switches',
  extra: { model: 'ZGW-K76-JN' },
  params: { fwVersion, pulse: 'off', pulseWidth: 500 },
}))
/** A switch that turns off again after 0, 0.5, 1 or 1.5 s, by channel. */
const withShortPulse = {
  name: 'Switch, 4 channels, no time',
  uiid: 9,
  room: 'Switches',
  extra: { model: 'KNP-V74-JN' },
  params: { fwVersion: '3.5.0', pulses: eachChannel(4, (outlet) => ({ pulse: 'on', width: outlet * 500 })) },
}
const switchHubId = '10009a4096'
/** Describes a device of this type for the showroom. */
const ofType = (uiid: number, params?: Params): ThingPlan => ({ name: `Type ${uiid}`, uiid, room: 'Switches', params })
/** Types that differ from those of the demo home only in their number of channels or in their hub. */
const others = [
  ...[2, 3, 8, 139, 140].map((uiid) => ofType(uiid)),
  { name: 'Switch hub', uiid: 96, room: 'Switches', deviceid: switchHubId },
  ...[1256, 1514, 3256, 4256, 7021].map((uiid) => ofType(uiid, { parentid: switchHubId })),
]
/** Switches for the demo account's home "Showroom". */
const showroom = { things: [...oneChannelModules, withShortPulse, ...others] }

/** The switches, sockets and relays of the simulated homes. */
const file: DeviceFile = { isFirst: true, behaviours, things, groups, showroom }

export default file
