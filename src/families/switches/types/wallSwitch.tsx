import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { QXDeviceCard } from '../../../things/cards/cards'
import { MultipleChannelRowListComponent } from '../../../things/cards/channelRows'
import { getListItemHeightStyle } from '../../../things/cards/metrics'
import { QXDeviceInfoCard } from '../../../things/cards/rows'
import type { Thing } from '../../../things/model/Thing'
import { SwitchPicture3 } from '../../../things/templates/pictures'
import { MotorButtons, wallSwitchDrive } from '../motor/MotorButtons'
import { listItems } from '../parts'
import { switchType } from '../switchType'
import { BASIC_W6_PROTOCOL } from '../wallSwitch/BASIC_W6_PROTOCOL'
import {
  AmbientLightOpeartion,
  DoorbellAndAlarmOperation,
  SlideCondition,
  W6MultiChannelSwitchTask,
} from '../wallSwitch/sceneOperations'
import { wallSwitchTimers } from '../wallSwitch/timers'
import { W6OtherActions } from '../wallSwitch/W6OtherActions'

/** Its channels, or the motor that it drives. */
const WallSwitchRow = observer(({ thing, navigation }: { thing: Thing; navigation: ScreenNavigation }) =>
  thing.protocol['isMotorMode']() ? (
    <QXDeviceInfoCard
      {...{ thing, navigation }}
      heightStyle={getListItemHeightStyle({ thing, listType: 'twoLine' })}
      below={<MotorButtons thing={thing} drive={wallSwitchDrive} />}
    />
  ) : (
    <MultipleChannelRowListComponent {...{ thing, navigation }} />
  ),
)

/** Touch wall switch with an ambient light. */
export const wallSwitch = switchType({
  uiid: 211,
  name: 'Touch wall switch',
  size: 3,
  protocol: BASIC_W6_PROTOCOL,
  screen: 'W6MultipleChannel_DetailScreen',
  parts: {
    icon: SwitchPicture3,
    listItemTemplate: listItems(
      (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} />,
      (thing, navigation) => <WallSwitchRow {...{ thing, navigation }} />,
    ),
    timerTemplate: { ...wallSwitchTimers, otherOperationComponent: W6OtherActions },
    sceneTemplate: {
      conditionOperations: { [SlideCondition.ACTION_SLIDER_KEY]: SlideCondition },
      taskOperations: {
        [W6MultiChannelSwitchTask.ACTION_SWITCHES_KEY]: W6MultiChannelSwitchTask,
        [AmbientLightOpeartion.ACTION_KEY_LIGHT_SWITCH_KEY]: AmbientLightOpeartion,
        [DoorbellAndAlarmOperation.ACTION_KEY_SOUNT_ACTION_KEY]: DoorbellAndAlarmOperation,
      },
    },
  },
})
