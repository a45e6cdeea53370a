/*
 * Builds the two parts of adding something to a scene: a row that offers it, and a sheet that
 * lists what can be added. The row only reports a press, and the screen that shows it decides
 * which options the sheet gets. A chosen option is passed to chooseType with the screen's
 * navigation.
 */
import type { ScreenNavigation } from '../../../core/module'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { openSheet } from '../../../ui/lists/openSheet'
import { SCENE_ICONS } from '../../../things/scenes/sceneIcons'
import { Plus } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import type { TypeOption } from '../../../ui/screens/screens'
import { chooseType } from '../../../ui/screens/TypeSelectScreen'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { PartRow } from './PartRow'

/** Opens a sheet with the kinds of triggers or actions to add. */
export const openKinds = (title: string, options: readonly TypeOption[], navigation: ScreenNavigation): void =>
  openSheet({ title }, (close) => (
    <Group>
      {options.map((item) => (
        <PartRow
          key={item.title}
          icon={item.icon ?? SCENE_ICONS.UNKNOWN}
          title={item.title}
          desc={item.desc}
          onPress={() => {
            // Closes the sheet before the choice is acted on, so it isn't left lying over whatever
            // chooseType opens.
            close()
            chooseType(item, navigation)
          }}
        />
      ))}
    </Group>
  ))

/** The last row of a card: adds a trigger or an action. */
export function AddRow({ name, onPress }: { name: string; onPress(): void }) {
  // The icon takes its colour from the text style below, so plus and name stay alike in each
  // colour scheme.
  const styles = addStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={name} onPress={onPress} style={styles.row}>
      <Plus size={HorizontalSize(40)} color={styles.text.color} />
      <QXText role="row" style={styles.text}>
        {name}
      </QXText>
    </QXTouchableOpacity>
  )
}

const addStyles = createStyles((colors) => ({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(40),
    paddingHorizontal: HorizontalSize(46),
    backgroundColor: colors.itemBackgroundColor,
  },
  text: { color: colors.highLightTextColor },
}))
