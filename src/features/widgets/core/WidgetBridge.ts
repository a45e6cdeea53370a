import { LogUtil } from '../../../core/log/LogUtil'
import type { NumText } from '../../../native/types'
import { type KindNames, type WidgetKind, widgetKinds } from './kinds'

/** Sends the widgets of one kind to the phone's widget host. */
export class WidgetBridge {
  private readonly names: KindNames
  constructor(kind: WidgetKind) {
    this.names = widgetKinds[kind]
  }
  get TAG(): string {
    return this.names.TAG
  }
  get canDrawOne(): boolean {
    return Boolean(this.names.drawOne)
  }
  /** Draws all widgets of the kind anew. */
  update(payload: object): void {
    LogUtil.info(this.TAG, ' update')
    this.names.draw(JSON.stringify(payload))
  }
  updateOne(record: object): void {
    LogUtil.info(this.TAG, ' update one')
    this.names.drawOne?.(JSON.stringify(record))
  }
  /** Ends the host's page for a new widget: 0 when the user has given up, else the widget's id. */
  finish(value: NumText): void {
    LogUtil.info(this.TAG, ' finish ', value)
    this.names.finish(value)
  }
}
