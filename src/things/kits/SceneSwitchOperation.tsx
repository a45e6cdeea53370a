import { useState } from 'react'
import { I18n } from '../../core/texts/I18n'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import {
  type OnChangeOperation,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../scenes/sceneContract'
import { ChoiceBar } from '../../ui/page/ChoiceBar'
import { PickerCard } from './pickers/PickerCard'
import { describePress, presses } from './readings/states'

/** The press of a remote's button that starts a scene. */
export interface Press {
  /** Which button, from 0. */
  outlet: number
  /** How it is pressed: an index in `presses`. */
  key: number | null
}
type Chosen = Press | null

interface PickerProps {
  device: Thing
  value: Chosen
  justSingleClick?: boolean
  onSubmitSwitch(value: Chosen): void
}
/** Lets the user choose a button and how it is pressed. A second press on the choice removes it. */
function PressPicker({ device, value, justSingleClick, onSubmitSwitch }: PickerProps) {
  const [chosen, setChosen] = useState(value)
  const outlets = DeviceHelper.getOutlets(device)
  const choices = presses
    .slice(0, justSingleClick ? 1 : undefined)
    .map((text, key) => ({ value: key, text: I18n.t(text) }))
  const press = (outlet: number, key: number) => {
    const next = chosen?.outlet === outlet && chosen.key === key ? null : { outlet, key }
    setChosen(next)
    onSubmitSwitch(next)
  }
  return outlets.map((outlet) => {
    const name = outlets.length > 1 ? DeviceHelper.getDeviceChannelName(device, outlet) : I18n.t('SENSOR_BUTTON')
    const key = chosen?.outlet === outlet ? (chosen.key ?? undefined) : undefined
    return (
      <PickerCard key={outlet} title={name}>
        <ChoiceBar label={name} choices={choices} value={key} onPress={(next) => press(outlet, next)} />
      </PickerCard>
    )
  })
}

/** Starts a scene when a button of a remote is pressed. */
export class SceneSwitchOperation extends SceneOperation<Chosen> {
  static readonly ACTION_KEY = 'key'
  /** All values that a press can have. No page uses them. */
  static readonly ACTION_PARAMS = { outlet: [0, 1, 2, 3, 4, 5, 6], key: [0, 1, 2] } as const

  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= !this.value
  }
  override getDefaultValue(): Chosen {
    return null
  }
  /** Only devices with several buttons report which one was pressed. */
  private get hasSeveralButtons(): boolean {
    return DeviceHelper.getDeviceChannelNumber(this.device) > 1
  }

  override verify(): Verified {
    if (!this.value) return { error: VERIFY_CODE.NO_CHOOSE_CHANNEL, msg: I18n.t('SCENE_CONDITION_DEVICE_PICKER_NONE') }
    // 0 is a press like the others
    return typeof this.value.key === 'number'
      ? verified
      : { error: VERIFY_CODE.SINGLE_SUB_REMOTE_NO_CHOOSE, msg: I18n.t('select_trigger_condition') }
  }
  override getDesc(): string {
    if (!this.value) return ''
    const { key, outlet } = this.value
    return describePress(
      key,
      this.hasSeveralButtons ? DeviceHelper.getDeviceChannelName(this.device, outlet) : undefined,
    )
  }
  override getServerStr(): string {
    if (!this.value || this.disable) return ''
    const { outlet, key } = this.value
    return `${this.hasSeveralButtons ? `update.params.outlet==${outlet}&&` : ''}update.params.key==${key}`
  }

  override renderConditionPicker(onChange?: OnChangeOperation) {
    const submit = (value: Chosen) => {
      this.value = value
      this.disable = !value
      onChange?.(this.key, value, this.disable)
    }
    return (
      <>
        <PressPicker
          device={this.device}
          value={this.value}
          justSingleClick={this.otherProps['justSingleClick']}
          onSubmitSwitch={submit}
        />
        {this.otherProps['showOtherComponent']?.()}
      </>
    )
  }

  static override createWithString(this: SceneOperationClass, expression: string, device: Thing): SceneOperation[] {
    const { outlet = 0, key = null } = Object.fromEntries(readTerms(expression).map((term) => [term.key, term.value]))
    return [new this({ key: SceneSwitchOperation.ACTION_KEY, value: { outlet, key }, device, enable: true })]
  }
}
