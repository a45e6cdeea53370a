/*
 * Draws one line of a scene card: a picture with one or two texts, and at its end a cross or
 * something else. It keeps no state of its own: what a row can do follows from the callbacks it
 * gets. The press area and the cross lie side by side, not inside each other, so removing a part
 * doesn't also open it.
 */
import type { ReactNode } from 'react'
import { Pressable, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { X } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { type Picture, QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { useReaderActions } from '../../../ui/touch/readerActions'

interface Props {
  icon: Picture
  title: string
  /**
   * An empty text counts as none: it adds neither a second line nor a comma to the spoken label.
   * "Lamp" and "On" are read as "Lamp, On", "Lamp" alone as "Lamp".
   */
  desc?: string
  /** Missing if the part can't be changed. */
  onPress?(): void
  /**
   * Independent of onPress: a part that can't be changed can still have a cross.
   */
  onRemove?(): void
  /** In place of the cross. */
  end?: ReactNode
  /** For a row that can be dragged to another place. */
  move?(): void
  /**
   * Runs at the end of each press, even one shorter than the 250 ms after which move is called.
   */
  moveEnd?(): void
  /**
   * True while the row is being dragged: it gets a shadow and doesn't fade under the finger.
   */
  lifted?: boolean
}

/** A trigger or an action of a scene. A press changes it, the cross removes it. */
export function PartRow({ icon, title, desc, onPress, onRemove, end, move, moveEnd, lifted }: Props) {
  const styles = partStyles.use()
  // Spread first in the Pressable, so the props written after it win if both set the same one.
  const readerActions = useReaderActions()
  return (
    <View style={[styles.row, lifted && styles.lifted]}>
      <Pressable
        {...readerActions}
        accessibilityRole={onPress && 'button'}
        accessibilityLabel={[title, desc].filter(Boolean).join(', ')}
        delayLongPress={250}
        onPress={onPress}
        onLongPress={move}
        onPressOut={moveEnd}
        style={({ pressed }) => [styles.main, pressed && onPress && !lifted && styles.pressed]}
      >
        <QXImage source={icon} style={styles.icon} />
        <View style={styles.texts}>
          <QXText role="row" numberOfLines={2}>
            {title}
          </QXText>
          {!!desc && (
            <QXText role="note" numberOfLines={2}>
              {desc}
            </QXText>
          )}
        </View>
      </Pressable>
      {end && <View style={styles.remove}>{end}</View>}
      {onRemove && (
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('SCENE_REMOVE', { name: title })}
          timeOutInterval={-1}
          onPress={onRemove}
          style={styles.remove}
        >
          <X size={HorizontalSize(34)} color={styles.cross.color} />
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/**
 * The cross and its replacement share one style, so both take a column 48 wide.
 */
const partStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'stretch', backgroundColor: colors.itemBackgroundColor, userSelect: 'none' },
  lifted: { borderRadius: radius.field, transform: [{ scale: 0.98 }], boxShadow: '0 6px 20px rgba(0,0,0,0.18)' },
  main: {
    flex: 1,
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(24),
    paddingVertical: VerticalSize(20),
    paddingStart: HorizontalSize(30),
  },
  pressed: { opacity: 0.5 },
  icon: { width: HorizontalSize(72), height: HorizontalSize(72), tintColor: colors.descColor },
  texts: { flex: 1, gap: VerticalSize(2) },
  remove: { width: 48, alignItems: 'center', justifyContent: 'center' },
  cross: { color: colors.placeholderColor },
}))
