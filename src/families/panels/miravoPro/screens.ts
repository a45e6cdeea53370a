import { MiravoProSecurityLogsPagingUtil } from '../../../things/history/alarmPagers'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { alarmSettings } from '../../sensors/security/alarmSettings'
import { securityLog } from '../../sensors/security/log'
import { modeSettings, securitySettings } from '../../sensors/security/modeSettings'
import { fileForm } from '../dorrik/alarmForms'
import { panelModes } from './modes'

export const settings = securitySettings(panelModes)
export const mode = modeSettings(panelModes)
export const alarm = alarmSettings(fileForm)
export const log = securityLog((thing) => {
  const { deviceid } = thing
  return new MiravoProSecurityLogsPagingUtil({
    thing,
    getHistoryMethod: (from) => sceneHttp.miravoProFeatureHistory({ deviceid, type: 'security', from, num: 15 }),
  })
})
