import { useRef } from 'react'

/** The same action, deaf to further calls while it runs: a button and the keyboard's own may both start it. */
export function useSingle(action: () => Promise<unknown>): () => Promise<void> {
  const isRunning = useRef(false)
  return async () => {
    if (isRunning.current) return
    isRunning.current = true
    try {
      await action()
    } finally {
      isRunning.current = false
    }
  }
}
