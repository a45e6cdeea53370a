import type { ViewStyle } from 'react-native'
import { radius } from './type'
import type { ThemeColors } from './theme'

// Styles that stay recognisable in both colour schemes, also for colour-blind users.

/** Style of a tile that is on or chosen: a tint and an outline, as the tint alone is hard to see. */
export const litTile = (colors: ThemeColors): ViewStyle => ({
  backgroundColor: colors.cardLitBackgroundColor,
  boxShadow: `inset 0 0 0 1.5px ${colors.highLightTextColor}`,
})

/** Style of a text field that isn't inside a card. */
export const fieldBox = (colors: ThemeColors): ViewStyle => ({
  borderWidth: 1,
  borderColor: colors.controlColor,
  borderRadius: radius.field,
})

/** Style of what can't be used now. */
export const pale = { opacity: 0.55 } as const
