import { reaction } from 'mobx'
import { netWorkStore } from './NetWorkStore'

/** Tries again what has failed once the phone has a network again; answers how to stop. */
export const onReconnect = (work: () => unknown): (() => void) =>
  reaction(
    () => netWorkStore.network.isNetConnected,
    (isBack) => void (isBack && work()),
  )
