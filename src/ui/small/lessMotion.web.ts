/** `src/web` follows the browser's setting for less motion. */
export const followLessMotion = () => (): void => undefined
