import { buildSettings } from './buildSettings'

/** Addresses of the cloud in one region. Paths are appended to them directly. */
export interface HostSet {
  /** The second API version. */
  v2: string
  /** The first API version. */
  v1api: string
  /** Uploads of logs. */
  v1ota: string
  /** Links with other clouds, such as Alexa's. */
  c2c: string
  /** Names the server for the WebSocket. */
  dispatch: string
  checkRegion: string
  /** Host name without scheme, handed to devices as their server. */
  deviceDispatchDomain: string
  deviceDispatchPort: string
}

export interface ClientConfig {
  appid: string
  isTest: boolean
  /** Selects the signing secret of requests that are sent before sign-in. */
  segmentSecret: string
  /** Base address of the content service. */
  CMS_HOST: string
  /** Base address of the content service's files. */
  CMS_JSON: string
  /** The name under which the content service has this app's contents. */
  PROJECT_NAME: string
}

/** Settings that only a release build has. */
interface ConnectivitySettings {
  client: ClientConfig
  hosts: Record<string, HostSet>
  /** Digests of the cloud's public keys, each "SHA256/" and 44 characters. */
  certificatePins: [string, string]
  scrambleAlphabet: string
}
const settings = buildSettings as Partial<ConnectivitySettings>

/** Address of the server from which the browser has loaded the app. */
const page = typeof location === 'undefined' ? new URL('http://localhost') : new URL(location.origin)

const localClient: ClientConfig = {
  appid: 'orvane-local',
  isTest: true,
  segmentSecret: 'orvane-local', // guards nothing: its cloud is simulated
  CMS_HOST: `${page.origin}/content`,
  CMS_JSON: `${page.origin}/content/json`,
  PROJECT_NAME: 'orvane',
}

/** The local build sends its requests to the server of its own page. */
function getLocalHosts(region: string): HostSet {
  const base = `${page.origin}/region/${region}`
  return {
    v2: base,
    v1api: base,
    v1ota: base,
    c2c: base,
    dispatch: base,
    checkRegion: base,
    deviceDispatchDomain: page.hostname,
    deviceDispatchPort: page.port || (page.protocol === 'https:' ? '443' : '80'),
  }
}

export const defaultRegion = 'eu'

/** The app's id at the cloud, and the addresses of the content service. */
export const getThirdPartConfig = (): ClientConfig => settings.client ?? localClient

/** The cloud's addresses in a region. */
export function getHostConfig(region: string): HostSet {
  const code = region || defaultRegion
  if (!settings.hosts) return getLocalHosts(code)
  return settings.hosts[code] ?? settings.hosts[defaultRegion]!
}

const loopback = ['localhost', '127.0.0.1', '[::1]']

/** The WebSocket's scheme: unencrypted only for the simulated cloud on this machine. */
export const getSocketScheme = (host: string): 'ws' | 'wss' =>
  !settings.hosts && page.protocol === 'http:' && loopback.includes(host) ? 'ws' : 'wss'

/** Digests of the cloud's public keys: connections to a server with other keys are refused. */
export const certificatePins = settings.certificatePins ?? ['', '']
/** The alphabet of scrambled texts, which consist of the positions of their characters in it. */
export const scrambleAlphabet =
  settings.scrambleAlphabet ?? 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789!@#$%^&*-_'

/** App ids with which the home-screen widgets call the cloud. No widget uses `first`. */
export const widgetAppIds = { first: 'Qa7ZkT2wLm9VxR4cNe8HbP3sJd6GfY1u', widget: 'Hn5KpW8rTz2BcX7qLm4VaS9dEf3GyJ6o' }
/** App ids of the Apple Watch app and of the iPhone's today widget, which has another one in test builds. */
export const companionAppIds = {
  watch: 'CLBDcUXGR2Q7E6RR42S0wg5Su7fWqrFU',
  todayWidget: getThirdPartConfig().isTest ? '3QwMQFrAbyIKRD7Rmim4jtF9Mk1DbtNT' : 'dedrumdf0AhZtxHRhP8DssKQn2pyOSTa',
}

export const requestTimeout = 30_000
/** How long a request that only reads waits for an answer before it is sent a second time. */
export const readRetryAfter = 4000
/** How long a request that changes something waits for an answer before the app checks whether it has arrived. */
export const writeTimeout = 5000
/** How long a press waits for what the cloud knows before its command goes out, as the device may be reached without the cloud. */
export const pressTimeout = 2000
/** Timeout of commands that the cloud passes on to a device. */
export const commandTimeout = 6000
/** How long the renewal of tokens may hold up the start of the app. */
export const tokenRequestTimeout = 10_000
/** An offline request fails after this pause, so that a loading overlay doesn't just flash. */
export const offlineDelay = 50

export const oneDay = 86_400_000
