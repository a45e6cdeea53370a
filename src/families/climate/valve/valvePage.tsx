import { findAsked } from '../../../connectivity/operator/presses'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { isBusy } from '../../../things/command/onItsWay'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import { isOwners } from '../../../things/settings/deviceRows'
import { CalendarClock, ChartLine } from '../../../ui/icons'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { useWaitingTarget } from '../../../things/kits/target/useWaitingTarget'
import { WaitingTarget } from '../../../things/kits/target/WaitingTarget'
import { workColors } from '../../../things/kits/target/workColors'
import { getWorkModeIconSource, getWorkModeText, workModes } from './display'
import { ColorCircleSlider } from './kit/ColorCircleSlider'
import { StatusBar } from './kit/StatusBar'
import { highestTarget, lowestTarget } from './model'
import { THERMOSTAT_7017_PROTOCOL, type WorkMode } from './protocol'

/** Half a degree. */
const step = 5

interface Options {
  /** Whether a group shows the state and the target of its main valve in every mode. */
  showsGroupState?: boolean
}

const getProtocol = (thing: Thing) => stateOf(toCurrent(thing), THERMOSTAT_7017_PROTOCOL)
/** A group has a target in manual mode only: otherwise its members follow their own schedules. */
const hasNoTarget = ({ groupThing }: Thing, workMode?: WorkMode) => groupThing && workMode !== '0'

/** The valve whose state a group shows. */
function findLeader({ groupThing, mainDeviceId }: Thing): THERMOSTAT_7017_PROTOCOL | undefined {
  const leader = groupThing ? ThingsStore.findDeviceEntityById(String(mainDeviceId)) : undefined
  return leader && stateOf(leader, THERMOSTAT_7017_PROTOCOL)
}

/** The target temperature that the ring and its buttons change. */
function createTarget(thing: Thing, showsGroupState: boolean): WaitingTarget<number | undefined> {
  return new WaitingTarget<number | undefined>({
    lowest: lowestTarget,
    highest: highestTarget,
    getReported() {
      const protocol = getProtocol(thing)
      // a group has a manual target only, so steps count from that
      const mode = hasNoTarget(thing, protocol?.workMode) && !showsGroupState ? '0' : protocol?.workMode
      return protocol?.getTargetTempValue(mode) ?? findLeader(thing)?.getTargetTempValue(mode)
    },
    getStart() {
      const room = getProtocol(thing)?.temperature
      return room && step * Math.round(room / step)
    },
    send(value) {
      const protocol = getProtocol(thing)
      return protocol
        ? commandThing(toCurrent(thing), protocol.getManualTargetTempParams(value))
        : Promise.resolve(false)
    },
  })
}

/** Lets the user choose the valve's mode, then sends it. */
async function chooseMode(
  thing: Thing,
  protocol: THERMOSTAT_7017_PROTOCOL,
  target: WaitingTarget<number | undefined>,
): Promise<void> {
  const mode = await chooseInSheet({
    title: I18n.t('VALVE_MODE'),
    picked: protocol.workMode,
    choices: workModes.map((id) => ({
      id,
      name: getWorkModeText(id),
      icon: getWorkModeIconSource(id),
      description: id === '1' ? I18n.t('VALVE_MODE_OFF_NOTE') : undefined,
    })),
  })
  if (!mode) return
  target.cancel() // a tap that still waits would switch the valve back to manual
  if (mode !== (findAsked(thing, 'workMode') ?? protocol.workMode))
    await commandThing(thing, protocol.getWorkModeParams(mode))
}

/** The buttons for the schedule and the statistics, which only the owner has. */
const getOwnEntries = (thing: Thing, navigation: ScreenNavigation): DetailBarEntry[] =>
  thing.groupThing || !isOwners(thing)
    ? []
    : [
        {
          source: CalendarClock,
          text: I18n.t('SCREEN_SCHEDULE'),
          onPress: () => navigation.navigate('SmartSchedulerScreen', { thing }),
        },
        {
          source: ChartLine,
          text: I18n.t('STATISTICS'),
          onPress: () => navigation.navigate('HistoryRecordScreen', { thing }),
        },
      ]

/** The page of a radiator valve, whose ring sets the target temperature. */
export const valvePage = ({ showsGroupState = false }: Options = {}) =>
  detailScreen(THERMOSTAT_7017_PROTOCOL, function ValveDetail({ thing, navigation, protocol }) {
    const { workMode } = protocol
    const target = useWaitingTarget(() => createTarget(thing, showsGroupState), workMode === '0' ? undefined : workMode)
    const isTargetHidden = !showsGroupState && !target.isWaiting && hasNoTarget(thing, workMode)
    const { shown, from } = target
    const stateSource = findLeader(thing) ?? protocol
    const isHeating = stateSource.workState === '1'
    const selectTarget = (value: number, released: boolean, stepped: boolean) => {
      if (stepped) return target.choose(value * 10)
      const isMoved = isTargetHidden || target.isWaiting // touching the ring without turning it chooses nothing
      target.show(value * 10)
      if (released) void target.sendNow(isMoved && workMode !== '0')
    }
    const mode: DetailBarEntry = {
      source: getWorkModeIconSource(workMode),
      text: getWorkModeText(workMode) || I18n.t('VALVE_MODE'),
      busy: isBusy(thing),
      onPress: () => void chooseMode(thing, protocol, target),
    }
    return (
      <DetailPage
        isOn={isHeating}
        isLit
        glow={workColors.heat}
        top={(showsGroupState || !thing.groupThing) && <StatusBar {...pickStatus(stateSource)} />}
        hero={
          <ColorCircleSlider
            value={isTargetHidden || shown === undefined ? undefined : shown / 10}
            base={from && from / 10}
            color={isHeating ? workColors.heat : undefined}
            selectCallback={selectTarget}
            onCancel={() => target.cancel()}
          />
        }
        bar={[mode, ...getOwnEntries(thing, navigation)]}
      />
    )
  })

/** The values for the status bar, read here so that the page is rendered again when they change. */
const pickStatus = ({ workState, temperature, battery }: THERMOSTAT_7017_PROTOCOL) => ({
  workState,
  temperature,
  battery,
})
