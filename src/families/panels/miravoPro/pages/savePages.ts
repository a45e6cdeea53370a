import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { inTurn } from '../../../../things/changes/changeRecord'
import type { Thing } from '../../../../things/model/Thing'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { fillRelation, guessType, type Related, relationOf } from '../relation'
import { showPage } from '../screen/shownPages'
import { getThermostats } from '../thermostat/record'
import { getShowable, type Kind, pageIds, pageOf, type PanelPage } from './content'

/** A change of one page; `change` gets the newest content and returns the next. */
export interface PageChange {
  id: number
  change(fresh: PanelPage): PanelPage
}

/**
 * The things that the cloud lets the panel see after the change: those on its pages, and those that its thermostats need.
 */
function toRelation(
  record: readonly Related[],
  panel: Thing,
  changed: readonly number[],
  added: readonly Related[],
): Related[] {
  const fresh = fillRelation(panel, record)
  const [own, others] = [true, false].map((isChanged) =>
    pageIds
      .filter((id) => changed.includes(id) === isChanged)
      .flatMap((id) =>
        pageOf(panel, 'device', id)
          .getKnown()
          .items.map((item, index) => ({ id: item.id, index })),
      ),
  ) as [{ id: string; index: number }[], { id: string; index: number }[]]
  const needed = getThermostats(panel).flatMap((one) => [one.trigger, ...one.operations])
  const isOwn = new Set(own.map(({ id }) => id))
  const isKept = new Set([...others.map(({ id }) => id), ...needed])
  const known = new Map([...added, ...fresh].map((entry) => [entry.id, entry]))
  return [
    ...fresh.filter(({ id }) => isKept.has(id) && !isOwn.has(id)),
    ...own.map(({ id, index }) => ({ type: guessType(id), ...known.get(id), id, index })),
  ]
}

/**
 * Changes the pages, then the cloud's record of what the panel may see. If one of them fails, all pages are restored.
 */
async function write(panel: Thing, kind: Kind, changes: readonly PageChange[], added: readonly Related[]) {
  const relation = relationOf(panel)
  if (kind === 'device') await relation.refresh!()
  const before = new Map<number, PanelPage>()
  /** Restores the pages: otherwise they would show things that the panel may not see. */
  const undo = async () => {
    for (const [id, page] of [...before].reverse()) await pageOf(panel, kind, id).change(() => page)
    return false
  }
  for (const { id, change } of changes) {
    const note = (fresh: PanelPage) => {
      before.delete(id) // undone in reverse order, as a page may have been changed twice
      before.set(id, fresh)
      return change(fresh)
    }
    if (!(await pageOf(panel, kind, id).change(note))) return undo()
  }
  const ids = changes.map(({ id }) => id)
  if (kind === 'device' && !(await relation.change((fresh) => toRelation(fresh, panel, ids, added)))) {
    toast('OPERATE_FAIL')
    return undo()
  }
  // the user may have hidden a page that wasn't empty
  const isFilled = (id: number) => !before.get(id)?.items.length && pageOf(panel, kind, id).getKnown().items.length > 0
  for (const id of ids.filter(isFilled)) await showPage(panel, getShowable(kind, id))
  return true
}

/**
 * Changes pages of the panel, one after the other, and lets the panel see and switch what is on them. `added` are the
 * entries that no page had before. Tells the user about a failure, and returns false.
 */
export const savePages = (
  panel: Thing,
  kind: Kind,
  changes: readonly PageChange[],
  added: readonly Related[] = [],
): Promise<boolean> =>
  inTurn(`pages of ${panel.deviceid}`, async () => {
    if (!netWorkStore.network.isNetConnected) {
      toast('NETWORK_DISABLE')
      return false
    }
    try {
      return await write(panel, kind, changes, added)
    } catch (failure) {
      LogUtil.warn('ConfigureDeviceGroupScreen ', nameFailure(failure))
      toast('OPERATE_FAIL')
      return false
    }
  })
