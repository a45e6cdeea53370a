import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { toast } from '../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import type { DeviceTimer } from '../timers/DeviceTimer'
import type { TimerList } from '../timers/timerTypes'
import { DEVICE_LIST_IMG } from './DEVICE_LIST_IMG'
import type { DetailBarEntry } from './DetailBarEntry'

/** How many of the timers in a list are running. */
export const countTimers = ({ timerData }: Thing, list: TimerList): number =>
  timerData.enableTimerList.filter((timer: DeviceTimer) => timer.list === list).length

/** Opens a list of timers. For a hub's device only if the hub isn't updating its firmware, and without the title. */
function openList(navigation: ScreenNavigation, thing: Thing, route: string, params: { title: string }): void {
  if (!DeviceHelper._isSubZigbeeDevice(thing)) return navigation.navigate(route, { thing, ...params })
  const hub = DeviceHelper._getParentDevice(thing)
  const { title: _, ...rest } = params
  if (hub && DeviceHelper._zigbeeDeviceInOTA(hub)) toast('UPGRADING_NO_RELEVANT')
  else navigation.navigate(route, { thing, ...rest })
}

/** Creates the entries for timers in the bar at the bottom of a device's page. */
export const ActionBarDataCreator = {
  /** The entry for the device's schedule. */
  createTimingData(
    navigation: ScreenNavigation,
    thing: Thing,
    badge?: number,
    route = 'TimerListScreen',
  ): DetailBarEntry {
    const title = I18n.t('DEVICE_DETAIL_TIMER')
    const onPress = () => openList(navigation, thing, route, { title })
    return { source: DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_TIMING, text: title, badge, onPress }
  },

  /** The entry for the device's countdowns. */
  createDelayDataSize(
    navigation: ScreenNavigation,
    thing: Thing,
    badge?: number,
    route = 'TimerListScreen',
  ): DetailBarEntry {
    const title = I18n.t('DEVICE_DETAIL_TIMER_DELAY')
    const params = { delay: true, title }
    const onPress = () => openList(navigation, thing, route, params)
    return { source: DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_DELAYED, text: title, badge, onPress }
  },

  /** `createDelayDataSize` that counts the timers itself, and doesn't check whether a hub is updating. */
  createDelayData(navigation: ScreenNavigation, thing: Thing, route = 'TimerListScreen'): DetailBarEntry {
    const title = I18n.t('DEVICE_DETAIL_TIMER_DELAY')
    const onPress = () => navigation.navigate(route, { thing, delay: true, title })
    const badge = countTimers(thing, 'countdown')
    return { source: DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_DELAYED, text: title, badge, onPress }
  },

  /** The entry for the device's cycles, which turn it on and off in turn. */
  createCircleData(
    navigation: ScreenNavigation,
    thing: Thing,
    badge?: number,
    route = 'DurationDeviceTimerScreen',
  ): DetailBarEntry {
    const title = I18n.t('CYCLE_TIME')
    const onPress = () => navigation.navigate(route, { thing, title })
    return { source: DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_CYCLE_TIMING, text: title, badge, onPress }
  },
}
