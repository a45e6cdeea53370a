import { I18n } from '../../../core/texts/I18n'
import { changeTag } from '../../../things/changes/changeTag'
import type { Thing } from '../../../things/model/Thing'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { mostShortcuts } from '../../../ui/colour/ShortcutPickers'

/** Where a light keeps the colours and whites that its people have set aside. */
export type ShortcutTag = string

const toList = <S>(stored: unknown): S[] => (Array.isArray(stored) ? stored : [])
const isSame = (a: unknown, b: unknown): boolean => JSON.stringify(a) === JSON.stringify(b)

/** What the pickers need of them. Groups have none: there is no record of a group that could keep them. */
export function getShortcuts<S extends object>(thing: Thing, tag: ShortcutTag) {
  if (thing.groupThing) return {}
  const own = toList<S>(thing.rawTags[tag])
  const change = async (edit: (fresh: S[]) => S[] | undefined) => {
    const { error, record } = await changeTag<S>(thing, tag, (fresh) => edit(toList(fresh)) as never)
    if (error) ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
    else thing.updateTags({ [tag]: toList<S>(record) })
  }
  return {
    own,
    onKeep: (shortcut: S) =>
      void change((fresh) =>
        fresh.length < mostShortcuts && !fresh.some((one) => isSame(one, shortcut)) ? [...fresh, shortcut] : undefined,
      ),
    onRemove: (index: number) => void change((fresh) => fresh.filter((one) => !isSame(one, own[index]))),
  }
}
