/*
 * Checks that rows offer their gestures to screen readers as actions. A `Control` inside a row
 * notes what the hook returns under its own name, and the helpers read the labels or run an action
 * from there.
 */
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
  // Without a list of dependencies this runs after each render, so the noted actions are the
  // latest ones, also once there are none.
  useLayoutEffect(() => void (offered[name] = actions))
  return null
}
const chooseAction = (name: string, actionName: string) =>
  act(() => offered[name]!.onAccessibilityAction?.({ nativeEvent: { actionName } } as never))
const listActions = (name: string) => offered[name]!.accessibilityActions?.map(({ label }) => label)

test('users of screen readers can choose what others do by swiping or dragging a row', () => {
  const onDelete = vi.fn()
  const onSorted = vi.fn()
  const remove = <SwipeButton name="Delete" of="07:00" onPress={onDelete} />
  const row = (enabled: boolean) => (
    <SwipeRow enabled={enabled} renderRightActions={() => remove}>
      <Control name="timer" />
    </SwipeRow>
  )
  const { rerender } = render(row(true))
  expect(listActions('timer')).toEqual(['Delete'])
  chooseAction('timer', 'Delete')
  expect(onDelete).toHaveBeenCalledOnce()
  rerender(row(false))
  // The hook returns an empty object without actions, hence undefined and not an empty list.
  expect(listActions('timer')).toBeUndefined()

  const draw = ({ item }: { item: string }) => <Control name={item} />
  render(<DragSortList data={['a', 'b', 'c']} keyExtractor={(item) => item} renderItem={draw} onSorted={onSorted} />)
  chooseAction('c', 'Move up')
  expect(listActions('c')).toEqual(['Move up', 'Move down'])
  // Moving `c` up swaps it with `b`, and the callback gets the whole new order.
  expect(onSorted.mock.calls).toEqual([[['a', 'c', 'b']]])
})
