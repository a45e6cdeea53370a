/*
 * Checks battery levels, the stripe of a skeleton and the colours of shared styles, mostly by
 * calling the helpers directly and comparing what they return.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { getThemeColor, setLocalColorScheme } from '../../core/look/ColorSchemeUtil'
import { SettingListStyles } from '../spare/SettingListStyles'
import { BatteryLevelImage, getBatteryLevel } from './BatteryLevelImage'
import { getStripe } from './SkeletonView'
import { tabStylesHeader } from './tabStyles'

// The cases sit on the edges of the steps: 80.5 fills all five fifths but 80 only four, and 10 and
// 0 both give half a fifth. A number outside 0 to 100, NaN and a missing value give no level at
// all.
test.each([
  [100, 5, 'FULLY_BATTERY_POWER'],
  [80.5, 5, 'FULLY_BATTERY_POWER'],
  [80, 4, 'FULLY_BATTERY_POWER'],
  [40, 2, 'MEDIUM_BATTERY_POWER'],
  [20, 1, 'MEDIUM_BATTERY_POWER'],
  [10, 0.5, 'LOW_BATTERY_POWER'],
  [0, 0.5, 'LOW_BATTERY_POWER'],
  [101, undefined, undefined],
  [-1, undefined, undefined],
  [Number.NaN, undefined, undefined],
  [undefined, undefined, undefined],
])('a battery of %s %% fills %s fifths', (battery, fifths, text) => {
  expect(getBatteryLevel(battery)?.fifths).toBe(fifths)
  expect(getBatteryLevel(battery)?.text).toBe(text)
})

test('a battery without a value is described as “Battery level unknown”', () => {
  render(<BatteryLevelImage />)
  expect(screen.getByLabelText('Battery level unknown')).toBeTruthy()
})

test('the stripe of a skeleton runs from beyond one side of the window to beyond the other', () => {
  const { height, from, to } = getStripe(375, 812)
  // In a window 375 wide the stripe ends at 448.9, which is 73.9 past the edge, and starts twice
  // as far before the other one.
  expect([height, from, to].map((length) => length.toFixed(1))).toEqual(['864.1', '-147.8', '448.9'])
})

test('the colours of shared styles change with the colour scheme', () => {
  // A function, because the colour has to be read again after each switch of the scheme.
  const readColor = () => SettingListStyles.nameStyle.color
  setLocalColorScheme('dark')
  const dark = readColor()
  setLocalColorScheme('light')
  expect([dark, readColor()]).toEqual([getThemeColor('dark').textColor, getThemeColor('light').textColor])
  expect(tabStylesHeader().activeTextStyle.color).toBe(getThemeColor('light').headerColor)
})
