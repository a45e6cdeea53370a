import { isSame } from '../../../things/changes/mergeEdits'
import { tagOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { mostShortcuts } from '../../../ui/colour/ShortcutPickers'

/** Of what a colour, a white and a mere brightness are made, beside `br`. */
const parts = { rgb: ['r', 'g', 'b'], cct: ['ct'], w: [] } as const
export type ShortcutKind = keyof typeof parts

/**
 * What the pickers need of the colours and whites that a light's people have set aside in one of its tags. Groups have none:
 * there is no record of a group that could keep them. What can't be read stays in the tag.
 */
export function getShortcuts<S extends object>(thing: Thing, tag: string, kind: ShortcutKind) {
  if (thing.groupThing) return {}
  const isReadable = (entry: any): entry is S => ['br', ...parts[kind]].every((part) => Number.isFinite(entry?.[part]))
  const list = tagOf<readonly unknown[]>(thing, tag, (raw) => (Array.isArray(raw) ? raw : []))
  const own = list.known().filter(isReadable)
  return {
    own,
    onKeep: (shortcut: S) =>
      void list.change((fresh) => {
        const known = fresh.filter(isReadable)
        const hasRoom = known.length < mostShortcuts && !known.some((one) => isSame(one, shortcut))
        return hasRoom ? [...fresh, shortcut] : fresh
      }),
    onRemove: (index: number) => void list.change((fresh) => fresh.filter((one) => !isSame(one, own[index]))),
  }
}
