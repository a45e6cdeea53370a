import { MiravoProSecurityLogsPagingUtil } from '../../../things/history/alarmPagers'
import { type OperateRecord, readRequest } from '../../../things/history/records'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { alarmSettings } from '../../sensors/security/alarmSettings'
import { securityLog } from '../../sensors/security/log'
import { modeSettings, securitySettings } from '../../sensors/security/modeSettings'
import { fileForm } from '../dorrik/alarmForms'
import { tellName } from '../dorrik/ownModes'
import { panelModes } from './modes'

/** The panel writes down a mode by the name that it keeps. */
export class PanelLog extends MiravoProSecurityLogsPagingUtil {
  override createResultItem(record: OperateRecord) {
    const request = readRequest(record)
    return super.createResultItem({
      ...record,
      request: { ...request, defenceName: tellName(request['defenceName']) } as never,
    })
  }
}

export const settings = securitySettings(panelModes)
export const mode = modeSettings(panelModes)
export const alarm = alarmSettings(fileForm)
export const log = securityLog((thing) => {
  const { deviceid } = thing
  return new PanelLog({
    thing,
    getHistoryMethod: (from) => sceneHttp.miravoProFeatureHistory({ deviceid, type: 'security', from, num: 15 }),
  })
})
