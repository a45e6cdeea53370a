import { buildSettings } from './buildSettings'

/** What the makers of the devices have fixed; a release build brings its own. */
interface PairingSettings {
  /** Of the network that an old device opens. */
  hotspotPassword: string
  /** Vector of what newer devices exchange with the phone. */
  softApVector: string
  /** Opens a camera that isn't in a home yet. */
  cameraPassword: string
  /** Where the router's help pages lie. */
  helpHost: string
  /** Printed on boxes: it leads to the page that introduces a device. */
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

/** How a hub that isn't in a home yet is found on the local network, and what its name begins with. */
export const hubService = { types: ['_orvane-hub._tcp.local.'], prefix: 'Orvane_' }

/** Begins the name of the network that a device opens; its id follows. */
export const deviceHotspot = 'VELMO-'
/** The same for a camera. */
export const HAP_WIFI = 'HAP-'

/** So many days the cloud's record of a device type is used before it is read again. */
export const factoryInfoLifetime = 7
export const pairRequestTimeout = 60_000
/** For registering a new device: short, so that a request without an answer can be sent again while the user waits. */
export const registrationTimeout = 20_000

export const pairLog = {
  folder: 'pair_log',
  /** Entries, and milliseconds, after which the log is written. */
  entriesAtOnce: 20,
  writeInterval: 3000,
  bucket: 'orvane-app',
}
/** Between two uploads. */
export const uploadPause = 1000

/** How long a page waits for the phone to be back on the home Wi-Fi. */
export const homeWifiPolls = { interval: 2000, most: 30 }
/** Networks need a moment after the phone has joined them. */
export const wifiSettleTime = 1000
/** From this signal on, in dBm, the user is asked first. */
export const weakSignal = -78
/** Android lets no app join a hotspot by itself from this API level on. */
export const androidQ = 29
