import type { SignOutStep } from '../../core/slots'
import { storeWorld } from '../model/storeWorld'
import { heldTimers } from './heldTimers'
import { TimerData, timerPort } from './TimerData'
import { readAgain, readLater, rewrite, tidyTimers } from './timerSync'

/** Connects the timers' model with those who write for it. */
export function startTimers(): () => void {
  Object.assign(timerPort, { readAgain, readLater, rewrite })
  storeWorld.tidyTimers = tidyTimers
  void heldTimers.load()
  return () => TimerData.clear()
}

const forget = () => {
  TimerData.clear()
  return heldTimers.clear()
}
export const timersSignOut: SignOutStep = { name: 'timers', logout: forget, clear: forget }
