import { reaction } from 'mobx'
import { netWorkStore } from '../core/session/NetWorkStore'
import { type NetworkState, watchNetwork } from '../native/network'

/**
 * Calls `onMove` when the phone has changed its network or lost it, as open connections may be dead then. `isLocal`: the
 * new network may have devices. Returns a function that stops this.
 */
export function watchPlace(onMove: (isLocal: boolean) => void): () => void {
  let type: NetworkState['type'] | undefined
  /** Name of the Wi-Fi. Known a moment after the network has changed, and only with the location permission. */
  let name = ''
  const isLocal = () => type === 'wifi' || type === 'other'
  const stops = [
    watchNetwork((state) => {
      const before = type
      type = state.isConnected ? state.type : 'none'
      if (before !== undefined && before !== type) onMove(isLocal())
    }),
    reaction(
      () => netWorkStore.network.currentWifiSSID,
      (next) => {
        if (name && next && next !== name) onMove(isLocal())
        name = next || name
      },
      { fireImmediately: true },
    ),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}
