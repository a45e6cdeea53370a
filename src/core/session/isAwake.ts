import { AppStateStore } from './AppStateStore'
import { netWorkStore } from './NetWorkStore'

/** Somebody has the app before them, and it has a connection: what may be old, or has failed, is asked again from then on. */
export const isAwake = (): boolean => netWorkStore.network.isNetConnected && AppStateStore.appState !== 'background'
