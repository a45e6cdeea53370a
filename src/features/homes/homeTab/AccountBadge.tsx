/*
 * Draws an icon and one line of text on a rounded background, and handles no touch itself. The
 * press belongs to whatever wraps it, which is why the same element can serve inside a real button
 * and again as a mere picture on a dark layer.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { UserPlus } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

/** The label of the button that completes an account. The prompt that explains the button shows a copy of it. */
export const AccountBadge = () => {
  const styles = badgeStyles.use()
  return (
    <View style={styles.badge}>
      <UserPlus size={HorizontalSize(32)} color={styles.badgeText.color} />
      <QXText role="value" numberOfLines={1} style={styles.badgeText}>
        {I18n.t('HOME_COMPLETE_ACCOUNT')}
      </QXText>
    </View>
  )
}

/**
 * `minHeight` sets a lower limit only, so taller text stretches the badge. The icon takes its
 * colour from `badgeText` too, so both change together.
 */
const badgeStyles = createStyles((colors) => ({
  badge: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(10),
    paddingHorizontal: HorizontalSize(24),
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  badgeText: { color: colors.highLightTextColor, fontWeight: '600' },
}))
