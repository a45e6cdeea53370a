import { BackHandler } from 'react-native'

type Handler = () => unknown
const handlers: Handler[] = []
/** Handlers of the topmost layers, such as the lock: always called first. */
const foremost: Handler[] = []

/**
 * Calls `handler` for the phone's back key and, in browsers, for Escape. The handler that was added last is called
 * first; if it returns false, the next one is called. Returns how to remove it.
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

const paused = new Set<Handler>()
/** Pauses all handlers but those of the topmost layers. Returns how to resume them. */
export function pauseBackKeys(): () => void {
  const now = handlers.filter((handler) => !paused.has(handler))
  for (const handler of now) paused.add(handler)
  return () => now.forEach((handler) => paused.delete(handler))
}

/** Calls the handlers of the back key. Returns whether one has handled it. */
export const pressBackKey = (): boolean =>
  [...handlers, ...foremost].reverse().some((handler) => !paused.has(handler) && handler() !== false)

/**
 * Starts to listen to the back key. Called by the overlay host, after the navigator has started: overlays are asked
 * before it. On a phone the navigator gets the key by itself if no handler takes it; in browsers `goBack` is called.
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
