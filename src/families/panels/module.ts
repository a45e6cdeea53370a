import { due } from '../../core/due/due'
import { startBehind } from '../../core/launch/firstPage'
import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import { DeviceTemplateRegistry } from '../../things/templates/DeviceTemplateRegistry'
import type { Family } from '../../things/templates/template'
import type { AlarmParams } from '../sensors/security/alarmSettings'
import type { ModeParams } from '../sensors/security/guard'
import { ownSettingPages } from './miravoPro/ownSettings/pages'
import type { Touched } from './miravoPro/thermostat/DeviceChoice'
import type { AutoPlan, Thermostat } from './miravoPro/thermostat/record'
import type { SourceInfo } from './miravoPro/thermostat/scenePairs'
import type { ShownPage } from './miravoPro/screen/shownPages'
import type { Feature } from './switchPanel/periods'
import type { Task } from './switchPanel/protocol'

const hasPanels = (): boolean =>
  ThingsStore.thingsList.some(({ uiid }) => DeviceTemplateRegistry.findOwner(uiid) === 'panels')

const hub = () => import('./hub/page')
const homeHub = () => import('./dorrik/screens')
const largePanel = () => import('./miravoPro/screens')
const panelPages = () => import('./miravoPro/pages/screens')
/** The pages of the devices themselves. "Uiid" stands before the number of a device type. */
const pages = {
  Uiid66_ZigbeeMainDevice_DetailScreen: page(hub, 'PlainHubScreen'),
  Uiid96_ZigbeeMainDevice_DetailScreen: page(hub, 'HubWithLightAndToneScreen'),
  Uiid149_SmartGateway_DetailScreen: page(hub, 'PlainHubScreen'),
  Uiid20000_ZigbeeMainDevice_DetailScreen: page(hub, 'HubWithLightScreen'),
  Uiid30002_Aggregator_DetailScreen: () => import('./matterBridge/page'),
  Uiid204_DorrikHub_DetailScreen: page(homeHub, 'HubScreen'),
  /** The large panel. */
  Uiid195_MiravoPro_DetailScreen: () => import('./miravoPro/page'),
  Uiid172_Scene_Panel_DetailScreen: () => import('./scenePanel/page'),
  /** The large panel's security modes, and the devices behind it. */
  Uiid195_MiravoPro_SubDeviceScreen: page(largePanel, 'HubScreen'),
  /** The same for a panel that also lists its remotes there. */
  Uiid203_SubDeviceScreen: page(largePanel, 'HubWithRemotesScreen'),
  /** The switch panel: a wall switch with a screen, readings and a thermostat. */
  Uiid133_HMISwitch_DetailScreen: () => import('./switchPanel/page'),
  /** A wall tablet that runs an app of its own. */
  Uiid223_Pimra_App_DetailScreen: () => import('./pimra/page'),
  HMIThermostatDetailScreen: () => import('./switchPanel/thermostatPage'),
}
/** Settings of hubs and panels. */
const settingPages = {
  intellMiravoProSecuritySettingsScreen: page(largePanel, 'SettingsScreen'),
  intellMiravoProSecurityLogsScreen: page(largePanel, 'LogScreen'),
  ShowHMIThermostatLinkDeviceScreen: () => import('./switchPanel/ShowHMIThermostatLinkDeviceScreen'),
  /** Lists the thermostat's periods of the week, each with a temperature. */
  TempAndEffectiveTimePeriodListScreen: () => import('./switchPanel/TempAndEffectiveTimePeriodListScreen'),
  TempHumidySourceScreen: () => import('./switchPanel/TempHumidySourceScreen'),
  /** Lets the switch panel search for a small Bluetooth sensor. */
  ConnectBluDeviceScreen: () => import('./switchPanel/ConnectBluDeviceScreen'),
  TemperatureCalibrateScreen: () => import('./switchPanel/TemperatureCalibrateScreen'),
  /** Shows which devices and scenes are on the switch panel's screen. */
  DisplayComponentScreen: () => import('./switchPanel/DisplayComponentScreen'),
  AddDisplayComponentScreen: () => import('./switchPanel/AddDisplayComponentScreen'),
  DisplaySettingScreen: () => import('./switchPanel/DisplaySettingScreen'),
  /** Sets when the switch panel's screen rests to save energy. */
  EnergyModeSettingScreen: () => import('./switchPanel/EnergyModeSettingScreen'),
  /** Opens the home hub's system to developers, which can't be undone completely. */
  DorrikMaskRomSettingScreen: () => import('./dorrik/DorrikMaskRomSettingScreen'),
  /** Lists the buttons of the scene panel, to edit them. */
  SceneEditingScreen: () => import('./scenePanel/SceneEditingScreen'),
  /** Chooses the city whose weather and sunset the scene panel uses. */
  SetAreaScreen: () => import('./scenePanel/SetAreaScreen'),
}
/** What the large panel shows, and its thermostats. */
const largePanelPages = {
  ConfigureDeviceScreen: page(panelPages, 'DevicePagesScreen'),
  ConfigureSceneScreen: page(panelPages, 'ScenePagesScreen'),
  ConfigureDeviceSetScreen: page(panelPages, 'AllDevicesChoiceScreen'),
  ConfigureSceneSetScreen: page(panelPages, 'AllScenesChoiceScreen'),
  /** Lists the meters whose consumption the panel shows. */
  ConfigureEnergyScreen: page(panelPages, 'EnergyPageScreen'),
  ConfigureEnergySetScreen: page(panelPages, 'EnergyChoiceScreen'),
  ConfigureWebPageScreen: () => import('./miravoPro/pages/ConfigureWebPageScreen'),
  ThemostatListScreen: () => import('./miravoPro/thermostat/ThemostatListScreen'),
  /** The first step of a new thermostat: asks for its sensor, kind and target. */
  NewThermostatScreen: () => import('./miravoPro/thermostat/NewThermostatScreen'),
  /** Leads to the settings of the panel's screen: its pages and its picture. */
  PersonalizationSettingScreen: () => import('./miravoPro/screen/PersonalizationSettingScreen'),
  /** Chooses a photo for the panel's resting screen. */
  CustomScreen: () => import('./miravoPro/screen/CustomScreen'),
}
/** Screens for one of the panel's three pages of devices or scenes; `id` counts the pages from 0. */
const onePage = {
  ConfigureDeviceGroupScreen: page(panelPages, 'DevicePageScreen'),
  ConfigureSceneGroupScreen: page(panelPages, 'ScenePageScreen'),
  DeviceSceneGroupSetScreen: page(panelPages, 'DeviceChoiceScreen'),
  SceneGroupSetScreen: page(panelPages, 'SceneChoiceScreen'),
  DeviceMoveScreen: page(panelPages, 'DeviceMoveScreen'),
  SceneMoveScreen: page(panelPages, 'SceneMoveScreen'),
}
/** Pages for one of the large panel's thermostats, which they get as `detailInfo`. */
const thermostatPages = {
  ThemostatDetailScreen: () => import('./miravoPro/thermostat/ThemostatDetailScreen'),
  /** The thermostat's name, sensor and precision. */
  TemAndHumSettingScreen: () => import('./miravoPro/thermostat/TemAndHumSettingScreen'),
  /** Chooses the devices that the thermostat switches. */
  TemAndHumOperateChangeScreen: () => import('./miravoPro/thermostat/TemAndHumOperateChangeScreen'),
  ThemostatScheduleListScreen: () => import('./miravoPro/thermostat/ThemostatScheduleListScreen'),
}
type Pages = { [Page in keyof typeof pages]: DetailParams }

