import { when } from 'mobx'
import { useEffect, useRef, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { type FoundDevices, isByHand } from './FoundDevices'
import type { FoundDevice } from './PairProgress'
import { askToStop } from './questions'

/**
 * Lets a device wait for its turn if the user has to join its network, as the phone can do nothing else meanwhile. Its turn
 * comes when no other device is being added, unless one of them has failed, which the user has to see. A second press asks
 * to stop the others. Returns the waiting device, and the function to call when a device is pressed.
 */
export function useTurn(
  found: FoundDevices,
  navigation: ScreenNavigation,
  begin: (device: FoundDevice) => void,
): [waiting: FoundDevice | undefined, press: (device: FoundDevice) => void] {
  const [waiting, setWaiting] = useState<FoundDevice>()
  const latest = useRef(begin)
  useEffect(() => {
    latest.current = ({ deviceSSID }) => {
      const device = found.devices.find((one) => one.deviceSSID === deviceSSID)
      if (device && isByHand(device)) begin(device)
      else if (device) found.press(device) // by now it can be added without the user's help, or has been
    }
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
      latest.current(device)
    })
  }
  return [waiting, press]
}
