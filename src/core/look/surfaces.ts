import type { ViewStyle } from 'react-native'
import { radius } from './type'
import type { ThemeColors } from './theme'

// What must be told apart, or still be read, in both schemes, also by colour-blind users.

/** A tile that is on or chosen: its tint alone is too close to that of its neighbours. */
export const litTile = (colors: ThemeColors): ViewStyle => ({
  backgroundColor: colors.cardLitBackgroundColor,
  boxShadow: `inset 0 0 0 1.5px ${colors.highLightTextColor}`,
})

/** A field to type in that stands free. */
export const fieldBox = (colors: ThemeColors): ViewStyle => ({
  borderWidth: 1,
  borderColor: colors.controlColor,
  borderRadius: radius.field,
})

/** What can't be used now. */
export const pale = { opacity: 0.55 } as const
