import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { isBusy } from '../../../things/command/onItsWay'
import { DetailPage } from '../../../things/detail/DetailPage'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { UnreadablePage } from '../../../things/detail/UnreadablePage'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { CalendarClock, Hand, Leaf, Lock, Power } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { ModeGrid } from '../heating/ModeGrid'
import { heatColor, TargetDial } from '../heating/TargetDial'
import { useWaitingTarget } from '../heating/useWaitingTarget'
import { WaitingTarget } from '../heating/WaitingTarget'
import { describeTemperature, getStatus, getThermostat, isWifi, type Thermostat, wsTimeOut } from './kinds'
import { THERMOSTAT_1769_PROTOCOL, THERMOSTAT_PROTOCOL } from './protocol'

/** What differs between the thermostat with Wi-Fi and those behind a hub. */
interface Kind {
  /** Its numbers for by hand, by program and economical. */
  modes: readonly [manual: number, program: number, economical: number]
  wsTimeOut?: number
  /** The child lock keeps the app out, too. */
  isLocking?: boolean
  /** Each tap is sent at once. */
  isDirect?: boolean
  /** Opens with the choice of the program. */
  program?: string
}
const wifi: Kind = { modes: [1, 2, 3], isLocking: true, isDirect: true, program: 'NewThermostatProgramScreen' }
const zigbee: Kind = { modes: [0, 2, 1], wsTimeOut }
const tenths = { lowest: 50, highest: 350 }
const step = 5

const modeLooks = [
  { name: 'MANUAL_MODEL', icon: Hand },
  { name: 'program_mode', icon: CalendarClock },
  { name: 'THERMOSTAT_ECONOMICAL', icon: Leaf },
] as const

/** How the target moves: one command for each press, or one when no more come. */
function useTarget(thing: Thing, kind: Kind, send: (params: Params) => Promise<boolean>) {
  const protocol = getThermostat(thing)
  const latest = useRef(send) // a reload of the home makes a new record of the device
  useEffect(() => void (latest.current = send))
  const waiting = useWaitingTarget(
    () =>
      new WaitingTarget({
        ...tenths,
        getReported: () => getThermostat(thing).targetTemp,
        send: (targetTemp) => latest.current({ targetTemp }),
      }),
  )
  if (isWifi(protocol)) {
    const { targetTemp } = protocol
    return {
      shown: targetTemp,
      range: protocol.range,
      cancel: () => undefined,
      less: { onPress: () => void send(protocol.protocolSubSetTemp(targetTemp)) },
      more: { onPress: () => void send(protocol.protocolAddSetTemp(targetTemp)) },
    }
  }
  const move = (by: number) => ({
    onPress: () => waiting.tap(by),
    onHold: () => waiting.hold(by),
    onRelease: () => waiting.release(),
  })
  return {
    shown: waiting.shown,
    range: [tenths.lowest, tenths.highest] as const,
    cancel: () => waiting.cancel(),
    less: move(-step),
    more: move(step),
  }
}

const Modes = observer(function Modes({ thing, navigation, kind, send }: ModesProps) {
  const protocol = getThermostat(thing)
  const isLocked = kind.isLocking && protocol.childLock === 'on'
  const modes = modeLooks.map(({ name, icon }, index) => ({
    name: I18n.t(name),
    icon,
    isOn: !isLocked && protocol.workMode === kind.modes[index],
    isResting: isLocked,
    onPress() {
      if (isLocked) return
      send(protocol.protocolSelectMode(kind.modes[index]!))
      if (kind.program && name === 'program_mode') navigation.navigate(kind.program, { thing })
    },
  }))
  const lock = {
    name: I18n.t('CHILD_LOCK'),
    icon: Lock,
    isOn: protocol.childLock === 'on',
    onPress: () => send(protocol.protocolLockToggle(protocol.childLock)),
  }
  return <ModeGrid modes={[...modes, lock]} />
})
interface ModesProps extends Pick<DetailProps, 'thing' | 'navigation'> {
  kind: Kind
  send(params: Params): void
}

const Status = ({ protocol }: { protocol: Thermostat }) => {
  const status = getStatus(protocol)
  const text = status === 'E1' || status === 'E2' || status === 'E3' ? status : I18n.t(status)
  const deviation = isWifi(protocol) && describeTemperature(protocol, protocol.volatility)
  return (
    <QXText role="note" digits style={protocol.fault ? { color: heatColor } : undefined}>
      {deviation ? `${text} · ${I18n.t('THERMOSTAT_DEVIATION')} ${deviation.value} ${deviation.unit}` : text}
    </QXText>
  )
}

const Content = observer(function Content({ kind, ...props }: DetailProps & { kind: Kind }) {
  const { thing, navigation } = props
  const protocol = getThermostat(thing)
  const send = (params: Params) =>
    commandThing(thing, params, {
      wsTimeOut: kind.wsTimeOut,
      path: isWifi(protocol) ? protocol.getToggleApi() : undefined,
    })
  const target = useTarget(thing, kind, send)
  const isOn = protocol.isOn()
  const isHeating = isOn && !protocol.fault && protocol.workState === 1
  const isFree = isOn && protocol.workMode === kind.modes[0] && !(kind.isLocking && protocol.childLock === 'on')
  const shown = describeTemperature(protocol, target.shown)
  const room = describeTemperature(protocol, protocol.temperature)
  /** A wish that still waits must not undo the next one. */
  const sendInstead = (params: Params) => {
    target.cancel()
    void send(params)
  }
  const power = {
    source: Power,
    text: I18n.t('SWITCH_ON_POWER'),
    busy: isBusy(thing),
    onPress: () => sendInstead(protocol.toggle(isOn)),
  }
  return (
    <DetailPage
      isOn={isHeating}
      isLit={isOn}
      glow={heatColor}
      hero={
        <TargetDial
          {...shown}
          {...{ isOn, isHeating }}
          caption={I18n.t('THERMOSTAT_SET_AT')}
          room={thing.groupThing ? undefined : `${I18n.t('CURRENT_TEMP')} ${room.value} ${room.unit}`}
          less={{ ...target.less, disabled: !isFree || target.shown <= target.range[0] }}
          more={{ ...target.more, disabled: !isFree || target.shown >= target.range[1] }}
        />
      }
      note={!thing.groupThing && <Status protocol={protocol} />}
      bar={[power, ...getTimerEntries(navigation, thing)]}
    >
      {isOn && <Modes {...{ thing, navigation, kind }} send={sendInstead} />}
    </DetailPage>
  )
})

/** The target is the page; below it stands who decides. */
export default detailScreen(function ThermostatDetail(props) {
  if (stateOf(props.thing, THERMOSTAT_PROTOCOL)) return <Content {...props} kind={wifi} />
  return stateOf(props.thing, THERMOSTAT_1769_PROTOCOL) ? <Content {...props} kind={zigbee} /> : <UnreadablePage />
})
