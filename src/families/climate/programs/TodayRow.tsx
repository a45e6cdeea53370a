import { I18n } from '../../../core/texts/I18n'
import { keepOrder } from '../../../things/kits/readings/format'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import type { Day } from './dayProgram'
import { formatTarget } from './openPointPicker'
import { formatTime } from './ProgramPage'

/** Writes the times and targets of a day: "06:30 21.0 ℃ · 22:00 17.0 ℃". */
export const describeDay = (day: Day, isFahrenheit?: boolean): string =>
  day.map((time) => keepOrder(`${formatTime(time)} ${formatTarget(time.target, isFahrenheit)}`)).join(' · ')

interface Props {
  /** Missing as long as the device hasn't reported it. */
  day: Day | undefined
  isFahrenheit?: boolean
  /** Opens the week. */
  onPress(): void
}
/** Today's times of the weekly schedule, on a thermostat's page. */
export const TodayRow = ({ day, isFahrenheit, onPress }: Props) => (
  <Group>
    <Row
      name={I18n.t('PROGRAM_TODAY')}
      description={day ? describeDay(day, isFahrenheit) || I18n.t('PROGRAM_EMPTY') : I18n.t('PROGRAM_UNKNOWN')}
      onPress={onPress}
    />
  </Group>
)
