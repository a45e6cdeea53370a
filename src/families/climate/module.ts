import type { DetailParams } from '../../things/detail/detailContext'
import { historySignOut } from '../../things/kits/readings/history/readHistory'
import type { Thing } from '../../things/model/Thing'
import type { Family } from '../../things/templates/template'
import type {} from './autoControl/routes'

/** Pages of devices by route. */
const pages = {
  Uiid15_TemperatureAndHumidity_DetailScreen: () => import('./thermoSwitch/page'),
  Uiid181_DetailScreen: () => import('./probeSwitch/page'),
  Uiid26_RmtThermostat_DetailScreen: () => import('./rmtThermostat/page'),
  Uiid127_Thermostat_DetailScreen: () => import('./thermostat/page'),
  Uiid1769_Thermostat_DetailScreen: () => import('./thermostat/page'),
  Uiid7007_Thermostat_DetailScreen: () => import('./thermostat/page'),
  Uiid7017_DetailScreen: () => import('./valve/page'),
  Uiid1772_DetailScreen: () => import('./valve/olderPage'),
}
const programs = () => import('./thermostat/ProgramScreen')
type Pages = { [Page in keyof typeof pages]: DetailParams }
interface ProgramParams {
  thing: Thing
  headerCenterText?: string
  headerRightText?: string
}
declare module '../../core/module' {
  interface Routes extends Pages {
    RmtThermostatProgramScreen: ProgramParams
    NewThermostatProgramScreen: ProgramParams
    ThermostatProgramModeScreen: ProgramParams
    SmartSchedulerScreen: { thing: Thing }
    HistoryRecordScreen: { thing: Thing }
    ChartInterpretationScreen: undefined
  }
}

const climate: Family = {
  name: 'climate',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    AutoModeScreen: () => import('./thermoSwitch/AutoModeScreen'),
    AutoControlPeriodListScreen: () => import('./thermoSwitch/AutoControlPeriodListScreen'),
    EffectivePeriodListScreen: () => import('./thermoSwitch/EffectivePeriodListScreen'),
    AutoModeScreenWithEffectiveTimeScreen: () => import('./thermoSwitch/AutoModeScreenWithEffectiveTimeScreen'),
    TempHumiPushScreen: () => import('./thermoSwitch/TempHumiPushScreen'),
    ControlTypeScreen: () => import('./autoControl/ControlTypeScreen'),
    TemperatureAndHumiditySwitchScreen: () => import('./autoControl/TemperatureAndHumiditySwitchScreen'),
    AutoControlListScreen: () => import('./probeSwitch/AutoControlListScreen'),
    ConfigAutoControlScreen: () => import('./probeSwitch/ConfigAutoControlScreen'),
    FinalStateOfRelayScreen: () => import('./probeSwitch/FinalStateOfRelayScreen'),
    TemperatureDifferenceScreen: () => import('./difference/TemperatureDifferenceScreen'),
    SelectOneDeviceScreen: () => import('./difference/SelectOneDeviceScreen'),
    RmtThermostatProgramScreen: () => import('./rmtThermostat/RmtThermostatProgramScreen'),
    NewThermostatProgramScreen: async () => ({ default: (await programs()).NewThermostatProgramScreen }),
    ThermostatProgramModeScreen: async () => ({ default: (await programs()).ThermostatProgramModeScreen }),
    SmartSchedulerScreen: () => import('./valve/SmartSchedulerScreen'),
    AdjustScheduleScreen: () => import('./valve/AdjustScheduleScreen'),
    CopyScheduleScreen: () => import('./valve/CopyScheduleScreen'),
    HistoryRecordScreen: () => import('./valve/HistoryRecordScreen'),
    ChartInterpretationScreen: () => import('./valve/ChartInterpretationScreen'),
    HistoryDetail: () => import('../../things/kits/readings/history/HistoryDetail'),
  },
  adds: { settingRows: [() => import('./settings')], signOut: [historySignOut] },
}

export default climate
