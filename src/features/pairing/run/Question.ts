type Dialog = { close(): void }

/** A page may go on by itself, but not under the finger of somebody who is being asked: first comes the answer. */
export class Question {
  private dialog?: Dialog
  private later: (() => void)[] = []

  get isOpen(): boolean {
    return Boolean(this.dialog)
  }
  /** One at a time. `create` is handed what ends it where the user stays. */
  ask(create: (stay: () => void) => Dialog): void {
    if (this.dialog) return
    this.dialog = create(() => {
      this.dialog = undefined
      for (const next of this.later.splice(0)) next()
    })
  }
  /** The answer has led to another one: what waits goes on waiting. */
  follow(dialog: Dialog): void {
    this.dialog = dialog
  }
  /** Whether this has to wait. It is done once the user stays; whoever leaves has no use for it. */
  holds(next: () => void): boolean {
    if (this.dialog) this.later.push(next)
    return this.isOpen
  }
  /** The page is gone. */
  close(): void {
    this.later = []
    this.dialog?.close()
    this.dialog = undefined
  }
}
