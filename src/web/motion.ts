import { Animated as Moving } from 'react-native-web'

type Motion = ReturnType<typeof Moving.loop>
const still = { start: () => undefined, stop: () => undefined, reset: () => undefined } as unknown as Motion

/** The user has asked for less motion: pages and sheets come at once, and rings stand still. */
export const wantsLessMotion = (): boolean =>
  globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches ?? false

export const Animated: typeof Moving = {
  ...Moving,
  timing: (value, config) => Moving.timing(value, wantsLessMotion() ? { ...config, duration: 0 } : config),
  loop: (motion, config) => (wantsLessMotion() ? still : Moving.loop(motion, config)),
}
