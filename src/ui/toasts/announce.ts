import { AccessibilityInfo } from 'react-native'
import { phone } from '../../native/phone'

/** Has screen readers say a text. Browsers hear of it by its role "alert", Android by its live region. */
export function announce(text: string): void {
  if (phone.isIOS) AccessibilityInfo.announceForAccessibility(text)
}

/** The same for what changes by itself, and has no such region: phones of both systems say it. */
export const sayAloud = (text: string): void => AccessibilityInfo.announceForAccessibility(text)