declare module '../../core/module' {
  interface Routes
    extends
      Pages,
      Record<keyof typeof settingPages | keyof typeof largePanelPages, { thing: Thing }>,
      Record<keyof typeof onePage, { thing: Thing; id: number }>,
      Record<keyof typeof thermostatPages, { thing: Thing; detailInfo: Thermostat }> {
    /** Chooses which pages the large panel shows. */
    NewScreenSetting: { thing: Thing }
    /**
     * Sorts the pages that the large panel shows. `chosen`: the pages ticked on the previous screen, which hasn't saved
     * them yet.
     */
    PanelScreenSortScreen: { thing: Thing; chosen: readonly ShownPage[]; onSaved(): void }
    /** Edits the name and picture of a scene panel's button. `index` counts the buttons from 1. */
    SceneDetailEditingScreen: { thing: Thing; index: number }
    /** Edits a web page that the large panel offers. Without an `id`, the screen adds a new one. */
    BrowserEditScreen: { thing: Thing; id?: string }
    /**
     * The second step of a new thermostat: chooses the devices that it switches. `routeKey` is that of the first step,
     * which closes with this one.
     */
    TemAndHumOperateScreen: {
      thing: Thing
      sourceInfo: SourceInfo
      routeKey: string
      /** What the user had chosen before going back. */
      touched: Touched
      onTouched(touched: Touched): void
    }
    /** Edits a plan of a thermostat: its days, hours and temperature. Without a `plan`, the screen adds a new one. */
    ThemostatScheduleScreen: { thing: Thing; detailInfo: Thermostat; plan?: AutoPlan }
    DorrikAlarmModeSettingScreen: ModeParams
    /** Sets how the siren of a mode sounds. */
    DorrikAlarmRemindScreen: AlarmParams
    DorrikAlarmRemindMusicScreen: AlarmParams
    MiravoProAlarmModeSettingScreen: ModeParams
    MiravoProAlarmRemindScreen: AlarmParams
    /**
     * Chooses the device that the switch panel's thermostat switches. `routKey`: the first of the screens that close
     * after the choice, by default this one; with `opens`, the thermostat opens then.
     */
    SelectTaskDevice: { thing: Thing; routKey?: string; opens?: boolean }
    /**
     * Asks whether this device heats or cools. The screens from `routKey` on close after the choice; with `opens`, the
     * thermostat opens then.
     */
    SelectTemperatureMode: {
      thing: Thing
      task: Pick<Task, 'id' | 'outlet'>
      routKey: string
      opens?: boolean | undefined
    }
    /** Edits a period of the week for the thermostat or for saving energy. Without a `tid`, the screen adds a new one. */
    AddTempAndEffectiveTimePeriodScreen: { thing: Thing; feature: Feature; tid?: string }
  }
}

