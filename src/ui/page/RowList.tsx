/*
 * Lays a flat array out as one or more rounded cards in a long list. The data holds no groups:
 * each row looks at its index, its own title and the title of the next row, and from these decides
 * which corners to round and whether a line goes above it. A title is rendered together with the
 * row that it opens, so it needs no item of its own.
 */
import type { ReactElement, ReactNode } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { LongList } from '../lists/LongList'
import { QXText } from '../text/QXText'
import { GroupTitle } from './Group'

interface Props<T> {
  data: readonly T[]
  getKey(item: T): string
  renderRow(item: T): ReactElement
  /** The title above this row, if a new card begins with it. */
  getTitle?(item: T): string | undefined
  /** Other values that the rows read; a change renders them again. */
  extraData?: unknown
  header?: ReactNode
  /** Explanation below the list. */
  note?: string
  /**
   * Takes the place of the note when `data` is empty.
   */
  empty?: ReactElement
}

/** A `Group` of any length: only the rows near the screen are rendered. Needs a page with `scrolls={false}`. */
export function RowList<T>({ data, getKey, renderRow, getTitle, extraData, header, note, empty }: Props<T>) {
  const styles = listStyles.use()
  const { bottom } = useSafeAreaInsets()
  // Past the end there is no title, so the last row can ask about the one after it.
  const titleAt = (index: number) => (index < data.length ? getTitle?.(data[index]!) : undefined)
  const render = (item: T, index: number) => {
    const title = titleAt(index)
    // With titles A, none, B, row 0 opens a card, row 1 closes it because a title follows, and row
    // 2 is a card of its own.
    const isFirst = index === 0 || title !== undefined
    const isLast = index === data.length - 1 || titleAt(index + 1) !== undefined
    const row = (
      <View style={[styles.row, isFirst && styles.first, isLast && styles.last]}>
        {!isFirst && <View style={styles.line} />}
        {renderRow(item)}
      </View>
    )
    if (title === undefined) return row
    return (
      <View style={index > 0 && styles.next}>
        <View style={styles.title}>
          <GroupTitle text={title} />
        </View>
        {row}
      </View>
    )
  }
  // `data.length` is in `extraData` because it decides which row is last: when one is appended,
  // the former last row must lose its round corners.
  return (
    <LongList
      data={data}
      extraData={[extraData, data.length]}
      getKey={getKey}
      render={render}
      estimatedSize={VerticalSize(120)}
      header={<View style={styles.header}>{header}</View>}
      footer={
        data.length === 0
          ? empty
          : !!note && (
              <QXText role="note" style={styles.note}>
                {note}
              </QXText>
            )
      }
      contentContainerStyle={{ paddingBottom: bottom + VerticalSize(40) }}
      style={styles.list}
    />
  )
}

/**
 * The note's 58 is the 28 beside a card plus the 30 by which the separator is inset.
 */
const listStyles = createStyles((colors) => ({
  list: { flex: 1 },
  header: { paddingTop: HorizontalSize(28), paddingHorizontal: HorizontalSize(28) },
  row: { marginHorizontal: HorizontalSize(28), overflow: 'hidden', backgroundColor: colors.itemBackgroundColor },
  next: { marginTop: VerticalSize(36) },
  title: { marginHorizontal: HorizontalSize(28) },
  first: { borderTopStartRadius: radius.card, borderTopEndRadius: radius.card },
  last: { borderBottomStartRadius: radius.card, borderBottomEndRadius: radius.card },
  note: { marginTop: VerticalSize(14), marginHorizontal: HorizontalSize(58) },
  line: { height: 1, marginStart: HorizontalSize(30), backgroundColor: colors.separatorColor },
}))
