import { runInAction } from 'mobx'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Pressable, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { LeaveEditConfirm } from '../dialogs/LeaveEditConfirm'
import { QXHeader } from '../headers/QXHeader'
import { GripVertical, Layers } from '../icons'
import { DragSortList, type SortRow } from '../lists/DragSortList'
import { onBackKey } from '../overlays/backKey'
import { ThemedContainer } from '../small/ThemedContainer'
import { QXText } from '../text/QXText'
import { QXImage } from '../touch/QXImage'
import type { SortItem } from './screens'

interface Entry {
  key: string
  item: SortItem
  /** The item's own number before anything was moved. */
  index?: number
}

const setIndexes = (entries: readonly Entry[], getIndex: (entry: Entry, place: number) => number | undefined) =>
  runInAction(() => entries.forEach((entry, place) => (entry.item.index = getIndex(entry, place))))

function Row({ item: { item }, index, lifted, move, moveEnd, height, isCustom }: SortRow<Entry> & Look) {
  const styles = sortStyles.use()
  return (
    <Pressable
      tabIndex={-1}
      delayLongPress={250}
      onLongPress={move}
      onPressOut={moveEnd}
      style={[styles.row, { height }, lifted && styles.lifted]}
    >
      <QXText style={styles.number}>{index + 1}</QXText>
      {isCustom && item.icon && <QXImage source={item.icon} style={styles.icon} />}
      <View style={styles.texts}>
        <QXText numberOfLines={1} style={styles.name}>
          {item.name}
        </QXText>
        {isCustom && !!item.familyName && (
          <QXText numberOfLines={1} style={styles.desc}>
            {item.familyName}
          </QXText>
        )}
      </View>
      {item.isGroup && <Layers size={Size(30)} color={styles.desc.color} />}
      <Pressable tabIndex={-1} onPressIn={move} onPressOut={moveEnd} style={styles.grip}>
        <GripVertical size={Size(36)} color={styles.desc.color} />
      </Pressable>
    </Pressable>
  )
}
interface Look {
  height: number
  isCustom: boolean
}

/**
 * The items that the opener handed over, in the order of the moment. With `counts` their own `index` follows it, and
 * gets its old value back when the user leaves without saving.
 */
function useOrder(data: readonly SortItem[], counts: boolean) {
  const [first] = useState<readonly Entry[]>(() =>
    data.map((item, index) => ({ key: `index_${index}`, item, index: item.index })),
  )
  const [order, setOrder] = useState<readonly Entry[]>(first)
  return {
    order,
    isChanged: order !== first,
    sort(next: readonly Entry[]) {
      setOrder(next)
      if (counts) setIndexes(next, (_entry, place) => place + 1)
    },
    restore() {
      if (counts && order !== first) setIndexes(first, ({ index }) => index)
    },
  }
}

/** Puts a list in another order. The opener stores it and closes the page. */
export default function SortScreen({ navigation, route }: ScreenProps<'SortScreen'>) {
  const { sortListData = [], navOptions, childrenHeight = 50, type = 'normal', sortDesc } = route.params ?? {}
  const { order, isChanged, sort, restore } = useOrder(sortListData, type === 'componentSort')
  const styles = sortStyles.use()
  const isSaved = useRef(false)
  const handlers = {
    save() {
      isSaved.current = true
      return navOptions?.onRightComponentPress?.(order.map(({ item }) => item))
    },
    leave() {
      isSaved.current = false
      if (isChanged) LeaveEditConfirm.show({ navigation })
      else navigation.goBack()
    },
    gone: () => void (isSaved.current || restore()),
  }
  const latest = useRef(handlers)
  useLayoutEffect(() => void (latest.current = handlers))
  useLayoutEffect(() => {
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightText({
        centerText: navOptions?.centerText ?? '',
        rightComponentText: navOptions?.rightComponentText ?? I18n.t('SAVE'),
        onLeftComponentPress: () => latest.current.leave(),
        onRightComponentPress: () => void latest.current.save(),
      }),
    )
  }, [navigation, navOptions])
  useEffect(() => onBackKey(() => navigation.isFocused() && latest.current.leave()), [navigation])
  useEffect(() => navigation.addListener('beforeRemove', () => latest.current.gone()), [navigation])

  return (
    <ThemedContainer style={styles.page}>
      <DragSortList
        data={order}
        keyExtractor={({ key }) => key}
        rowHeight={childrenHeight}
        header={sortDesc && type !== 'componentSort' ? <QXText style={styles.hint}>{sortDesc}</QXText> : undefined}
        onSorted={sort}
        renderItem={(row) => <Row {...row} height={childrenHeight} isCustom={type === 'customSort'} />}
      />
    </ThemedContainer>
  )
}

const sortStyles = createStyles((colors) => ({
  page: { paddingTop: VerticalSize(20) },
  hint: {
    paddingTop: 8,
    paddingBottom: 10,
    paddingHorizontal: 15,
    color: colors.descColor,
    fontSize: 13,
    lineHeight: 19,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: HorizontalSize(30),
    backgroundColor: colors.appForegroundColor,
    borderBottomWidth: 1,
    borderBottomColor: colors.separatorColor,
    userSelect: 'none',
  },
  lifted: {
    borderBottomColor: 'transparent',
    borderRadius: Size(20),
    transform: [{ scale: 0.97 }],
    boxShadow: '0 6px 20px rgba(0,0,0,0.18)',
  },
  number: {
    width: HorizontalSize(56),
    color: colors.placeholderColor,
    fontSize: Size(26),
    fontVariant: ['tabular-nums'],
  },
  icon: { width: Size(56), height: Size(56), marginEnd: HorizontalSize(20) },
  texts: { flex: 1 },
  name: { fontSize: Size(30) },
  desc: { color: colors.descColor, fontSize: Size(24) },
  grip: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: HorizontalSize(30), touchAction: 'none' },
}))
