import { giveWord } from '../../../connectivity/operator/lastWord'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { getRoad, isUnheard, LAN as localNetwork, WebSocket } from '../../../connectivity/operator/road'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'

/** What was asked is no state of the hub's. */
const customHandler = () => undefined

/**
 * Something that a hub does with one of its channels. On the local network the path says what; through the cloud, which
 * takes over when the hub isn't heard there, it has to be said in words. `about`: of what stands for the same, such as the
 * keys of one gate, only the last press goes out.
 */
export const askHub = (thing: Thing, rfChl: number, path: string, cmd: string, about: string): Promise<Result> =>
  giveWord(thing, { rfChl }, { about }, async (press) => {
    const near = getRoad(localNetwork)
    if (near?.condition(thing, path)) {
      const result = await OperatorUtils.sendBy(near, thing, { rfChl }, { LAN: path, customHandler, press })
      if (!isUnheard(result)) return result
    }
    if (!press.rest) return WsErrors.ERROR_REPLACED
    return OperatorUtils.sendBy(getRoad(WebSocket)!, thing, { cmd, rfChl }, { customHandler, press })
  })
