interface Task {
  at: number
  run(): void
}

const minute = 60_000

/** The simulator's time: it runs with the real one and can be moved ahead; whatever falls due on the way happens. */
export class Clock {
  private ahead = 0
  /** On the way through a large step: what happens again and again may wait for its end. */
  isHurrying = false
  private readonly tasks = new Set<Task>()
  private readonly ticking = setInterval(() => this.runDue(), 250).unref()

  now(): number {
    return Date.now() + this.ahead
  }
  /** Runs the work at that time; answers how to call it off. */
  at(time: number, run: () => void): () => void {
    const task = { at: time, run }
    this.tasks.add(task)
    return () => void this.tasks.delete(task)
  }
  after(milliseconds: number, run: () => void): () => void {
    return this.at(this.now() + milliseconds, run)
  }
  /** As long as a device or a radio takes: to the millisecond, or until a step goes past its end. */
  pause(milliseconds: number): Promise<void> {
    return new Promise((done) => {
      this.after(milliseconds, done)
      setTimeout(done, milliseconds).unref()
    })
  }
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
  step(milliseconds: number): void {
    const end = this.now() + milliseconds
    for (let task = this.next(end); task; task = this.next(end)) {
      this.ahead += Math.max(0, task.at - this.now())
      this.tasks.delete(task)
      this.isHurrying = end - task.at > minute
      task.run()
    }
    this.isHurrying = false
    this.ahead += Math.max(0, end - this.now())
  }
  /** Months in a moment: what is planned on the way comes at its end, and what happens again and again happens once. */
  skip(milliseconds: number): void {
    this.ahead += milliseconds
    this.runDue()
  }
  stop(): void {
    clearInterval(this.ticking)
    this.tasks.clear()
  }

  private next(until: number): Task | undefined {
    let first: Task | undefined
    for (const task of this.tasks) if (task.at <= until && (!first || task.at < first.at)) first = task
    return first
  }
  private runDue(): void {
    for (let task = this.next(this.now()); task; task = this.next(this.now())) {
      this.tasks.delete(task)
      task.run()
    }
  }
}
