import type { MatterEvents } from '../../native/matter'

export type MatterReport = Omit<MatterEvents['MatterAttributeReport'], 'device'>
interface ReportHandler {
  filter(report: MatterReport): boolean
  handler(report: MatterReport): unknown
}

/** Passes the reports of Matter devices to the handlers that want them. */
export class MatterReportDispatcher {
  private static instance?: MatterReportDispatcher
  static getInstance(): MatterReportDispatcher {
    return (this.instance ??= new MatterReportDispatcher())
  }
  private readonly handlers = new Set<ReportHandler>()
  /** Reports that came before the first handler, which then gets them. */
  private early: MatterReport[] = []

  /** Adds a handler. Returns a function that removes it. */
  addHandler(handler: ReportHandler): () => void {
    this.handlers.add(handler)
    for (const report of this.early.splice(0)) this.dispatch(report)
    return () => void this.handlers.delete(handler)
  }
  /** Passes a report to all handlers whose `filter` accepts it. */
  dispatch(report: MatterReport): void {
    if (!this.handlers.size) return void this.early.push(report)
    for (const one of this.handlers) if (one.filter(report)) one.handler(report)
  }
}
