import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import type { Thing } from '../../../things/model/Thing'
import { Radar } from '../../../ui/icons'

const route = 'RadarModeSettingScreen'

/** The button for the radar modes: what a switch does when a person comes near. */
function getOtherAction(_isOn: boolean, thing: Thing, navigation: ScreenNavigation): DetailBarEntry[] {
  if (thing.groupThing || !hasRoute(route)) return []
  return [{ source: Radar, text: I18n.t('RADAR_TITLE'), onPress: () => navigation.navigate(route, { thing }) }]
}

/** The pages of radar switches with one channel, and with several. */
export const RadarSwitchScreen = channelDetail({ getOtherAction })
export const RadarChannelsScreen = multipleChannelDetail({ getOtherAction })
