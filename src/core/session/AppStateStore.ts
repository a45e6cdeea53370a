import { action, observable, runInAction } from 'mobx'
import { AppState, type AppStateStatus } from 'react-native'
import { LogUtil } from '../log/LogUtil'

/** Keeps whether the app is in front: "active", "inactive" or "background". Empty until the phone reports a change. */
class AppStateStoreClass {
  @observable accessor appState: string | null = ''

  /** Begins to follow whether the app is in front. Returns a function that stops this. */
  init(): () => void {
    const subscription = AppState.addEventListener('change', (state) => this._appStateChange(state))
    return () => subscription.remove()
  }

  @action _appStateChange(state: AppStateStatus): void {
    LogUtil.info(`AppStateStore: ${this.appState} -> ${state}`)
    this.appState = state
  }

  async clear(): Promise<void> {
    runInAction(() => (this.appState = null))
  }
}

export const AppStateStore = new AppStateStoreClass()

declare module '../module' {
  interface Stores {
    appStateStore: typeof AppStateStore
  }
}
