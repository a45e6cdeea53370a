/*
 * Shows one radar mode of a switch: a picture and a toggle, then rows that depend on the mode and
 * on whether it is on. The components read the mode from the thing through `radarOf` instead of
 * passing settings down as props. Changes of settings go through `changeMode`, whose callback gets
 * the current settings, so a change builds on these and not on what was on screen when a picker
 * opened. The alarm mode has a log in place of settings.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { AlarmHistoryApi } from '../../../things/history/AlarmHistoryApi'
import { AlarmPagingUtil } from '../../../things/history/alarmPagers'
import { DeleteHistoryButton } from '../../../things/history/DeleteHistoryButton'
import type { HistoryPage } from '../../../things/history/PagingUtil'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { mayPlan, PlanPage } from '../../../things/timers/PlanPage'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import type { ArrayOption } from '../../../ui/pickers/screens'
import { toast } from '../../../ui/toasts/ToastUtil'
import { changeEffective, changeMode, chooseOutlets, getZone, turnMode } from './changes'
import { describeListenTime, openListenTime } from './listenTime'
import { ModePicture } from './ModePicture'
import { type Effective, getDefaultEffective, MODE, type RadarMode, radarOf } from './protocol'

/**
 * Used for both the query and the delete button, so that the log deletes the same kind of alarm as
 * it lists.
 */
const radarAlarms = 'radar'
function openAlarmLog(navigation: ScreenNavigation, thing: Thing): void {
  navigation.push('TimeLineScreen', {
    title: I18n.t('RADAR_ALARM_LOG_TITLE'),
    pagingUtil: AlarmPagingUtil,
    thing,
    getHistoryMethod: ({ deviceid, fromTimeStamp, pageSize }: HistoryPage) =>
      AlarmHistoryApi.getAlarmList(deviceid, radarAlarms, fromTimeStamp, pageSize),
    getBottomDeleteBtn: (listData: readonly unknown[], clear: () => void) => (
      <DeleteHistoryButton {...{ thing, listData }} type={radarAlarms} onDeleted={clear} />
    ),
  })
}

/** Turns a mode off, or on if the user agrees. */
async function switchMode(thing: Thing, mode: RadarMode, isOn: boolean): Promise<boolean> {
  // Turning off skips the question, as `||` stops at `!isOn`. If the user declines, the result is
  // false and nothing is sent.
  const isSure =
    !isOn ||
    (await DialogUtil.askWarnDialog({
      title: I18n.t('RADAR_OPEN_DIALOG_TITLE'),
      cancelText: I18n.t('cancel'),
      confirmText: I18n.t('LOCK_TURN_ON'),
    }))
  // `turnMode` needs the mode too: for the inductive mode it also resets the channels' ranges. The
  // last argument is `isQuiet`.
  return isSure && changeMode(thing, mode, (current) => turnMode(mode, isOn, current), true)
}

interface RowsProps {
  thing: Thing
  navigation: ScreenNavigation
  mode: RadarMode
}
/** Opens the choice of the channels that follow the radar. */
function openOutlets({ thing, navigation, mode }: RowsProps): void {
  // The `!` relies on these rows being rendered only while the mode is on, which requires radar
  // state. Without reported outlets, no option starts selected.
  const { outlets = [] } = radarOf(thing)!.getModeObject(mode)
  const options = DeviceHelper.getOutlets(thing).map((outlet) => ({
    name: DeviceHelper.getDeviceChannelName(thing, outlet),
    value: outlet,
    isSelect: outlets.includes(outlet),
  }))
  navigation.push('ArrayPickerScreen', {
    title: I18n.t('RADAR_OUTLET_TITLE'),
    options,
    // Returns true if nothing was saved, either because no channel was chosen or because the
    // change failed, and false once the change went through. Hence the `!` before the result of
    // `changeMode`, which reports success as true.
    async onSubmitData(chosen: ArrayOption[]) {
      // Filters and unwraps in one step: with channels 0 and 2 selected out of four, this gives
      // [0, 2].
      const next = chosen.flatMap(({ isSelect, value }) => (isSelect ? [value as number] : []))
      if (!next.length) {
        toast('RADAR_AT_LEAST_ONE')
        return true
      }
      return !(await changeMode(thing, mode, (current) => chooseOutlets(next, current)))
    },
  })
}

/** The channels that follow the radar, in order. */
const getFollowers = (thing: Thing, mode: RadarMode): number[] =>
  [...(radarOf(thing)?.getModeObject(mode).outlets ?? [])].sort((a, b) => a - b)

