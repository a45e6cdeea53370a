import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { useDetail } from '../../../things/detail/detailScreen'
import type { Drive } from '../../../things/kits/motor/drive'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import {
  HBKN_M8_NYPQ_PROTOCOL,
  HBKN_M8_PROTOCOL,
  isSwitch,
  WorkMode,
} from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { relayDrive } from '../../../things/kits/relay/relayDrive'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Gauge } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { CurrentDataShowComponent } from '../consumption/CurrentDataShowComponent'
import { getRelayEntries } from '../consumption/entries'

const getMode = (thing: Thing) => stateOf(thing, HBKN_M8_PROTOCOL)?.WORK_MODE
/** Whether the relay has a meter, unlike the lighter model. */
const canMeasure = (thing: Thing): boolean => !stateOf(thing, HBKN_M8_NYPQ_PROTOCOL)

/** Current readings of both channels. Only one asks for reports, which are for the whole device. */
const ElectricMeterComponent = observer(function ElectricMeterComponent() {
  const { thing, navigation } = useDetail()
  const shared = { thing, navigation, workMode: WorkMode.asMeter }
  return (
    <>
      <CurrentDataShowComponent {...shared} outlet={0} />
      <CurrentDataShowComponent {...shared} outlet={1} notSendUiActive />
    </>
  )
})

/** How the relay controls its motor. The lighter model may only know "open" and "closed". */
function getDrive(thing: Thing): Drive {
  const { place, ...ends } = relayDrive
  return canMeasure(thing) || place?.read?.(thing) !== undefined ? relayDrive : ends
}

/** What the page shows in place of two switches: a motor or a meter. */
function renderMode(thing: Thing) {
  if (isSwitch(thing)) return null
  const mode = getMode(thing)
  if (mode === WorkMode.asMotor) return <MotorPanel thing={thing} drive={getDrive(thing)} />
  if (mode !== WorkMode.asMeter) return <></>
  if (canMeasure(thing)) return <ElectricMeterComponent />
  return <EmptyState icon={Gauge} title={I18n.t('M8_METER_MODE')} desc={I18n.t('M8_METER_MODE_DESC')} />
}

const runsTimers = (thing: Thing): boolean => isSwitch(thing) || getMode(thing) === WorkMode.asMotor

/** A relay's page: two switches, a motor, or a meter. */
export default multipleChannelDetail({
  hasBar: runsTimers,
  renderInstead: renderMode,
  getFirstEntries: (thing, navigation) =>
    canMeasure(thing) ? getRelayEntries(thing, navigation, getMode(thing) === WorkMode.asMotor) : [],
})
