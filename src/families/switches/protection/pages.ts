import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { LimitInput } from './OverloadProtectInputScreen'

const loadLimitPages = () => import('./screens')
const loadInputPage = () => import('./OverloadProtectInputScreen')

/** Pages for the limits at which devices switch off. */
export const protectionPages = {
  /** Sockets. */
  DeviceOverloadProtectScreen: page(loadLimitPages, 'SocketLimitsScreen'),
  /** One channel of a relay, or its motor. */
  M8OverloadDetailScreen: page(loadLimitPages, 'RelayLimitsScreen'),
  AmmeterOverloadDetailScreen: page(loadLimitPages, 'AmmeterLimitsScreen'),
  /** Devices that report how high each limit may be. */
  NewProtectionSettingsScreen: page(loadLimitPages, 'ReportedRangeLimitsScreen'),
  /** Switches behind a hub. */
  ProtectionSettingsScreen: page(loadLimitPages, 'HubSwitchLimitsScreen'),
  /** Edits one limit. This page has two names. */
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
