import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { DayChips } from '../../../ui/pickers/DayChips'
import { openSetTime } from '../../scenes/pickers/openSetTime'

interface DaysProps {
  /** 0 is Sunday, as devices count. */
  days: readonly number[]
  onChange(days: number[]): void
}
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
interface SpanProps {
  span: Span
  onChange(span: Span): void
}
/** From one time of the day to another: rows of a `Group`, which wants them as a list. */
export const getSpanRows = ({ span: { from, to }, onChange }: SpanProps) =>
  (['from', 'to'] as const).map((end) => {
    const name = I18n.t(end === 'from' ? 'SCENE_TIME_START' : 'SCENE_TIME_END')
    const value = end === 'from' ? from : to
    const choose = () =>
      openSetTime({ title: name, value, onSubmitTime: (text) => onChange({ from, to, [end]: text }) })
    return <Row key={end} name={name} value={value} onPress={choose} />
  })
export const SpanGroup = (props: SpanProps) => <Group>{getSpanRows(props)}</Group>

const spanStyles = createStyles((colors) => ({
  days: { padding: HorizontalSize(30), backgroundColor: colors.itemBackgroundColor },
}))
