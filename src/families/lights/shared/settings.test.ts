/*
 * Checks `distanceIn` with three ranges of brightness.
 */
import { expect, test } from 'vitest'
import { distanceIn, type Tabs } from './settings'

test('distances between two brightnesses are in percent, whatever the light’s unit', () => {
  const tab = { brightness: 100, toParams: () => ({}) }
  const far = (range: [number, number], from: number, to: number) =>
    distanceIn({ white: { ...tab, range } } as Tabs)(
      { tab: 'white', brightness: from },
      { tab: 'white', brightness: to },
    )
  // Of 255, 102 is 40 % and 105 rounds to 41 %, hence 1; of 20, one step is 5 %.
  expect([far([1, 100], 40, 43), far([25, 255], 102, 105), far([1, 20], 8, 9)]).toEqual([3, 1, 5])
})
