import type { ReactElement, ReactNode } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { LongList } from '../lists/LongList'
import { QXText } from '../text/QXText'

interface Props<T> {
  data: readonly T[]
  getKey(item: T): string
  renderRow(item: T): ReactElement
  /** Whatever the rows read beside their item. */
  extraData?: unknown
  header?: ReactNode
  /** Explains the whole list, under it. */
  note?: string
  empty?: ReactElement
}

/** A `Group` of any length: only the rows near the screen are drawn. Fills a page of its own (`scrolls={false}`). */
export function RowList<T>({ data, getKey, renderRow, extraData, header, note, empty }: Props<T>) {
  const styles = listStyles.use()
  const { bottom } = useSafeAreaInsets()
  const render = (item: T, index: number) => (
    <View style={[styles.row, index === 0 && styles.first, index === data.length - 1 && styles.last]}>
      {index > 0 && <View style={styles.line} />}
      {renderRow(item)}
    </View>
  )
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

const listStyles = createStyles((colors) => ({
  list: { flex: 1 },
  header: { paddingTop: HorizontalSize(28), paddingHorizontal: HorizontalSize(28) },
  row: { marginHorizontal: HorizontalSize(28), overflow: 'hidden', backgroundColor: colors.itemBackgroundColor },
  first: { borderTopStartRadius: radius.card, borderTopEndRadius: radius.card },
  last: { borderBottomStartRadius: radius.card, borderBottomEndRadius: radius.card },
  note: { marginTop: VerticalSize(14), marginHorizontal: HorizontalSize(58) },
  line: { height: 1, marginStart: HorizontalSize(30), backgroundColor: colors.separatorColor },
}))
