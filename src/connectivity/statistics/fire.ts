import { LogUtil } from '../../core/log/LogUtil'

/** Reports how the app is used; a phone without the service, or a failing one, must not disturb the user. */
export async function fire(name: string, call: () => unknown): Promise<void> {
  try {
    await call()
  } catch (error) {
    LogUtil.info(`statistics ${name}: ${(error as Error)?.message}`)
  }
}
