import { I18n } from '../../../core/texts/I18n'
import { ChoiceOperation } from '../../../things/kits/pickers/ChoiceOperation'
import { PickerCard } from '../../../things/kits/pickers/PickerCard'
import { TemperatureOperation } from '../../../things/kits/readings/conditions'
import { NumberField } from '../../../things/kits/readings/NumberField'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { getTempText, getWorkModeText, workModes } from './display'
import { highestTarget, lowestTarget } from './model'
import type { WorkMode } from './protocol'

const targetKey = 'manTargetTemp'

/** A scene's condition: the valve starts or stops heating. */
class ValveStateOperation extends ChoiceOperation<string> {
  protected override getName(): string {
    return I18n.t('CURRENT_STATUS')
  }
  protected override getChoices() {
    return [
      { value: '1', text: I18n.t('HEATING') },
      { value: '0', text: I18n.t('INSULATION_NEW') },
    ]
  }
  override getDesc(): string {
    return this.disable ? '' : (this.getChoices().find(({ value }) => value === this.value)?.text ?? '')
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
}

/** A scene's condition for the room's temperature. The valve counts in tenths of a degree. */
class ValveTemperatureOperation extends TemperatureOperation {
  static override readonly ACTION_PARAMS = { temperature: [0, 50] } as never
  /** Writes the condition with tenths of a degree in place of degrees. */
  override getServerStr(): string {
    return super.getServerStr().replaceAll(/([<>]=?)(-?[\d.]+)/g, (_, sign, degrees) => sign + Math.round(degrees * 10))
  }
}

/** The valve's mode that a scene sets. */
class ValveModeOperation extends ChoiceOperation<WorkMode> {
  protected override getName(): string {
    return I18n.t('VALVE_MODE')
  }
  protected override getChoices() {
    return workModes.map((value) => ({ value, text: getWorkModeText(value) }))
  }
  override getDesc(): string {
    return this.disable ? '' : getWorkModeText(this.value)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
  /** A target needs manual mode, so other modes are taken out of the action. */
  override onChangeOperation(key: string, _value?: unknown, disable?: boolean): void {
    if (key === targetKey && !disable && this.value !== '0') this.switchOff()
  }
}

/** The target that a scene sets, in tenths of a degree. It also switches the valve to manual mode. */
class ValveTargetOperation extends SceneOperation<number | undefined> {
  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= this.value === undefined
  }
  override verify(): Verified {
    const { value, disable } = this
    if (disable || (value! >= lowestTarget && value! <= highestTarget && value! % 5 === 0)) return verified
    const msg = I18n.t('VALVE_TARGET_RANGE', { from: getTempText(lowestTarget), to: getTempText(highestTarget) })
    return { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL, msg }
  }
  override getDesc(): string {
    return this.disable ? '' : `${I18n.t('THERMOSTAT_SET_AT')} ${getTempText(this.value)}`
  }
  override getServerParams(): Params {
    return this.disable ? {} : { workMode: '0', [this.key]: this.value }
  }
  /** Takes the target out of an action that gets another mode than the manual one. */
  override onChangeOperation(key: string, value?: unknown, disable?: boolean): void {
    if (key !== 'workMode' || disable || value === '0') return
    this.value = undefined
    this.disable = true
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    const choose = (degrees: number | undefined) => {
      this.value = degrees === undefined ? undefined : Math.round(degrees * 10)
      this.disable = degrees === undefined
      onChange?.(this.key, this.value, this.disable)
    }
    return (
      <PickerCard title={I18n.t('THERMOSTAT_SET_AT')}>
        <NumberField
          label={I18n.t('THERMOSTAT_SET_AT')}
          unit="℃"
          value={this.disable ? undefined : this.value! / 10}
          onChange={choose}
        />
      </PickerCard>
    )
  }
}

export const valveScenes: SceneTemplate = {
  conditionOperations: { workState: ValveStateOperation, temperature: ValveTemperatureOperation },
  taskOperations: { workMode: ValveModeOperation, [targetKey]: ValveTargetOperation },
  sceneSupportGroupThing: true,
}
