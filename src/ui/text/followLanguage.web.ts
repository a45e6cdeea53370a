import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import { I18n } from '../../core/texts/I18n'

/** By the first letter or mark of direction. */
const beginsLeftToRight = /^[^\p{L}\u200f]*(?![\p{Script=Arabic}\p{Script=Hebrew}])\p{L}/u
/** Isolated names don't decide the direction of the sentence around them. */
const isolated = /[\u2066-\u2068][^\u2069]*\u2069/g
const swapped: Partial<Record<string, TextStyle['textAlign']>> = { left: 'right', right: 'left' }

/**
 * What phones do in languages that are read from right to left: "right" is the other side, and a foreign name keeps its
 * own order, so that it is cut at its end.
 */
export function followLanguage(content: unknown, style: StyleProp<TextStyle>): TextStyle | undefined {
  if (!I18n.isRTL()) return
  const { textAlign = 'auto' } = StyleSheet.flatten(style) ?? {}
  const text = typeof content === 'string' ? content : ''
  const sentence = text.replaceAll(isolated, '')
  const beginsForeign = beginsLeftToRight.test(text)
  const isForeign = beginsForeign && (beginsLeftToRight.test(sentence) || !/\p{L}/u.test(sentence))
  const side = textAlign !== 'auto' ? (swapped[textAlign] ?? textAlign) : isForeign && 'right'
  return { ...(beginsForeign && { writingDirection: isForeign ? 'ltr' : 'rtl' }), ...(side && { textAlign: side }) }
}

/** For a text field, which would else align each text by its own language; `isAtEnd`: the text stands at the end of its line. */
export const alignField = (isAtEnd = false): TextStyle => ({ textAlign: isAtEnd === I18n.isRTL() ? 'left' : 'right' })
