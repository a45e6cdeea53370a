import { buildSettings } from './buildSettings'

/** Values that are fixed in the devices' firmware, and related addresses. A release build brings its own. */
interface PairingSettings {
  /** Password of the Wi-Fi network that an older device opens while it is set up. */
  hotspotPassword: string
  /** AES initialisation vector of what newer devices exchange with the phone. */
  softApVector: string
  /** Password of a camera that isn't in a home yet. */
  cameraPassword: string
  /** Address of the help pages about routers. */
  helpHost: string
  /** Host of the addresses printed on boxes, which lead to a page about the device. */
  introductionHost: string
}
const local: PairingSettings = {
  hotspotPassword: '90267135',
  softApVector: '8274619305718264',
  cameraPassword: '888',
  helpHost: typeof location === 'undefined' ? 'http://localhost/content' : `${location.origin}/content`,
  introductionHost: 'orvane.link',
}

export const pairingSettings: PairingSettings = {
  ...local,
  ...(buildSettings as { pairing?: Partial<PairingSettings> }).pairing,
}

/** The mDNS types and the name prefix by which new hubs are found on the local network. */
export const hubService = { types: ['_orvane-hub._tcp.local.'], prefix: 'Orvane_' }

/** The Wi-Fi network that a device opens is named with this prefix and the device's id. */
export const deviceHotspot = 'VELMO-'
/** Prefix of the networks that cameras open. */
export const HAP_WIFI = 'HAP-'

/** How many days the cloud's record of a device type is kept before it is read again. */
export const factoryInfoLifetime = 7
export const pairRequestTimeout = 60_000
/** Timeout for registering or naming a new device: short, so that the user can try again soon if there is no answer. */
export const registrationTimeout = 20_000

export const pairLog = {
  folder: 'pair_log',
  /** The log is written after this many entries, or after the interval. */
  entriesAtOnce: 20,
  writeInterval: 3000,
  bucket: 'orvane-app',
}
/** Pause between two uploads of the log. */
export const uploadPause = 1000

/** How often, and at most how many times, a page checks whether the phone is back on the home Wi-Fi. */
export const homeWifiPolls = { interval: 2000, maxPolls: 30 }
/** Pause after the phone has joined a Wi-Fi network, before it is used. */
export const wifiSettleTime = 1000
/** Up to this signal strength, in dBm, the user is asked before the network is used. */
export const weakSignal = -78
/** From this API level on, Android doesn't let an app join a hotspot by itself. */
export const androidQ = 29
