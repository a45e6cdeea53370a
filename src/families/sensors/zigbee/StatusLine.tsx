import { observer } from 'mobx-react-lite'
import { type BottomProps, DeviceOfflineLabel, StatusLine } from '../../../things/cards/parts'
import { isStateCurrent } from '../../../things/model/stateAge'
import { getStatus, getTrigClock } from './readState'

/** A sensor's state in cards and rows of lists. Rows also show when it began. */
export const SensorListBottomDesComponent = observer(function SensorListBottomDesComponent(props: BottomProps) {
  const { thing, showOpsTime } = props
  if (!isStateCurrent(thing)) return <DeviceOfflineLabel thing={thing} />
  const { txtStatus, isAlarm, isKnown } = getStatus(thing)
  const text = [txtStatus, showOpsTime && isKnown && getTrigClock(thing)].filter(Boolean).join(' · ')
  return <StatusLine text={text} dot={isKnown && (isAlarm ? 'alarm' : 'calm')} />
})
