import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { type OnOffChoice, OnOffOperationComponent } from '../../../../things/scenes/OnOffOperationComponent'
import { describeOnOff } from '../../../../things/scenes/describeOnOff'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../../things/scenes/sceneContract'
import type { Params } from '../../../../things/templates/template'
import { EntryPart, isEndedBy, WhitePart } from '../../shared/lightParts'
import { getPresetSource } from '../presets/presets'

const isWord = (value: unknown): boolean => value === 'on' || value === 'off'
const unclear: Verified = { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL }

/** The part of a scene's action that turns a lamp on or off, for lamps that never answer. */
abstract class ListeningSwitchOperation extends SceneOperation<OnOffChoice> {
  static readonly ACTION_SWITCH_KEY = 'switch'
  static readonly ACTION_PARAMS: Params = { switch: ['on', 'off'] }
  /** Whether the user can take the choice out of the action. */
  protected readonly mayClear: boolean = false

  override getDefaultValue(): OnOffChoice {
    return 'on'
  }
  override verify(): Verified {
    return this.disable || isWord(this.value) ? verified : unclear
  }
  override getDesc(): string {
    return this.disable ? '' : I18n.t(this.value === 'on' ? 'ON' : 'OFF')
  }
  override getSentence(name: string, isCondition: boolean): string {
    return this.disable ? '' : describeOnOff(name, this.value, isCondition)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    const choose = (value: OnOffChoice | undefined) => {
      const wasOff = this.disable
      this.value = value ?? 'on'
      this.disable = !value
      if (wasOff === this.disable) onChange?.(this.key, this.value)
      else onChange?.(`${this.key}.disable`, this.disable)
    }
    const chosen = this.disable ? undefined : this.value
    return (
      <OnOffOperationComponent
        key={chosen ?? ''}
        mayClear={this.mayClear}
        defaultValue={chosen}
        onSubmitSwitch={choose}
      />
    )
  }
}

interface HasCommandCodes {
  getCommandCode(command: unknown): Params
}
/** The commands for on and off of each type. */
const commands: Record<number, readonly [on: unknown, off: unknown]> = {
  123: ['turnWTLightOn', 'turnWTLightOff'],
  124: ['turnRGBLightOn', 'turnRGBLightOff'],
  125: ['turnRGBLightOn', 'turnRGBLightOff'],
  148: [true, false],
}
/** Turns a lamp on or off. These lamps have no other action in scenes. */
export class BleLightSwitchOperation extends ListeningSwitchOperation {
  /** The lamp's own command for "on" or "off". */
  private get command(): unknown {
    const [on, off] = commands[this.uiid] ?? []
    return this.value === 'on' ? on : off
  }
  /** The params to send: a gateway gets plain ones, because it doesn't know the lamp's own commands. */
  override getSendOperationParams(): Params {
    return this.device.online
      ? this.getServerParams()
      : (this.protocol as unknown as HasCommandCodes).getCommandCode(this.command)
  }
  /** Chooses “on” when the user adds another part to the action, as that needs the light. */
  override onChangeOperation(key: string, value?: unknown): void {
    if (key.endsWith('.disable') && value === false) this.value = 'on'
  }
}

/** "On" or "off" for lamps whose actions also have lights, modes and presets. An action with a preset has neither. */
export class BleLight166SwitchOperation extends ListeningSwitchOperation {
  protected override readonly mayClear = true

  /** Takes “on” and “off” out of an action that gets a preset, and chooses “on” for one that gets a light or a mode. */
  override onChangeOperation(key: string, value?: unknown): void {
    const { enabledIfEnabled = [] } = this.otherProps
    if (isEndedBy(key, value, this.otherProps)) this.disable = true
    if (value !== false || !enabledIfEnabled.includes(key.split('.')[0])) return
    this.disable = false
    this.value = 'on'
  }
}

/** Starts one of the lamp's modes, or one of its six presets. */
export class BleLightModeOrSceneOperation extends EntryPart<string | number | undefined> {
  static readonly ACTION_MODE_KEY = 'lightMode'
  static readonly ACTION_MODE_PARAMS: Params = { lightMode: '' }
  static readonly ACTION_SCENE_KEY = 'scene'
  static readonly ACTION_SCENE_PARAMS: Params = { scene: [0, 1, 2, 3, 4, 5] }

  constructor(props: SceneOperationProps) {
    super(props)
    this.value ??= this.source[0]?.type
  }
  private get isScene(): boolean {
    return this.key === BleLightModeOrSceneOperation.ACTION_SCENE_KEY
  }
  get title(): TextKey {
    return this.isScene ? 'RGB_SCENARIO' : 'MODEL'
  }
  protected get source() {
    return this.isScene ? getPresetSource() : (this.otherProps['getModeMap']?.() ?? [])
  }
  /** Whether the value is one of the six presets, or the name of a mode. */
  private static isKnown(key: string, value: unknown): boolean {
    return key === this.ACTION_SCENE_KEY ? this.ACTION_SCENE_PARAMS['scene'].includes(value) : Boolean(value)
  }
  override verify(): Verified {
    return this.disable || BleLightModeOrSceneOperation.isKnown(this.key, this.value) ? verified : unclear
  }
  static override createWithObject(params: Params, device: any, key = ''): SceneOperation[] {
    return this.isKnown(key, params[key]) ? [new this({ key, value: params[key], device, enable: true })] : []
  }
}

/**
 * The white of the oldest lamp with colour and white. It is this lamp's only action in scenes, so it is chosen from the
 * start.
 */
export class BleLightColorTempOperation extends WhitePart {
  static readonly ACTION_COLOR_TEMP_KEY = 'colorTemp'

  constructor(props: SceneOperationProps) {
    super(props)
    this.disable = Boolean(props['disable'])
  }
}
