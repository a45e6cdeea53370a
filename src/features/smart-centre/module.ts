import type { EnergyMember } from '../../connectivity/http/requests/energy'
import { type Module, page } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Thing } from '../../things/model/Thing'
import type { ModuleType } from './core/introductions'

declare module '../../core/module' {
  interface Routes {
    /** The tab "Smart", with cards for the indoor climate, energy, cameras and more. */
    SmartCenterScreen: undefined
    SmartCenterSettingScreen: undefined
    ModuleIntroScreen: { moduleType: ModuleType }
    /** Explains a module before its first use. `nextScreen`: opened afterwards, if the module can be used yet. */
    FirstTimeModuleIntroScreen: { moduleType: ModuleType; nextScreen?: keyof Routes }
    /** Shows the home's temperatures and humidities, by room. */
    HomeEnvInfoScreen: undefined
    HomeEnvInfoEditScreen: undefined
    /** Lists the devices that are on. */
    DeviceOperationListScreen: undefined
    SetDeviceOperationListScreen: undefined
    /** Lists the rules that switch devices on and off while nobody is at home. */
    SimulatedPresenceAtHomeScreen: undefined
    /** Edits one of these rules: its devices, times and days. */
    RandomSwitchSetScreen: { optType: 'edit' | 'add'; id?: string }
    /** Chooses the devices of such a rule. */
    DeviceSelectionScreen: { selected: readonly string[]; onPressSave(devices: Thing[]): void }
    /** The energy that a group of meters has used. `fromSmartCenter`: the tab follows the choice of the group. */
    DeviceConsumptionScreen: { fromSmartCenter?: boolean } | undefined
    /** Lists the user's groups of meters. */
    GroupListSettingScreen: undefined
    /** Edits a group of meters. Without an id a new one is made. */
    AddEditDeviceGroupScreen: { id?: string }
    DeviceChooseScreen: { selected: readonly EnergyMember[]; onChoose(members: EnergyMember[]): void }
    /** Asks for an amount in kWh. */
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
    /** When channels are set to exclude each other: changes the rules for an empty home accordingly. */
    otherLocks: [
      {
        name: 'SMART_CENTER_MODULE_SIM_SET',
        change: async (...args) => (await import('./presence/leaveRules')).changeRules(...args),
      },
    ],
    /** Before a device changes its work, for example to drive a motor: takes it out of these rules. */
    otherWork: [async (...args) => (await import('./presence/leaveRules')).leaveRules(...args)],
    /** Saves these rules before, so that they can be restored if the device refuses. */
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
