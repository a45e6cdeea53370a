import { LanCipher } from '../../connectivity/lan/LanCipher'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import type { Result } from '../../core/result'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'

interface DataReply extends Result {
  config?: Params
  /** On the local network the answer may be enciphered. */
  encrypt?: boolean
  iv?: string
  data?: string
}

/** The data in a device's answer, deciphered if needed. */
function readConfig({ config, encrypt, iv, data }: DataReply, key: string): Params | undefined {
  if (config || !encrypt || !iv || !data) return config
  return JSON.parse(LanCipher.decryptionData({ iv: LanCipher.decryptionBase64(iv), key, data })).config
}

/** Asks a device for data that it keeps. Fails with the reply when it gives none. */
export async function askThing(thing: Thing, params: Params, path?: string): Promise<Params> {
  const LAN = thing.mdns ? path : undefined
  // the last argument keeps the reply out of the thing's state, as the params only ask for data
  const reply: DataReply = await OperatorUtils.handle(thing, params, LAN, Boolean(LAN), () => undefined)
  const config = reply.error === 0 ? readConfig(reply, thing.devicekey) : undefined
  if (!config) throw reply
  return config
}
