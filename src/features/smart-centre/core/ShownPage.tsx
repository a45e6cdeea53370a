import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import type { TextKey } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import type { Entry } from '../../../things/changes/mergeEdits'
import type { Stored } from '../../../things/changes/stored'
import { ShownList, type ShownListProps } from '../../../ui/lists/ShownList'
import { MainButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { toast } from '../../../ui/toasts/ToastUtil'
import { saveAndTell } from './saveAndTell'
import { useCloseWithHome } from './useCloseWithHome'

interface Props<T extends Entry> extends Pick<ShownListProps<T>, 'describe' | 'parts' | 'onPress'> {
  navigation: ScreenNavigation
  title: string
  /** The header while the list isn't being edited. */
  header: ReactNode
  /** The record behind the two lists. */
  open(): Stored<readonly T[]>
  /** Splits the record into the two lists. */
  divide(record: readonly T[]): { shown: readonly T[]; hidden: readonly T[] }
  /** Makes a new record, in which these entries are shown. */
  arrange(record: readonly T[], shown: readonly T[]): readonly T[]
  /** How many entries can be shown. `tip` is the toast for one too many. */
  limit?: { count: number; tip: TextKey }
  editText: string
}

/** A page with two lists: what the tab "Smart" shows, in its order, and what it hides. */
function ShownPageView<T extends Entry>(props: Props<T>) {
  const { navigation, title, header, open, divide, arrange, limit, editText, ...list } = props
  useCloseWithHome(navigation)
  const draft = useDraft(open)
  const [isEditing, setEditing] = useState(false)
  const { shown, hidden } = divide(draft.value)
  const save = async () => {
    if (!draft.isChanged || (await saveAndTell(draft))) setEditing(false)
  }
  const change = (next: readonly T[]) => {
    if (limit && next.length > limit.count && next.length > shown.length) toast(limit.tip)
    else draft.edit(arrange(draft.value, next))
  }
  const { isChanged } = draft
  return (
    <Page
      scrolls={false}
      {...(isEditing && { navigation, title, draft: { isChanged, canSave: true, save } })}
      bottom={!isEditing && <MainButton name={editText} onPress={() => setEditing(true)} />}
    >
      {!isEditing && header}
      <ShownList {...list} shown={shown} hidden={hidden} onChange={isEditing ? change : undefined} />
    </Page>
  )
}
export const ShownPage = observer(ShownPageView) as typeof ShownPageView
