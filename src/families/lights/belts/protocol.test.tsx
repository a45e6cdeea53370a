/*
 * Checks how an LED strip merges updates from the cloud, Bluetooth and other phones, which params
 * it builds for scenes and music, and how its Bluetooth messages are framed and read. Each test
 * makes a fresh strip with `aBelt`, feeds it through `updateParams` and then looks at the protocol
 * object's fields or at the params that it returns.
 */
import { describe, expect, it, test } from 'vitest'
import { createFrame } from '../../../connectivity/bluetooth/frames'
import { aHome } from '../../../things/kits/aHome'
import type { Params } from '../../../things/templates/template'
import { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from './protocol/BELT_PROTOCOL'
import types from './types'

/** Creates an LED strip with these params. Returns it with its state object and the commands that it gets. */
const aBelt = (params: Params = {}, uiid = 137) => {
  // The Bluetooth test builds its answer with the same key, 'owner', because the belt reads
  // replies with the apikey of its thing.
  const { things, sent } = aHome(types, { uiid, params, apikey: 'owner' })
  const thing = things[0]!
  return { thing, sent, belt: thing.protocol as unknown as RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL }
}

describe('the state of an LED strip, from the cloud and by Bluetooth', () => {
  const link = 'bleLatestState'
  // Each row holds its name, the pools put into use, the source of the update, the mode expected
  // afterwards and the source noted in `updateFromDevice`. The strip starts in mode 1 and the
  // update says 12, so 12 means that it was applied, and 1 that it was only kept in a pool.
  it.each([
    ['the cloud while nothing is linked', [], 'updateFromDevice', 12, 'updateFromDevice'],
    ['the cloud while the phone is linked', [link], 'updateFromDevice', 1, undefined],
    ['an answer of the cloud while linked', [link], 'wifi', 1, undefined],
    ['the belt over Bluetooth', [link], 'updateFromBLEDevice', 12, 'updateFromBLEDevice'],
    ['the belt over Bluetooth, too late', [], 'updateFromBLEDevice', 1, undefined],
    ['another phone’s change', [link], undefined, 12, undefined],
  ] as const)('%s', (_, pools, source, mode, reported) => {
    const { thing, belt } = aBelt({ mode: 1 })
    for (const pool of pools) belt.useMyStatePool(pool)
    // `online` is taken over before a pool is chosen, so it turns false in every row, even where
    // the mode stays 1.
    thing.updateParams({ mode: 12, online: false }, source)
    expect([belt.mode, thing.online, belt.updateFromDevice?.['whichWayUpdate']]).toEqual([mode, false, reported])
  })

  test('another phone’s change still applies after the Bluetooth connection has ended', () => {
    const { thing, belt } = aBelt({ switch: 'on' })
    belt.useMyStatePool(link)
    // Without a source the change goes to the pool in use, here the Bluetooth one, and to the
    // fields at once. Replaying the default pool below must not bring 'on' back.
    thing.updateParams({ switch: 'off' })
    belt.stopUse(link)
    thing.updateParams(belt.defaultLatestState, 'updateFromServer') // as the link's end does
    expect(belt.isOn()).toBe(false)
  })

  test('a report changes the LED strip’s params, but no other properties of its state object', () => {
    const { thing, belt } = aBelt()
    belt.showPalette()
    // `isOn` and `thing` aren't state keys, so they end up in `params` and leave the method and
    // the reference alone. Mode 2 is plain light and keeps the colour picker open; mode 4 closes
    // it.
    thing.updateParams({ mode: 2, speed12: 7, isOn: 'broken', thing: 'broken', unknown: 1 }, 'updateFromDevice')
    expect([belt.isOn(), belt.thing, belt.pressPalette]).toEqual([false, thing, true])
    // The speed 7 was just reported, the brightness 50 is the initial one of scene 12, and the
    // index is 12 - 5 - 1 = 6.
    expect(belt.getCurrentSpeedAndIndexByMode(12)).toEqual({ speed: 7, bright: 50, index: 6 })
    expect(thing.params['unknown']).toBe(1)
    thing.updateParams({ mode: 4 }, 'updateFromDevice')
    expect(belt.pressPalette).toBe(false)
  })
})

test('scenes start with the speed and brightness that the LED strip has stored for them', () => {
  const { thing, belt } = aBelt()
  expect(belt.getSetModeParams(7)).toEqual({ switch: 'on', mode: 7, speed07: 30, bright07: 70 })
  expect(belt.getSetModeParams(40)).toEqual({ switch: 'on', mode: 40 })
  // Scene 40 has no fields of its own, so its speed is read from `params`, where null counts as no
  // value.
  thing.updateParams({ mode: 40, speed40: 33 })
  expect(belt.getCurrentSpeedAndIndexByMode(40).speed).toBe(33)
  thing.updateParams({ speed40: null })
  expect(belt.getCurrentSpeedAndIndexByMode(40).speed).toBeUndefined()
  expect(belt.getCurrentSceneModeParams(20)).toEqual({ speed40: 20 })
  // Mode 40 is running, so pattern and sensitivity come from the initial fields, 0 and 50. Once
  // mode 4 runs, the reported 2 and 80 are used.
  expect(belt.getRhythmMode()).toEqual({ mode: 4, rhythmMode: 0, rhythmSensitive: 50 })
  thing.updateParams({ mode: 4, rhythmMode: 2, rhythmSensitive: 80 })
  expect(belt.getRhythmMode()).toEqual({ mode: 4, rhythmMode: 2, rhythmSensitive: 80 })
  expect(belt.getDIYSceneMode(-1).data).toMatchObject({ switch: 'on', mode: 5, diyMode: 1 })
  expect(aBelt({}, 173).belt.getDIYSceneMode(-1).data).not.toHaveProperty('switch')
})

test('Bluetooth commands are written and their answers read', () => {
  const { belt } = aBelt()
  const { data, requestID, responseCommod } = belt.parseBleCommod({ sequence: 1700000000000, params: { switch: 'on' } })
  // The header has four bytes: the command 15, a 0, and the length of the rest with its low byte
  // first. A rest of 300 bytes would give 44 and 1, as 300 = 1 * 256 + 44.
  expect(data.slice(0, 4)).toEqual([15, 0, (data.length - 4) % 256, Math.floor((data.length - 4) / 256)])
  expect([requestID, responseCommod]).toEqual(['1700000000000', '16'])

  const answer = createFrame(16, JSON.stringify({ error: 0, sequence: '17' }), 'owner')
  expect(belt.disposeBLEResponse('16', answer)).toEqual({ error: 0, sequence: '17' })
  expect(belt.disposeBLEResponse('8', [0, 8, 0, 0])).toEqual({ error: 0 })
  expect(belt.disposeBLEResponse('8', [0, 8, 0, 1, 3])).toEqual({ error: 3 })
  expect(belt.disposeBLEResponse('9', [])).toBeUndefined()
})
