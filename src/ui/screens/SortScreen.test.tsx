/*
 * Drives the sort page through a stub of the navigation, which catches the header and the handler
 * for leaving. The tests reorder rows by keyboard, press a header button, and then look at the
 * callbacks and at the `index` of the items. That number is what the page changes in place, so it
 * has to be right after saving and restored after leaving.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import type { ScreenNavigation } from '../../core/module'
import { layers } from '../overlays/layers'
import SortScreen from './SortScreen'
import type { SortItem } from './screens'

type Header = { headerLeft(props: object): React.JSX.Element; headerRight(): React.JSX.Element }

function openSortScreen(params: Parameters<typeof SortScreen>[0]['route']['params']) {
  let header!: Header
  // Does nothing until the page subscribes. From then on `goBack` and `pop` run the page's own
  // handler, as a real departure would.
  let leave = () => {}
  const navigation = {
    setOptions: (options: Header) => (header = options),
    addListener: (_event: string, handler: () => void) => ((leave = handler), () => {}),
    isFocused: () => true,
    goBack: vi.fn(() => leave()),
    pop: vi.fn(() => leave()),
  } as unknown as ScreenNavigation & Record<'goBack' | 'pop', ReturnType<typeof vi.fn>>
  render(<SortScreen navigation={navigation} route={{ key: '', name: 'SortScreen', params }} />)
  // Renders the header from the options set last, so a press meets the page's current state.
  // Unmounting takes the button away before the test goes on.
  const press = (side: 'headerLeft' | 'headerRight') => {
    const { container, unmount } = render(header[side]({}))
    fireEvent.click(container.querySelector('button')!)
    unmount()
  }
  return { navigation, press }
}

/** Moves a row down by one with the keyboard, as a drag would. */
function moveDown(name: string) {
  // The row that takes the focus is an ancestor of its text. Space picks it up, the arrow moves it
  // by one, and the second space drops it.
  const row = screen.getByText(name).closest('[tabindex="0"]')!
  for (const key of [' ', 'ArrowDown', ' ']) fireEvent.keyDown(row, { key })
}

/**
 * Starts at 7 so that old numbers can't be mistaken for new ones, which start at 1. Each test
 * needs fresh objects, since the page writes to them.
 */
const makeRooms = (): SortItem[] => [
  { name: 'Kitchen', index: 7 },
  { name: 'Bedroom', index: 8 },
  { name: 'Hall', index: 9 },
]

test('saving hands over the items in their new order, and the numbers that follow it', () => {
  // Leaves the page as a real caller would, so the test also proves that leaving after a save
  // doesn't put the old numbers back. `navigation` is assigned further down, before this runs.
  const onRightComponentPress = vi.fn(() => navigation.pop())
  const rooms = makeRooms()
  const { press, navigation } = openSortScreen({
    sortListData: rooms,
    type: 'componentSort',
    sortDesc: 'Drag',
    navOptions: { onRightComponentPress },
  })
  expect(screen.queryByText('Drag')).toBeNull()
  moveDown('Kitchen')
  press('headerRight')
  // The order is Bedroom, Kitchen, Hall, while `rooms` itself stays as it was; read in that old
  // order, the numbers are 2, 1, 3.
  expect(onRightComponentPress.mock.calls).toEqual([[[rooms[1], rooms[0], rooms[2]]]])
  expect(rooms.map(({ index }) => index)).toEqual([2, 1, 3])
})

test('leaving without saving asks first and puts the old numbers back', () => {
  const rooms = makeRooms()
  const { press, navigation } = openSortScreen({ sortListData: rooms, type: 'componentSort' })
  moveDown('Kitchen')
  press('headerLeft')
  expect(navigation.goBack).not.toHaveBeenCalled()
  // The question is the one open layer. Closing it and then popping plays the user who leaves
  // anyway.
  expect(layers).toHaveLength(1)
  act(() => layers[0]!.close({ atOnce: true }))
  navigation.pop()
  expect(rooms.map(({ index }) => index)).toEqual([7, 8, 9])
})

test('a user who leaves before a slow answer isn’t asked once the order has been stored', () => {
  let isKept = false
  const { press, navigation } = openSortScreen({ sortListData: makeRooms(), isKept: () => isKept })
  moveDown('Kitchen')
  // Changes after the page has rendered, so the test passes only if `isKept` is asked at the
  // press.
  isKept = true
  press('headerLeft')
  expect(navigation.pop).toHaveBeenCalledTimes(1)
})
