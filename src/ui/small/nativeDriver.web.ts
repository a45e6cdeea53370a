/** `useNativeDriver` for animations: browsers have no native thread. */
export const nativeDriver = false
