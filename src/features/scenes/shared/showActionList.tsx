import type { ComponentProps } from 'react'
import type { Scheme } from '../../../core/look/ColorSchemeUtil'
import { QXActionSheet } from '../../../ui/lists/QXActionSheet'
import { TopviewGetInstance } from '../../../ui/overlays/TopviewGetInstance'
import { QXArrayView } from '../../../ui/rows/QXArrayView'

interface ActionList {
  title?: string
  data?: ComponentProps<typeof QXArrayView>['data']
  theme?: Scheme
}

const open = new Set<number>()

/** Closes one sheet, or all that `showActionList` has opened. */
export function hiddenActionList(key?: number): void {
  for (const one of key === undefined ? [...open] : [key]) {
    TopviewGetInstance().remove(one)
    open.delete(one)
  }
}

/** Short choices on a sheet at the foot of the screen; whoever acts on one closes it. Resolves with the sheet's key. */
export async function showActionList({ title = '', data = [], theme }: ActionList): Promise<number> {
  const close = () => hiddenActionList()
  const key = await TopviewGetInstance().add(
    <QXActionSheet title={title} theme={theme} onPressClose={close} onPressBlank={close}>
      <QXArrayView data={data} theme={theme} />
    </QXActionSheet>,
  )
  open.add(key)
  return key
}
