/*
 * Describes the sweeping robot as a device type and supplies the status line that its card and its
 * row share. The line is an observer, so mobx can redraw it when observable state that it read
 * changes.
 */
import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { QXDeviceCard2 } from '../../../things/cards/cards'
import { type BottomProps, StatusLine } from '../../../things/cards/parts'
import { DescriptionRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffSettings } from '../../../things/kits/settings'
import { wordedTimers } from '../../../things/kits/timers'
import { stateOf } from '../../../things/protocol/stateOf'
import { RobotPicture } from '../pictures'
import { poweredOff, SWEEPING_ROBOT_PROTOCOL, working } from './protocol'

/** The status on the robot's card: off, on standby or cleaning. */
const SweepingRobotModeComponent = observer(function SweepingRobotModeComponent({ thing }: BottomProps) {
  // Without a robot state this is undefined as well, and the line shows "--".
  const status = stateOf(thing, SWEEPING_ROBOT_PROTOCOL)?.status
  if (status === poweredOff) return <StatusLine text={I18n.t('OFF')} />
  if (status === undefined) return <StatusLine text="--" />
  // Numbers other than 1 and 2 count as standby: 0 does, and so would 7, for which `describeState`
  // gives an empty text.
  const isWorking = status === working
  return <StatusLine text={I18n.t(isWorking ? 'SWEEPING_ROBOT_MODE_WORKING' : 'SWEEPING_ROBOT_MODE_STANDBY')} />
})

/**
 * `timers` takes text keys: the one for `off` reads "Return to dock", not "Off". `page` must equal
 * the robot's route in `module.ts`.
 */
export default deviceType({
  uiid: 55,
  name: 'Sweeping robot',
  page: 'Uiid55_SweepingRobot_DetailScreen',
  protocol: SWEEPING_ROBOT_PROTOCOL,
  icon: RobotPicture,
  list: listItems(
    (thing, navigation) => (
      <QXDeviceCard2
        {...{ thing, navigation }}
        renderOffLineComponent
        bottomDesComponent={() => <SweepingRobotModeComponent thing={thing} />}
      />
    ),
    (thing, navigation) => (
      <DescriptionRowListItemComponent {...{ thing, navigation }} bottomDesComponent={SweepingRobotModeComponent} />
    ),
  ),
  settings: onOffSettings,
  features: ['S_LED'],
  timers: wordedTimers({ on: 'auto', off: 'SWEEPING_ROBOT_MODE_POWER' }),
  more: oneSwitch,
})
