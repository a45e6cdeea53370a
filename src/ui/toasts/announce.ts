import { AccessibilityInfo } from 'react-native'
import { phone } from '../../native/phone'

/**
 * Makes screen readers say a text that is also shown as an alert. Only iPhones need this: Android and browsers say
 * alerts by themselves.
 */
export function announce(text: string): void {
  if (phone.isIOS) AccessibilityInfo.announceForAccessibility(text)
}

/** Makes screen readers on all phones say a text that isn't shown as an alert. */
export const sayAloud = (text: string): void => AccessibilityInfo.announceForAccessibility(text)
