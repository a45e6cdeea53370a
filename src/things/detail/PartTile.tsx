import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { litTile } from '../../core/look/surfaces'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { QXText } from '../../ui/text/QXText'
import { Ring } from '../../ui/touch/marks'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'

interface Props {
  name: string
  /** The picture of this part alone. */
  picture?: ReactNode
  /** Leave it out if the part doesn't report its state. */
  isOn?: boolean
  /** Shows a key instead of a switch: the part never reports a state, and each press sends a command. */
  isKey?: boolean
  busy?: boolean
  onPress(): void
}

/** One part of a device on its page: a channel, a socket, a zone. The whole tile is its switch. */
export function PartTile({ name, picture, isOn, isKey, busy, onPress }: Props) {
  const styles = tileStyles.use()
  const isLit = isOn || isKey
  return (
    <QXTouchableOpacity
      accessibilityRole={isOn === undefined ? 'button' : 'switch'}
      accessibilityLabel={name}
      aria-checked={isOn}
      aria-busy={busy}
      timeOutInterval={-1}
      style={[styles.tile, isKey && styles.key, isOn && styles.on]}
      onPress={onPress}
    >
      {picture}
      <QXText role="note" numberOfLines={2} style={[styles.name, isLit && styles.litName]}>
        {name}
      </QXText>
      {busy && (
        <View style={styles.ring}>
          <Ring size={HorizontalSize(32)} color={styles.litName.color as string} />
        </View>
      )}
    </QXTouchableOpacity>
  )
}

const tileStyles = createStyles((colors) => ({
  tile: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(20),
    minHeight: HorizontalSize(140),
    padding: HorizontalSize(24),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  key: { backgroundColor: colors.cardLitBackgroundColor },
  on: litTile(colors),
  name: { color: colors.textColor, textAlign: 'center' },
  litName: { color: colors.highLightTextColor },
  ring: { position: 'absolute', top: HorizontalSize(20), end: HorizontalSize(20) },
}))
