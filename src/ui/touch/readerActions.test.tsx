import { act, render } from '@testing-library/react'
import { useLayoutEffect } from 'react'
import { expect, test, vi } from 'vitest'
import { DragSortList } from '../lists/DragSortList'
import { SwipeButton, SwipeRow } from '../rows/SwipeRow'
import { useReaderActions } from './readerActions'

/** The actions that a phone's screen reader offers for each control. */
const offered: Record<string, ReturnType<typeof useReaderActions>> = {}
function Control({ name }: { name: string }) {
  const actions = useReaderActions()
  useLayoutEffect(() => void (offered[name] = actions))
  return null
}
const choose = (name: string, actionName: string) =>
  act(() => offered[name]!.onAccessibilityAction?.({ nativeEvent: { actionName } } as never))
const list = (name: string) => offered[name]!.accessibilityActions?.map(({ label }) => label)

test('what a swipe or a drag does can be chosen on the controls of the row', () => {
  const onDelete = vi.fn()
  const onSorted = vi.fn()
  const remove = <SwipeButton name="Delete" of="07:00" onPress={onDelete} />
  const row = (enabled: boolean) => (
    <SwipeRow enabled={enabled} renderRightActions={() => remove}>
      <Control name="timer" />
    </SwipeRow>
  )
  const { rerender } = render(row(true))
  expect(list('timer')).toEqual(['Delete'])
  choose('timer', 'Delete')
  expect(onDelete).toHaveBeenCalledOnce()
  rerender(row(false))
  expect(list('timer')).toBeUndefined()

  const draw = ({ item }: { item: string }) => <Control name={item} />
  render(<DragSortList data={['a', 'b', 'c']} keyExtractor={(item) => item} renderItem={draw} onSorted={onSorted} />)
  choose('c', 'Move up')
  expect(list('c')).toEqual(['Move up', 'Move down'])
  expect(onSorted.mock.calls).toEqual([[['a', 'c', 'b']]])
})
