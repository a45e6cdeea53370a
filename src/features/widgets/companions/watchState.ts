import { observable } from 'mobx'

/** Whether the phone has a watch with our app. Pages need this before the rest of the code for watches is loaded. */
class WatchState {
  @observable accessor isPaired = false
  /** Whether the watch has our app. */
  @observable accessor isInstalled = false
}
export const watchState = new WatchState()
