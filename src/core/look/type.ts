import type { TextStyle } from 'react-native'
import { I18n } from '../texts/I18n'
import { getFontSize, Size } from './measures'
import { currentTheme, type ThemeColors } from './theme'

interface Voice {
  /** In design pixels. */
  size: number
  weight: TextStyle['fontWeight']
  /** Height of a line beside the size. */
  line: number
  tone: keyof ThemeColors
}

/** The text styles of the app, by role. Pages have no sizes of their own. */
const voices = {
  display: { size: 60, weight: '600', line: 1.2, tone: 'headerColor' }, // the one big word or number of a page
  title: { size: 36, weight: '600', line: 1.3, tone: 'headerColor' },
  heading: { size: 34, weight: '600', line: 1.3, tone: 'textColor' },
  row: { size: 32, weight: '400', line: 1.35, tone: 'textColor' },
  body: { size: 30, weight: '400', line: 1.5, tone: 'textColor' },
  value: { size: 28, weight: '400', line: 1.35, tone: 'descColor' },
  note: { size: 26, weight: '400', line: 1.45, tone: 'descColor' },
  small: { size: 24, weight: '500', line: 1.35, tone: 'descColor' },
} as const satisfies Record<string, Voice>

export type TextRole = keyof typeof voices

/** Lines are at least this high: in a tighter one, signs that stand above a Thai or Vietnamese letter are cut. */
export const leastLine = (): number => (['th', 'vi'].includes(I18n.getCurrentLang()) ? 1.45 : 0)

export function typeStyle(role: TextRole): {
  fontSize: number
  lineHeight: number
  fontWeight: TextStyle['fontWeight']
} {
  const { size, line, weight } = voices[role]
  const fontSize = getFontSize(size)
  return { fontSize, lineHeight: Math.round(fontSize * Math.max(line, leastLine())), fontWeight: weight }
}

export const typeColor = (role: TextRole, scheme: 'light' | 'dark'): string =>
  currentTheme.themeColor[scheme][voices[role].tone]

/** Figures of equal width: what counts or runs doesn't jump. */
export const digits: TextStyle = { fontVariant: ['tabular-nums'] }

/** Corner radii, there are no others. */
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
