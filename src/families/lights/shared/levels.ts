import type { Params } from '../../../things/templates/template'
import { BrightPart } from './lightParts'

/** How bright a light shall be in a scene, in its own measure. One that goes off has no brightness. */
export class LightBrightOperation extends BrightPart {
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
