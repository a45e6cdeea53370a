import { observable } from 'mobx'
import { I18n, type TextKey, writeNumber, writePercent } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import { writeReading } from '../../../core/util/words'
import { DeviceHelper } from '../../model/DeviceHelper'
import { describeOnOff } from '../../scenes/describeOnOff'
import {
  type ExpressionTerm,
  type OnChangeOperation,
  readTerms,
  type SceneOperation,
  type SceneOperationClass,
  VERIFY_CODE,
  type Verified,
} from '../../scenes/sceneContract'
import { laterView } from '../../templates/later'
import type { Params } from '../../templates/template'
import { DynamicDeviceOperations, getOptionItemByFunctionOptionKey } from './DynamicDeviceFunctions'
import { DynamicOperation } from './DynamicOperation'
import { UnilateralClosedInterval } from './intervals'
import { type FunctionEntry, isSet, type SectionName } from './model'

// The scene operations of devices that plug-ins serve. Their editors are loaded when they are needed.
const editors = () => import('./editors/editors')
const NumberEditor = laterView(async () => (await editors()).DynamicDeviceNumberComponent)
const EventEditor = laterView(async () => (await editors()).DynamicDeviceEventComponent)
const ColorEditor = laterView(async () => (await editors()).DynamicDeviceColorComponent)
const BooleanEditor = laterView(async () => (await editors()).DynamicDeviceBooleanComponent)
const SwitchEditor = laterView(async () => (await editors()).DynamicDeviceSwitchComponent)
const SwitchesEditor = laterView(async () => (await editors()).DynamicDeviceSwitchesComponent)

/** Removes the small error of calculations with fractions: 4.1 times 100 is a little less than 410. */
const roundOff = (value: number): number => Number(value.toPrecision(12))

/** A number to set, or a limit for a reading. `value` is in the device's own unit, `shownValue` in the user's. */
export class DynamicNumberDeviceOperation extends DynamicOperation<number> {
  readonly defaultOperator = UnilateralClosedInterval.operators[0]!
  /** Null while another function's choice disables this one. */
  @observable accessor operator: string | null = this.forbidden ? null : this.defaultOperator
  /** The operator that the user has chosen last. */
  tempOperator?: string | undefined

  override getDefaultValue(): number {
    const { defaultValue, min = 0 } = this.entry
    return this.toDevice(Number(defaultValue ?? min))
  }
  protected override getOffValue(): number {
    return this.getDefaultValue()
  }
  /** Converts a number from the user's unit into the device's. */
  private toDevice(shown: number): number {
    const { multiple } = this.entry
    return multiple && shown ? roundOff(shown * multiple) : shown
  }
  get shownValue(): number {
    return roundOff(Number(this.value) / (this.entry.multiple || 1))
  }

  _onSubmitAction(value: number, onChange?: OnChangeOperation): void {
    this.choose(this.toDevice(value), false, onChange)
  }
  private readonly submit = (onChange?: OnChangeOperation) => (value: number, operator: string, disable: boolean) => {
    if (operator) this.operator = this.tempOperator = operator
    this.choose(this.toDevice(value), disable, onChange)
  }
  /** Also takes the comparison away while another function's choice rules this one out. */
  protected override followRule(key: string, isRuledOut: boolean): void {
    super.followRule(key, isRuledOut)
    if (isRuledOut) this.operator = null
    else this.operator ??= this.tempOperator ?? this.defaultOperator
  }
  override begin(operations: readonly SceneOperation[], section: SectionName): void {
    super.begin(operations, section)
    if (!this.forbidden) this.operator ??= this.defaultOperator
  }

