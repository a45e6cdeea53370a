/*
 * Turns what the user picks for a scene into a Matter light's params, and back. The task's value
 * is the state between the two: chosenLight reads percentages and a colour from it for the picker,
 * and setChosenLight merges each change into it. The protocol does the conversions, and its tabs
 * decide which kinds the user can choose, so both depend on what the light has reported.
 */
import { isRecord } from '../../../core/util/outside'
import { onOff } from '../../../things/kits/sceneKinds'
import { describeOnOff } from '../../../things/scenes/describeOnOff'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import type { Kind, ChosenLight } from '../shared/LightChoice'
import { nameLight } from '../shared/lightActions'
import { type ChangeTask, WholeLightTask } from '../shared/LightPicker'
import type { MATTER_EXTENDED_LIGHT_PROTOCOL } from './MATTER_EXTENDED_LIGHT_PROTOCOL'

const key = 'light'
/**
 * Colours are stored as hue or as x, depending on the light, so either key counts. The record
 * check comes first because "in" throws on null and other primitives.
 */
const isColor = (setting: Params): boolean => isRecord(setting) && ('currentHue' in setting || 'currentX' in setting)

/** A scene's action: switches a Matter light and sets its brightness, white or colour. It stores the light's own params. */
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
  /**
   * White stays first, because chosenLight takes the first kind for an action that has only a
   * level.
   */
  get kinds(): readonly Kind[] {
    const tabs = this.light.getTabs()
    return (['white', 'color'] as const).filter((kind) => tabs[kind])
  }
  getPicker(change: ChangeTask) {
    const { kinds, chosenLight } = this
    return {
      kinds,
      chosenLight,
      hasOneWhite: !this.light.isSupportCTColorControl(),
      word: this.value['switch'],
      // Turning off drops the level and colour, so turning on again starts with the switch alone.
      onTurn: (word: string) =>
        change(() => (this.value = word === 'off' ? { switch: word } : { ...this.value, switch: 'on' })),
      onChange: (next: ChosenLight) => change(() => this.setChosenLight(next)),
    }
  }
  get chosenLight(): ChosenLight {
    const { currentLevel, colorTemperatureMireds: mireds } = this.value
    // Mireds mean white. A level alone fits either kind, so the light's first one is shown; with
    // neither, no kind is chosen.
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
    // A change without a kind, such as a moved brightness slider, stays on the current tab.
    const isOther = 'kind' in change && change.kind !== kind
    const tab = (isOther ? change.kind : kind) === 'color' ? colors : white
    const value = color ?? temperature
    const touched = { ...(brightness !== undefined && { brightness }), ...(value !== undefined && { value }) }
    const { currentHue, currentSaturation, currentX, currentY, currentZ, currentSumXYZ, ...rest } = this.value
    // Another kind starts afresh, so that white and colour never mix. A new colour replaces all
    // old colour keys, because readColor would prefer a leftover hue to new x and y.
    const before = isOther ? { switch: 'on' } : color ? rest : this.value
    // A temperature of 30 is stored as 396 mireds, since pages count from warm to cold here;
    // chosenLight turns it back into 30.
    this.value = { ...before, ...tab?.toParams(touched as any, { brightness: 100, value: 50 as any }) }
  }
  override getDesc(): string {
    const { kind, brightness } = this.chosenLight
    if (!kind || this.disable || this.value['switch'] === 'off') return ''
    // With only a level, the kind is a guess from the light's tabs, so the description leaves it
    // out.
    const isLevel = !isColor(this.value) && this.value['colorTemperatureMireds'] === undefined
    return nameLight(isLevel ? undefined : kind, brightness)
  }
  override getSentence(name: string, isCondition: boolean): string {
    return [describeOnOff(name, this.value['switch'], isCondition), this.getDesc()].filter(Boolean).join(', ')
  }
  /**
   * Empty params, which a disabled task returns, give no task.
   */
  static override createWithObject(params: Params, device: any): SceneOperation[] {
    return Object.keys(params).length ? [new MatterLightTask({ key, device, value: params, enable: true })] : []
  }
}

export const matterLightScenes: SceneTemplate = { ...onOff('switch'), taskOperations: { [key]: MatterLightTask } }
