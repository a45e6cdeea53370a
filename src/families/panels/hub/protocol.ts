import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import { reportedNumber, reportedText } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'

/** A hub with a light of its own, and some with a signal tone. */
export class ZIGBEE_MAIN_DEVICE_PROTOCOL extends HUB_PROTOCOL {
  @reportedNumber accessor colorR: number | undefined
  @reportedNumber accessor colorG: number | undefined
  @reportedNumber accessor colorB: number | undefined
  @reportedNumber accessor bright: number | undefined
  /** "on" or "off"; undefined for hubs without a signal tone. */
  @reportedText accessor alert: string | undefined

  get color(): Rgb | undefined {
    const { colorR: r, colorG: g, colorB: b } = this
    return r === undefined || g === undefined || b === undefined ? undefined : { r, g, b }
  }
  toColorParams({ r, g, b }: Rgb): Params {
    return { colorR: r, colorG: g, colorB: b }
  }
}
