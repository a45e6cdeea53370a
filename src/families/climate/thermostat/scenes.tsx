import { I18n, type TextKey } from '../../../core/texts/I18n'
import { readNumber } from '../../../core/util/outside'
import { OnOffSceneOperation } from '../../../things/kits/channelSwitch/OnOffSceneOperation'
import { ChoiceOperation } from '../../../things/kits/pickers/ChoiceOperation'
import { ChoiceWithOff } from '../../../things/kits/pickers/ChoiceWithOff'
import type { OnChangeOperation, SceneOperationProps } from '../../../things/scenes/sceneContract'
import type { SceneTemplate } from '../../../things/templates/template'
import { modeNames } from './timerOperation'

/** A scene's condition or action: the thermostat's mode, by the device's own numbers. */
abstract class ModeOperation extends ChoiceOperation<number> {
  protected abstract readonly modes: readonly (readonly [mode: number, name: TextKey])[]

  constructor({ value, ...props }: SceneOperationProps) {
    const mode = readNumber(value)
    super({ ...props, value: mode })
    this.disable ||= mode === undefined
  }
  protected override getName(): string {
    return I18n.t('THERMOSTAT_CHANGE_MODE')
  }
  protected override getChoices() {
    return this.modes.map(([value, name]) => ({ value, text: I18n.t(name) }))
  }
  override getServerStr(): string {
    return this.disable ? '' : `update.params.${this.key}=='${this.value}'`
  }
  override getDesc(): string {
    const mode = this.getChoices().find(({ value }) => value === this.value)
    return this.disable || !mode ? '' : `${this.getName()}: ${mode.text}`
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
}

/** The mode of a thermostat with Wi-Fi. */
export class ThermostatModeOperation extends ModeOperation {
  static readonly ACTION_WORK_MODE_KEY = 'workMode'
  static readonly ACTION_PARAMS = { workMode: [1, 2] }
  protected readonly modes = [
    [1, 'MANUAL_MODEL'],
    [2, 'program_mode'],
  ] as const
  /** A new condition or action starts with manual mode. */
  override getDefaultValue(): number {
    return 1
  }
}
/** The mode of a thermostat behind a hub. */
export class ThermostatWorkModeOperation extends ModeOperation {
  static readonly THERMOSTAT_WORK_MODE_ACTION_KEY = 'workMode'
  protected readonly modes = modeNames.map((name, mode) => [mode, name] as const)
  override getDefaultValue(): number {
    return 0
  }
}
/** Nothing is chosen at first, so that a scene changes only what the user picks. */
class ThermostatPowerOperation extends OnOffSceneOperation {
  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= !props.value
  }
}
/** The child lock in a scene's action. */
export class ChildLockActionOperation extends ThermostatPowerOperation {
  static readonly ACTION_CHILD_LOCK_KEY = 'childLock'
  /** The thermostat's coloured light, which is turned on and off like the child lock. */
  static readonly ACTION_RGB_COLOURFUL_LIGHT_KEY = 'color'
  static readonly ACTION_PARAMS = { childLock: ['on', 'off'], color: ['on', 'off'] }
  /** Names the child lock before "on" or "off", as the scene may turn the thermostat itself on, too. */
  override getDesc(): string {
    return this.disable ? '' : `${I18n.t('CHILD_LOCK')}: ${super.getDesc()}`
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    const choose = (word: 'on' | 'off' | undefined) => {
      this.value = word ?? this.getDefaultValue()
      this.disable = !word
      onChange?.(this.key, word, this.disable)
    }
    return (
      <ChoiceWithOff
        name={I18n.t('CHILD_LOCK')}
        choices={(['on', 'off'] as const).map((value) => ({ value, text: I18n.t(value === 'on' ? 'ON' : 'OFF') }))}
        value={this.disable || this.value === 'flip' ? undefined : this.value}
        onChoose={choose}
      />
    )
  }
  /** No sentence: "Turn on Hall thermostat" would say something else. */
  override getSentence(): string {
    return ''
  }
}

export const thermostatScenes: SceneTemplate = {
  conditionOperations: { switch: ThermostatPowerOperation, workMode: ThermostatModeOperation },
  taskOperations: {
    switch: ThermostatPowerOperation,
    workMode: ThermostatModeOperation,
    childLock: ChildLockActionOperation,
  },
  sceneSupportGroupThing: true,
}
export const zigbeeThermostatScenes: SceneTemplate = {
  conditionOperations: { [OnOffSceneOperation.ACTION_POWER_KEY]: OnOffSceneOperation },
  taskOperations: {
    [ThermostatWorkModeOperation.THERMOSTAT_WORK_MODE_ACTION_KEY]: ThermostatWorkModeOperation,
  },
}
