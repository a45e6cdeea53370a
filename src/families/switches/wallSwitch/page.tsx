import { newTimerRoutes } from '../../../things/detail/timerEntries'
import { wallSwitchDrive } from './drive'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { stateOf } from '../../../things/protocol/stateOf'
import { BASIC_W6_PROTOCOL } from './protocol'

/** A touch wall switch; in motor mode it has no channels to switch. */
export default multipleChannelDetail({
  routes: newTimerRoutes,
  renderInstead: (thing) =>
    stateOf(thing, BASIC_W6_PROTOCOL)?.isMotorMode() && <MotorPanel thing={thing} drive={wallSwitchDrive} />,
})
