import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useState } from 'react'
import { isAwake } from '../../core/session/isAwake'

const period = 10_000

/** Whether the page that draws this is the one in front. */
export function useInFront(): boolean {
  const navigation = use(NavigationContext)
  const [isInFront, setInFront] = useState(() => navigation?.isFocused() ?? true)
  useEffect(() => {
    const stops = [
      navigation?.addListener('focus', () => setInFront(true)),
      navigation?.addListener('blur', () => setInFront(false)),
    ]
    return () => stops.forEach((stop) => stop?.())
  }, [navigation])
  return isInFront
}

/**
 * What the cloud keeps and nobody reports, asked every ten seconds while somebody has the page before them. For observers.
 * `ask` is the same function with each drawing, and tells no failure: the page says how old its state is.
 */
export function useFresh(ask: (() => unknown) | undefined): void {
  const isHere = useInFront() && isAwake()
  useEffect(() => {
    if (!ask || !isHere) return
    void ask()
    const timer = setInterval(ask, period)
    return () => clearInterval(timer)
  }, [ask, isHere])
}
