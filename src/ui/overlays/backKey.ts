import { BackHandler } from 'react-native'

type Handler = () => unknown
const handlers: Handler[] = []
/** Listeners of the topmost layers, such as the lock: always asked first. */
const foremost: Handler[] = []

/**
 * The phone's back key and, in the browser, Escape. The last handler added is asked first; one that answers false
 * passes the key on. Ends with the answer.
 */
export function onBackKey(handler: Handler, isForemost = false): () => void {
  const entry = () => handler()
  const list = isForemost ? foremost : handlers
  list.push(entry)
  return () => {
    const index = list.indexOf(entry)
    if (index >= 0) list.splice(index, 1)
  }
}

const resting = new Set<Handler>()
/** Removes all listeners but those of the topmost layers. Returns a function that puts them back. */
export function pauseBackKeys(): () => void {
  const now = handlers.filter((handler) => !resting.has(handler))
  for (const handler of now) resting.add(handler)
  return () => now.forEach((handler) => resting.delete(handler))
}

/** Whether a listener has handled it. */
export const pressBackKey = (): boolean =>
  [...handlers, ...foremost].reverse().some((handler) => !resting.has(handler) && handler() !== false)

/**
 * Begins with the overlay host: after the navigator, so that overlays are asked before it. On a phone the navigator hears
 * of the key by itself if no listener takes it; in the browser `goBack` is called.
 */
export function listenToBackKey(goBack: () => void): () => void {
  if (typeof document === 'undefined') {
    const subscription = BackHandler.addEventListener('hardwareBackPress', pressBackKey)
    return () => subscription.remove()
  }
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.defaultPrevented || event.isComposing) return
    event.preventDefault()
    if (!pressBackKey()) goBack()
  }
  document.addEventListener('keydown', onKeyDown)
  return () => document.removeEventListener('keydown', onKeyDown)
}
