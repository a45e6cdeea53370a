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

/** What is kept elsewhere may lack its time; 0 is none, either. */
export const isDated = (time: number | string | undefined): time is number | string =>
  Boolean(time) && dayjs(time).isValid()

/** Sorts a list into its days, in the list's order. What has no time stands under no date. */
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

/** The same for observers of long lists, which draw them again at midnight: what was "Today" is "Yesterday" then. */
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
  /** The rows of a day are one card. */
  isGrouped?: boolean
  /** In place of the plain title. */
  renderTitle?(title: string): ReactElement
  theme?: Scheme
}

/** Rows under their day, which stays on top while they scroll. */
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
