import { isRecord } from '../../core/util/outside'
import type { Params } from '../templates/template'

const hasOutlets = (value: unknown): value is { outlet: number }[] =>
  Array.isArray(value) && value.length > 0 && value.every((one) => isRecord(one) && 'outlet' in one)

/** Merges a report into a record. A report may hold a single channel; the others then stay. */
export function withReport(record: Params, report: Params): Params {
  const merged = { ...record, ...report }
  for (const [key, value] of Object.entries(report)) {
    const before = record[key]
    if (!hasOutlets(value) || !hasOutlets(before)) continue
    const isReported = ({ outlet }: { outlet: number }) => value.some((one) => one.outlet === outlet)
    merged[key] = [...before.filter((one) => !isReported(one)), ...value].toSorted((a, b) => a.outlet - b.outlet)
  }
  return merged
}

interface Report {
  number: number
  values: Params
}
/** How many reports are kept for each device. Older ones are merged into one. */
const maxReports = 50

/**
 * The latest reports of each device, in order. An answer of the cloud may be older than a report that came since it was asked,
 * and must not undo it on screen.
 */
class Reports {
  private readonly log = new Map<string, Report[]>()
  /** The number of the newest report: keep it when you ask the cloud, for `since`. */
  newest = 0

  /** Adds a report. */
  note(deviceid: string, values: Params): void {
    const reports = this.log.get(deviceid) ?? []
    this.log.set(deviceid, reports)
    reports.push({ number: ++this.newest, values })
    if (reports.length <= maxReports) return
    const [first, second] = reports as [Report, Report]
    reports.splice(0, 2, { number: second.number, values: withReport(first.values, second.values) })
  }
  /** The device's reports after the one with the number `asked`, the oldest first. */
  since(deviceid: string, asked: number): readonly Params[] {
    const reports = this.log.get(deviceid) ?? []
    return reports.filter(({ number }) => number > asked).map(({ values }) => values)
  }
  clear(): void {
    this.log.clear()
  }
}

export const recentReports = new Reports()
