import { LogUtil } from '../log/LogUtil'

/** `luanchState` after the launch; before it is 0. */
const finished = 2

/** Runs the launch of the app, and lets other code wait until the stores are loaded. */
export const AppLauncher = {
  luanchState: 0,
  pendingLanchCallback: [] as (() => void)[],

  /** Runs the launch once. All that waits for it goes on even if it fails. */
  async startLaunch(steps: () => Promise<void>): Promise<void> {
    try {
      await steps()
    } catch (error) {
      LogUtil.error(`AppLauncher launch failed: ${(error as Error)?.message}`)
    }
    await AppLauncher.doFinishLauch()
  },

  /** Ends the launch, and lets all code go on that waits for it. */
  async doFinishLauch(): Promise<void> {
    AppLauncher.luanchState = finished
    for (const release of AppLauncher.pendingLanchCallback.splice(0)) release()
    LogUtil.info('AppLauncher doFinishLauch')
  },

  hasFinished: (): boolean => AppLauncher.luanchState === finished,
  /** Resolves when the launch has finished. */
  waitForLauch(): Promise<void> {
    const waits = !AppLauncher.hasFinished()
    LogUtil.info(`AppLauncher waitForLauch ${waits}`)
    return waits ? new Promise((release) => AppLauncher.pendingLanchCallback.push(release)) : Promise.resolve()
  },
}
