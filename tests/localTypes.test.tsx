/*
 * Builds a home with one device of each type and compares two pieces of knowledge about types with
 * what the templates and protocols say. The first is the simulator's list of types on the local
 * network, the second is `turnsOffByItself`.
 */
import { expect, test } from 'vitest'
import { lanTypes } from '../simulator/native/peers/presence'
import { turnsOffByItself } from '../src/connectivity/operator/turnsOffByItself'
import { readInching, readPulses } from '../src/features/device-settings/inching/inching'
import { aHome } from '../src/things/kits/aHome'
import { alike, compareLists } from '../src/things/kits/compareLists'
import type { Thing } from '../src/things/model/Thing'
import { rows } from './typeRows'

test('the simulated local network has exactly the types that the app reaches there', () => {
  const { things } = aHome(rows, ...rows.map(({ uiid }) => ({ uiid })))
  const local = things.filter(({ template }) => template.device.mdnsSupport && !template.isHue).map(({ uiid }) => uiid)
  expect(compareLists(lanTypes, local), 'simulator/native/peers/presence.ts').toEqual(alike)
})

// The two forms in which inching is set: for the whole device, or by outlet.
test.each([
  { pulse: 'on', pulseWidth: 1000, action: 'on' },
  { pulses: [{ outlet: 0, pulse: 'on', width: 1000, switch: 'on' }] },
])('the app knows that devices with inching turn off by themselves, for all types', (inching) => {
  const things = aHome(rows, ...rows.map(({ uiid }) => ({ uiid }))).things.filter(
    ({ template }) => template.protocolTemplate,
  )
  // A protocol that has its own form translates the setting; the others get it as it stands.
  for (const thing of things) thing.updateParams(thing.protocol.getInchingParams?.(inching) ?? inching)
  /** Whether the device is set to turn itself back after a short time, which the trade calls inching. */
  const hasInching = (thing: Thing) => [readInching(thing), ...readPulses(thing)].some(({ pulse }) => pulse === 'on')
  const able = things.filter(hasInching)
  // Without this, the next check would also pass if no device had taken the setting.
  expect(able.length).toBeGreaterThan(30)
  expect(able.filter((thing) => !turnsOffByItself(thing)).map(({ uiid }) => uiid)).toEqual([])
})
