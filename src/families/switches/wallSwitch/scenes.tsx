/*
 * Defines what a wall switch offers in scenes: keys and swipes as conditions, and channels,
 * ambient light and sound as tasks. `wallSwitchScenes` maps each param key to the class that
 * handles it. Each class draws its picker and describes its choice, and some also shape what is
 * sent. Operations that exclude each other are kept apart by `onChangeOperation`, which gets the
 * key of a change and switches its own operation off if the two don't go together. In motor mode
 * the pickers for channels and keys draw nothing.
 */
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { readNumber, toNumber } from '../../../core/util/outside'
import type { Choice } from '../../../ui/page/ChoiceBar'
import { sayPart } from '../../../things/cards/joinStates'
import { describeChannels } from '../../../things/kits/channelSwitch/MultiChannelSwitchOperation'
import { getChosen, MultiChannelSwitchTask } from '../../../things/kits/channelSwitch/MultiChannelSwitchTask'
import type { Channel } from '../../../things/kits/channelSwitch/records'
import { SelectSwitchesOperation } from '../../../things/kits/channelSwitch/SelectSwitchesOperation'
import type { Thing } from '../../../things/model/Thing'
import {
  type OnChangeOperation,
  readTerms,
  type SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
  type Verified,
  verified,
} from '../../../things/scenes/sceneContract'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { BASIC_W6_PROTOCOL } from './protocol'
import { ChoiceOperation } from '../../../things/kits/pickers/ChoiceOperation'
import { W6MultiChannelOperationComponent } from './W6MultiChannelOperationComponent'

/** The channels in a scene. None needs to be chosen, as there are other actions. */
export class W6MultiChannelSwitchTask extends MultiChannelSwitchTask {
  /** No page uses it, nor those of the classes below. */
  static override readonly ACTION_PARAMS: Params = {
    switches: [{ outlet: [0, 1, 2, 3], switch: ['on', 'off', 'flip'] }],
  }

  override getDefaultValue(): Channel[] {
    return []
  }
  /**
   * A device without a state of this protocol counts as not being in motor mode, so its channels
   * stay usable.
   */
  private get isMotor(): boolean {
    return stateOf(this.device, BASIC_W6_PROTOCOL)?.isMotorMode() ?? false
  }
  /**
   * Shared by `getDesc` and `getServerParams`, so that channels left out of the text for one of
   * these reasons aren't sent either.
   */
  private get isIdle(): boolean {
    return this.disable || !this.value.length || this.isMotor
  }
  /**
   * Passes even when no channel is chosen, or a scene with only a light or sound action would be
   * held up by this task.
   */
  override verify(): Verified {
    return verified
  }
  override getDesc(): string {
    return this.isIdle ? '' : describeChannels(this.device, this.value)
  }
  override getServerParams(): Params {
    // The list can hold channels of which none is chosen, so `getChosen` is asked too. The empty
    // object then adds no channels to the action.
    return this.isIdle || !getChosen(this.value).length ? {} : super.getServerParams()
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    // Comes before the check for a single channel, so that motor mode hides the picker however
    // many channels there are.
    if (this.isMotor) return null
    if (this.isSingle) return this.renderSingle(onChange, true)
    const submitChannels = (channels: Channel[]) => this.choose(channels, onChange)
    return (
      <W6MultiChannelOperationComponent deviceEntry={this.device} values={this.value} onSubmitSwitch={submitChannels} />
    )
  }
}

/** A scene's action that sounds like a doorbell or an alarm. */
export class DoorbellAndAlarmOperation extends ChoiceOperation<number> {
  static readonly ACTION_KEY_SOUNT_ACTION_KEY = 'soundAction'
  static readonly ACTION_PARAMS: Params = { soundAction: 1 }
  protected override readonly none = 0

  constructor({ value, ...props }: SceneOperationProps) {
    // Turned into a number before the base class gets it, because the choices are the numbers 2
    // and 1 and `getDesc` compares strictly with 1.
    super({ ...props, value: readNumber(value) })
  }
  protected getName(): string {
    return I18n.t('W6_SOUND')
  }
  protected getChoices(): Choice<number>[] {
    return [
      { value: 2, text: I18n.t('W6_DOORBELL') },
      { value: 1, text: I18n.t('W6_ALARM') },
    ]
  }
  override getDesc(): string {
    return this.disable ? '' : I18n.t(this.value === 1 ? 'W6_ALARM' : 'W6_DOORBELL')
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
  /** Takes the sound back when the user chooses something for the ambient light. */
  override onChangeOperation(key: string, _value?: unknown, disabled?: boolean): void {
    // Together with the same rule in the ambient light's class, this lets the latest choice win:
    // choosing "flip" for the light switches the sound off, and choosing the doorbell switches the
    // light action off. Changes marked as disabled are ignored, so taking one action back doesn't
    // clear the other.
    if (key === 'lightSwitch' && !disabled) this.switchOff()
  }
}

/** A scene's action that turns the ambient light on or off. Can't be combined with a sound. */
export class AmbientLightOpeartion extends ChoiceOperation<string> {
  static readonly ACTION_KEY_LIGHT_SWITCH_KEY = 'lightSwitch'
  static readonly ACTION_PARAMS: Params = { lightSwitch: 'on' }
  protected override readonly none = ''

