import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { Row } from '../../../ui/page/Row'
import { type Choice, ChoiceBar } from '../../../ui/page/ChoiceBar'

interface Props<V> {
  name: string
  choices: readonly Choice<V>[]
  value: V | undefined
  onPress(value: V): void
}

/** A row of a `Group` that ends in a few short words, one of them chosen. */
export const ChoiceRow = <V extends string | number>({ name, choices, value, onPress }: Props<V>) => (
  <Row
    name={name}
    control={
      <View style={{ minWidth: choices.length * HorizontalSize(112) }}>
        <ChoiceBar label={name} choices={choices} value={value} onPress={onPress} />
      </View>
    }
  />
)
