import { CommonUtils } from '../../../core/util/CommonUtils'

const usual = 10_000

/** Returns the answer of a camera's module. Throws if it fails or doesn't come in time. */
export const cameraRead = <T>(ask: () => Promise<T>, longest = usual): Promise<T> =>
  CommonUtils.timeoutCall(ask, longest) as Promise<T>

const refused = 'refused'
/** The same for changes. Throws if the code isn't 0, which is a refusal. */
export async function cameraWrite(ask: () => Promise<unknown>, longest = usual): Promise<void> {
  const answer = await cameraRead(ask, longest)
  const code = typeof answer === 'string' || typeof answer === 'number' ? Number(answer) : 0
  if (code !== 0) throw Object.assign(new Error(refused), { code })
}

/** Writes once. Without an answer `isDone` asks the camera whether it has accepted all the same. */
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
