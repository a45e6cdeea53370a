import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { CustomCameraModule } from '../../../native/cameras'

/** So long at most a camera that doesn't answer holds up the picture of the next one. */
const longest = 3000
/** Cameras that were told to play and haven't answered yet. */
const coming = new Map<Promise<unknown>, string>()

/**
 * Lets a camera play. One that begins when nobody wants it any more is stopped once more, as the stop before has passed it
 * by; the next camera waits for that, since photos and turns go to whichever plays.
 */
export async function beginPlay(did: string, play: () => Promise<unknown>, isWanted: () => boolean): Promise<void> {
  const others = [...coming].flatMap(([work, other]) => (other === did ? [] : [work]))
  if (others.length) await Promise.all(others)
  if (!isWanted()) return
  const ending = end(did, play, isWanted)
  const work = Promise.race([ending, CommonUtils.sleep(longest)])
  coming.set(work, did)
  void work.finally(() => coming.delete(work))
}

async function end(did: string, play: () => Promise<unknown>, isWanted: () => boolean): Promise<void> {
  try {
    await play()
  } catch (error) {
    LogUtil.info('beginPlay ', nameFailure(error)) // the wait for the picture tells it
  }
  if (isWanted()) return
  try {
    await CustomCameraModule.stopPlay(did)
  } catch (error) {
    LogUtil.warn('beginPlay ', 'not stopped ', nameFailure(error))
  }
}
