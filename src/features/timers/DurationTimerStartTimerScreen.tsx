/*
 * Offers a day, an hour and a minute on three wheels and hands the chosen moment to one of two
 * callbacks from the route. The wheels report row numbers, which `rows` keeps in the order day,
 * hour, minute. `getChosen` turns them back into a moment for checking, saving and comparing.
 */
import dayjs, { type Dayjs } from 'dayjs'
import { useRef, useState } from 'react'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { twoDigits } from '../../core/util/digits'
import { now } from '../../core/util/now'
import { writeDay } from '../../core/util/words'
import { Group } from '../../ui/page/Group'
import { Page } from '../../ui/page/Page'
import { Wheels } from '../../ui/pickers/Wheels'
import { toast } from '../../ui/toasts/ToastUtil'

const daysAhead = 60
const daysBack = 30
const hours = Array.from({ length: 24 }, (_, hour) => twoDigits(hour))
const minutes = Array.from({ length: 60 }, (_, minute) => twoDigits(minute))

/** The days to choose from: from today on, or back from today for something that has happened. Includes the chosen day. */
function getDays(chosen: Dayjs, isBack: boolean): Dayjs[] {
  const today = dayjs(now()).startOf('day')
  const count = isBack ? daysBack : daysAhead
  // Forward, the offsets run from 0 to 59 days. Backward, they run from 1 - 30 = -29 up to 0, so
  // today is the last row.
  const days = Array.from({ length: count }, (_, index) => today.add(isBack ? index + 1 - count : index, 'day'))
  const day = chosen.startOf('day')
  if (days.some((one) => one.isSame(day))) return days
  // A day outside the range goes to the end where it keeps the list ascending, so the rows may
  // skip days there.
  return day.isBefore(today) ? [day, ...days] : [...days, day]
}

/** Lets the user choose when a repeating timer starts or, for a support request, when the problem occurred. */
export default function DurationTimerStartTimerScreen({
  navigation,
  route,
}: ScreenProps<'DurationTimerStartTimerScreen'>) {
  const { title = I18n.t('START_TIME'), date, checkPastTime, isBreakDownTime = false } = route.params
  const { _startTimeCallback, submitSelectedBreakDownTime } = route.params
  const [first] = useState(() => dayjs(date))
  // Built once, so that the row numbers keep pointing at the same days when midnight passes while
  // the page is open.
  const [days] = useState(() => getDays(first, isBreakDownTime))
  const rows = useRef([days.findIndex((day) => day.isSame(first, 'day')), first.hour(), first.minute()])
  const columns = I18n.isRTL() ? [0, 2, 1] : [0, 1, 2] // a time reads from the left in every language
  const getChosen = () => {
    const [day, hour, minute] = rows.current as [number, number, number]
    return days[day]!.hour(hour).minute(minute)
  }
  const save = () => {
    const chosen = getChosen()
    // Compared with the start of the current minute, as the wheels have no seconds: at 10:15:40, a
    // choice of 10:15 doesn't count as past.
    const isPast = chosen.isBefore(dayjs(now()).startOf('minute'))
    if (checkPastTime && isPast) return void toast('TIMER_START_PASSED')
    if (isBreakDownTime && chosen.isAfter(now())) return void toast('TIMER_TIME_AHEAD')
    if (isBreakDownTime) submitSelectedBreakDownTime?.(chosen.valueOf())
    else _startTimeCallback?.(chosen.toDate())
    return true
  }
  const [isChanged, setChanged] = useState(false)
  const draft = { isChanged, canSave: isBreakDownTime, save } // for a report the proposed moment will do
  return (
    <Page navigation={navigation} title={title} draft={draft}>
      <Group>
        <Wheels
          accessibilityLabel={title}
          list={columns.map((column) => [days.map(writeDay), hours, minutes][column]!)}
          value={columns.map((column) => rows.current[column]!)}
          proportion={[2, 1, 1]}
          isRound={[false, true, true]}
          onChange={(place, row) => {
            // `place` counts the wheels as shown. From right to left the second wheel holds the
            // minutes, so row 30 at place 1 goes to `rows.current[2]`.
            rows.current[columns[place]!] = row
            setChanged(!getChosen().isSame(first, 'minute'))
          }}
        />
      </Group>
    </Page>
  )
}
