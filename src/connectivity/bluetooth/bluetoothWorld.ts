import type { Device } from '../device'

/** What this folder needs from `src/things`. `src/start` sets the functions. */
export const bluetoothWorld = {
  /** A device of the current home, or else one of another home that a widget shows. */
  findThing: (_deviceid: string): Device | undefined => undefined,
}
