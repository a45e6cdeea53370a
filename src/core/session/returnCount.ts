import { observable, runInAction } from 'mobx'
import { AppStateStore } from './AppStateStore'
import { netWorkStore } from './NetWorkStore'

/** Counts how often the cloud became reachable again. */
const returns = observable.box(1)

/**
 * 0 while the app is in the background or the phone has no network; else a number that changes with each return of the
 * cloud. Observers reload old or failed data whenever the number changes.
 */
export const getReturnCount = (): number =>
  netWorkStore.network.isNetConnected && AppStateStore.appState !== 'background' ? returns.get() : 0

/** Changes the number of `getReturnCount`. Call it when the cloud can be reached again after a failure. */
export const noteReturn = (): void => runInAction(() => returns.set(returns.get() + 1))
