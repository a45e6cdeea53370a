import { I18n } from '../../../core/texts/I18n'
import { relayDrive } from '../../../things/kits/relay/relayDrive'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { HBKN_M8_PROTOCOL, isSwitch, WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { stateOf } from '../../../things/protocol/stateOf'
import { Gauge } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'

/** A relay shows its channels, and runs timers for them, while it works as switches. */
export default multipleChannelDetail({
  hasBar: isSwitch,
  renderInstead(thing) {
    if (isSwitch(thing)) return null
    if (stateOf(thing, HBKN_M8_PROTOCOL)?.WORK_MODE === WorkMode.asMotor)
      return <MotorPanel thing={thing} drive={relayDrive} />
    return <EmptyState icon={Gauge} title={I18n.t('M8_METER_MODE')} desc={I18n.t('M8_METER_MODE_DESC')} />
  },
})
