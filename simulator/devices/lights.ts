import type { DeviceFile } from '../createWorld'
import type { Params, ThingPlan } from '../world/types'
import type { Behaviour } from '../world/World'

const zigbeeLight: Params = {
  switch: 'on',
  ltype: 'normal',
  colorMode: 'rgb',
  hue: 262,
  saturation: 74,
  rgbBrightness: 70,
  cctBrightness: 80,
  colorTemp: 30,
  startup: 'stay',
}

/** The types of simulated lamps, with the state of a new one. A lamp that is set while it's off stays off, unless told to go on. */
const behaviours: Behaviour[] = [
  { uiid: 16, params: { switch: 'on', bright: 12 } }, // small lamp
  {
    uiid: 22, // colour bulb
    params: { state: 'on', channel0: '0', channel1: '0', channel2: '255', channel3: '90', channel4: '30', zyx_mode: 1 },
  },
  { uiid: 36, params: { switch: 'on', bright: 60 } }, // dimmer
  {
    uiid: 42, // bed lamp
    params: {
      switch: 'on',
      light_type: 2,
      mode: 1,
      bright: 60,
      colorR: 255,
      colorG: 120,
      colorB: 40,
      temperatureClass: 3,
    },
  },
  { uiid: 45, params: { state: 'on', channel0: '180', channel1: '180', type: 'middle' } }, // ceiling light
  { uiid: 51, params: { switch: 'on', bright: 70, colorTemp: 40 } }, // desk lamp
  { uiid: 52, params: { state: 'on', channel0: 120, channel1: 220 } }, // ceiling light with warm and cold white
  { uiid: 57, params: { state: 'on', channel0: '209' } }, // reading lamp
  { uiid: 103, params: { switch: 'on', ltype: 'white', white: { br: 60, ct: 70 } } }, // network lamp
  // Zigbee lamps
  { uiid: 1257, params: { switch: 'on', brightness: 45 } },
  { uiid: 1258, params: { switch: 'on', brightness: 75, colorTemp: 55 } },
  { uiid: 3258, params: zigbeeLight },
  { uiid: 7008, params: { switch: 'on', ltype: 'normal', brightness: 65, colorTemp: 50, startup: 'on' } },
  { uiid: 7009, params: zigbeeLight },
]

/** The demo home's Zigbee hub, to which the attic's lamp belongs. */
const hubId = '10009a0066'
const things: ThingPlan[] = [
  { name: 'Reading lamp', uiid: 57, room: 'Living room' },
  { name: 'Bed lamp', uiid: 42, room: 'Bedroom' },
  { name: 'Kitchen ceiling', uiid: 52, room: 'Kitchen' },
  {
    name: 'Attic lamp',
    uiid: 7009,
    room: 'Hall',
    deviceid: '10009a7009',
    params: { parentid: hubId, slowlyLit: 1500, slowlyDimmed: 1001 },
  },
]

const showroomHubId = '10009a0196'
/** A lamp that belongs to the showroom's Zigbee hub. */
const planZigbeeLamp = (name: string, uiid: number, params: Params = {}): ThingPlan => ({
  name,
  uiid,
  room: 'Zigbee',
  params: { parentid: showroomHubId, ...params },
})
const galleryLamps = ['Gallery left', 'Gallery right']

/** Lamps for the home "Showroom": the remaining types, and states that are hard to bring about. */
const showroom = {
  things: [
    { name: 'Color bulb', uiid: 22, room: 'Bulbs' },
    { name: 'Color bulb, new', uiid: 22, room: 'Bulbs', params: { zyx_mode: undefined } },
    { name: 'Small lamp', uiid: 16, room: 'Bulbs' },
    { name: 'Dimmer', uiid: 36, room: 'Bulbs' },
    { name: 'Desk lamp, two whites', uiid: 51, room: 'Bulbs' },
    { name: 'Ceiling, three whites', uiid: 45, room: 'Bulbs' },
    { name: 'Network lamp', uiid: 103, room: 'Bulbs' },
    { name: 'Network lamp, away', uiid: 103, room: 'Bulbs', online: false },
    { name: 'Showroom hub', uiid: 96, room: 'Zigbee', deviceid: showroomHubId },
    planZigbeeLamp('Zigbee lamp', 1257),
    planZigbeeLamp('Zigbee lamp, too cold', 1258, { colorTemp: 150 }),
    planZigbeeLamp('Zigbee colors', 3258),
    planZigbeeLamp('Zigbee whites', 7008),
    ...galleryLamps.map((name) => planZigbeeLamp(name, 7009)),
  ] satisfies ThingPlan[],
  groups: [{ name: 'Gallery', room: 'Zigbee', members: galleryLamps, params: zigbeeLight }],
}

/** Bulbs, lamps and Zigbee lights. */
const file: DeviceFile = { behaviours, things, showroom }
export default file
