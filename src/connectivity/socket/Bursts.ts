import { runInAction } from 'mobx'

/** How many pieces of work run at once in each frame. */
const maxAtOnce = 8
const frame = 16

/**
 * Runs the first few pieces of work of each frame at once, and the rest together in the next frame, so that many reports of
 * devices in a row don't cause as many renderings.
 */
export class Bursts {
  private count = 0
  private waiting: (() => void)[] = []

  /** Runs the work now or, if there was much already, in the next frame. */
  take(work: () => void): void {
    if (this.count === 0)
      setTimeout(() => {
        this.count = 0
        this.flush()
      }, frame)
    if (this.count++ < maxAtOnce) work()
    else this.waiting.push(work)
  }
  /** Runs all waiting work now. Call it before something that must come after it. */
  flush(): void {
    const all = this.waiting
    this.waiting = []
    if (all.length) runInAction(() => all.forEach((work) => work()))
  }
  /** Forgets all waiting work. */
  drop(): void {
    this.waiting = []
  }
}
