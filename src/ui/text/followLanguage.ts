import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import { I18n } from '../../core/texts/I18n'
import { phone } from '../../native/phone'

/**
 * Android aligns texts as the page runs. An iPhone goes by its own language, unless a side is named; "left" is then the side
 * at which the page's lines begin.
 */
export function followLanguage(_content: unknown, style: StyleProp<TextStyle>): TextStyle | undefined {
  const { textAlign = 'auto' } = StyleSheet.flatten(style) ?? {}
  return phone.isIOS && textAlign === 'auto' ? { textAlign: 'left' } : undefined
}

/** The same for what is typed into a field; `isAtEnd`: it stands at the end of its line. Android turns no side over here. */
export function alignField(isAtEnd = false): TextStyle | undefined {
  if (phone.isIOS) return { textAlign: isAtEnd ? 'right' : 'left' }
  return isAtEnd ? { textAlign: I18n.isRTL() ? 'left' : 'right' } : undefined
}
