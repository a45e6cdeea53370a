import dayjs from 'dayjs'
import type { ReactElement } from 'react'
import type { SectionListProps } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { I18n } from '../../core/texts/I18n'
import { isToday, isYesterday } from '../../core/util/days'
import { useStylesOf } from '../small/useStylesOf'
import { QXText } from '../text/QXText'
import { SectionListView } from './SectionListView'

export interface Day<T> {
  title: string
  data: readonly T[]
}

export function describeDay(time: number | string): string {
  const now = dayjs()
  if (isToday(now, time)) return I18n.t('DAY_TODAY')
  if (isYesterday(now, time)) return I18n.t('DAY_YESTERDAY')
  return new Date(time).toLocaleDateString(I18n.getCurrentLang(), {
    weekday: 'long',
    day: 'numeric',
    month: 'long',
    year: now.isSame(time, 'year') ? undefined : 'numeric',
  })
}

/** Sorts a list into its days, in the list's order. */
export function groupByDay<T>(list: readonly T[], getTime: (item: T) => number | string): Day<T>[] {
  const days = new Map<string, T[]>()
  let last: { time: number | string; day: T[] } | undefined
  for (const item of list) {
    const time = getTime(item)
    if (!last || !isToday(last.time, time)) {
      const title = describeDay(time)
      const day = days.get(title) ?? []
      days.set(title, day)
      last = { time, day }
    }
    last.day.push(item)
  }
  return [...days].map(([title, data]) => ({ title, data }))
}

type ListProps = Omit<
  SectionListProps<any, any>,
  'sections' | 'renderItem' | 'renderSectionHeader' | 'data' | 'keyExtractor'
>
interface Props<T> extends ListProps {
  days: readonly Day<T>[]
  renderItem(item: T, index: number): ReactElement
  keyExtractor?(item: T, index: number): string
  theme?: Scheme
}

/** Rows under their day, which stays on top while they scroll. */
export function DayList<T>({ days, renderItem, theme, ...props }: Props<T>) {
  const styles = useStylesOf(dayStyles, theme)
  return (
    <SectionListView<T, string>
      stickySectionHeadersEnabled
      {...props}
      data={days.map(({ title, data }) => ({ section: title, data, key: title }))}
      renderItemView={renderItem}
      renderSectionHeader={(title) => (
        <QXText role="note" accessibilityRole="header" style={styles.day}>
          {title}
        </QXText>
      )}
    />
  )
}

const dayStyles = createStyles((colors) => ({
  day: {
    paddingTop: VerticalSize(28),
    paddingBottom: VerticalSize(16),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.appBackgroundColor,
    color: colors.descColor,
    fontWeight: '600',
  },
}))
