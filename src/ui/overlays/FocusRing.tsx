/** Renders nothing: phones have their own focus ring. */
export const FocusRing = () => null
