/*
 * Shows a sheet with a grid of icons, in which one tap both reports the choice and closes the
 * sheet. An icon is known by its position in `getIconMap()`, and the same number marks the picked
 * tile and goes to `onPick`.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { getIconMap } from '../../../things/kits/buttonIcons'
import { openSheet } from '../../../ui/lists/openSheet'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  /**
   * A position in `getIconMap()`. Reordering that list would make an index that was saved earlier
   * point to another icon. An index outside the list marks no tile.
   */
  picked: number
  onPick(iconIndex: number): void
}

function IconGrid({ picked, onPick }: Props) {
  const styles = iconStyles.use()
  return (
    <View accessibilityRole="radiogroup" style={styles.grid}>
      {getIconMap().map(({ name, icon: Icon }, index) => (
        <QXTouchableOpacity
          key={index}
          accessibilityRole="radio"
          accessibilityLabel={I18n.t(name)}
          aria-checked={index === picked}
          onPress={() => onPick(index)}
          style={[styles.tile, index === picked && styles.picked]}
        >
          <Icon size={HorizontalSize(52)} />
        </QXTouchableOpacity>
      ))}
    </View>
  )
}

/** Opens a sheet to choose the icon of a button that the owner has added to a camera's page. */
export function chooseButtonIcon(title: string, picked: number, onPick: (iconIndex: number) => void): void {
  openSheet({ title }, (close) => (
    <IconGrid
      picked={picked}
      onPick={(iconIndex) => {
        // The caller gets the choice before the sheet closes; tapping the icon that is already
        // picked reports it too.
        onPick(iconIndex)
        close()
      }}
    />
  ))
}

/**
 * Tiles have a transparent border of the same width as the picked one's, so picking changes the
 * colour without shifting the grid.
 */
const iconStyles = createStyles((colors) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(16) },
  tile: {
    width: HorizontalSize(100),
    height: HorizontalSize(100),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: radius.field,
    backgroundColor: colors.itemBackgroundColor,
  },
  picked: { borderColor: colors.highLightTextColor },
}))
