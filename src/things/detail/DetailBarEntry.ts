import type { Drawing } from '../../ui/touch/QXImage'

/** One entry of the bar at the foot of a device's page. */
export interface DetailBarEntry {
  source: Drawing
  text: string
  /** A count on the icon; none without one, or at 0. */
  badge?: number
  /** Marks the entry as the chosen one, such as the current mode. */
  chosen?: boolean
  /** Shows a turning ring in place of the icon. */
  busy?: boolean
  /** Can't be used now; a press may say why. */
  resting?: boolean
  /** Needs no answer of the device, so it can be used while the device is offline. */
  isAlwaysThere?: boolean
  onPress(): void
}
