/** Of several questions to the desk at once the newest counts, whichever is answered first. */
export class Questions {
  private lastAsked = 0
  private lastHeard = 0

  ask() {
    const own = ++this.lastAsked
    const isOld = () => own < this.lastHeard
    return {
      /** Takes the answer, unless something newer is known. */
      hear: (): boolean => {
        if (isOld()) return false
        this.lastHeard = own
        return true
      },
      /** While a newer one is on its way, a failure says nothing yet: the page would offer to try again, and take it back. */
      isNewest: (): boolean => own === this.lastAsked && !isOld(),
    }
  }
  /** The user has changed something: what was asked before is old news, however late the desk answers it. */
  outdate(): void {
    this.lastHeard = this.lastAsked + 1
  }
}
