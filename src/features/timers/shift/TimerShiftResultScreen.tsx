/*
 * Moves the selected times one after the other and shows a row with the state of each. The page's
 * effect sets all items to pending and hands them in turn to the function for their kind; the rows
 * observe `isSuccess` of their item. For scenes, the page compares which ones had a start outside
 * their active hours before and after the move, and offers to shift the other part by the same
 * span. Leaving asks for confirmation while an item is pending.
 */
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { closeAll, goBackWithRouteName } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Check, X } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { Spinner } from '../../../ui/small/Spinner'
import { findOutsideHours } from './activeHours'
import { _requireChangeScene, _requireChangeTime } from './moveItem'
import { _getTime, getShiftItems, pending, type ShiftItem, TIMER_TYPE } from './ShiftItem'

/**
 * The page to return to if the shift wasn't begun from the home page.
 */
const settingsRoute = 'UserCenterSettingScreen'

/**
 * An observer of its own, so that a change of one item's `isSuccess` renders its row again without
 * relying on the list to do so.
 */
const ResultRow = observer(function ResultRow({ item }: { item: ShiftItem }) {
  const { highLightTextColor, errorTextColor } = getThemeColor(useQXColorScheme())
  const { isPending, hasMoved, name } = item
  const end = isPending ? 'TIMER_SHIFT_WAITS' : hasMoved ? 'TIMER_SHIFT_MOVED' : 'TIMER_SHIFT_FAILED'
  // For a pending item this would be the cross, but the spinner below takes precedence.
  const Mark = hasMoved ? Check : X
  const mark = isPending ? (
    <Spinner accessibilityLabel={I18n.t(end)} />
  ) : (
    <Mark size={HorizontalSize(40)} color={hasMoved ? highLightTextColor : errorTextColor} />
  )
  const description = isPending || hasMoved ? name : `${name} · ${I18n.t(end)}`
  return <Row name={_getTime(item)} description={description} control={mark} />
})

type Props = ScreenProps<'TimerShiftResultScreen'>

/** Names scenes whose start is now outside their active hours, so that they don't run. Offers to shift the other part, too. */
const IdleScenes = observer(function IdleScenes({ navigation, route, before }: Props & { before: readonly string[] }) {
  const { selectedTimers: items, timerType } = route.params
  // `before` was found ahead of the move, so a scene that was outside its hours already isn't
  // named here.
  const idle = findOutsideHours(items.map(({ id }) => id)).filter((id) => !before.includes(id))
  // Waits for the last item: a scene with two starts may be outside its hours after the first has
  // moved and inside again after the second.
  if (!idle.length || items.some(({ isPending }) => isPending)) return null
  const names = writeList(SceneStore.sceneList.filter(({ id }) => idle.includes(id!)).map(({ name }) => name))
  const isStart = timerType === TIMER_TYPE.SCENE
  const other = isStart ? TIMER_TYPE.SCENE_RANGE : TIMER_TYPE.SCENE
  // Made anew from the store and only for the scenes named above. It can be empty, for instance if
  // the starts are single ones that have passed; then the note stands without a row.
  const selectedTimers = getShiftItems(other).filter(({ id }) => idle.includes(id))
  // The other params stay, so the second move has the same direction and length: starts shifted 1
  // h later get active hours 1 h later, too.
  const move = () => navigation.replace('TimerShiftResultScreen', { ...route.params, timerType: other, selectedTimers })
  return (
    <Group note={I18n.t('TIMER_SHIFT_SILENT', { names })}>
      {selectedTimers.length > 0 && (
        <Row name={I18n.t(isStart ? 'TIMER_SHIFT_RANGES_TOO' : 'TIMER_SHIFT_STARTS_TOO')} onPress={move} />
      )}
    </Group>
  )
})

/** Shifts one time after the other, and shows whether it worked. */
export default observer(function TimerShiftResultScreen(props: Props) {
  const { navigation, route } = props
  const { selectedTimers: items, isFromHome } = route.params
  // The initial function of `useState` runs at the first rendering, before the effect moves
  // anything, and its result is kept. Computed at each rendering, it would include the effects of
  // the move, and `IdleScenes` would find nothing new.
  const [idle] = useState(() => findOutsideHours(items.map(({ id }) => id)))
  // A function and not a value, so that the header and the dialog get the state at the moment they
  // ask.
  const isMoving = () => items.some(({ isPending }) => isPending)
  useHeader(navigation, I18n.t('TIMER_SHIFT_RESULT'), undefined, undefined, isMoving, I18n.t('QUIT_EDITTING_TIMERS'))
  useEffect(() => {
    // `timerType` only selects the function; the rest of the params holds the direction, hours and
    // minutes for it.
    const { timerType, ...span } = route.params
    let isWanted = true
    const move = timerType === TIMER_TYPE.DEVICE ? _requireChangeTime : _requireChangeScene
    const moveAll = async () => {
      // Items can bring a result from an earlier run. Without this reset they would show it before
      // their turn, and leaving wouldn't ask.
      runInAction(() => items.forEach((item) => (item.isSuccess = pending)))
      // Each move is awaited before the next one begins. Once the page has closed, the remaining
      // items are skipped, and the one in progress can learn of it through the callback.
      for (const item of items) if (isWanted) await move(item, span, () => isWanted)
    }
    void moveAll()
    // Runs when the page closes or gets other params, and ends the loop above before its next
    // item.
    return () => void (isWanted = false)
  }, [items, route.params])
  const leave = async () => {
    const mayLeave =
      !isMoving() ||
      (await DialogUtil.askWarnDialog({
        title: I18n.t('QUIT_EDITTING_TIMERS'),
        cancelText: I18n.t('WAIT_PLEASE'),
        confirmText: I18n.t('LEAVE_PAGE'),
        isNeeded: isMoving,
      }))
    if (!mayLeave) return
    // A shift that began at the notice on the home page closes all pages; otherwise the way leads
    // back past the pages for choosing times and span.
    if (isFromHome) closeAll(navigation)
    else goBackWithRouteName(navigation, settingsRoute)
  }
  return (
    <Page scrolls={false} bottom={<MainButton name={I18n.t('DONE_OK')} onPress={() => void leave()} />}>
      <RowList
        data={items}
        getKey={(item) => `${item.id} ${items.indexOf(item)}`}
        renderRow={(item) => <ResultRow item={item} />}
        header={route.params.timerType !== TIMER_TYPE.DEVICE && <IdleScenes {...props} before={idle} />}
      />
    </Page>
  )
})
