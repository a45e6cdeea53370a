import { LogUtil } from '../../core/log/LogUtil'

/** Calls a statistics service. A failure, as on a phone without the service, is only logged. */
export async function fire(name: string, call: () => unknown): Promise<void> {
  try {
    await call()
  } catch (error) {
    LogUtil.info(`statistics ${name}: ${(error as Error)?.message}`)
  }
}
