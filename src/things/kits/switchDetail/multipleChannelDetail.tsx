import { observer } from 'mobx-react-lite'
import type { FunctionComponent, ReactNode } from 'react'
import { Size } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { PartGrid } from '../../cards/PartGrid'
import { neverReports, readOn } from '../../cards/state'
import { isBusy } from '../../command/onItsWay'
import { getAsked, toggleThing, toggleAll } from '../../command/toggleThing'
import type { DetailBarEntry } from '../../detail/DetailBarEntry'
import { DetailPage } from '../../detail/DetailPage'
import { type DetailProps, detailScreen, useDetail } from '../../detail/detailScreen'
import { DeviceDrawing } from '../../detail/DeviceDrawing'
import { PartTile } from '../../detail/PartTile'
import { UnreadablePage } from '../../detail/UnreadablePage'
import {
  getCycleEntries,
  getTimerEntries,
  newTimerRoutes,
  timerRoutes,
  type TimerRoutes,
} from '../../detail/timerEntries'
import { writePower } from '../appliance/writePower'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { DeviceFunctionCreator } from '../../templates/DeviceFunctionCreator'
import { SocketPicture, SwitchPicture } from '../../templates/pictures'
import { getAllOnOffEntries, hasAllOnOff } from './allOnOff'
import { GlassKey } from './GlassKey'

/** How the page of a type with several channels differs from the usual one. */
export interface MultipleChannelOptions {
  /** Stands above the channels. */
  Top?: FunctionComponent<DetailProps>
  /** Entries that always come first. */
  getFirstEntries?(thing: Thing, navigation: ScreenNavigation): DetailBarEntry[]
  /** Entries that come last. */
  getOtherAction?(isOn: boolean, thing: Thing, navigation: ScreenNavigation): DetailBarEntry[]
  /** One entry turns all channels on or off, in place of two. */
  hasOneForAll?: boolean
  /** Shown in place of the channels if the device has none to switch. */
  renderInstead?(thing: Thing): ReactNode
  /** False while the device has no timers: then the bar at the foot of the page has only the first entries. */
  hasBar?(thing: Thing): boolean
  routes?: TimerRoutes
}

/** The usual pages for timers, but with a list of cycles that has one for each channel. */
const eachWithCycle: TimerRoutes = { ...timerRoutes, cycle: newTimerRoutes.cycle }

/**
 * The entries at the foot of the page; none for groups. With locked keys there are only the first entries, without channels
 * only those and the timers.
 */
function getBar(
  thing: Thing,
  navigation: ScreenNavigation,
  options: MultipleChannelOptions,
  hasChannels: boolean,
): DetailBarEntry[] {
  const { hasBar = () => true, routes = eachWithCycle } = options
  if (thing.groupThing) return []
  const first = options.getFirstEntries?.(thing, navigation) ?? []
  if (!hasBar(thing) || DeviceFunctionCreator.checkLock(thing)) return first
  const timers = [...first, ...getTimerEntries(navigation, thing, routes)]
  if (!hasChannels) return timers
  return [
    ...timers,
    ...getCycleEntries(navigation, thing, routes),
    ...(hasAllOnOff(thing) ? getAllOnOffEntries(thing, options.hasOneForAll) : []),
    ...(options.getOtherAction?.(Boolean(thing.protocol.isOn?.()), thing, navigation) ?? []),
  ]
}

const keys = { switch: SwitchPicture, socket: SocketPicture, glass: GlassKey }
/** One channel: its key, lit while the channel is on, and its name below. */
const OutletChannel = observer(function OutletChannel({ outlet }: { outlet: number }) {
  const { thing, params } = useDetail()
  const Key = keys[params.look ?? 'switch']
  const isSilent = neverReports(thing)
  const isOn = isSilent || Boolean(readOn(thing, outlet))
  return (
    <PartTile
      name={DeviceHelper.getDeviceChannelName(thing, outlet)}
      picture={<Key size={Size(96)} on={isSilent || (getAsked(thing, outlet) ?? isOn)} />}
      isOn={isSilent ? undefined : isOn}
      isKey={isSilent}
      busy={isBusy(thing, outlet)}
      onPress={() => void toggleThing(thing, outlet)}
    />
  )
})

/** The state of the whole device, which is on if any channel is on. */
function getState(thing: Thing, outlets: readonly number[]) {
  if (neverReports(thing)) return { isLit: true, word: I18n.t('PRESS_TO_SEND') }
  const size = outlets.length
  const count = outlets.filter((outlet) => readOn(thing, outlet)).length
  const isOn = count > 0
  const note = isOn && count < size ? I18n.t('CHANNELS_ON', { count, size }) : undefined
  return { isLit: isOn, isOn, word: writePower(thing.protocol, isOn), note }
}

/** The page of a device with several channels. */
export const multipleChannelDetail = (options: MultipleChannelOptions = {}) =>
  detailScreen(function MultipleChannelDetail(props) {
    const { thing, navigation } = props
    const { Top } = options
    const instead = options.renderInstead?.(thing)
    const bar = getBar(thing, navigation, options, !instead)
    if (instead) return <DetailPage bar={bar}>{instead}</DetailPage>
    if (!neverReports(thing) && readOn(thing) === undefined) return <UnreadablePage />
    const outlets = DeviceHelper.getOutlets(thing)
    const state = getState(thing, outlets)
    const { isLit, isOn } = state
    const canPress = isOn !== undefined && hasAllOnOff(thing) && !thing.hideAllOnOff
    return (
      <DetailPage
        {...state}
        hero={<DeviceDrawing thing={thing} isOn={isLit} picture={thing.icon} size={300} iconSize={300} />}
        busy={isBusy(thing)}
        label={thing.name}
        onPress={canPress ? () => void toggleAll(thing) : undefined}
        bar={bar}
      >
        {Top && <Top {...props} />}
        <PartGrid>
          {outlets.map((outlet) => (
            <OutletChannel key={outlet} outlet={outlet} />
          ))}
        </PartGrid>
      </DetailPage>
    )
  })
