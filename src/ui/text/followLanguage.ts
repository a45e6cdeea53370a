import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import { I18n } from '../../core/texts/I18n'
import { phone } from '../../native/phone'

/**
 * The alignment that a text needs in addition to its style. Android aligns texts with the page. iPhones align them by
 * the phone's language unless a side is named; “left” there means the side where lines begin.
 */
export function followLanguage(_content: unknown, style: StyleProp<TextStyle>): TextStyle | undefined {
  const { textAlign = 'auto' } = StyleSheet.flatten(style) ?? {}
  return phone.isIOS && textAlign === 'auto' ? { textAlign: 'left' } : undefined
}

/**
 * The alignment of a text field; with `isAtEnd` the text is at the end of its line. Android doesn't swap left and right
 * here.
 */
export function alignField(isAtEnd = false): TextStyle | undefined {
  if (phone.isIOS) return { textAlign: isAtEnd ? 'right' : 'left' }
  return isAtEnd ? { textAlign: I18n.isRTL() ? 'left' : 'right' } : undefined
}