const panels: Family = {
  name: 'panels',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ...settingPages,
    ...largePanelPages,
    ...ownSettingPages,
    ...onePage,
    ...thermostatPages,
    NewScreenSetting: () => import('./miravoPro/screen/NewScreenSetting'),
    PanelScreenSortScreen: () => import('./miravoPro/screen/PanelScreenSortScreen'),
    SceneDetailEditingScreen: () => import('./scenePanel/SceneDetailEditingScreen'),
    BrowserEditScreen: () => import('./miravoPro/pages/BrowserEditScreen'),
    TemAndHumOperateScreen: () => import('./miravoPro/thermostat/TemAndHumOperateScreen'),
    ThemostatScheduleScreen: () => import('./miravoPro/thermostat/ThemostatScheduleScreen'),
    DorrikAlarmModeSettingScreen: page(homeHub, 'ModeScreen'),
    DorrikAlarmRemindScreen: page(homeHub, 'AlarmScreen'),
    DorrikAlarmRemindMusicScreen: () => import('./dorrik/DorrikAlarmRemindMusicScreen'),
    MiravoProAlarmModeSettingScreen: page(largePanel, 'ModeScreen'),
    MiravoProAlarmRemindScreen: page(largePanel, 'AlarmScreen'),
    SelectTaskDevice: () => import('./switchPanel/SelectTaskDevice'),
    SelectTemperatureMode: () => import('./switchPanel/SelectTemperatureMode'),
    AddTempAndEffectiveTimePeriodScreen: () => import('./switchPanel/AddTempAndEffectiveTimePeriodScreen'),
  },
  adds: {
    settingRows: [() => import('./settingRows')],
    /** Before a relay drives a motor, or a device moves to another home: refuses if a panel's thermostat switches it. */
    otherWork: [async (...args) => (await import('./heaters/leaveThermostats')).leaveThermostats(...args)],
  },
  start() {
    const watches = [
      startBehind(async () => (await import('./miravoPro/thermostat/watchDeletions')).watchDeletions, hasPanels),
      startBehind(
        async () => (await import('./heaters/followHeaters')).followHeaters,
        () => due.has('heaterOff'),
      ),
      startBehind(
        async () => (await import('./miravoPro/thermostat/changes')).followThermostats,
        () => due.has('thermostat'),
      ),
      startBehind(
        async () => (await import('./dorrik/modeScenes')).followLateScenes,
        () => due.has('guardScenes'),
      ),
    ]
    return () => watches.forEach((stop) => stop())
  },
}

export default panels
