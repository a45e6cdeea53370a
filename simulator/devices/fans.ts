import type { DeviceFile } from '../createWorld'
import type { ThingPlan } from '../world/types'
import type { Behaviour } from '../world/World'

// Fans that report their state, and fans that only take the keys of a remote.

const channel = (outlet: number, isOn: boolean) => ({ outlet, switch: isOn ? 'on' : 'off' })
const behaviours: Behaviour[] = [
  // Standing fan
  { uiid: 17, params: { fan: 'on', speed: 'middle', mode: 'normal', shake: 'on' } },
  {
    uiid: 34, // fan with a light
    params: {
      switches: [channel(0, true), channel(1, true), channel(2, true), channel(3, false)],
      configure: [
        { startup: 'off', outlet: 0 },
        { startup: 'stay', outlet: 1 },
      ],
    },
  },
  {
    uiid: 220, // fan with a light; its params begin with "f" for the fan and "l" for the light
    params: {
      speedRange: '3',
      fSwitch: true,
      lSwitch: false,
      speed: '2',
      mode: 'manual',
      fStartup: 'off',
      lStartup: 'stay',
    },
  },
  // Fans that only receive commands
  ...[152, 169, 189].map((uiid): Behaviour => ({ uiid, isSilent: true })),
]

const room = 'Fans'
/** Fans for the demo account's home "Workbench". */
const workbench: ThingPlan[] = [
  { name: 'Standing fan', uiid: 17, isSupportGroup: false, room },
  { name: 'Fan light', uiid: 34, room },
  { name: 'Breeze fan', uiid: 220, isSupportGroup: false, room },
  { name: 'Remote fan', uiid: 152, online: false, isSupportGroup: false, room, params: { addr: '0A1B2C3D' } },
  { name: 'Small remote fan', uiid: 169, online: false, isSupportGroup: false, room, params: { addr: '0a1b2c3e' } },
]

const file: DeviceFile = {
  workbench: { things: workbench },
  behaviours,
  things: [
    {
      name: 'Bedroom fan',
      uiid: 189,
      room: 'Bedroom',
      online: false,
      isSupportGroup: false,
      params: { addr: '0a1b2c40' },
      tags: {
        functionCheckOrNot: {
          mainSwitch: true,
          fanSwitch: true,
          lightSwitch: true,
          speed: 2,
          lightEffect: 'warm_light',
        },
      },
    },
  ],
}

export default file
