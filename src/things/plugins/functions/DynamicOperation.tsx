import { action, observable } from 'mobx'
import { Observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { LogUtil } from '../../../core/log/LogUtil'
import {
  type OnChangeOperation,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../scenes/sceneContract'
import type { Params } from '../../templates/template'
import {
  getChangedFunctionResult,
  getDisableRuleByOperationRules,
  getDynamicDeviceFunctionByKey,
  getModel,
  getOperationRulesByFunctionKey,
} from './DynamicDeviceFunctions'
import { getLabel } from './labels'
import { type FunctionEntry, type FunctionModel, type FunctionSection, isSet, type SectionName } from './model'

/** Stands in a rule for the value that the function had last, and then gets back. */
const lastValue = '$LAST'
const getSectionName = (isCondition: boolean): SectionName =>
  isCondition ? 'funcsForSceneCondition' : 'funcsForSceneTask'

const isRequired = ({ requiredFunctions = [], requireFunctions = [] }: FunctionSection, key: string): boolean =>
  [...requiredFunctions, ...requireFunctions].includes(key)

/**
 * The scene operation for one function of a device that a plug-in serves. The device's model says which values it has, and how
 * one choice affects the others.
 */
export abstract class DynamicOperation<V = any> extends SceneOperation<V | null> {
  readonly isCondition: boolean
  /** Other params that the scene has stored together with this function. */
  extraParams?: Params | undefined
  /** The key of the function whose value disables this one. */
  disableByKey: string | null = null
  /** Observed by the editor, so that it is rendered again: `value` and `disable` aren't observable. */
  @observable private accessor changes = 0

  constructor(props: SceneOperationProps & { extraParams?: Params }) {
    super(props)
    const { isCondition = false, value, extraParams } = props
    this.isCondition = isCondition
    this.extraParams = extraParams
    this.disableByKey = this.config?.[this.key]?.[0]?.key ?? null
    this.disable ||= this.forbidden || (!isSet(value) && !this.beginsOn)
    if (this.disable && !isSet(value)) this.value = this.getOffValue()
  }
  /** A new scene entry starts with a value only if the function is the only one, or required. */
  private get beginsOn(): boolean {
    const section: FunctionSection | undefined = this.model[getSectionName(this.isCondition)]
    if (!section || !isSet(this.value)) return false
    return section.functions.length === 1 || (isSet(this.entry.defaultValue) && isRequired(section, this.key))
  }
  get model(): FunctionModel {
    return getModel(this.device)
  }
  get entry(): FunctionEntry {
    return getDynamicDeviceFunctionByKey(this.key, this.model) ?? { key: this.key, type: '', nameKey: '' }
  }
  get name(): string {
    return this.getText(this.entry.nameKey) || this.key
  }
  protected getText(nameKey?: string): string | undefined {
    return getLabel(this.model, nameKey)
  }
  /** Whether another function's choice rules this one out. */
  get forbidden(): boolean {
    return this.disableByKey !== null
  }
  override getDefaultValue(): V | null {
    return (this.entry.defaultValue ?? null) as V | null
  }
  /** The value that means "nothing chosen". */
  protected getOffValue(): V | null {
    return null
  }

  // Choosing

  /** Sets the value, and informs the operations of the other functions. */
  @action protected choose(value: V | null, disable: boolean, onChange?: OnChangeOperation): void {
    this.value = value
    this.disable = disable
    this.changes++
    onChange?.(this.key, disable ? null : value, disable)
  }
  /** Sets the value; choosing the same one again clears it. */
  protected chooseOrClear(value: V | null, onChange?: OnChangeOperation): void {
    const next = value === this.value && !this.disable ? null : value
    this.choose(next, !isSet(next), onChange)
  }

  /** Disables this function if another one's stored choice rules it out. Called when the editor opens. */
  override begin(operations: readonly SceneOperation[], section: SectionName): void {
    const driver = operations.find(
      (one) => one !== this && this.isDisabledBy(one.key, one.disable ? null : one.value, section),
    )
    if (driver) this.followRule(driver.key, true)
    // until the other function is chosen, its default value disables this one
    else if (operations.some((one) => one.key === this.disableByKey && !one.disable)) this.disableByKey = null
  }
  private isDisabledBy(key: string, value: unknown, section: SectionName): boolean {
    const rules = getOperationRulesByFunctionKey(key, this.model, section) ?? []
    return getDisableRuleByOperationRules(rules, this.key, value)
  }
  @action override onChangeOperation(
    key: string,
    value?: unknown,
    _disable?: boolean,
    _operations?: readonly SceneOperation[],
    section: SectionName = getSectionName(this.isCondition),
  ): void {
    try {
      const isDisabled = this.isDisabledBy(key, value, section)
      this.followRule(key, isDisabled)
      const rules = getOperationRulesByFunctionKey(key, this.model, section)
      this.applyRuledValue(getChangedFunctionResult(rules, this.key, value), isDisabled)
      this.changes++
    } catch (error) {
      LogUtil.error('DynamicOperation ', this.uiid, ' ', (error as Error)?.message)
    }
  }
  /** Disables this function when another one's choice rules it out, and enables it again when that choice changes. */
  protected followRule(key: string, isDisabled: boolean): void {
    if (isDisabled) {
      this.disable = true
      this.disableByKey = key
    } else if (this.disableByKey === key) {
      this.disableByKey = null
      this.disable = !isSet(this.value)
    }
  }
  /** Sets the value that a rule gives this function after another one's choice, if there is one. */
  private applyRuledValue(changed: unknown, isDisabled: boolean): void {
    if (changed === undefined) return
    if (changed !== lastValue) {
      this.value = changed as V | null
      this.disable = changed === null
    } else if (!isDisabled) this.disable = !isSet(this.value)
  }

  // Words

  protected abstract describeValue(): string
  override getDesc(): string {
    if (this.disable || !isSet(this.value)) return ''
    const { name } = this
    const value = this.describeValue()
    const isNamed = value.toLowerCase().includes(name.toLowerCase()) // "Speed 3"
    return isNamed ? value : `${name} ${value}`.trim()
  }
  override verify(): Verified {
    return this.disable || isSet(this.value) ? verified : { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL }
  }

  // The cloud's form

  override getServerStr(): string {
    return this.disable || !isSet(this.value) ? '' : `update.params.${this.key}==${String(this.value)}`
  }
  /** The params of the action, with those in `extraParams` that have no operation of their own. */
  override getServerParams(): Params {
    if (this.disable || !isSet(this.value)) return {}
    const { functions = [], needExtraParams } = this.model.funcsForSceneTask ?? { functions: [] }
    const others = Object.entries(this.extraParams ?? {}).filter(([key]) => !functions.includes(key))
    return { ...Object.fromEntries(others), ...(needExtraParams && this.entry.extra), [this.key]: this.value }
  }
  override copyValue(other: SceneOperation<V | null>): void {
    super.copyValue(other)
    const { extraParams } = other as Partial<DynamicOperation<V>>
    if (extraParams) this.extraParams = extraParams
    if (!this.disable) this.disableByKey = null
  }
  override toCutsomSceneJson(): Params {
    return { ...this.toJson(), ...(this.extraParams && { extraParams: this.extraParams }) }
  }

  // Drawing

  protected abstract renderEditor(onChange: OnChangeOperation | undefined, isCondition: boolean): ReactNode
  private render(onChange: OnChangeOperation | undefined, isCondition: boolean) {
    return <Observer>{() => <>{this.changes >= 0 && this.renderEditor(onChange, isCondition)}</>}</Observer>
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.render(onChange, true)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.render(onChange, false)
  }

  static override createWithString(
    this: SceneOperationClass,
    expression: string,
    device: any,
    key = '',
  ): SceneOperation[] {
    const term = readTerms(expression).find((one) => one.key === key && one.sign === '==')
    return term ? [new this({ key, value: term.value, device, isCondition: true })] : []
  }
  static override createWithObject(this: SceneOperationClass, params: Params, device: any, key = ''): SceneOperation[] {
    const model = getModel(device)
    if (!(key in params) || !getDynamicDeviceFunctionByKey(key, model)) return []
    const { [key]: value, ...others } = params
    // the mode "manual" that goes with a speed is no choice of a mode
    if (model.functions!.some((entry) => entry.key !== key && entry.extra?.[key] === value)) return []
    const extraParams = Object.keys(others).length ? others : undefined
    return [new this({ key, value, device, extraParams, enable: true })]
  }
}
