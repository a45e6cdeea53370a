import { BackHandler } from 'react-native'

type Handler = () => unknown
const handlers: Handler[] = []
/** Of what stands above everything else, whenever that was opened. */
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
/** Those who hear the key now, but for what stands above everything else, hear nothing until they are called back. */
export function restBackKeys(): () => void {
  const now = handlers.filter((handler) => !resting.has(handler))
  for (const handler of now) resting.add(handler)
  return () => now.forEach((handler) => resting.delete(handler))
}

/** Whether a listener has handled it. */
export const pressBackKey = (): boolean =>
  [...handlers, ...foremost].reverse().some((handler) => !resting.has(handler) && handler() !== false)

/**
 * Begins with the overlay host: after the navigator, so that overlays are asked before it. On a phone the navigator hears
 * of what nobody took by itself; in the browser `goBack` is called.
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
