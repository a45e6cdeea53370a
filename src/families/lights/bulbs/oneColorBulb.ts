import { observable } from 'mobx'
import type { Params } from '../../../things/templates/template'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'
import { lightType } from '../shared/lightType'
import type { Tabs } from '../shared/settings'

const minLevel = 25
const maxLevel = 255
/** The level if the bulb has reported none, or one that is no number. */
const defaultLevel = 50

const clampLevel = (level: unknown): number => {
  const number = Math.round(Number(level))
  return Number.isNaN(number) ? defaultLevel : Math.min(Math.max(number, minLevel), maxLevel)
}

/** A white bulb that can only be dimmed. */
export class ONE_COLOR_BULB_PROTOCOL extends LIGHT_PROTOCOL {
  static readonly KEY_SWITCH = 'state' as const
  /** The param for the brightness. */
  static readonly KEY_CHANNEL_0 = 'channel0'
  /** The brightness in percent; the bulb itself counts from 25 to 255. */
  @observable accessor sliderValue = 50

  protected override get switchKey() {
    return ONE_COLOR_BULB_PROTOCOL.KEY_SWITCH
  }
  /** The params for a brightness. */
  _brightness(percent: number): Params {
    return { channel0: String(clampLevel(minLevel + ((maxLevel - minLevel) * percent) / 100)) }
  }
  /** Calculates `sliderValue` from the bulb's own level. */
  initSliderValue(): void {
    const level = clampLevel(this.params['channel0'] ?? defaultLevel)
    this.sliderValue = Math.round((100 * (level - minLevel)) / (maxLevel - minLevel))
  }
  /** The param for the brightness. */
  getChannelKey(): string {
    return ONE_COLOR_BULB_PROTOCOL.KEY_CHANNEL_0
  }

  protected override updateParam(key: string, value: any, params: Params): void {
    super.updateParam(key, value, params)
    if (key === 'channel0') this.initSliderValue()
  }
  getTabs(): Tabs {
    return {
      white: { brightness: this.sliderValue, toParams: (_, { brightness }) => this._brightness(brightness) },
    }
  }
}

export default lightType({
  uiid: 57,
  name: 'One-colour bulb',
  page: 'Uiid57_OneColorBulb_DetailScreen',
  protocol: ONE_COLOR_BULB_PROTOCOL,
  key: 'state',
})
