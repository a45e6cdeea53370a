/*
 * Lets the user edit a radiator valve's week day by day, in a draft that is sent only on saving.
 * Each edit, whether from the list, the editor page or the copy sheet, goes through `draft.edit`,
 * and the page renders from `draft.value`. Times are stored in the form of the draft and turned
 * into nodes for display; `findOpened` leads from a node back to its time. `isChanged` decides
 * whether leaving asks first and whether saving sends anything. The header can also hand the whole
 * week to a page that copies it to other valves.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { type Draft, useDraft } from '../../../things/changes/Draft'
import { readableScreen } from '../../../things/detail/readableScreen'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Thing } from '../../../things/model/Thing'
import { requireWholeHome } from '../../../things/model/wholeHome'
import { isOwners } from '../../../things/settings/deviceRows'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { Copy } from '../../../ui/icons'
import { openSheet } from '../../../ui/lists/openSheet'
import { onBackKey } from '../../../ui/overlays/backKey'
import { MainButton } from '../../../ui/page/Buttons'
import { closePage, useUnsaved } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { isTaken, putTime, removeTime, type Time, type Week } from '../programs/dayProgram'
import { type DayId, getDays } from '../programs/days'
import { DaySelector } from '../programs/DaySelector'
import { describeUse } from '../programs/ProgramPage'
import { Schedule } from './kit/Schedule'
import { SchedulePlanner } from './kit/SchedulePlanner'
import { maxNodes, type ScheduleNode, toNode, toTime } from './model'
import { THERMOSTAT_7017_PROTOCOL } from './protocol'
import { getIconIds, getWholeWeek, saveIcons, weekOf } from './week'

interface CopyProps {
  draft: Draft<Week>
  day: DayId
  onDone(): void
}
/** Copies a day's schedule to other days, which the user chooses. Without a chosen day the sheet only closes. */
function CopyDay({ draft, day, onDone }: CopyProps) {
  const [chosen, choose] = useState<readonly DayId[]>([])
  const copy = () => {
    // Replaces each chosen day as a whole, in a single edit: with two days chosen, the draft gets
    // two entries that both hold the source day's list. Times that those days had before are not
    // merged in.
    draft.edit(Object.fromEntries(chosen.map((other) => [other, draft.value[day]])))
    onDone()
  }
  return (
    <>
      <DaySelector
        days={getDays().filter(({ id }) => id !== day)}
        onlyChooseOne={false}
        onChangeActDays={(list) => choose(list.map(({ id }) => id as DayId))}
      />
      <MainButton name={I18n.t('SCHEDULE_COPY')} isIdle={!chosen.length} onPress={copy} />
    </>
  )
}
/**
 * Needs a day whose times are known, since `CopyDay` would otherwise hand undefined to the chosen
 * days. The long press checks this before it calls.
 */
function openCopySheet(draft: Draft<Week>, day: DayId): void {
  const name = getDays().find(({ id }) => id === day)!.text
  const title = I18n.t('SCHEDULE_COPY_TIP').replace('%string', name)
  openSheet({ title }, (close) => <CopyDay {...{ draft, day }} onDone={close} />)
}

/** Puts a time into a day of the draft; false if the day already has one with this start. */
function putNode(draft: Draft<Week>, day: DayId, next: ScheduleNode, opened?: Time): boolean {
  const times = draft.value[day] ?? []
  // Checked before the edit, so a refused time leaves the draft as it was and the caller can keep
  // the editor open.
  if (isTaken(times, toTime(next), opened)) return false
  draft.edit({ [day]: putTime(times, toTime(next), opened) })
  return true
}

interface HeaderActions {
  onPressBack(): void
  copyDeviceSchedule(): unknown
  onPressSave(): unknown
}
/** Sets the header: back, copy to other valves, and save. */
function useScheduleHeader(navigation: ScreenNavigation, actions: HeaderActions, isPale: boolean): void {
  const styles = schedulerStyles.use()
  // The header is built anew only when its look changes, but the actions close over the state of
  // one render. Its buttons therefore read them from here at the moment of the press; with the
  // actions captured directly, a press could act on an outdated `isChanged` or day.
  const latest = useRef(actions)
  // Without a dependency list this runs after every render, and it stands before the header's
  // effect so that the actions are fresh by then.
  useLayoutEffect(() => void (latest.current = actions))
  const color = styles.icon.color as string
  useLayoutEffect(() => {
    const header = QXHeader.QXNavigationHeaderWithRightText({
      centerText: I18n.t('SCREEN_SCHEDULE'),
      onLeftComponentPress: () => latest.current.onPressBack(),
      rightComponentText: I18n.t('SAVE'),
      onRightComponentPress: () => latest.current.onPressSave(),
      isPale,
    })
    // The header made above has only the save text on its right. It is kept and drawn after the
    // copy button, with the props passed on.
    const right = header.headerRight!
    navigation.setOptions({
      ...header,
      gestureEnabled: isPale, // a swipe would ask nothing
      headerRight: (props: Parameters<typeof right>[0]) => (
        <View style={{ flexDirection: 'row', alignItems: 'center' }}>
          <QXTouchableOpacity
            accessibilityLabel={I18n.t('SCHEDULE_COPY_DEVICES')}
            hitSlop={10}
            onPress={() => void latest.current.copyDeviceSchedule()}
          >
            <Copy size={HorizontalSize(40)} color={color} />
          </QXTouchableOpacity>
          {right(props)}
        </View>
      ),
    })
  }, [navigation, color, isPale])
  // This page stays mounted under a page pushed on top of it, so the key is left alone unless this
  // one has the focus. The comma expression calls `onPressBack` and then gives true.
  useEffect(() => onBackKey(() => navigation.isFocused() && (latest.current.onPressBack(), true)), [navigation])
}

