import { useCallback, useEffect, useRef, useState } from 'react'

/** Runs the action of a button. While its promise is pending, `isBusy` is true and further presses are ignored. */
export function useOnce(action: (() => unknown) | undefined): [isBusy: boolean, press: () => Promise<void>] {
  const [isBusy, setBusy] = useState(false)
  const isRunning = useRef(false)
  const latest = useRef(action)
  useEffect(() => void (latest.current = action))
  const press = useCallback(async () => {
    if (isRunning.current) return
    const answer = latest.current?.()
    if (!(answer instanceof Promise)) return
    isRunning.current = true
    setBusy(true)
    try {
      await answer
    } finally {
      isRunning.current = false
      setBusy(false)
    }
  }, [])
  return [isBusy, press]
}
