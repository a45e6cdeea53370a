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

/** The events of these timers: the id of one whose time is over. */
export interface TimerEvents {
  onBackgroundTimer: number
}
/** Stops a timer that was started here. */
export type BackgroundTimer = () => void

function startAndroidTimer(callback: () => void, milliseconds: number, repeats: boolean): BackgroundTimer {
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

function startTimer(callback: () => void, milliseconds: number, repeats: boolean): BackgroundTimer {
  if (phone.isAndroid && hasNativeModule('BackgroundTimerModule'))
    return startAndroidTimer(callback, milliseconds, repeats)
  const timer = repeats ? setInterval(callback, milliseconds) : setTimeout(callback, milliseconds)
  return () => clearTimeout(timer)
}
const stopTimer = (timer: BackgroundTimer | undefined | null): void => timer?.()

/** Timers that go on while the app is in the background. Clear them with the functions here, not with the global ones. */
export const backgroundTimer = {
  setTimeout: (callback: () => void, milliseconds: number) => startTimer(callback, milliseconds, false),
  clearTimeout: stopTimer,
  setInterval: (callback: () => void, milliseconds: number) => startTimer(callback, milliseconds, true),
  clearInterval: stopTimer,
}

/** Waits, also while the app is in the background. */
export const nativeSleep = (milliseconds: number): Promise<void> =>
  new Promise((done) => void backgroundTimer.setTimeout(done, milliseconds))
