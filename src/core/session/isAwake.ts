import { observable, runInAction } from 'mobx'
import { AppStateStore } from './AppStateStore'
import { netWorkStore } from './NetWorkStore'

/** How often the cloud could be reached again. The phone's own network may have been there all the time. */
const returns = observable.box(1)

/**
 * 0 while the app is in the background or the phone has no network; else a number that changes with each return of the
 * cloud. What may be old, or has failed, is asked again whenever it changes.
 */
export const isAwake = (): number =>
  netWorkStore.network.isNetConnected && AppStateStore.appState !== 'background' ? returns.get() : 0

/** The cloud can be reached again. */
export const noteReturn = (): void => runInAction(() => returns.set(returns.get() + 1))
