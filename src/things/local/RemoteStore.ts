/*
 * Keeps the imitated remotes in two places: as records in the phone's storage and as observable
 * `Remote` objects for the pages. Adding, removing and renaming first rewrite the stored list as
 * it is at that moment, then repeat the change on the objects. The two are computed separately, so
 * what another tab has stored isn't overwritten by this tab's older list.
 */
import { observableShallow, runInAction } from 'mobx'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import { Remote, type RemoteRecord } from './LocalThing'

type Records = readonly RemoteRecord[]
/** Changes the stored list itself, as another tab may have changed it. */
const changeStored = (next: (records: Records) => Records): Promise<void> =>
  DataStorageUtils.change<Records>(StorageKeys.REMOTE_2_4G_LIST, (records) => next(records ?? []))
/** Changes one stored remote. */
const changeOne = (id: string, next: (record: RemoteRecord) => RemoteRecord): Promise<void> =>
  changeStored((records) => records.map((record) => (record.id === id ? { ...record, ...next(record) } : record)))

/** The remotes that this phone imitates, stored only here. A change that can't be stored fails, and isn't shown. */
class Store {
  @observableShallow accessor remote_list: Remote[] = []

  async init(): Promise<void> {
    const records = (await DataStorageUtils.get<RemoteRecord[]>(StorageKeys.REMOTE_2_4G_LIST)) ?? []
    // The constructor of `Remote` asks for its template at once, so the templates have to be
    // loaded before. Without any records the loading is spared.
    if (records.length) await DeviceTemplateRegistry.loadAll()
    runInAction(() => (this.remote_list = records.map((record) => new Remote(record))))
  }

  async addRemote(remote: Remote): Promise<void> {
    await changeStored((records) => [...records, remote.toJson()])
    runInAction(() => (this.remote_list = [...this.remote_list, remote]))
  }
  async removeRemote(id: string): Promise<void> {
    await changeStored((records) => records.filter((record) => record.id !== id))
    runInAction(() => (this.remote_list = this.remote_list.filter((remote) => remote.id !== id)))
  }
  /**
   * Looks the remote up among the shown ones; an unknown id changes nothing. If another tab has
   * removed the record, `changeOne` matches none and doesn't bring it back.
   */
  async setName(id: string, name: string): Promise<void> {
    const remote = this.find(id)
    if (!remote) return
    await changeOne(id, () => ({ name }))
    runInAction(() => remote.setThingName(name))
  }
  /**
   * With the names ['Up'], outlet 2 and 'Down', the length is max(1, 3) = 3 and the result ['Up',
   * 'Channel 2', 'Down'].
   */
  async setChannelName(id: string, outlet: number, name: string): Promise<void> {
    const remote = this.find(id)
    if (!remote) return
    // earlier channels without a name get their default one, as the list can't have gaps
    const rename = (names: readonly string[]) =>
      Array.from({ length: Math.max(names.length, outlet + 1) }, (_, index) =>
        index === outlet ? name : (names[index] ?? remote.getChannelNameByOutlet(index)),
      )
    // `rename` runs once on the stored names and once on the shown ones, as the two may differ.
    await changeOne(id, ({ channelName = [] }) => ({ channelName: rename(channelName) }))
    runInAction(() => (remote.channelName = rename(remote.channelName)))
  }
  async clear(): Promise<void> {
    runInAction(() => (this.remote_list = []))
    await DataStorageUtils.delete(StorageKeys.REMOTE_2_4G_LIST)
  }

  private find(id: string): Remote | undefined {
    return this.remote_list.find((remote) => remote.id === id)
  }
}

export const RemoteStore = new Store()
