import { observer } from 'mobx-react-lite'
import type { SettingRowProps } from '../../../things/settings/SettingItem'
import { Row } from '../../../ui/page/Row'
import { getVolatility, type RMT_THERMOSTAT_PROTOCOL } from './protocol'

export const HysteresisRow = observer(({ name, thing, navigation }: SettingRowProps) => (
  <Row
    name={name}
    value={getVolatility(thing)}
    onPress={() => (thing.protocol as RMT_THERMOSTAT_PROTOCOL).onWaveRange({ navigation })}
  />
))
