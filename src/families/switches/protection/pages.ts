import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { LimitInput } from './OverloadProtectInputScreen'

const limits = () => import('./screens')
const input = () => import('./OverloadProtectInputScreen')

/** Pages for the limits at which devices switch off. */
export const protectionPages = {
  DeviceOverloadProtectScreen: page(limits, 'SocketLimitsScreen'),
  M8OverloadDetailScreen: page(limits, 'RelayLimitsScreen'),
  AmmeterOverloadDetailScreen: page(limits, 'AmmeterLimitsScreen'),
  NewProtectionSettingsScreen: page(limits, 'ReportedRangeLimitsScreen'),
  ProtectionSettingsScreen: page(limits, 'HubSwitchLimitsScreen'),
  OverloadProtectInputScreen: input,
  ZfeM8OverloadInputScreen: input,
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
