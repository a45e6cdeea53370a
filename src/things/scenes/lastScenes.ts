import { observable, observableRef, runInAction } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import type { Params } from '../templates/template'

const key = 'SCENE_LIST_DATA'
const maxSaved = 100

interface Saved {
  /** The user they belong to. */
  apikey: string
  records: readonly Params[]
}

/** The scenes of the home tab, saved on the phone so that the next start can show them before the cloud answers. */
class LastScenes {
  @observableRef private accessor saved: Saved | undefined
  /** Whether the phone's storage has answered. */
  @observable accessor isRead = false

  /** Reads what an earlier start has saved, unless this one has already saved newer scenes. */
  async read(): Promise<void> {
    const stored = await DataStorageUtils.get<Saved>(key)
    runInAction(() => {
      this.saved ??= stored ?? undefined
      this.isRead = true
    })
  }
  get records(): readonly Params[] {
    return this.saved?.apikey === currentUserStore.apikey ? this.saved.records : []
  }
  /** Whether scenes of this home are saved. */
  hasScenesOf(homeId?: string): boolean {
    return this.records.some(({ familyid }) => familyid === homeId)
  }
  save(scenes: readonly Params[]): void {
    const { apikey } = currentUserStore
    const next: Saved = { apikey, records: scenes.slice(0, maxSaved) }
    if (!apikey || JSON.stringify(next) === JSON.stringify(this.saved)) return
    runInAction(() => (this.saved = next))
    void DataStorageUtils.save(key, next).catch(() => undefined)
  }
  async forget(): Promise<void> {
    runInAction(() => (this.saved = undefined))
    await DataStorageUtils.delete(key)
  }
}
export const lastScenes = new LastScenes()
