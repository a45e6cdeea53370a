import type { TextStyle } from 'react-native'
import { I18n } from '../texts/I18n'
import { getFontSize, Size } from './measures'
import { currentTheme, type ThemeColors } from './theme'

interface RoleStyle {
  /** In design pixels. */
  size: number
  weight: TextStyle['fontWeight']
  /** Line height, as a multiple of the size. */
  line: number
  tone: keyof ThemeColors
}

/** The text styles of the app, by role. Pages don't set font sizes themselves. */
const roles = {
  display: { size: 60, weight: '600', line: 1.2, tone: 'headerColor' }, // the one big word or number of a page
  title: { size: 36, weight: '600', line: 1.3, tone: 'headerColor' },
  heading: { size: 34, weight: '600', line: 1.3, tone: 'textColor' },
  row: { size: 32, weight: '400', line: 1.35, tone: 'textColor' },
  body: { size: 30, weight: '400', line: 1.5, tone: 'textColor' },
  value: { size: 28, weight: '400', line: 1.35, tone: 'descColor' },
  note: { size: 26, weight: '400', line: 1.45, tone: 'descColor' },
  small: { size: 24, weight: '500', line: 1.35, tone: 'descColor' },
} as const satisfies Record<string, RoleStyle>

export type TextRole = keyof typeof roles

/** Smallest line height, as a multiple of the font size: Thai and Vietnamese have marks above their letters. */
export const minLineHeight = (): number => (['th', 'vi'].includes(I18n.getCurrentLang()) ? 1.45 : 0)

/** Size, line height and weight of a text role. */
export function typeStyle(role: TextRole): {
  fontSize: number
  lineHeight: number
  fontWeight: TextStyle['fontWeight']
} {
  const { size, line, weight } = roles[role]
  const fontSize = getFontSize(size)
  return { fontSize, lineHeight: Math.round(fontSize * Math.max(line, minLineHeight())), fontWeight: weight }
}

/** The colour of a text role. */
export const typeColor = (role: TextRole, scheme: 'light' | 'dark'): string =>
  currentTheme.themeColor[scheme][roles[role].tone]

/** Digits of equal width, so that a changing number doesn't move its neighbours. */
export const digits: TextStyle = { fontVariant: ['tabular-nums'] }

/** All corner radii that the app uses. */
export const radius = {
  get card() {
    return Size(32)
  },
  get field() {
    return Size(20)
  },
  get mark() {
    return Size(10)
  },
  round: 999,
}
