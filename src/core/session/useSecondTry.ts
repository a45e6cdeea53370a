import { reaction } from 'mobx'
import { useEffect } from 'react'
import { isAwake } from './isAwake'

/** A load that failed is tried again with the next connection, or return to the app. `retry` is the same with each drawing. */
export function useSecondTry(hasFailed: boolean, retry: () => unknown): void {
  useEffect(() => (hasFailed ? reaction(isAwake, (isBack) => void (isBack && retry())) : undefined), [hasFailed, retry])
}
