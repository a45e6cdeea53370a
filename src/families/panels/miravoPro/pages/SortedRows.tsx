import { useState } from 'react'
import { ShownList } from '../../../../ui/lists/ShownList'
import type { Picture } from '../../../../ui/touch/QXImage'

interface Entry {
  id: string
  name: string
  description?: string
  icon: Picture
}
interface Props {
  entries: readonly Entry[]
  note: string
  onSorted(ids: string[]): Promise<unknown>
  onPress?(id: string): void
}

/** A list that the user can sort. A new order is saved at once. */
export function SortedRows({ entries, note, onSorted, onPress }: Props) {
  const [moved, setMoved] = useState<readonly Entry[]>()
  const saveOrder = async (next: Entry[]) => {
    setMoved(next)
    await onSorted(next.map(({ id }) => id))
    setMoved(undefined) // after a failure the old order is back
  }
  return (
    <ShownList
      shown={moved ?? entries}
      describe={(entry) => entry}
      parts={{ shown: { title: note, empty: '' } }}
      onChange={(next) => void saveOrder(next)}
      {...(onPress && { onPress: ({ id }: Entry) => onPress(id) })}
    />
  )
}
