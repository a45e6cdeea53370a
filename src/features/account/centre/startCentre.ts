import { when } from 'mobx'
import { followAccount } from '../../../connectivity/user/followAccount'
import { firstPage } from '../../../core/launch/firstPage'
import type { Module } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { settingStore } from '../../../core/session/SettingStore'
import { welcome } from '../shared/welcome'
import { EdmBannerStore } from './lab/EdmBannerStore'
import { LabRecordManager } from './lab/LabRecordManager'
import { PatternLockGate } from './lock/PatternLockGate'

/** Does what follows a sign-in for a user who is still signed in, once the pattern lock is open. */
async function welcomeSignedIn(): Promise<void> {
  const { userId } = currentUserStore
  if (!userId) return
  await firstPage.shown()
  await when(() => !PatternLockGate.isClosed)
  if (currentUserStore.userId === userId) welcome()
}

/** Starts the pattern lock and what else follows the account, once the stores are loaded. Returns a function to stop it. */
export function startCentre(): () => void {
  const stops = [PatternLockGate.start(), EdmBannerStore.init(), followAccount()]
  void LabRecordManager.init()
  void welcomeSignedIn()
  return () => stops.forEach((stop) => stop())
}

const forgetBanner = () => EdmBannerStore.clear()
export const centreAdds: Module['adds'] = {
  signOut: [
    { name: 'e-mail banner', logout: forgetBanner, clear: forgetBanner },
    { name: 'lab', logout: LabRecordManager.clear, clear: LabRecordManager.clear },
    { name: 'features', logout: settingStore.forgetUser, clear: settingStore.forgetUser },
  ],
}
