import { I18n } from '../../../core/texts/I18n'
import { isSwitch, WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { Gauge } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { MotorPanel, relayDrive } from '../motor/MotorButtons'

/** A relay shows its channels, and runs timers for them, while it works as switches. */
export default multipleChannelDetail({
  hasBar: isSwitch,
  renderInstead(thing) {
    if (isSwitch(thing)) return null
    if (thing.protocol['WORK_MODE'] === WorkMode.asMotor) return <MotorPanel thing={thing} drive={relayDrive} />
    return <EmptyState icon={Gauge} title={I18n.t('M8_METER_MODE')} desc={I18n.t('M8_METER_MODE_DESC')} />
  },
})
