import { buzzerForm } from './alarmForm'
import { alarmSettings } from './alarmSettings'
import { cloudGuard } from './cloudModes'
import { createCloudLog, securityLog } from './log'
import { modeSettings, securitySettings } from './modeSettings'
import { securityPage } from './page'

// The pages of the security hub. Other hubs create theirs in the same way, with a `Guard` of their own.
export const hub = securityPage(cloudGuard, { guideKey: 'SECURITY_HUB_ALARM_GUIDE_SHOWN' })
export const settings = securitySettings(cloudGuard)
export const mode = modeSettings(cloudGuard)
export const alarm = alarmSettings(buzzerForm)
export const log = securityLog(createCloudLog)
