import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { RepeatDays } from '../../../ui/pickers/RepeatDays'
import { openSetTime } from '../../scenes/pickers/openSetTime'
import { openWeekPicker } from '../../scenes/pickers/openWeekPicker'
import { createWeeksStr } from '../../scenes/sceneWords'

interface DaysProps {
  days: readonly number[]
  onChange(days: number[]): void
  /** The text while no day is chosen; "No day" by default. */
  empty?: string
}
/** Chooses days of the week, counted from 1 (Sunday) as in scenes and timers. */
export const WeekGroup = ({ days, onChange, empty = I18n.t('SCENE_NO_DAY') }: DaysProps) => (
  <RepeatDays
    {...{ days, onChange }}
    text={createWeeksStr(days) || empty}
    onPress={() => openWeekPicker({ defaultSelect: days, onSubmitWeeks: onChange })}
  />
)
/** Chooses days of the week, counted from 0 (Sunday) as in devices. */
export const DaysGroup = ({ days, onChange, empty }: DaysProps) => (
  <WeekGroup
    days={days.map((day) => day + 1)}
    onChange={(next) => onChange(next.map((day) => day - 1))}
    empty={empty}
  />
)

/** A time span between two times of day. */
export interface Span {
  /** "HH:MM" */
  from: string
  to: string
}
interface SpanProps {
  span: Span
  /** False keeps the wheel open. */
  onChange(span: Span): unknown
  /** The text of the rows, if it is more than the time. */
  texts?: Span
  /** 15: only quarter hours. */
  minuteStep?: number
  disabled?: boolean
}
/** Rows of a `Group` that choose a start and an end, as times of day. */
export const getSpanRows = ({ span: { from, to }, onChange, texts, minuteStep, disabled }: SpanProps) =>
  (['from', 'to'] as const).map((end) => {
    const name = I18n.t(end === 'from' ? 'SCENE_TIME_START' : 'SCENE_TIME_END')
    const value = end === 'from' ? from : to
    const onSubmitTime = (text: string) => onChange({ from, to, [end]: text })
    return (
      <Row
        key={end}
        name={name}
        value={texts?.[end] ?? value}
        disabled={disabled}
        onPress={() => openSetTime({ title: name, value, minuteStep, onSubmitTime })}
      />
    )
  })
export const SpanGroup = (props: SpanProps) => <Group>{getSpanRows(props)}</Group>
