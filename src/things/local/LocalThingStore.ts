/*
 * Mirrors the list of remotes as a list of local things, and passes each change to `RemoteStore`.
 * Nothing here writes `localThings` except the reaction set up in `init`, so a change shows only
 * once `RemoteStore` has taken it over.
 */
import { compareShallow, observableShallow, reaction } from 'mobx'
import type { LocalThing } from './LocalThing'
import { RemoteStore } from './RemoteStore'

/** All devices that only this phone knows. Changes are passed on to the store of their kind. */
class Store {
  @observableShallow accessor localThings: LocalThing[] = []
  private stopFollowing?: () => void

  async init(): Promise<void> {
    await RemoteStore.init()
    // A second `init` ends the earlier reaction, so that there is never more than one.
    this.stopFollowing?.()
    this.stopFollowing = reaction(
      () => [...RemoteStore.remote_list],
      (remotes) => {
        // The expression makes a new array at each run, so the contents are compared to keep
        // observers from rendering the same remotes again.
        if (!compareShallow(remotes, this.localThings)) this.localThings = remotes
      },
      { fireImmediately: true },
    )
  }

  async getLocalThingById(id: string): Promise<LocalThing | undefined> {
    return this.localThings.find((thing) => thing.id === id)
  }
  removeById(id: string): Promise<void> {
    return this.changeIfKnown(id, () => RemoteStore.removeRemote(id))
  }
  setThingName(id: string, name: string): Promise<void> {
    return this.changeIfKnown(id, () => RemoteStore.setName(id, name))
  }
  setThingChannelName(id: string, outlet: number, name: string): Promise<void> {
    return this.changeIfKnown(id, () => RemoteStore.setChannelName(id, outlet, name))
  }
  clear(): Promise<void> {
    return RemoteStore.clear()
  }

  /**
   * An unknown id is ignored without an error; a failure of `work` reaches the caller.
   */
  private async changeIfKnown(id: string, work: () => Promise<void>): Promise<void> {
    if (await this.getLocalThingById(id)) await work()
  }
}

export const LocalThingStore = new Store()
