import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Phone, Video } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { BatteryLevelImage } from '../../../ui/small/BatteryLevelImage'
import { PIMRA_APP_PROTOCOL } from './protocol'

/** What the tablet offers to who isn't there. */
const entries = [
  {
    route: 'PimraLiveVideoScreen',
    name: 'PIMRA_APP_LIVE_VIDEO',
    note: 'PIMRA_LIVE_NOTE',
    icon: Video,
    isShown: DeviceFunctionCreator.isSupportLiveVideo,
  },
  {
    route: 'VoiceCallLaunchScreen',
    name: 'VOICE_CALL',
    note: 'PIMRA_CALL_NOTE',
    icon: Phone,
    isShown: DeviceFunctionCreator.isSupportVoiceCall,
  },
] as const

export default detailScreen(PIMRA_APP_PROTOCOL, ({ thing, navigation, protocol }) => (
  <DetailPage
    hero={<DeviceDrawing thing={thing} isOn />}
    word={I18n.t('ONLINE')}
    note={<BatteryLevelImage battery={protocol.battery} />}
  >
    <Group>
      {entries
        .filter(({ route, isShown }) => hasRoute(route) && isShown(thing))
        .map(({ route, name, note, icon }) => (
          <Row
            key={route}
            {...{ icon }}
            name={I18n.t(name)}
            description={I18n.t(note)}
            onPress={() => navigation.push(route, { thing })}
          />
        ))}
    </Group>
  </DetailPage>
))
