import type { TextKey } from '../../../core/texts/I18n'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { ColorPart, EntryPart, type PartRules, WhitePart } from '../shared/lightParts'
import { LightBrightOperation } from '../shared/levels'
import { litTasks } from '../shared/litTasks'
import { plainMode } from './LIGHT_BELT_PROTOCOL'
import { getModes } from './modes'

const keys = { color: 'colorR', warmth: 'colorG', mode: 'mode' }

/** How warm the belt's white is. */
class BeltWarmthOperation extends WhitePart {
  override getServerParams(): Params {
    return this.disable ? {} : { mode: plainMode, light_type: 2, temperature: 100 - this.value }
  }
  static override createWithObject({ temperature }: Params, device: any, key = ''): SceneOperation[] {
    return temperature === undefined ? [] : [new this({ key, value: 100 - temperature, device, enable: true })]
  }
}
export class LightColorROperation extends ColorPart {
  static readonly ACTION_COLORR_KEY = 'colorR'
  override getServerParams(): Params {
    return this.disable ? {} : { mode: plainMode, light_type: 1, ...super.getServerParams() }
  }
}

/** One of the modes that run by themselves. */
export class LightBeltModeOperation extends EntryPart<number> {
  static readonly ACTION_MODE_KEY = 'mode'
  readonly title: TextKey = 'MODEL'
  override getDefaultValue(): number {
    return plainMode + 1
  }
  protected get source() {
    const modes = getModes(this.uiid).filter(({ mode }) => mode !== plainMode)
    return modes.map(({ mode, title }) => ({ type: mode, name: title }))
  }
  static override createWithObject({ mode }: Params, device: any, key = ''): SceneOperation[] {
    return mode > plainMode ? [new this({ key, value: mode, device, enable: true })] : []
  }
}

/** Colour, white and modes end each other, and a belt that goes off has none. */
const others = (own: string): PartRules => ({
  disabledIfEnabled: Object.values(keys).filter((key) => key !== own),
  disabledIfDisabled: ['switch'],
})
export const beltScenes: SceneTemplate = {
  ...litTasks('switch', {
    [LightBrightOperation.ACTION_BRIGHT_KEY]: LightBrightOperation,
    [keys.warmth]: BeltWarmthOperation,
    [keys.color]: LightColorROperation,
    [keys.mode]: LightBeltModeOperation,
  }),
  otherOperationProps: Object.fromEntries(Object.values(keys).map((key) => [key, others(key) as Params])),
}
