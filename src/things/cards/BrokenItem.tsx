/*
 * Draws a pressable tile with the picture of an unknown device and a short text, as a card or as a
 * row. Its props hold only the layout and the press handler, so a failed thing can't break it as
 * well.
 */
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { UnknownPicture } from '../templates/pictures'

/** Takes the place of a thing that couldn't be rendered. It doesn't read the thing, as that may be what has failed. */
export function BrokenItem({ asCard, onPress }: { asCard?: boolean; onPress(): void }) {
  const styles = brokenStyles.use()
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('ITEM_UNREADABLE')}
      onPress={onPress}
      style={[styles.tile, asCard ? styles.card : styles.row]}
    >
      <UnknownPicture size={HorizontalSize(88)} online={false} />
      <View style={styles.text}>
        <QXText role="note" numberOfLines={2}>
          {I18n.t('ITEM_UNREADABLE')}
        </QXText>
      </View>
    </QXTouchableOpacity>
  )
}

/**
 * The row puts the text beside the picture; the card puts it below, at the bottom edge, through
 * `space-between`. `flexShrink` lets a long text wrap inside the row instead of running past it.
 */
const brokenStyles = createStyles((colors) => ({
  tile: { borderRadius: radius.card, padding: HorizontalSize(28), backgroundColor: colors.cardOfflineBackgroundColor },
  row: { minHeight: HorizontalSize(152), flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(24) },
  card: { minHeight: HorizontalSize(236), justifyContent: 'space-between' },
  text: { flexShrink: 1 },
}))
