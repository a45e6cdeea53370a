/*
 * Shows the readings of one outlet under that outlet's name, and asks for live reports while doing
 * so, so that the figures follow the device without a request from the page around it.
 */
import { observer } from 'mobx-react-lite'
import { Figures } from '../../../ui/charts/Figures'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { Group } from '../../../ui/page/Group'
import type { ChannelProps } from './CurrentDataShowComponent'
import { getChannelFigures } from './readings'
import { useLiveReports } from '../../../things/detail/useLiveReports'

/** All current readings of a meter's outlet. */
export const MeterDataShowComponent = observer(function MeterDataShowComponent(props: ChannelProps) {
  const { thing, navigation, outlet = 0 } = props
  useLiveReports(thing, navigation)
  return (
    <Group title={DeviceHelper.getDeviceChannelName(thing, outlet)}>
      <Figures figures={getChannelFigures(props, true)} />
    </Group>
  )
})
