import { action, observableRef } from 'mobx'
import { PROTOCOL, type UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** A sensor that reports over Wi-Fi by itself, and can be armed. */
export class WIFI_SENSOR_PROTOCOL extends PROTOCOL {
  /** What it has reported while the app was listening; the same state again is news, too. */
  @observableRef accessor lastReport: { time: number; params: Params } | undefined
  /** Keys that its history writes down. */
  protected readonly newsKeys: readonly string[] = []

  get battery(): number | undefined {
    return this.params['battery']
  }
  get defense(): boolean {
    return this.params['defense'] === 1
  }

  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(params, source)
    this.noteNews(params)
  }
  protected noteNews(params: Params): void {
    if (!this.fromServer && this.newsKeys.some((key) => key in params)) this.lastReport = { time: Date.now(), params }
  }
}
