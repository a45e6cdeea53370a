import { observable, runInAction } from 'mobx'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import type { RemoteControl } from '../../native/infrared'
import { inOrder } from './inOrder'
import type { AcStatus } from './InfraredConstants'

const storageKey = 'INFRARED_AC_STATUS'
type AcStates = Record<string, AcStatus>

/** What this phone knows of the user's infrared remotes. */
class Store {
  /** At the kit. */
  @observable accessor isLogin = false
  private readonly remotes = new Map<string, RemoteControl>()
  private readonly online = new Map<string, boolean>()
  /** Written whole, one change after another. */
  private readonly next = inOrder()

  async getRemoteControl({ rid }: { rid: string }): Promise<RemoteControl | undefined> {
    return this.remotes.get(rid)
  }
  keepRemoteControl(remote: RemoteControl): void {
    this.remotes.set(remote.rid, remote)
  }

  private async readStates(): Promise<AcStates> {
    return (await DataStorageUtils.get<AcStates>(storageKey)) ?? {}
  }
  getAcStatus(deviceid: string): Promise<AcStatus | undefined> {
    return this.next(async () => (await this.readStates())[deviceid])
  }
  saveAcStatus(deviceid: string, status: AcStatus): Promise<void> {
    return this.next(async () => {
      await DataStorageUtils.save(storageKey, { ...(await this.readStates()), [deviceid]: { ...status } })
    })
  }

  saveOnlineStatus(deviceid: string, online: boolean): void {
    this.online.set(deviceid, online)
  }
  getOnlineStatus(deviceid: string): boolean | undefined {
    return this.online.get(deviceid)
  }

  /** Whoever signs in next has an account of their own at the kit, and other appliances. */
  clear(): Promise<void> {
    runInAction(() => (this.isLogin = false))
    this.remotes.clear()
    this.online.clear()
    return this.next(() => DataStorageUtils.delete(storageKey))
  }
}

export const InfraredStore = new Store()
