/*
 * Lists the channels of a wall switch with the action a scene gives to each. The list of actions
 * holds only the channels that the scene changes; a channel left out keeps its state. A press
 * opens the choice page, whose answer goes through changeChannel into the local list and on to the
 * parent.
 */
import { useState } from 'react'
import { globalNavigate } from '../../../core/navigation/navigation'
import { describeWord } from '../../../things/kits/channelSwitch/MultiChannelSwitchOperation'
import { pickerStyles } from '../../../things/kits/pickers/PickerCard'
import type { Channel } from '../../../things/kits/channelSwitch/records'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { QXArrayView } from '../../../ui/rows/QXArrayView'

interface Props {
  deviceEntry: Thing
  values: readonly Channel[]
  onSubmitSwitch(values: Channel[]): void
}

/** A row for each channel of a wall switch in a scene. A press opens the page that chooses or removes its action. */
export function W6MultiChannelOperationComponent({ deviceEntry, values, onSubmitSwitch }: Props) {
  const [chosen, setChosen] = useState(values)
  const changeChannel = (outlet: number, value: string, disabled: boolean) => {
    const isNew = !chosen.some((channel) => channel.outlet === outlet)
    // Removes, appends or replaces, and leaves the old array as it is. From outlet 0 "on",
    // choosing "off" for outlet 1 appends it; choosing KEEP for outlet 0 then leaves just outlet
    // 1. Appending follows the order of choosing, not of outlets.
    const next = disabled
      ? chosen.filter((channel) => channel.outlet !== outlet)
      : isNew
        ? [...chosen, { outlet, switch: value }]
        : chosen.map((channel) => (channel.outlet === outlet ? { ...channel, switch: value } : channel))
    setChosen(next)
    onSubmitSwitch(next)
  }
  const toRow = (outlet: number) => {
    const name = DeviceHelper.getDeviceChannelName(deviceEntry, outlet)
    // Undefined when the scene leaves this channel alone; the row then has no value, and the page
    // opens on KEEP through the disable flag below.
    const word = chosen.find((channel) => channel.outlet === outlet)?.switch
    const openChannel = () =>
      globalNavigate('ThermostatPickerSwitchScreen', {
        title: name,
        value: word ?? '',
        disable: !word,
        // Adds the outlet, which the choice page doesn't know, to its answer.
        onChangeSensorInfo: (value: string, disabled: boolean) => changeChannel(outlet, value, disabled),
      })
    return { name, value: word && describeWord(word), onPress: openChannel }
  }
  return <QXArrayView style={pickerStyles.use().frame} data={DeviceHelper.getOutlets(deviceEntry).map(toRow)} />
}