  /** "25 °C", or "≥ 25 °C" for a limit. */
  protected describeValue(): string {
    const { unit } = this.entry
    const sign = { '>=': '≥ ', '<=': '≤ ' }[this.isCondition ? (this.operator ?? '') : ''] ?? ''
    return sign + (unit ? writeReading(this.shownValue, unit) : writeNumber(this.shownValue))
  }
  /** The limit as the cloud stores it in a scene's trigger: "update.params.temperature>=250". */
  override getServerStr(): string {
    const { operator, disable, key, value } = this
    return disable || !isSet(value) ? '' : `update.params.${key}${operator ?? this.defaultOperator}${value}`
  }
  override copyValue(other: SceneOperation<number | null>): void {
    super.copyValue(other)
    const { operator, tempOperator } = other as Partial<DynamicNumberDeviceOperation>
    if (operator) this.operator = operator
    this.tempOperator = tempOperator ?? operator ?? this.tempOperator
  }
  override toJson(): Params {
    return { ...super.toJson(), operator: this.operator }
  }
  protected renderEditor(onChange: OnChangeOperation | undefined, isCondition: boolean) {
    const { min, max, step, unit } = this.entry
    return (
      <NumberEditor
        {...{ min, max, step, unit }}
        name={this.name}
        forbidden={this.forbidden}
        disable={this.disable}
        value={this.shownValue}
        operator={this.operator ?? ''}
        type={isCondition ? UnilateralClosedInterval.type : ''} // an action sets it, and compares nothing
        onsubmitAction={this.submit(onChange)}
      />
    )
  }
  static override createWithString(
    this: SceneOperationClass,
    expression: string,
    device: any,
    key = '',
  ): SceneOperation[] {
    const isOwn = (one: ExpressionTerm) => one.key === key && UnilateralClosedInterval.operators.includes(one.sign)
    const term = readTerms(expression).find(isOwn)
    if (!term) return []
    const operation = new this({ key, value: term.value, device, isCondition: true })
    return [Object.assign(operation, { operator: term.sign, tempOperator: term.sign })]
  }
}

/** The option with this value. Conditions hold all values as texts, so they are also compared as such. */
const findOption = (value: unknown, { optionArray = [], ...entry }: FunctionEntry) =>
  getOptionItemByFunctionOptionKey(value, { ...entry, optionArray }) ??
  optionArray.find(({ key }) => String(key) === String(value))

/** The props that all editors have in common. */
const getEditorProps = ({ key, device, value, disable, forbidden, entry }: DynamicOperation) => {
  const option = findOption(value, entry)
  return { functionKey: key, device, value: disable ? null : option ? option.key : value, disable: forbidden }
}

/** A function with a few options. */
export class DynamicEnumDeviceOperation extends DynamicOperation<string> {
  /** The last choice, which comes back when the function is switched on again. */
  tempValue?: string | null

  _onSubmitAction(option: string | null, onChange?: OnChangeOperation): void {
    if (this.entry.disallowEmpty && option === this.value && !this.disable) return
    this.chooseOrClear(option, onChange)
    this.tempValue = this.value ?? this.tempValue
  }
  /** Adds the function to the scene, with the last choice, or takes it out. */
  onEnableSwitch(defaultValue: string, enabled: boolean, onChange?: OnChangeOperation): void {
    this.choose(enabled ? (this.tempValue ?? defaultValue) : null, !enabled, onChange)
  }
  protected describeValue(): string {
    return this.getText(findOption(this.value, this.entry)?.nameKey) ?? String(this.value)
  }
  protected renderEditor(onChange?: OnChangeOperation) {
    return (
      <BooleanEditor
        {...getEditorProps(this)}
        onSubmitAction={(option) => this._onSubmitAction(option as string | null, onChange)}
      />
    )
  }
  /** Reads the operation at `index` of `operations`. Always returns one; if the condition lacks it, it is switched off. */
  static override createWithString(
    this: SceneOperationClass,
    expression: string,
    device: any,
    ownKey = '',
    operations: Record<string, SceneOperationClass> = {},
    index = 0,
  ): SceneOperation[] {
    const key = Object.keys(operations)[index] ?? ownKey
    const value = readTerms(expression).findLast((term) => term.key === key)?.value
    return [new this({ key, value, device, isCondition: true, enable: value !== undefined })]
  }
}

