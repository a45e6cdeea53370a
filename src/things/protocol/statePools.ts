import type { Params } from '../templates/template'
import { BLE_STATE_POOL, DEFAULT_STATE_POOL, type PROTOCOL, type UpdateSource } from './PROTOCOL'

type Update = (params: Params, source?: UpdateSource | false) => void

/** A pool keeps what a device has reported over one way: cloud and LAN, or Bluetooth. This names the pool of each source. */
export const pools: Partial<Record<UpdateSource, typeof DEFAULT_STATE_POOL | typeof BLE_STATE_POOL>> = {
  updateFromServer: DEFAULT_STATE_POOL,
  updateFromDevice: DEFAULT_STATE_POOL,
  wifi: DEFAULT_STATE_POOL,
  mdns: DEFAULT_STATE_POOL,
  updateFromBLEDevice: BLE_STATE_POOL,
  ble: BLE_STATE_POOL,
}

/**
 * Keeps reported values in the pool of their source, and shows them only if that pool is in use. `update` always runs, if need
 * be with empty params.
 */
function updatePool(protocol: PROTOCOL, update: Update, params: Params, source?: UpdateSource | false): void {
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
    updatePool(protocol, update, params, source)

/** `mixinUpdateParams` as a decorator for a class’s own `updateParams`. The app itself doesn’t use it. */
export function whichStatePoolShouldBeUse<P extends PROTOCOL>(update: Update, _: ClassMethodDecoratorContext<P>) {
  return function (this: P, params: Params, source?: UpdateSource | false): void {
    updatePool(this, update, params, source)
  }
}
