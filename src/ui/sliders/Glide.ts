import { Animated, Easing } from 'react-native'

/** A short animation of a view. A touch can stop it at any point. */
export class Glide {
  private readonly progress = new Animated.Value(0)

  /** Calls `show` with the progress, from 0 to 1. */
  run(show: (part: number) => void, duration: number): void {
    this.stop()
    this.progress.setValue(0)
    this.progress.addListener(({ value }) => show(value))
    Animated.timing(this.progress, {
      toValue: 1,
      duration,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false,
    }).start()
  }

  readonly stop = (): void => {
    this.progress.stopAnimation()
    this.progress.removeAllListeners()
  }
}
