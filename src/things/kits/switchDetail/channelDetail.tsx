import type { FunctionComponent } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { neverReports, readOn } from '../../cards/state'
import { isBusy } from '../../command/onItsWay'
import { getAsked, toggleThing } from '../../command/toggleThing'
import type { DetailBarEntry } from '../../detail/DetailBarEntry'
import { DetailPage } from '../../detail/DetailPage'
import { type DetailProps, detailScreen } from '../../detail/detailScreen'
import { DeviceDrawing } from '../../detail/DeviceDrawing'
import { UnreadablePage } from '../../detail/UnreadablePage'
import { getCycleEntries, getTimerEntries, type TimerRoutes } from '../../detail/timerEntries'
import type { Thing } from '../../model/Thing'
import type { Picture } from '../../templates/template'
import { writePower } from '../appliance/writePower'

const toggle = (thing: Thing) => toggleThing(thing)

/** How the page of a type with one channel differs from the usual one. */
export interface ChannelDetailOptions {
  /** Stand above and below the switch. */
  Top?: FunctionComponent<DetailProps>
  Bottom?: FunctionComponent<DetailProps>
  /** Entries that stand before all others. */
  getFirstEntries?(thing: Thing, navigation: ScreenNavigation): DetailBarEntry[]
  /** Further entries of the bar. */
  getOtherAction?(isOn: boolean, thing: Thing, navigation: ScreenNavigation): DetailBarEntry[]
  /** What a press on the switch does, in place of toggling it. */
  onPress?(thing: Thing): Promise<unknown>
  /** What a long press on it does, if anything. */
  getLongPress?(thing: Thing, navigation: ScreenNavigation): (() => void) | undefined
  /** False for a device without timers. */
  hasBar?: boolean
  /** Puts the cycles behind the other entries. */
  cycleLast?: boolean
  /** A drawing for the page, if it isn't that of the lists. */
  picture?: Picture
  routes?: TimerRoutes
}

function getBar({ thing, navigation }: DetailProps, options: ChannelDetailOptions, isOn: boolean): DetailBarEntry[] {
  const { getOtherAction, hasBar = true, cycleLast, routes } = options
  if (!hasBar || thing.groupThing) return []
  const cycle = getCycleEntries(navigation, thing, routes)
  const others = getOtherAction?.(isOn, thing, navigation) ?? []
  return [
    ...(options.getFirstEntries?.(thing, navigation) ?? []),
    ...getTimerEntries(navigation, thing, routes),
    ...(cycleLast ? [...others, ...cycle] : [...cycle, ...others]),
  ]
}

/** The page of a device with one channel: a large switch. */
export const channelDetail = (options: ChannelDetailOptions = {}) =>
  detailScreen(function ChannelDetail(props) {
    const { thing } = props
    const { Top, Bottom, onPress = toggle, picture } = options
    const isSilent = neverReports(thing)
    const isOn = isSilent ? undefined : readOn(thing)
    if (!isSilent && isOn === undefined) return <UnreadablePage />
    const isLit = isOn ?? true
    return (
      <DetailPage
        {...{ isOn, isLit }}
        top={Top && <Top {...props} />}
        hero={<DeviceDrawing thing={thing} isOn={isSilent || (getAsked(thing) ?? isLit)} picture={picture} />}
        word={isSilent ? I18n.t('PRESS_TO_SEND') : writePower(thing.protocol)}
        busy={isBusy(thing)}
        label={thing.name}
        onPress={() => void onPress(thing)}
        onLongPress={options.getLongPress?.(thing, props.navigation)}
        bar={getBar(props, options, Boolean(isOn))}
      >
        {Bottom && <Bottom {...props} />}
      </DetailPage>
    )
  })