/** A function that happens once, such as a restart. */
export class DynamicEventDeviceOperation extends DynamicOperation {
  override getDefaultValue(): unknown {
    return this.entry.value ?? null
  }
  _onSubmitAction(value: unknown, onChange?: OnChangeOperation): void {
    this.chooseOrClear(value, onChange)
  }
  protected describeValue(): string {
    return ''
  }
  protected renderEditor(onChange?: OnChangeOperation) {
    return <EventEditor {...getEditorProps(this)} onSubmitAction={(value) => this._onSubmitAction(value, onChange)} />
  }
}

/** A function that is on or off. */
export class DynamicBooleanDeviceOperation extends DynamicOperation<unknown> {
  override getDefaultValue(): unknown {
    return this.entry.defaultValue ?? this.entry.optionArray?.[0]?.key ?? true
  }
  _onSubmitAction(value: unknown, onChange?: OnChangeOperation): void {
    this.choose(value, !isSet(value), onChange)
  }
  protected describeValue(): string {
    const option = findOption(this.value, this.entry)
    return this.getText(option?.nameKey) ?? (option ? '' : I18n.t(this.value ? 'ON' : 'OFF'))
  }
  /** "Turn on Lamp", if this is the device's only switch. */
  override getSentence(name: string, isCondition: boolean): string {
    const switches = (this.model.functions ?? []).filter(
      ({ type, key }) => type === 'boolean' && /switch|power/i.test(key),
    )
    const isTheSwitch = switches.length === 1 && switches[0]!.key === this.key && typeof this.value === 'boolean'
    return isTheSwitch ? describeOnOff(name, this.value ? 'on' : 'off', isCondition) : ''
  }
  protected renderEditor(onChange?: OnChangeOperation) {
    return <BooleanEditor {...getEditorProps(this)} onSubmitAction={(value) => this._onSubmitAction(value, onChange)} />
  }
}

type Colour = { r: number; g: number; b: number } | number
const isColour = (value: unknown): value is Colour =>
  typeof value === 'number' || (isSet(value) && ['r', 'g', 'b'].some((part) => part in Object(value)))

/** A colour, or a white from warm to cold. */
export class DynamicColorDeviceOperation extends DynamicOperation<Colour> {
  _onSubmitAction(color: unknown, onChange?: OnChangeOperation): void {
    const isGood = isColour(color)
    this.choose(isGood ? color : null, !isGood, onChange)
  }
  onEnableSwitch(_value: unknown, enabled: boolean, onChange?: OnChangeOperation): void {
    this.choose(this.value ?? (enabled ? this.getFirstValue() : null), !enabled, onChange)
  }
  /** The colour that is shown while none is chosen. */
  private getFirstValue(): Colour {
    const { colorType, defaultValue } = this.entry
    return (defaultValue as Colour | undefined) ?? (colorType === 'cct' ? 50 : { r: 255, g: 255, b: 255 })
  }
  protected describeValue(): string {
    return typeof this.value === 'number' ? writePercent(Math.round(this.value)) : ''
  }
  protected renderEditor(onChange?: OnChangeOperation) {
    return (
      <ColorEditor
        {...getEditorProps(this)}
        onSubmitAction={(color) => this._onSubmitAction(color, onChange)}
        onEnableSwitch={(enabled) => this.onEnableSwitch(null, enabled, onChange)}
      />
    )
  }
}

const words: Record<string, TextKey> = { on: 'ON', off: 'OFF', flip: 'REVERSE', keep: 'KEEP' }
const describeWord = (word: unknown): string => {
  const key = lookUp(words, word)
  return key ? I18n.t(key) : ''
}

