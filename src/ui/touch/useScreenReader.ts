import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'

/** Whether the phone reads the screen aloud: then nothing may go that only a touch on a picture brings back. */
export function useScreenReader(): boolean {
  const [isOn, setOn] = useState(false)
  useEffect(() => {
    AccessibilityInfo.isScreenReaderEnabled().then(setOn, () => undefined)
    const listening = AccessibilityInfo.addEventListener('screenReaderChanged', setOn)
    return () => listening.remove()
  }, [])
  return isOn
}
