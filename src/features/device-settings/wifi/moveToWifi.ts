import { when } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { sendSecret } from '../sendSecret'

/** A device that changes its network at once can't answer: no answer counts as accepted. */
const { ERROR_TIMOUT, ERROR_MDNS_UNREADABLE, BLE_ERROR_COMMOD_TIME_OUT } = WsErrors
const mayHaveHeard = [0, ERROR_TIMOUT.error, ERROR_MDNS_UNREADABLE.error, BLE_ERROR_COMMOD_TIME_OUT.error]
const patience = 60_000

/** The Wi-Fi that the device says it is on. */
export const getNetwork = (thing: Thing): string => thing.params['ssid'] ?? ''

/** Whether the phone can reach it only over Bluetooth. */
export const isOnlyNear = ({ bleControl, online, mdns }: Thing): boolean => bleControl && !online && !mdns

/**
 * "moved" once the device says that it is on the network; "late" when it hasn't said so within a minute. "told" for another
 * password of the network that it is on already: whether that is right, the device doesn't say. Else why it wasn't told.
 */
export async function moveToWifi(
  thing: Thing,
  network: { ssid: string; password: string },
): Promise<'moved' | 'late' | 'told' | Result> {
  const isThere = () => getNetwork(toCurrent(thing)) === network.ssid
  const wasThere = isThere()
  const arrival = when(isThere, { timeout: patience })
  const outcome = arrival.then(
    () => 'moved' as const,
    () => 'late' as const,
  )
  const result = await sendSecret(thing, network, mdnsPath.LAN_SWITCH_WIFI)
  if (mayHaveHeard.includes(result.error)) return wasThere ? 'told' : outcome
  arrival.cancel()
  return result
}