/** A switch whose values are words: 'on', 'off', 'flip', 'keep'. */
export class DynamicSwitchDeviceOperation extends DynamicOperation<string> {
  onSubmitAction(value: string | null | undefined, onChange?: OnChangeOperation): void {
    this.choose(value ?? null, !isSet(value), onChange)
  }
  protected describeValue(): string {
    return describeWord(this.value)
  }
  protected renderEditor(onChange: OnChangeOperation | undefined, isCondition: boolean) {
    return (
      <SwitchEditor
        {...getEditorProps(this)}
        forbidden={this.forbidden}
        switchType={isCondition ? 0 : 1}
        onSubmitAction={(value) => this.onSubmitAction(value as string | null, onChange)}
      />
    )
  }
}

/** What a scene does with one of a device's switches, or expects of it: 'on', 'off', 'flip' or 'keep'. */
export interface Channel {
  outlet: number
  switch: string
}
const isChanged = (channel: Channel): boolean => channel.switch !== 'keep'

/** A function with several switches. */
export class DynamicSwitchesDeviceOperation extends DynamicOperation<Channel[]> {
  /** All switches of the device; 'keep' for those that the user hasn't chosen. */
  get channels(): Channel[] {
    const chosen = this.value ?? []
    const state: unknown = this.device?.unwatchedParams?.[this.key]
    const size = Math.max(Array.isArray(state) ? state.length : 1, ...chosen.map(({ outlet }) => outlet + 1))
    return Array.from(
      { length: size },
      (_, outlet) => chosen.find((one) => one.outlet === outlet) ?? { outlet, switch: 'keep' },
    )
  }
  onSubmitAction(list: Channel[], onChange?: OnChangeOperation): void {
    this.choose(list, !list.some(isChanged), onChange)
  }
  override verify(): Verified {
    if (this.disable || this.value?.some(isChanged)) return super.verify()
    return { error: VERIFY_CODE.ALL_CHANNEL_IS_KEEP }
  }
  private get chosen(): Channel[] {
    return this.disable ? [] : (this.value ?? []).filter(isChanged)
  }
  protected describeValue(): string {
    const describe = (one: Channel) =>
      `${DeviceHelper.getDeviceChannelName(this.device, one.outlet)} ${describeWord(one.switch)}`
    return this.chosen.map(describe).join(', ')
  }
  override getServerStr(): string {
    return this.chosen.map((one) => `update.params.${this.key}[${one.outlet}].switch==${one.switch}`).join('&&')
  }
  override getServerParams(): Params {
    return this.chosen.length ? { ...super.getServerParams(), [this.key]: this.chosen } : {}
  }
  protected renderEditor(onChange: OnChangeOperation | undefined, isCondition: boolean) {
    return (
      <SwitchesEditor
        name={this.name}
        device={this.device}
        value={this.disable ? this.channels.map((one) => ({ ...one, switch: 'keep' })) : this.channels}
        forbidden={this.forbidden}
        switchType={isCondition ? 0 : 2}
        onSubmitAction={(list) => this.onSubmitAction(list, onChange)}
      />
    )
  }
  static override createWithString(
    this: SceneOperationClass,
    expression: string,
    device: any,
    key = '',
  ): SceneOperation[] {
    const value = readTerms(expression).flatMap((term): Channel[] => {
      const [, name, outlet] = /^(.+)\[(\d+)\]\.switch$/.exec(term.key) ?? []
      return name === key ? [{ outlet: Number(outlet), switch: String(term.value) }] : []
    })
    return value.length ? [new this({ key, value, device, isCondition: true })] : []
  }
}

/** The class for each type of function, as plug-ins name the types. */
Object.assign(DynamicDeviceOperations, {
  number: DynamicNumberDeviceOperation,
  enum: DynamicEnumDeviceOperation,
  event: DynamicEventDeviceOperation,
  boolean: DynamicBooleanDeviceOperation,
  color: DynamicColorDeviceOperation,
  switch: DynamicSwitchDeviceOperation,
  switches: DynamicSwitchesDeviceOperation,
})
