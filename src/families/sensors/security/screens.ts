import { buzzerForm } from './alarmForm'
import { alarmSettings } from './alarmSettings'
import { cloudGuard } from './cloudModes'
import { createCloudLog, securityLog } from './log'
import { modeSettings, securitySettings } from './modeSettings'
import { securityPage } from './page'

// The security hub's pages. Hubs that keep their modes elsewhere make theirs in the same way.
export const hub = securityPage(cloudGuard, { guideKey: 'SECURITY_HUB_ALARM_GUIDE_SHOWN' })
export const settings = securitySettings(cloudGuard)
export const mode = modeSettings(cloudGuard)
export const alarm = alarmSettings(buzzerForm)
export const log = securityLog(createCloudLog)
