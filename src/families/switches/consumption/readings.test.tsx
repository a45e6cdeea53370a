/*
 * Checks the text of live readings, first as bare numbers and then as figures built from simulated
 * devices that go offline.
 */
import { runInAction } from 'mobx'
import { expect, test } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { getChannelFigures, getLiveFigures, writeLiveReading } from './readings'

// The number of decimals follows the size: 9.97 is at least 9.95 and becomes "10" rather than
// "10.0", while 0.04 is below 0.095 and keeps two.
test.each([
  [44.75, '45'],
  [9.97, '10'],
  [8.26, '8.3'],
  [0.04, '0.04'],
  [0, '0'],
  [undefined, '--'],
])('a live reading of %s is shown as %s', (value, text) => expect(writeLiveReading(value)).toBe(text))

test.each([182, 190, 7020])('live readings of a meter of type %i are shown only while it is online', (uiid) => {
  const [meter, relay] = aHome(
    templates,
    { uiid, params: { power: 4500, current: 20, voltage: 23_600 } },
    {
      uiid: 126,
      params: { actPow_01: 4500, reactPow_01: 500, apparentPow_01: 4600, current_01: 20, voltage_01: 23_600 },
    },
  ).things
  const readFigures = () => [getLiveFigures(meter!), getChannelFigures({ thing: relay!, outlet: 1 }, true)].flat()
  // The meter gives three figures and the relay five, since `true` adds reactive and apparent
  // power.
  expect(readFigures().filter(({ value }) => value !== '--').length).toBe(8)
  runInAction(() => (meter!.online = relay!.online = false))
  expect(new Set(readFigures().map(({ value }) => value))).toEqual(new Set(['--']))
})
