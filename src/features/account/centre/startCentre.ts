import { followAccount } from '../../../connectivity/user/followAccount'
import type { Module } from '../../../core/module'
import { EdmBannerStore } from './lab/EdmBannerStore'
import { LabRecordManager } from './lab/LabRecordManager'
import { PatternLockGate } from './lock/PatternLockGate'

/** Once per start of the app, when the stores are loaded. Answers how to stop. */
export function startCentre(): () => void {
  const stops = [PatternLockGate.start(), EdmBannerStore.init(), followAccount()]
  void LabRecordManager.init()
  return () => stops.forEach((stop) => stop())
}

const forgetBanner = () => EdmBannerStore.clear()
export const centreAdds: Module['adds'] = {
  signOut: [
    { name: 'e-mail banner', logout: forgetBanner, clear: forgetBanner },
    { name: 'lab', logout: LabRecordManager.clear, clear: LabRecordManager.clear },
  ],
}
