import { useState } from 'react'
import type { PageDraft } from '../../../ui/page/Page'
import type { AutoMode } from './AutoMode'

function open(begin: () => AutoMode): AutoMode {
  const mode = begin()
  mode.opened = mode.copy()
  return mode
}

/**
 * The rule that an editor works on. `begin` reads it from the device; the page follows the device until the user changes
 * something.
 */
export function useAutoMode(begin: () => AutoMode): [mode: AutoMode, replace: (mode: AutoMode) => void] {
  const [mode, replace] = useState(() => open(begin))
  const now = begin()
  const isInUnit = mode.isFahrenheit === now.isFahrenheit
  if (isInUnit && (mode.isChanged || now.describe() === mode.describe())) return [mode, replace]
  const next = mode.isChanged ? mode.inUnit(now.isFahrenheit) : open(() => now)
  replace(next)
  return [next, replace]
}

/** What its page saves. */
export const draftOf = ({ isChanged, edit }: AutoMode, save: PageDraft['save']): PageDraft => ({
  isChanged,
  canSave: isChanged || !edit,
  save,
})
