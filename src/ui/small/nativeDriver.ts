/** Animations run on the phone's own thread. */
export const nativeDriver = true
