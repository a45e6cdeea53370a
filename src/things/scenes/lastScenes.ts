import { observable, observableRef, runInAction } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import type { Params } from '../templates/template'

const key = 'SCENE_LIST_DATA'
/** More than anybody looks through above the devices. */
const mostKept = 100

interface Kept {
  /** Whose they are. */
  apikey: string
  records: readonly Params[]
}

/** The scenes above the devices, as the cloud has sent them last: a start shows them at once, as it does the devices. */
class LastScenes {
  @observableRef private accessor kept: Kept | undefined
  /** Before that nobody knows whether there are any. */
  @observable accessor isRead = false

  async read(): Promise<void> {
    const stored = await DataStorageUtils.get<Kept>(key)
    runInAction(() => {
      this.kept ??= stored ?? undefined
      this.isRead = true
    })
  }
  get records(): readonly Params[] {
    return this.kept?.apikey === currentUserStore.apikey ? this.kept.records : []
  }
  isIn(homeId?: string): boolean {
    return this.records.some(({ familyid }) => familyid === homeId)
  }
  keep(scenes: readonly Params[]): void {
    const { apikey } = currentUserStore
    const next: Kept = { apikey, records: scenes.slice(0, mostKept) }
    if (!apikey || JSON.stringify(next) === JSON.stringify(this.kept)) return
    runInAction(() => (this.kept = next))
    void DataStorageUtils.save(key, next).catch(() => undefined)
  }
  async forget(): Promise<void> {
    runInAction(() => (this.kept = undefined))
    await DataStorageUtils.delete(key)
  }
}
export const lastScenes = new LastScenes()
