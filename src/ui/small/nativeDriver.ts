/** `useNativeDriver` for animations: phones run them on their native thread. */
export const nativeDriver = true
