/** Phones draw their own focus ring. */
export const FocusRing = () => null
