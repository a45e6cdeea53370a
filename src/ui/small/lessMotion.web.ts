/** Does nothing: in browsers `src/web` follows the setting for less motion. */
export const followLessMotion = () => (): void => undefined
