/*
 * Draws a wrapping row of pressable texts from pairs of a name and a handler. Each name serves as
 * the visible text, the spoken label and the React key, so two links in one row must not share a
 * name.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** Links below a form, for example to "Forgot password". */
export function Links({ links }: { links: readonly (readonly [name: string, onPress: () => void])[] }) {
  const styles = linkStyles.use()
  return (
    <View style={[styles.row, links.length === 1 && styles.centred]}>
      {links.map(([name, onPress]) => (
        <QXTouchableOpacity key={name} accessibilityLabel={name} onPress={onPress} style={styles.link}>
          <QXText role="body" style={styles.text}>
            {name}
          </QXText>
        </QXTouchableOpacity>
      ))}
    </View>
  )
}

/**
 * `space-between` would push a lone link to the start of the row, so a single link gets `centred`
 * on top of `row`.
 */
const linkStyles = createStyles((colors) => ({
  // long names stand below each other
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: HorizontalSize(24) },
  centred: { justifyContent: 'center' },
  link: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
  text: { color: colors.highLightTextColor, fontWeight: '500' },
}))
