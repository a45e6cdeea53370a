/*
 * Imitates the hardware of a wall panel inside a page: PanelGlass draws the dark frame and the
 * wallpaper, and PanelTile draws what lies on the glass. The two share one style sheet but not
 * state, so the caller arranges the tiles and decides what a press does.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { QXText } from '../../../ui/text/QXText'
import { type Picture, QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { Wallpaper } from '../switchPanel/wallpapers'

interface GlassProps {
  wallpaperId: number
  /** Only as high as its line of pictures. */
  isLow?: boolean
  /**
   * Drawn after the wallpaper and so on top of it. The glass aligns its content to the bottom
   * edge.
   */
  children: ReactNode
}

/** The frame and the screen of a wall panel, with its content. */
export function PanelGlass({ wallpaperId, isLow, children }: GlassProps) {
  const styles = glassStyles.use()
  // The low style comes after glass and replaces only its minimum height, 420 by 180.
  return (
    <View style={styles.frame}>
      <View style={[styles.glass, isLow && styles.low]}>
        <Wallpaper id={wallpaperId} />
        {children}
      </View>
    </View>
  )
}

interface TileProps {
  /**
   * An empty tile doesn't show this text but still uses it as the label for screen readers, so it
   * should say what a press adds.
   */
  name: string
  icon: Picture
  /** An empty place: a press adds something. */
  isEmpty?: boolean
  /**
   * Left out, the tile can't be pressed. This is independent of isEmpty, which changes only the
   * look.
   */
  onPress?(): void
}
/** A device, group, scene or web page on the panel's screen. */
export function PanelTile({ name, icon, isEmpty, onPress }: TileProps) {
  const styles = glassStyles.use()
  // The empty disabledStyle replaces the usual look of a disabled button, so a tile that merely
  // shows something isn't dimmed.
  return (
    <View style={styles.place}>
      <QXTouchableOpacity
        accessibilityLabel={name}
        disabled={!onPress}
        disabledStyle={{}}
        onPress={onPress}
        style={[styles.tile, isEmpty ? styles.empty : styles.full]}
      >
        <QXImage source={icon} style={[styles.icon, isEmpty && styles.plus]} />
        {!isEmpty && (
          <QXText role="small" numberOfLines={2} style={styles.name}>
            {name}
          </QXText>
        )}
      </QXTouchableOpacity>
    </View>
  )
}
/**
 * Tiles have fixed colours because they lie on a wallpaper that doesn't follow the scheme. Only
 * the thin border of the frame does, as it touches the page. A place grows to fill its parent, so
 * the parent sets the width of a tile, as the scene panel does with a third of the line.
 */
const glassStyles = createStyles((colors) => ({
  /** The same in the light and the dark scheme. */
  frame: {
    padding: HorizontalSize(20),
    borderWidth: 1,
    borderColor: colors.separatorColor,
    borderRadius: radius.card,
    backgroundColor: '#0e1113',
  },
  glass: { overflow: 'hidden', borderRadius: radius.field, minHeight: HorizontalSize(420), justifyContent: 'flex-end' },
  low: { minHeight: HorizontalSize(180) },
  place: { flex: 1, padding: HorizontalSize(8) },
  tile: {
    flexGrow: 1,
    minHeight: HorizontalSize(176),
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(10),
    padding: HorizontalSize(12),
    borderRadius: radius.field,
  },
  full: { backgroundColor: '#eceeed' },
  empty: {
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 255, 255, 0.7)',
    backgroundColor: 'rgba(14, 17, 19, 0.3)',
  },
  icon: { width: HorizontalSize(72), height: HorizontalSize(72), tintColor: '#1c2522' },
  plus: { width: HorizontalSize(44), height: HorizontalSize(44), tintColor: '#ffffff' },
  name: { color: '#1c2522', textAlign: 'center' },
}))
