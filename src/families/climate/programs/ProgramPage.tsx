import { writeClock } from '../../../core/util/words'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Trash2 } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { type DayId, getDays, getToday } from './days'
import { DaySelector } from './DaySelector'
import { formatTarget, openPointPicker, type Point } from './openPointPicker'

export const mostPoints = 8

/** What differs from one thermostat to the next. */
export interface Program {
  /** In order of time; nothing for a day that the device hasn't told. */
  getPoints(day: DayId): readonly Point[] | undefined
  /** Puts a point into a day: in place of an old one, or as a new one. A day has one for each time. True when it is there. */
  put(day: DayId, next: Point, old?: Point): Promise<boolean> | boolean
  /** The device shows its temperatures so. */
  isFahrenheit?(): boolean
  /** Points can be added; a device may keep their number. */
  mayAdd?: boolean
  remove?(day: DayId, point: Point): unknown
  /** Called when a day is looked at, and to ask once more for one that isn't known. */
  onShow?(day: DayId): void
}

export const formatTime = ({ hour, minute }: Point): string => writeClock(hour, minute)
const firstPoint: Point = { hour: 10, minute: 30, target: 190 }

interface PointRowProps {
  point: Point
  isFahrenheit?: boolean | undefined
  edit(): void
  remove?(): void
}
const PointRow = ({ point, isFahrenheit, edit, remove }: PointRowProps) => {
  const styles = programStyles.use()
  const time = formatTime(point)
  return (
    <Row
      name={time}
      value={formatTarget(point.target, isFahrenheit)}
      onPress={edit}
      arrow={!remove}
      control={
        remove && (
          <QXTouchableOpacity
            accessibilityLabel={`${I18n.t('DELETE')}, ${time}`}
            timeOutInterval={400}
            hitSlop={12}
            onPress={remove}
          >
            <Trash2 size={HorizontalSize(36)} color={styles.icon.color as string} />
          </QXTouchableOpacity>
        )
      }
    />
  )
}

/** The warmth of a week, day by day. */
export const ProgramPage = observer(function ProgramPage({ program }: { program: Program }) {
  const styles = programStyles.use()
  const [today] = useState(getToday)
  const [day, setDay] = useState<DayId>(today)
  const points = program.getPoints(day)
  const days = getDays()
  const isFahrenheit = program.isFahrenheit?.()
  const show = (id: string) => {
    setDay(id as DayId)
    program.onShow?.(id as DayId)
  }
  const edit = (old?: Point) => {
    if (!old && points!.length >= mostPoints) return void ToastUtil.showToast(I18n.t('CAN_ADD_LIMIT'))
    const title = days.find(({ id }) => id === day)!.text
    openPointPicker({
      title,
      point: old ?? firstPoint,
      isFahrenheit,
      isNew: !old,
      submit: (next) => program.put(day, next, old),
    })
  }
  let content: ReactNode
  if (!points)
    content = (
      <EmptyState
        drawing="noTimers"
        title={I18n.t('PROGRAM_UNKNOWN')}
        {...(program.onShow && { buttonText: I18n.t('RETRY'), onPress: () => program.onShow!(day) })}
      />
    )
  else
    content = (
      <Group note={I18n.t('PROGRAM_NOTE')}>
        {points.map((point, index) => (
          <PointRow
            key={`${day} ${index}`}
            {...{ point, isFahrenheit }}
            edit={() => edit(point)}
            remove={program.remove && (() => void program.remove!(day, point))}
          />
        ))}
        {program.mayAdd && <Row name={I18n.t('ADD')} arrow={false} onPress={() => edit()} />}
      </Group>
    )
  return (
    <Page>
      <View style={styles.days}>
        <DaySelector days={days} actDays={days.filter(({ id }) => id === today)} onPressDay={({ id }) => show(id)} />
      </View>
      {content}
    </Page>
  )
})

const programStyles = createStyles((colors) => ({
  days: { padding: HorizontalSize(30), borderRadius: radius.card, backgroundColor: colors.itemBackgroundColor },
  icon: { color: colors.descColor },
}))
