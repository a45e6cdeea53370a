import { Animated as Moving } from 'react-native-web'

type Motion = ReturnType<typeof Moving.loop>
const noMotion = { start: () => undefined, stop: () => undefined, reset: () => undefined } as unknown as Motion

/** Whether the user has asked the browser for less motion. */
export const wantsLessMotion = (): boolean =>
  globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches ?? false

/** React Native's animations, without motion for users who don't want it. */
export const Animated: typeof Moving = {
  ...Moving,
  timing: (value, config) => Moving.timing(value, wantsLessMotion() ? { ...config, duration: 0 } : config),
  loop: (motion, config) => (wantsLessMotion() ? noMotion : Moving.loop(motion, config)),
}
