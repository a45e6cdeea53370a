import type { Device } from '../device'

/** What Bluetooth asks of the things; filled by the composition root. */
export const bluetoothWorld = {
  /** A device of the current home, or else one of another home that a widget shows. */
  findThing: (_deviceid: string): Device | undefined => undefined,
}
