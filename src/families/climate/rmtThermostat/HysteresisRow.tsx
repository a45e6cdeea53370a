import { observer } from 'mobx-react-lite'
import { stateOf } from '../../../things/protocol/stateOf'
import type { SettingRowProps } from '../../../things/settings/SettingItem'
import { Row } from '../../../ui/page/Row'
import { describeWaveRange } from './openWaveRange'
import { RMT_THERMOSTAT_PROTOCOL } from './protocol'

/** Sets how far the room may be from the target before the heating starts. */
export const HysteresisRow = observer(function HysteresisRow({ name, thing }: SettingRowProps) {
  const protocol = stateOf(thing, RMT_THERMOSTAT_PROTOCOL)
  if (!protocol) return null
  return <Row name={name} value={describeWaveRange(protocol)} onPress={() => protocol.onWaveRange()} />
})