const SettingRows = observer(function SettingRows({ thing, navigation, mode }: RowsProps) {
  const current = radarOf(thing)?.getModeObject(mode) ?? {}
  // Sorted by channel, not in reported order: outlets [3, 1] list the name of channel 1 first.
  const names = getFollowers(thing, mode).map((outlet) => DeviceHelper.getDeviceChannelName(thing, outlet))
  // `current` supplies the unit and the starting position of the wheels. Only `dTime` is sent
  // back, in that same unit: 1 hour and 30 minutes become 90 if `tUnit` is 'm'. The unit itself
  // stays as the switch reported it.
  const setTime = () => openListenTime(current, (dTime) => changeMode(thing, mode, () => ({ dTime })))
  return (
    <Group>
      {DeviceHelper.getDeviceChannelNumber(thing) > 1 && (
        <Row
          name={I18n.t('RADAR_OUTLET_TITLE')}
          description={names.join('\n')}
          onPress={() => openOutlets({ thing, navigation, mode })}
        />
      )}
      <Row name={I18n.t('RADAR_LISTEN_TIME')} value={describeListenTime(current)} onPress={setTime} />
    </Group>
  )
})

/** Shows and edits when a channel follows the radar. */
const EffectiveRow = observer(function EffectiveRow(props: RowsProps & { outlet: number; name: string }) {
  const { thing, navigation, mode, outlet, name } = props
  const known = radarOf(thing)?.getModeObject(mode) ?? {}
  // A channel without a record counts as following the radar all day, on all seven days.
  const effectItem = known.effectives?.find((record) => record.outlet === outlet) ?? getDefaultEffective(outlet)
  const openTimes = () =>
    navigation.push('RadarEffectiveDetailScreen', {
      effectItem,
      timeZone: getZone(known),
      // `effectItem` is the record as it was when the page opened. It serves as the base of a
      // merge: what differs between it and `record` is the user's edit, which is then applied to
      // the switch's current record. The channel count is needed because records are sent for all
      // channels, including those that have none yet.
      effectDetailCallBack: (record: Effective) =>
        changeMode(thing, mode, (current) =>
          changeEffective(effectItem, record, current, DeviceHelper.getDeviceChannelNumber(thing)),
        ),
    })
  const value = I18n.t(effectItem.enabled ? 'EFFECTIVE_TIME_RANGE' : 'SCENE_TIME_ALL_DAY')
  return <Row {...{ name, value }} onPress={openTimes} />
})

/** The times of each channel that follows the radar. */
const EffectiveRows = observer(function EffectiveRows(props: RowsProps) {
  const { thing, mode } = props
  const title = I18n.t('SCENE_TIME')
  const isSeveral = DeviceHelper.getDeviceChannelNumber(thing) > 1
  // A switch with one channel has nothing to choose, so channel 0 is shown whatever `outlets`
  // says. `changeEffective` matches this by sending `outlets: [0]` for such a switch.
  const outlets = isSeveral ? getFollowers(thing, mode) : [0]
  if (!outlets.length) return null
  return (
    <Group title={isSeveral ? title : undefined}>
      {outlets.map((outlet) => {
        // With a single channel the row carries the title itself, and the group above has none, so
        // it doesn't appear twice.
        const name = isSeveral ? DeviceHelper.getDeviceChannelName(thing, outlet) : title
        return <EffectiveRow key={outlet} {...{ ...props, outlet, name }} />
      })}
    </Group>
  )
})

/** Settings of one radar mode. */
export default observer(function RadarModeDetail({ navigation, route }: ScreenProps<'RadarModeDetailScreen'>) {
  const { mode, title } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, title)
  // A mode that hasn't been reported counts as off here, which hides its settings. Text such as
  // '1' has already become a number in `readMode`, so the strict comparison holds.
  const isOn = radarOf(thing)?.getModeObject(mode).enabled === 1
  const rows = { thing, navigation, mode }
  const { supportSingleEffectiveRange, supportMultipleEffectiveRange } = thing.template
  // Only the inductive mode has ranges. One support entry is a plain flag, the other a function of
  // the thing that may be absent, hence the optional call.
  const hasEffective =
    mode === MODE.INDUCTIVE && (supportMultipleEffectiveRange || supportSingleEffectiveRange?.(thing))
  const head = (
    <>
      <ModePicture mode={mode} isOn={isOn} />
      <Group>
        <Row
          name={title}
          on={isOn}
          onToggle={(next) => switchMode(thing, mode, next)}
          disabled={!mayPlan(thing)}
          onDisabled={() => toast('TIMER_NOT_ALLOWED')}
        />
      </Group>
    </>
  )
  // no `PlanPage`: users who may not change plans can still open the alarm log
  if (mode === MODE.ALARM)
    return (
      <Page>
        {head}
        <Group>
          <Row name={I18n.t('RADAR_ALARM_LOG_TITLE')} onPress={() => openAlarmLog(navigation, thing)} />
        </Group>
      </Page>
    )
  return (
    <PlanPage thing={thing}>
      {head}
      {isOn && <SettingRows {...rows} />}
      {isOn && hasEffective && <EffectiveRows {...rows} />}
    </PlanPage>
  )
})
