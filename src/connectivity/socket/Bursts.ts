import { runInAction } from 'mobx'

/** A touch may change several things one after the other: they all show at once. */
const atOnce = 8
const frame = 16

/**
 * Runs the first few pieces of work of each frame at once, and the rest together in the next frame: so a thousand reports in a
 * row cause only a few drawings.
 */
export class Bursts {
  private count = 0
  private waiting: (() => void)[] = []

  take(work: () => void): void {
    if (this.count === 0)
      setTimeout(() => {
        this.count = 0
        this.flush()
      }, frame)
    if (this.count++ < atOnce) work()
    else this.waiting.push(work)
  }
  /** Runs what waits, for a message that must come after it. */
  flush(): void {
    const all = this.waiting
    this.waiting = []
    if (all.length) runInAction(() => all.forEach((work) => work()))
  }
  drop(): void {
    this.waiting = []
  }
}
