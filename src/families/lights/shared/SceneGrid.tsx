import { StyleSheet, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Pencil } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ColumnGridComponent } from './ColumnGridComponent'
import type { SceneLook } from './lightScenes'
import { sceneIcons } from './sceneIcons'
import { ScenePicture } from './ScenePicture'
import { useAsked } from '../../../things/command/useAsked'

/** A scene as a tile shows it. */
export interface SceneItem<K> extends SceneLook {
  key: K
  name: string
}

interface TileProps {
  scene: SceneItem<unknown>
  /** The running or chosen scene: framed and animated. */
  isOn: boolean
  onPress(): void
  /** Shows a pencil that opens the scene's editor. */
  onEdit?(): void
}

const width = 138
const height = 124

export function SceneTile({ scene, isOn, onPress, onEdit }: TileProps) {
  const styles = tileStyles.use()
  const { key: _, name, icon, ...look } = scene
  const Icon = icon && sceneIcons[icon]
  return (
    <View style={styles.cell}>
      <QXTouchableOpacity
        accessibilityRole="radio"
        accessibilityLabel={name}
        aria-checked={isOn}
        timeOutInterval={-1}
        style={styles.tile}
        onPress={onPress}
      >
        <View style={[styles.frame, isOn && styles.chosen]}>
          <ScenePicture
            {...look}
            width={HorizontalSize(width)}
            height={HorizontalSize(height)}
            radius={radius.field}
            isRunning={isOn}
          />
          {Icon && (
            <View style={styles.icon}>
              <View style={styles.disc}>
                <Icon size={HorizontalSize(40)} color={styles.ink.color} strokeWidth={1.8} />
              </View>
            </View>
          )}
        </View>
        <QXText role="small" numberOfLines={3} style={[styles.name, isOn && styles.chosenName]}>
          {name}
        </QXText>
      </QXTouchableOpacity>
      {onEdit && (
        <QXTouchableOpacity
          accessibilityLabel={`${name}, ${I18n.t('EDIT')}`}
          style={styles.edit}
          hitSlop={10}
          onPress={onEdit}
        >
          <Pencil size={HorizontalSize(26)} color={styles.pencil.color} />
        </QXTouchableOpacity>
      )}
    </View>
  )
}

interface GridProps<K> {
  scenes: readonly SceneItem<K>[]
  running: K | undefined
  /** Starts a scene. It is marked as running until the returned promise ends; then the light's own state counts. */
  onPress(key: K): unknown
  /** Returns the function that edits this scene, or undefined if it can't be edited. */
  getEdit?(key: K): (() => void) | undefined
}

/** The scenes of a light, four in a row, each drawn from its colours. */
export function SceneGrid<K extends string | number>({ scenes, running, onPress, getEdit }: GridProps<K>) {
  const styles = tileStyles.use()
  const [asked, ask] = useAsked<K>()
  const press = (key: K) => {
    const answer = onPress(key)
    if (answer instanceof Promise) void ask(key, answer)
  }
  return (
    <ColumnGridComponent
      column={4}
      data={scenes}
      style={styles.grid}
      lineStyle={styles.line}
      renderItem={({ item }) => (
        <SceneTile
          scene={item}
          isOn={item.key === (asked ?? running)}
          onPress={() => press(item.key)}
          onEdit={getEdit?.(item.key)}
        />
      )}
    />
  )
}

const tileStyles = createStyles((colors) => ({
  grid: { gap: HorizontalSize(24) },
  /** Aligned at the top, because a name may have two lines. */
  line: { alignItems: 'flex-start' },
  cell: { alignSelf: 'center' },
  tile: { alignItems: 'center', gap: HorizontalSize(10), width: HorizontalSize(168) },
  frame: { padding: 3, borderWidth: 2, borderColor: 'transparent', borderRadius: radius.field + 5 },
  chosen: { borderColor: colors.highLightTextColor },
  icon: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  /** White in both colour schemes, because it lies on the scene's colours. */
  disc: { padding: HorizontalSize(14), borderRadius: radius.round, backgroundColor: 'rgba(255, 255, 255, 0.82)' },
  ink: { color: '#17211E' },
  name: { textAlign: 'center', minHeight: HorizontalSize(66) },
  chosenName: { color: colors.highLightTextColor },
  edit: {
    position: 'absolute',
    top: -HorizontalSize(8),
    end: -HorizontalSize(4),
    width: HorizontalSize(48),
    height: HorizontalSize(48),
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.buttonBackgroundColor,
  },
  pencil: { color: colors.buttonTitleColor },
}))
