import dayjs, { type Dayjs } from 'dayjs'
import { useState } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { twoDigits } from '../../core/util/digits'
import { now } from '../../core/util/now'
import { writeDay, writeMoment } from '../../core/util/words'
import { Pencil } from '../../ui/icons'
import { openSheet } from '../../ui/lists/openSheet'
import { MainButton } from '../../ui/page/Buttons'
import { Row } from '../../ui/page/Row'
import { WheelPicker } from '../../ui/pickers/WheelPicker'
import { QXText } from '../../ui/text/QXText'
import { spoken } from '../../ui/text/spoken'

const minute = 60_000
const daysAhead = 366

/** Rounds a time up to the next minute. */
export const toMinute = (time: number): number => Math.ceil(time / minute) * minute
const listNumbers = (size: number): string[] => Array.from({ length: size }, (_, place) => twoDigits(place))

/** Orders the three wheels. The time reads from left to right in every language; the day stands where a line begins. */
const arrange = <T,>(day: T, hour: T, minutes: T): T[] => (I18n.isRTL() ? [day, minutes, hour] : [day, hour, minutes])

/** The days to choose from: a year from today on, and the day of the present end if that is later. */
function listDays(end: number): Dayjs[] {
  const today = dayjs(now()).startOf('day')
  const days = Array.from({ length: daysAhead }, (_, place) => today.add(place, 'day'))
  const last = dayjs(end).startOf('day')
  return last.isAfter(days.at(-1)) ? [...days, last] : days
}

/** Wheels for the day, the hour and the minute. A time that has passed becomes the next minute. */
function EndPicker({ start, onSubmit }: { start: number; onSubmit(end: number): void }) {
  const [{ end }, setEnd] = useState(() => ({ end: Math.max(start, toMinute(now())) }))
  const [days] = useState(() => listDays(end))
  const shown = dayjs(end)
  const turn = ([first = 0, second = 0, third = 0]: readonly number[]) => {
    const [day, hour, minutes] = arrange(first, second, third) as [number, number, number]
    const next = days[day]!.hour(hour).minute(minutes)
    // wheels that stand still leave the seconds of an end as they are
    if (!next.isSame(shown, 'minute')) setEnd({ end: Math.max(next.valueOf(), toMinute(now())) })
  }
  return (
    <>
      <WheelPicker
        isNeedSetValue
        proportion={[2, 1, 1]}
        names={arrange(I18n.t('SHARE_DAY'), I18n.t('HOURS'), I18n.t('MINUTES'))}
        list={arrange(days.map(writeDay), listNumbers(24), listNumbers(60))}
        value={arrange(
          days.findIndex((day) => day.isSame(shown, 'day')),
          shown.hour(),
          shown.minute(),
        )}
        onChange={turn}
      />
      <MainButton name={I18n.t('CONFIRM')} onPress={() => onSubmit(Math.max(end, toMinute(now())))} />
    </>
  )
}

interface Props {
  name: string
  end: number
  onChange(end: number): void
}

/** Shows when the sharing of a device or home ends; a press chooses another time. */
export function EndRow({ name, end, onChange }: Props) {
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const choose = () =>
    openSheet({ title: name }, (close) => (
      <EndPicker
        start={end}
        onSubmit={(next) => {
          onChange(next)
          close()
        }}
      />
    ))
  return (
    <Row
      name={name}
      accessibilityLabel={spoken(name, writeMoment(end))}
      arrow={false}
      control={
        <>
          <QXText role="value" digits style={{ flexShrink: 1, textAlign: 'right', color: highLightTextColor }}>
            {writeMoment(end)}
          </QXText>
          <View>
            <Pencil size={HorizontalSize(32)} color={highLightTextColor} />
          </View>
        </>
      }
      onPress={choose}
    />
  )
}
