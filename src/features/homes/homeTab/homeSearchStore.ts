import { action, observable, observableShallow } from 'mobx'
import { LocalThingStore } from '../../../things/local/LocalThingStore'
import type { Thing } from '../../../things/model/Thing'
import { getCandidates } from './homeThings'

const pageSize = 20

/** The search over the current home's things, offline ones included. */
class Store {
  @observable accessor showHomeSearchDevice = false
  @observableShallow accessor homeSearchResult: Thing[] = []
  @observable accessor pages = 1
  /** What there was when the search opened: its hits don't jump about under the finger. */
  private base: Thing[] = []

  @action setHomeSearchDevice(open: boolean): void {
    this.base = [...getCandidates(), ...LocalThingStore.localThings]
    this.showHomeSearchDevice = open
    this.setHomeSearchResult(this.base)
  }
  @action setHomeSearchResult(list: Thing[]): void {
    this.homeSearchResult = list
    this.pages = 1
  }
  search(text: string): void {
    const word = text.replace(/\s/g, '').toLowerCase()
    this.setHomeSearchResult(word ? this.base.filter(({ name }) => name.toLowerCase().includes(word)) : this.base)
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
