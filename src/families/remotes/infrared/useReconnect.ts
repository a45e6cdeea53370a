import { useEffect, useRef } from 'react'
import { onReconnect } from '../../../core/session/onReconnect'

/** Tries again by itself what has failed, once the phone has a network. */
export function useReconnect(retry: () => unknown): void {
  const latest = useRef(retry)
  useEffect(() => void (latest.current = retry))
  useEffect(() => onReconnect(() => latest.current()), [])
}
