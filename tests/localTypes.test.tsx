import { expect, test } from 'vitest'
import { onLan } from '../simulator/native/peers/presence'
import { aHome } from '../src/things/kits/aHome'
import { alike, compareLists } from '../src/things/kits/compareLists'
import { rows } from './typeRows'

test('on the simulated local network are the types that the app reaches there, and no others', () => {
  const { things } = aHome(rows, ...rows.map(({ uiid }) => ({ uiid })))
  const local = things.filter(({ template }) => template.device.mdnsSupport && !template.isHue).map(({ uiid }) => uiid)
  expect(compareLists(onLan, local), 'simulator/native/peers/presence.ts').toEqual(alike)
})
