import { when } from 'mobx'
import { useEffect, useRef, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import type { FoundDevices } from './FoundDevices'
import type { FoundDevice } from './PairProgress'
import { askToStop } from './questions'

/**
 * A device whose network the user joins needs the phone for itself: it waits until nobody else is being added. Who presses it
 * once more doesn't want to wait. Answers the one that waits, and what a press does.
 */
export function useTurn(
  found: FoundDevices,
  navigation: ScreenNavigation,
  begin: (device: FoundDevice) => void,
): [waiting: FoundDevice | undefined, press: (device: FoundDevice) => void] {
  const [waiting, setWaiting] = useState<FoundDevice>()
  const latest = useRef(begin)
  useEffect(() => {
    latest.current = begin
  })
  useEffect(() => {
    if (!waiting) return undefined
    return when(
      () => !found.has('pending'),
      () => {
        setWaiting(undefined)
        if (!navigation.isFocused()) return
        found.question?.close()
        latest.current(waiting)
      },
    )
  }, [found, navigation, waiting])
  const press = (device: FoundDevice) => {
    if (found.has('pending') && waiting?.deviceSSID !== device.deviceSSID) return setWaiting(device)
    askToStop(found, () => {
      setWaiting(undefined)
      begin(device)
    })
  }
  return [waiting, press]
}
