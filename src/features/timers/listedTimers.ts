import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { nextFullHour } from '../../core/util/now'
import type { Thing } from '../../things/model/Thing'
import { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import { DelayTimer } from '../../things/timers/DelayTimer'
import type { ListedTimer } from '../../things/timers/DeviceTimer'
import { proposeAction } from '../../things/timers/propose'
import { getSpanParams } from '../../things/timers/spans'
import { TimerManager } from '../../things/timers/TimerManager'
import { TimingTimer } from '../../things/timers/TimingTimer'

/** The two lists of a device's timers. Only the older one uses device types' own managers and counts seconds. */
export interface ListVariant {
  editRoute: 'DeviceTimerScreen' | 'TimerEditScreen'
  isOlder: boolean
  describe(thing: Thing, timer: ListedTimer): string
}
const join = (texts: string[], between = ' · '): string => texts.filter(Boolean).join(between)
/** `TimerListScreen`, the older list. */
export const TimerListVariant: ListVariant = {
  editRoute: 'DeviceTimerScreen',
  isOlder: true,
  describe: (thing, timer) => join([timer.listItemOperationDesc(thing, timer.do), timer.timerExtraDesc]),
}
/** `NewTimerListScreen`, the newer list. */
export const NewTimerListVariant: ListVariant = {
  editRoute: 'TimerEditScreen',
  isOlder: false,
  describe(thing, timer) {
    const action = timer.listItemOperationDesc(thing, timer.do)
    return join([action, timer.timerExtraDesc], thing.template.device.size > 2 ? '\n' : undefined)
  },
}

/** The order of timers of the same time. */
const compareForList = (a: ListedTimer, b: ListedTimer): number =>
  Number(a.isRepeatTimer()) - Number(b.isRepeatTimer()) || b.enabled - a.enabled

/**
 * The countdowns of a device, or its clock timers, sorted for the list. `places` holds the places that an open page has given
 * to its timers: those of the same time keep their order, so that a press on the next one doesn't hit another.
 */
export function getListedTimers(thing: Thing, delay: boolean, places: Map<string, number>): ListedTimer[] {
  const timers = (delay ? TimerManager.getDelayTimers(thing) : TimerManager.getTimingTimers(thing)) as ListedTimer[]
  const getPlace = ({ mId }: ListedTimer) => places.get(mId) ?? places.size
  timers.sort((a, b) => a.sortIndex - b.sortIndex || getPlace(a) - getPlace(b) || compareForList(a, b))
  for (const { mId } of timers) if (!places.has(mId)) places.set(mId, places.size)
  return timers
}

/** The time with which the editor's wheels begin. */
function getTime(timer: ListedTimer, { isOlder }: ListVariant) {
  if (timer instanceof DelayTimer)
    return getSpanParams(timer.at ? timer.span : 30 * 60, isOlder && timer.supportSeconds)
  const { hour, minute, weeks, at } = timer as TimingTimer
  const info = new DateTimeInfo()
  if (at && timer.isRepeatTimer()) {
    const zone = new Date().getTimezoneOffset() / 60
    info.setDayOfWeekTimeInfo({ days: weeks.map((week) => week + 1), hour, minute, zone })
  } else if (at) {
    info.oneShotTimestamp = Date.parse(at)
    Object.assign(info.dayOfWeek, { hour, minute })
  } else info.oneShotTimestamp = nextFullHour()
  return { defaultTimeObj: info }
}

/** Makes a new timer with a proposed action. */
function createTimer(thing: Thing, delay: boolean): ListedTimer {
  const timer = delay ? new DelayTimer(thing) : new TimingTimer(thing)
  const [outlet] = thing.timerData.getFreeOutlets()
  if (timer.operation?.outlet !== undefined && outlet !== undefined) timer.operation.outlet = outlet
  proposeAction(thing, timer)
  return timer
}

/** Opens the editor for a timer, or for a new one. */
export function openEditor(
  navigation: ScreenNavigation,
  thing: Thing,
  { variant, delay = false, timer }: { variant: ListVariant; delay?: boolean; timer?: ListedTimer },
): void {
  const edited = timer ?? createTimer(thing, delay)
  navigation.navigate(variant.editRoute, {
    ...getTime(edited, variant),
    timer: edited,
    deviceEntity: thing,
    title: I18n.t(delay ? 'DEVICE_DETAIL_TIMER_DELAY' : 'DEVICE_DETAIL_TIMER'),
    delay,
    hiddenRepeat: delay,
    ...(timer && { edit: true }),
  })
}
