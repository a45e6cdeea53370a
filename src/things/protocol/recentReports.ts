import type { Params } from '../templates/template'

/**
 * What devices have said since the cloud was last asked for the home's list: the list on its way may be older than that,
 * and must not set a switch back that somebody has just pressed.
 */
class Reports {
  private reports?: Map<string, Params[]>

  begin(): void {
    this.reports = new Map()
  }
  note(deviceid: string, params: Params): void {
    if (!this.reports) return
    const known = this.reports.get(deviceid)
    if (known) known.push(params)
    else this.reports.set(deviceid, [params])
  }
  /** In the order in which they came: a report often tells of one channel only. */
  get(deviceid: string): readonly Params[] {
    return this.reports?.get(deviceid) ?? []
  }
  end(): void {
    this.reports = undefined
  }
}

export const recentReports = new Reports()
