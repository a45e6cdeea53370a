import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { litTile, pale } from '../../../core/look/surfaces'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { Clock } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** A tile that sets a mode or switches a function. */
export interface ModeTile {
  name: string
  icon: typeof Clock
  /** Undefined if the device never reports its state: the tile then lights up only while it is pressed. */
  isOn?: boolean
  /** Pressed, but not answered yet. */
  busy?: boolean
  /** The tile can't be used now. Its `onPress` may tell the user why. */
  isResting?: boolean
  /** The tile is a switch, although the others are a choice of one. */
  isSwitch?: boolean
  /** For tiles that open a choice: what is chosen there, for screen readers. */
  opens?: string
  /** Without it, the tile can't be pressed. */
  onPress?: (() => void) | undefined
}
interface Props {
  tiles: readonly ModeTile[]
  /** How many tiles are in a line; by default, up to three. */
  columns?: number
  /** Each tile is a switch; without this, one of them is chosen. */
  several?: boolean
  /** Name of the choice, for screen readers. */
  label?: string
}

function Tile({ name, icon: Icon, busy, isResting, isSwitch, opens, onPress, ...tile }: ModeTile) {
  const styles = tileStyles.use()
  const [isHeld, hold] = useState(false)
  const isKey = tile.isOn === undefined || opens !== undefined
  const isOn = tile.isOn ?? isHeld
  const color = (isOn ? styles.litText : styles.text).color as string
  const size = HorizontalSize(44)
  return (
    <QXTouchableOpacity
      accessibilityRole={isKey ? 'button' : isSwitch ? 'switch' : 'radio'}
      accessibilityLabel={opens ?? name}
      aria-checked={isKey ? undefined : tile.isOn}
      aria-busy={busy}
      aria-disabled={isResting}
      disabled={onPress ? undefined : true} // not false, which would replace `aria-disabled`
      disabledStyle={styles.noVeil}
      timeOutInterval={-1}
      onPressIn={() => hold(true)}
      onPressOut={() => hold(false)}
      onPress={onPress}
      style={[styles.tile, isOn && styles.lit, isResting && styles.resting]}
    >
      {busy ? <Ring size={size} color={color} /> : <Icon size={size} color={color} strokeWidth={isOn ? 2.2 : 1.8} />}
      <QXText role="small" numberOfLines={2} style={[styles.text, isOn && styles.litText]}>
        {name}
      </QXText>
    </QXTouchableOpacity>
  )
}

const gap = 12
/** Three tiles have room side by side, whatever the language. Four are split into two lines of two. */
const countColumns = ({ length }: readonly ModeTile[]): number => (length === 4 ? 2 : Math.min(length, 3))

/** The modes of a device as tiles of equal size. */
export function ModeTiles({ tiles, several, label, columns = countColumns(tiles) }: Props) {
  const styles = tileStyles.use()
  const width = `${100 / columns}%` as const
  return (
    <View accessibilityRole={several ? undefined : 'radiogroup'} accessibilityLabel={label} style={styles.grid}>
      {tiles.map((tile) => (
        <View key={tile.name} style={[styles.place, { width }]}>
          <Tile isSwitch={several} {...tile} />
        </View>
      ))}
    </View>
  )
}

const tileStyles = createStyles((colors) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -HorizontalSize(gap / 2), pointerEvents: 'box-none' },
  /** Tiles of an incomplete line fill its whole width. */
  place: { flexGrow: 1, padding: HorizontalSize(gap / 2), pointerEvents: 'box-none' },
  tile: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(12),
    minHeight: HorizontalSize(136),
    paddingVertical: HorizontalSize(20),
    paddingHorizontal: HorizontalSize(6),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  lit: litTile(colors),
  resting: pale,
  noVeil: { display: 'none' }, // a resting tile is pale already
  text: { color: colors.textColor, textAlign: 'center' },
  litText: { color: colors.highLightTextColor },
}))
