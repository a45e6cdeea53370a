import { reaction } from 'mobx'
import { netWorkStore } from '../../../core/session/NetWorkStore'

/** Tries again what has failed once the phone has a network again; answers how to stop. */
export const onReconnect = (work: () => void): (() => void) =>
  reaction(
    () => netWorkStore.network.isNetConnected,
    (isBack) => isBack && work(),
  )
