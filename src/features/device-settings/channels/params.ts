import type { IconTypes } from '../../../connectivity/devices/iconTypes'
import type { Thing } from '../../../things/model/Thing'

/** Params of both pages that choose pictures: one for a device or a channel, the other for all channels. */
interface Common {
  thing: Thing
  /** The pictures that the cloud allows for the type; its own one is always offered. */
  supportIconTypeArr?: IconTypes
  /** "mutileChannel" on the page for all channels, otherwise "singleChannel". */
  type: string
}

export interface IconParams extends Common {
  /** The channel that gets the picture; without it the whole device does. */
  outlet?: number | string
  deviceIconType?: number | string
  /** Called once the cloud has stored the choice. */
  setValue(iconType: number | string, outlet?: number | string): void
  /** Called after `setValue`, when the page closes. */
  onPressSave?(): void
}

export interface ChannelIconsParams extends Common {
  title?: string
  /** Replaces what the page's back button does. */
  navOptions?: { onLeftComponentPress?(): void }
}
