import type { DeviceFile } from '../createWorld'
import type { Params, ThingPlan } from '../world/types'
import type { Behaviour, HeardCall } from '../world/World'
import { withRemotes } from './remotes'
import { turnSwitches } from './switches'

/** A white light and its scenes. `br` is the brightness, `ct` the colour temperature. */
const whites: Params = {
  white: { br: 60, ct: 70 },
  bright: { br: 100, ct: 100 },
  read: { br: 50, ct: 0 },
  computer: { br: 20, ct: 100 },
  nightLight: { br: 5, ct: 0 },
  remoteCtrlList: [],
  lightScenes: [],
}
const dimmer: Params = { switch: 'on', ltype: 'white', ...whites }
/** A light with colours and a party scene, whose colours change in the way `tf` and at the speed `sp`. */
const colors: Params = {
  ...dimmer,
  ltype: 'color',
  color: { r: 255, g: 120, b: 60, br: 80 },
  partyRGB: { br: 60, tf: 3, sp: 60, rgb: [[255, 0, 0], [0, 255, 255], [255, 255, 0], [0, 255, 0]] }, // prettier-ignore
}

/** Carries out a command in an advertisement, which these lights take without a connection. */
function obeyAdvertisement({ command, params: [kind, br, ct, r, g, b] }: HeardCall, own: Params): Params {
  if (command === 17) return { switch: own['switch'] === 'off' ? 'on' : 'off' }
  return kind === 2 ? { ltype: 'white', white: { br, ct } } : { ltype: 'color', color: { r, g, b, br } }
}

const behaviours: Behaviour[] = [
  { uiid: 135, params: dimmer, hear: obeyAdvertisement, update: withRemotes() },
  { uiid: 136, params: colors, hear: obeyAdvertisement, update: withRemotes() },
  { uiid: 145, params: {} }, // Hue lamp, whose state only its bridge knows
  {
    uiid: 104, // bulb that plays to music
    params: { switch: 'on', ltype: 'color', white: whites['white'], color: colors['color'] },
    hear: obeyAdvertisement,
    update: turnSwitches,
  },
]

const room = 'Partner lights'
const pair = ['Alcove left', 'Alcove right']
/** A light without a connection, which only receives the phone's advertisements. */
const planOfflineLight = (name: string, uiid: number, addr: string): ThingPlan => ({
  name,
  uiid,
  room,
  online: false,
  params: { addr },
})

/** The params of a lamp behind a bridge: its bridge, the user's name there, and its own id. */
export const behindBridge = (bridge: string, lamp: number): Params => ({
  bridgeId: `ECB5FAFFFE${bridge}`,
  userName: `simulated-user-of-${bridge}`,
  uniqueId: `00:17:88:01:0${lamp}:AB:CD:EF-0B`,
})

/** Lights and dimmers that also take Bluetooth advertisements, or sit behind another maker's bridge. */
const file: DeviceFile = {
  behaviours,
  things: [
    { name: 'Hall dimmer', uiid: 135, room: 'Hall', deviceid: '10009a0135', params: { addr: '1B2C3D4E' } },
    { name: 'Reading corner', uiid: 145, room: 'Living room', params: behindBridge('1A2B3C', 1) },
    { name: 'Living room dimmer', uiid: 136, room: 'Living room', params: { addr: '1B2C3D4F' } },
  ],
  showroom: {
    things: [
      planOfflineLight('Dimmer, called out to', 135, '5A6B7C01'),
      planOfflineLight('Colors, called out to', 136, '5A6B7C02'),
      { name: 'Music bulb', uiid: 104, room },
      planOfflineLight('Music bulb, called out to', 104, '5A6B7C03'),
      ...pair.map((name) => ({ name, uiid: 136, room })),
      { name: 'Behind the second bridge', uiid: 145, room, params: behindBridge('4D5E6F', 2) },
      {
        name: 'Matter, x and y',
        uiid: 30001,
        room,
        params: {
          matterNodeId: '30001002',
          endpointList: [{ endpointValue: 1, deviceType: ['269'], serverClusterList: [6, 8, 29, 768] }],
          switch: 'on',
          currentLevel: 150,
          currentX: 26000,
          currentY: 22000,
          colorMode: 1,
        },
      },
    ],
    groups: [{ name: 'Alcove', room, members: pair, params: colors }],
  },
}
export default file
