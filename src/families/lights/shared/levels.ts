import type { Params } from '../../../things/templates/template'
import { BrightPart } from './lightParts'

/** The brightness that a scene sets, in the light's own unit. An action that turns the light off has none. */
export class LightBrightOperation extends BrightPart {
  /** These are the params in which different types of lights have their brightness. */
  static readonly ACTION_BRIGHT_KEY = 'bright'
  static readonly ACTION_CHANNEL0_KEY = 'channel0'
  static readonly ACTION_BRIGHTNESS_KEY = 'brightness'

  protected override toParams(): Params {
    return { [this.key]: Number(this.value) }
  }
  override onChangeOperation(key: string, value?: unknown): void {
    if ((key === 'switch' || key === 'state') && value === 'off') this.disable = true
  }
}
