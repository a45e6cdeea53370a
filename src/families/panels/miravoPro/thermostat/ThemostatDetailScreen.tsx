/*
 * Shows one thermostat and lets the user switch it, set its target and choose between manual and
 * planned work. On each render the page gathers the record, the scenes, the sensor and the first
 * obstacle, and the ring, the tiles and the rows follow from these. Commands go through
 * TempControlService, and tellOutcome handles the code that comes back. Targets take a longer way:
 * the ring and the step buttons feed one WaitingTarget, which merges quick taps before it sends.
 * Once the record is gone, the page closes itself.
 */
import { observer } from 'mobx-react-lite'
import { colord } from 'colord'
import { useEffect, useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../../core/look/measures'
import { due } from '../../../../core/due/due'
import type { ScreenProps } from '../../../../core/module'
import { closeFrom } from '../../../../core/navigation/navigation'
import { I18n, type TextKey, writeNumber } from '../../../../core/texts/I18n'
import { writeList, writeReading } from '../../../../core/util/words'
import { useAsked } from '../../../../things/command/useAsked'
import { DetailContext } from '../../../../things/detail/detailContext'
import { ModeTiles } from '../../../../things/kits/appliance/ModeTiles'
import { Readings } from '../../../../things/kits/readings/Readings'
import { Degrees } from '../../../../things/kits/target/Degrees'
import { StepButton } from '../../../../things/kits/target/StepButton'
import { useWaitingTarget } from '../../../../things/kits/target/useWaitingTarget'
import { WaitingTarget } from '../../../../things/kits/target/WaitingTarget'
import { workColors } from '../../../../things/kits/target/workColors'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import { describeSilence } from '../../../../things/model/stateAge'
import { describeMissing, reliesOn } from '../../../../things/model/reliesOn'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { QXHeader } from '../../../../ui/headers/QXHeader'
import { CalendarClock, Hand, Minus, Plus, Settings, TriangleAlert } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { DashboardComponent } from '../../../../ui/sliders/DashboardComponent'
import { LtrView } from '../../../../ui/small/LtrView'
import { QXText } from '../../../../ui/text/QXText'
import { toast, ToastUtil } from '../../../../ui/toasts/ToastUtil'
import { QXSwitch } from '../../../../ui/touch/QXSwitch'
import { DueLine } from '../../heaters/DueLine'
import { describeUnreached } from '../../heaters/switchOff'
import { tellOutcome } from './changes'
import { findDeletion } from './edits'
import { canRestore } from './ownPairs'
import { getTarget } from './planRules'
import { describeSource, findStart, readSource } from './reading'
import {
  getName,
  getPlans,
  getThingTempControlItem,
  isPanelF,
  TempControlTriggerType,
  TempControlType,
  type Thermostat,
  type TriggerType,
} from './record'
import { getTemostatSmartScene, scenesOf, withWorkingPlans } from './scenePairs'
import { StatusBadge } from './StatusBadge'
import { isWorking } from './controlled'
import { TempControlService } from './TempControlService'
import { getUnit, isUnusual, toShown, type Unit } from './units'
import { useFreshScenes, useThermostat } from './useThermostat'

const { TempControlTypeManual: manual, TempControlTypeAuto: auto } = TempControlTriggerType
/** Colours of the ring: as on every thermostat, warm for heating, cold for cooling. */
const [warm, cold] = ([workColors.heat, workColors.cool] as const).map(
  (color) => [colord(color).lighten(0.2).toHex(), color, color] as const,
)
/** In ms. Taps that follow each other more quickly are sent as one command. */
const sendDelay = 500
/**
 * The ids are the trigger types themselves, so a tile can be compared with the thermostat's
 * triggerType and passed on to changeMode.
 */
const modes = [
  { id: manual, name: 'MANUAL_MODE', icon: Hand },
  { id: auto, name: 'AUTO_MODE', icon: CalendarClock },
] as const

/** The target in the panel's unit; undefined while it is set by plans, and none is in force. */
const getShownTarget = (thermostat: Thermostat, { isF }: Unit): number | undefined =>
  toShown(getPlans(thermostat).length ? getTarget(thermostat) : thermostat.manualTemplate, isF)

/**
 * The text that says why the thermostat can't work now: its sensor is gone, or the first of its devices can't be
 * switched.
 */
function findObstacle(thermostat: Thermostat, panel: Thing): TextKey | undefined {
  const [sensor, device] = [thermostat.trigger, thermostat.operations[0] ?? ''].map((id) =>
    ThingsStore.findDeviceEntityById(id),
  )
  // A device that isn't found may simply not have loaded yet. This check has to come before the
  // next ones, which would otherwise call it gone.
  if (!(sensor && device) && !ThingsStore.isKnownWhole) return 'HOME_PARTLY_LOADED'
  if (!sensor) return 'THERMOSTAT_SENSOR_GONE'
  const { list } = scenesOf(panel)
  // Matters only while the thermostat is on. As long as the scenes haven't been read, list is
  // undefined and no lack is reported.
  const lacksChoice = thermostat.enable && list && !canRestore(thermostat, list)
  if (!device || lacksChoice) return 'SET_OPERATE_FIRST'
  return DeviceHelper.isOnline(device) ? undefined : 'ACTION_DEVICE_OFFLINE'
}

/** Lets the user set the target by hand. Quick taps are sent as one command. */
function useTarget(panel: Thing, { id, type, triggerType, enable }: Thermostat, unit: Unit) {
  // Takes the target in the panel's unit, as the range of the WaitingTarget is, and so passes isF
  // along with it. An unusual target is confirmed first; a no returns false without sending a
  // command.
  const sendTarget = async (next: number) => {
    if (isUnusual(next, type, unit)) {
      const isHeater = type === TempControlType.TempControlTypeHeat
      const isSure = await DialogUtil.askWarnDialog({
        title: I18n.t(isHeater ? 'TYPE_IS_REACH_TARGET_UNABLE' : 'THERMOSTAT_NEVER_COOLS'),
        cancelText: I18n.t('CANCEL'),
        confirmText: I18n.t('THERMOSTAT_SET_ANYWAY'),
      })
      if (!isSure) return false
    }
    return tellOutcome(await TempControlService.changeMaunalTemplate(id, next, panel, unit.isF))
  }
  // The last argument changes with the mode and the switch, so that a target still waiting under
  // the old state isn't carried into the new one.
  return useWaitingTarget(
    () =>
      new WaitingTarget<number | undefined>({
        lowest: unit.min,
        highest: unit.max,
        delay: sendDelay,
        // Looks the thermostat up on each call, because the WaitingTarget outlives the render that
        // made it, and the values of that render would grow old. If the thermostat is gone, the
        // result is undefined.
        getReported() {
          const now = getThingTempControlItem(id, panel)
          return now && getShownTarget(now, unit)
        },
        // Kept apart from the reported target: a thermostat whose target was never set has none to
        // report, but a first tap still needs a value to count from.
        getStart() {
          const now = getThingTempControlItem(id, panel)
          return now && toShown(findStart(now), unit.isF)
        },
        send: sendTarget,
      }),
    `${triggerType} ${enable}`,
  )
}

/**
 * The ring reads planned only in automatic mode. By hand, its number comes from useTarget, which
 * also covers a target that hasn't been sent yet.
 */
interface Props {
  thing: Thing
  thermostat: Thermostat
  unit: Unit
  /** The target of the plan that is in force. Only the time changes it. */
  planned: number | undefined
}

/** The half ring at the edge of the page, with the target in it. Grey while the thermostat is off. */
const Target = observer(function Target({ thing, thermostat, unit, planned }: Props) {
  const styles = pageStyles.use()
  const target = useTarget(thing, thermostat, unit)
  const { enable, triggerType, type, trigger } = thermostat
  const isAuto = triggerType === auto
  // Two cases replace the number with a text. Without plans it asks for a schedule; with plans of
  // which none is in force it says that the thermostat rests, or stays empty while it is off.
  const hasNoPlans = isAuto && !getPlans(thermostat).length
  const restsNow = enable ? I18n.t('THERMOSTAT_RESTS') : ''
  const hasReading = readSource(ThingsStore.findDeviceEntityById(trigger)).temperature !== undefined
  const isUnset = thermostat.manualTemplate === undefined // it can't be switched on before
  // A manual thermostat without a target counts as live although it is off. Otherwise the ring
  // would be locked until it is switched on, and it can't be switched on until the ring has set a
  // target.
  const isLive = enable || (isUnset && !isAuto)
  // In automatic mode the ring only displays. By hand it also needs a reading from the sensor and
  // no obstacle, both of which toggleThermostat demands for switching on.
  const canChange = isLive && !isAuto && hasReading && !findObstacle(thermostat, thing)
  // shown is the number in the middle, and place is the position on the ring. By hand they may
  // differ: with no target set, there can already be a place to start from.
  const shown = isAuto ? planned : target.shown
  const place = isAuto ? planned : target.from
  const caption = I18n.t(type === TempControlType.TempControlTypeHeat ? 'HEAT_TO' : 'COOL_TO')
  // One tap moves the target by one step of the unit: with a step of 0.5, the lower button taps
  // -0.5.
  const createStepProps = (by: number) => ({ onPress: () => target.tap(by * unit.step), disabled: !canChange })
  // The ring counts in steps, not in degrees. With a step of 0.5, a target of 21.5 is position 43,
  // and onChange turns 43 back into 21.5. While the ring isn't live or has no place, it rests at
  // the minimum and hides its button.
  return (
    <DashboardComponent
      min={unit.min / unit.step}
      max={unit.max / unit.step}
      value={((isLive && place) || unit.min) / unit.step}
      radius={Size(270)}
      strokeWidth={Size(24)}
      buttonRadius={Size(28)}
      linearGradient={type === TempControlType.TempControlTypeHeat ? warm : cold}
      showButtonCircle={isLive && place !== undefined}
      disabled={!canChange}
      accessibilityLabel={I18n.t('THERMOSTAT_TARGET')}
      describe={(steps) => `${writeNumber(steps * unit.step)} ${unit.sign}`}
      onChange={(steps) => target.show(steps * unit.step)}
      onCancel={() => target.cancel()}
      onComplete={(steps) => {
        // Checked again here, since an obstacle may turn up while the finger is still on the ring.
        // show() comes before sendNow(), so that the position where the finger let go is the one
        // sent.
        if (!canChange) return
        target.show(steps * unit.step)
        void target.sendNow()
      }}
    >
      {hasNoPlans || (isAuto && planned === undefined) ? (
        <QXText role="note" style={[styles.noTarget, hasNoPlans && styles.noPlans]}>
          {hasNoPlans ? I18n.t('SET_SCHEDULES_FIRST') : restsNow}
        </QXText>
      ) : (
        <View style={[styles.target, !isLive && styles.grey]}>
          {!isAuto && <StepButton name={I18n.t('WARMER')} icon={Plus} step={createStepProps(1)} />}
          <View accessible accessibilityLabel={`${caption} ${writeReading(shown, unit.sign)}`} style={styles.value}>
            <QXText role="note">{caption}</QXText>
            <Degrees value={shown} unit={unit.sign} isQuiet={!isLive} />
          </View>
          {!isAuto && <StepButton name={I18n.t('COOLER')} icon={Minus} step={createStepProps(-1)} />}
        </View>
      )}
    </DashboardComponent>
  )
})

/** Shown while the scenes can't be read: then it isn't known what the thermostat switches. */
const Unread = ({ onRetry }: { onRetry(): void }) => (
  <Group note={I18n.t('THERMOSTAT_UNREAD_DESC')}>
    <Row icon={TriangleAlert} name={I18n.t('THERMOSTAT_UNREAD')} value={I18n.t('RETRY')} onPress={onRetry} />
  </Group>
)

/** One thermostat of a panel: how warm the room is, the target, and whether it is set by hand or by plans. */
export default observer(function ThemostatDetailScreen({ navigation, route }: ScreenProps<'ThemostatDetailScreen'>) {
  const styles = pageStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const { thermostat: record, isGone } = useThermostat(thing, route.params.detailInfo)
  // The page draws from this version, whose plans come from withWorkingPlans. The pages opened
  // from here get the plain record.
  const thermostat = withWorkingPlans(record, thing)
  useFreshScenes(thing)
  const { id, enable, triggerType, type, trigger } = thermostat
  // The mode that was requested and isn't settled yet. It marks its tile as busy and takes part in
  // the check in changeMode.
  const [asked, ask] = useAsked<TriggerType>()
  const obstacle = findObstacle(thermostat, thing)
  const scenes = scenesOf(thing)
  const unit = getUnit(isPanelF(thing))
  // Goes before the obstacle in trouble below: while the panel itself is silent, its name and the
  // silence are shown instead.
  const silence = describeSilence(thing) // then the page shows the last known state
  /** Why the thermostat can't be turned on, or may not work. */
  const trouble = silence ? `${thing.name}: ${silence}` : obstacle && I18n.t(obstacle)
  const sensor = ThingsStore.findDeviceEntityById(trigger)
  const openPage = (route: string) => navigation.push(route, { thing, detailInfo: record })
  // Devices that couldn't be reached are named first. Only if there are none is a waiting entry
  // for this thermostat mentioned.
  const unfinished =
    describeUnreached(thermostat.operations.map((one) => ThingsStore.findDeviceEntityById(one))) ||
    (due.findWaiting('thermostat', id) ? I18n.t('THERMOSTAT_DUE') : '')
  const title = getName(thermostat)
  // Holds the openPage of the latest render, renewed after each one. The header is set only when
  // the title changes, so a handler that used openPage directly would go on passing an old record
  // to the settings page.
  const latest = useRef(openPage)
  useLayoutEffect(() => void (latest.current = openPage))
  useLayoutEffect(() => {
    const header = {
      centerText: title,
      rightComponentImage: Settings,
      rightComponentLabel: I18n.t('SETTING'),
      onRightComponentPress: () => latest.current('TemAndHumSettingScreen'),
    }
    navigation.setOptions(QXHeader.QXNavigationHeaderWithRightImage(header))
  }, [navigation, title])
  const deletion = findDeletion(id)
  useEffect(() => {
    // The record can vanish in two ways. If it was deleted from this app, the page waits until
    // that is no longer under way and then closes without a word. With no such deletion, it was
    // removed elsewhere, and a toast says so.
    if (!isGone || deletion === 'underWay') return
    if (!deletion) toast('THERMOSTAT_GONE')
    // Uses this page's own key, so the settings page above it, from which the thermostat may have
    // been deleted, closes as well.
    closeFrom(navigation, route.key)
  }, [isGone, deletion, navigation, route.key])

  /** Switching on needs a sensor, a target and a device. Switching off always works. */
  const toggleThermostat = async (next: boolean) => {
    // Only the first reason is told: trouble, then a missing reading, then a missing target. The
    // target is required only in manual mode, since in automatic mode it comes from the plans.
    const hasReading = readSource(sensor).temperature !== undefined
    const lacksTarget = triggerType === manual && thermostat.manualTemplate === undefined
    const lacks = hasReading ? lacksTarget && 'THERMOSTAT_NO_TARGET' : 'THERMOSTAT_NO_READING'
    const why = trouble || (lacks && I18n.t(lacks))
    if (next && why) {
      ToastUtil.showToast(why)
      return false
    }
    return tellOutcome(await TempControlService.toggleTempControl(id, next, thing))
  }
  const changeMode = (next: TriggerType) => {
    // Compares with the requested mode before the stored one. While automatic is requested and
    // manual is still stored, a second press on automatic sends nothing, but a press on manual
    // does send the way back.
    if (next !== (asked ?? triggerType))
      void ask(next, TempControlService.changeTriggerType(id, next, thing).then(tellOutcome))
  }
  // Devices that can't be found are left out, so there may be fewer names than operations.
  const names = thermostat.operations.flatMap((one) => ThingsStore.findDeviceEntityById(one)?.name ?? [])
  const plans = TempControlService.getAutoPlanById(id, scenes.list ?? [])
  // Target is keyed by the unit's sign, so a change between °C and °F mounts it anew. Its
  // WaitingTarget was made with the range of the old unit and would otherwise keep it. The mode
  // tiles get no onPress while the thermostat is off, so the mode can be changed only while it is
  // on.
  return (
    <DetailContext value={{ thing, navigation, params: route.params }}>
      <Page>
        <Group note={trouble || describeMissing(reliesOn([trigger]))}>
          <Readings readings={describeSource(sensor, unit.isF)} />
        </Group>
        <DueLine text={unfinished} />
        {scenes.hasFailed && <Unread onRetry={() => void getTemostatSmartScene(thing)} />}
        <LtrView style={styles.stage}>
          <View style={styles.beside}>
            <StatusBadge type={type} isOn={isWorking(thing, id)} />
            <QXSwitch
              iconStateOn={enable}
              onStateChanged={toggleThermostat}
              accessibilityLabel={I18n.t('THERMOSTAT')}
            />
            <QXText role="note">{I18n.t(enable ? 'ON' : 'OFF')}</QXText>
          </View>
          <Target key={unit.sign} {...{ thing, thermostat, unit }} planned={getShownTarget(thermostat, unit)} />
        </LtrView>
        <ModeTiles
          label={I18n.t('MODEL')}
          tiles={modes.map(({ id: mode, name, icon }) => ({
            name: I18n.t(name),
            icon,
            isOn: enable && mode === triggerType,
            busy: asked === mode,
            isResting: !enable,
            onPress: enable ? () => changeMode(mode) : undefined,
          }))}
        />
        <Group>
          <Row
            name={I18n.t('ACTION_DEVICE')}
            value={writeList(names)}
            onPress={() => openPage('TemAndHumOperateChangeScreen')}
          />
          {triggerType === auto && (
            <Row
              name={I18n.t('SCHEDULE_AUTO_PLAN')}
              value={plans.length}
              onPress={() => openPage('ThemostatScheduleListScreen')}
            />
          )}
        </Group>
      </Page>
    </DetailContext>
  )
})

/**
 * grey and noPlans hold only what differs, and are laid over target and noTarget; on their own
 * they lack the layout.
 */
const pageStyles = createStyles((colors) => ({
  /** The ring ends where the page does. */
  stage: { flexDirection: 'row', alignItems: 'center', marginEnd: -HorizontalSize(28) },
  beside: { flex: 1, alignItems: 'center', gap: VerticalSize(14) },
  target: { alignItems: 'center', gap: VerticalSize(22) },
  value: { alignItems: 'center', gap: VerticalSize(4) },
  grey: { opacity: 0.75 },
  noTarget: { padding: HorizontalSize(16), textAlign: 'center' },
  noPlans: { color: colors.tipsTextColor },
}))
