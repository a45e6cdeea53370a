import { action, computed, observable, observableRef } from 'mobx'
import { LocalThingStore } from '../../../things/local/LocalThingStore'
import type { Thing } from '../../../things/model/Thing'
import { getCandidates, getThingId } from './homeThings'

const pageSize = 20
const simplify = (text: string): string => text.replace(/\s/g, '').toLowerCase()

/** The search over the current home's things, offline ones included. It keeps ids: a load makes new things. */
class Store {
  @observable accessor showHomeSearchDevice = false
  @observable accessor pages = 1
  @observableRef private accessor found: readonly string[] = []
  /** What there was when the search opened: its hits don't jump about under the finger. */
  private base: readonly string[] = []

  @computed private get byId(): Map<string, Thing> {
    return new Map([...getCandidates(), ...LocalThingStore.localThings].map((thing) => [getThingId(thing), thing]))
  }
  @computed get homeSearchResult(): Thing[] {
    return this.found.flatMap((id) => this.byId.get(id) ?? [])
  }

  @action setHomeSearchDevice(open: boolean): void {
    this.base = open ? [...this.byId.keys()] : []
    this.showHomeSearchDevice = open
    this.setHomeSearchResult(this.base)
  }
  @action private setHomeSearchResult(ids: readonly string[]): void {
    this.found = ids
    this.pages = 1
  }
  search(text: string): void {
    const word = simplify(text)
    const things = this.byId
    this.setHomeSearchResult(
      word ? this.base.filter((id) => simplify(things.get(id)?.name ?? '').includes(word)) : this.base,
    )
  }

  get shown(): Thing[] {
    return this.homeSearchResult.slice(0, this.pages * pageSize)
  }
  get hasMore(): boolean {
    return this.homeSearchResult.length > this.pages * pageSize
  }
  @action loadMore(): void {
    if (this.hasMore) this.pages++
  }
}

export const homeSearchStore = new Store()
