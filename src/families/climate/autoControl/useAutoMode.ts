import { useLayoutEffect, useState } from 'react'
import type { PageDraft } from '../../../ui/page/Page'
import type { AutoMode } from './AutoMode'

/** Reads the rule, and keeps a copy to find out what the user changes. */
function startEditing(readRule: () => AutoMode): AutoMode {
  const mode = readRule()
  mode.opened = mode.copy()
  return mode
}

/**
 * The rule that the user edits on a page. `readRule` reads it from the device; the page follows the device until the user
 * changes something.
 */
export function useAutoMode(readRule: () => AutoMode): AutoMode {
  const [mode] = useState(() => startEditing(readRule)) // always the same object, as pages opened from this one change it
  const now = readRule()
  const isInUnit = mode.isFahrenheit === now.isFahrenheit
  const isCurrent = isInUnit && (mode.isChanged || now.describe() === mode.describe())
  useLayoutEffect(() => {
    if (!isCurrent) mode.takeOver(mode.isChanged ? mode.inUnit(now.isFahrenheit) : startEditing(() => now))
  })
  return mode
}

/** Tells the page that edits a rule whether there is something to save, and how to save it. */
export const draftOf = ({ isChanged, edit }: AutoMode, save: PageDraft['save']): PageDraft => ({
  isChanged,
  canSave: !edit,
  save,
})
