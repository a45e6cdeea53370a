import { I18n, writePercent } from '../../../core/texts/I18n'
import { isRecord } from '../../../core/util/outside'
import { onOff } from '../../../things/kits/sceneKinds'
import { describeOnOff } from '../../../things/scenes/describeOnOff'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import type { Kind, Wish } from '../shared/LightChoice'
import { type ChangeTask, WholeLightTask } from '../shared/LightPicker'
import type { MATTER_EXTENDED_LIGHT_PROTOCOL } from './MATTER_EXTENDED_LIGHT_PROTOCOL'

const key = 'light'
const isColor = (setting: Params): boolean => isRecord(setting) && ('currentHue' in setting || 'currentX' in setting)

/** On or off, how bright, and in which white or colour, in the light's own values. */
class MatterLightTask extends WholeLightTask<Params> {
  private get light(): MATTER_EXTENDED_LIGHT_PROTOCOL {
    return this.protocol as MATTER_EXTENDED_LIGHT_PROTOCOL
  }
  override getDefaultValue(): Params {
    return { switch: 'on' }
  }
  override getServerParams(): Params {
    return this.disable ? {} : this.value
  }
  get kinds(): readonly Kind[] {
    const tabs = this.light.getTabs()
    return (['white', 'color'] as const).filter((kind) => tabs[kind])
  }
  getPicker(change: ChangeTask) {
    const { kinds, wish } = this
    return {
      kinds,
      wish,
      word: this.value['switch'],
      onTurn: (word: string) =>
        change(() => (this.value = word === 'off' ? { switch: word } : { ...this.value, switch: 'on' })),
      onChange: (next: Wish) => change(() => this.setWish(next)),
    }
  }
  get wish(): Wish {
    const { currentLevel, colorTemperatureMireds: mireds } = this.value
    const isWhite = currentLevel !== undefined || mireds !== undefined
    return {
      kind: isColor(this.value) ? 'color' : isWhite ? 'white' : undefined,
      brightness: currentLevel === undefined ? 100 : this.light.getPercentShowLevel(currentLevel, 1),
      ...(this.light.isSupportCTColorControl() && {
        temperature: mireds === undefined ? 50 : 100 - this.light.getHundredColorTemperatureMireds(mireds),
      }),
      ...(isColor(this.value) && { color: this.light.readColor(this.value) }),
    }
  }
  setWish({ kind, brightness, temperature, color = { r: 255, g: 96, b: 32 } }: Wish): void {
    const { white, color: colors } = this.light.getTabs()
    const shown = { brightness, value: 0 as any }
    this.value = {
      switch: 'on',
      ...(kind === 'white' && white?.toParams({ brightness, value: temperature }, shown)),
      ...(kind === 'color' && colors?.toParams({ brightness, value: color }, shown)),
    }
  }
  override getDesc(): string {
    const { kind, brightness } = this.wish
    if (!kind || this.disable || this.value['switch'] === 'off') return ''
    return `${I18n.t(kind === 'color' ? 'RGB_COLOURFUL_LIGHT' : 'RGB_WHITE_LIGHT')} ${writePercent(brightness)}`
  }
  override getSentence(name: string, isCondition: boolean): string {
    return [describeOnOff(name, this.value['switch'], isCondition), this.getDesc()].filter(Boolean).join(', ')
  }
  static override createWithObject(params: Params, device: any): SceneOperation[] {
    return Object.keys(params).length ? [new MatterLightTask({ key, device, value: params, enable: true })] : []
  }
}

export const matterLightScenes: SceneTemplate = { ...onOff('switch'), taskOperations: { [key]: MatterLightTask } }
