import type { FunctionComponent } from 'react'
import { ScrollView, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { Size, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import type { DetailBarEntry } from '../../detail/DetailBarEntry'
import { DetailPage } from '../../detail/DetailPage'
import { type DetailProps, detailScreen } from '../../detail/detailScreen'
import { isHubBusy, sendCommand } from '../../detail/sendCommand'
import { getCycleEntries, getTimerEntries, type TimerRoutes } from '../../detail/timerEntries'
import type { Thing } from '../../model/Thing'
import { singleSwithcOff, singleSwitchOn } from './pictures'
import { SwitchButton } from './SwitchButton'

export interface ChannelDetailOptions {
  /** Stand above and below the switch. */
  Top?: FunctionComponent<DetailProps>
  Bottom?: FunctionComponent<DetailProps>
  /** Further entries of the bar. */
  getOtherAction?(isOn: boolean, thing: Thing, navigation: ScreenNavigation): DetailBarEntry[]
  /** What a press on the switch does, for devices with a way of their own. */
  onPress?(thing: Thing): Promise<unknown>
  /** No for a device that runs nothing by itself. */
  hasBar?: boolean
  /** The cycles stand behind the other entries, not before them. */
  cycleLast?: boolean
  /** Width of the picture in design pixels. */
  pictureSize?: number
  routes?: TimerRoutes
}

/** Turns a device with one channel on or off. */
export async function toggleChannel(thing: Thing): Promise<void> {
  const { protocol } = thing
  if (!isHubBusy(thing)) await sendCommand(thing, protocol['toggle'](protocol['isOn']()), protocol['getToggleApi']())
}

/** The page of a device with one channel: one large switch, and a page that lights up with it. */
export const channelDetail = (options: ChannelDetailOptions = {}) =>
  detailScreen(function ChannelDetail(props) {
    const { thing, navigation, params } = props
    const {
      Top,
      Bottom,
      getOtherAction,
      onPress = toggleChannel,
      hasBar = true,
      cycleLast,
      pictureSize = 300,
      routes,
    } = options
    const { onIcon = singleSwitchOn, offIcon = singleSwithcOff, toggleTimeout } = params
    const isOn = thing.protocol['isOn']()
    const isSilent = Boolean(thing.protocol['advertising']) // hears, but doesn't say how it stands
    const cycle = getCycleEntries(navigation, thing, routes)
    const others = getOtherAction?.(isOn, thing, navigation) ?? []
    const bar = [
      ...getTimerEntries(navigation, thing, routes),
      ...(cycleLast ? [...others, ...cycle] : [...cycle, ...others]),
    ]
    return (
      <DetailPage isOn={isOn || isSilent} bar={hasBar && !thing.groupThing ? bar : []}>
        <ScrollView contentContainerStyle={detailStyles.use().body}>
          {Top && <Top {...props} />}
          <View style={detailStyles.use().switch}>
            <SwitchButton
              picture={isOn || isSilent ? onIcon : offIcon}
              size={Size(pictureSize)}
              label={thing.name}
              isOn={isSilent ? undefined : isOn}
              toggleTimeout={toggleTimeout}
              onPress={() => void onPress(thing)}
            />
          </View>
          {Bottom && <Bottom {...props} />}
        </ScrollView>
      </DetailPage>
    )
  })

const detailStyles = createStyles(() => ({
  body: { flexGrow: 1 },
  switch: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: VerticalSize(60) },
}))
