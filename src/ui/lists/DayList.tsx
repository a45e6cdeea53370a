import dayjs from 'dayjs'
import { type ReactElement, useMemo } from 'react'
import { type SectionListProps, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { radius } from '../../core/look/type'
import { isToday } from '../../core/util/days'
import { startOfToday } from '../../core/util/today'
import { writeDay } from '../../core/util/words'
import { useStylesOf } from '../small/useStylesOf'
import { QXText } from '../text/QXText'
import { SectionListView } from './SectionListView'

export interface Day<T> {
  title: string
  data: readonly T[]
}

/** Whether an entry has a valid time. 0 counts as none. */
export const isDated = (time: number | string | undefined): time is number | string =>
  Boolean(time) && dayjs(time).isValid()

/** Groups a list by day and keeps its order. Entries without a time come under an empty title. */
export function groupByDay<T>(list: readonly T[], getTime: (item: T) => number | string): Day<T>[] {
  const days = new Map<string, T[]>()
  let last: { time: number | string; day: T[] } | undefined
  for (const item of list) {
    const time = getTime(item)
    if (!isDated(time)) {
      days.set('', [...(days.get('') ?? []), item])
      continue
    }
    if (!last || !isToday(last.time, time)) {
      const title = writeDay(time)
      const day = days.get(title) ?? []
      days.set(title, day)
      last = { time, day }
    }
    last.day.push(item)
  }
  return [...days].map(([title, data]) => ({ title, data }))
}

/**
 * Groups a list by day: again for a new list, and at midnight, when “Today” becomes “Yesterday”. For observer
 * components.
 */
export function useDays<T>(list: readonly T[], getTime: (item: T) => number | string): Day<T>[] {
  const today = startOfToday()
  // oxlint-disable-next-line react/exhaustive-deps -- the names of the days hang on it
  return useMemo(() => groupByDay(list, getTime), [list, today])
}

type ListProps = Omit<
  SectionListProps<any, any>,
  'sections' | 'renderItem' | 'renderSectionHeader' | 'data' | 'keyExtractor'
>
interface Props<T> extends ListProps {
  days: readonly Day<T>[]
  renderItem(item: T, index: number): ReactElement
  keyExtractor?(item: T, index: number): string
  /** Shows the rows of each day as one card. */
  isGrouped?: boolean
  /** Replaces the plain title of a day. */
  renderTitle?(title: string): ReactElement
  theme?: Scheme
}

/** A list with a title for each day, which stays on top while its rows scroll. */
export function DayList<T>({ days, renderItem, isGrouped, renderTitle, theme, ...props }: Props<T>) {
  const styles = useStylesOf(dayStyles, theme)
  const last = new Set(isGrouped ? days.map(({ data }) => data.at(-1)) : [])
  const renderRow = (item: T, index: number) => (
    <View style={[styles.row, index === 0 && styles.first, last.has(item) && styles.last]}>
      {index > 0 && <View style={styles.line} />}
      {renderItem(item, index)}
    </View>
  )
  return (
    <SectionListView<T, string>
      stickySectionHeadersEnabled
      {...props}
      data={days.map(({ title, data }) => ({ section: title, data, key: title }))}
      renderItemView={isGrouped ? renderRow : renderItem}
      renderSectionHeader={
        renderTitle ??
        ((title) =>
          title ? (
            <QXText role="note" accessibilityRole="header" style={styles.day}>
              {title}
            </QXText>
          ) : (
            <View style={styles.dateless} />
          ))
      }
    />
  )
}

const dayStyles = createStyles((colors) => ({
  row: { marginHorizontal: HorizontalSize(28), overflow: 'hidden', backgroundColor: colors.itemBackgroundColor },
  first: { borderTopStartRadius: radius.card, borderTopEndRadius: radius.card },
  last: { borderBottomStartRadius: radius.card, borderBottomEndRadius: radius.card },
  line: { height: 1, marginStart: HorizontalSize(30), backgroundColor: colors.separatorColor },
  dateless: { height: VerticalSize(28) },
  day: {
    paddingTop: VerticalSize(28),
    paddingBottom: VerticalSize(16),
    paddingHorizontal: HorizontalSize(58), // as the title of a `Group`
    backgroundColor: colors.appBackgroundColor,
    color: colors.descColor,
    fontWeight: '600',
  },
}))
