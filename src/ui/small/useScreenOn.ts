import { useEffect } from 'react'
import { keepAwake } from '../../native/services'

/** For what people watch or wait for without a touch: a phone that locks itself ends it. */
export const useScreenOn = (isNeeded = true): void => useEffect(() => (isNeeded ? keepAwake() : undefined), [isNeeded])
