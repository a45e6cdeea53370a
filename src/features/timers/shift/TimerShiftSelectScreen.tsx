import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { _getTime, getShiftItems, type ShiftItem, TIMER_TYPE } from './ShiftItem'

const ItemRow = observer(function ItemRow({ item }: { item: ShiftItem }) {
  const time = _getTime(item)
  return (
    <Row
      several
      name={time}
      description={item.name}
      accessibilityLabel={`${time}, ${item.name}`}
      picked={item.isSelected}
      onPress={() => runInAction(() => (item.isSelected = !item.isSelected))}
    />
  )
})

/** The times of one kind; the ticked ones move. */
export default observer(function TimerShiftSelectScreen(props: ScreenProps<'TimerShiftSelectScreen'>) {
  const { navigation, route } = props
  const { timerType } = route.params
  const [items, setItems] = useState(() => getShiftItems(timerType))
  // Back from a move they have other times; back from anywhere else they keep their ticks.
  useEffect(() => {
    const renew = () => setItems((last) => (last.every(({ isPending }) => isPending) ? last : getShiftItems(timerType)))
    return navigation.addListener('focus', renew)
  }, [navigation, timerType])
  const selectedTimers = items.filter(({ isSelected }) => isSelected)
  const selectAll = () => {
    const isSelected = selectedTimers.length < items.length
    runInAction(() => items.forEach((item) => (item.isSelected = isSelected)))
  }
  useHeader(navigation, I18n.t('TIMER_SHIFT'), items.length > 1 ? I18n.t('TIMER_SHIFT_ALL') : undefined, selectAll)
  if (!items.length)
    return (
      <Page>
        <EmptyState drawing="noTimers" title={I18n.t('TIMER_SHIFT_NONE')} desc={I18n.t('TIMER_SHIFT_NONE_DESC')} />
      </Page>
    )
  const tip = timerType === TIMER_TYPE.SCENE_RANGE ? 'EDIT_OTHER_HOME_TIMER_TIP' : 'ONLY_EDIT_CURRENT_HOME_TIMERS'
  const next = (
    <MainButton
      name={I18n.t('NEXT')}
      disabled={!selectedTimers.length}
      isIdle={!selectedTimers.length}
      onPress={() => navigation.navigate('TimerShiftSpanScreen', { timerType, selectedTimers })}
    />
  )
  return (
    <Page scrolls={false} bottom={next}>
      <RowList
        data={items}
        getKey={(item) => `${item.id} ${items.indexOf(item)}`}
        renderRow={(item) => <ItemRow item={item} />}
        header={
          <View style={{ gap: 4, paddingBottom: 16 }}>
            <QXText role="heading">{`${I18n.t('CURRENT_HOME_IS')} ${homeStore.currentHome.name}`}</QXText>
            <QXText role="note">{I18n.t(tip)}</QXText>
          </View>
        }
      />
    </Page>
  )
})
