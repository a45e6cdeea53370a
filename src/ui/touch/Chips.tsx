/*
 * Renders a title and a wrapping row of buttons from a list that the caller owns. The choice isn't
 * stored here: a press only reports an id, and the marked chips change once the caller passes a
 * new `chosen`. The form of `chosen` also sets the role that screen readers get.
 */
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from './QXTouchableOpacity'

interface Props {
  title: string
  /**
   * The ids are React keys too, so they must be unique within the list.
   */
  items: readonly { id: string; name: string }[]
  /** One id, or a list where several can be chosen. */
  chosen: string | readonly string[] | undefined
  /**
   * Gets the id even if that chip is chosen already; the caller decides whether this clears it.
   */
  onPress(id: string): void
  /** Shown if there are no items. */
  note?: string
}

/** Lets the user choose among short names, which are buttons side by side. */
export function Chips({ title, items, chosen, onPress, note }: Props) {
  const styles = chipStyles.use()
  // An empty list still counts as multiple: `[]` gives check boxes with none ticked, undefined
  // gives radio buttons with none chosen.
  const isMultiple = Array.isArray(chosen)
  return (
    <View>
      <QXText role="note" accessibilityRole="header" style={styles.title}>
        {title}
      </QXText>
      <View style={styles.chips}>
        {items.map(({ id, name }) => {
          const isChosen = isMultiple ? chosen.includes(id) : chosen === id
          // The interval of -1 accepts a quick second press on the same chip, which would
          // otherwise be ignored for 1200 ms.
          return (
            <QXTouchableOpacity
              key={id}
              accessibilityRole={isMultiple ? 'checkbox' : 'radio'}
              aria-checked={isChosen}
              accessibilityLabel={name}
              timeOutInterval={-1}
              onPress={() => onPress(id)}
              style={[styles.chip, isChosen && styles.chosen]}
            >
              <QXText role="value" style={isChosen ? styles.chosenText : styles.text}>
                {name}
              </QXText>
            </QXTouchableOpacity>
          )
        })}
        {!items.length && note && (
          <QXText role="note" style={styles.title}>
            {note}
          </QXText>
        )}
      </View>
    </View>
  )
}

const chipStyles = createStyles((colors) => ({
  title: { marginHorizontal: HorizontalSize(30), fontWeight: '500' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(16), paddingTop: HorizontalSize(20) },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(30),
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  text: { color: colors.textColor },
  chosenText: { color: colors.buttonTitleColor },
}))
