import { observableShallow, runInAction } from 'mobx'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { Remote, type RemoteRecord } from './LocalThing'

/** Keeps the user's remotes on this phone. */
class Store {
  @observableShallow accessor remote_list: Remote[] = []

  async init(): Promise<void> {
    const records = await DataStorageUtils.get<RemoteRecord[]>(StorageKeys.REMOTE_2_4G_LIST)
    runInAction(() => (this.remote_list = (records ?? []).map((record) => new Remote(record))))
  }

  addRemote(remote: Remote): Promise<void> {
    return this.change([...this.remote_list, remote])
  }
  removeRemote(id: string): Promise<void> {
    return this.change(this.remote_list.filter((remote) => remote.id !== id))
  }
  async setName(id: string, name: string): Promise<void> {
    const remote = this.find(id)
    if (!remote) return
    runInAction(() => remote.setThingName(name))
    await this.save()
  }
  async setChannelName(id: string, outlet: number, name: string): Promise<void> {
    const remote = this.find(id)
    if (!remote) return
    // Channels before it that have no name of their own get their usual one: the list has no gaps.
    const count = Math.max(remote.channelName.length, outlet + 1)
    const names = Array.from({ length: count }, (_, index) =>
      index === outlet ? name : remote.getChannelNameByOutlet(index),
    )
    runInAction(() => (remote.channelName = names))
    await this.save()
  }
  async clear(): Promise<void> {
    runInAction(() => (this.remote_list = []))
    await DataStorageUtils.delete(StorageKeys.REMOTE_2_4G_LIST)
  }

  private find(id: string): Remote | undefined {
    return this.remote_list.find((remote) => remote.id === id)
  }
  private change(list: Remote[]): Promise<void> {
    runInAction(() => (this.remote_list = list))
    return this.save()
  }
  private save(): Promise<void> {
    const records = this.remote_list.map((remote) => remote.toJson())
    return DataStorageUtils.save(StorageKeys.REMOTE_2_4G_LIST, records)
  }
}

export const RemoteStore = new Store()
