import type { Thing } from '../../model/Thing'

let speaksToCloud = false
/** For commands that the cloud sends later, while Bluetooth may be the only way just now. */
export function inCloudWords<T>(read: () => T): T {
  speaksToCloud = true
  try {
    return read()
  } finally {
    speaksToCloud = false
  }
}

/**
 * The phone can only call out to it: the device has an address, and no other road leads there. A group has the address of
 * its main device, and the others wouldn't listen.
 */
export const isAdvertising = (address: string | readonly number[] | undefined, thing: Thing): boolean => {
  const { online, mdns, bleControl, matter, groupThing } = thing
  return !speaksToCloud && Boolean(address?.length) && !(online || mdns || bleControl || matter || groupThing)
}
