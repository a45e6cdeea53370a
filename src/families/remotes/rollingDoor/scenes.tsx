import { useState } from 'react'
import { View } from 'react-native'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { describeMotion, describeMotor } from '../../../things/kits/motor/describeMotor'
import type { Motion } from '../../../things/kits/motor/drive'
import { MotorActionEditor } from '../../../things/kits/motor/MotorActionEditor'
import { ChoiceOperation } from '../../../things/kits/pickers/ChoiceOperation'
import { PickerCard, pickerStyles } from '../../../things/kits/pickers/PickerCard'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../things/scenes/sceneContract'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import type { Choice } from '../../../ui/page/ChoiceBar'
import { Row } from '../../../ui/page/Row'

const motionOf: Readonly<Record<number, Motion>> = { 1: 'open', 2: 'pause', 3: 'close' }

/** As an action, opens or closes a door; as a condition, waits until it opens or closes. */
class RollerShutterSwitchOperation extends ChoiceOperation<number> {
  static readonly ACTION_KEY_OP_KEY: string = 'op'
  /** All values that the action can have. No page uses them, nor those of the classes below. */
  static readonly ACTION_PARAMS: Params = { op: [1, 3] }
  protected readonly motions: readonly number[] = [3, 1]

  /** A new entry may hold another type's value. */
  constructor({ value, ...props }: SceneOperationProps) {
    super({ ...props, value: Number(value) || 1 })
  }
  protected getName(): string {
    return I18n.t('TIMER_ACTION')
  }
  protected getChoices(): Choice<number>[] {
    return this.motions.map((value) => ({ value, text: describeMotion(motionOf[value]!) }))
  }
  override verify(): Verified {
    return this.motions.includes(this.value!) ? verified : { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL }
  }
  override getDesc(): string {
    return this.disable ? '' : I18n.t(this.value === 1 ? 'ON' : 'OFF')
  }
  override getSentence(name: string, isCondition: boolean): string {
    return describeMotor(name, { motion: motionOf[this.value!] ?? 'close' }, isCondition)
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
}

/** The keys by which the other actions of a window opener report whether the user has taken them back. */
const others = { per: 'per_fir', dtype: 'dtype_fir' } as const

/** Opens, stops or closes a window. */
export class WindowOpenerSwitchOperation extends RollerShutterSwitchOperation {
  protected override readonly motions = [3, 2, 1]
  /** Whether the user has taken back the other actions. Then this one is chosen again. */
  private perDisable = false
  private dtypeDisable = false

  override verify(): Verified {
    return verified
  }
  override getDesc(): string {
    return this.disable ? '' : describeMotion(motionOf[this.value!] ?? 'open')
  }
  /** Called when the user has changed one of the other actions of the window: only one of them can be chosen. */
  override onChangeOperation(key: string, _value?: unknown, disable = false): void {
    if (key === others.per) this.perDisable = disable
    else if (key === others.dtype) this.dtypeDisable = disable
    else return this.switchOff()
    if (this.perDisable && this.dtypeDisable) {
      this.disable = false
      this.value ??= 1
    }
  }
}

/** Turns this operation off in a new action, in which opening is chosen at first. */
function disableInNewAction(own: SceneOperation, operations: readonly SceneOperation[]): void {
  if (operations.some((one) => one instanceof WindowOpenerSwitchOperation && !one.disable)) own.disable = true
}

/** Opens a window a part of the way. */
class WindowOpenerSliderOperation extends SceneOperation<number> {
  static readonly ACTION_KEY_PER_KEY = 'per'
  static readonly ACTION_PARAMS: Params = { per: 50 }

  override getDefaultValue(): number {
    return 50
  }
  override getDesc(): string {
    return this.disable ? '' : writePercent(this.value)
  }
  override getSentence(name: string): string {
    return describeMotor(name, { place: this.value })
  }
  override begin(operations: readonly SceneOperation[]): void {
    disableInNewAction(this, operations)
  }
  override onChangeOperation(): void {
    this.disable = true
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    const choosePlace = ({ place = this.value }) => {
      this.value = place
      this.disable = false
      onChange?.(this.key, place)
    }
    return (
      <PickerCard title={I18n.t('MOTOR_POSITION')}>
        <MotorActionEditor
          motions={[]}
          place={{}}
          value={this.disable ? {} : { place: this.value }}
          onChange={choosePlace}
        />
      </PickerCard>
    )
  }
}

function TiltRow({ isChosen, onPress }: { isChosen: boolean; onPress(isChosen: boolean): void }) {
  const [picked, setPicked] = useState(isChosen)
  const toggleTilt = () => {
    setPicked(!picked)
    onPress(!picked)
  }
  return (
    <View style={pickerStyles.use().frame}>
      <Row name={I18n.t('IN_DOWN')} picked={picked} several onPress={toggleTilt} />
    </View>
  )
}

/** Tilts a window. */
class WindowOpenerInsideOperation extends SceneOperation<number> {
  static readonly ACTION_KEY_DETYPE_KEY = 'dtype'
  static readonly ACTION_PARAMS: Params = { dtype: 6 }

  override getDefaultValue(): number {
    return 6
  }
  override getDesc(): string {
    return this.disable ? '' : I18n.t('IN_DOWN')
  }
  override begin(operations: readonly SceneOperation[]): void {
    disableInNewAction(this, operations)
  }
  override onChangeOperation(): void {
    this.disable = true
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    if (!DeviceFunctionCreator.isSupportWindowOpenerInside(this.device)) return null
    const chooseTilt = (isChosen: boolean) => {
      this.disable = !isChosen
      this.value = 6
      if (isChosen) return onChange?.(this.key, this.value)
      // without the tilt, opening or closing is chosen again
      for (const other of Object.values(others)) onChange?.(other, undefined, true)
    }
    return <TiltRow isChosen={!this.disable} onPress={chooseTilt} />
  }
}

const { ACTION_KEY_OP_KEY } = RollerShutterSwitchOperation
const onOpenOrClose = { [ACTION_KEY_OP_KEY]: RollerShutterSwitchOperation }
export const doorScenes: SceneTemplate = { conditionOperations: onOpenOrClose, taskOperations: onOpenOrClose }
export const windowScenes: SceneTemplate = {
  taskOperations: {
    [ACTION_KEY_OP_KEY]: WindowOpenerSwitchOperation,
    [WindowOpenerSliderOperation.ACTION_KEY_PER_KEY]: WindowOpenerSliderOperation,
    [WindowOpenerInsideOperation.ACTION_KEY_DETYPE_KEY]: WindowOpenerInsideOperation,
  },
}
