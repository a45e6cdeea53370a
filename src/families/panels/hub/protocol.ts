import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import { reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'

export interface HubLight extends Rgb {
  bright: number
}

/** A hub with a light of its own, and some with a signal tone. */
export class ZIGBEE_MAIN_DEVICE_PROTOCOL extends HUB_PROTOCOL {
  @reported accessor colorR = 255
  @reported accessor colorG = 255
  @reported accessor colorB = 255
  @reported accessor bright = 100
  /** "on" or "off"; hubs without a tone say nothing. */
  @reported accessor alert: string | undefined = undefined

  get light(): HubLight {
    return { r: this.colorR, g: this.colorG, b: this.colorB, bright: this.bright }
  }
  toColorParams({ r, g, b }: Rgb): Params {
    return { colorR: r, colorG: g, colorB: b }
  }
}
