import { isSame } from '../../../things/changes/mergeEdits'
import { mayWriteTag } from '../../../things/changes/changeTag'
import { tagOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { maxShortcuts } from '../../../ui/colour/ShortcutPickers'

/** The fields of a stored colour, white or brightness, beside `br`. */
const parts = { rgb: ['r', 'g', 'b'], cct: ['ct'], w: [] } as const
export type ShortcutKind = keyof typeof parts

/**
 * The users' favourite colours and whites for the pickers; they are stored in a tag of the light. Groups have no tags, so
 * they have none. A borrower can use the owner's, but not change them. Unreadable entries stay in the tag.
 */
export function getShortcuts<S extends object>(thing: Thing, tag: string, kind: ShortcutKind) {
  if (thing.groupThing) return {}
  const isReadable = (entry: any): entry is S => ['br', ...parts[kind]].every((part) => Number.isFinite(entry?.[part]))
  const list = tagOf<readonly unknown[]>(thing, tag, (raw) => (Array.isArray(raw) ? raw : []))
  const own = list.getKnown().filter(isReadable)
  if (!mayWriteTag(thing.deviceid, tag)) return { own }
  return {
    own,
    onKeep: (shortcut: S) =>
      void list.change((fresh) => {
        const known = fresh.filter(isReadable)
        const hasRoom = known.length < maxShortcuts && !known.some((one) => isSame(one, shortcut))
        return hasRoom ? [...fresh, shortcut] : fresh
      }),
    onRemove: (index: number) => void list.change((fresh) => fresh.filter((one) => !isSame(one, own[index]))),
  }
}
