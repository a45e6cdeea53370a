import { useCallback, useEffect, useState } from 'react'
import { useSecondTry } from '../../core/session/useSecondTry'

/**
 * Something that a page asks for when it opens, again when the user tries, and with the next connection if it has failed.
 * `key` says of what it is.
 */
export function useLoaded<T>(key: string, load: () => Promise<T>) {
  const [state, setState] = useState<{ value?: T; hasFailed: boolean }>({ hasFailed: false })
  const [turn, setTurn] = useState(0)
  useEffect(() => {
    let isOver = false
    void load().then(
      (value) => isOver || setState({ value, hasFailed: false }),
      () => isOver || setState({ hasFailed: true }),
    )
    return () => void (isOver = true)
    // oxlint-disable-next-line react/exhaustive-deps -- the function is another one with each render
  }, [key, turn])
  /** What is known stays until the answer is there. */
  const refresh = useCallback(() => setTurn((last) => last + 1), [])
  const retry = useCallback(() => {
    setState({ hasFailed: false })
    refresh()
  }, [refresh])
  useSecondTry(state.hasFailed, retry)
  return { ...state, retry, refresh }
}
