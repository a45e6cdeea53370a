import { observableRef, runInAction } from 'mobx'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { type Entry, toEntries, toIds } from '../../../things/changes/mergeEdits'
import { type Stored, stored, tellCloudFailure } from '../../../things/changes/stored'
import { toast } from '../../../ui/toasts/ToastUtil'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { awaitWholeHome } from '../../../things/model/wholeHome'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { hasOneButton } from './hasOneButton'

const storageKey = 'WATCH_THINGS'
/** The error for a home whose things aren't all loaded. */
const halfHomeError = WsErrors.ERROR_HALF_HOME
const keyOfHome = (): string => `${currentUserStore.apikey} ${homeStore.currentHome.id}`

/** Which things of a home the watch has: all that it can show, until the user has chosen. */
class WatchThings {
  /** The ids of the things that the user has chosen, by user and home. */
  @observableRef private accessor chosen: Readonly<Record<string, readonly string[]>> = {}

  async load(): Promise<void> {
    const kept = await DataStorageUtils.get<typeof this.chosen>(storageKey)
    runInAction(() => (this.chosen = { ...kept, ...this.chosen }))
  }
  clear(): void {
    runInAction(() => (this.chosen = {}))
  }

  /** All things of the current home that a watch can show. */
  get offered(): Thing[] {
    return ThingsStore.thingsList.filter((thing) => DeviceFunctionCreator.isShownOnWatch(thing) && hasOneButton(thing))
  }
  /** The things of the current home that the watch shows. */
  get shown(): Thing[] {
    const ids = this.chosen[keyOfHome()]
    return ids ? this.offered.filter(({ deviceid }) => ids.includes(deviceid)) : this.offered
  }

  /** The ids of the chosen things of the current home, as a record that the page reads and saves. */
  open = (): Stored<readonly Entry[]> => {
    const home = keyOfHome()
    const getKnown = () => toEntries(this.chosen[home] ?? this.offered.map(({ deviceid }) => deviceid))
    return stored<readonly Entry[]>({
      key: `watch things of ${home}`,
      getKnown,
      read: async () => {
        // the first choice starts with all things of the home, so all must be loaded
        if (!this.chosen[home] && !(await awaitWholeHome())) throw halfHomeError
        return getKnown()
      },
      write: async (next) => {
        const choice = { [home]: toIds(next) }
        await DataStorageUtils.update(storageKey, choice)
        runInAction(() => (this.chosen = { ...this.chosen, ...choice }))
        return { error: 0 }
      },
      show: 'byItself',
      tell: (failure) =>
        failure.error === halfHomeError.error ? toast('HOME_PARTLY_LOADED') : tellCloudFailure(failure),
    })
  }
}
export const watchThings = new WatchThings()
