/**
 * Always false, as browsers don't say whether a screen reader is on. A hidden control appears there when it gets the
 * focus.
 */
export const useScreenReader = (): boolean => false
