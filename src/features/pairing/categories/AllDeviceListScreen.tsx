/*
 * Draws a grid of tiles, one for each category that `getCategories` returns, in the order of that
 * list. A tap hands the category to `openCategory`, which decides whether a page with steps comes
 * first, so this page knows nothing of the routes.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getCategories, openCategory } from './categories'

export default function AllDeviceListScreen({ navigation }: ScreenProps<'AllDeviceListScreen'>) {
  // `gridStyles` stands further down as a `const`. That works because it is read only when the
  // component renders, after the whole module has run.
  const styles = gridStyles.use()
  return (
    <Page navigation={navigation} title={I18n.t('ALL_DEVICE')}>
      <View style={styles.grid}>
        {getCategories().map((category) => {
          // Serves as both the spoken label and the visible text, so the two can't drift apart.
          const name = I18n.t(category.name)
          return (
            <QXTouchableOpacity
              key={category.itemType}
              accessibilityLabel={name}
              onPress={() => openCategory(navigation, category)}
              style={styles.tile}
            >
              <category.picture size={HorizontalSize(104)} on />
              <QXText role="note" numberOfLines={4} style={styles.name}>
                {name}
              </QXText>
            </QXTouchableOpacity>
          )
        })}
      </View>
    </Page>
  )
}

/**
 * Belongs to the same 750-wide measure as the tile's width: (750 - 56 - 40) / 3 = 218 for each
 * tile. The grid and the width must share this number, as a wider gap in the grid alone would push
 * the third tile onto the next row. The 0.5 taken off after scaling leaves a little slack for
 * rounding.
 */
const gap = 20
const gridStyles = createStyles((colors) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(gap) },
  tile: {
    // three in a row, between the margins of the page
    width: HorizontalSize((750 - 2 * 28 - 2 * gap) / 3) - 0.5,
    alignItems: 'center',
    gap: VerticalSize(16),
    paddingVertical: VerticalSize(30),
    paddingHorizontal: HorizontalSize(12),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  name: { minHeight: VerticalSize(68), textAlign: 'center', color: colors.textColor },
}))
