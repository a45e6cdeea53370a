import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'

/** Whether a screen reader is on. Controls that appear only when the picture is touched must then always be visible. */
export function useScreenReader(): boolean {
  const [isOn, setOn] = useState(false)
  useEffect(() => {
    AccessibilityInfo.isScreenReaderEnabled().then(setOn, () => undefined)
    const listening = AccessibilityInfo.addEventListener('screenReaderChanged', setOn)
    return () => listening.remove()
  }, [])
  return isOn
}
