/*
 * Sorts incoming light state into a pool for the cloud and one for Bluetooth, and applies an
 * update only if it belongs to the pool in use. `updateParams` chooses the pool and hands over to
 * `mixinUpdateParams`, which fills `params` and the observable fields and then calls `onUpdated`
 * for subclasses. Apart from that, it frames Bluetooth requests and reads their replies, both with
 * the thing's apikey.
 */
import { action, extendObservable } from 'mobx'
import { createFrame, readText } from '../../../../connectivity/bluetooth/frames'
import type { Result } from '../../../../core/result'
import type { Thing } from '../../../../things/model/Thing'
import {
  BLE_STATE_POOL,
  DEFAULT_STATE_POOL,
  PROTOCOL,
  type StatePool,
  type UpdateSource,
} from '../../../../things/protocol/PROTOCOL'
import type { Params } from '../../../../things/templates/template'
import type { LightState } from '../../shared/LightState'
import type { Tabs } from '../../shared/settings'

const lightCommand = 15
const pools: { [S in UpdateSource]?: StatePool } = {
  updateFromServer: DEFAULT_STATE_POOL,
  updateFromDevice: DEFAULT_STATE_POOL,
  wifi: DEFAULT_STATE_POOL,
  mdns: DEFAULT_STATE_POOL,
  updateFromBLEDevice: BLE_STATE_POOL,
  ble: BLE_STATE_POOL,
}

/**
 * A light that the phone also reaches over Bluetooth. While it does, what the cloud says of the light is kept, but not
 * shown: it lags behind.
 */
export abstract class LINKED_LIGHT_PROTOCOL extends PROTOCOL implements LightState {
  /**
   * `declare` adds only the type; the observable property itself comes from `extendObservable` in
   * the constructor.
   */
  declare switch: string
  declare bright: number
  declare colorTemp: number | string
  protected readonly stateKeys: ReadonlySet<string>

  constructor(params: Params, thing: Thing, state: object) {
    super(params, thing)
    // Only these keys may be assigned to fields, so an update with a key such as `thing` can't
    // replace a member of the object.
    this.stateKeys = new Set(Object.keys(state))
    extendObservable(this, state)
  }

  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    if ('online' in params) this.thing.online = params['online']
    const shown = this.useWhichStatePool ?? DEFAULT_STATE_POOL
    // An update without a source, or with one that has no pool, counts for the pool in use and is
    // therefore applied.
    const pool = (source && pools[source]) || shown
    this[pool] = { ...this[pool], ...params }
    if (pool === shown) this.mixinUpdateParams(params, source)
  }
  mixinUpdateParams(params: Params, source?: UpdateSource | false): void {
    for (const [key, value] of Object.entries(params)) {
      this.handleCommon(key, value)
      this.params[key] = value
      if (this.stateKeys.has(key)) this.take(key, value)
    }
    // Called once after the loop, so that overrides see all the new values together.
    this.onUpdated(params, source)
  }
  protected take(key: string, value: any): void {
    Object.assign(this, { [key]: value })
  }
  protected onUpdated(_params: Params, _source?: UpdateSource | false): void {}

  isOn(): boolean {
    return this.switch === 'on'
  }
  turnOn(): Params {
    return { switch: 'on' }
  }
  /** Given how it stands, not how it shall be. */
  toggle(isOn = this.isOn()): Params {
    return { switch: isOn ? 'off' : 'on' }
  }
  abstract getTabs(): Tabs

  parseBleCommod(request: Params): { data: number[]; responseCommod: string; requestID?: string } {
    return {
      data: createFrame(lightCommand, JSON.stringify(request), this.thing.apikey),
      responseCommod: '16',
      requestID: String(request['sequence']),
    }
  }
  disposeBLEResponse(command: string, reply: number[]): Result | undefined {
    // Here the body is JSON; a reply to command 8 has its error code in the fifth byte, and
    // without that byte the error is 0.
    if (command === '16') return JSON.parse(readText(reply, this.thing.apikey))
    return command === '8' ? { error: reply[4] ?? 0 } : undefined
  }
}
