import { nameFailure } from '../errors/nameFailure'
import { LogUtil } from '../log/LogUtil'

/**
 * Does work that may fail without harm: a failure is logged, and the result is undefined. With `maxWait`, in ms, the caller
 * waits no longer than that, though the work goes on.
 */
export async function attempt<T>(name: string, work: () => T | Promise<T>, maxWait?: number): Promise<T | undefined> {
  const done = (async () => work())().catch((failure: unknown) => {
    LogUtil.warn(`${name} failed: ${nameFailure(failure)}`)
    return undefined
  })
  if (maxWait === undefined) return done
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<undefined>((give) => {
    timer = setTimeout(() => {
      LogUtil.warn(`${name} takes longer than ${maxWait} ms`)
      give(undefined)
    }, maxWait)
  })
  return Promise.race([done, late]).finally(() => clearTimeout(timer))
}
