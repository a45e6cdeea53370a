/*
 * Lets the user pick a duration on wheels and passes it to the caller's `onSubmitTime` in
 * milliseconds. `createWheels` turns the default time into row texts and starting rows, and its
 * `read` turns rows back into a time, both from the same `columns`. The screen holds the picked
 * rows in its state and calls `read` when the user saves. A time of zero is refused and leaves the
 * page open.
 */
import { useState } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { Page, useHeader } from '../../../ui/page/Page'
import { Wheels } from '../../../ui/pickers/Wheels'
import { toast } from '../../../ui/toasts/ToastUtil'

const hour = 3_600_000
const minute = 60_000
const second = 1000

type Params = ScreenProps<'InchingSelectTimeScreen'>['route']['params']

/** The wheels for the time. They reach up to an hour, the limit of most devices, or up to a day. */
function createWheels({ defaultTime, secondStep = 0.5, supportHour }: Params) {
  // A default above an hour brings the hour wheel even if the caller didn't ask for it, as the
  // minute wheel alone couldn't show that time.
  const hasHours = supportHour || defaultTime > hour
  // Without hours, the minute wheel has 61 rows so that 60 minutes can be picked. With hours, 25
  // rows reach 24, and minutes stop at 59.
  const columns = [
    ...(hasHours ? [{ size: hour, count: 25, unit: I18n.t('HOUR') }] : []),
    { size: minute, count: hasHours ? 60 : 61, unit: I18n.t('MINUTE') },
    { size: secondStep * second, count: 60 / secondStep, unit: I18n.t('INCHING_SETTING_SECOND') },
  ]
  // Starting rows are rounded down to the step. With half seconds, 90_500 gives minute row 1 and
  // second row 181 % 120 = 61, which reads 30.5.
  return {
    list: columns.map(({ size, count, unit }) =>
      Array.from({ length: count }, (_, row) => `${writeNumber(size < minute ? (row * size) / second : row)} ${unit}`),
    ),
    value: columns.map(({ size, count }) => Math.floor(defaultTime / size) % count),
    read(rows: readonly number[]): number {
      // Rows must be in the order of `columns`. The wheels can add up to more than the limit, so
      // 24 hours and 59 minutes becomes 24 hours.
      const time = rows.reduce((sum, row, column) => sum + row * columns[column]!.size, 0)
      return Math.min(time, hasHours ? 24 * hour : hour)
    },
  }
}

/** Picks the inching time, to half a second, and hands it back in milliseconds. */
export default function InchingSelectTimeScreen({ navigation, route }: ScreenProps<'InchingSelectTimeScreen'>) {
  const { params } = route
  const styles = pageStyles.use()
  // Built once, so that `value` stays the starting point that `isChanged` compares with, however
  // often the page renders.
  const [{ list, value, read }] = useState(() => createWheels(params))
  const [rows, setRows] = useState<readonly number[]>(value)
  const isChanged = rows.some((row, column) => row !== value[column])
  const submit = () => {
    const time = read(rows)
    // With every wheel on row 0 the time is 0. Returning here keeps the page open, and the caller
    // hears nothing.
    if (!time) return toast('INCHING_TOO_SHORT')
    params.onSubmitTime(time, params.id ?? 0)
    navigation.pop()
  }
  useHeader(navigation, params.title, I18n.t('SAVE'), submit, isChanged)
  return (
    <Page>
      <Wheels
        list={list}
        value={value}
        onChange={(column, row) => setRows((known) => known.map((old, place) => (place === column ? row : old)))}
        style={styles.wheels}
      />
    </Page>
  )
}

const pageStyles = createStyles((colors) => ({
  wheels: {
    paddingHorizontal: HorizontalSize(28),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
}))
