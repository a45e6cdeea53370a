/*
 * Runs frames from the app's own encoders through the simulated receiver, so that both sides must
 * agree on checksum, hiding byte and layout. The first tests call encoders and `understand`
 * directly, without a world. The last one sends through the transport in an open home and then
 * reads what that home's receiver has kept.
 */
import { expect, test, vi } from 'vitest'
import {
  BleRemoteAdvertProtocol,
  BroadProtocols,
  createCrcKey,
  QJ_BROAD_PROTOCOL,
} from '../../src/connectivity/bluetooth/advertisingFrames'
import { advertisingTransport } from '../../src/connectivity/bluetooth/advertisingTransport'
import type { Thing } from '../../src/things/model/Thing'
import bluetooth from './bluetooth'
import { openHome } from './testing/openHome'
import { hear, understand } from './peers/receiver'

test('the checksum matches the published check value', () => {
  expect(createCrcKey([...'123456789'].map((digit) => digit.charCodeAt(0)))).toBe(0xc9f2)
})

test('receivers understand every kind of frame, with any random byte', () => {
  const light = Object.assign(new QJ_BROAD_PROTOCOL(), { address: [1, 2, 3, 4], commod: 16, params: [2, 1, 0] })
  const remote = Object.assign(new BroadProtocols.QJ_BROAD_PROTOCOL(), { commod: 7 })
  const key = new BleRemoteAdvertProtocol()
  key.setParam({ addrString: '0A1B2C3D', cmd: 3, para1: 37 })
  // Pins the random byte near both ends and in the middle of its range; the decoded result has to
  // be the same each time.
  for (const random of [0, 0.5, 0.999]) {
    vi.spyOn(Math, 'random').mockReturnValue(random)
    const heard = [
      understand(light.getBytesWithManufacture(257), light.getManufactureID()),
      understand(remote.getBytesWithManufacture(2), remote.getManufactureID()),
      understand(key.getBytesWithManufacture(), key.getManufactureID()),
    ]
    // Counter 257 comes back as 1 because it travels in one byte. `understand` cuts six param
    // bytes for lights and remotes, so three params return padded with zeros, but only two for a
    // key, which has no counter.
    expect(heard).toEqual([
      { address: '01020304', companyId: 255, kind: 'light', command: 16, params: [2, 1, 0, 0, 0, 0], counter: 1 },
      { address: '11223344', companyId: 65535, kind: 'remote', command: 7, params: [0, 0, 0, 0, 0, 0], counter: 2 },
      { address: '0a1b2c3d', companyId: 65535, kind: 'key', command: 3, params: [37, 0] },
    ])
  }
  vi.restoreAllMocks()
  // Seven params are one more than the six bytes that a frame holds.
  light.params = [1, 2, 3, 4, 5, 6, 7]
  expect(() => light.getBytesWithManufacture(0)).toThrow()
  expect(() => key.setParam({ addrString: '0A1B2C3D4E', cmd: 3, para1: 0 })).toThrow()
})

test('the counter of all frames starts again after 254', () => {
  const counters: number[] = []
  const encoder = { getManufactureID: () => 0xfffe, getBytesWithManufacture: (counter: number) => [counter] }
  expect(BroadProtocols.GetSendData(encoder).slice(0, 2)).toEqual([0xff, 0xfe])
  // 255 calls with 255 different values up to 254 make one full round, wherever the shared counter
  // stood before.
  for (let i = 0; i < 255; i++) counters.push(BroadProtocols.GetSendDataAndID(encoder).data[0]!)
  expect([Math.max(...counters), new Set(counters).size]).toEqual([254, 255])
})

test('an advertisement reaches the receivers in range', async () => {
  const home = openHome([bluetooth], [{ name: 'Fan', uiid: 152 }])
  const builder = new QJ_BROAD_PROTOCOL()
  const params = { advertiseData: builder.getBytesWithManufacture(9), companyId: 255, isProtocol: true }
  const thing = home.things[0] as Thing
  expect(await home.send(advertisingTransport, thing, params)).toEqual({ error: 0 })
  // Without a frame, `hear` only returns the kept commands, so this entry must come from the send
  // above.
  expect(hear(home.world)).toMatchObject([{ counter: 9, kind: 'light' }])
  expect(await home.send(advertisingTransport, thing, { switch: 'on' })).not.toMatchObject({ error: 0 })
  home.close()
})
