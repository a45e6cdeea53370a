import { runInAction } from 'mobx'
import { useCallback, useEffect, useState } from 'react'
import { fullWindow } from '../../../core/look/fullWindow'
import type { ScreenNavigation } from '../../../core/module'
import { PhoneModule } from '../../../native/services'
import { onBackKey } from '../../../ui/overlays/backKey'

/** Turns full screen, sideways, on and off. It also ends with the back button and when another page covers this one. */
export function useFullScreen(navigation: ScreenNavigation): [isFull: boolean, turn: (isFull: boolean) => void] {
  const [isFull, turn] = useState(false)
  const leave = useCallback(() => turn(false), [])
  useEffect(() => navigation.addListener('blur', leave), [navigation, leave])
  useEffect(() => {
    if (!isFull) return undefined
    runInAction(() => (fullWindow.isOn = true))
    PhoneModule.lockOrientation('LANDSCAPE')
    const freeBackKey = onBackKey(leave)
    return () => {
      freeBackKey()
      PhoneModule.lockOrientation('PORTRAIT')
      runInAction(() => (fullWindow.isOn = false))
    }
  }, [isFull, leave])
  return [isFull, turn]
}
