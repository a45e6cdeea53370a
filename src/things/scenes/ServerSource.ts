import type { Params } from '../templates/template'

/**
 * What the cloud sent of a record. It goes back untouched for as long as the record says the same as when it was read:
 * nothing is lost that the app can't read.
 */
export class ServerSource {
  private readonly written: string
  constructor(
    private readonly source: Params,
    written: Params,
  ) {
    this.written = JSON.stringify(written)
  }
  pick(now: Params): Params {
    return JSON.stringify(now) === this.written ? this.source : now
  }
}
