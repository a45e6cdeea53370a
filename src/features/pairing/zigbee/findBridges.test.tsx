/*
 * Checks findBridges against a home with three panels of one type and a device of another.
 */
import { expect, test } from 'vitest'
import templates from '../../../families/panels/templates'
import { aHome } from '../../../things/kits/aHome'
import { findBridges } from './findBridges'

test('a panel that only passes on Zigbee messages isn’t offered as a hub', () => {
  const aPanel = (zigbeeNetworkRole?: string) => ({ uiid: 195, params: { zigbeeNetworkRole } })
  const { things } = aHome(templates, aPanel(), aPanel('router'), aPanel('coordinator'), { uiid: 172 })
  // Index 0 has no role and 2 is the coordinator; the router at 1 and the last device are left
  // out.
  expect(findBridges().map((hub) => things.indexOf(hub))).toEqual([0, 2])
})
