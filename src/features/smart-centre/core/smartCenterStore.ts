import { computed, observable, observableRef, runInAction } from 'mobx'
import type { EnergyGroup } from '../../../connectivity/http/requests/energy'
import { AppConfig } from '../../../connectivity/region/AppConfig'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { getCameraInfo, isClimateSource, isSwitchable } from './facts'
import { type ModuleKey, moduleKeys } from './modules'
import type { RandomSwitch } from './randomSwitch'
import type { SmartCenterRecord } from './smartCenterHttp'

/** A module (card) of the smart centre's tab. Lists of them are in the order in which the tab shows them. */
export interface ModulePlace {
  id: ModuleKey
  hidden: boolean
}
/** The consumption of a group of meters in a week and a month, with their first days in the cloud's form: "20260301". */
export interface TotalKwh {
  weekKwh: number | undefined
  weekDate: string
  monthKwh: number | undefined
  monthDate: string
  /** The group has no meter. */
  isEmpty: boolean
}

/** The tab's content for a home. It is saved, so that the next start can show it before the cloud answers. Devices are ids. */
export interface SmartCenterCache {
  /** All modules in the user's order; undefined for the default order. */
  arranged?: readonly ModulePlace[] | undefined
  /** The devices whose readings are shown. */
  sensor: { temp?: string; humi?: string }
  cameras: readonly string[]
  /** Left out of "Still on" and "Turn all off". */
  hiddenDevices: readonly string[]
  /** The group of meters on the energy card. */
  demPanel: { groupId?: string }
  groupData: { groupList: readonly EnergyGroup[]; groupLimit: number }
  totalKwh?: TotalKwh | undefined
  presenceSimulationHomeInfo: { randomSwitches: readonly { name: string }[] }
}
const emptyHome: SmartCenterCache = {
  sensor: {},
  cameras: [],
  hiddenDevices: [],
  demPanel: {},
  groupData: { groupList: [], groupLimit: 8 },
  presenceSimulationHomeInfo: { randomSwitches: [] },
}

/** The storage keys for in which homes the user has seen the introduction to each module. */
const introductions = {
  DeviceConsumption: StorageKeys.HIDDEN_ENERGY_USAGE_INTRO_SCREEN,
  SimulatedPresenceAtHome: StorageKeys.HIDDEN_SIMULATED_PRESENCE_AT_HOME_INTRO_SCREEN,
  LiveViewing: StorageKeys.HIDDEN_LIVE_VIEWING_INTRO_SCREEN,
} as const
/** The modules that show their introduction before the first use. */
export type IntroducedModule = keyof typeof introductions
/** In which homes the user has seen the introduction to each module, by home id. */
type Seen = Partial<Record<IntroducedModule, Record<string, true>>>

/** The content of the smart tab for the current home. */
class Store {
  readonly MAX_COUNT_OF_LIVE_VIEWING = 4

  /** The tab's content for the current home. */
  @observableRef accessor home = emptyHome
  /** The rules of "Look like you're home"; undefined until their page is opened. */
  @observableRef accessor randomSwitches: readonly RandomSwitch[] | undefined = undefined
  /** Groups of meters were changed on other pages: the tab has to load them again. */
  @observable accessor refreshEnergyUsageGroupData = false
  @observableRef private accessor seen: Seen = {}

  /** The `apikey` of the user for whom `init` has run. */
  user = ''

  /** Loads which introductions were seen. Called after each sign-in. */
  async init(): Promise<void> {
    const { apikey } = currentUserStore
    const isNew = this.user !== apikey
    this.user = apikey
    if (isNew) runInAction(() => (this.seen = {}))
    for (const [name, key] of Object.entries(introductions)) {
      const stored = await DataStorageUtils.get<Record<string, true>>(apikey + key)
      if (apikey !== currentUserStore.apikey) return
      runInAction(() => (this.seen = { ...this.seen, [name]: { ...stored, ...this.seen[name as IntroducedModule] } }))
    }
  }
  hasSeen(module: IntroducedModule): boolean {
    return this.seen[module]?.[homeStore.currentHome.id] === true
  }
  /** Remembers that the user has seen the introduction to the module in this home. */
  markAsSeen(module: IntroducedModule): void {
    const here = { [homeStore.currentHome.id]: true as const }
    runInAction(() => (this.seen = { ...this.seen, [module]: { ...this.seen[module], ...here } }))
    void attempt('introduction', () => DataStorageUtils.update(currentUserStore.apikey + introductions[module], here))
  }

