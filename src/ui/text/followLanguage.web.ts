import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import { I18n } from '../../core/texts/I18n'

const beginsLeftToRight = /^\P{L}*(?![\p{Script=Arabic}\p{Script=Hebrew}])\p{L}/u
const swapped: Partial<Record<string, TextStyle['textAlign']>> = { left: 'right', right: 'left' }

/**
 * What phones do in languages that are read from right to left: "right" is the other side, and a foreign name keeps its
 * own order, so that it is cut at its end.
 */
export function followLanguage(content: unknown, style: StyleProp<TextStyle>): TextStyle | undefined {
  if (!I18n.isRTL()) return
  const { textAlign = 'auto' } = StyleSheet.flatten(style) ?? {}
  const isForeign = typeof content === 'string' && beginsLeftToRight.test(content)
  const side = textAlign !== 'auto' ? (swapped[textAlign] ?? textAlign) : isForeign && 'right'
  return { ...(isForeign && { writingDirection: 'ltr' }), ...(side && { textAlign: side }) }
}
