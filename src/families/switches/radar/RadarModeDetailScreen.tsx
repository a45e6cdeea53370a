import { observer } from 'mobx-react-lite'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { AlarmHistoryApi } from '../../../things/history/AlarmHistoryApi'
import { AlarmPagingUtil } from '../../../things/history/alarmPagers'
import { DeleteHistoryButton } from '../../../things/history/DeleteHistoryButton'
import type { HistoryPage } from '../../../things/history/PagingUtil'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import type { ArrayOption } from '../../../ui/pickers/screens'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { chooseOutlets, turnMode, withEffectives } from './changes'
import { describeListenTime, openListenTime } from './listenTime'
import { ModePicture } from './ModePicture'
import { type Effective, getDefaultEffective, MODE, type ModeChange, type RadarMode, radarOf } from './protocol'
import type {} from './routes'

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

/** Each change begins with what the switch has now. */
function send(thing: Thing, mode: RadarMode, toChange: (held: Held) => ModeChange, isQuiet = false): Promise<boolean> {
  const current = findCurrent(thing) ?? thing
  const radar = radarOf(current)
  if (!radar) return Promise.resolve(false)
  const params = radar.getSetModeParams(mode, toChange(radar.inductiveMode.effectives))
  return sendSetting(current, params, { isQuiet })
}
type Held = Parameters<typeof turnMode>[2]

async function turn(thing: Thing, mode: RadarMode, isOn: boolean): Promise<boolean> {
  const isSure =
    !isOn ||
    (await DialogUtil.askWarnDialog({
      title: I18n.t('RADAR_OPEN_DIALOG_TITLE'),
      cancelText: I18n.t('cancel'),
      confirmText: I18n.t('confirm'),
    }))
  return isSure && send(thing, mode, (held) => turnMode(mode, isOn, held), true)
}

interface RowsProps {
  thing: Thing
  navigation: ScreenNavigation
  mode: RadarMode
}
/** Which channels follow the radar. Their ranges stay with them. */
function openOutlets({ thing, navigation, mode }: RowsProps): void {
  const { outlets = [], effectives } = radarOf(thing)!.getModeObject(mode)
  const hasRanges = mode === MODE.INDUCTIVE && thing.template.supportMultipleEffectiveRange
  const options = Array.from({ length: DeviceHelper.getDeviceChannelNumber(thing) }, (_, outlet) => {
    const effective = hasRanges ? effectives?.find((record) => record.outlet === outlet) : undefined
    return {
      name: DeviceHelper.getDeviceChannelName(thing, outlet),
      value: outlet,
      isSelect: outlets.includes(outlet),
      ...(effective?.effIndex.length && { effective }),
    }
  })
  navigation.push('ArrayPickerScreen', {
    title: I18n.t('RADAR_OUTLET_TITLE'),
    options,
    async onSubmitData(chosen: ArrayOption[]) {
      const next = chosen.flatMap(({ isSelect, value }) => (isSelect ? [value as number] : []))
      if (!next.length) {
        ToastUtil.showToast(I18n.t('RADAR_AT_LEAST_ONE'))
        return true
      }
      const edited = chosen.flatMap(({ effective }) => (effective ? [effective as Effective] : []))
      return !(await send(thing, mode, (held) => chooseOutlets(next, edited, held)))
    },
  })
}

const SettingRows = observer(function SettingRows({ thing, navigation, mode }: RowsProps) {
  const held = radarOf(thing)?.getModeObject(mode) ?? {}
  const disabled = held.enabled !== 1
  const names = [...(held.outlets ?? [])].sort().map((outlet) => DeviceHelper.getDeviceChannelName(thing, outlet))
  const setTime = () => openListenTime(held, (dTime) => send(thing, mode, () => ({ dTime })))
  return (
    <Group>
      {DeviceHelper.getDeviceChannelNumber(thing) > 1 && (
        <Row
          name={I18n.t('RADAR_OUTLET_TITLE')}
          description={names.join('\n')}
          disabled={disabled}
          onPress={() => openOutlets({ thing, navigation, mode })}
        />
      )}
      <Row name={I18n.t('RADAR_LISTEN_TIME')} value={describeListenTime(held)} disabled={disabled} onPress={setTime} />
    </Group>
  )
})

const EffectiveRow = observer(function EffectiveRow({ thing, navigation, mode }: RowsProps) {
  const { enabled, effectives } = radarOf(thing)?.getModeObject(mode) ?? {}
  const effectItem = effectives?.[0] ?? getDefaultEffective(0)
  const open = () =>
    navigation.push('RadarEffectiveDetailScreen', {
      effectItem,
      effectDetailCallBack: (record: Effective) => send(thing, mode, () => withEffectives({ outlets: [0] }, [record])),
    })
  return (
    <Group>
      <Row
        name={I18n.t('SCENE_TIME')}
        value={I18n.t(effectItem.enabled ? 'EFFECTIVE_TIME_RANGE' : 'SCENE_TIME_ALL_DAY')}
        disabled={enabled !== 1}
        onPress={open}
      />
    </Group>
  )
})

/** One thing that the switch does when it sees somebody. */
export default observer(function RadarModeDetail({ navigation, route }: ScreenProps<'RadarModeDetailScreen'>) {
  const { mode, title } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, title)
  const isOn = radarOf(thing)?.getModeObject(mode).enabled === 1
  const rows = { thing, navigation, mode }
  const hasEffective = mode === MODE.INDUCTIVE && thing.template.supportSingleEffectiveRange?.(thing)
  return (
    <Page>
      <ModePicture mode={mode} isOn={isOn} />
      <Group>
        <Row name={title} on={isOn} onToggle={(next) => turn(thing, mode, next)} />
      </Group>
      {mode === MODE.ALARM ? (
        <Group>
          <Row name={I18n.t('RADAR_ALARM_LOG_TITLE')} onPress={() => openAlarmLog(navigation, thing)} />
        </Group>
      ) : (
        <SettingRows {...rows} />
      )}
      {hasEffective && <EffectiveRow {...rows} />}
    </Page>
  )
})
