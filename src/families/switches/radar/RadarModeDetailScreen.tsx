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
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import type { ArrayOption } from '../../../ui/pickers/screens'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { changeMode, chooseOutlets, getZone, mergeEffective, turnMode, withEffectives } from './changes'
import { describeListenTime, openListenTime } from './listenTime'
import { ModePicture } from './ModePicture'
import { type Effective, getDefaultEffective, MODE, type ModeObject, type RadarMode, radarOf } from './protocol'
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

async function turn(thing: Thing, mode: RadarMode, isOn: boolean): Promise<boolean> {
  const isSure =
    !isOn ||
    (await DialogUtil.askWarnDialog({
      title: I18n.t('RADAR_OPEN_DIALOG_TITLE'),
      cancelText: I18n.t('cancel'),
      confirmText: I18n.t('LOCK_TURN_ON'),
    }))
  return isSure && changeMode(thing, mode, (held) => turnMode(mode, isOn, held), true)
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
      const merge = (mine: Effective, held: ModeObject) =>
        mergeEffective(
          effectives!.find(({ outlet }) => outlet === mine.outlet)!,
          mine,
          held,
        )
      const toChange = (held: ModeObject) =>
        chooseOutlets(
          next,
          edited.map((mine) => merge(mine, held)),
          held,
        )
      return !(await changeMode(thing, mode, toChange))
    },
  })
}

const SettingRows = observer(function SettingRows({ thing, navigation, mode }: RowsProps) {
  const held = radarOf(thing)?.getModeObject(mode) ?? {}
  const names = [...(held.outlets ?? [])].sort().map((outlet) => DeviceHelper.getDeviceChannelName(thing, outlet))
  const setTime = () => openListenTime(held, (dTime) => changeMode(thing, mode, () => ({ dTime })))
  return (
    <Group>
      {DeviceHelper.getDeviceChannelNumber(thing) > 1 && (
        <Row
          name={I18n.t('RADAR_OUTLET_TITLE')}
          description={names.join('\n')}
          onPress={() => openOutlets({ thing, navigation, mode })}
        />
      )}
      <Row name={I18n.t('RADAR_LISTEN_TIME')} value={describeListenTime(held)} onPress={setTime} />
    </Group>
  )
})

const EffectiveRow = observer(function EffectiveRow({ thing, navigation, mode }: RowsProps) {
  const known = radarOf(thing)?.getModeObject(mode) ?? {}
  const effectItem = known.effectives?.[0] ?? getDefaultEffective(0)
  const open = () =>
    navigation.push('RadarEffectiveDetailScreen', {
      effectItem,
      timeZone: getZone(known),
      effectDetailCallBack: (record: Effective) =>
        changeMode(thing, mode, (held) =>
          withEffectives({ outlets: [0] }, [mergeEffective(effectItem, record, held)], held),
        ),
    })
  return (
    <Group>
      <Row
        name={I18n.t('SCENE_TIME')}
        value={I18n.t(effectItem.enabled ? 'EFFECTIVE_TIME_RANGE' : 'SCENE_TIME_ALL_DAY')}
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
        isOn && <SettingRows {...rows} />
      )}
      {isOn && hasEffective && <EffectiveRow {...rows} />}
    </Page>
  )
})
