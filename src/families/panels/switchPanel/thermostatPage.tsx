/*
 * Draws the thermostat page of a switch panel and sends what the user changes on it. The page
 * combines two sources of the target: `useTargetByHand` handles the ring and its buttons, and
 * `usePeriods` reads the weekly plan. `ATCMode` decides which of them the wheel shows, until the
 * user moves the ring. The switched device, looked up with `findTask`, decides the colours and
 * whether the page counts as working. Commands go to the panel; only switching the thermostat off
 * also turns off that device.
 */
import { useState } from 'react'
import { findAsked } from '../../../connectivity/operator/presses'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import type { ScreenNavigation } from '../../../core/module'
import { startOfMinute } from '../../../core/util/today'
import { I18n } from '../../../core/texts/I18n'
import { writeMoment, writeReading, writeTime } from '../../../core/util/words'
import { tellCloudFailure } from '../../../things/changes/stored'
import { useFreshRecord } from '../../../things/changes/useFreshRecord'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { TargetWheel } from '../../../things/kits/target/TargetWheel'
import { useTarget } from '../../../things/kits/target/useTarget'
import { workColors } from '../../../things/kits/target/workColors'
import { describeSilence, isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { CalendarClock, Hand, Power } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { DueLine } from '../heaters/DueLine'
import { describeUnreached } from '../heaters/switchOff'
import { findNext, getReadable, getTarget, type Period, periodsOf } from './periods'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'
import { SilentSource } from './SilentSource'
import { describeSilentSource } from './source'
import { findTask, hasTask, isTaskOn, nameTask, switchOffTaskAfter } from './task'

const minute = 60_000
/** The values of `ATCMode`: the target is set by hand, or by the periods of the week. */
const byHand = 0
const byWeek = 1

/** "From 18:00, 21 ℃"; empty if the target is the same all week. */
function describeNext(periods: readonly Period[], protocol: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): string {
  const at = startOfMinute()
  // A period that lasts all day on all seven days marks no change of target, so it is left out, as
  // is one without a target. An all-day period on five days stays, because it begins and ends
  // within the week.
  const next = findNext(
    periods.filter((one) => getTarget(one) !== undefined && (!one.allDay || one.week.length < 7)),
    new Date(at),
  )
  if (!next) return ''
  // `next.minutes` counts from the start of the current minute. At 17:20:35, `at` is 17:20:00, and
  // 40 minutes add 2,400,000 ms, which gives 18:00:00.
  const start = at + next.minutes * minute
  // The day of the month is enough here: a start at most a week ahead that has the same number
  // must be today.
  const isToday = new Date(start).getDate() === new Date(at).getDate()
  // The filter above has removed periods without a target, so the 0 only satisfies the type.
  const temperature = writeReading(protocol.toShown(getTarget(next.period) ?? 0), protocol.tempSuffix)
  return isToday
    ? I18n.t('THERMOSTAT_NEXT', { time: writeTime(start), temperature })
    : I18n.t('THERMOSTAT_LATER', { time: writeMoment(start), temperature })
}

/** The target set by hand. It is shown in the panel's unit, and sent in °C. */
function useTargetByHand(thing: Thing, protocol: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL) {
  const stateOfPanel = (panel: Thing) => stateOf(panel, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
  // Inside `target` all values are in °C, so they can be compared with `ATCExpect0` directly.
  // Conversion happens at the edges below: `shown` and `from` on the way out, `drag` and `release`
  // on the way in.
  const target = useTarget(thing, {
    lowest: 0,
    highest: 40, // `protocolSetTemp` knows the panel's own limits
    getReported: (panel) => stateOfPanel(panel)?.ATCExpect0,
    getStart: (panel) => stateOfPanel(panel)?.start,
    toParams: (celsius) => protocol.setTarget(celsius),
  })
  // Any mode other than 1 counts as by hand, also an undefined one. A thermostat that is off
  // counts as neither.
  const isByHand = protocol.ATCEnable === 1 && protocol.ATCMode !== byWeek
  return {
    /** Undefined before the user has chosen one. */
    shown: target.shown === undefined ? undefined : protocol.toShown(target.shown),
    /** The place of the ring's thumb; while undefined, the buttons are disabled. */
    from: target.from === undefined ? undefined : protocol.toShown(target.from),
    /** What was chosen hasn't reached the panel yet. */
    isChoosing: target.shown !== protocol.ATCExpect0,
    step(direction: 'sub' | 'add') {
      // The step starts at the ring's thumb, in °C. The answer is either -1, and the tap then does
      // nothing, or params of which only `ATCExpect0` is used.
      const next = protocol.protocolSetTemp(direction, target.from)
      if (next !== -1) target.choose(next['ATCExpect0'])
    },
    drag: (place: number) => target.show(protocol.toCelsius(place)),
    cancel: target.cancel,
    release(place: number) {
      const celsius = protocol.toCelsius(place)
      // Say the panel follows the week and its target by hand is 21 °C. Letting go at 21 changes
      // no number, so the condition below sends `setTarget(21)` itself. At 22 the values differ,
      // and that extra command is skipped.
      target.set(celsius)
      // letting go of the ring ends the schedule, also without a new value
      if (!isByHand && celsius === protocol.ATCExpect0) void commandThing(thing, protocol.setTarget(celsius))
    },
  }
}

/** The periods of the week. `open` reads them again, then opens their page. */
function usePeriods(thing: Thing, navigation: ScreenNavigation) {
  // Made once and kept for as long as the page is mounted, so each render works with the same list
  // and what it has read.
  const [list] = useState(() => periodsOf(thing, 'ATC'))
  const [asked, ask] = useAsked<'periods'>()
  useFreshRecord(list, thing) // opening them asks again
  const openPeriods = async () => {
    try {
      await ask('periods', list.refresh!())
      // The user may have left during the wait; pushing then would pull them away from the page
      // they are on.
      if (navigation.isFocused()) navigation.push('TempAndEffectiveTimePeriodListScreen', { thing })
    } catch (error) {
      tellCloudFailure(error) // an empty list would look like a week without times
    }
  }
  return { known: list.getKnown(), open: openPeriods, isOpening: asked === 'periods' }
}

/**
 * The page of a switch panel's thermostat: the room's temperature, the target, and whether it is set by hand or by the
 * week.
 */
export default detailScreen(INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL, function Thermostat({ thing, navigation, protocol }) {
  const { ATCEnable, ATCMode, ATCExpect1, tempSuffix: unit } = protocol
  const hand = useTargetByHand(thing, protocol)
  const week = usePeriods(thing, navigation)
  // Holds what was pressed last and is under way: 'power' or the id of a mode. `byHand` is 0, so
  // compare with `===` and don't test for truthiness.
  const [asked, ask] = useAsked<'power' | number>()
  const colors = getThemeColor(useQXColorScheme())
  const isOn = ATCEnable === 1
  const isWeekly = ATCMode === byWeek
  const periods = getReadable(week.known)
  const found = findTask(protocol)
  const unreached = found && describeUnreached([found.thing])
  // A heater that was last seen on but has gone silent doesn't count as working. Only the channel
  // the panel switches is looked at, not the others of the same device.
  const isWorking = isOn && found && isStateCurrent(found.thing) && isTaskOn(found.thing, found.task.outlet)

  // The last reading of a silent source may be old, so it isn't shown as the room's temperature.
  const room = describeSilentSource(thing) ? undefined : protocol.temp
  const [min, max] = protocol.range
  // 0 is a valid target, hence the explicit comparisons. A negative value gives undefined, and the
  // wheel shows “--”.
  const planned = ATCExpect1 !== undefined && ATCExpect1 >= 0 ? protocol.toShown(ATCExpect1) : undefined // no period is in force
  const followsWeek = isWeekly && !hand.isChoosing // moving the ring ends the schedule
  const wheel = (
    <TargetWheel
      value={String((followsWeek ? planned : hand.shown) ?? '--')}
      unit={unit}
      room={I18n.t('ROOM_TEMPERATURE', { temperature: writeReading(room, unit) })}
      label={I18n.t('THERMOSTAT_TARGET')}
      isOn={isOn}
      isFixed={isWeekly}
      turns
      color={isWorking ? workColors[found.task.type ?? 'heat'] : undefined}
      ring={{ min, max, step: 1, value: followsWeek ? planned : hand.from }}
      onDrag={hand.drag}
      onRelease={hand.release}
      onCancel={hand.cancel}
      onLess={() => hand.step('sub')}
      onMore={() => hand.step('add')}
    />
  )
  // Until the periods have been read, `known` is undefined and the wheel stays. Only a list that
  // was read and has no readable period brings up the empty state.
  const hasNoWeek = isWeekly && week.known !== undefined && !periods.length
  const modes = [
    { id: byHand, name: I18n.t('MANUAL_MODE'), icon: Hand },
    { id: byWeek, name: I18n.t('AUTO_MODE'), icon: CalendarClock },
  ].map(({ id, ...mode }) => ({
    ...mode,
    isOn: ATCMode === id,
    busy: asked === id,
    onPress: () => void ask(id, commandThing(thing, { ATCMode: id })),
  }))
  const togglePower = () => {
    // What was asked of the panel counts before what it reports. If 1 was asked and 0 is still
    // reported, the next press sends 0 and doesn't repeat the 1.
    const isOnSoon = (findAsked(thing, 'ATCEnable') ?? ATCEnable) === 1
    const toggleThermostat = () => commandThing(thing, { ATCEnable: isOnSoon ? 0 : 1 })
    // Taken from the panel's own state and not from `found`, so the device is also turned off if
    // it hasn't loaded here. Switching on needs no task: the panel then controls the device
    // itself.
    const task = isOnSoon ? protocol.HMI_ATCDevice : undefined
    void ask('power', task ? switchOffTaskAfter(task, toggleThermostat) : toggleThermostat())
  }
  const power = {
    source: Power,
    text: I18n.t('SWITCH_ON_POWER'),
    chosen: isOn,
    busy: asked === 'power',
    onPress: togglePower,
  }
  // `isOn` follows the work of the device and `isLit` the thermostat's switch. While the heater
  // rests, the page is lit but not on.
  return (
    <DetailPage
      isOn={Boolean(isWorking) && !hasNoWeek}
      isLit={isOn}
      // the background keeps its colour, as there are cards on it
      color={colors.deviceDetailBg}
      glow={workColors[found?.task.type ?? 'heat']}
      hero={hasNoWeek ? <EmptyState drawing="noTimers" title={I18n.t('TAP_TEMPERATURE_SETTING')} /> : wheel}
      note={isOn && isWeekly && !hasNoWeek ? describeNext(periods, protocol) : undefined}
      bar={[power]}
    >
      <SilentSource thing={thing} />
      <DueLine text={unreached} />
      {isOn && <ModeTiles label={I18n.t('MODEL')} tiles={modes} />}
      <Group>
        {isOn && isWeekly && (
          <Row name={I18n.t('TEMPERATURE_SETTINGS')} busy={week.isOpening} onPress={() => void week.open()} />
        )}
        <Row
          name={I18n.t('THERMOSTAT_DEVICE')}
          description={found && describeSilence(found.thing)}
          value={
            found
              ? nameTask(found.thing, found.task.outlet)
              : I18n.t(hasTask(protocol) ? 'HOME_PARTLY_LOADED' : 'THERMOSTAT_CHOOSE')
          }
          onPress={() => navigation.push(found ? 'ShowHMIThermostatLinkDeviceScreen' : 'SelectTaskDevice', { thing })}
        />
      </Group>
    </DetailPage>
  )
})
