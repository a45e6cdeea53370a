import { BackHandler } from 'react-native'
import { navigationRef } from '../../core/navigation/navigation'

type Handler = () => unknown
const handlers: Handler[] = []

/**
 * The phone's back key and, in the browser, Escape. The last handler added is asked first; one that answers false
 * passes the key on. Ends with the answer.
 */
export function onBackKey(handler: Handler): () => void {
  const entry = () => handler()
  handlers.push(entry)
  return () => {
    const index = handlers.indexOf(entry)
    if (index >= 0) handlers.splice(index, 1)
  }
}

/** Whether somebody has dealt with it. */
export const pressBackKey = (): boolean => [...handlers].reverse().some((handler) => handler() !== false)

function onKeyDown(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.defaultPrevented || event.isComposing) return
  event.preventDefault()
  if (!pressBackKey() && navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack()
}

/** Begins with the overlay host: after the navigator, so that overlays are asked before it. */
export function listenToBackKey(): () => void {
  if (typeof document === 'undefined') {
    const subscription = BackHandler.addEventListener('hardwareBackPress', pressBackKey)
    return () => subscription.remove()
  }
  document.addEventListener('keydown', onKeyDown)
  return () => document.removeEventListener('keydown', onKeyDown)
}
