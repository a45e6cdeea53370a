import type { Params } from '../templates/template'

/**
 * A record as the cloud has sent it. As long as the user hasn't changed it, it is sent back in this form, with all that the
 * app can't read.
 */
export class ServerSource {
  private readonly written: string
  constructor(
    private readonly source: Params,
    written: Params,
  ) {
    this.written = JSON.stringify(written)
  }
  /** The cloud's record, or `now` if that differs from what was first read. */
  pick(now: Params): Params {
    return JSON.stringify(now) === this.written ? this.source : now
  }
}
