import { action, computed, observable } from 'mobx'
import { simplify } from '../../../core/util/simplify'
import { LocalThingStore } from '../../../things/local/LocalThingStore'
import type { Thing } from '../../../things/model/Thing'
import { SplitThing } from '../../../things/split/SplitThing'
import { getCandidates } from './homeThings'

const pageSize = 20

/** A device is also found by the names that the user has given its channels, and a channel's card by its device's name. */
function getNames(thing: Thing): string[] {
  if (thing instanceof SplitThing) return [thing.name, thing.parentThing.name] // its tags name all channels
  const named = thing.tags.channelName.filter(({ name, title }) => name !== title)
  return [thing.name, ...named.map(({ name }) => name)]
}

/**
 * The search over the current home's devices, offline ones included. Also finds devices that are added while it is
 * open.
 */
class Store {
  @observable accessor showHomeSearchDevice = false
  /** How many pages of results the list shows. */
  @observable accessor pages = 1
  @observable private accessor word = ''

  /** All devices that match. */
  @computed get homeSearchResult(): Thing[] {
    if (!this.showHomeSearchDevice) return []
    const things = [...getCandidates(), ...LocalThingStore.localThings]
    return this.word
      ? things.filter((thing) => getNames(thing).some((name) => simplify(name).includes(this.word)))
      : things
  }

  /** Opens or closes the search. */
  @action setHomeSearchDevice(open: boolean): void {
    this.showHomeSearchDevice = open
    this.search('')
  }
  @action search(text: string): void {
    this.word = simplify(text)
    this.pages = 1
  }

  /** The results on the pages that the list shows. */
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
