/*
 * Puts together device type 211: a wall switch with up to three keys and an ambient light, which
 * can drive a motor instead. The mode comes from the protocol's state and the number of keys from
 * the thing. Both are read when a card or row is drawn, and decide there between one toggle, a
 * list of channels and the motor's buttons. Timers, records and the drive come ready from the
 * neighbouring modules, while the scenes are imported on demand.
 */
import { observer } from 'mobx-react-lite'
import { toList } from '../../../core/util/outside'
import { QXDeviceCard } from '../../../things/cards/cards'
import { MultipleChannelRowListComponent } from '../../../things/cards/channelRows'
import { getListItemHeightStyle } from '../../../things/cards/metrics'
import { QXDeviceInfoCard, type RowProps, StandaloneRowListItemComponent } from '../../../things/cards/rows'
import { listItems } from '../../../things/kits/lists'
import { channelSettings } from '../../../things/kits/settings'
import { MotorButtons } from '../../../things/kits/motor/MotorButtons'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { later } from '../../../things/templates/later'
import type { Params } from '../../../things/templates/template'
import { pictures, switchType, withCycles } from '../switchType'
import { wallSwitchDrive } from './drive'
import { BASIC_W6_PROTOCOL } from './protocol'
import { wallSwitchRecords } from './records'
import { wallSwitchTimers } from './timers'

/**
 * Both the upper limit and the fallback of countChannels: four entries count as Math.min(4, 3) =
 * 3, and an empty list gives 0, which || turns into 3.
 */
const maxKeys = 3
/** Counts the keys: some models have only one or two. */
const countChannels = ({ switches }: Params): number => Math.min(toList(switches).length, maxKeys) || maxKeys
/**
 * Also false while the thing has no state of this protocol.
 */
const isMotor = (thing: Thing): boolean => Boolean(stateOf(thing, BASIC_W6_PROTOCOL)?.isMotorMode())
/**
 * Motor mode rules out the single toggle, even if the switch reports just one channel.
 */
const hasOneKey = (thing: Thing): boolean => !isMotor(thing) && DeviceHelper.getDeviceChannelNumber(thing) === 1

/** The switch in lists: its channels, or the motor that it drives. */
const WallSwitchRow = observer(function WallSwitchRow(props: RowProps) {
  const { thing } = props
  if (hasOneKey(thing)) return <StandaloneRowListItemComponent {...props} toggleAble />
  if (!isMotor(thing)) return <MultipleChannelRowListComponent {...props} />
  // Motor mode is what remains here; the height of two lines leaves room for the buttons below.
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
  size: maxKeys,
  device: { countChannels, requestPriority: { mdns: 5, wifi: 10 } },
  page: 'W6MultipleChannel_DetailScreen',
  protocol: BASIC_W6_PROTOCOL,
  list: listItems(
    (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble={hasOneKey(thing)} />,
    (thing, navigation) => <WallSwitchRow {...{ thing, navigation }} />,
  ),
  features: withCycles,
  settings: { ...channelSettings(maxKeys), operateRecordTemplate: wallSwitchRecords(maxKeys) },
  more: { getIcon: (thing) => pictures[DeviceHelper.getDeviceChannelNumber(thing) - 1] },
  timers: wallSwitchTimers,
  scenes: later(async () => (await import('./scenes')).wallSwitchScenes),
})
