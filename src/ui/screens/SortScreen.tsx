/*
 * Shows a list whose rows can be dragged into another order, and hands the items in that order to
 * the callback from the route params when the header action is pressed. `useOrder` holds the first
 * and the present order; its `sort` also renumbers the shared item objects with the type
 * "componentSort". Leaving the page runs `restore`, which puts those numbers back unless a save is
 * under way. `isSaved` must therefore be set before the callback runs, since the callback may
 * close the page.
 */
import { runInAction } from 'mobx'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Pressable, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { GripVertical, Layers } from '../icons'
import { DragSortList, type SortRow } from '../lists/DragSortList'
import { useHeader } from '../page/Page'
import { ThemedContainer } from '../small/ThemedContainer'
import { QXText } from '../text/QXText'
import { QXImage } from '../touch/QXImage'
import { useReaderActions } from '../touch/readerActions'
import type { SortItem } from './screens'

/**
 * Lower bound for `childrenHeight`: its default of 50 becomes 52, while 60 stays 60.
 */
const minRowHeight = 52 // as everywhere

/**
 * Wraps an item once for the life of the page. Comparing these wrappers tells whether the order
 * has changed, even where two items look alike.
 */
interface Entry {
  /**
   * Made from the first place, not from the name, so it is unique and stays with its item when
   * that moves.
   */
  key: string
  item: SortItem
  /** The item's own number before anything was moved. */
  index?: number
}

/** Gives each item a new `index`, all at once for observers. */
const setIndexes = (entries: readonly Entry[], getIndex: (entry: Entry, place: number) => number | undefined) =>
  runInAction(() => entries.forEach((entry, place) => (entry.item.index = getIndex(entry, place))))

/**
 * `index` is the present place counted from 0, not the item's own `index`, so the number shown
 * follows the order with every type.
 */
function Row({
  item: { item },
  index,
  lifted,
  move,
  moveEnd,
  height,
  isCustom,
  hasHomes,
  count,
}: SortRow<Entry> & Look) {
  const styles = sortStyles.use()
  const readerActions = useReaderActions()
  // Holding the row for 250 ms starts a move, while the grip starts one at once; releasing either
  // ends it.
  return (
    <Pressable
      {...readerActions}
      tabIndex={-1}
      delayLongPress={250}
      onLongPress={move}
      onPressOut={moveEnd}
      style={[
        styles.row,
        { height },
        index === 0 && styles.first,
        index === count - 1 && styles.last,
        lifted && styles.lifted,
      ]}
    >
      {index > 0 && !lifted && <View style={styles.line} />}
      <QXText role="note" digits numberOfLines={1} style={styles.number}>
        {index + 1}
      </QXText>
      {isCustom && item.icon && <QXImage source={item.icon} style={styles.icon} />}
      <View style={styles.texts}>
        <QXText role="row" numberOfLines={1}>
          {item.name}
        </QXText>
        {(isCustom || hasHomes) && !!item.familyName && (
          <QXText role="note" numberOfLines={1}>
            {item.familyName}
          </QXText>
        )}
      </View>
      {item.isGroup && <Layers size={HorizontalSize(32)} color={styles.number.color} />}
      <Pressable accessible={false} tabIndex={-1} onPressIn={move} onPressOut={moveEnd} style={styles.grip}>
        <GripVertical size={HorizontalSize(40)} color={styles.number.color} />
      </Pressable>
    </Pressable>
  )
}
interface Look {
  height: number
  count: number
  /** Shows each item's icon, and the name of its home. */
  isCustom: boolean
  /** The items are of several homes: each shows the name of its home, as their own names may be the same. */
  hasHomes: boolean
}

/**
 * The items in their present order. With `isNumbered` the `index` of each item follows the order, and gets its old value
 * back when the user leaves without saving.
 */
function useOrder(data: readonly SortItem[], isNumbered: boolean) {
  // The initializer runs for the first render only, so the old numbers are read before `sort`
  // overwrites them, and later params don't replace the list.
  const [first] = useState<readonly Entry[]>(() =>
    data.map((item, index) => ({ key: `index_${index}`, item, index: item.index })),
  )
  // Starts as the very array `first`, by which `restore` sees that nothing has been sorted.
  const [order, setOrder] = useState<readonly Entry[]>(first)
  // Compared place by place: a row dragged away and back again counts as unchanged.
  return {
    order,
    isReordered: order.some((entry, place) => entry !== first[place]),
    // With A, B, C and C moved to the top, C gets 1, A gets 2 and B gets 3.
    sort(next: readonly Entry[]) {
      setOrder(next)
      if (isNumbered) setIndexes(next, (_entry, place) => place + 1)
    },
    // An item that had no number before gets `undefined` back.
    restore() {
      if (isNumbered && order !== first) setIndexes(first, ({ index }) => index)
    },
  }
}

