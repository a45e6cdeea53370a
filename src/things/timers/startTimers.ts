import type { SignOutStep } from '../../core/slots'
import { TimerData, timerPort } from './TimerData'
import { readAgain, rewrite } from './timerSync'

/** Gives `TimerData` the functions that read and write timers. Returns a function that forgets all timers. */
export function startTimers(): () => void {
  Object.assign(timerPort, { readAgain, rewrite })
  return () => TimerData.clear()
}

const forget = async () => TimerData.clear()
export const timersSignOut: SignOutStep = { name: 'timers', logout: forget, clear: forget }
