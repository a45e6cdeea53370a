/*
 * Draws a short text pinned to the top corner at the end of its parent, in error colours unless
 * the caller passes others.
 */
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { QXText } from '../../../ui/text/QXText'

interface Props {
  text: string
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** A short state in the corner of a card, such as “Armed”. */
export function CornerBadge({ text, style, textStyle }: Props) {
  const styles = badgeStyles.use()
  // The caller's styles come last in both arrays, so they override the colours below, as
  // FunctionCards does for states that are no fault.
  return (
    <View style={[styles.badge, style]}>
      <QXText role="small" numberOfLines={1} style={[styles.text, textStyle]}>
        {text}
      </QXText>
    </View>
  )
}

/**
 * Only the inner bottom corner is rounded. The outer one relies on a parent that clips its
 * content. The start and end sides follow the reading direction.
 */
const badgeStyles = createStyles((colors) => ({
  badge: {
    position: 'absolute',
    top: 0,
    end: 0,
    minWidth: HorizontalSize(92),
    alignItems: 'center',
    paddingVertical: HorizontalSize(4),
    paddingHorizontal: HorizontalSize(22),
    borderBottomStartRadius: HorizontalSize(12),
    backgroundColor: colors.errorBackgroundColor,
  },
  text: { color: colors.errorTextColor },
}))
