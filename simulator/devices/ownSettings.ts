import type { DeviceFile } from '../createWorld'
import { controlJoining } from './hubs'

const channels: [channel: number, quality: number][] = [
  [11, 34],
  [15, 82],
  [20, 58],
  [25, 91],
]
/** The Zigbee channel that a hub uses, and how good each channel is, in percent. */
const radio = {
  zigbeeChannel: 11,
  zigbeeChannels: channels.map(([channel, quality]) => ({ channel, quality })),
}

const room = 'Settings'
/** Simulated devices with settings that few have, such as a PIN. */
const ownSettings: DeviceFile = {
  behaviours: [{ uiid: 96, params: radio, update: controlJoining }],
  /** Devices for the demo account's home "Showroom". */
  showroom: {
    things: [
      { name: 'Socket with a PIN', uiid: 1, room, params: { controlType: 'none' } },
      { name: 'Camera with buttons', uiid: 224, room },
      { name: 'Fan with Wi-Fi', uiid: 34, room, params: { ssid: 'Next door' } },
    ],
  },
}

export default ownSettings
