import { createContext, use } from 'react'
import type { AccessibilityProps } from 'react-native'
import { I18n } from '../../core/texts/I18n'

/** An action that the menu of a phone's screen reader offers in place of a gesture, such as swiping or moving a row. */
export interface ReaderAction {
  label: string
  run(): void
}
/** The actions of a row that can be moved. `step` moves it by one place. */
export const getMoves = (step: (by: 1 | -1) => void): readonly ReaderAction[] => [
  { label: I18n.t('MOVE_UP'), run: () => step(-1) },
  { label: I18n.t('MOVE_DOWN'), run: () => step(1) },
]

/** The actions of the surrounding row. */
export const ReaderActions = createContext<readonly ReaderAction[]>([])

/**
 * Props that offer the actions of the row on a control within it: screen readers look for them on the focused control,
 * not on the row.
 */
export function useReaderActions(): Pick<AccessibilityProps, 'accessibilityActions' | 'onAccessibilityAction'> {
  const actions = use(ReaderActions)
  if (!actions.length) return {}
  return {
    accessibilityActions: actions.map(({ label }) => ({ name: label, label })),
    onAccessibilityAction: ({ nativeEvent }) => actions.find(({ label }) => label === nativeEvent.actionName)?.run(),
  }
}
