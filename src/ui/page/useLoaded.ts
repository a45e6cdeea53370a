import { useCallback, useEffect, useState } from 'react'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { useSecondTry } from '../../core/session/useSecondTry'

/**
 * Loads a value when a page opens, and again when `key` changes. After a failure it is loaded again with `retry`, or by
 * itself with the next connection.
 */
export function useLoaded<T>(key: string, load: () => Promise<T>) {
  const [state, setState] = useState<{ value?: T; hasFailed: boolean }>({ hasFailed: false })
  const [turn, setTurn] = useState(0)
  useEffect(() => {
    let isOver = false
    void load().then(
      (value) => isOver || setState({ value, hasFailed: false }),
      (error) => {
        LogUtil.warn('useLoaded ', nameFailure(error))
        if (!isOver) setState({ hasFailed: true })
      },
    )
    return () => void (isOver = true)
    // oxlint-disable-next-line react/exhaustive-deps -- the function is another one with each render
  }, [key, turn])
  /** Loads the value again. The old one stays until the new one is there. */
  const refresh = useCallback(() => setTurn((last) => last + 1), [])
  const retry = useCallback(() => {
    setState({ hasFailed: false })
    refresh()
  }, [refresh])
  useSecondTry(state.hasFailed, retry)
  return { ...state, retry, refresh }
}
