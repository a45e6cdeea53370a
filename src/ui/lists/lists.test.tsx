/*
 * Renders sheets, lists and tab views in a DOM and works them by clicks, keys and refs, as a user
 * or caller would. Open overlays are read from the shared `layers` array, which outlives a single
 * test, so a test that opens one closes it at once before it ends. The local colour scheme is
 * shared in the same way and is set back to light.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable } from 'mobx'
import { createRef, type ReactNode, useState } from 'react'
import { Text } from 'react-native'
import { expect, test, vi } from 'vitest'
import { setLocalColorScheme } from '../../core/look/ColorSchemeUtil'
import { pressBackKey } from '../overlays/backKey'
import { layers } from '../overlays/layers'
import { OverlayHost } from '../overlays/OverlayHost'
import { MainButton } from '../page/Buttons'
import { createDropDownList } from './createDropDownList'
import { DraggableListView } from '../spare/DraggableListView'
import { openSheet } from './openSheet'
import { QXActionSheet } from './QXActionSheet'
import { QXItemList } from '../spare/QXItemList'
import { QXTabView, type TabViewHandle } from './QXTabView'
import { ShownList } from './ShownList'

// The second `pressBackKey` must return false: an unmounted sheet may not go on taking the back
// key.
test('the back key closes only the sheet, at once', () => {
  const onPressClose = vi.fn()
  const { unmount } = render(<QXActionSheet title="Speed" onPressClose={onPressClose} />)
  expect(pressBackKey()).toBe(true)
  expect(onPressClose).toHaveBeenCalledOnce()
  unmount()
  expect(pressBackKey()).toBe(false)
})

test('the main button of a sheet stays below the scrolling content, and shows its current text', async () => {
  function Content() {
    const [count, setCount] = useState(0)
    return (
      <div data-testid="content">
        <MainButton name={`Pressed: ${count}`} onPress={() => setCount(count + 1)} />
      </div>
    )
  }
  render(<OverlayHost />)
  act(() => openSheet({ title: 'Speed' }, () => <Content />))
  fireEvent.click(screen.getByRole('button', { name: 'Pressed: 0' }))
  const button = await screen.findByRole('button', { name: 'Pressed: 1' })
  // The button is written inside the content but must be drawn outside it, in the foot that
  // `SheetContent` puts below its scroll view. The click before it shows that the foot follows the
  // content's state.
  expect(screen.getByTestId('content').contains(button)).toBe(false)
  // A layer left open here would break the drop-down test, which expects `layers` to be empty at
  // first.
  act(() => layers[0]!.close({ atOnce: true }))
})

test('an item is highlighted while it’s pressed, unless the caller handles the press itself', async () => {
  // Each picture renders its own name, so the text on screen tells which one the cell has picked.
  const picture = (name: string) => () => <i>{name}</i>
  const [on, off, dark] = [picture('on'), picture('off'), picture('dark')]
  // Kept shallow, so MobX tracks the fields but stores the picture functions as they are.
  const fan = observable(
    { select: false, txt: 'Fan', pressSource: on, unpressSource: off, unpressSourceDark: dark },
    {},
    { deep: false },
  )
  const list = (props: object) => <QXItemList data={[fan]} columnsNum={3} {...props} />
  const { rerender } = render(list({}))
  const cell = () => screen.getByRole('button', { name: 'Fan' })
  const press = () => fireEvent.mouseDown(cell(), { buttons: 1 })
  press()
  expect(await screen.findByText('on')).toBeTruthy()
  fireEvent.mouseUp(cell())
  expect(await screen.findByText('off')).toBeTruthy()
  act(() => setLocalColorScheme('dark'))
  expect(screen.getByText('dark')).toBeTruthy()
  act(() => setLocalColorScheme('light'))

  const onPressInItem = vi.fn()
  rerender(list({ clickEffect: true, onPressInItem, onPressBottomToClose: undefined }))
  press()
  expect(fan.select).toBe(false)
  expect(onPressInItem).not.toHaveBeenCalled()
  // The button is expected even though `onPressBottomToClose` is passed as undefined.
  expect(screen.getByRole('button', { name: 'Close' })).toBeTruthy()
})

test('rows in a new order are reported once', () => {
  const onMoveEndCallBack = vi.fn()
  const data = ['a', 'b', 'c'].map((key) => ({ key }))
  render(
    <DraggableListView data={data} renderItemView={({ item }) => <Text>{item.key}</Text>} {...{ onMoveEndCallBack }} />,
  )
  const row = screen.getByText('c').parentElement!
  // Space lifts row c, two steps up take it from index 2 to 0, and the second space drops it.
  // Comparing the whole call list also proves that the steps between aren't reported.
  for (const key of [' ', 'ArrowUp', 'ArrowUp', ' ']) fireEvent.keyDown(row, { key })
  expect(onMoveEndCallBack.mock.calls).toEqual([[[data[2], data[0], data[1]]]])
})

const rooms = ['All', 'Hall', 'Bath'].map((title) => ({ title, content: <p>{`${title} page`}</p> }))

// Starts on page 1, so the page at 0 must not exist yet. The second `goToPage(0)` asks for the
// page already shown and must not be reported, which leaves two calls.
test('a tab view makes pages when they are first shown, and keeps them', () => {
  const ref = createRef<TabViewHandle>()
  const onChangeTab = vi.fn()
  render(<QXTabView ref={ref} tabList={rooms} initialPage={1} onChangeTab={onChangeTab} />)
  expect(screen.queryByText('All page')).toBeNull()
  fireEvent.click(screen.getByRole('tab', { name: 'Bath' }))
  act(() => ref.current!.goToPage(0))
  act(() => ref.current!.goToPage(0))
  expect(onChangeTab.mock.calls).toEqual([[{ i: 2, from: 1 }], [{ i: 0, from: 2 }]])
  expect(rooms.map(({ title }) => !!screen.queryByText(`${title} page`))).toEqual([true, true, true])
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('All')
})

// `Home` keeps the bar it's handed in state and draws it in its own header, so the click comes
// from outside the tab view's part of the tree.
test('a tab view’s bar can be shown elsewhere on the screen and still changes the tabs', () => {
  function Home() {
    const [bar, setBar] = useState<ReactNode>()
    return (
      <>
        <header>{bar}</header>
        <QXTabView tabList={rooms} onTabBarExtract={setBar} />
      </>
    )
  }
  render(<Home />)
  const tab = screen.getByRole('tab', { name: 'Hall' })
  expect(tab.closest('header')).toBeTruthy()
  fireEvent.click(tab)
  expect(screen.getByText('Hall page')).toBeTruthy()
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Hall')
})

test('a drop-down list needs a view under which it opens', () => {
  // Answers at once with x 0 and a size of 10 by 10. Without an argument `y` is undefined, as if
  // the view couldn't be measured.
  const anchor = (y?: number) =>
    ({ measureInWindow: (callback: (...all: unknown[]) => void) => callback(0, y, 10, 10) }) as any
  createDropDownList(null, [])
  createDropDownList(anchor(), [])
  expect(layers).toHaveLength(0)
  // A `y` of 0 is a real position at the top of the window and must not count as missing.
  createDropDownList(anchor(0), [{ title: 'Scan' }])
  expect(layers).toHaveLength(1)
  act(() => layers[0]!.close({ atOnce: true }))
})

test('rows can’t be moved in a list without `onChange`', () => {
  const parts = { shown: { title: 'Shown', empty: '' }, hidden: { title: 'Hidden', empty: '' } }
  const list = (onChange?: () => void) => (
    <ShownList shown={['a', 'b']} hidden={[]} describe={(id) => ({ id, name: id })} {...{ parts, onChange }} />
  )
  const carryDown = () => {
    const row = screen.getByText('a').closest('[role=listitem]')!
    for (const key of [' ', 'ArrowDown', ' ']) fireEvent.keyDown(row, { key })
    return screen.getAllByRole('listitem').map(({ textContent }) => textContent)
  }
  const { rerender } = render(list())
  expect(carryDown()).toEqual(['a', 'b'])
  // The mock never passes back a new `shown`, so the order b, a has to come from the list itself.
  rerender(list(vi.fn()))
  expect(carryDown()).toEqual(['b', 'a'])
})
