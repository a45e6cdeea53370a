import { onNativeEvent } from './events'
import { phone } from './phone'
import { hasNativeModule, nativeModule } from './registry'

/** Timers of an Android service, which run on in the background, where Android stops ordinary ones. */
interface BackgroundTimerModule {
  /** Reports the id once, as onBackgroundTimer. */
  start(id: number, milliseconds: number): void
  stop(id: number): void
}
const service = nativeModule<BackgroundTimerModule>('BackgroundTimerModule')

export interface TimerEvents {
  onBackgroundTimer: number
}
export type BackgroundTimer = () => void

function startNative(callback: () => void, milliseconds: number, repeats: boolean): BackgroundTimer {
  const id = ++lastId
  const remove = onNativeEvent('onBackgroundTimer', (due) => {
    if (due !== id) return
    if (repeats) service.start(id, milliseconds)
    else remove()
    callback()
  })
  service.start(id, milliseconds)
  return () => {
    remove()
    service.stop(id)
  }
}
let lastId = 0

function start(callback: () => void, milliseconds: number, repeats: boolean): BackgroundTimer {
  if (phone.isAndroid && hasNativeModule('BackgroundTimerModule')) return startNative(callback, milliseconds, repeats)
  const timer = repeats ? setInterval(callback, milliseconds) : setTimeout(callback, milliseconds)
  return () => clearTimeout(timer)
}
const stop = (timer: BackgroundTimer | undefined | null): void => timer?.()

/** Timers that go on while the app is in the background. Clear them with the functions here, not with the global ones. */
export const backgroundTimer = {
  setTimeout: (callback: () => void, milliseconds: number) => start(callback, milliseconds, false),
  clearTimeout: stop,
  setInterval: (callback: () => void, milliseconds: number) => start(callback, milliseconds, true),
  clearInterval: stop,
}

/** Waits, also while the app is in the background. */
export const nativeSleep = (milliseconds: number): Promise<void> =>
  new Promise((done) => void backgroundTimer.setTimeout(done, milliseconds))
