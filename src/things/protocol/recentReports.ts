import { isRecord } from '../../core/util/outside'
import type { Params } from '../templates/template'

const hasOutlets = (value: unknown): value is { outlet: number }[] =>
  Array.isArray(value) && value.length > 0 && value.every((one) => isRecord(one) && 'outlet' in one)

/** The record with what a report says; that may tell of one channel only. */
export function withReport(record: Params, report: Params): Params {
  const merged = { ...record, ...report }
  for (const [key, value] of Object.entries(report)) {
    const before = record[key]
    if (!hasOutlets(value) || !hasOutlets(before)) continue
    const isTold = ({ outlet }: { outlet: number }) => value.some((one) => one.outlet === outlet)
    merged[key] = [...before.filter((one) => !isTold(one)), ...value].toSorted((a, b) => a.outlet - b.outlet)
  }
  return merged
}

/**
 * What devices have said since the cloud was last asked for the home's list: the list on its way may be older than that,
 * and must not set a switch back that somebody has just pressed.
 */
class Reports {
  private reports?: Map<string, Params[]>
  /** All that is newer than the list on screen, for the next start. */
  private newer = new Map<string, Params>()

  begin(): void {
    this.reports = new Map()
  }
  note(deviceid: string, params: Params): void {
    this.newer.set(deviceid, withReport(this.newer.get(deviceid) ?? {}, params))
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
  /** The list has come: what was said before it was asked for is in it. */
  endWithList(): void {
    const said = [...(this.reports ?? [])].map(([id, all]) => [id, all.reduce(withReport, {})] as const)
    this.newer = new Map(said)
    this.end()
  }
  clear(): void {
    this.newer.clear()
    this.end()
  }
  /** What it has said since the list on screen was asked for, as far as anybody knows. */
  getNewer(deviceid: string): Params {
    return this.newer.get(deviceid) ?? {}
  }
  /** Hands it out once: whoever takes it keeps it. */
  takeNewer(deviceid: string): Params | undefined {
    const news = this.newer.get(deviceid)
    this.newer.delete(deviceid)
    return news
  }
}

export const recentReports = new Reports()
