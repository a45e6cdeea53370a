import type { SignOutStep } from '../../core/slots'
import { TimerData, timerPort } from './TimerData'
import { readAgain, rewrite } from './timerSync'

/** Gives `TimerData` the functions that read and write timers. Returns a function that forgets all timers. */
export function startTimers(): () => void {
  Object.assign(timerPort, { readAgain, rewrite })
  return () => TimerData.clear()
}

const forget = async () => TimerData.clear()
/** Forgets all timers at a sign-out, as they belong to the user's devices. */
export const timersSignOut: SignOutStep = { name: 'timers', logout: forget, clear: forget }
