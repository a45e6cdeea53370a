import { certificatesKey } from '../../core/config/lan'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { type DeviceAnswer, type DeviceRequest, requestDevice } from '../../native/lan'

/** The remembered certificates, by the device that has shown them. */
type Pins = Record<string, string>

/** Whether an address can only be one of the local network. */
export const isPrivate = (address: string): boolean =>
  /^(10\.\d+|192\.168|172\.(1[6-9]|2\d|3[01])|169\.254)\.\d+\.\d+$/.test(address)

/**
 * Sends an HTTPS request to a device on the local network. Such devices have made their certificates themselves: the first
 * one that `peer` shows is remembered, and no other is accepted later.
 */
export async function requestSecurely(request: DeviceRequest, peer: string = request.address): Promise<DeviceAnswer> {
  if (!isPrivate(request.address)) throw new Error('not an address of the local network')
  const known = (await DataStorageUtils.get<Pins>(certificatesKey))?.[peer]
  const pinned: DeviceRequest = { ...request, secure: true, certificate: known }
  const answer = await requestDevice(pinned)
  const { certificate } = answer
  if (!certificate || (known && known !== certificate)) throw new Error('the peer is not the one it was')
  if (!known) await DataStorageUtils.update(certificatesKey, { [peer]: certificate })
  return answer
}

/** Accepts a new certificate from this device. Call it before the device is linked again, as it may have been reset. */
export const forgetCertificate = (peer: string): Promise<void> =>
  DataStorageUtils.change<Pins>(certificatesKey, (pins) => {
    const { [peer]: _gone, ...rest } = pins ?? {}
    return rest
  })
