import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { type BottomProps, DeviceOfflineLabel, StatusLine } from '../../../things/cards/parts'
import { isStateCurrent } from '../../../things/model/stateAge'
import { getBatteryLevel } from '../../../ui/small/BatteryLevelImage'
import { getBattery, getStatus, getTrigClock } from './readState'

/** A sensor's state in cards and rows of lists, and whether its battery is low. Rows also show when the state began. */
export const SensorListBottomDesComponent = observer(function SensorListBottomDesComponent(props: BottomProps) {
  const { thing, showOpsTime } = props
  if (!isStateCurrent(thing)) return <DeviceOfflineLabel thing={thing} />
  const { txtStatus, isAlarm, isKnown } = getStatus(thing)
  const isLow = getBatteryLevel(getBattery(thing))?.text === 'LOW_BATTERY_POWER'
  const parts = [txtStatus, showOpsTime && isKnown && getTrigClock(thing), isLow && I18n.t('LOW_BATTERY_POWER')]
  const text = parts.filter(Boolean).join(' · ')
  const hasDot = isKnown && txtStatus !== '' // a button that was never pressed has no state
  return <StatusLine text={text} dot={hasDot && (isAlarm ? 'alarm' : 'calm')} />
})
