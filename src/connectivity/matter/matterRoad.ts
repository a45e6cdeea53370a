/*
 * Sends a command straight to a device's Matter clusters and reports how it ended.
 * `parseMatterParams` turns the params into either one cluster call or a handler of its own. Both
 * ways end in `finish`, so a failure comes back as a result with an error.
 */
import type { Result } from '../../core/result'
import type { Params } from '../device'
import type { Road } from '../operator/road'
import { MatterError } from '../socket/wsErrors'
import { getProtocol } from './attributes'
import { controlMatter, isSubsMatter, logMatter } from './MatterControlManager'

type ClusterCommand = Omit<Parameters<typeof controlMatter>[0], 'nodeId'>
/** Some commands are more than one call: they answer the params that hold afterwards. */
type ParsedCommand = ClusterCommand & { customMatterHandler?: () => Promise<Params> }

/** Straight to the device's clusters. */
export const matterRoad: Road = {
  sign: 'matter',
  condition: isSubsMatter,
  async send({ thing, params: sent, customHandler, update }) {
    // A custom handler replaces these, so `finish` has to read them when it runs.
    let params = sent
    const finish = (outcome: Result): Result => {
      const result = { ...outcome, ...params }
      // A custom handler takes over entirely: the record isn't updated, even on success.
      if (customHandler) customHandler(result)
      else if (outcome.error === 0) update(thing, params)
      return result
    }
    try {
      const { customMatterHandler, ...command } = thing.protocol['parseMatterParams'](sent) as ParsedCommand
      if (customMatterHandler) params = await customMatterHandler()
      else await controlMatter({ nodeId: getProtocol(thing).matterNodeId!, ...command })
    } catch (error) {
      logMatter('road', thing.deviceid, error)
      return finish(MatterError.DEFAULT_CATCH_ERROR)
    }
    return finish(MatterError.MATTER_CTL_SUCCESS)
  },
}
