import { runInAction } from 'mobx'

/** A touch may change several things one after the other: they all show at once. */
const atOnce = 8
const frame = 16

/**
 * The first pieces of work of each frame are done at once, and a burst of them together with the next frame: a thousand
 * reports that come in a row are then a few drawings. The change itself waits, not the news of it: a page drawn in
 * between for another reason would take the new values for shown.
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
  /** For what must come after all that has arrived before it. */
  flush(): void {
    const all = this.waiting
    this.waiting = []
    if (all.length) runInAction(() => all.forEach((work) => work()))
  }
  drop(): void {
    this.waiting = []
  }
}
