/** Work that runs at a time. */
interface Task {
  at: number
  run(): void
}

const minute = 60_000

/** The simulator's time. It runs with the real time and can be moved ahead, which runs all tasks that fall due. */
export class Clock {
  /** How many ms it is ahead of the real time. */
  private ahead = 0
  /** True during a large step. Frequent tasks may then do nothing until its end. */
  isHurrying = false
  private readonly tasks = new Set<Task>()
  private readonly ticking = setInterval(() => this.runDue(), 250).unref()

  now(): number {
    return Date.now() + this.ahead
  }
  /** Runs the work at that time. Returns a function that cancels it. */
  at(time: number, run: () => void): () => void {
    const task = { at: time, run }
    this.tasks.add(task)
    return () => void this.tasks.delete(task)
  }
  /** Runs the work after so many ms. Returns a function that cancels it. */
  after(milliseconds: number, run: () => void): () => void {
    return this.at(this.now() + milliseconds, run)
  }
  /** Waits so long, or until a step goes past that time. */
  pause(milliseconds: number): Promise<void> {
    return new Promise((done) => {
      this.after(milliseconds, done)
      setTimeout(done, milliseconds).unref() // more exact than the clock, which looks for due tasks every 250 ms
    })
  }
  /** Runs the work again and again. Returns a function that stops this. */
  every(milliseconds: number, run: () => void): () => void {
    let cancel = () => undefined as void
    const next = () => {
      cancel = this.after(milliseconds, () => {
        next()
        run()
      })
    }
    next()
    return () => cancel()
  }
  /** Moves the time ahead, and runs each task at its time. */
  step(milliseconds: number): void {
    const end = this.now() + milliseconds
    for (let task = this.findNext(end); task; task = this.findNext(end)) {
      this.ahead += Math.max(0, task.at - this.now())
      this.tasks.delete(task)
      this.isHurrying = end - task.at > minute
      task.run()
    }
    this.isHurrying = false
    this.ahead += Math.max(0, end - this.now())
  }
  /** Jumps ahead and runs each due task once. For months, in which `step` would run repeated tasks too often. */
  skip(milliseconds: number): void {
    this.ahead += milliseconds
    this.runDue()
  }
  stop(): void {
    clearInterval(this.ticking)
    this.tasks.clear()
  }

  /** Finds the first task that is due until then. */
  private findNext(until: number): Task | undefined {
    let first: Task | undefined
    for (const task of this.tasks) if (task.at <= until && (!first || task.at < first.at)) first = task
    return first
  }
  private runDue(): void {
    for (let task = this.findNext(this.now()); task; task = this.findNext(this.now())) {
      this.tasks.delete(task)
      task.run()
    }
  }
}
