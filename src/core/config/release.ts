import type { BluetoothSettings } from './bluetooth'
import { type ClientConfig, defaultRegion, type HostSet } from './connectivity'
import type { RhythmSettings } from './rhythm'

/** A list of all fields of `T`: the compiler reports a missing one. */
type Fields<T> = { [Name in keyof Required<T>]: true }
const client: Fields<Omit<ClientConfig, 'isTest'>> = {
  appid: true,
  segmentSecret: true,
  CMS_HOST: true,
  CMS_JSON: true,
  PROJECT_NAME: true,
}
const region: Fields<HostSet> = {
  v2: true,
  v1api: true,
  v1ota: true,
  c2c: true,
  dispatch: true,
  checkRegion: true,
  deviceDispatchDomain: true,
  deviceDispatchPort: true,
}
const bluetooth: Fields<BluetoothSettings> = {
  payloadVector: true,
  controlService: true,
  writeCharacteristic: true,
  notifyCharacteristic: true,
  advertisingPreamble: true,
  advertisingTable: true,
}
const rhythm: Fields<RhythmSettings> = { port: true, path: true, identifyPath: true }
/** The full names of a record's fields, such as "client.appid". */
const listPaths = (path: string, fields: object) => Object.keys(fields).map((name) => `${path}.${name}`)

type Settings = Record<string, any>
const isPin = (pin: unknown) => /^SHA256\/.{44}$/i.test(String(pin))

/**
 * What `build-settings.json` lacks for a release. Without these the app would look for its services on the phone itself,
 * sign with secrets that are public, and trust any key.
 */
export function findMissing(settings: Settings): string[] {
  const { certificatePins: pins, hosts } = settings
  const needed = [
    ...listPaths('client', client),
    // the default region is used before a sign-in, and for regions without hosts
    ...[...new Set([defaultRegion, ...Object.keys(hosts ?? {})])].flatMap((code) => listPaths(`hosts.${code}`, region)),
    ...listPaths('bluetooth', bluetooth),
    ...listPaths('rhythm', rhythm),
    ...listPaths('partnerHelp', { alexaHost: true, googleHost: true }),
    ...listPaths('infrared', { kitHost: true, password: true }),
    ...listPaths('pairing', { hotspotPassword: true, softApVector: true, cameraPassword: true, helpHost: true }),
    'shareHost',
    'matterLedger',
  ]
  const isMissing = (path: string) =>
    !path.split('.').reduce<Settings | undefined>((part, name) => part?.[name], settings)
  return [...needed.filter(isMissing), ...(pins?.length && pins.every(isPin) ? [] : ['certificatePins'])]
}
