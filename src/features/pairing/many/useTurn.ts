import { when } from 'mobx'
import { useEffect, useRef, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import type { FoundDevices } from './FoundDevices'
import type { FoundDevice } from './PairProgress'
import { askToStop } from './questions'

/**
 * A device whose network the user joins needs the phone for itself. It waits until no other device is being added, and begins
 * by itself unless one of them has failed, which the user has to see. A second press asks to stop the others. Answers the
 * device that waits, and what a press does.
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
    const { failures } = found
    return when(
      () => !found.has('pending'),
      () => {
        setWaiting(undefined)
        if (!navigation.isFocused() || found.failures > failures) return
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