  /** Changes parts of `home`, the tab's content. */
  changeHome(part: Partial<SmartCenterCache>): void {
    runInAction(() => (this.home = { ...this.home, ...part }))
  }

  // Devices of the home

  /** Devices that measure temperature or humidity. */
  @computed get tempAndHumiSources(): readonly Thing[] {
    return ThingsStore.getDevices().filter((thing) => isClimateSource(thing, this.climateTypes))
  }
  /** Types of devices that measure temperature and humidity, from the cloud's configuration. */
  @computed get climateTypes(): readonly number[] {
    return AppConfig.getTypes('smartCenter', 'deviceTempAndHumiDataUiidList')
  }
  /** Cameras that can be shown. */
  @computed get supportedCameras(): readonly Thing[] {
    return ThingsStore.getDevices().filter((thing) => getCameraInfo(thing).supported)
  }
  /** The chosen cameras that are still in the home. */
  @computed get cameraInfoList(): readonly Thing[] {
    return this.home.cameras.flatMap((id) => ThingsStore.findDeviceEntityById(id) ?? [])
  }
  /** Devices that a rule of "Look like you're home" can switch. */
  @computed get randomSwitchExecutionDeviceList(): readonly Thing[] {
    return this.findSwitchable('randomSwitchExectorSupportedUiidList')
  }
  /** Devices that "Still on" can list and "Turn all off" can switch. */
  @computed get operableDevices(): readonly Thing[] {
    return this.findSwitchable('deviceOperationModuleSupportUiidList')
  }
  /** `list`: the name of a list of device types in the cloud's configuration. */
  private findSwitchable(list: string): readonly Thing[] {
    const types = AppConfig.getTypes('smartCenter', list)
    return ThingsStore.getDevices().filter((thing) => isSwitchable(thing, types))
  }

  // The order of the modules

  /** The modules in the user's order. In the default order those without devices are hidden until such devices are loaded. */
  @computed get modules(): readonly ModulePlace[] {
    if (this.home.arranged) return this.home.arranged
    const missing: Partial<Record<ModuleKey, boolean>> = {
      sensor: !this.tempAndHumiSources.length,
      cameraPanel: !this.supportedCameras.length,
    }
    return moduleKeys.map((id) => ({ id, hidden: missing[id] ?? false }))
  }

  /** Empties the tab before another home is shown. Groups of meters belong to the user, so they stay. */
  forgetHome(): void {
    runInAction(() => {
      this.home = { ...emptyHome, groupData: this.home.groupData }
      this.randomSwitches = undefined
      this.refreshEnergyUsageGroupData = false
    })
  }
  clear(): void {
    this.forgetHome()
    this.user = ''
    runInAction(() => {
      this.home = emptyHome
      this.seen = {}
    })
  }
}

export const smartCenterStore = new Store()

/** The order of the modules in a home's record; undefined if the record lacks some of them. */
export function readModules(record: SmartCenterRecord): ModulePlace[] | undefined {
  const { sensor, presenceSimulation, deviceUsage, cameraPanel, demPanel } = record
  const isWhole = sensor && presenceSimulation && deviceUsage && cameraPanel
  if (!isWhole || cameraPanel.index === undefined || cameraPanel.hidden === undefined) return undefined
  const places = { cameraPanel, sensor, demPanel, presenceSimulation, deviceUsage } // modules with the same index stay in this order
  const indexOf = (id: ModuleKey) => places[id]?.index ?? moduleKeys.indexOf(id)
  const order = (Object.keys(places) as ModuleKey[]).sort((a, b) => indexOf(a) - indexOf(b))
  return order.map((id) => ({ id, hidden: places[id]?.hidden === true }))
}
