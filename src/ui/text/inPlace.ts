/** `maxFontSizeMultiplier` for texts whose place doesn't grow with the letter size that the user has chosen on the phone. */
export const largestInPlace = 1.2
