import dayjs, { type Dayjs } from 'dayjs'
import { useLayoutEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { TimeUtil } from '../../core/util/TimeUtil'
import { QXHeader } from '../../ui/headers/QXHeader'
import { Wheels } from '../../ui/pickers/Wheels'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { Card } from './parts'

const daysAhead = 60
const daysBack = 30
const two = (_: unknown, value: number) => String(value).padStart(2, '0')
const hours = Array.from({ length: 24 }, two)
const minutes = Array.from({ length: 60 }, two)

/** Today and what follows or, for something that has happened, what came before; the day chosen so far is among them. */
function getDays(chosen: Dayjs, isBack: boolean): Dayjs[] {
  const today = dayjs().startOf('day')
  const count = isBack ? daysBack : daysAhead
  const days = Array.from({ length: count }, (_, index) => today.add(isBack ? index + 1 - count : index, 'day'))
  const day = chosen.startOf('day')
  if (days.some((one) => one.isSame(day))) return days
  return day.isBefore(today) ? [day, ...days] : [...days, day]
}

function nameDay(day: Dayjs): string {
  const distance = day.diff(dayjs().startOf('day'), 'day')
  if (distance === 0) return I18n.t('TIMER_TODAY')
  if (distance === 1) return I18n.t('TIMER_TOMORROW')
  return `${TimeUtil.getWeekName(day.day())} ${day.format('MM-DD')}`
}

/** Chooses a moment and goes back. */
export default function DurationTimerStartTimerScreen({
  navigation,
  route,
}: ScreenProps<'DurationTimerStartTimerScreen'>) {
  const { title = I18n.t('START_TIME'), date, checkPastTime, isBreakDownTime = false } = route.params
  const { _startTimeCallback, submitSelectedBreakDownTime } = route.params
  const [first] = useState(() => dayjs(date))
  const [days] = useState(() => getDays(first, isBreakDownTime))
  const rows = useRef([days.findIndex((day) => day.isSame(first, 'day')), first.hour(), first.minute()])
  const styles = pageStyles.use()

  useLayoutEffect(() => {
    const save = () => {
      const [day, hour, minute] = rows.current as [number, number, number]
      const chosen = days[day]!.hour(hour).minute(minute)
      const isPast = chosen.isBefore(dayjs().startOf('minute'))
      if (checkPastTime && isPast && !chosen.isSame(first, 'minute'))
        return ToastUtil.showToast(I18n.t('TIMER_START_PASSED'))
      if (isBreakDownTime && chosen.isAfter(dayjs())) return ToastUtil.showToast(I18n.t('TIMER_TIME_AHEAD'))
      if (isBreakDownTime) submitSelectedBreakDownTime?.(chosen.valueOf())
      else _startTimeCallback?.(chosen.toDate())
      navigation.goBack()
    }
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightText({
        centerText: title,
        rightComponentText: I18n.t('Save'),
        onRightComponentPress: save,
      }),
    )
  }, [navigation, title, days, first, checkPastTime, isBreakDownTime, _startTimeCallback, submitSelectedBreakDownTime])

  return (
    <View style={styles.page}>
      <Card>
        <Wheels
          accessibilityLabel={title}
          list={[days.map(nameDay), hours, minutes]}
          value={rows.current}
          proportion={[2, 1, 1]}
          onChange={(column, row) => void (rows.current[column] = row)}
          style={styles.wheels}
        />
      </Card>
    </View>
  )
}

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  wheels: { paddingHorizontal: HorizontalSize(60) },
}))
