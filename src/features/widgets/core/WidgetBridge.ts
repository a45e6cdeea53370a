import { LogUtil } from '../../../core/log/LogUtil'
import type { NumText } from '../../../native/types'
import { type KindNames, type WidgetKind, widgetKinds } from './kinds'

/** Hands the widgets of one kind to the phone, which draws them on its home screen. */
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
  /** Closes the page on which a new widget was set up: 0 when the user has given up, else the widget's id. */
  finish(value: NumText): void {
    LogUtil.info(this.TAG, ' finish ', value)
    this.names.finish(value)
  }
}
