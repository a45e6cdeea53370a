/** Browsers don't tell; there the focus brings back what has gone. */
export const useScreenReader = (): boolean => false
