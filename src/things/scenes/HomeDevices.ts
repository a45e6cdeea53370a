import { observable, runInAction } from 'mobx'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../core/log/LogUtil'
import { toDevices } from '../model/toDevices'
import { homeStore } from '../model/HomeStore'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { loadSceneTypes } from '../templates/later'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'

/** The cloud's `itemType` of the user's own devices. */
const myDevice = 1

/** Gives an editor the devices of each home. Homes other than the current one are read once. */
export class HomeDevices {
  private readonly others = observable.map<string, Thing[]>({}, { deep: false })

  /** The home's devices; none until `read` has loaded them. */
  get(homeId: string): readonly Thing[] {
    return homeId === homeStore.currentHome.id ? ThingsStore.thingsList : (this.others.get(homeId) ?? [])
  }
  isKnown(homeId: string): boolean {
    return homeId === homeStore.currentHome.id || this.others.has(homeId)
  }
  /** Reads the home's devices. False if that fails, after a message, or if the user didn't wait. */
  async read(homeId: string): Promise<boolean> {
    if (this.isKnown(homeId)) return true
    const reading = this.load(homeId)
    return (await LoadingUtil.during(reading)) && reading
  }
  private async load(homeId: string): Promise<boolean> {
    try {
      const items = await HomeHttp.httpReadTheHomeThingList({ familyid: homeId })
      if (!items) throw new Error('no list')
      const things = await toDevices(items.filter(({ itemType }) => itemType === myDevice))
      await loadSceneTypes(things)
      for (const thing of things) thing.checkSplitChannelDevice()
      runInAction(() => this.others.set(homeId, things))
      return true
    } catch (error) {
      LogUtil.error('SceneDeviceListScreen ', 'home ', (error as Error)?.message)
      HttpErrorCodes.interceptorWithV2(error)
      return false
    }
  }
}
