import { readNumber } from '../../../core/util/outside'
import { reported, reportedAs } from '../../../things/protocol/PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'
import type { Tabs } from '../shared/settings'

/** A white Zigbee light that can only be dimmed. */
export class ZIGBEE_WHITE_LIGHT_PROTOCOL extends LIGHT_PROTOCOL {
  @reported accessor switch: string | undefined
  @reportedAs(readNumber) accessor brightness = 100

  _brightness(value: number | string): Params {
    return { switch: 'on', brightness: Number.parseInt(String(value), 10) }
  }
  /** Resets the brightness to the highest. */
  initSliderValue(): void {
    this.brightness = 100
  }
  getTabs(): Tabs {
    return { white: { brightness: this.brightness, toParams: (_, { brightness }) => this._brightness(brightness) } }
  }
}

const coldest = 100

/** A Zigbee light with white from warm to cold. */
export class ZIGBEE_TUNABLE_LIGHT_PROTOCOL extends ZIGBEE_WHITE_LIGHT_PROTOCOL {
  @reportedAs(readNumber) accessor colorTemp = coldest

  _colorTemp(value: number): Params {
    return { switch: 'on', colorTemp: value }
  }
  /** Takes over the state from the cloud's list. A white beyond the scale, as new lights report it, counts as the coldest. */
  override adopt(params: Params, thing: Thing): void {
    const { colorTemp } = params
    const isNew = this.thing.protocol !== this
    super.adopt(isNew && colorTemp > coldest ? { ...params, colorTemp: coldest } : params, thing)
  }
  override getTabs(): Tabs {
    return {
      white: {
        brightness: this.brightness,
        value: Math.min(this.colorTemp, coldest),
        toParams: ({ brightness, value }) => ({
          ...(brightness !== undefined && this._brightness(brightness)),
          ...(value !== undefined && this._colorTemp(value)),
        }),
      },
    }
  }
}
