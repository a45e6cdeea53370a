import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { Row } from '../../../ui/page/Row'
import { type Choice, ChoiceBar } from '../../../ui/page/ChoiceBar'
import { breadth } from '../../../ui/text/breadth'
import { QXText } from '../../../ui/text/QXText'

interface Props<V> {
  name: string
  choices: readonly Choice<V>[]
  value: V | undefined
  onPress(value: V): void
}

const mostBeside = 16

/** A row of a `Group` that ends in a few short words, one of them chosen. Longer words stand below the name. */
export function ChoiceRow<V extends string | number>({ name, choices, value, onPress }: Props<V>) {
  const styles = rowStyles.use()
  const bar = <ChoiceBar label={name} choices={choices} value={value} onPress={onPress} />
  const letters = choices.reduce((sum, { text }) => sum + breadth(text), 0)
  if (letters <= mostBeside)
    return (
      <Row
        name={name}
        control={<View style={{ flexShrink: 1, minWidth: choices.length * HorizontalSize(112) }}>{bar}</View>}
      />
    )
  return (
    <View style={styles.row}>
      <QXText role="row">{name}</QXText>
      {bar}
    </View>
  )
}

const rowStyles = createStyles((colors) => ({
  row: {
    gap: VerticalSize(16),
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
}))
