import { observable } from 'mobx'

/** What the phone says of its watch; pages follow it before anything else of the watch is loaded. */
class WatchState {
  @observable accessor isPaired = false
  /** Whether the watch has our app. */
  @observable accessor isInstalled = false
}
export const watchState = new WatchState()
