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

/** Who is still in comes through no door. A question may not stand above the lock. */
async function welcomeBack(): Promise<void> {
  const { at, apikey } = currentUserStore
  if (!at) return
  await firstPage.shown()
  await when(() => !PatternLockGate.isClosed)
  if (currentUserStore.at && currentUserStore.apikey === apikey) welcome()
}

/** Once per start of the app, when the stores are loaded. Answers how to stop. */
export function startCentre(): () => void {
  const stops = [PatternLockGate.start(), EdmBannerStore.init(), followAccount()]
  void LabRecordManager.init()
  void welcomeBack()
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
