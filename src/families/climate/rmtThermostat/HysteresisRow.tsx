import { observer } from 'mobx-react-lite'
import type { SettingRowProps } from '../../../things/settings/SettingItem'
import { Row } from '../../../ui/page/Row'
import { describeWaveRange } from './openWaveRange'
import type { RMT_THERMOSTAT_PROTOCOL } from './protocol'

export const HysteresisRow = observer(function HysteresisRow({ name, thing }: SettingRowProps) {
  const protocol = thing.protocol as RMT_THERMOSTAT_PROTOCOL
  return <Row name={name} value={describeWaveRange(protocol)} onPress={() => protocol.onWaveRange()} />
})
