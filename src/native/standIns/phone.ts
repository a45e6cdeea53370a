import type { NetworkState } from '../network'
import { phone, type PhoneInfo } from '../phone'
import { emitNative } from './emit'

/** What the simulator's panel can change on the phone. */
export interface PhoneChange extends Partial<Pick<PhoneInfo, 'os' | 'language'>> {
  /** "local": connected, but without the internet. */
  network?: 'wifi' | 'cellular' | 'local' | 'none'
}

let network: PhoneChange['network'] = 'wifi'

export function getNetworkState(): NetworkState {
  const isConnected = network !== 'none' && globalThis.navigator?.onLine !== false
  const type = network === 'cellular' ? 'cellular' : 'wifi'
  return { isConnected, isInternetReachable: isConnected && network !== 'local', type: isConnected ? type : 'none' }
}
const reportNetwork = () => emitNative('onNetworkChange', getNetworkState())

export function watchBrowserNetwork(): void {
  addEventListener('online', reportNetwork)
  addEventListener('offline', reportNetwork)
}

/** Applies a change from the panel. Another system or language restarts the app, as on a phone. */
export function changePhone({ os = phone.os, language = phone.language, network: next = network }: PhoneChange): void {
  if (os !== phone.os || language !== phone.language) {
    const url = new URL(location.href)
    url.searchParams.set('os', os)
    url.searchParams.set('lang', language)
    return location.replace(url)
  }
  if (next === network) return
  network = next
  reportNetwork()
}
