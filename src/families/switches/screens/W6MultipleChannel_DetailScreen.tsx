import { newTimerRoutes } from '../../../things/detail/timerEntries'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { MotorPanel, wallSwitchDrive } from '../motor/MotorButtons'

/** A touch wall switch; in motor mode it has no channels to switch. */
export default multipleChannelDetail({
  routes: newTimerRoutes,
  renderInstead: (thing) => thing.protocol['isMotorMode']() && <MotorPanel thing={thing} drive={wallSwitchDrive} />,
})
