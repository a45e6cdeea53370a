import { reaction } from 'mobx'
import { oneDay } from '../../core/config/connectivity'
import { attempt } from '../../core/launch/attempt'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { readProfile } from './readProfile'

/** Renews old tokens and reads the profile. */
async function refreshAccount(): Promise<void> {
  if (!currentUserStore.at) return
  await attempt('validAt', () => currentUserStore.validAt())
  await attempt('profile', readProfile)
}

/** Updates the account whenever the app comes to the front, and once a day. Returns a function that stops this. */
export function followAccount(): () => void {
  const stop = reaction(
    () => AppStateStore.appState === 'active',
    (isInFront) => isInFront && void refreshAccount(),
  )
  const timer = setInterval(() => void refreshAccount(), oneDay)
  return () => {
    stop()
    clearInterval(timer)
  }
}
