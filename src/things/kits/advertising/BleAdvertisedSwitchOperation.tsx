/*
 * Lets a scene toggle a channel of a switch by advertisement, and lets the user pick that channel
 * from a list. The operation holds the channel as a number from 1, with 0 for no choice yet. The
 * picker hands its choice to the operation, which stores it and passes it on to the page. The
 * number is reduced by one wherever the device's own channels, counted from 0, are meant.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { mark } from '../../../ui/touch/drawings'
import { TickCircle } from '../../../ui/touch/marks'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { stateOf } from '../../protocol/stateOf'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../scenes/sceneContract'
import type { Params } from '../../templates/template'
import { pickerStyles } from '../pickers/PickerCard'
import { ADVERTISING_SWITCH_PROTOCOL } from './ADVERTISING_SWITCH_PROTOCOL'

const maxChannels = 6

interface Props {
  device: Thing
  value: number
  onChoose(value: number): void
}
function ChannelChoice({ device, value, onChoose }: Props) {
  // The tick follows this state, as assigning the operation's value doesn't render anything.
  // `value` only sets the first choice.
  const [chosen, setChosen] = useState(value)
  const choose = (next: number) => {
    setChosen(next)
    onChoose(next)
  }
  return (
    <View style={pickerStyles.use().frame}>
      {Array.from({ length: device.template.device.size }, (_, outlet) => (
        <QXTouchableItem
          key={outlet}
          name={DeviceHelper.getDeviceChannelName(device, outlet)}
          rightImage={mark(TickCircle, chosen === outlet + 1)}
          timeOutInterval={-1}
          onPress={() => choose(outlet + 1)}
        />
      ))}
    </View>
  )
}
/** Toggles one channel of a switch that only receives advertisements. Channels are counted from 1 here. */
export class BleAdvertisedSwitchOperation extends SceneOperation<number> {
  static readonly ACTION_OUTLET_KEY = 'outlet'
  /** All values that the action can have. No page uses them. */
  static readonly ACTION_PARAMS: Params = { outlet: [1, 2, 3, 4, 5, 6] }

  /** New actions start with a word as their value; this one needs a number. */
  constructor({ value, ...props }: SceneOperationProps) {
    // A word such as 'on' becomes NaN and then 0, which `verify` rejects until a channel is
    // chosen.
    super({ ...props, value: Number(value) || 0 })
    if (props['disable']) this.disable = true
  }
  override verify(): Verified {
    return this.value >= 1 && this.value <= maxChannels ? verified : { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL }
  }
  override getDesc(): string {
    // Value 2 reads the name at index 1. With 0 the index is -1, which finds nothing and gives an
    // empty text.
    return this.device.tags?.channelName?.[this.value - 1]?.name ?? ''
  }
  override getSendOperationParams(): Params {
    // The device's state must be an ADVERTISING_SWITCH_PROTOCOL, or this throws. Value 2 toggles
    // channel 1.
    return stateOf(this.device, ADVERTISING_SWITCH_PROTOCOL)!.createSwitchAdvData(this.value - 1)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    const choose = (value: number) => {
      this.value = value
      this.disable = false
      onChange?.(this.key, value)
    }
    return <ChannelChoice device={this.device} value={this.value} onChoose={choose} />
  }
  override onChangeOperation(key: string, value?: number): void {
    // Ignores 0 and undefined, so a channel that was chosen before stays.
    if (key === this.key && value) this.value = value
  }
  override getSiriObj(): Params {
    return { ...this.getSendOperationParams(), protocolType: 'qj' }
  }
}
