import { observable, runInAction } from 'mobx'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import type { RemoteControl } from '../../native/infrared'
import type { AcStatus } from './InfraredConstants'

const storageKey = 'INFRARED_AC_STATUS'
type AcStates = Record<string, AcStatus>

/**
 * Keeps key tables, states and online states of the user's infrared remotes on this phone. The "kit" is the outside service
 * that has the codes of remotes.
 */
class Store {
  /** Whether the user is signed in to the kit. */
  @observable accessor isLogin = false
  private readonly remotes = new Map<string, RemoteControl>()
  private readonly online = new Map<string, boolean>()

  /** The remote with its keys, if this phone has loaded it since the start. */
  async getRemoteControl({ rid }: { rid: string }): Promise<RemoteControl | undefined> {
    return this.remotes.get(rid)
  }
  keepRemoteControl(remote: RemoteControl): void {
    this.remotes.set(remote.rid, remote)
  }

  /** The last state that was sent to an air conditioner, as it never reports one. */
  async getAcStatus(deviceid: string): Promise<AcStatus | undefined> {
    return (await DataStorageUtils.get<AcStates>(storageKey))?.[deviceid]
  }
  saveAcStatus(deviceid: string, status: AcStatus): Promise<void> {
    return DataStorageUtils.change<AcStates>(storageKey, (states) => ({ ...states, [deviceid]: { ...status } }))
  }

  /** Keeps whether a blaster is online, as the kit's cloud has answered. */
  saveOnlineStatus(deviceid: string, online: boolean): void {
    this.online.set(deviceid, online)
  }
  getOnlineStatus(deviceid: string): boolean | undefined {
    return this.online.get(deviceid)
  }

  /** Forgets everything at a sign-out. */
  clear(): Promise<void> {
    runInAction(() => (this.isLogin = false))
    this.remotes.clear()
    this.online.clear()
    return DataStorageUtils.delete(storageKey)
  }
}

export const InfraredStore = new Store()
