/** Phones draw their own. */
export const FocusRing = () => null