/** Edits the weekly schedule of a radiator valve. It is sent as a whole. */
const SmartSchedulerScreen = observer(function SmartSchedulerScreen({
  navigation,
  route,
}: ScreenProps<'SmartSchedulerScreen'>) {
  const styles = schedulerStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => weekOf(thing))
  const { isChanged } = draft
  useUnsaved(isChanged)
  const days = getDays()
  const [day, setDay] = useState(days[0]!.id)
  const times = draft.value[day]
  // Undefined and empty mean different things: an unknown day shows the empty state and can't be
  // edited, while a known day without times shows a list with just the row for adding.
  const nodes = times?.map(toNode)
  const onPressSave = async () => {
    // Without changes nothing is sent and the page simply closes. When saving doesn't succeed, the
    // page stays open with the draft.
    if (!isChanged || (await draft.save())) closePage(navigation)
  }

  const onPressBack = () => {
    if (!isChanged) return navigation.pop()
    DialogUtil.createWarnDialog({
      title: I18n.t('SAVE_TIP'),
      confirmText: I18n.t('SAVE'),
      cancelText: I18n.t('NOT_SAVE_TEXT'),
      confirmCallBack: () => void onPressSave(),
      cancelCallBack: () => navigation.pop(),
    })
  }
  const copyDeviceSchedule = async () => {
    // Taken from the draft, so edits that aren't saved yet are copied too. An incomplete week
    // stops here with a message.
    const scheduleMap = getWholeWeek(draft.value)
    if (!scheduleMap) return toast('SCHEDULE_INCOMPLETE')
    const home = await requireWholeHome()
    // The user may have left during the wait; pushing then would open a page over whatever is
    // shown now.
    if (!home || !navigation.isFocused()) return
    // Keeps the other valves that speak the same protocol and pass `isOwners`; this valve itself
    // and groups drop out.
    const isOther = (other: Thing) =>
      other.deviceid !== thing.deviceid &&
      !other.groupThing &&
      isOwners(other) &&
      Boolean(stateOf(other, THERMOSTAT_7017_PROTOCOL))
    // Read together with `scheduleMap`, before the page opens, so that the icons belong to the
    // same state of the week as the times.
    const iconIds = getIconIds(draft.value)
    navigation.push('CopyScheduleScreen', {
      scheduleMap,
      saveDeviceScheduleIconIds: (valve: Thing) => saveIcons(valve, iconIds),
      devices: home.filter(isOther),
    })
  }
  useScheduleHeader(navigation, { onPressBack, copyDeviceSchedule, onPressSave }, !isChanged)

  // The node has to come from the `nodes` of this render, as both assertions rely on it.
  const findOpened = ({ id }: ScheduleNode) => times!.find((time) => time.id === id)!
  const deleteTime = (time: Time) => draft.edit({ [day]: removeTime(draft.value[day]!, time) })
  const editTime = (old?: ScheduleNode) => {
    const opened = old && findOpened(old)
    // The limit holds only for adding: a full day's times can still be opened and changed.
    if (!old && nodes!.length >= maxNodes) return toast('SCHEDULE_FULL')
    navigation.push('AdjustScheduleScreen', {
      node: old,
      onSave(next: ScheduleNode, editor: ScreenNavigation) {
        // A clash with another time leaves the editor open, so the user's input isn't lost.
        // `opened` was looked up at the press, so the editor replaces the time it was opened for.
        if (putNode(draft, day, next, opened)) closePage(editor)
        else toast('SCHEDULE_SAME_TIME')
      },
      onDelete:
        opened &&
        ((editor: ScreenNavigation) => {
          deleteTime(opened)
          closePage(editor)
        }),
    })
  }
  return (
    <Page>
      <View style={styles.card}>
        <DaySelector
          title={I18n.t('SCHEDULE_COPY_EXPL')}
          days={days}
          actDays={days.filter(({ id }) => id === day)}
          mutuallyExclusivePress={false}
          onPressDay={({ id }) => setDay(id as DayId)}
          onLongPressDay={({ id }) => draft.value[id as DayId] && openCopySheet(draft, id as DayId)}
        />
        {nodes && <SchedulePlanner schedule={nodes} />}
      </View>
      {nodes ? (
        <Schedule
          key={day}
          schedule={nodes}
          onPressAddScheduleNode={() => editTime()}
          onPressScheduleNode={editTime}
          onPressDeleteScheduleNode={(node) => deleteTime(findOpened(node))}
        />
      ) : (
        <EmptyState
          drawing="noTimers"
          title={I18n.t('SCHEDULE_DAY_UNKNOWN')}
          desc={I18n.t('SCHEDULE_DAY_UNKNOWN_DESC')}
        />
      )}
      {nodes && (
        <QXText role="note" style={styles.note}>
          {describeUse(stateOf(thing, THERMOSTAT_7017_PROTOCOL)!.followsSchedule())}
        </QXText>
      )}
    </Page>
  )
})
/**
 * The page reads the protocol state with `!` for its last note, and the wrapper is given the same
 * lookup.
 */
export default readableScreen((thing) => stateOf(thing, THERMOSTAT_7017_PROTOCOL), SmartSchedulerScreen)

const schedulerStyles = createStyles((colors) => ({
  card: {
    gap: HorizontalSize(24),
    padding: HorizontalSize(30),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  icon: { color: colors.textColor },
  note: { marginTop: -VerticalSize(22), marginHorizontal: HorizontalSize(30) }, // as near as to a group
}))
