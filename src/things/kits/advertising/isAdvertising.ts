import type { Thing } from '../../model/Thing'

let isForCloud = false
/**
 * Builds commands that the cloud or a widget sends later: in their normal form, even if Bluetooth advertisements are the only
 * way to the device now.
 */
export function buildForCloud<T>(build: () => T): T {
  isForCloud = true
  try {
    return build()
  } finally {
    isForCloud = false
  }
}

/**
 * Whether Bluetooth advertisements are the only way to the device: it has an address, and no other connection. Never for a
 * group: it only has the address of its main device.
 */
export const isAdvertising = (address: string | readonly number[] | undefined, thing: Thing): boolean => {
  const { online, mdns, bleControl, matter, groupThing } = thing
  return !isForCloud && Boolean(address?.length) && !(online || mdns || bleControl || matter || groupThing)
}
