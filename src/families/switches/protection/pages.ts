import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { LimitInput } from './OverloadProtectInputScreen'

const loadLimitPages = () => import('./screens')
const loadInputPage = () => import('./OverloadProtectInputScreen')

/** Pages for the limits at which devices switch off. */
export const protectionPages = {
  DeviceOverloadProtectScreen: page(loadLimitPages, 'SocketLimitsScreen'),
  M8OverloadDetailScreen: page(loadLimitPages, 'RelayLimitsScreen'),
  AmmeterOverloadDetailScreen: page(loadLimitPages, 'AmmeterLimitsScreen'),
  NewProtectionSettingsScreen: page(loadLimitPages, 'ReportedRangeLimitsScreen'),
  ProtectionSettingsScreen: page(loadLimitPages, 'HubSwitchLimitsScreen'),
  OverloadProtectInputScreen: loadInputPage,
  ZfeM8OverloadInputScreen: loadInputPage,
}

declare module '../../../core/module' {
  interface Routes {
    DeviceOverloadProtectScreen: { thing: Thing }
    M8OverloadDetailScreen: { thing: Thing; outlet?: number }
    AmmeterOverloadDetailScreen: { thing: Thing; outlet: number }
    NewProtectionSettingsScreen: { thing: Thing }
    ProtectionSettingsScreen: { thing: Thing }
    OverloadProtectInputScreen: LimitInput
    ZfeM8OverloadInputScreen: LimitInput
  }
}
