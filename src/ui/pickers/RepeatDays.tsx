import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { Group } from '../page/Group'
import { Row } from '../page/Row'
import { DayChips } from './DayChips'

interface Props {
  /** 1 is Sunday. */
  days: readonly number[]
  onChange(days: number[]): void
  /** The days in words, or what it means if there are none. */
  text: string
  /** Opens a list to choose the days from. */
  onPress?(): void
}

/** Lets the user choose the days of the week on which something repeats. */
export const RepeatDays = ({ days, onChange, text, onPress }: Props) => (
  <Group>
    <View>
      <Row name={I18n.t('SCENE_TIME_REPEAT')} value={text} arrow={false} onPress={onPress} />
      <View style={daysStyles.use().days}>
        <DayChips days={days} onChange={onChange} />
      </View>
    </View>
  </Group>
)

const daysStyles = createStyles(() => ({
  days: { paddingHorizontal: HorizontalSize(30), paddingBottom: VerticalSize(28) },
}))
