import { observable, runInAction } from 'mobx'
import { AppStateStore } from './AppStateStore'
import { netWorkStore } from './NetWorkStore'

const cloud = observable({ isReturning: false })
/** Long enough to be drawn. */
const aMoment = 100

/** Somebody has the app before them, and it has a connection: what may be old, or has failed, is asked again from then on. */
export const isAwake = (): boolean =>
  netWorkStore.network.isNetConnected && AppStateStore.appState !== 'background' && !cloud.isReturning

/** The cloud can be reached again. The phone's own network may have stood all the time, as after a power cut. */
export function noteReturn(): void {
  runInAction(() => (cloud.isReturning = true))
  setTimeout(() => runInAction(() => (cloud.isReturning = false)), aMoment)
}
