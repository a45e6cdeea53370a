import type { Result } from '../../../core/result'
import { changeTag } from '../../../things/changes/changeTag'
import type { ButtonConfig } from '../../../things/model/DeviceTags'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'

type Stored = Partial<ButtonConfig>
const edited = ['name', 'iconIndex'] as const

/** The user's order, names and pictures; what the user has left alone stays as somebody else may have set it meanwhile. */
export function applyEdits(before: readonly ButtonConfig[], wanted: readonly ButtonConfig[], fresh: readonly Stored[]) {
  return wanted.map((button) => {
    const opened = before.find(({ id }) => id === button.id)
    const now = fresh.find(({ id }) => id === button.id)
    const kept = edited.filter((field) => now?.[field] !== undefined && button[field] === opened?.[field])
    const theirs = Object.fromEntries(kept.map((field) => [field, now![field]]))
    const next = { ...now, ...button, ...theirs }
    return { ...next, name: next.name || button.name }
  })
}

export async function saveButtons(
  thing: Thing,
  before: readonly ButtonConfig[],
  wanted: readonly ButtonConfig[],
): Promise<Result> {
  const change = (fresh: object) => applyEdits(before, wanted, Object.values(fresh)) as never
  const changed = await changeTag(thing, 'qx_button_config', change)
  if (changed.error === 0) (findCurrent(thing) ?? thing).tags.merge({ qx_button_config: changed.record })
  return changed
}
