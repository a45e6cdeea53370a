import { MiravoProSecurityLogsPagingUtil } from '../../../things/history/alarmPagers'
import { type OperateRecord, readRequest } from '../../../things/history/records'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { alarmSettings } from '../../sensors/security/alarmSettings'
import { securityLog } from '../../sensors/security/log'
import { modeSettings, securitySettings } from '../../sensors/security/modeSettings'
import { fileForm } from '../shared/alarmForms'
import { translateName } from '../shared/ownModes'
import { panelGuard } from './modes'
import { isRouter } from './role'
import { securityPage } from '../../sensors/security/page'

/** The panel's security log, with the modes' names translated. */
export class PanelLog extends MiravoProSecurityLogsPagingUtil {
  override createResultItem(record: OperateRecord) {
    const request = readRequest(record)
    return super.createResultItem({
      ...record,
      request: { ...request, defenceName: translateName(request['defenceName']) } as never,
    })
  }
}

const guideKey = 'PANEL_ALARM_GUIDE_SHOWN'
/**
 * The page of security and the panel's devices. It leaves out remotes: they are listed with the devices that they
 * control.
 */
export const HubScreen = securityPage(panelGuard, {
  guideKey,
  isListed: ({ template }) => !template.device.isRemoteSubDevice,
  isAlone: isRouter,
})
/** The page of security and devices, for a panel that also lists its remotes there. */
export const HubWithRemotesScreen = securityPage(panelGuard, { guideKey })
export const SettingsScreen = securitySettings(panelGuard)
export const ModeScreen = modeSettings(panelGuard)
export const AlarmScreen = alarmSettings(fileForm)
export const LogScreen = securityLog((thing) => {
  const { deviceid } = thing
  return new PanelLog({
    thing,
    getHistoryMethod: (from) => sceneHttp.miravoProFeatureHistory({ deviceid, type: 'security', from, num: 15 }),
  })
})
