import { loadCipher } from '../../core/util/crypto'

/** Fields about the device and the home Wi-Fi. Each step can add some. Contains secrets: never log it. */
export type PairInfo = Record<string, any>

/** The steps of one way to add a device, as methods. A step resolves with its result, or a falsy value if it fails. */
export class PairStepFactory {
  /** True once the task was stopped. Steps check it before each attempt. */
  end = false
  /** Makes one attempt; some factories wait until the phone is on the home Wi-Fi. */
  ask<T>(attempt: () => Promise<T | false>): Promise<T | false> {
    return attempt()
  }
  /** Called once when the task is stopped: ends what the steps have begun. */
  stopPairTask(_pairInfo?: PairInfo, ..._rest: unknown[]): void {
    this.end = true
  }
}
type Steps = Record<string, (pairInfo: PairInfo) => unknown>

/** Runs the steps that add a device. Callbacks wait while it is paused, and aren't called after it was stopped. */
export class PairTask {
  /** Time limit for adding a device, in seconds. */
  static readonly TOTAL_TIME = 300
  private pairInfo: PairInfo = {}
  private isStopped = false
  private pause?: { over: Promise<void>; end(): void }

  constructor(private readonly factory: PairStepFactory) {}

  /** Adds what is known about the device and the Wi-Fi, for the next steps. */
  savePairInfo(fields: PairInfo): void {
    Object.assign(this.pairInfo, fields)
  }
  getPairInfo(): PairInfo {
    return this.pairInfo
  }
  clearPairInfo(): void {
    this.pairInfo = {}
  }

  /** Waits while the task is paused. False if it was stopped. */
  private async waitWhilePaused(): Promise<boolean> {
    while (this.pause && !this.isStopped) await this.pause.over
    return !this.isStopped
  }

  /** Runs a step between the callbacks `before` and `after`. `begun` gets its promise at once, even during a pause. */
  async goStep(
    step: string,
    before?: () => unknown,
    after?: (result: any) => unknown,
    begun?: (answer: Promise<any>) => unknown,
  ): Promise<void> {
    if (!(await this.waitWhilePaused())) return
    await before?.()
    if (!(await this.waitWhilePaused())) return // `before` may have ended the run
    const work = async () => {
      await loadCipher() // most devices get secrets
      if (this.isStopped) return undefined // else a call or a search would begin and never end
      return (this.factory as unknown as Steps)[step]!(this.pairInfo)
    }
    const answer = work().catch(() => undefined)
    begun?.(answer)
    const result = await answer
    if (await this.waitWhilePaused()) await after?.(result)
  }

  /** Holds back the callbacks until `resumePairTask`. A step that runs already goes on. */
  pausePairTask(): void {
    if (this.pause) return
    let end = () => {}
    this.pause = { over: new Promise((done) => (end = done)), end: () => end() }
  }
  resumePairTask(): void {
    const { pause } = this
    this.pause = undefined
    pause?.end()
  }
  /** Stops the task for good. Passes its arguments to the factory. */
  stopPairTask(...rest: unknown[]): void {
    if (this.isStopped) return
    this.isStopped = true
    this.factory.stopPairTask(this.pairInfo, ...rest)
    this.pause?.end()
  }
}
