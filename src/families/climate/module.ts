import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import { historySignOut } from '../../things/kits/readings/history/readHistory'
import type { Thing } from '../../things/model/Thing'
import { unitPages } from './units/routes'
import type { Family } from '../../things/templates/template'
import type { FanLightOptionParams } from './airFan/fanLight/FanLightOptionScreen'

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
  Uiid151_AirConditioner_DetailScreen: () => import('./airConditioner151/page'),
  Uiid80_AirConditioning_DetailScreen: () => import('./airConditioner80/page'),
  Uiid46_AirCleaner_DetailScreen: () => import('./airCleaner46/page'),
  Uiid93_AirCleaner_DetailScreen: () => import('./airCleaner93/page'),
  Uiid19_Humidifier_DetailScreen: () => import('./humidifier/page'),
  Uiid25_Aromatherapy_DetailScreen: () => import('./diffuser/page'),
  Uiid105_BathHeater_DetailScreen: () => import('./bathHeater/page'),
  Uiid175_WaterHeater_DetailScreen: () => import('./waterHeater/page'),
  Uiid178_Midea_Heater_DetailScreen: () => import('./roomHeater/page'),
  Uiid17_Fan_DetailScreen: () => import('./airFan/threeGear/page'),
  Uiid34_FanLight_DetailScreen: () => import('./airFan/fanLight/page'),
  Uiid220_FanLight_DetailScreen: () => import('./airFan/speedMode/page'),
  Uiid152_FanLight_DetailScreen: () => import('./radioFan/keys/page152'),
  Uiid169_Fan_Light_DetailScreen: () => import('./radioFan/keys/page169'),
  Uiid189_CeilingFan_DetailScreen: () => import('./radioFan/ceiling/page'),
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
    FanLightOptionScreen: FanLightOptionParams
    FanLightDevicePowerOnMainScreen: { thing: Thing }
    SelfDevClearCodeDetailScreen: { thing: Thing }
  }
}

/** Devices that heat, cool, dry or clean the air, or switch others by its temperature. */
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
    NewThermostatProgramScreen: page(programs, 'NewThermostatProgramScreen'),
    ThermostatProgramModeScreen: page(programs, 'ThermostatProgramModeScreen'),
    SmartSchedulerScreen: () => import('./valve/SmartSchedulerScreen'),
    AdjustScheduleScreen: () => import('./valve/AdjustScheduleScreen'),
    CopyScheduleScreen: () => import('./valve/CopyScheduleScreen'),
    HistoryRecordScreen: () => import('./valve/HistoryRecordScreen'),
    ChartInterpretationScreen: () => import('./valve/ChartInterpretationScreen'),
    FanLightOptionScreen: () => import('./airFan/fanLight/FanLightOptionScreen'),
    FanLightDevicePowerOnMainScreen: () => import('./airFan/fanLight/FanLightDevicePowerOnMainScreen'),
    SelfDevClearCodeDetailScreen: () => import('./radioFan/keys/SelfDevClearCodeDetailScreen'),
    ...unitPages,
    HistoryDetail: () => import('../../things/kits/readings/history/HistoryDetail'),
  },
  adds: { settingRows: [() => import('./settings')], signOut: [historySignOut] },
}

export default climate
