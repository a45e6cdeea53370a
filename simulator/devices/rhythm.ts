import type { DeviceFile } from '../createWorld'

const room = 'Light show'

/** Lamps that play to music: one at hand, one that only the cloud reaches, one that is off the network. */
const file: DeviceFile = {
  things: [{ name: 'Sofa light', uiid: 136, room: 'Living room' }],
  showroom: {
    things: [
      { name: 'Dance floor', uiid: 136, room },
      { name: 'Dance floor, upstairs', uiid: 136, room },
      { name: 'Dance floor, unplugged', uiid: 136, room, online: false },
    ],
  },
}
export default file
