/*
 * Tests which rows the list renders and when it reports its end, using made-up heights in a page
 * without layout. `layOut` must run before the first render, as the list measures itself right
 * after it. The helpers then scroll the list and read the numbers of the rendered rows from their
 * texts.
 */
import { act, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { LongList } from './LongList'

/**
 * Lower than the `estimatedSize` of 80 below, so the list has to correct its guess once rows are
 * measured. The screen holds 16 such rows.
 */
const height = 50
const screenHeight = 800
/** Gives the screen, the list and its rows their heights, as the test's page has no layout. */
function layOut(): void {
  const define = (name: string, get: (this: HTMLElement) => number) =>
    vi.spyOn(HTMLElement.prototype, name as 'offsetHeight', 'get').mockImplementation(get as () => number)
  // With a height of 0 the list would take itself for covered and never update its rows.
  define('clientHeight', () => screenHeight)
  define('offsetTop', () => 0)
  // A `function`, not an arrow, because `this` has to be the measured element.
  define('offsetHeight', function () {
    const { paddingTop, paddingBottom } = this.style
    // Only the body that holds the rows has a bottom padding; a padding of 0 still counts, as
    // “0px” is not an empty text. With 16 rows and paddings of 0 and 1,000 it is 1,800 high.
    if (!paddingBottom) return height
    return parseFloat(paddingTop) + parseFloat(paddingBottom) + this.children.length * height
  })
}
afterEach(() => vi.restoreAllMocks())

const aList = (count: number, onEndReached?: () => void, first = 0) => (
  <LongList
    data={Array.from({ length: count }, (_, index) => first + index)}
    getKey={String}
    render={(item) => <Text>{`row ${item}`}</Text>}
    estimatedSize={80}
    onEndReached={onEndReached}
    testID="list"
  />
)
const getRows = () => screen.queryAllByText(/^row /).map(({ textContent }) => Number(textContent!.slice(4)))
const scroll = (top: number) =>
  act(async () => {
    const list = screen.getByTestId('list')
    list.scrollTop = top
    list.dispatchEvent(new Event('scroll'))
  })

/** Scrolls to the end in three steps, as it comes nearer when rows turn out lower than expected. */
async function scrollToEnd(): Promise<void> {
  const body = screen.getAllByText(/^row /)[0]!.closest<HTMLElement>('[style*="padding-bottom"]')!
  // The height is read anew in each step, since measured rows of 50 replace estimates of 80 and
  // the body shrinks.
  for (let step = 0; step < 3; step++) await scroll(body.offsetHeight - screenHeight)
}

test('renders only the rows near the screen, even if rows are lower than estimated', async () => {
  layOut()
  render(aList(1000))
  expect(getRows()[0]).toBe(0)
  expect(getRows().length * height).toBeGreaterThan(screenHeight)
  for (const top of [20_000, 20_040, 0, 30_000]) {
    await scroll(top)
    const rows = getRows()
    // In use, the list fills the screen and 600 points on either side: 2,000 points, or about 40
    // rows of 50.
    expect(rows.length).toBeLessThan(60)
    expect(rows).toEqual(rows.map((_, place) => rows[0]! + place))
  }
  await scrollToEnd()
  expect(getRows().at(-1)).toBe(999)
})

test('asks for more rows once whenever the end is reached, and starts at the top with another list', async () => {
  layOut()
  const onEndReached = vi.fn()
  const { rerender } = render(aList(20, onEndReached))
  await scroll(200)
  expect(onEndReached).toHaveBeenCalledTimes(1)
  rerender(aList(400, onEndReached))
  await scrollToEnd()
  expect(getRows().at(-1)).toBe(399)
  expect(onEndReached).toHaveBeenCalledTimes(2)
  for (const first of [0, 100]) rerender(aList(20, onEndReached, first)) // two searches, as long as the list was at first
  // The second of these lists has the same length as the first, so only its other last key, 119
  // instead of 19, tells the list that its end is a new one.
  expect(onEndReached).toHaveBeenCalledTimes(4)
  rerender(aList(3, onEndReached))
  expect(getRows()).toEqual([0, 1, 2])
  rerender(aList(0, onEndReached))
  expect(getRows()).toEqual([])
})
