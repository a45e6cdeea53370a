/*
 * Lists the offered channels and writes the chosen one straight into the operation from the route,
 * without a copy.
 */
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import { Choices } from './Choices'

/** Chooses the channel that an operation drives. */
export default function OutletChooseScreen({ navigation, route }: ScreenProps<'OutletChooseScreen'>) {
  const { operation, deviceEntity, restOutlets, hasOtherChannel, _outletCallback } = route.params
  // Without `restOutlets` the device's own list of channels is offered; an empty `restOutlets`
  // stays empty.
  const outlets = restOutlets ?? deviceEntity.timerData.getOutletIndexs()
  const getName = (outlet: number): string =>
    hasOtherChannel ? operation.outletNames[outlet] : DeviceHelper.getDeviceChannelName(deviceEntity, outlet)
  return (
    <Choices
      navigation={navigation}
      title={I18n.t('channel').trim()}
      options={outlets.map((value) => ({ value, name: getName(value) }))}
      chosen={operation.outlet ?? 0}
      onChoose={(outlet) => {
        // The callback carries no channel, so the operation has to be changed before it is called.
        Object.assign(operation, { outlet })
        _outletCallback()
      }}
    />
  )
}