/** Lets the user sort a list. The code that has opened the page stores the new order and closes the page. */
export default function SortScreen({ navigation, route }: ScreenProps<'SortScreen'>) {
  const { sortListData = [], navOptions, childrenHeight = 50, type = 'normal', sortDesc, isKept } = route.params ?? {}
  const { order, isReordered, sort, restore } = useOrder(sortListData, type === 'componentSort')
  const height = Math.max(childrenHeight, minRowHeight)
  // A missing `familyName` counts as a value too: one item with a home and one without make 2. An
  // empty list gives 0.
  const hasHomes = new Set(order.map(({ item }) => item.familyName)).size > 1
  const styles = sortStyles.use()
  const getItems = () => order.map(({ item }) => item)
  // With `isKept` this is a function, so the order is checked when it is called and not while
  // rendering. An order that hasn't changed gives false without asking.
  const isChanged = isReordered && (!isKept || (() => !isKept(getItems())))
  const isSaved = useRef(false)
  const save = async () => {
    isSaved.current = true // the opener closes the page as soon as it has stored the order
    await navOptions?.onRightComponentPress?.(getItems())
    // If the page is still open once the callback is done, leaving it later has to put the old
    // numbers back again.
    isSaved.current = false
  }
  useHeader(navigation, navOptions?.centerText ?? '', navOptions?.rightComponentText ?? I18n.t('SAVE'), save, isChanged)
  const latest = useRef(restore)
  // Runs after each render, as each one makes a `restore` that knows the present `order`. Without
  // `void` the effect would return `restore`, and React would call it as a cleanup, undoing the
  // numbers.
  useLayoutEffect(() => void (latest.current = restore))
  // Subscribes once for each `navigation` and goes through the ref, or it would keep the first
  // `restore`, for which nothing was ever sorted. The returned function unsubscribes.
  useEffect(
    () => navigation.addListener('beforeRemove', () => void (isSaved.current || latest.current())),
    [navigation],
  )

  return (
    <ThemedContainer style={styles.page}>
      <DragSortList
        data={order}
        keyExtractor={({ key }) => key}
        rowHeight={height}
        header={
          sortDesc && type !== 'componentSort' ? (
            <QXText role="note" style={styles.hint}>
              {sortDesc}
            </QXText>
          ) : undefined
        }
        onSorted={sort}
        renderItem={(row) => (
          <Row {...row} {...{ height, hasHomes }} count={order.length} isCustom={type === 'customSort'} />
        )}
      />
    </ThemedContainer>
  )
}

/**
 * The separator is positioned absolutely, so it adds nothing to the row height that `DragSortList`
 * is told. `touchAction` keeps a browser from scrolling with a finger that drags the grip.
 */
const sortStyles = createStyles((colors) => ({
  page: { paddingTop: VerticalSize(28) },
  hint: { marginHorizontal: HorizontalSize(58), marginBottom: VerticalSize(14) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: HorizontalSize(28),
    paddingStart: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
    userSelect: 'none',
  },
  first: { borderTopStartRadius: radius.card, borderTopEndRadius: radius.card },
  last: { borderBottomStartRadius: radius.card, borderBottomEndRadius: radius.card },
  line: {
    position: 'absolute',
    top: 0,
    start: HorizontalSize(30),
    end: 0,
    height: 1,
    backgroundColor: colors.separatorColor,
  },
  lifted: { borderRadius: radius.card, boxShadow: '0 6px 20px rgba(0,0,0,0.18)' },
  number: { minWidth: HorizontalSize(50), paddingEnd: HorizontalSize(12), color: colors.placeholderColor },
  icon: { width: HorizontalSize(56), height: HorizontalSize(56), marginEnd: HorizontalSize(20) },
  texts: { flex: 1 },
  grip: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: HorizontalSize(30), touchAction: 'none' },
}))
