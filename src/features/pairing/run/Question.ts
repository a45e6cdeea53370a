type Dialog = { close(): void }

/** The question that a page is asking just now, such as "Stop adding?". What ends the page closes it. */
export class Question {
  private dialog?: Dialog

  /** Opens a dialog, unless one is open. `create` gets the function to call when the user chooses to stay. */
  ask(create: (stay: () => void) => Dialog): void {
    this.dialog ??= create(() => (this.dialog = undefined))
  }
  close(): void {
    this.dialog?.close()
    this.dialog = undefined
  }
}
