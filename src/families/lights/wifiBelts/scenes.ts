import type { TextKey } from '../../../core/texts/I18n'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { ColorPart, EntryPart, type PartRules, storedPart, WhitePart } from '../shared/lightParts'
import { LightBrightOperation } from '../shared/levels'
import { lightSceneTasks } from '../shared/lightSceneTasks'
import { plainMode } from './LIGHT_BELT_PROTOCOL'
import { getModes } from './modes'

/** The keys of the parts in a scene's editor. They aren't always the names of params. */
const keys = { color: 'colorR', warmth: 'colorG', mode: 'mode' }

/** The params that mark an action as white or colour. */
const readPlain = ({ mode, light_type }: Params): Params => ({
  ...(mode !== undefined && { mode }),
  ...(light_type !== undefined && { light_type }),
})

/** Sets the warmth of the LED strip's white. */
class BeltWarmthOperation extends WhitePart {
  protected override toParams(): Params {
    return { mode: plainMode, light_type: 2, temperature: this.value }
  }
  static override createWithObject(params: Params, device: any, key = ''): SceneOperation[] {
    const { temperature } = params
    if (temperature === undefined) return []
    return storedPart(this, { key, device }, Number(temperature), { ...readPlain(params), temperature })
  }
}
/** Sets the colour of the LED strip. */
export class LightColorROperation extends ColorPart {
  static readonly ACTION_COLORR_KEY = 'colorR'
  protected override toParams(): Params {
    return { mode: plainMode, light_type: 1, ...super.toParams() }
  }
  static override createWithObject(params: Params, device: any, key = ''): SceneOperation[] {
    const found = super.createWithObject(params, device, key)
    for (const one of found) one.args = { ...readPlain(params), ...one.args }
    return found
  }
}

/** Starts one of the LED strip's animated modes. */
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
  /** Keeps the action's speed when another mode is chosen. */
  override choose(mode: number | undefined, isOn: boolean): void {
    const { speed } = this.args ?? {}
    super.choose(mode, isOn)
    if (mode !== undefined && speed !== undefined) this.args = { mode, speed }
  }
  static override createWithObject({ mode, speed }: Params, device: any, key = ''): SceneOperation[] {
    return mode > plainMode ? storedPart(this, { key, device }, mode, { mode, speed }) : []
  }
}

/** Colour, white and modes exclude each other, and "off" excludes all of them. */
const getRules = (own: string): PartRules => ({
  disabledIfEnabled: Object.values(keys).filter((key) => key !== own),
  disabledIfDisabled: ['switch'],
})
export const beltScenes: SceneTemplate = {
  ...lightSceneTasks('switch', {
    [LightBrightOperation.ACTION_BRIGHT_KEY]: LightBrightOperation,
    [keys.warmth]: BeltWarmthOperation,
    [keys.color]: LightColorROperation,
    [keys.mode]: LightBeltModeOperation,
  }),
  otherOperationProps: Object.fromEntries(Object.values(keys).map((key) => [key, getRules(key) as Params])),
}
