import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import { historySignOut } from '../../things/kits/readings/history/readHistory'
import type { Thing } from '../../things/model/Thing'
import { unitPages } from './units/routes'
import type { Family } from '../../things/templates/template'
import type { FanLightOptionParams } from './airFan/fanLight/FanLightOptionScreen'

/** Pages of devices by route. "Uiid" stands before the number of a device type. */
const pages = {
  /** A switch that measures temperature and humidity, and can follow them. */
  Uiid15_TemperatureAndHumidity_DetailScreen: () => import('./thermoSwitch/page'),
  /** A newer switch of this kind, with external probes. */
  Uiid181_DetailScreen: () => import('./probeSwitch/page'),
  /** A thermostat with frost protection. */
  Uiid26_RmtThermostat_DetailScreen: () => import('./rmtThermostat/page'),
  Uiid127_Thermostat_DetailScreen: () => import('./thermostat/page'),
  Uiid1769_Thermostat_DetailScreen: () => import('./thermostat/page'),
  Uiid7007_Thermostat_DetailScreen: () => import('./thermostat/page'),
  /** A radiator valve. */
  Uiid7017_DetailScreen: () => import('./valve/page'),
  /** An older radiator valve. */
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
  /** A fan with a lamp, three speeds and two breezes. */
  Uiid220_FanLight_DetailScreen: () => import('./airFan/speedMode/page'),
  /** Fans that the phone controls by Bluetooth, like their remote. */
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
    /** The weekly schedule of a thermostat with frost protection. */
    RmtThermostatProgramScreen: ProgramParams
    /** The weekly schedule of a newer thermostat with Wi-Fi. */
    NewThermostatProgramScreen: ProgramParams
    /** The weekly schedule of a thermostat behind a Zigbee hub. */
    ThermostatProgramModeScreen: ProgramParams
    SmartSchedulerScreen: { thing: Thing }
    HistoryRecordScreen: { thing: Thing }
    /** Explains what the opening of the valve says about the room. */
    ChartInterpretationScreen: undefined
    FanLightOptionScreen: FanLightOptionParams
    FanLightDevicePowerOnMainScreen: { thing: Thing }
    /** Makes a fan forget its remote controls. */
    SelfDevClearCodeDetailScreen: { thing: Thing }
  }
}

/** Heating, fans, devices that cool, moisten or clean the air, and switches that follow temperature or humidity. */
const climate: Family = {
  name: 'climate',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    /** Automatic control: a switch follows temperature or humidity by itself. */
    AutoModeScreen: () => import('./thermoSwitch/AutoModeScreen'),
    /** Lists the periods of automatic control, each with limits of its own. */
    AutoControlPeriodListScreen: () => import('./thermoSwitch/AutoControlPeriodListScreen'),
    /** Lists the periods in which the switch's own limits apply. */
    EffectivePeriodListScreen: () => import('./thermoSwitch/EffectivePeriodListScreen'),
    AutoModeScreenWithEffectiveTimeScreen: () => import('./thermoSwitch/AutoModeScreenWithEffectiveTimeScreen'),
    /** Sets at which temperatures and humidities the user gets a notice. */
    TempHumiPushScreen: () => import('./thermoSwitch/TempHumiPushScreen'),
    ControlTypeScreen: () => import('./autoControl/ControlTypeScreen'),
    /** Edits a limit of automatic control, and what the switch does beyond it. */
    TemperatureAndHumiditySwitchScreen: () => import('./autoControl/TemperatureAndHumiditySwitchScreen'),
    /** Lists the rules of a switch with probes. */
    AutoControlListScreen: () => import('./probeSwitch/AutoControlListScreen'),
    /** Edits a rule of a switch with probes. */
    ConfigAutoControlScreen: () => import('./probeSwitch/ConfigAutoControlScreen'),
    FinalStateOfRelayScreen: () => import('./probeSwitch/FinalStateOfRelayScreen'),
    /** Sets how far a reading has to differ from another device's. */
    TemperatureDifferenceScreen: () => import('./difference/TemperatureDifferenceScreen'),
    /** Chooses the other device for such a comparison. */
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
