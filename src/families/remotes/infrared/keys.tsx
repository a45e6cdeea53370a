import { type ReactNode, useState } from 'react'
import { View, type ViewStyle } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import { QXText } from '../../../ui/text/QXText'
import { type Drawing, QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from '../../../ui/touch/QXTouchableOpacity'
import { getKeyColors } from '../shared/keyColors'

/** Where a key is: by itself, in the pad of arrows, in its middle, in a stepper, or in the list of all others. */
type Shape = 'round' | 'arrow' | 'centre' | 'step' | 'wide'

/** Whether a key is held, and the handlers that find out. */
function useHeld() {
  const [isHeld, setHeld] = useState(false)
  return { isHeld, onPressIn: () => setHeld(true), onPressOut: () => setHeld(false) }
}
/** Options of a touchable with which quick presses all count, as on any remote. */
const atOnce = { activeOpacity: 1, timeOutInterval: -1 }

interface TouchProps extends Omit<QXTouchableOpacityProps, 'style'> {
  style?: ViewStyle
}
/** A key that lights up while it is touched. */
export function InfraredAcTouchable({ style, ...props }: TouchProps) {
  const styles = keyStyles.use()
  const { isHeld, ...hold } = useHeld()
  return <QXTouchableOpacity {...atOnce} {...props} {...hold} style={[style, isHeld && styles.held]} />
}

interface KeyProps extends TouchProps {
  /** Its name for screen readers. */
  name: string
  image?: Drawing
  text?: string
  caption?: string
  shape?: Shape
}

/** Text styles: the keys in the list have words, all others one sign. */
const words = { role: 'value', numberOfLines: 2 } as const
const sign = { role: 'heading', numberOfLines: 1 } as const

/** A key of a drawn remote, with a picture or a text. */
export function InfraredKeyButton(props: KeyProps) {
  const { name, image, text, caption, shape = 'round', style, ...touch } = props
  const styles = keyStyles.use()
  const { isHeld, ...hold } = useHeld()
  return (
    <QXTouchableOpacity
      {...atOnce}
      {...touch}
      {...hold}
      accessibilityLabel={name}
      style={[styles.cell, touch.disabled && styles.pale]}
      disabledStyle={styles.noVeil}
    >
      <View style={[styles.key, styles[shape], style, isHeld && styles.held]}>
        {image && <QXImage source={image} style={styles.icon} />}
        {!!text && (
          <QXText {...(shape === 'wide' ? words : sign)} style={styles.text}>
            {text}
          </QXText>
        )}
      </View>
      {!!caption && (
        <QXText role="small" numberOfLines={1}>
          {caption}
        </QXText>
      )}
    </QXTouchableOpacity>
  )
}

interface ColumnProps<T> {
  data?: readonly T[]
  renderItem?(entry: { item: T; index: number }): ReactNode
  numColumns?: number
  style?: object
}
/** A list in several columns, whose entries are read from side to side. */
export function ColumnList<T>({ data, renderItem, numColumns = 1, style }: ColumnProps<T>) {
  const styles = keyStyles.use()
  if (!Array.isArray(data) || !data.length || !renderItem) return null
  const count = Math.max(1, numColumns)
  return (
    <View style={[styles.columns, style]}>
      {Array.from({ length: count }, (_, column) => (
        <View key={column} style={styles.column}>
          {(data as readonly T[]).map((item, index) => index % count === column && renderItem({ item, index }))}
        </View>
      ))}
    </View>
  )
}

export const keyStyles = createStyles((colors) => {
  const { key, mark, held } = getKeyColors(colors)
  const size = HorizontalSize(124)
  const inPad = HorizontalSize(108)
  return {
    cell: { alignItems: 'center', gap: HorizontalSize(10) },
    pale,
    /** Replaces the veil of disabled keys, which would be seen as a square in the pad of arrows. */
    noVeil: { position: 'absolute' },
    key: { alignItems: 'center', justifyContent: 'center', backgroundColor: key },
    held,
    round: { width: size, height: size, borderRadius: radius.round },
    arrow: { width: inPad, height: inPad, borderRadius: radius.round, backgroundColor: 'transparent' },
    centre: { width: inPad, height: inPad, borderRadius: radius.round, backgroundColor: colors.itemBackgroundColor },
    step: { width: size, height: size, borderRadius: radius.round, backgroundColor: 'transparent' },
    wide: { alignSelf: 'stretch', minHeight: 48, paddingHorizontal: HorizontalSize(8), borderRadius: radius.field },
    icon: { width: HorizontalSize(48), height: HorizontalSize(48), tintColor: mark },
    text: { color: mark, textAlign: 'center' },
    columns: { flexDirection: 'row', gap: HorizontalSize(24) },
    column: { flex: 1, gap: HorizontalSize(24) },
  }
})
