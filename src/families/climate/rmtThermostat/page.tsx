/*
 * Draws the detail page of a wall thermostat: a dial for the target, tiles for the three modes and
 * today's part of the schedule. Temperatures stay in tenths of a degree, as the device reports
 * them, and are divided by ten only to be written. Presses on the dial go to a waiting target,
 * which knows the reported value and how to send a new one. Switching the power or the mode first
 * cancels that target and then sends its own command.
 */
import { useEffect } from 'react'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { EVENT_ID, EVENT_KEY, EVENT_VALUE } from '../../../connectivity/statistics/events'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { readNumber } from '../../../core/util/outside'
import { getAsked, toggleThing } from '../../../things/command/toggleThing'
import { useAsked } from '../../../things/command/useAsked'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { WhileOn } from '../../../things/detail/WhileOn'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { formatReading } from '../../../things/kits/readings/format'
import { CalendarClock, Hand, Power, Snowflake } from '../../../ui/icons'
import { TargetDial } from '../heating/TargetDial'
import { useWaitingTarget } from '../../../things/kits/target/useWaitingTarget'
import { WaitingTarget } from '../../../things/kits/target/WaitingTarget'
import { workColors } from '../../../things/kits/target/workColors'
import { writePower } from '../../../things/kits/appliance/writePower'
import { getToday } from '../programs/days'
import { getOnOffTimers } from '../programs/getOnOffTimers'
import { TodayRow } from '../programs/TodayRow'
import { readTimes } from './points'
import { RMT_THERMOSTAT_PROTOCOL } from './protocol'

/**
 * In tenths of a degree, like the device's own values: the dial goes from 5 to 35 ℃, and one step
 * is 0.5 ℃.
 */
const range = { lowest: 50, highest: 350 }
const step = 5
/**
 * Turns 215 into 21.5. A value that can't be read stays undefined, where a plain division would
 * give NaN.
 */
const toDegrees = (tenths: unknown): number | undefined => {
  const number = readNumber(tenths)
  return number === undefined ? undefined : number / 10
}
const { ENTER_DETAIL_SCREEN } = EVENT_KEY.UIID_26

/** The room's temperature, the target, and the mode: manual, schedule or frost protection. */
export default detailScreen(RMT_THERMOSTAT_PROTOCOL, function RmtThermostatDetail({ thing, navigation, protocol }) {
  const [asked, ask] = useAsked<TextKey>()
  const isOn = protocol.isOn()
  const isManual = isOn && protocol.isManualMode()
  const target = useWaitingTarget(
    () =>
      new WaitingTarget({
        ...range,
        getReported: () => readNumber(protocol.params['target']),
        getStart() {
          const room = readNumber(protocol.params['temperature'])
          // Rounds the room's temperature to a whole step: 213 / 5 is 42.6, which rounds to 43 and
          // gives 215. A missing reading stays undefined, and 0 stays 0.
          return room && step * Math.round(room / step)
        },
        send: (value) => protocol.sendParamsWithVibrate({ target: value }),
      }),
    isManual ? undefined : 'device',
  )
  // The empty dependency list ties this event to the opening of the page; otherwise each new
  // reading that redraws the page would submit it again.
  useEffect(() => {
    StatisticsUtil.onSubmitStatisticsEvent(
      EVENT_ID.UIID_26,
      ENTER_DETAIL_SCREEN,
      EVENT_VALUE.UIID_26.ENTER_DETAIL_SCREEN,
    )
  }, [])
  // Without a value to start from, both dial buttons are disabled. As isDisabled is checked first,
  // the comparisons with the range below never see undefined, and TypeScript accepts them for the
  // same reason.
  const { from } = target
  const isDisabled = !isManual || from === undefined
  const colors = getThemeColor(useQXColorScheme())
  // The power is checked too, so a leftover 1 in the heating field doesn't make a thermostat that
  // is off look as if it were heating.
  const isHeating = isOn && readNumber(protocol.params['heating']) === 1
  const isFrostGuard = isOn && protocol.isAntifreezeMode()
  const room = formatReading(toDegrees(protocol.params['temperature']), 'temperature')
  // Each name is both the key of the tile's text and the mark of a running request: the tile whose
  // name equals the asked one is shown as busy.
  const modes = [
    { name: 'antifreeze_mode', icon: Snowflake, isOn: protocol.isAntifreezeMode(), params: protocol.antifreezeMode() },
    { name: 'MANUAL_MODEL', icon: Hand, isOn: protocol.isManualMode(), params: protocol.manualMode() },
    { name: 'program_mode', icon: CalendarClock, isOn: protocol.isProgramMode(), params: protocol.programMode() },
  ] as const
  // Used for the dial's power button and for the first button of the bar, so both show the same
  // state and do the same.
  const power = {
    source: Power,
    text: I18n.t('humidity_on_off'),
    chosen: isOn,
    busy: getAsked(thing) !== undefined,
    onPress() {
      // Comes before the toggle, so that no target is still waiting when the power command goes
      // out.
      target.cancel()
      void toggleThing(thing)
    },
  }
  return (
    <DetailPage
      isOn={isHeating}
      isLit={isOn}
      color={isOn ? colors.deviceDetailBg : undefined} // a card needs this background while it is on
      glow={workColors.heat}
      hero={
        <TargetDial
          {...{ isOn, isHeating }}
          // the device doesn't report the target of its frost protection
          value={isFrostGuard ? '--' : formatReading(toDegrees(target.shown), 'temperature')}
          unit="℃"
          room={I18n.t('ROOM_TEMPERATURE', { temperature: writeReading(room, '℃') })}
          ring={{ min: range.lowest, max: range.highest, value: isFrostGuard ? undefined : target.shown }}
          less={{
            disabled: isDisabled || from <= range.lowest,
            // The two buttons differ in the sign of the step and in the end at which they stop:
            // this one is disabled at 50, the other at 350.
            onPress: () => target.tap(-step),
            onHold: () => target.hold(-step),
            onRelease: () => target.release(),
          }}
          more={{
            disabled: isDisabled || from >= range.highest,
            onPress: () => target.tap(step),
            onHold: () => target.hold(step),
            onRelease: () => target.release(),
          }}
          power={{ ...power, label: thing.name, isOn }}
        />
      }
      note={isHeating ? I18n.t('heating') : writePower(protocol)}
      bar={[power, ...getOnOffTimers(navigation, thing)]}
    >
      <WhileOn isOn={isOn} isEmpty>
        <ModeTiles
          label={I18n.t('MODEL')}
          tiles={modes.map(({ params, name, ...mode }) => ({
            ...mode,
            name: I18n.t(name),
            busy: asked === name,
            onPress() {
              // A target chosen for the old mode is dropped before the new mode is sent. The
              // request starts as the argument of ask, which gets its promise together with the
              // tile's name.
              target.cancel()
              void ask(name, protocol.sendParams(params))
            },
          }))}
        />
        {!thing.groupThing && ( // each thermostat keeps its own schedule
          <TodayRow
            day={readTimes(protocol, getToday())}
            onPress={() => navigation.navigate('RmtThermostatProgramScreen', { thing })}
          />
        )}
      </WhileOn>
    </DetailPage>
  )
})
