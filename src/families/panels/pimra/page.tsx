/*
 * Builds the tablet's detail screen, with the battery level as its description and cards for what
 * the user can open. The fixed table of entries passes through two tests, whether the app has the
 * route and whether this thing supports the function. What passes both becomes translated cards,
 * in table order.
 */
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Phone, Video } from '../../../ui/icons'
import { BatteryLevelImage } from '../../../ui/small/BatteryLevelImage'
import { FunctionCards } from '../shared/FunctionCards'
import { PIMRA_APP_PROTOCOL } from './protocol'

/** What the user can do with the tablet through the app. */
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
  <FunctionCards
    title={I18n.t('ONLINE')}
    desc={<BatteryLevelImage battery={protocol.battery} customStyle={{ alignItems: 'flex-start' }} />}
    cards={entries
      .filter(({ route, isShown }) => hasRoute(route) && isShown(thing))
      .map(({ route, name, note, icon }) => ({
        title: I18n.t(name),
        desc: I18n.t(note),
        icon,
        // The same route that passed hasRoute is pushed here, so a card can't lead to a screen the
        // registry lacks.
        onPress: () => navigation.push(route, { thing }),
      }))}
  />
))
