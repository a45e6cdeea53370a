import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'

/** Whether a screen reader is on. Controls that hide until the picture is touched must then stay visible. */
export function useScreenReader(): boolean {
  const [isOn, setOn] = useState(false)
  useEffect(() => {
    AccessibilityInfo.isScreenReaderEnabled().then(setOn, () => undefined)
    const listening = AccessibilityInfo.addEventListener('screenReaderChanged', setOn)
    return () => listening.remove()
  }, [])
  return isOn
}
