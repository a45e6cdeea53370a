/*
 * Draws the inputs for what identifies a scene to the user: a text field for its name and a grid
 * of pictures. Both only show the values they are given and hand each edit to a callback, so the
 * owner decides which scene is written. SceneName observes the scene and redraws when the owner
 * has changed it. For a tap scene it also has a picture button, which opens the grid in a sheet;
 * the grid needs no more than an index and a callback, so a page can show it directly as well.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { openSheet } from '../../../ui/lists/openSheet'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { getIconArray } from '../../../things/scenes/sceneIcons'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { nameIcon } from '../../../ui/small/nameIcon'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface IconProps {
  /**
   * Position in the array that getIconArray returns. An index outside that array marks no picture
   * as chosen.
   */
  chosen: number
  onChoose(index: number): void
}

/** The pictures of tap scenes, five in a row. */
export function SceneIcons({ chosen, onChoose }: IconProps) {
  const styles = nameStyles.use()
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={I18n.t('SCENE_ICON')} style={styles.icons}>
      {getIconArray().map(({ icon, glyph }, index) => (
        <View key={index} style={styles.cell}>
          <QXTouchableOpacity
            accessibilityRole="radio"
            accessibilityLabel={nameIcon(glyph)}
            aria-checked={index === chosen}
            timeOutInterval={-1}
            onPress={() => onChoose(index)}
            style={[styles.choice, index === chosen && styles.chosen]}
          >
            <QXImage source={icon} style={styles.icon} />
          </QXTouchableOpacity>
        </View>
      ))}
    </View>
  )
}

interface Props {
  scene: SceneEntity
  /**
   * Gets only the field that was edited, so the owner has to merge the values into the scene
   * instead of replacing it.
   */
  onChange(values: Partial<Pick<SceneEntity, 'name' | 'iconIndex'>>): void
  autoFocus?: boolean
}

/** The field for the scene's name, with the picture of a tap scene before it. */
export const SceneName = observer(function SceneName({ scene, onChange, autoFocus }: Props) {
  const styles = nameStyles.use()
  // A scene that has no condition yet gives undefined here, so it shows the name field without a
  // picture.
  const isTap = scene.condition?.type === 'click'
  const chooseIcon = () =>
    openSheet({ title: I18n.t('SCENE_ICON') }, (close) => (
      <SceneIcons
        chosen={scene.iconIndex}
        onChoose={(iconIndex) => {
          // The sheet goes away right after the choice, so the grid in it doesn't have to follow
          // the new index.
          onChange({ iconIndex })
          close()
        }}
      />
    ))
  return (
    <View style={styles.name}>
      {isTap && (
        <QXTouchableOpacity accessibilityLabel={I18n.t('SCENE_ICON')} onPress={chooseIcon} style={styles.button}>
          <QXImage source={scene.getNormalIcon()} style={styles.icon} />
        </QXTouchableOpacity>
      )}
      <QXTextInput
        accessibilityLabel={I18n.t('SCEN_NAME')}
        placeholder={I18n.t('SCEN_NAME')}
        value={scene.name}
        onChangeText={(name) => onChange({ name })}
        autoFocus={autoFocus}
        selectTextOnFocus={autoFocus}
        wrapStyle={styles.field}
      />
    </View>
  )
})

/**
 * Five cells of 20% fill a row, and flexWrap moves the sixth to the next one. Each choice has a
 * transparent border of the same width as the chosen one, so marking a picture changes a colour
 * and moves nothing. The components above may use these styles although they are defined last,
 * because use() runs only when they render.
 */
const nameStyles = createStyles((colors) => ({
  name: { flexDirection: 'row', alignItems: 'center', backgroundColor: colors.itemBackgroundColor },
  button: { minWidth: 44, minHeight: 60, justifyContent: 'center', paddingStart: HorizontalSize(30) },
  field: { flex: 1, minHeight: 60, backgroundColor: 'transparent' },
  icons: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: VerticalSize(12) },
  cell: { width: '20%', alignItems: 'center', paddingVertical: VerticalSize(8) },
  choice: { padding: HorizontalSize(14), borderWidth: 2, borderColor: 'transparent', borderRadius: radius.round },
  chosen: { borderColor: colors.highLightTextColor },
  icon: { width: HorizontalSize(72), height: HorizontalSize(72) },
}))
