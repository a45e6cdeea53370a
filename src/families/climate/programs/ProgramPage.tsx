import { writeClock } from '../../../core/util/words'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { PlanPage } from '../../../things/timers/PlanPage'
import { Trash2 } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { type DayId, getDays, getToday } from './days'
import { DaySelector } from './DaySelector'
import type { Day, Slot, Time } from './dayProgram'
import { formatTarget, openPointPicker } from './openPointPicker'

/** How many times a day's schedule can have. */
export const maxPoints = 8

/** How the page reads and changes the weekly schedule of a thermostat. */
export interface Program {
  /** Undefined as long as the device hasn't reported the day. */
  getTimes(day: DayId): Day | undefined
  /** Puts a time into a day: in place of an old one, or as a new one. True when it is there. */
  put(day: DayId, next: Slot, old?: Time): Promise<boolean> | boolean
  remove(day: DayId, time: Time): unknown
  /** Whether the device shows Fahrenheit. */
  isFahrenheit?(): boolean
  /** False when the device has no free slot left. */
  mayAdd?(day: DayId): boolean
  /** Called when the user opens a day, or presses "Try again" for one that the device hasn't reported. */
  onShow?(day: DayId): void
}

export const formatTime = ({ start }: Slot): string => writeClock(Math.floor(start / 60), start % 60)
/** The note below a schedule, and how to use it if the device works in another mode. */
export function describeUse(isInUse: boolean, note: TextKey = 'PROGRAM_NOTE'): string {
  if (isInUse) return I18n.t(note)
  return `${I18n.t(note)}\n${I18n.t('PROGRAM_UNUSED', { mode: I18n.t('program_mode') })}`
}
const proposedTime: Slot = { start: 10 * 60 + 30, target: 190 }

interface PointRowProps {
  point: Slot
  isFahrenheit?: boolean | undefined
  edit(): void
  remove(): void
}
/** One time of the day with its target; it can be edited and removed. */
const PointRow = ({ point, isFahrenheit, edit, remove }: PointRowProps) => {
  const styles = programStyles.use()
  const time = formatTime(point)
  return (
    <Row
      name={time}
      value={formatTarget(point.target, isFahrenheit)}
      onPress={edit}
      arrow={false}
      aside={
        <QXTouchableOpacity accessibilityLabel={`${I18n.t('DELETE')}, ${time}`} hitSlop={12} onPress={remove}>
          <Trash2 size={HorizontalSize(36)} color={styles.icon.color as string} />
        </QXTouchableOpacity>
      }
    />
  )
}

interface Props {
  program: Program
  thing: Thing
  /** Whether the thermostat follows the schedule at present. */
  isInUse: boolean
}
/** The weekly schedule of a thermostat, day by day. */
export const ProgramPage = observer(function ProgramPage({ program, thing, isInUse }: Props) {
  const styles = programStyles.use()
  const [today] = useState(getToday)
  const [day, setDay] = useState<DayId>(today)
  const times = program.getTimes(day)
  const days = getDays()
  const isFahrenheit = program.isFahrenheit?.()
  const showDay = (id: string) => {
    setDay(id as DayId)
    program.onShow?.(id as DayId)
  }
  const editTime = (old?: Time) => {
    if (!old && times!.length >= maxPoints) return void toast('CAN_ADD_LIMIT')
    const title = days.find(({ id }) => id === day)!.text
    openPointPicker({
      title,
      point: old ?? proposedTime,
      isFahrenheit,
      isNew: !old,
      submit: (next) => program.put(day, next, old),
    })
  }
  const mayAdd = program.mayAdd?.(day) ?? true
  let content: ReactNode
  // a day with neither a time nor room for one counts as not reported
  if (!times || !(times.length || mayAdd))
    content = (
      <EmptyState
        drawing="noTimers"
        title={I18n.t('PROGRAM_UNKNOWN')}
        {...(program.onShow && { buttonText: I18n.t('RETRY'), onPress: () => program.onShow!(day) })}
      />
    )
  else
    content = (
      <Group note={describeUse(isInUse)}>
        {times.map((time) => (
          <PointRow
            key={`${day} ${time.id}`}
            point={time}
            isFahrenheit={isFahrenheit}
            edit={() => editTime(time)}
            remove={() => void program.remove(day, time)}
          />
        ))}
        {mayAdd && <Row name={I18n.t('ADD')} arrow={false} onPress={() => editTime()} />}
      </Group>
    )
  const dayChoice = (
    <View style={styles.days}>
      <DaySelector days={days} actDays={days.filter(({ id }) => id === today)} onPressDay={({ id }) => showDay(id)} />
    </View>
  )
  return (
    <PlanPage thing={thing} top={dayChoice}>
      {content}
    </PlanPage>
  )
})

const programStyles = createStyles((colors) => ({
  days: { padding: HorizontalSize(30), borderRadius: radius.card, backgroundColor: colors.itemBackgroundColor },
  icon: { color: colors.descColor },
}))
