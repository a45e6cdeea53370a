import { onNativeEvent } from './events'
import { PhoneModule } from './services'
import type { Callback } from './types'

export interface NetworkState {
  isConnected: boolean
  isInternetReachable: boolean
  type: 'wifi' | 'cellular' | 'none' | 'other'
}
export interface NetworkEvents {
  onNetworkChange: NetworkState
}

export const getNetworkState = (): Promise<NetworkState> => PhoneModule.getNetworkState()

/** Calls `callback` with the state of the network, now and after each change. Returns a function that stops this. */
export function watchNetwork(callback: Callback<NetworkState>): () => void {
  let isNews = false
  const stop = onNativeEvent('onNetworkChange', (state) => {
    isNews = true
    callback(state)
  })
  void getNetworkState().then((state) => isNews || callback(state))
  return () => {
    isNews = true
    stop()
  }
}
