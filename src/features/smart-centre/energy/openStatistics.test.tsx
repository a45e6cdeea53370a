/*
 * Checks for several types of meter that `mayOpenStatistics` and `openStatistics` agree: where a
 * page is expected, the first is true and the second navigates there once, otherwise neither
 * happens.
 */
import { expect, it, vi } from 'vitest'
import type { ScreenNavigation } from '../../../core/module'
import switches from '../../../families/switches/templates'
import { aHome } from '../../../things/kits/aHome'
import { mayOpenStatistics, openStatistics } from './openStatistics'

// Each row holds the type, its params, the expected page and the route params besides `thing`.
// Type 126 shows that the work mode decides between `outlet` and `workMode`.
it.each([
  [5, {}, 'PowerStatisticsAndHundredHistoryScreen', {}],
  [32, {}, 'PowerStatisticsAndHundredHistoryScreen', {}],
  [182, {}, 'PowerStatisticsAndHundredHistoryScreen', {}],
  [190, {}, 'ElectricityStatisticsScreen', {}],
  [130, {}, 'AmmeterPowerStatisticsMainScreen', { outlet: 1 }],
  [126, { workMode: 1 }, 'PowerStatisticsMainScreen', { outlet: 1 }],
  [126, { workMode: 2 }, 'PowerStatisticsMainScreen', { workMode: 2 }],
  [165, { workMode: 3 }, undefined, {}],
  [7020, {}, undefined, {}],
])('a press on a meter of type %i, %o, in the ranking opens %s', async (uiid, params, page, its) => {
  const [thing] = aHome(switches, { uiid, params }).things
  const navigate = vi.fn()
  const navigation = { navigate, isFocused: () => true } as unknown as ScreenNavigation
  const meter = { deviceid: thing!.deviceid, outlet: 1 } as Parameters<typeof mayOpenStatistics>[0]
  expect(mayOpenStatistics(meter)).toBe(Boolean(page))
  await openStatistics(navigation, meter)
  // Comparing the whole list of calls also catches a second navigation, or one where no page is
  // expected.
  expect(navigate.mock.calls).toEqual(page ? [[page, { thing, ...its }]] : [])
})
