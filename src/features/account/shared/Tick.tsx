/*
 * Draws a checkbox with its text beside it. The box holds no state: it shows `selected` and
 * reports presses, and the parent changes the value.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { QXText } from '../../../ui/text/QXText'
import { TickBox } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  /**
   * Also the spoken label of the box, so it is needed even when `children` replace the visible
   * text.
   */
  name: string
  selected: boolean
  /**
   * Carries no new value, so the parent has to flip `selected` itself.
   */
  onChange(): void
  /** In place of the name, with links of its own. */
  children?: ReactNode
}

/** A checkbox with something to agree to. */
export function Tick({ name, selected, onChange, children }: Props) {
  const styles = tickStyles.use()
  // A press on the plain name toggles the box as well. With `children` only the box does, which
  // leaves presses on the text to the links in it.
  return (
    <View style={styles.row}>
      <QXTouchableOpacity
        accessibilityRole="checkbox"
        accessibilityLabel={name}
        accessibilityState={{ checked: selected }}
        aria-checked={selected}
        timeOutInterval={-1}
        hitSlop={12}
        onPress={onChange}
        style={styles.mark}
      >
        <TickBox size={HorizontalSize(40)} on={selected} />
      </QXTouchableOpacity>
      <View style={styles.text}>
        {children ?? (
          <QXText role="body" onPress={onChange}>
            {name}
          </QXText>
        )}
      </View>
    </View>
  )
}

const tickStyles = createStyles(() => ({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(16) },
  mark: { minHeight: 44, justifyContent: 'center' },
  text: { flex: 1 },
}))
