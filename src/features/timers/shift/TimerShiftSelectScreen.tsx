/*
 * Lists the times of one kind and passes the ticked ones on. The items are made while rendering,
 * as soon as there are data, and then kept in state, because the ticks live on the items
 * themselves. Without a `span` the next page asks for one; with a `span`, after a clock change,
 * the way leads straight to the result page. As long as there are no items, the page tells whether
 * it is loading, the home is partly loaded, or there is nothing to shift.
 */
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { wholeHome } from '../../../things/model/wholeHome'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { TimingTimer } from '../../../things/timers/TimingTimer'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { clockChange } from './clockChange'
import { _getTime, getShiftItems, type ShiftItem, TIMER_TYPE } from './ShiftItem'

const ItemRow = observer(function ItemRow({ item }: { item: ShiftItem }) {
  return (
    <Row
      several
      name={_getTime(item)}
      description={item.name}
      picked={item.isSelected}
      onPress={() => runInAction(() => (item.isSelected = !item.isSelected))}
    />
  )
})

/** Loads the scenes; after a failure with a button to try again. */
function WaitForScenes() {
  const [hasFailed, setFailed] = useState(false)
  useEffect(() => {
    // Runs at first and again when `tryAgain` resets `hasFailed`; the run caused by the failure
    // itself does nothing, so there is no endless retry. Success sets nothing here, as the page
    // watches `isFinishRequest`.
    if (!hasFailed) requestAllSceneList().catch(() => setFailed(true))
  }, [hasFailed])
  const tryAgain = () => setFailed(false)
  return hasFailed ? <ErrorState onRetry={tryAgain} /> : <Spinner accessibilityLabel={I18n.t('LOADING')} />
}

/** The times to choose from. After a clock change (`span`) only the weekly ones that it has moved, already ticked. */
const getItems = ({ timerType, span }: ScreenProps<'TimerShiftSelectScreen'>['route']['params']): ShiftItem[] => {
  const items = getShiftItems(timerType)
  if (!span) return items
  // `getDelay` gives 0 for timers that it doesn't know or whose hour is unchanged. Cycles drop
  // out, as they aren't a `TimingTimer`.
  const weekly = items.filter(({ id, time }) => time instanceof TimingTimer && clockChange.getDelay(id, time) !== 0)
  runInAction(() => weekly.forEach((item) => (item.isSelected = true)))
  return weekly
}

/** Lists the times of one kind. The user ticks those to shift. */
export default observer(function TimerShiftSelectScreen(props: ScreenProps<'TimerShiftSelectScreen'>) {
  const { navigation, route } = props
  const { timerType, span } = route.params
  const [shown, setItems] = useState<readonly ShiftItem[]>([])
  const isPartlyLoaded = timerType === TIMER_TYPE.DEVICE && !wholeHome() // some devices haven't loaded yet
  // While the list is empty, each rendering looks for items again. With a partly loaded home it
  // stays empty, as a list kept too early would lack the timers of the remaining devices.
  const items = shown.length || isPartlyLoaded ? shown : getItems(route.params)
  // React renders again at once, now with `items === shown`, so this happens once for each list.
  // Without it the next rendering would make new items and lose the ticks. An empty list is never
  // stored, which would cause an endless loop.
  if (items.length && items !== shown) setItems(items) // scenes may come later
  // After a move the list is made anew; otherwise the ticks stay.
  useEffect(() => {
    // A single item with a result is enough to rebuild the list. `every` is true for an empty
    // list, so that one stays, and rendering goes on looking for items.
    const updateItems = () =>
      setItems((last) => (last.every(({ isPending }) => isPending) ? last : getItems(route.params)))
    return navigation.addListener('focus', updateItems)
  }, [navigation, route.params])
  const selectedTimers = items.filter(({ isSelected }) => isSelected)
  const isAll = selectedTimers.length === items.length
  // `isAll` is from the last rendering and doesn't change during the loop. With 2 of 3 ticked all
  // 3 become ticked; with 3 of 3 none stays ticked.
  const selectAll = () => runInAction(() => items.forEach((item) => (item.isSelected = !isAll)))
  const allText = I18n.t(isAll ? 'SHARE_NONE' : 'TIMER_SHIFT_ALL')
  // With a single item the button for all would do no more than its row, so it is left out.
  useHeader(navigation, I18n.t('TIMER_SHIFT'), items.length > 1 ? allText : undefined, selectAll)
  const isWaiting = timerType !== TIMER_TYPE.DEVICE && !SceneStore.isFinishRequest
  if (!items.length)
    return (
      <Page>
        {isWaiting && <WaitForScenes />}
        {isPartlyLoaded && <EmptyState drawing="empty" title={I18n.t('HOME_PARTLY_LOADED')} />}
        {!isWaiting && !isPartlyLoaded && (
          <EmptyState drawing="noTimers" title={I18n.t('TIMER_SHIFT_NONE')} desc={I18n.t('TIMER_SHIFT_NONE_DESC')} />
        )}
      </Page>
    )
  const tip = timerType === TIMER_TYPE.SCENE_RANGE ? 'EDIT_OTHER_HOME_TIMER_TIP' : 'ONLY_EDIT_CURRENT_HOME_TIMERS'
  const goOn = () => {
    if (!span) return navigation.navigate('TimerShiftSpanScreen', { timerType, selectedTimers })
    // Device and timer together form the key, as `clockChange` keeps timers by device and then by
    // `mId`. The cast holds because `getItems` leaves only instances of `TimingTimer` when there
    // is a `span`.
    const moving = new Set(selectedTimers.map(({ id, time }) => `${id} ${(time as TimingTimer).mId}`))
    // The ticked timers keep their old minute. One whose move fails, so that its `at` stays the
    // same, still has a delay and can be offered again.
    clockChange.acceptHours((id, mId) => !moving.has(`${id} ${mId}`)) // the user wants to leave the others as they are
    navigation.replace('TimerShiftResultScreen', { timerType, selectedTimers, ...span, isFromHome: true })
  }
  // Without a tick the button is disabled, so the following pages get at least one item.
  const next = (
    <MainButton
      name={I18n.t(span ? 'TIMER_SHIFT_MOVE' : 'NEXT')}
      disabled={!selectedTimers.length}
      isIdle={!selectedTimers.length}
      onPress={goOn}
    />
  )
  return (
    <Page scrolls={false} bottom={next}>
      <RowList
        data={items}
        getKey={(item) => `${item.id} ${items.indexOf(item)}`}
        renderRow={(item) => <ItemRow item={item} />}
        header={
          <View style={{ gap: 4, paddingBottom: 16, paddingHorizontal: HorizontalSize(30) }}>
            <QXText role="heading">{I18n.t('CURRENT_HOME_IS', { name: homeStore.currentHome.name })}</QXText>
            <QXText role="note">{I18n.t(tip)}</QXText>
          </View>
        }
      />
    </Page>
  )
})
