/** A browser has no animation thread of the toolkit's. */
export const nativeDriver = false
