import { observer } from 'mobx-react-lite'
import { findAsked } from '../../../connectivity/operator/presses'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { commandThing } from '../../../things/command/commandThing'
import { getAsked, toggleThing } from '../../../things/command/toggleThing'
import { useAsked } from '../../../things/command/useAsked'
import { DetailPage } from '../../../things/detail/DetailPage'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { WhileOn } from '../../../things/detail/WhileOn'
import { UnreadablePage } from '../../../things/detail/UnreadablePage'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { Params } from '../../../things/templates/template'
import { CalendarClock, Hand, Leaf, Lock, Power } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { TargetDial } from '../heating/TargetDial'
import { readDay, toTimes } from '../programs/dayProgram'
import { getToday } from '../programs/days'
import { getOnOffTimers } from '../programs/getOnOffTimers'
import { TodayRow } from '../programs/TodayRow'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { useWaitingTarget } from '../../../things/kits/target/useWaitingTarget'
import { WaitingTarget } from '../../../things/kits/target/WaitingTarget'
import { workColors } from '../../../things/kits/target/workColors'
import { describeTemperature, getStatus, getThermostat, isWifi, programMode, type Thermostat, wsTimeOut } from './kinds'

/** What differs between the thermostat with Wi-Fi and those behind a hub. */
interface Kind {
  /** The device's numbers for its modes. */
  modes: readonly [manual: number, program: number, economical: number]
  /** How long to wait for the answer to a command, in ms. */
  wsTimeOut?: number
  /** The child lock also blocks changes from the app. */
  isLocking?: boolean
  program: 'NewThermostatProgramScreen' | 'ThermostatProgramModeScreen'
  /** Choosing the program mode also opens the schedule. */
  opensProgram?: boolean
}
const wifi: Kind = {
  modes: [1, programMode, 3],
  isLocking: true,
  program: 'NewThermostatProgramScreen',
  opensProgram: true,
}
const zigbee: Kind = { modes: [0, programMode, 1], wsTimeOut, program: 'ThermostatProgramModeScreen' }
/** The lowest and the highest target of thermostats behind a hub, in tenths of a degree. */
const hubTargetRange = [50, 350] as const
const getRange = (protocol: Thermostat) => (isWifi(protocol) ? protocol.range : hubTargetRange)
/** By how much plus and minus change the target of thermostats behind a hub, in tenths of a degree. */
const step = 5

const modeLooks = [
  { name: 'MANUAL_MODEL', icon: Hand },
  { name: 'program_mode', icon: CalendarClock },
  { name: 'THERMOSTAT_ECONOMICAL', icon: Leaf },
] as const

/** The room's temperature, rounded to a step: the first press counts from there if no target is known. */
function getStart(protocol: Thermostat): number | undefined {
  const unit = isWifi(protocol) ? 1 : step
  return protocol.temperature && unit * Math.round(protocol.temperature / unit)
}

/** Changes the target: the thermostat with Wi-Fi gets a command for each press, the others one after the last press. */
function useTarget(protocol: Thermostat, canSetTarget: boolean, send: (params: Params) => Promise<boolean>) {
  const [lowest, highest] = getRange(protocol)
  const target = useWaitingTarget(
    () =>
      new WaitingTarget({
        // a thermostat may change its unit
        get lowest() {
          return getRange(protocol)[0]
        },
        get highest() {
          return getRange(protocol)[1]
        },
        getReported: () => protocol.targetTemp,
        getStart: () => getStart(protocol),
        send: (targetTemp) => send({ targetTemp }),
      }),
    canSetTarget ? undefined : 'device',
  )
  /** Counts from the last press, even if the device hasn't answered it yet. */
  const sendStep = (toParams: (from: number) => Params) => {
    if (target.from !== undefined) target.show(toParams(target.from)['targetTemp'])
    void target.sendNow()
  }
  const getStepProps = (by: number) => ({
    onPress: () => target.tap(by),
    onHold: () => target.hold(by),
    onRelease: () => target.release(),
  })
  const [less, more] = isWifi(protocol)
    ? [
        { onPress: () => sendStep((from) => protocol.protocolSubSetTemp(from)) },
        { onPress: () => sendStep((from) => protocol.protocolAddSetTemp(from)) },
      ]
    : [getStepProps(-step), getStepProps(step)]
  const { from } = target
  const isDisabled = !canSetTarget || from === undefined
  return {
    shown: target.shown,
    ring: { min: lowest, max: highest, value: target.shown },
    cancel: () => target.cancel(),
    less: { ...less, disabled: isDisabled || from <= lowest },
    more: { ...more, disabled: isDisabled || from >= highest },
  }
}

