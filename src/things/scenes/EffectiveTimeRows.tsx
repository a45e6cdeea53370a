import { observer } from 'mobx-react-lite'
import { I18n } from '../../core/texts/I18n'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { getSpanRows, type Span, WeekGroup } from '../kits/pickers/SpanRows'
import type { SceneEffectiveDateTime } from './SceneEffectiveDateTime'

// Rows that edit an active time. They change its fields in place: pages hand over a copy.

interface Props {
  /** The days and hours at which a scene is active. */
  window: SceneEffectiveDateTime
  /** The time may run past midnight; its end is then shown as on the next day. */
  crossDay?: boolean
  /** In minutes; 15 for devices that know only quarter hours. */
  minuteStep?: number
  /** Called after each choice; if it returns false, the wheel stays open. */
  accepts?(): boolean
  /** The start and end can't be changed here. */
  isFixed?: boolean
}

/** The choice of the weekdays on which an active time begins. */
export const WindowDays = observer(({ window }: Pick<Props, 'window'>) => (
  <WeekGroup days={window.weeks} onChange={(days) => void (window.weeks = days)} />
))

const readClock = (text: string): [hour: number, minute: number] => {
  const [hour = 0, minute = 0] = text.split(':').map(Number)
  return [hour, minute]
}
/** Rows for the start and end of an active time. */
const getClockRows = ({ window, crossDay, minuteStep, accepts, isFixed }: Props) => {
  const isAllDay = window.type === 'any'
  const onChange = ({ from, to }: Span) => {
    const [startHour, startMin] = readClock(from)
    const [endHour, endMin] = readClock(to)
    Object.assign(window, { startTime: { startHour, startMin }, stopTime: { endHour, endMin } })
    return accepts?.()
  }
  const span = { from: window.getStartTimeStr(), to: window.getEndTimeStr() }
  const texts = isAllDay ? { from: '', to: '' } : { from: span.from, to: window.getEndTimeStr(crossDay) }
  return getSpanRows({ span, onChange, texts, minuteStep, disabled: isFixed || isAllDay })
}
export const ClockRows = observer((props: Props) => <Group>{getClockRows(props)}</Group>)

/** All rows of an active time that doesn't depend on sunrise or sunset: its days, “All day”, start and end. */
export const EffectiveTimeRows = observer(function EffectiveTimeRows(props: Props) {
  const { window } = props
  return (
    <>
      <WindowDays window={window} />
      <Group>
        <Row
          name={I18n.t('SCENE_TIME_ALL_DAY')}
          on={window.type === 'any'}
          onToggle={(isOn) => void (window.type = isOn ? 'any' : 'range')}
        />
        {getClockRows(props)}
      </Group>
    </>
  )
})
