import { CommonUtils } from '../../../core/util/CommonUtils'

const defaultTimeout = 10_000

/** Calls the phone's camera module and returns the answer. Throws if none comes in time. */
export const cameraRead = <T>(ask: () => Promise<T>, timeout = defaultTimeout): Promise<T> =>
  CommonUtils.timeoutCall(ask, timeout) as Promise<T>

const refused = 'refused'
/** Calls the phone's camera module to change something. Throws also if the answer isn't 0, which is a refusal. */
export async function cameraWrite(ask: () => Promise<unknown>, timeout = defaultTimeout): Promise<void> {
  const answer = await cameraRead(ask, timeout)
  const code = typeof answer === 'string' || typeof answer === 'number' ? Number(answer) : 0
  if (code !== 0) throw Object.assign(new Error(refused), { code })
}

/** Writes once. If no answer comes, `isDone` checks whether the camera has made the change all the same. */
export async function writeSurely(
  write: () => Promise<unknown>,
  isDone: (error: unknown) => Promise<boolean>,
): Promise<void> {
  try {
    await write()
  } catch (error) {
    if ((error as Error | undefined)?.message === refused || !(await isDone(error).catch(() => false))) throw error
  }
}
