import { isRecord } from '../../../core/util/outside'
import { onOff } from '../../../things/kits/sceneKinds'
import { describeOnOff } from '../../../things/scenes/describeOnOff'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import type { Kind, ChosenLight } from '../shared/LightChoice'
import { nameLight } from '../shared/lightActions'
import { type ChangeTask, WholeLightTask } from '../shared/LightPicker'
import type { MATTER_EXTENDED_LIGHT_PROTOCOL } from './MATTER_EXTENDED_LIGHT_PROTOCOL'

/** The name under which a device's scene actions hold this one. */
const key = 'light'
const isColor = (setting: Params): boolean => isRecord(setting) && ('currentHue' in setting || 'currentX' in setting)

/** A scene's action: switches a Matter light and sets its brightness, white or colour. It stores the light's own params. */
class MatterLightTask extends WholeLightTask<Params> {
  private get light(): MATTER_EXTENDED_LIGHT_PROTOCOL {
    return this.protocol as MATTER_EXTENDED_LIGHT_PROTOCOL
  }
  override getDefaultValue(): Params {
    return { switch: 'on' }
  }
  /** The action as the cloud stores it. */
  override getServerParams(): Params {
    return this.disable ? {} : this.value
  }
  /** The kinds of light that this lamp has. */
  get kinds(): readonly Kind[] {
    const tabs = this.light.getTabs()
    return (['white', 'color'] as const).filter((kind) => tabs[kind])
  }
  /** The props of the picker that edits this action. */
  getPicker(change: ChangeTask) {
    const { kinds, chosenLight } = this
    return {
      kinds,
      chosenLight,
      hasOneWhite: !this.light.isSupportCTColorControl(),
      word: this.value['switch'],
      onTurn: (word: string) =>
        change(() => (this.value = word === 'off' ? { switch: word } : { ...this.value, switch: 'on' })),
      onChange: (next: ChosenLight) => change(() => this.setChosenLight(next)),
    }
  }
  /** The stored params as the picker shows them: kind of light, brightness, white and colour. */
  get chosenLight(): ChosenLight {
    const { currentLevel, colorTemperatureMireds: mireds } = this.value
    const plain = mireds === undefined ? currentLevel !== undefined && this.kinds[0] : 'white'
    return {
      kind: isColor(this.value) ? 'color' : plain || undefined,
      ...(currentLevel !== undefined && { brightness: this.light.getPercentShowLevel(currentLevel, 1) }),
      ...(mireds !== undefined && { temperature: 100 - this.light.getHundredColorTemperatureMireds(mireds) }),
      ...(isColor(this.value) && { color: this.light.readColor(this.value) }),
    }
  }
  /** Level, white and colour are separate params; only those that the user has changed are stored. */
  setChosenLight({ brightness, temperature, color, ...change }: ChosenLight): void {
    const { white, color: colors } = this.light.getTabs()
    const { kind } = this.chosenLight
    const isOther = 'kind' in change && change.kind !== kind
    const tab = (isOther ? change.kind : kind) === 'color' ? colors : white
    const value = color ?? temperature
    const touched = { ...(brightness !== undefined && { brightness }), ...(value !== undefined && { value }) }
    const { currentHue, currentSaturation, currentX, currentY, currentZ, currentSumXYZ, ...rest } = this.value
    const before = isOther ? { switch: 'on' } : color ? rest : this.value
    this.value = { ...before, ...tab?.toParams(touched as any, { brightness: 100, value: 50 as any }) }
  }
  /** The chosen light in words, such as its colour and brightness; empty for "on" or "off" alone. */
  override getDesc(): string {
    const { kind, brightness } = this.chosenLight
    if (!kind || this.disable || this.value['switch'] === 'off') return ''
    const isLevel = !isColor(this.value) && this.value['colorTemperatureMireds'] === undefined
    return nameLight(isLevel ? undefined : kind, brightness)
  }
  /** The action as a sentence with the device's name: whether it turns the light on, and to what. */
  override getSentence(name: string, isCondition: boolean): string {
    return [describeOnOff(name, this.value['switch'], isCondition), this.getDesc()].filter(Boolean).join(', ')
  }
  /** Reads a stored action; none if it sets nothing. */
  static override createWithObject(params: Params, device: any): SceneOperation[] {
    return Object.keys(params).length ? [new MatterLightTask({ key, device, value: params, enable: true })] : []
  }
}

/** What a Matter light can do in scenes: start one when it is switched, and be set by one. */
export const matterLightScenes: SceneTemplate = { ...onOff('switch'), taskOperations: { [key]: MatterLightTask } }
