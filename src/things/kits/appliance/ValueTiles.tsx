import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import type { Drawing } from '../../../ui/touch/QXImage'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** A tile that shows a setting and opens its choice. */
export interface ValueTile {
  name: string
  /** Undefined if the page already shows it elsewhere. */
  value?: string | undefined
  icon: Drawing
  busy?: boolean
  /** The value can't be changed now. `onPress` may tell the user why. */
  isResting?: boolean
  onPress(): void
}

function Tile({ name, value, icon: Icon, busy, isResting, onPress }: ValueTile) {
  const styles = tileStyles.use()
  const color = styles.icon.color as string
  return (
    <QXTouchableOpacity
      accessibilityLabel={value ? `${name}, ${value}` : name}
      aria-busy={busy}
      onPress={onPress}
      style={[styles.tile, isResting && styles.resting]}
    >
      {busy ? <Ring size={HorizontalSize(44)} color={color} /> : <Icon size={HorizontalSize(44)} color={color} />}
      <View style={styles.texts}>
        <QXText role={value ? 'small' : 'body'} numberOfLines={2}>
          {name}
        </QXText>
        {!!value && (
          <QXText role="row" digits>
            {value}
          </QXText>
        )}
      </View>
    </QXTouchableOpacity>
  )
}

/** Further settings with their values, side by side; a press opens the choice. */
export const ValueTiles = ({ tiles }: { tiles: readonly ValueTile[] }) => (
  <View style={tileStyles.use().line}>
    {tiles.map((tile) => (
      <Tile key={tile.name} {...tile} />
    ))}
  </View>
)

const tileStyles = createStyles((colors) => ({
  line: { flexDirection: 'row', gap: HorizontalSize(12) },
  tile: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(14),
    minHeight: HorizontalSize(120),
    paddingVertical: HorizontalSize(14),
    paddingHorizontal: HorizontalSize(20),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  resting: pale,
  icon: { color: colors.highLightTextColor },
  texts: { flex: 1 },
}))
