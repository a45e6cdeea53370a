/** The browser's own wish is followed where its toolkit is put together. */
export const followLessMotion = () => (): void => undefined
