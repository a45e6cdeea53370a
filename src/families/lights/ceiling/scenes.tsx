import type { SceneOperation } from '../../../things/scenes/sceneContract'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { LightChoice } from '../shared/LightChoice'
import { lightSceneTasks } from '../shared/lightSceneTasks'
import { ScenePart } from '../shared/ScenePart'
import { readLevels, toLevels, TWO_COLOR_CEILING_LIGHT_PROTOCOL } from './ceilingLights'

interface White {
  /** Percent. */
  brightness: number
  /** From warm (0) to cold (100). */
  temperature: number
}

/**
 * The part of a scene's action that sets a ceiling light's brightness and warmth. It is stored as the levels of the
 * lamp's cold light (`channel0`) and warm light (`channel1`).
 */
export class CeilingWhiteOperation extends ScenePart {
  readonly title = 'BRIGHTNESS'
  /** What the user has chosen in this editor; it can't be calculated exactly from the levels. */
  private chosen?: White

  private get white(): White {
    if (this.chosen) return this.chosen
    const { channel0 = 0, channel1 = 0 } = this.value // older actions may have one level only
    const { brightness, white = 50 } = readLevels({ channel0: Number(channel0), channel1: Number(channel1) })
    return { brightness: Math.max(1, Math.round(brightness)), temperature: white }
  }
  override getDefaultValue(): Params {
    const { brightness = 100, value = 50 } =
      stateOf(this.device, TWO_COLOR_CEILING_LIGHT_PROTOCOL)?.getTabs().white ?? {}
    return { ...toLevels(brightness, value) }
  }
  override getServerParams(): Params {
    return this.disable ? {} : this.value
  }
  override get figure(): string {
    return writePercent(this.white.brightness)
  }
  /** "Brightness 40%". */
  describe(): string {
    return `${I18n.t(this.title)} ${this.figure}`
  }
  renderChoice(choose: (value: Params) => void) {
    return (
      <LightChoice
        kinds={['white']}
        chosenLight={{ kind: 'white', ...this.white }}
        onChange={(change) => {
          const { brightness, temperature } = { ...this.white, ...change } as White
          this.chosen = { brightness, temperature }
          choose({ ...toLevels(brightness, temperature) })
        }}
      />
    )
  }
  /** Removes this part when the action is changed to "off". */
  override onChangeOperation(key: string, value?: unknown): void {
    if (key === 'state' && value === 'off') this.disable = true
  }
  /** Reads this part from a stored action; empty if the action sets no level. */
  static override createWithObject({ channel0, channel1 }: Params, device: any, key = ''): SceneOperation[] {
    const value = { ...(channel0 !== undefined && { channel0 }), ...(channel1 !== undefined && { channel1 }) }
    return Object.keys(value).length ? [new this({ key, value, device, enable: true })] : []
  }
}

/** What scenes can do with these ceiling lights: on, off, brightness and warmth. */
export const ceilingTasks = lightSceneTasks('state', { channel0: CeilingWhiteOperation })
