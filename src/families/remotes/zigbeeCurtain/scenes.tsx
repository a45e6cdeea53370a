/*
 * Turns the scene entries of curtains into commands and rule expressions for the server, and reads
 * them back into objects. Conditions travel as strings through `getServerStr` and
 * `createWithString`, actions as parameters through `getServerParams`. Open and close entries hold
 * `on` or `off` and translate it to the values of `curtainAction`, while the other actions hold a
 * percentage or a whole command. `verify()` holds back entries that need learnt end positions,
 * which it looks up through the device's protocol or its motor.
 */
import { I18n, type TextKey, writePercent } from '../../../core/texts/I18n'
import { isRecord } from '../../../core/util/outside'
import { toPlace } from '../../../things/kits/motor/drive'
import { describeMotor, type MotorAction } from '../../../things/kits/motor/describeMotor'
import { MotorActionEditor } from '../../../things/kits/motor/MotorActionEditor'
import { PickerCard } from '../../../things/kits/pickers/PickerCard'
import type { Thing } from '../../../things/model/Thing'
import {
  type OnChangeOperation,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { OpenOrCloseOperation } from '../shared/OpenOrCloseOperation'
import { getPlaceTip } from './placeTip'

const actionOf = { on: 'open', off: 'close' } as const

/**
 * Also false if there is no protocol, or one without `canPercentControl`, so that such an entry
 * fails its check instead of throwing.
 */
const canGoToPlace = ({ protocol }: SceneOperation): boolean => Boolean(protocol?.canPercentControl?.())
const needsLimits = (msg: TextKey): Verified => ({
  error: VERIFY_CODE.ZIGBEE_CURTAIN_NOT_CALIBRATION,
  msg: I18n.t(msg),
})

/** A scene's action that opens or closes a curtain, or its condition that one has done so. */
class CurtainOperation extends OpenOrCloseOperation {
  static readonly CURTAIN_ACTION = 'curtainAction'
  static readonly ACTION_PARAMS: Params = { curtainAction: ['open', 'close'] }

  constructor({ value, ...props }: SceneOperationProps) {
    // An empty or missing value becomes `on`, so a new entry opens the curtain.
    super({ ...props, value: value || 'on' })
  }
  protected get action(): string {
    // Only `on` gives `open`; any other value is treated as `off` and gives `close`, so the lookup
    // can't come out undefined.
    return actionOf[this.value === 'on' ? 'on' : 'off']
  }
  override verify(): Verified {
    return canGoToPlace(this) ? verified : needsLimits('SET_ITINERARY_TIP')
  }
  override getServerParams(): Params {
    return this.disable ? {} : { [this.key]: this.action }
  }
  override getServerStr(): string {
    // With the key `curtainAction` and the value `off`, this gives
    // `update.params.curtainAction=='close'`.
    return this.disable ? '' : `update.params.${this.key}=='${this.action}'`
  }

  /** Also reads the conditions of `CurtainPercentConditionOperation`. */
  static override createWithString(this: SceneOperationClass, expression: string, device: Thing): SceneOperation[] {
    // The percent condition adds a second test after `||`. Only the first part names the action,
    // so the rest is cut off before reading.
    const [term] = readTerms(expression.split('||')[0]!)
    // Without a readable term the value stays undefined, and the constructor then falls back to
    // `on`.
    const value = term && (term.value === 'open' ? 'on' : 'off')
    // `new this` creates the class on which the method was called, so the percent condition gets
    // objects of its own class from this inherited method.
    return [new this({ key: CurtainOperation.CURTAIN_ACTION, value, device })]
  }
}

/** The position in percent that an open and a closed motor reports. */
const ends = { on: 0, off: 100 }
/** A condition that is also met when a motor arrives at its end position without such a command. */
export class CurtainPercentConditionOperation extends CurtainOperation {
  /**
   * Asks only for a value, not for learnt end positions as its parent does.
   */
  override verify(): Verified {
    return this.value ? verified : { error: VERIFY_CODE.CONDITION_HAVE_NO_TRIGGER }
  }
  override getServerStr(): string {
    const own = super.getServerStr()
    // The empty string of a disabled entry stays empty, instead of leaving the percent test on its
    // own. For `on` the result is
    // `update.params.curtainAction=='open'||update.params.curPercent==0`.
    return own && `${own}||update.params.curPercent==${ends[this.value === 'on' ? 'on' : 'off']}`
  }
}

/** Opens or closes, or goes to a position. Its value is the whole command. */
export class RollerShutterOperation extends SceneOperation<Params> {
  /**
   * Names the entry and its place in the template. It isn't among the parameters that
   * `getServerParams` returns, as those are the value itself.
   */
  static readonly OPEN_PERCENT = 'op'
  static readonly ACTION_PARAMS: Params = { OPEN_PERCENT: { openPercent: 0, curtainAction: ['open', 'close'] } }

  /** A new entry may hold another type's value. */
  constructor({ value, ...props }: SceneOperationProps) {
    super({ ...props, value: isRecord(value) ? value : { curtainAction: 'open' } })
  }
  /**
   * Reads the stored command for the editor and the texts. A position wins if the value holds both
   * keys, and the comparison with undefined keeps a position of 0. Any `curtainAction` other than
   * `open` counts as `close`, and a value with neither key gives an empty action.
   */
  private get chosen(): MotorAction {
    const place = toPlace(this.value['openPercent'])
    if (place !== undefined) return { place }
    const { curtainAction } = this.value
    return curtainAction ? { motion: curtainAction === 'open' ? 'open' : 'close' } : {}
  }
  override verify(): Verified {
    const { place, motion } = this.chosen
    const msg = getPlaceTip(this.device)
    // Opening and closing pass even before the end positions are known; a position passes only if
    // `getPlaceTip` has no objection.
    if (motion || (place !== undefined && !msg)) return verified
    // If nothing is chosen, the motor may be fine and `msg` undefined, so a text is supplied here.
    return { error: VERIFY_CODE.ZIGBEE_CURTAIN_NOT_CALIBRATION, msg: msg ?? I18n.t('SET_LIMIT_POSITION_FIRST') }
  }
  override getDesc(): string {
    const { place, motion } = this.chosen
    if (this.disable || (place === undefined && !motion)) return ''
    // `place!` holds because the line above has already returned when both the motion and the
    // position are missing.
    return motion ? I18n.t(motion === 'open' ? 'ON' : 'OFF') : writePercent(place!)
  }
  override getSentence(name: string): string {
    // An entry without a description gives an empty sentence, because `&&` passes the empty string
    // on.
    return this.getDesc() && describeMotor(name, this.chosen, false, true)
  }
  override getServerParams(): Params {
    // `getDesc()` is used as the test for a choice: without a motion or position, nothing is sent.
    return this.disable || !this.getDesc() ? {} : this.value
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    const chooseAction = ({ motion, place }: MotorAction) => {
      // Replaces the whole value, so that the other key is dropped. If an old `openPercent` stayed
      // beside a new motion, `chosen` would still read the position.
      this.value = motion ? { curtainAction: motion } : { openPercent: place }
      this.disable = false
      onChange?.(this.key, this.value)
    }
    return (
      <PickerCard title={I18n.t('TIMER_ACTION')}>
        <MotorActionEditor
          value={this.chosen}
          place={{ isForward: true, tip: getPlaceTip(this.device) }}
          onChange={chooseAction}
        />
      </PickerCard>
    )
  }
  static override createWithObject(this: SceneOperationClass, params: Params, device: Thing): SceneOperation[] {
    // Parameters with neither key become `{}`. That is still a record, so the constructor keeps it
    // and the entry stays without a choice, instead of turning into an open command.
    const value = 'openPercent' in params || 'curtainAction' in params ? params : {}
    return [new this({ key: RollerShutterOperation.OPEN_PERCENT, value, device, enable: true })]
  }
}

/** Moves a curtain to a position. */
class CurtainOpenOperation extends SceneOperation<number> {
  static readonly OPEN_PERCENT = 'openPercent'
  static readonly ACTION_PARAMS: Params = { OPEN_PERCENT: 50 }

  override getDefaultValue(): number {
    return 50
  }
  override verify(): Verified {
    return canGoToPlace(this) ? verified : needsLimits('SET_ITINERARY_TIP')
  }
  override getDesc(): string {
    return this.disable ? '' : writePercent(this.value)
  }
  override getSentence(name: string): string {
    return describeMotor(name, { place: this.value }, false, true)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    // A `MotorAction` may come without a position; the current value is then kept.
    const choosePlace = ({ place = this.value }) => {
      this.value = place
      this.disable = false
      onChange?.(this.key, place)
    }
    const tip = canGoToPlace(this) ? undefined : I18n.t('SET_ITINERARY_TIP')
    return (
      <PickerCard title={I18n.t('MOTOR_POSITION')}>
        <MotorActionEditor
          motions={[]}
          value={{ place: this.value }}
          place={{ isForward: true, tip }}
          onChange={choosePlace}
        />
      </PickerCard>
    )
  }
}

const { CURTAIN_ACTION } = CurtainOperation
/** The scene conditions and actions of Zigbee curtains. */
export const curtainScenes: SceneTemplate = {
  conditionOperations: { [CURTAIN_ACTION]: CurtainOperation },
  taskOperations: { [CurtainOpenOperation.OPEN_PERCENT]: CurtainOpenOperation },
  sceneSupportGroupThing: true,
}
/** The scene conditions and actions of curtain motors. The conditions also react to reached end positions. */
export const motorScenes: SceneTemplate = {
  conditionOperations: { [CURTAIN_ACTION]: CurtainPercentConditionOperation },
  taskOperations: { [RollerShutterOperation.OPEN_PERCENT]: RollerShutterOperation },
  sceneSupportGroupThing: true,
}
