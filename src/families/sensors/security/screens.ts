import { buzzerForm } from './alarmForm'
import { alarmSettings } from './alarmSettings'
import { cloudGuard } from './cloudModes'
import { createCloudLog, securityLog } from './log'
import { modeSettings, securitySettings } from './modeSettings'
import { securityPage } from './page'

// The pages of the security hub. Other hubs create theirs in the same way, with a `Guard` of their own.
/** Arms and disarms the hub, and lists its sensors. */
export const SecurityHubScreen = securityPage(cloudGuard, { guideKey: 'SECURITY_HUB_ALARM_GUIDE_SHOWN' })
/** Lists the hub's security modes. A press on one opens its settings. */
export const SecuritySettingsScreen = securitySettings(cloudGuard)
/** Edits one security mode. */
export const SecurityModeScreen = modeSettings(cloudGuard)
/** Edits how the siren of a mode sounds. */
export const AlarmSettingScreen = alarmSettings(buzzerForm)
/** Lists the hub's alarms. */
export const SecurityLogScreen = securityLog(createCloudLog)
