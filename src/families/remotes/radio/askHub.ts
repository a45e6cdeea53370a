import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { getRoad, isUnheard, LAN as localNetwork } from '../../../connectivity/operator/road'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'

/** What was asked is no state of the hub's. */
const customHandler = () => undefined

/**
 * Something that a hub does with one of its channels. On the local network the path says what; through the cloud, which
 * takes over when the hub isn't heard there, it has to be said in words.
 */
export async function askHub(thing: Thing, rfChl: number, path: string, cmd: string): Promise<Result> {
  const near = getRoad(localNetwork)
  if (near?.condition(thing, path)) {
    const result = await OperatorUtils.sendBy(near, thing, { rfChl }, { LAN: path, customHandler })
    if (!isUnheard(result)) return result
  }
  return OperatorUtils.handleWsDeviceOperator(thing, { cmd, rfChl }, customHandler)
}
