import { action, extendObservable } from 'mobx'
import { createFrame, readText } from '../../../connectivity/bluetooth/frames'
import type { UsesBluetooth } from '../../../connectivity/device'
import { toNumber } from '../../../core/util/outside'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'
import { DEFAULT_STATE_POOL, type StatePool, type UpdateSource } from '../../../things/protocol/PROTOCOL'
import { pools } from '../../../things/protocol/statePools'
import type { Params } from '../../../things/templates/template'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'

const lightCommand = 15

/**
 * A light that is also reached over Bluetooth. While it is linked, the cloud's reports are stored but not shown, because
 * they are late.
 */
export abstract class LINKED_LIGHT_PROTOCOL extends LIGHT_PROTOCOL implements UsesBluetooth {
  declare switch: string
  declare bright: number
  declare colorTemp: number | string

  /** `initialState`: the light's fields, with their values until it reports others. */
  constructor(
    params: Params,
    thing: Thing,
    private readonly initialState: Params,
  ) {
    super(params, thing)
    for (const key of Object.keys(initialState)) this.reportedKeys.add(key)
    extendObservable(this, initialState)
  }

  override get isReported(): boolean {
    return this.params['switch'] !== undefined
  }
  /** Stores params that the cloud or the light has reported. Shows them unless they came over the way that isn't shown now. */
  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    if ('online' in params) this.thing.online = params['online']
    const shown = this.useWhichStatePool ?? DEFAULT_STATE_POOL
    const pool = source && pools[source]
    // A change without a source, such as another phone's, is stored for Bluetooth and for the cloud.
    for (const name of pool ? [pool] : new Set<StatePool>([DEFAULT_STATE_POOL, shown]))
      this[name] = { ...this[name], ...params }
    if (!pool || pool === shown) this.mixinUpdateParams(params, source)
  }
  /** Puts params into the state that the app shows. */
  mixinUpdateParams(params: Params, source?: UpdateSource | false): void {
    for (const [key, value] of Object.entries(params)) {
      this.handleCommon(key, value)
      this.params[key] = value
      if (this.reportedKeys.has(key)) this.setReported(key, value)
    }
    this.onUpdated(params, source)
  }
  /** Stores a reported param in its field. Records and lists are ignored, because none of the params should be one. */
  protected setReported(key: string, value: any): void {
    if (typeof value === 'object' && value !== null) return
    const fields = this as Params
    Object.assign(this, { [key]: typeof this.initialState[key] === 'number' ? toNumber(value, fields[key]) : value })
  }
  /** Called after the shown state has changed. */
  protected onUpdated(_params: Params, _source?: UpdateSource | false): void {}

  /** The Bluetooth frame of a request, and the command with which the light answers it. */
  parseBleCommod(request: Params): { data: number[]; responseCommod: string; requestID?: string } {
    return {
      data: createFrame(lightCommand, JSON.stringify(request), this.thing.apikey),
      responseCommod: '16',
      requestID: String(request['sequence']),
    }
  }
  /** Reads the light's answer over Bluetooth. */
  disposeBLEResponse(command: string, reply: number[]): Result | undefined {
    if (command === '16') return JSON.parse(readText(reply, this.thing.apikey))
    return command === '8' ? { error: reply[4] ?? 0 } : undefined
  }
}