  protected getName(): string {
    return I18n.t('W6_AMBIENT_LIGHT')
  }
  protected getChoices(): Choice<string>[] {
    return [
      { value: 'on', text: I18n.t('ON') },
      { value: 'off', text: I18n.t('OFF') },
      { value: 'flip', text: I18n.t('REVERSE') },
    ]
  }
  override getDesc(): string {
    // A value outside the three choices finds nothing, and the description is then empty.
    const choice = this.getChoices().find(({ value }) => value === this.value)
    return this.disable || !choice ? '' : sayPart(this.getName(), choice.text)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
  override onChangeOperation(key: string, _value?: unknown, disabled?: boolean): void {
    if (key === 'soundAction' && !disabled) this.switchOff()
  }
}

/** A scene's condition for the keys. None needs to be chosen, as there is also a condition for swipes. */
class WallKeysCondition extends SelectSwitchesOperation {
  override getDefaultValue(): Channel[] {
    return []
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    // In motor mode the keys can't be picked as a condition; the swipe's picker makes no such
    // check.
    return stateOf(this.device, BASIC_W6_PROTOCOL)?.isMotorMode() ? null : super.renderConditionPicker(onChange)
  }
}

/**
 * Doubles as the list of valid swipes. A new direction needs an entry here as well as in
 * `getChoices`, or the condition counts as having no gesture and sends nothing.
 */
const swiped: Record<number, TextKey> = { 1: 'W6_SWIPED_UP', 2: 'W6_SWIPED_DOWN' }
/**
 * Changes under these keys switch the swipe condition off. They end in `.disable`, the form in
 * which `renderConditionPicker` reports its own changes.
 */
const motorKeys = ['electromotor.disable', 'percentageControl.disable']

/** Starts a scene when a user swipes over the switch. */
export class SlideCondition extends ChoiceOperation<number> {
  static readonly ACTION_SLIDER_KEY = 'slide'
  static readonly ACTION_PARAMS: Params = { slide: 1 }
  protected override readonly none = 0

  constructor(props: SceneOperationProps) {
    super(props)
    // Has to follow `super`, as `gesture` reads the value that the base class took over. Any value
    // other than 1 or 2 starts disabled.
    this.disable = !this.gesture
  }
  private get gesture(): TextKey | undefined {
    return swiped[this.value!]
  }
  protected getName(): string {
    return I18n.t('W6_SLIDE')
  }
  protected getChoices(): Choice<number>[] {
    return [
      { value: 1, text: I18n.t('W6_SLIDE_UP') },
      { value: 2, text: I18n.t('W6_SLIDE_DOWN') },
    ]
  }
  override getDesc(): string {
    return this.disable || !this.gesture ? '' : I18n.t(this.gesture)
  }
  override getServerStr(): string {
    // Swiping down, value 2, gives `update.params.slide==2`. A disabled or unknown swipe gives an
    // empty text, so no half-finished condition is sent.
    return !this.disable && this.gesture ? `update.params.slide==${this.value}` : ''
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    // Adds `.disable` to the key, so listeners must compare with the longer key, as `motorKeys`
    // does.
    return this.renderPicker((key, value) => onChange?.(`${key}.disable`, value))
  }
  override onChangeOperation(key: string): void {
    if (motorKeys.includes(key)) this.switchOff()
  }
  static override createWithString(this: SceneOperationClass, text: string, device: Thing): SceneOperation[] {
    // Reads back what `getServerStr` wrote: `update.params.slide==2` becomes the value 2. One
    // operation is returned even if no term mentions a slide; the constructor then decides from
    // the value whether it is disabled.
    const term = readTerms(text).find(({ key }) => key.includes('slide'))
    return [new this({ key: 'slide', value: toNumber(term?.value), device })]
  }
}

/** A scene can start with a key or a swipe, and control the channels, the ambient light and the sound. */
export const wallSwitchScenes: SceneTemplate = {
  conditionOperations: {
    [WallKeysCondition.ACTION_SWITCHES_KEY]: WallKeysCondition,
    [SlideCondition.ACTION_SLIDER_KEY]: SlideCondition,
  },
  taskOperations: {
    [W6MultiChannelSwitchTask.ACTION_SWITCHES_KEY]: W6MultiChannelSwitchTask,
    [AmbientLightOpeartion.ACTION_KEY_LIGHT_SWITCH_KEY]: AmbientLightOpeartion,
    [DoorbellAndAlarmOperation.ACTION_KEY_SOUNT_ACTION_KEY]: DoorbellAndAlarmOperation,
  },
}
