import type { Result } from '../../core/result'
import { isTimeout } from '../../core/util/CommonUtils'
import { isExpected } from '../../core/util/isExpected'
import type { Device, Params } from '../device'
import type { Press } from '../operator/presses'
import type { Transport } from '../operator/transport'
import { MatterError, WsErrors } from '../socket/wsErrors'
import { controlMatter, isReliable, isSubsMatter, logMatter } from './MatterControlManager'

type ClusterCommand = Omit<Parameters<typeof controlMatter>[0], 'nodeId'>
/** `customMatterHandler` is for commands that need several calls. It resolves with the device's new params. */
type ParsedCommand = ClusterCommand & { customMatterHandler?: () => Promise<Params> }

/** Sends one part of a command. Resolves with the device's new params. */
async function callNode(thing: Device, params: Params): Promise<Params> {
  const { customMatterHandler, ...command } = thing.protocol.parseMatterParams!(params) as ParsedCommand
  if (customMatterHandler) return customMatterHandler()
  await controlMatter({ nodeId: thing.protocol.matterNodeId!, ...command })
  return params
}

/** Whether the user has set one of these params anew since this press, or turned the light off. */
const isOutdated = (press: Press, params: Params): boolean =>
  press.findNewer('switch') === 'off' || Object.keys(params).some((key) => press.findNewer(key) !== undefined)

/** Sends commands directly to Matter devices. A command may need several calls; if one fails, the earlier ones stay done. */
export const matterTransport: Transport = {
  sign: 'matter',
  condition: (thing) => isSubsMatter(thing) && isReliable(thing),
  async send({ thing, params: sent, customHandler, update, press }) {
    const done: Params = {}
    const finish = (outcome: Result): Result => {
      const result = { ...outcome, ...done }
      if (customHandler) customHandler(result)
      else if (Object.keys(done).length) update(thing, done)
      return result
    }
    let answer: Result = MatterError.MATTER_CTL_SUCCESS
    try {
      const parts = thing.protocol.splitMatterParams?.(sent) ?? [sent]
      for (const params of parts) {
        if (press && !isExpected(press.since)) return finish(WsErrors.ERROR_TIMOUT)
        if (press?.newer) {
          answer = WsErrors.ERROR_REPLACED
          if (isOutdated(press, params)) continue // a colour stays wanted if only the brightness has been set anew
        }
        Object.assign(done, await callNode(thing, params))
      }
    } catch (error) {
      logMatter('transport', thing.deviceid, error)
      return finish(isTimeout(error) ? WsErrors.ERROR_TIMOUT : MatterError.DEFAULT_CATCH_ERROR)
    }
    return finish(answer)
  },
}
