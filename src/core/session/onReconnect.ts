import { reaction } from 'mobx'
import { netWorkStore } from './NetWorkStore'

/** Calls `work` each time the phone has a network again. Returns a function that stops this. */
export const onReconnect = (work: () => unknown): (() => void) =>
  reaction(
    () => netWorkStore.network.isNetConnected,
    (isBack) => void (isBack && work()),
  )
