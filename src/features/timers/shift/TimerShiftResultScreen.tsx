import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { closeAll, goBackWithRouteName } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Check, X } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { Spinner } from '../../../ui/small/Spinner'
import { _requireChangeScene, _requireChangeTime } from './moveItem'
import { _getTime, pending, type ShiftItem, TIMER_TYPE } from './ShiftItem'

const settings = 'UserCenterSettingScreen'

const ResultRow = observer(function ResultRow({ item }: { item: ShiftItem }) {
  const { highLightTextColor, errorTextColor } = getThemeColor(useQXColorScheme())
  const { isPending, hasMoved, name } = item
  const end = isPending ? 'TIMER_SHIFT_WAITS' : hasMoved ? 'TIMER_SHIFT_MOVED' : 'TIMER_SHIFT_FAILED'
  const Mark = hasMoved ? Check : X
  const mark = isPending ? (
    <Spinner accessibilityLabel={I18n.t(end)} />
  ) : (
    <Mark size={HorizontalSize(40)} color={hasMoved ? highLightTextColor : errorTextColor} />
  )
  const description = isPending || hasMoved ? name : `${name} · ${I18n.t(end)}`
  return <Row name={_getTime(item)} description={description} control={mark} />
})

/** Moves one time after the other, and shows how each has ended. */
export default observer(function TimerShiftResultScreen(props: ScreenProps<'TimerShiftResultScreen'>) {
  const { navigation, route } = props
  const { selectedTimers: items, isFromHome } = route.params
  const isMoving = () => items.some(({ isPending }) => isPending)
  useHeader(navigation, I18n.t('TIMER_SHIFT_RESULT'), undefined, undefined, isMoving, I18n.t('QUIT_EDITTING_TIMERS'))
  useEffect(() => {
    const { timerType, ...span } = route.params
    let isWanted = true
    const move = timerType === TIMER_TYPE.DEVICE ? _requireChangeTime : _requireChangeScene
    const moveAll = async () => {
      runInAction(() => items.forEach((item) => (item.isSuccess = pending)))
      for (const item of items) if (isWanted) await move(item, span, () => isWanted)
    }
    void moveAll()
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
    if (isFromHome) closeAll(navigation)
    else goBackWithRouteName(navigation, settings)
  }
  return (
    <Page scrolls={false} bottom={<MainButton name={I18n.t('DONE_OK')} onPress={() => void leave()} />}>
      <RowList
        data={items}
        getKey={(item) => `${item.id} ${items.indexOf(item)}`}
        renderRow={(item) => <ResultRow item={item} />}
      />
    </Page>
  )
})
