/*
 * Defines which conditions and actions a scene can use with thermostats. The two templates at the
 * end map a param's name to the operation class that edits it. Both mode classes share
 * `ModeOperation`, which turns the stored value into a number, offers the choices from `modes` and
 * writes the description and the server's condition; they differ only in their mode numbers and
 * default.
 */
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { OnOffSceneOperation } from '../../../things/kits/channelSwitch/OnOffSceneOperation'
import { ChoiceOperation } from '../../../things/kits/pickers/ChoiceOperation'
import type { OnChangeOperation, SceneOperationProps } from '../../../things/scenes/sceneContract'
import type { SceneTemplate } from '../../../things/templates/template'
import { modeNames } from './timerOperation'

/** How the thermostat works, by its own numbers. */
abstract class ModeOperation extends ChoiceOperation<number> {
  /**
   * Subclasses set this as a field, which happens after the constructor below has run, so that
   * constructor must not read it.
   */
  protected abstract readonly modes: readonly (readonly [mode: number, name: TextKey])[]

  constructor({ value, ...props }: SceneOperationProps) {
    // An empty text has to be caught first, as `Number('')` is 0, a valid mode in
    // `ThermostatWorkModeOperation`. A stored '2' becomes 2, which the strict comparison in
    // `getDesc` needs.
    super({ ...props, value: value === undefined || value === '' ? undefined : Number(value) })
  }
  protected override getName(): string {
    return I18n.t('THERMOSTAT_CHANGE_MODE')
  }
  protected override getChoices() {
    return this.modes.map(([value, name]) => ({ value, text: I18n.t(name) }))
  }
  /**
   * With key `workMode` and value 2 this gives `update.params.workMode=='2'`.
   */
  override getServerStr(): string {
    return this.disable ? '' : `update.params.${this.key}=='${this.value}'`
  }
  /**
   * Empty also for a number that isn't in `modes`.
   */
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

export class ThermostatModeOperation extends ModeOperation {
  static readonly ACTION_WORK_MODE_KEY = 'workMode'
  static readonly ACTION_PARAMS = { workMode: [1, 2] }
  protected readonly modes = [
    [1, 'MANUAL_MODEL'],
    [2, 'program_mode'],
  ] as const
  override getDefaultValue(): number {
    return 1
  }
}
export class ThermostatWorkModeOperation extends ModeOperation {
  static readonly THERMOSTAT_WORK_MODE_ACTION_KEY = 'workMode'
  /**
   * The position in `modeNames` is the number sent, so reordering that list would change what
   * scenes do.
   */
  protected readonly modes = modeNames.map((name, mode) => [mode, name] as const)
  override getDefaultValue(): number {
    return 0
  }
}
export class ChildLockActionOperation extends OnOffSceneOperation {
  static readonly ACTION_CHILD_LOCK_KEY = 'childLock'
  static readonly ACTION_RGB_COLOURFUL_LIGHT_KEY = 'color'
  static readonly ACTION_PARAMS = { childLock: ['on', 'off'], color: ['on', 'off'] }
  override getDesc(): string {
    return this.disable ? '' : `${I18n.t('CHILD_LOCK')}: ${super.getDesc()}`
  }
  /** "Turn on Hall thermostat" would be another thing. */
  override getSentence(): string {
    return ''
  }
}

/**
 * The child lock can be set by a scene but can't start one.
 */
export const thermostatScenes: SceneTemplate = {
  conditionOperations: { switch: OnOffSceneOperation, workMode: ThermostatModeOperation },
  taskOperations: {
    switch: OnOffSceneOperation,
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
