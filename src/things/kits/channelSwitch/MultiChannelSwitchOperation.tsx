import type { ReactNode } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { lookUp, toText } from '../../../core/util/outside'
import { joinList } from '../../../core/util/words'
import { sayPart } from '../../cards/joinStates'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { describeOnOff } from '../../scenes/describeOnOff'
import { OnOffOperationComponent } from '../../scenes/OnOffOperationComponent'
import {
  type OnChangeOperation,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
} from '../../scenes/sceneContract'
import type { Params } from '../../templates/template'
import { ChannelPicker } from './ChannelPicker'
import { hasOtherChoices } from './hasOtherChoices'
import { type Channel, toChannels } from './records'

const words = { on: 'ON', off: 'OFF', flip: 'REVERSE', keep: 'KEEP' } as const
/** The text for "on", "off", "flip" or "keep". */
export const describeWord = (word: string): string => I18n.t(lookUp(words, word) ?? 'KEEP')

/** Names the state of each channel: "Left on, Right off", or "On" for a device with one channel. */
export function describeChannels(device: Thing, stored: readonly Channel[]): string {
  const channels = toChannels(stored)
  const [first] = channels
  if (first && DeviceHelper.getDeviceChannelNumber(device) === 1) return describeWord(first.switch)
  return joinList(
    channels.map((channel) =>
      sayPart(DeviceHelper.getDeviceChannelName(device, channel.outlet), describeWord(channel.switch)),
    ),
  )
}

const toTerm = (channel: Channel): string => `update.params.switches[${channel.outlet}].switch=='${channel.switch}'`

/** Reads the channels from a stored condition. */
export const readChannels = (expression: string): Channel[] =>
  readTerms(expression)
    .filter(({ key }) => key.includes('switch'))
    .map(({ key, value }) => ({ outlet: Number(/\[(\d+)\]/.exec(key)?.[1] ?? 0), switch: toText(value) }))

/** The channels of a switch in a scene, as a condition or an action. */
export class MultiChannelSwitchOperation extends SceneOperation<Channel[]> {
  static readonly ACTION_SWITCHES_KEY = 'switches'
  /** The params that the action sets, with their possible values. */
  static readonly ACTION_PARAMS: Params = { switches: [{ outlet: [0, 1, 2, 3], switch: ['on', 'off'] }] }

  /** A new action's value may be a single word; here it has to be a list. */
  constructor({ value, ...props }: SceneOperationProps) {
    const channels = toChannels(value)
    super({ ...props, value: channels.length ? channels : undefined })
  }
  override getDefaultValue(): Channel[] {
    return []
  }
  override getDesc(): string {
    return this.disable ? '' : describeChannels(this.device, this.value)
  }
  override getSentence(name: string, isCondition: boolean): string {
    return this.isSingle ? describeOnOff(name, this.value[0]?.switch, isCondition) : ''
  }
  override getServerStr(): string {
    return this.disable ? '' : this.value.map(toTerm).join('&&')
  }

  protected get isSingle(): boolean {
    return DeviceHelper.getDeviceChannelNumber(this.device) === 1
  }
  /** Sets the channels that a picker returns. Without any the operation is disabled. */
  protected choose(channels: Channel[], onChange?: OnChangeOperation): void {
    this.value = channels
    this.disable = !channels.length
    onChange?.(this.key, channels, this.disable)
  }
  /** The picker for several channels. */
  protected renderChannels(onChange?: OnChangeOperation, more?: { flip?: boolean; keep?: boolean }) {
    const submit = (channels: Channel[]) => this.choose(channels, onChange)
    const values = this.disable ? [] : this.value
    return <ChannelPicker device={this.device} values={values} {...more} onSubmitSwitch={submit} />
  }
  protected renderSingle(onChange?: OnChangeOperation, showFlip = false, isCondition = false) {
    const submit = (word?: string) => this.choose(word ? [{ outlet: 0, switch: word }] : [], onChange)
    const chosen = this.disable ? undefined : this.value[0]?.switch
    const mayClear = hasOtherChoices(this.device, isCondition)
    return <OnOffOperationComponent {...{ mayClear, showFlip }} defaultValue={chosen} onSubmitSwitch={submit} />
  }
  override renderConditionPicker(onChange?: OnChangeOperation): ReactNode {
    return this.isSingle ? this.renderSingle(onChange, false, true) : this.renderChannels(onChange)
  }

  static override createWithString(this: SceneOperationClass, expression: string, device: Thing): SceneOperation[] {
    const value = readChannels(expression)
    return [new this({ key: 'switches', value, device, enable: value.length > 0 })]
  }
}
