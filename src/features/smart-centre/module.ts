import type { EnergyMember } from '../../connectivity/http/requests/energy'
import { type Module, page } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Thing } from '../../things/model/Thing'
import type { ModuleType } from './core/introductions'

declare module '../../core/module' {
  interface Routes {
    SmartCenterScreen: undefined
    SmartCenterSettingScreen: undefined
    ModuleIntroScreen: { moduleType: ModuleType }
    /** The page that follows the introduction, if the module can be used yet. */
    FirstTimeModuleIntroScreen: { moduleType: ModuleType; nextScreen?: keyof Routes }
    HomeEnvInfoScreen: undefined
    HomeEnvInfoEditScreen: undefined
    DeviceOperationListScreen: undefined
    SetDeviceOperationListScreen: undefined
    SimulatedPresenceAtHomeScreen: undefined
    RandomSwitchSetScreen: { optType: 'edit' | 'add'; id?: string }
    DeviceSelectionScreen: { selected: readonly string[]; onPressSave(devices: Thing[]): void }
    /**
     * `fromSmartCenter`: opened from the tab, whose group of meters is shown, and changes together with that of the
     * page.
     */
    DeviceConsumptionScreen: { fromSmartCenter?: boolean } | undefined
    GroupListSettingScreen: undefined
    /** Without an id a new group is made. */
    AddEditDeviceGroupScreen: { id?: string }
    DeviceChooseScreen: { selected: readonly EnergyMember[]; onChoose(members: EnergyMember[]): void }
    InputValueScreen: { title: string; value: number | undefined; onSubmit(value: number | undefined): void }
    LiveViewingEditScreen: undefined
  }
}

const loadIntroductionScreens = () => import('./core/ModuleIntroScreen')
const getStore = async () => (await import('./core/smartCenterStore')).smartCenterStore
const clearStore = async () => (await getStore()).clear()

const smartCentre: Module = {
  name: 'smart-centre',
  adds: {
    otherLocks: [
      {
        name: 'SMART_CENTER_MODULE_SIM_SET',
        change: async (...args) => (await import('./presence/leaveRules')).changeRules(...args),
      },
    ],
    otherWork: [async (thing) => (await import('./presence/leaveRules')).leaveRules(thing)],
    backUps: [async (thing) => (await import('./presence/backUpRules')).backUpRules(thing)],
    afterSignIn: [
      { name: 'smartCentre', check: () => Boolean(currentUserStore.at), do: async () => (await getStore()).init() },
    ],
    signOut: [{ name: 'smart centre', logout: clearStore, clear: clearStore }],
  },
  screens: {
    SmartCenterScreen: () => import('./core/SmartCenterScreen'),
    SmartCenterSettingScreen: () => import('./core/SmartCenterSettingScreen'),
    ModuleIntroScreen: page(loadIntroductionScreens, 'ModuleIntroScreen'),
    FirstTimeModuleIntroScreen: page(loadIntroductionScreens, 'FirstTimeModuleIntroScreen'),
    HomeEnvInfoScreen: () => import('./environment/HomeEnvInfoScreen'),
    HomeEnvInfoEditScreen: () => import('./environment/HomeEnvInfoEditScreen'),
    DeviceOperationListScreen: () => import('./operation/DeviceOperationListScreen'),
    SetDeviceOperationListScreen: () => import('./operation/SetDeviceOperationListScreen'),
    SimulatedPresenceAtHomeScreen: () => import('./presence/SimulatedPresenceAtHomeScreen'),
    RandomSwitchSetScreen: () => import('./presence/RandomSwitchSetScreen'),
    DeviceSelectionScreen: () => import('./presence/DeviceSelectionScreen'),
    DeviceConsumptionScreen: () => import('./energy/DeviceConsumptionScreen'),
    GroupListSettingScreen: () => import('./energy/GroupListSettingScreen'),
    AddEditDeviceGroupScreen: () => import('./energy/AddEditDeviceGroupScreen'),
    DeviceChooseScreen: () => import('./energy/DeviceChooseScreen'),
    InputValueScreen: () => import('./energy/InputValueScreen'),
    LiveViewingEditScreen: () => import('./cameras/LiveViewingEditScreen'),
  },
}

export default smartCentre
