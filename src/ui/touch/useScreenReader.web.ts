/** Browsers don't tell; there a hidden control comes back when it gets the focus. */
export const useScreenReader = (): boolean => false
