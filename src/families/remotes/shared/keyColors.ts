import type { ThemeColors } from '../../../core/look/ColorSchemeUtil'

/** The keys of remotes, except a door's, which has a body of its own: as flat and green as what is pressed on other pages. */
export const getKeyColors = (colors: ThemeColors) => ({
  key: colors.pairButtonBackgroundColor,
  mark: colors.highLightTextColor,
  /** Under the finger, and while its code is on its way. */
  held: {
    backgroundColor: colors.cardLitBackgroundColor,
    boxShadow: `inset 0 0 0 2px ${colors.highLightTextColor}`,
  },
})
