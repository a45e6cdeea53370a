import type { SignOutStep } from '../../core/slots'
import { TimerData, timerPort } from './TimerData'
import { readAgain, rewrite } from './timerSync'

/** Connects the timers' model with the functions that read and write for it. */
export function startTimers(): () => void {
  Object.assign(timerPort, { readAgain, rewrite })
  return () => TimerData.clear()
}

const forget = async () => TimerData.clear()
export const timersSignOut: SignOutStep = { name: 'timers', logout: forget, clear: forget }
