import { action, observableRef } from 'mobx'
import { now } from '../../../core/util/now'
import { readNumber } from '../../../core/util/outside'
import { readNoticed } from '../../../things/kits/readings/states'
import type { HasBattery } from '../../../things/protocol/abilities'
import { PROTOCOL, type UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

interface Report {
  time: number
  params: Params
  /** Read in the local network: the cloud tells it once more. */
  isLocal: boolean
}
/** The same report reaches the phone over both roads, and the cloud's history, at slightly different times. */
export const sameMoment = 3000

/** A sensor that reports over Wi-Fi by itself, and can be armed. */
export class WIFI_SENSOR_PROTOCOL extends PROTOCOL implements HasBattery {
  /** What it has reported while the app was listening; the same state again is news, too. */
  @observableRef accessor lastReport: Report | undefined
  /** Keys that its history writes down. */
  protected readonly newsKeys: readonly string[] = []

  get battery(): number | undefined {
    return readNumber(this.params['battery'])
  }
  get defense(): boolean {
    return readNoticed(this.params['defense']) === true
  }

  /** In the local network it says all that it knows each time: what hasn't changed is no news. */
  private isLocal = false
  override handleMdnsUpdate(params: Params, record: { seq?: number | string }): void {
    this.isLocal = true
    try {
      super.handleMdnsUpdate(params, record)
    } finally {
      this.isLocal = false
    }
  }

  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    this.noteNews(params)
    super.updateParams(params, source)
  }
  /** Told before the state takes it over. */
  protected noteNews(params: Params): void {
    if (this.fromServer) return
    const keys = this.newsKeys.filter((key) => key in params && !(this.isLocal && params[key] === this.params[key]))
    const { lastReport: last, isLocal } = this
    const time = now() // it stands among the cloud's records
    const isEcho =
      last?.isLocal && time - last.time < sameMoment && keys.every((key) => params[key] === last.params[key])
    if (!keys.length || isEcho) return
    this.lastReport = { time, params: Object.fromEntries(keys.map((key) => [key, params[key]])), isLocal }
  }
}
