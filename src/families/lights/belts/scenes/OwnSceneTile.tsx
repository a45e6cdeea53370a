/*
 * Draws the tiles in the grid of the user's own scenes: one for a scene, and one that adds a new
 * scene. The tiles keep no state; the parent says which scene is running and handles the presses.
 * Both take their styles from `tileStyles`, so they share width, border and corners.
 */
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import { I18n } from '../../../../core/texts/I18n'
import { rgbToHex } from '../../../../ui/colour/colour'
import { Pencil, Plus } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { ScenePicture } from '../../shared/ScenePicture'
import { getOwnLook } from './looks'
import { getOwnKind } from './ownKinds'
import type { OwnScene } from './ownScene'

/**
 * Size of the picture before `HorizontalSize` scales it. The tile's width and the position of the
 * edit button are derived from it, so the three change together.
 */
const [width, height] = [330, 132]

interface Props {
  scene: OwnScene
  isRunning: boolean
  onPress(): void
  /**
   * Without this callback the tile has no pencil.
   */
  onEdit?(): void
}

/** A scene of the user's own: its colours as they move, how they change, and each of them as a dot. */
export function OwnSceneTile({ scene, isRunning, onPress, onEdit }: Props) {
  const styles = tileStyles.use()
  const { text, Icon } = getOwnKind(scene.diyMode)
  // The look's icon is taken out because the rest is spread into `ScenePicture`; the icon on the
  // tile comes from the kind of scene instead.
  const { icon: _, ...look } = getOwnLook(scene)
  // The pencil stands beside the large touch area, not inside it, so that each has its own press
  // handler: one starts the scene, the other edits it.
  return (
    <View style={[styles.tile, isRunning && styles.running]}>
      <QXTouchableOpacity
        accessibilityRole="radio"
        accessibilityLabel={scene.name}
        aria-checked={isRunning}
        timeOutInterval={-1}
        onPress={onPress}
      >
        <ScenePicture
          {...look}
          width={HorizontalSize(width)}
          height={HorizontalSize(height)}
          radius={0}
          isRunning={isRunning}
        />
        <View style={styles.texts}>
          <QXText role="row" numberOfLines={1} style={styles.name}>
            {scene.name}
          </QXText>
          <View style={styles.kind}>
            <Icon size={HorizontalSize(28)} color={styles.mark.color} />
            <QXText role="note">{I18n.t(text)}</QXText>
          </View>
          <View style={styles.dots}>
            {scene.diyRGB?.map(([r, g, b], index) => (
              <View key={index} testID="dot" style={[styles.dot, { backgroundColor: rgbToHex(r, g, b) }]} />
            ))}
          </View>
        </View>
      </QXTouchableOpacity>
      {onEdit && (
        <QXTouchableOpacity
          accessibilityLabel={`${scene.name}, ${I18n.t('EDIT')}`}
          style={styles.edit}
          onPress={onEdit}
        >
          <Pencil size={HorizontalSize(32)} color={styles.mark.color} />
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/**
 * The dashed-off counterpart of a scene tile: the whole tile is one button, and its visible text
 * is also its accessibility label.
 */
export function AddSceneTile({ onPress }: { onPress(): void }) {
  const styles = tileStyles.use()
  const name = I18n.t('ADD_DIY_SCENE')
  return (
    <QXTouchableOpacity accessibilityLabel={name} style={[styles.tile, styles.add]} onPress={onPress}>
      <Plus size={HorizontalSize(56)} color={styles.mark.color} />
      <QXText role="note">{name}</QXText>
    </QXTouchableOpacity>
  )
}

/**
 * The border is there on every tile, but transparent, so a tile that starts running only changes
 * colour and nothing shifts. The name's end margin leaves room for the pencil, which lies over the
 * texts from the picture's lower edge on. The row of dots is at least one dot high, so a scene
 * without colours doesn't make it collapse. `mark` styles no view: the icons read their colour
 * from it.
 */
const tileStyles = createStyles((colors) => ({
  tile: {
    width: HorizontalSize(width + 6),
    overflow: 'hidden',
    borderWidth: 3,
    borderColor: 'transparent',
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  running: { borderColor: colors.highLightTextColor },
  texts: { gap: HorizontalSize(10), padding: HorizontalSize(22) },
  name: { marginEnd: HorizontalSize(56) },
  kind: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(10) },
  dots: { flexDirection: 'row', gap: HorizontalSize(10), minHeight: HorizontalSize(24) },
  dot: {
    width: HorizontalSize(24),
    height: HorizontalSize(24),
    borderRadius: radius.round,
    boxShadow: 'inset 0 0 0 1px rgba(23, 33, 30, 0.14)',
  },
  edit: {
    position: 'absolute',
    top: HorizontalSize(height),
    end: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mark: { color: colors.descColor },
  add: { minHeight: HorizontalSize(290), alignItems: 'center', justifyContent: 'center', gap: HorizontalSize(16) },
}))
