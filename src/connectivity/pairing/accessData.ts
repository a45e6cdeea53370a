import { pairingSettings } from '../../core/config/pairing'
import type { FactoryInfo } from './PairHttpUtil'
import type { DeviceIdentity } from './deviceRequests'
import type { PairInfo } from './PairTask'
import { PairUtils } from './PairUtils'

/** What the app needs to send requests to a device on the device's own network. */
export interface AccessData {
  deviceIp: string
  deviceSsidPwd: string
  /** 0: older devices, unencrypted; 1: newer ones, encrypted with the device's own key. */
  pairMode: number
  secretKey?: string
  iv?: string
}

/** The access to an older device. */
const oldDevice = (): AccessData => ({
  deviceIp: '10.10.7.1',
  deviceSsidPwd: pairingSettings.hotspotPassword,
  pairMode: PairUtils.PAIR_MODE_AP,
})
/** The access to a device of which the cloud has no factory record. */
export const getDefaultAccess = oldDevice

/** The access to a device, by its factory record. */
export function getAccessData({ pairMode, secretKey }: NonNullable<FactoryInfo['data']> = {}): AccessData {
  const isSoft = PairUtils.getApPairMode(pairMode) === PairUtils.PAIR_MODE_SOFT_AP
  const access = isSoft
    ? { deviceIp: '192.168.1.1', deviceSsidPwd: '', pairMode: 1, iv: pairingSettings.softApVector }
    : oldDevice()
  return { ...access, ...(secretKey && { secretKey }) }
}

/**
 * Reads the device's id and key from its answer, and deciphers them if need be. Undefined if one is missing. `known`: the id
 * to use if the answer has none.
 */
export function readDeviceReply(
  reply: DeviceIdentity | false | undefined,
  { secretKey, iv }: PairInfo,
  known?: { deviceid: string },
): (DeviceIdentity & { deviceid: string; apikey: string }) | undefined {
  if (!reply) return undefined
  let identity = reply
  if (reply.data && secretKey)
    try {
      identity = JSON.parse(PairUtils.decryptionData({ iv, key: secretKey, data: reply.data })) as DeviceIdentity
    } catch {
      return undefined
    }
  identity = { ...known, ...identity }
  return identity.deviceid && identity.apikey ? (identity as ReturnType<typeof readDeviceReply>) : undefined
}
