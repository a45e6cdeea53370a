import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { stateOf } from '../../../things/protocol/stateOf'
import { History } from '../../../ui/icons'
import { SensorPage } from '../shared/SensorPage'
import { ZIGBEE_SCENE_SWITCH_PROTOCAL } from './protocol'
import { getStatus, getTrigTime } from './readState'

/** Every sensor and button that reports through a Zigbee hub. */
export default detailScreen(function SensorStatusDetail({ thing, navigation }) {
  const { txtStatus, press, ...state } = getStatus(thing)
  const openHistory = () => navigation.push('ZigBeeSubDeviceHistoryScreen', { thing })
  return (
    <SensorPage
      {...state}
      status={press?.[1] ?? (txtStatus || I18n.t('SENSOR_NOT_PRESSED'))}
      part={press?.[0]}
      time={getTrigTime(thing)}
      // a button that doesn't say is taken for full
      battery={
        stateOf(thing, ZIGBEE_SCENE_SWITCH_PROTOCAL)?.isSupportPowConfig === false ? undefined : thing.protocol.battery
      }
      bar={[{ source: History, text: I18n.t('PUSH_RECORD'), isAlwaysThere: true, onPress: openHistory }]}
    />
  )
})
