import { reaction } from 'mobx'
import { netWorkStore } from './NetWorkStore'

/** Calls `work` each time the phone has a network again; answers how to stop. */
export const onReconnect = (work: () => unknown): (() => void) =>
  reaction(
    () => netWorkStore.network.isNetConnected,
    (isBack) => void (isBack && work()),
  )
