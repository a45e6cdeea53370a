/*
 * Turns meter readings into scene conditions and back. The user picks a decimal amount,
 * `getServerStr` writes it as a comparison in hundredths, and `createWithString` reads such a text
 * again through `read`. The shared base class holds the amount, the direction and the picker,
 * while the subclasses supply the key and the wording. Only power can also be compared with
 * "below". A condition without a readable amount is disabled and yields empty texts.
 */
import { I18n, type TextKey, writeNumber } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import {
  type OnChangeOperation,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
} from '../../../things/scenes/sceneContract'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Params } from '../../../things/templates/template'
import { AmountPicker, type PowerType } from '../../../things/kits/pickers/AmountPicker'

/** The cloud compares hundredths. */
const hundredths = 100
/**
 * An amount of '2.5' is stored as '250', and `fromStored` turns 250 back into '2.5'.
 */
const toStored = (value: string): string => String(hundredths * Number(value))
const fromStored = (value: number): string => String(Math.round(value) / hundredths)

/** The texts of a condition. */
interface Wording {
  title: TextKey
  /** A condition's text with its amount. */
  sentence: TextKey
  /**
   * A function, so that a translated unit is looked up when the picker is drawn and not when the
   * condition is created.
   */
  unit(): string
}

/** Starts a scene when a reading passes an amount. The amount is a decimal text. */
abstract class MeterCondition extends SceneOperation<string> {
  /**
   * Subclasses set this as a field, which happens after the constructor below has run, so that
   * constructor can't use it.
   */
  protected abstract readonly wording: Wording
  powerType: PowerType = 'greaterThan'

  /** Turns a condition without an amount off. */
  constructor(props: SceneOperationProps) {
    super(props)
    // Keeps a condition off if it already was. An empty text is no number and turns it off, while
    // '0' counts as an amount.
    this.disable ||= Number.isNaN(Number.parseFloat(this.value))
  }

  override getDefaultValue(): string {
    return ''
  }
  override getServerStr(): string {
    if (this.disable) return ''
    // For power above '2.5' this gives `update.params.power>250`.
    return `update.params.${this.key}${this.powerType === 'lessThan' ? '<' : '>'}${toStored(this.value)}`
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    const { title, unit } = this.wording
    const choose = (value: string, powerType: PowerType = 'greaterThan') => {
      // The condition is updated before `onChange` is called, so a listener already finds the new
      // values in it.
      Object.assign(this, { value, powerType, disable: Number.isNaN(Number.parseFloat(value)) })
      onChange?.(this.key, value, this.disable)
    }
    // The picker gets a direction if the device supports "below", or if the condition already uses
    // it, so a stored "below" isn't shown as "above".
    return (
      <AmountPicker
        title={I18n.t(title)}
        inputText={I18n.t(title)}
        unit={unit()}
        value={this.disable ? '' : this.value}
        powerType={this.mayBeLess() || this.powerType === 'lessThan' ? this.powerType : undefined}
        onChange={choose}
      />
    )
  }
  /** Whether the condition can also be "below" an amount. */
  protected mayBeLess(): boolean {
    return false
  }

  /** Reads a stored condition. */
  protected static read(Condition: SceneOperationClass, key: string, text: string, device: Thing): SceneOperation[] {
    // The first comparison with this key counts; terms with other keys or signs are skipped.
    const term = readTerms(text).find((one) => one.key === key && (one.sign === '>' || one.sign === '<'))
    // Without a match there is still a condition, empty and not enabled, which the user can fill
    // in.
    const condition = new Condition({
      key,
      device,
      value: term ? fromStored(term.value) : '',
      enable: Boolean(term),
    })
    // The direction can only be set now, as the field's initial value 'greaterThan' is assigned
    // during construction.
    return [Object.assign(condition, { powerType: term?.sign === '<' ? 'lessThan' : 'greaterThan' })]
  }
}

/** The power at this moment is above an amount, or below it. */
export class PowerOperation extends MeterCondition {
  static readonly ACTION_POWER_KEY = 'power'
  /** No page uses it, nor those of the classes below. */
  static readonly ACTION_PARAMS: Params = { power: 0 }
  protected readonly wording: Wording = {
    title: 'PROTECTION_SETTINGS_POWER',
    sentence: 'POWER_OPERATION_DESC',
    unit: () => 'W',
  }
  override getDesc(): string {
    if (this.disable) return ''
    const sentence = this.powerType === 'lessThan' ? 'POWER_LESS_OPERATION_DESC' : 'POWER_OPERATION_DESC'
    return I18n.t(sentence, { value: writeNumber(this.value) })
  }
  protected override mayBeLess(): boolean {
    return DeviceFunctionCreator.isSupportPowerLess(this.device)
  }
  override copyValue(other: PowerOperation): void {
    super.copyValue(other)
    // Without this, a copied "below" condition would keep the direction of its target.
    this.powerType = other.powerType
  }
  static override createWithString(this: SceneOperationClass, text: string, device: Thing): SceneOperation[] {
    // `this` is the class on which the method is called, so `read` creates a condition of that
    // class.
    return MeterCondition.read(this, 'power', text, device)
  }
}

/** The consumption of a day or a month is above an amount. */
abstract class ConsumptionCondition extends MeterCondition {
  override getDesc(): string {
    return this.disable ? '' : I18n.t(this.wording.sentence, { value: writeNumber(this.value) })
  }
}
/**
 * Looked up at each call, so it follows the current language.
 */
const energyUnit = () => I18n.t('ELECTRICITY_CONSUMPTION')

/** Today's consumption is above an amount. */
export class TodayPowerConsumptionOperation extends ConsumptionCondition {
  static readonly ACTION_CONSUMPTION_KEY = 'dayKwh'
  static readonly ACTION_PARAMS: Params = { dayKwh: 0 }
  protected readonly wording: Wording = {
    title: 'TODAYS_CONSUMPTION',
    sentence: 'TODAY_POWER_CONSUMPTION_DESC',
    unit: energyUnit,
  }
  static override createWithString(this: SceneOperationClass, text: string, device: Thing): SceneOperation[] {
    return MeterCondition.read(this, 'dayKwh', text, device)
  }
  static override createWithObject(this: SceneOperationClass, { dayKwh }: Params, device: Thing): SceneOperation[] {
    // Zero and an empty text, which `Number` also turns into 0, switch the condition off. A
    // missing amount passes here, but the constructor finds no number in it and disables the
    // condition.
    const enable = dayKwh === undefined || Number(dayKwh) !== 0
    return [new this({ key: 'dayKwh', value: dayKwh, device, enable })]
  }
}

/** This month's consumption is above an amount. */
export class MonthPowerConsumptionOperation extends ConsumptionCondition {
  static readonly ACTION_CONSUMPTION_KEY = 'monthKwh'
  static readonly ACTION_PARAMS: Params = { monthKwh: 0 }
  protected readonly wording: Wording = {
    title: 'CURRENT_MONTHS_CONSUMPTION',
    sentence: 'MONTH_POWER_CONSUMPTION_DESC',
    unit: energyUnit,
  }
  static override createWithString(this: SceneOperationClass, text: string, device: Thing): SceneOperation[] {
    return MeterCondition.read(this, 'monthKwh', text, device)
  }
  static override createWithObject(this: SceneOperationClass, { monthKwh }: Params, device: Thing): SceneOperation[] {
    // A number 0 or an empty text means that no amount has been chosen.
    const enable = monthKwh !== 0 && monthKwh !== ''
    return [new this({ key: 'monthKwh', value: monthKwh, device, enable })]
  }
}
