import { useEffect, useRef } from 'react'
import { onReconnect } from '../../../core/session/onReconnect'

/** Calls `retry` whenever the phone has a network again. */
export function useReconnect(retry: () => unknown): void {
  const latest = useRef(retry)
  useEffect(() => void (latest.current = retry))
  useEffect(() => onReconnect(() => latest.current()), [])
}
