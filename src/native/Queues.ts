/**
 * Runs pieces of work with the same name one after the other, so that overlapping changes build on one another. It is in
 * this folder, the lowest one, as `files` needs it, too.
 */
export class Queues {
  private readonly last = new Map<string, Promise<unknown>>()

  /** Starts the work when all earlier work of this name has ended, well or not. Returns its result. */
  run<T>(name: string, work: () => Promise<T>): Promise<T> {
    const next = (this.last.get(name) ?? Promise.resolve()).then(work, work)
    this.last.set(name, next)
    const forget = () => {
      if (this.last.get(name) === next) this.last.delete(name)
    }
    next.then(forget, forget)
    return next
  }
  /** Resolves when all work added so far has ended, well or not. */
  async settle(name?: string): Promise<void> {
    await Promise.allSettled(name === undefined ? this.last.values() : [this.last.get(name)])
  }
}
