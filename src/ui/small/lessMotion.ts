import { AccessibilityInfo, Animated } from 'react-native'

/** An animation that does nothing. */
const still = { start: () => undefined, stop: () => undefined, reset: () => undefined }

/**
 * Stops most animations while the phone's setting for less motion is on: pages and sheets appear at once, and spinners
 * stand still. Returns how to end this.
 */
export function followLessMotion(): () => void {
  let isWanted = false
  const follow = (next: boolean) => void (isWanted = next)
  AccessibilityInfo.isReduceMotionEnabled().then(follow, () => undefined)
  const listening = AccessibilityInfo.addEventListener('reduceMotionChanged', follow)
  const { timing, loop } = Animated
  const calm: Pick<typeof Animated, 'timing' | 'loop'> = {
    timing: (value, config) => timing(value, isWanted ? { ...config, duration: 0 } : config),
    loop: (motion, config) => (isWanted ? still : loop(motion, config)),
  }
  Object.assign(Animated, calm) // libraries move their pages by it, too
  return () => {
    listening.remove()
    Object.assign(Animated, { timing, loop })
  }
}
