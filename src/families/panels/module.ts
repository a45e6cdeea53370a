import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import type { Thing } from '../../things/model/Thing'
import type { Family } from '../../things/templates/template'
import type { AlarmParams } from '../sensors/security/alarmSettings'
import type { ModeParams } from '../sensors/security/guard'
import type { Feature } from './switchPanel/periods'
import type { Task } from './switchPanel/protocol'

const hub = () => import('./hub/page')
const homeHub = () => import('./dorrik/screens')
const largePanel = () => import('./miravoPro/screens')
const pages = {
  Uiid66_ZigbeeMainDevice_DetailScreen: page(hub, 'plain'),
  Uiid96_ZigbeeMainDevice_DetailScreen: page(hub, 'withLightAndTone'),
  Uiid149_SmartGateway_DetailScreen: page(hub, 'plain'),
  Uiid20000_ZigbeeMainDevice_DetailScreen: page(hub, 'withLight'),
  Uiid30002_Aggregator_DetailScreen: () => import('./matterBridge/page'),
  Uiid204_DorrikHub_DetailScreen: page(homeHub, 'hub'),
  Uiid195_MiravoPro_DetailScreen: page(hub, 'plain'),
  Uiid172_Scene_Panel_DetailScreen: page(hub, 'plain'),
  Uiid133_HMISwitch_DetailScreen: () => import('./switchPanel/page'),
  Uiid223_Pimra_App_DetailScreen: () => import('./pimra/page'),
  HMIThermostatDetailScreen: () => import('./switchPanel/thermostatPage'),
}
/** What can be set of a hub or panel. */
const settingPages = {
  intellMiravoProSecuritySettingsScreen: page(largePanel, 'settings'),
  intellMiravoProSecurityLogsScreen: page(largePanel, 'log'),
  ShowHMIThermostatLinkDeviceScreen: () => import('./switchPanel/ShowHMIThermostatLinkDeviceScreen'),
  TempAndEffectiveTimePeriodListScreen: () => import('./switchPanel/TempAndEffectiveTimePeriodListScreen'),
  TempHumidySourceScreen: () => import('./switchPanel/TempHumidySourceScreen'),
  ConnectBluDeviceScreen: () => import('./switchPanel/ConnectBluDeviceScreen'),
  TemperatureCalibrateScreen: () => import('./switchPanel/TemperatureCalibrateScreen'),
  DisplayComponentScreen: () => import('./switchPanel/DisplayComponentScreen'),
  AddDisplayComponentScreen: () => import('./switchPanel/AddDisplayComponentScreen'),
  DisplaySettingScreen: () => import('./switchPanel/DisplaySettingScreen'),
  EnergyModeSettingScreen: () => import('./switchPanel/EnergyModeSettingScreen'),
}
type Pages = { [Page in keyof typeof pages]: DetailParams }

declare module '../../core/module' {
  interface Routes extends Pages, Record<keyof typeof settingPages, { thing: Thing }> {
    DorrikAlarmModeSettingScreen: ModeParams
    DorrikAlarmRemindScreen: AlarmParams
    DorrikAlarmRemindMusicScreen: AlarmParams
    MiravoProAlarmModeSettingScreen: ModeParams
    MiravoProAlarmRemindScreen: AlarmParams
    /** `routKey` is that of the page to which the choice leads back; without it the thermostat opens. */
    SelectTaskDevice: { thing: Thing; routKey?: string }
    SelectTemperatureMode: { thing: Thing; task: Pick<Task, 'id' | 'outlet'>; routKey: string; opens: boolean }
    /** Without a `tid` it is a new one. */
    AddTempAndEffectiveTimePeriodScreen: { thing: Thing; feature: Feature; tid?: string }
  }
}

const panels: Family = {
  name: 'panels',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ...settingPages,
    DorrikAlarmModeSettingScreen: page(homeHub, 'mode'),
    DorrikAlarmRemindScreen: page(homeHub, 'alarm'),
    DorrikAlarmRemindMusicScreen: () => import('./dorrik/DorrikAlarmRemindMusicScreen'),
    MiravoProAlarmModeSettingScreen: page(largePanel, 'mode'),
    MiravoProAlarmRemindScreen: page(largePanel, 'alarm'),
    SelectTaskDevice: () => import('./switchPanel/SelectTaskDevice'),
    SelectTemperatureMode: () => import('./switchPanel/SelectTemperatureMode'),
    AddTempAndEffectiveTimePeriodScreen: () => import('./switchPanel/AddTempAndEffectiveTimePeriodScreen'),
  },
  adds: { settingRows: [() => import('./settingRows')] },
}

export default panels
