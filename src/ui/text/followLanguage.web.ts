import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import { I18n } from '../../core/texts/I18n'

/** Matches texts whose first letter or direction mark is read from left to right. */
const beginsLeftToRight = /^[^\p{L}\u200f]*(?![\p{Script=Arabic}\p{Script=Hebrew}])\p{L}/u
/** Matches isolated names, which don't decide the direction of the sentence around them. */
const isolated = /[\u2066-\u2068][^\u2069]*\u2069/g
const swapped: Partial<Record<string, TextStyle['textAlign']>> = { left: 'right', right: 'left' }

/**
 * The direction and alignment that a text needs in addition to its style. Does in browsers what phones do for
 * right-to-left languages: left and right are swapped, and a foreign name keeps its own order, so that it is cut at its
 * end.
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

/**
 * The alignment of a text field, which browsers would align by the language of each text. With `isAtEnd` the text is at
 * the end of its line.
 */
export const alignField = (isAtEnd = false): TextStyle => ({ textAlign: isAtEnd === I18n.isRTL() ? 'left' : 'right' })
