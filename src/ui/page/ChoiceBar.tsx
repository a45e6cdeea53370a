import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { radius } from '../../core/look/type'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

const gap = 3
const edge = { top: gap, bottom: gap }

export interface Choice<V> {
  value: V
  text: string
}
interface Props<V> {
  choices: readonly Choice<V>[]
  value: V | undefined
  /** What the user chooses here, for screen readers. */
  label: string
  onPress(value: V): void
}

/**
 * Lets the user choose one of a few short words. They are side by side, or in two rows where a language needs more
 * room.
 */
export function ChoiceBar<V extends string | number>({ choices, value, label, onPress }: Props<V>) {
  const styles = barStyles.use()
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.bar}>
      {choices.map((choice) => {
        const chosen = choice.value === value
        return (
          <QXTouchableOpacity
            key={choice.value}
            accessibilityRole="radio"
            accessibilityLabel={choice.text === label ? label : `${label}, ${choice.text}`}
            aria-checked={chosen}
            timeOutInterval={-1}
            hitSlop={edge} // presses on the bar's edge count, too
            onPress={() => onPress(choice.value)}
            style={[styles.choice, chosen && styles.chosen]}
          >
            <QXText role="value" numberOfLines={1} style={chosen ? styles.chosenText : styles.text}>
              {choice.text}
            </QXText>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
}

const barStyles = createStyles((colors) => ({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    padding: gap,
    borderRadius: radius.field,
    backgroundColor: colors.buttonUnselectColor,
  },
  choice: {
    flexGrow: 1,
    maxWidth: '100%',
    minHeight: 38,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: radius.field,
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  /** Words in grey would look switched off. */
  text: { color: colors.textColor },
  chosenText: { color: colors.buttonTitleColor },
}))
