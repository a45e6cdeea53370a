import { when } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { sendSecret } from '../sendSecret'

/** A device that changes over at once can't answer any more. */
const { ERROR_TIMOUT, ERROR_MDNS_UNREADABLE, BLE_ERROR_COMMOD_TIME_OUT } = WsErrors
const mayHaveHeard = [0, ERROR_TIMOUT.error, ERROR_MDNS_UNREADABLE.error, BLE_ERROR_COMMOD_TIME_OUT.error]
const patience = 60_000

/** The Wi-Fi that the device says it is on. */
export const getNetwork = (thing: Thing): string => thing.params['ssid'] ?? ''

/** The phone's Bluetooth is the only road to it: its own network isn't that of the phone. */
export const isOnlyNear = ({ bleControl, online, mdns }: Thing): boolean => bleControl && !online && !mdns

/** `moved` once the device itself says that it is there; `late` when it hasn't turned up. Else what came in the way. */
export async function moveToWifi(
  thing: Thing,
  network: { ssid: string; password: string },
): Promise<'moved' | 'late' | Result> {
  const find = () => toCurrent(thing)
  const isThere = getNetwork(thing) === network.ssid
  const setNetwork = (ssid: string) => isThere && find().updateParams({ ssid })
  setNetwork('') // the router has another password: what the device said before the change proves nothing
  const arrival = when(() => getNetwork(find()) === network.ssid, { timeout: patience })
  const outcome = arrival.then(
    () => 'moved' as const,
    () => {
      setNetwork(network.ssid)
      return 'late' as const
    },
  )
  const result = await sendSecret(thing, network, mdnsPath.LAN_SWITCH_WIFI)
  if (mayHaveHeard.includes(result.error)) return outcome
  arrival.cancel()
  return result
}
