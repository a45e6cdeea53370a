import { createRandomText, createSequence } from '../../core/util/identifiers'
import { LanCipher } from './LanCipher'

interface Addressee {
  deviceid: string
  devicekey: string
}
/** The body of a command on the local network. The device expects the fields in this order. */
interface DeviceBody {
  sequence: string
  deviceid: string
  /** The `apikey` of the user who sends the command. */
  selfApikey: string
  /** Base64. Needed in unencrypted bodies, too. */
  iv: string
  encrypt: boolean
  /** Undefined if the params couldn't be encrypted. Then nothing may be sent. */
  data?: string
}

/** Whether a device's record asks for enciphered bodies. */
export const isEncrypted = (value: unknown): boolean => [1, '1', true, 'true'].includes(value as string)

/** Builds the body of a command to a device on the local network. */
export function crateMdnsDeviceParams(
  selfApikey: string,
  encrypt: unknown,
  { deviceid, devicekey }: Addressee,
  params: object,
): DeviceBody {
  const vector = createRandomText()
  const text = JSON.stringify(params)
  const isSecret = isEncrypted(encrypt)
  return {
    sequence: createSequence(),
    deviceid,
    selfApikey,
    iv: LanCipher.encryptionBase64(vector),
    encrypt: isSecret,
    data: isSecret ? LanCipher.encryptionData({ iv: vector, key: devicekey, data: text }) : text,
  }
}
