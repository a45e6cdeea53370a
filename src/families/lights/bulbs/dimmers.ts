/*
 * Defines three dimmable white lamps, uiid 16, 36 and 51, and the protocol classes they run on.
 * The base class keeps brightness in one param, and its getTabs builds the white tab from
 * getChannelKey and range, so a subclass changes the limits by overriding the getter alone. The
 * desk lamp extends that tab with a warmth.
 */
import { toNumber } from '../../../core/util/outside'
import { onOffTimers } from '../../../things/kits/timers'
import { reuse } from '../../../things/templates/creators'
import type { Params } from '../../../things/templates/template'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'
import { lightType } from '../shared/lightType'
import type { Tabs } from '../shared/settings'

/** A white lamp with its brightness in one param. */
export class SINGLE_CHANNEL_DIMMER_PROTOCOL extends LIGHT_PROTOCOL {
  /**
   * Lowest and highest brightness. The upper end is also the fallback that getTabs hands to
   * toNumber.
   */
  protected get range(): readonly [least: number, most: number] {
    return [10, 100]
  }
  /** The param for the brightness. */
  getChannelKey(): string {
    return 'bright'
  }
  getTabs(): Tabs {
    const key = this.getChannelKey()
    return {
      white: {
        brightness: toNumber(this.params[key], this.range[1]),
        range: this.range,
        toParams: (_, { brightness }) => ({ [key]: brightness }),
      },
    }
  }
}

/** A white lamp with twenty steps of brightness. */
export class TEMPLATE_LIGHT_PROTOCOL extends SINGLE_CHANNEL_DIMMER_PROTOCOL {
  /**
   * Through the inherited getTabs, the fallback becomes 20 too.
   */
  protected override get range() {
    return [1, 20] as const
  }
}

/** A lamp with white from warm to cold. */
export class TWO_COLOR_DESK_LAMP_PROTOCOL extends SINGLE_CHANNEL_DIMMER_PROTOCOL {
  override getTabs(): Tabs {
    const { white } = super.getTabs()
    // The first argument holds just what changed: a new warmth of 70 gives { colorTemp: 70 } and
    // leaves bright out of the command.
    const toParams = ({ brightness, value }: { brightness?: number; value?: number }): Params => ({
      ...(brightness !== undefined && { bright: brightness }),
      ...(value !== undefined && { colorTemp: value }),
    })
    return { white: { ...white!, value: toNumber(this.params['colorTemp'], 50), toParams } }
  }
}

/** Brightness in whole percent, within the range of these lamps. */
const asPercents = {
  minValue: { bright: 10 },
  maxValue: { bright: 100 },
  // parseInt cuts off the fraction, so 55.9 becomes 55.
  getValueParams: (key: string, value: unknown): Params => ({ [key]: Number.parseInt(String(value), 10) }),
}

export default [
  lightType({
    uiid: 16,
    name: 'White lamp',
    page: 'Uiid16_TemplateColorLight_DetailScreen',
    protocol: TEMPLATE_LIGHT_PROTOCOL,
  }),
  lightType({
    uiid: 36,
    name: 'Dimmer',
    lamp: 'ceiling',
    page: 'Uiid36_SingleChannelLight_DetailScreen',
    protocol: { creator: reuse(SINGLE_CHANNEL_DIMMER_PROTOCOL), ...asPercents },
    timers: onOffTimers,
    features: ['SHOW_ON_THE_IOS_TODAY_WIDGET'],
  }),
  lightType({
    uiid: 51,
    name: 'Desk lamp, warm to cold',
    lamp: 'desk',
    page: 'Uiid51_DoubleColorLampLight_DetailScreen',
    protocol: { creator: reuse(TWO_COLOR_DESK_LAMP_PROTOCOL), ...asPercents },
  }),
]
