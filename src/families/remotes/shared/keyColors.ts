import type { ThemeColors } from '../../../core/look/ColorSchemeUtil'

/** The colours of the keys of all drawn remotes but those of doors. */
export const getKeyColors = (colors: ThemeColors) => ({
  key: colors.pairButtonBackgroundColor,
  mark: colors.highLightTextColor,
  /** While a key is touched, and until its code was sent. */
  held: {
    backgroundColor: colors.cardLitBackgroundColor,
    boxShadow: `inset 0 0 0 2px ${colors.highLightTextColor}`,
  },
})
