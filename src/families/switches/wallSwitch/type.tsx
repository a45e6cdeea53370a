import { observer } from 'mobx-react-lite'
import { QXDeviceCard } from '../../../things/cards/cards'
import { MultipleChannelRowListComponent } from '../../../things/cards/channelRows'
import { getListItemHeightStyle } from '../../../things/cards/metrics'
import { QXDeviceInfoCard, type RowProps } from '../../../things/cards/rows'
import { listItems } from '../../../things/kits/lists'
import { MotorButtons } from '../../../things/kits/motor/MotorButtons'
import { stateOf } from '../../../things/protocol/stateOf'
import { later } from '../../../things/templates/later'
import { switchType, withCycles } from '../switchType'
import { wallSwitchDrive } from './drive'
import { BASIC_W6_PROTOCOL } from './protocol'
import { wallSwitchTimers } from './timers'

/** Its channels, or the motor that it drives. */
const WallSwitchRow = observer(function WallSwitchRow(props: RowProps) {
  const { thing } = props
  if (!stateOf(thing, BASIC_W6_PROTOCOL)?.isMotorMode()) return <MultipleChannelRowListComponent {...props} />
  return (
    <QXDeviceInfoCard
      {...props}
      heightStyle={getListItemHeightStyle({ thing, listType: 'twoLine' })}
      below={<MotorButtons thing={thing} drive={wallSwitchDrive} />}
    />
  )
})

/** Touch wall switch with an ambient light. */
export default switchType({
  uiid: 211,
  name: 'Touch wall switch',
  size: 3,
  device: { requestPriority: { mdns: 5, wifi: 10 } },
  page: 'W6MultipleChannel_DetailScreen',
  protocol: BASIC_W6_PROTOCOL,
  list: listItems(
    (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} />,
    (thing, navigation) => <WallSwitchRow {...{ thing, navigation }} />,
  ),
  features: withCycles,
  timers: wallSwitchTimers,
  scenes: later(async () => (await import('./scenes')).wallSwitchScenes),
})
