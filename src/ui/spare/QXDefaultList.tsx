/*
 * Shows colours as round swatches, followed by a button to add one or to delete the selected one.
 * The caller owns both the colours and the selection: a press only reports an index, and the
 * swatch is marked once `data` comes back with `select` set. Whether a colour is selected decides
 * which button may appear, and the length of the list decides whether it does.
 */
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Minus, Plus } from '../icons'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { type Rgb, rgbToHex } from '../colour/colour'

interface Props {
  /**
   * The order matters, because a colour is known to the callbacks and to screen readers by its
   * place.
   */
  data: readonly (Rgb & { select?: boolean })[]
  onPressColor(index: number): void
  onPressAdd(): void
  /** Called for the delete button of the selected colour. */
  onPressDelete(): void
  MAX_LENGTH: number
  MIN_LENGTH: number
  hideAddButton?: boolean
}

/** The user's own colours. A selected one can be removed; while none is selected, another can be added. */
export function QXDefaultList({ data, onPressColor, onPressAdd, onPressDelete, ...props }: Props) {
  const styles = listStyles.use()
  // Gives -1 when none is selected. If several are, the first one gives the number in the label of
  // the delete button.
  const selected = data.findIndex(({ select }) => select)
  const isSelected = selected >= 0
  // With a `MAX_LENGTH` of 3, the button is there for two colours and gone for three.
  const canAdd = !isSelected && !props.hideAddButton && data.length < props.MAX_LENGTH
  // Keeps the list from falling below `MIN_LENGTH`. It needs a selection while `canAdd` needs
  // none, so the two buttons never show together.
  const canDelete = isSelected && data.length > props.MIN_LENGTH
  // Builds both buttons in the size of a swatch, so that they line up with the colours.
  const button = (Icon: typeof Plus, label: string, onPress: () => void) => (
    <QXTouchableOpacity accessibilityLabel={label} style={[styles.swatch, styles.button]} onPress={onPress}>
      <Icon size={HorizontalSize(36)} color={styles.icon.color} />
    </QXTouchableOpacity>
  )
  return (
    <View style={styles.list}>
      {data.map(({ r, g, b, select }, index) => (
        <QXTouchableOpacity
          key={index}
          accessibilityRole="radio"
          accessibilityLabel={I18n.t('COLOUR_NUMBER', { number: index + 1 })}
          aria-checked={Boolean(select)}
          timeOutInterval={-1}
          style={[styles.swatch, select && styles.selected]}
          onPress={() => onPressColor(index)}
        >
          <View style={[styles.color, { backgroundColor: rgbToHex(r, g, b) }]} />
        </QXTouchableOpacity>
      ))}
      {canAdd && button(Plus, I18n.t('COLOUR_ADD'), onPressAdd)}
      {canDelete && button(Minus, I18n.t('COLOUR_REMOVE', { number: selected + 1 }), onPressDelete)}
    </View>
  )
}

/**
 * Each swatch has a transparent border from the start, so selecting one only colours the border
 * and doesn't move its neighbours.
 */
const listStyles = createStyles((colors) => ({
  list: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
  swatch: {
    width: HorizontalSize(88),
    height: HorizontalSize(88),
    padding: HorizontalSize(6),
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: radius.round,
  },
  selected: { borderColor: colors.textColor },
  color: { flex: 1, borderWidth: 1, borderColor: colors.borderColor, borderRadius: radius.round },
  button: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.inputColor },
  icon: { color: colors.textColor },
}))
