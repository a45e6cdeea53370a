import { CommonUtils } from '../../../core/util/CommonUtils'

const usual = 10_000

/** The answer of a camera's module. Fails with it, and when there is none in time. */
export const cameraRead = <T>(ask: () => Promise<T>, longest = usual): Promise<T> =>
  CommonUtils.timeoutCall(ask, longest) as Promise<T>

const refused = 'refused'
/** The same for what is set: a code other than 0 is a refusal. */
export async function cameraWrite(ask: () => Promise<unknown>, longest = usual): Promise<void> {
  const answer = await cameraRead(ask, longest)
  const code = typeof answer === 'string' || typeof answer === 'number' ? Number(answer) : 0
  if (code !== 0) throw Object.assign(new Error(refused), { code })
}

/** A write without an answer may have been done all the same: `isDone` asks the camera. A refusal is an answer. */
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
