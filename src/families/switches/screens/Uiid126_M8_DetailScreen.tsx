import { I18n } from '../../../core/texts/I18n'
import { WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { Gauge } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { MotorPanel, relayDrive } from '../motor/MotorButtons'

/** A relay shows its channels while it works as switches. */
export default multipleChannelDetail({
  renderInstead(thing) {
    const mode = thing.protocol['WORK_MODE']
    if (mode === WorkMode.asSwitch) return null
    if (mode === WorkMode.asMotor) return <MotorPanel thing={thing} drive={relayDrive} />
    return <EmptyState icon={Gauge} title={I18n.t('M8_METER_MODE')} desc={I18n.t('M8_METER_MODE_DESC')} />
  },
})
