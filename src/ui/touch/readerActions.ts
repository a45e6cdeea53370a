import { createContext, use } from 'react'
import type { AccessibilityProps } from 'react-native'
import { I18n } from '../../core/texts/I18n'

/** What a finger does by swiping a row aside or carrying it away: phones offer it in the screen reader's menu. */
export interface ReaderAction {
  label: string
  run(): void
}
/** Of a row that is carried to another place: `step` moves it by one. */
export const getMoves = (step: (by: 1 | -1) => void): readonly ReaderAction[] => [
  { label: I18n.t('MOVE_UP'), run: () => step(-1) },
  { label: I18n.t('MOVE_DOWN'), run: () => step(1) },
]

export const ReaderActions = createContext<readonly ReaderAction[]>([])

/** For each control in such a row: a screen reader asks the focused control for actions, not the row. */
export function useReaderActions(): Pick<AccessibilityProps, 'accessibilityActions' | 'onAccessibilityAction'> {
  const actions = use(ReaderActions)
  if (!actions.length) return {}
  return {
    accessibilityActions: actions.map(({ label }) => ({ name: label, label })),
    onAccessibilityAction: ({ nativeEvent }) => actions.find(({ label }) => label === nativeEvent.actionName)?.run(),
  }
}
