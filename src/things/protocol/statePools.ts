import type { Params } from '../templates/template'
import { BLE_STATE_POOL, DEFAULT_STATE_POOL, type PROTOCOL, type UpdateSource } from './PROTOCOL'

type Update = (params: Params, source?: UpdateSource | false) => void

/** The pool to which the updates of each source belong. */
export const pools: Partial<Record<UpdateSource, typeof DEFAULT_STATE_POOL | typeof BLE_STATE_POOL>> = {
  updateFromServer: DEFAULT_STATE_POOL,
  updateFromDevice: DEFAULT_STATE_POOL,
  wifi: DEFAULT_STATE_POOL,
  mdns: DEFAULT_STATE_POOL,
  updateFromBLEDevice: BLE_STATE_POOL,
  ble: BLE_STATE_POOL,
}

/**
 * Notes the values in the pool of their source, and applies them only if that pool is in use. Cloud and LAN share one pool,
 * Bluetooth has the other. `update` always runs, if need be with empty params.
 */
function route(protocol: PROTOCOL, update: Update, params: Params, source?: UpdateSource | false): void {
  const pool = source ? pools[source] : undefined
  if (pool) protocol[pool] = { ...protocol[pool], ...params }
  const applied = pool && pool !== protocol.useWhichStatePool ? {} : params
  const fromDevice = source === 'updateFromDevice' || source === 'updateFromBLEDevice'
  update.call(protocol, applied, fromDevice && source)
}

/** Wraps an `updateParams`, so that it only applies values of the pool in use. */
export const mixinUpdateParams =
  (update: Update, protocol: PROTOCOL): Update =>
  (params, source) =>
    route(protocol, update, params, source)

/** `mixinUpdateParams` as a decorator. No page uses it. */
export function whichStatePoolShouldBeUse<P extends PROTOCOL>(update: Update, _: ClassMethodDecoratorContext<P>) {
  return function (this: P, params: Params, source?: UpdateSource | false): void {
    route(this, update, params, source)
  }
}
