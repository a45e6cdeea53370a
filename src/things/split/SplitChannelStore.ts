import { computed } from 'mobx'
import type { Thing } from '../model/Thing'

/** Channels that the user shows as things of their own. */
class Store {
  @computed get splitChannelList(): Thing[] {
    return []
  }
  /** The order of the tab with all things. */
  readonly splitChannelSort = (a: Thing, b: Thing): number => a.index - b.index
}

export const SplitChannelStore = new Store()
