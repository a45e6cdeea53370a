import dayjs from 'dayjs'
import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { startOfToday } from '../../../core/util/today'
import { writeDay } from '../../../core/util/words'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** Number of days. There are more if the player opens with an older recording. */
const [defaultDays, maxDays] = [30, 366]
/** In points. */
const dayWidth = 60
/** Days that are visible at once. */
const visibleDays = 6
/** The marks of new days are loaded once the scrolling has paused for this long. */
const scrollPause = 500

/** The midnight at the end of a day. */
export const nextDay = (day: number): number => dayjs(day).add(1, 'day').startOf('day').valueOf()
/** The days of the strip, each as its midnight: back to `oldest`, but at least the default number. */
export function getDays(today: number, oldest: number): number[] {
  const back = dayjs(today).diff(oldest, 'day') + 1
  const length = back > maxDays ? defaultDays : Math.max(defaultDays, back) // a camera without the right time may date a recording decades back
  return Array.from({ length }, (_, place) =>
    dayjs(today)
      .subtract(length - 1 - place, 'day')
      .startOf('day')
      .valueOf(),
  )
}

const hour = 3_600_000
/** Moves the mark of a day to midnight. It can be an hour off after a change of the clocks. */
export function toMidnight(mark: number): number {
  const midnight = dayjs(mark + hour)
    .startOf('day')
    .valueOf()
  return Math.abs(mark - midnight) <= hour ? midnight : mark
}

interface Props {
  /** Midnight at the start of the chosen day. */
  day: number
  onChoose(day: number): void
  /** Finds the days with recordings between two moments. Each day is named by its midnight. */
  getMarks(from: number, to: number): Promise<number[]>
}

/** The last days side by side, today at the end, a dot under those with recordings. */
export function DayStrip({ day, onChoose, getMarks }: Props) {
  const styles = stripStyles.use()
  const today = startOfToday()
  const [opened] = useState(day) // the number of days doesn't change with the choice
  const days = useMemo(() => getDays(today, opened), [today, opened])
  const [marked, setMarked] = useState<ReadonlySet<number>>(new Set())
  const strip = useRef<ScrollView>(null)
  const width = useRef(visibleDays * dayWidth)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  const loadMarks = useCallback(
    (from: number, to: number) =>
      void getMarks(from, nextDay(to)).then(
        (more) => setMarked((known) => new Set([...known, ...more.map(toMidnight)])),
        () => undefined, // loads again with the next scrolling
      ),
    [getMarks],
  )
  const place = Math.max(0, days.indexOf(day))
  const scrollToDay = () =>
    strip.current?.scrollTo({ x: Math.max(0, place * dayWidth - (width.current - dayWidth) / 2), animated: false })
  useLayoutEffect(scrollToDay, [place])
  useEffect(() => {
    loadMarks(
      dayjs(day)
        .subtract(visibleDays - 1, 'day')
        .startOf('day')
        .valueOf(),
      day,
    )
    return () => clearTimeout(timer.current)
    // oxlint-disable-next-line react/exhaustive-deps -- the other days load when the user scrolls to them
  }, [loadMarks])

  const loadVisibleMarks = (offset: number) => {
    clearTimeout(timer.current)
    const first = Math.ceil(offset / dayWidth)
    const last = Math.floor((offset + width.current) / dayWidth) - 1
    const [from, to] = [days[Math.max(0, first)], days[Math.min(days.length - 1, last)]]
    if (from !== undefined && to !== undefined) timer.current = setTimeout(() => loadMarks(from, to), scrollPause)
  }
  return (
    <LtrView>
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => loadVisibleMarks(nativeEvent.contentOffset.x)}
        onLayout={({ nativeEvent }) => {
          width.current = nativeEvent.layout.width
          scrollToDay()
        }}
        style={styles.strip}
        contentContainerStyle={styles.content}
      >
        {days.map((one) => {
          const isChosen = one === day
          return (
            <QXTouchableOpacity
              key={one}
              accessibilityRole="radio"
              accessibilityLabel={spoken(writeDay(one), marked.has(one) && I18n.t('CAMERA_DAY_HAS_EVENTS'))}
              aria-checked={isChosen}
              timeOutInterval={-1}
              onPress={() => onChoose(one)}
              style={[styles.day, isChosen && styles.chosen]}
            >
              <QXText role="small" numberOfLines={1} style={[styles.name, isChosen && styles.chosenText]}>
                {TimeUtil.getWeekName(dayjs(one).day())}
              </QXText>
              <QXText role="value" digits style={isChosen ? styles.chosenText : styles.date}>
                {dayjs(one).date()}
              </QXText>
              <View style={[styles.dot, marked.has(one) && styles.marked, isChosen && marked.has(one) && styles.lit]} />
            </QXTouchableOpacity>
          )
        })}
      </ScrollView>
    </LtrView>
  )
}

const stripStyles = createStyles((colors) => ({
  strip: { flexGrow: 0 },
  content: { paddingHorizontal: HorizontalSize(28) },
  day: {
    width: dayWidth,
    minHeight: 60,
    alignItems: 'center',
    justifyContent: 'center',
    gap: VerticalSize(4),
    paddingVertical: VerticalSize(10),
    borderRadius: radius.card,
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  chosenText: { color: colors.buttonTitleColor },
  name: { color: colors.descColor },
  date: { color: colors.textColor },
  dot: { width: HorizontalSize(10), height: HorizontalSize(10), borderRadius: radius.round },
  marked: { backgroundColor: colors.highLightTextColor },
  lit: { backgroundColor: colors.buttonTitleColor },
}))
