/** `maxFontSizeMultiplier` for texts in places that don't grow with the phone's font size. */
export const maxFontScale = 1.2
