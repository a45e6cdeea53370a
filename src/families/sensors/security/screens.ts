import { buzzerForm } from './alarmForm'
import { alarmSettings } from './alarmSettings'
import { cloudGuard } from './cloudModes'
import { createCloudLog, securityLog } from './log'
import { modeSettings, securitySettings } from './modeSettings'
import { securityPage } from './page'

// The pages of the security hub. Other hubs create theirs in the same way, with a `Guard` of their own.
export const SecurityHubScreen = securityPage(cloudGuard, { guideKey: 'SECURITY_HUB_ALARM_GUIDE_SHOWN' })
export const SecuritySettingsScreen = securitySettings(cloudGuard)
export const SecurityModeScreen = modeSettings(cloudGuard)
export const AlarmSettingScreen = alarmSettings(buzzerForm)
export const SecurityLogScreen = securityLog(createCloudLog)