/** The tiles that choose between the thermostat's three modes. */
const Modes = observer(function Modes({ thing, navigation, protocol, kind, send }: ModesProps) {
  const [asked, ask] = useAsked<TextKey>()
  const isLocked = kind.isLocking && protocol.childLock === 'on'
  const modes = modeLooks.map(({ name, icon }, index) => ({
    name: I18n.t(name),
    icon,
    isOn: !isLocked && protocol.workMode === kind.modes[index],
    isResting: isLocked,
    busy: asked === name,
    onPress: isLocked
      ? undefined
      : () => {
          void ask(name, send(protocol.protocolSelectMode(kind.modes[index]!)))
          if (kind.opensProgram && name === 'program_mode') navigation.navigate(kind.program, { thing })
        },
  }))
  const lock = {
    name: I18n.t('CHILD_LOCK'),
    icon: Lock,
    isOn: protocol.childLock === 'on',
    isSwitch: true,
    busy: asked === 'CHILD_LOCK',
    onPress() {
      const last = String(findAsked(thing, 'childLock') ?? protocol.childLock)
      void ask('CHILD_LOCK', send(protocol.protocolLockToggle(last)))
    },
  }
  return <ModeTiles label={I18n.t('MODEL')} columns={2} tiles={[...modes, lock]} />
})
interface Props extends Pick<DetailProps, 'thing' | 'navigation'> {
  protocol: Thermostat
  kind: Kind
}
interface ModesProps extends Props {
  send(params: Params): Promise<boolean>
}

/** The status or fault of the thermostat. */
const Status = observer(({ protocol }: { protocol: Thermostat }) => {
  const status = getStatus(protocol)
  const isCode = status === 'E1' || status === 'E2' || status === 'E3'
  const text = isCode ? status : status ? I18n.t(status) : '--'
  const { tipsTextColor } = getThemeColor(useQXColorScheme())
  const deviation = isWifi(protocol) && describeTemperature(protocol, protocol.volatility)
  return (
    <QXText role="note" digits style={protocol.fault ? { color: tipsTextColor } : undefined}>
      {deviation
        ? `${text} · ${I18n.t('THERMOSTAT_DEVIATION')} ${writeReading(deviation.value, deviation.unit)}`
        : text}
    </QXText>
  )
})

/** The page of a thermostat, with Wi-Fi or behind a hub. */
const ThermostatPage = observer(function ThermostatPage({ thing, navigation, protocol, kind }: Props) {
  const send = (params: Params) => commandThing(toCurrent(thing), params, { wsTimeOut: kind.wsTimeOut })
  const today = readDay(protocol[getToday()])
  const { deviceDetailBg } = getThemeColor(useQXColorScheme())
  const isOn = protocol.isOn()
  const isHeating = isOn && !protocol.fault && protocol.workState === 1
  const isByHand = (protocol.workMode ?? kind.modes[0]) === kind.modes[0]
  const canSetTarget = isOn && isByHand && !(kind.isLocking && protocol.childLock === 'on')
  const target = useTarget(protocol, canSetTarget, send)
  const shown = describeTemperature(protocol, target.shown)
  const room = describeTemperature(protocol, protocol.temperature)
  /** Cancels a target that still waits, so that it can't undo this command. */
  const sendInstead = (params: Params) => {
    target.cancel()
    return send(params)
  }
  const power = {
    source: Power,
    text: I18n.t('SWITCH_ON_POWER'),
    chosen: isOn,
    busy: getAsked(thing) !== undefined,
    onPress() {
      target.cancel()
      void toggleThing(thing, undefined, { wsTimeOut: kind.wsTimeOut })
    },
  }
  return (
    <DetailPage
      isOn={isHeating}
      isLit={isOn}
      color={isOn ? deviceDetailBg : undefined} // a card needs this background while it is on
      glow={workColors.heat}
      hero={
        <TargetDial
          {...shown}
          {...{ isOn, isHeating }}
          room={
            thing.groupThing
              ? undefined
              : I18n.t('ROOM_TEMPERATURE', { temperature: writeReading(room.value, room.unit) })
          }
          ring={target.ring}
          less={target.less}
          more={target.more}
          power={{ ...power, label: thing.name, isOn }}
        />
      }
      note={!thing.groupThing && <Status protocol={protocol} />}
      bar={[power, ...getOnOffTimers(navigation, thing)]}
    >
      <WhileOn isOn={isOn} isEmpty>
        <Modes {...{ thing, navigation, protocol, kind }} send={sendInstead} />
        <TodayRow
          day={today && toTimes(today)}
          isFahrenheit={isWifi(protocol) && protocol.tempScale === 'f'}
          onPress={() => navigation.navigate(kind.program, { thing })}
        />
      </WhileOn>
    </DetailPage>
  )
})

export default detailScreen(function ThermostatDetail(props) {
  const protocol = getThermostat(props.thing)
  return protocol ? (
    <ThermostatPage {...{ ...props, protocol }} kind={isWifi(protocol) ? wifi : zigbee} />
  ) : (
    <UnreadablePage />
  )
})
