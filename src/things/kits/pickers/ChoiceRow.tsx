import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { type Choice, ChoiceBar } from '../../../ui/page/ChoiceBar'
import { QXText } from '../../../ui/text/QXText'

interface Props<V> {
  name: string
  choices: readonly Choice<V>[]
  value: V | undefined
  onPress(value: V): void
}

/** A row of a `Group` that ends in a few short words, one of them chosen. If they don't fit beside the name they stand below it. */
export function ChoiceRow<V extends string | number>({ name, choices, value, onPress }: Props<V>) {
  const styles = rowStyles.use()
  return (
    <View style={styles.row}>
      <QXText role="row" style={styles.name}>
        {name}
      </QXText>
      <View style={[styles.bar, { minWidth: choices.length * HorizontalSize(112) }]}>
        <ChoiceBar label={name} choices={choices} value={value} onPress={onPress} />
      </View>
    </View>
  )
}

const rowStyles = createStyles((colors) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: HorizontalSize(20),
    rowGap: VerticalSize(16),
    minHeight: 52,
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  /** Takes all room that is left beside the bar; on a line of its own the bar takes all of it. */
  name: { flexGrow: 1000 },
  bar: { flexGrow: 1, flexShrink: 1 },
}))
