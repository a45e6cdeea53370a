import { when } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { sendSecret } from '../sendSecret'

/** A device that changes its network at once can't answer: no answer counts as accepted. */
const { ERROR_TIMOUT, ERROR_MDNS_UNREADABLE, BLE_ERROR_COMMOD_TIME_OUT } = WsErrors
const acceptedCodes = [0, ERROR_TIMOUT.error, ERROR_MDNS_UNREADABLE.error, BLE_ERROR_COMMOD_TIME_OUT.error]
const moveTimeout = 60_000

/** The Wi-Fi that the device is on, as it has reported. */
export const getNetwork = (thing: Thing): string => thing.params['ssid'] ?? ''

/** Whether the phone can reach the device only over Bluetooth. */
export const isOnlyNear = ({ bleControl, online, mdns }: Thing): boolean => bleControl && !online && !mdns

/**
 * Moves a device to another Wi-Fi. Returns "moved" once the device reports the network, and "late" if it hasn't within a
 * minute. "accepted" means that only the password has changed: the device doesn't report whether that is right. Otherwise
 * returns why the command failed.
 */
export async function moveToWifi(
  thing: Thing,
  network: { ssid: string; password: string },
): Promise<'moved' | 'late' | 'accepted' | Result> {
  const isThere = () => getNetwork(toCurrent(thing)) === network.ssid
  const wasThere = isThere()
  const arrival = when(isThere, { timeout: moveTimeout })
  const outcome = arrival.then(
    () => 'moved' as const,
    () => 'late' as const,
  )
  const result = await sendSecret(thing, network, mdnsPath.LAN_SWITCH_WIFI)
  if (acceptedCodes.includes(result.error)) return wasThere ? 'accepted' : outcome
  arrival.cancel()
  return result
}
