import type { WifiEntry } from '../../../src/native/bluetooth'
import type { Params, SimThing } from '../../world/types'
import type { World } from '../../world/World'

/** The networks that a device finds. "Home" has two access points. */
const networks: readonly (WifiEntry & { password: string })[] = [
  { ssid: 'Home', bssid: '02:00:00:00:00:01', rssi: -50, connected: 0, password: 'sunflower' },
  { ssid: 'Next door', bssid: '02:00:00:00:00:02', rssi: -77, connected: 0, password: 'not-for-you' },
  { ssid: 'Home', bssid: '02:00:00:00:00:01', rssi: -61, connected: 0, password: 'sunflower' },
  { ssid: 'Attic', bssid: '02:00:00:00:00:03', rssi: -78, connected: 0, password: 'swallows' },
]
/** Lists the networks that a device finds, with `isFar` where the home's Wi-Fi doesn't reach. */
export const getVisibleNetworks = (isFar = false) => networks.filter(({ ssid }) => !isFar || ssid !== 'Home')
/** Lists the networks without their passwords, as a device reports them. */
export const describeNetworks = (): WifiEntry[] => networks.map(({ password: _, ...network }) => network)

const joiningTime = 1500
/** Moves a device to another Wi-Fi and reports it. With a wrong password it reports nothing. Returns undefined for other commands. */
export function moveToWifi(world: World, thing: SimThing, { ssid, password }: Params): { error: number } | undefined {
  if (ssid === undefined || password === undefined) return undefined
  if (thing.fault === 'refuse') return { error: 403 }
  const params = { ssid }
  const joinNetwork = () => {
    Object.assign(thing.itemData['params'], params)
    world.tell('local', { thing, params, userAgent: 'device' })
  }
  if (networks.some((one) => one.ssid === ssid && one.password === password))
    world.clock.after(joiningTime, joinNetwork)
  return { error: 0 }
}
