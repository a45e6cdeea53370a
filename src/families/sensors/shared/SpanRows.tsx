/*
 * Offers two groups of form rows, one for weekdays and one for a start and an end time. Neither
 * keeps state: they show what they are given and hand a new value to `onChange`, so the caller has
 * to store it and pass it back.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { openSetTime } from '../../../things/scenes/pickers/openSetTime'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { DayChips } from '../../../ui/pickers/DayChips'

interface DaysProps {
  /** 0 is Sunday, as sensors count. */
  days: readonly number[]
  onChange(days: number[]): void
}
/**
 * `DayChips` gets days that count from 1, while the caller counts from 0. Sunday goes in as 1 and
 * comes back as 0; both shifts have to change together.
 */
export const DaysGroup = ({ days, onChange }: DaysProps) => (
  <Group title={I18n.t('SCENE_TIME_REPEAT')}>
    <View style={spanStyles.use().days}>
      <DayChips days={days.map((day) => day + 1)} onChange={(next) => onChange(next.map((day) => day - 1))} />
    </View>
  </Group>
)

export interface Span {
  /** "HH:MM" */
  from: string
  to: string
}
/** From one time of the day to another. */
export const SpanGroup = ({ span, onChange }: { span: Span; onChange(span: Span): void }) => (
  <Group>
    {(['from', 'to'] as const).map((end) => {
      const name = I18n.t(end === 'from' ? 'SCENE_TIME_START' : 'SCENE_TIME_END')
      const choose = () =>
        openSetTime({
          title: name,
          value: span[end],
          // Replaces the chosen end and keeps the other: 23:00 as the start of 22:00 to 07:00
          // gives 23:00 to 07:00. Nothing here compares the ends, so equal times reach the caller.
          onSubmitTime: (text) => onChange({ ...span, [end]: text }),
        })
      return <Row key={end} name={name} value={span[end]} onPress={choose} />
    })}
  </Group>
)

const spanStyles = createStyles((colors) => ({
  days: { padding: HorizontalSize(30), backgroundColor: colors.itemBackgroundColor },
}))
