/*
 * Runs parseBridgeNodeList on a made-up bridge whose connection is replaced by a spy, so the
 * device list and the endpoints asked for their parts can both be checked.
 */
import { expect, test, vi } from 'vitest'
import { MatterSdkBridge } from '../matter/MatterSdkBridge'
import { parseBridgeNodeList } from './parseBridgeNodeList'

const endpoint = (endpointValue: number, ...types: number[]) => ({
  endpointValue,
  deviceType: types.map(String),
  serverClusterList: [],
  clientClusterList: [],
})
const [bridged, plug, light, sensor] = [0x13, 0x10a, 0x10d, 0x302]

test('a device behind a bridge has its own type or that of its parts; unknown types are left out', async () => {
  // Endpoint 4 has no type besides the bridged one, so its type must come from endpoints 5 and 6.
  const parts: Record<number, number[]> = { 4: [5, 6] }
  const getEndpointListByEndpointId = vi.fn(async (id: number) => parts[id] ?? [])
  vi.spyOn(MatterSdkBridge, 'createClusterAndConnect').mockResolvedValue({ getEndpointListByEndpointId } as never)
  const endpoints = [
    endpoint(1, 0x0e),
    endpoint(3, bridged, plug),
    endpoint(4, bridged),
    endpoint(5, plug),
    endpoint(6, light),
    endpoint(7, bridged, sensor),
  ]
  // Endpoints 1, 5 and 6 aren't marked as bridged and get no entry of their own; 7 is, but its
  // sensor type isn't supported.
  expect(await parseBridgeNodeList('1', endpoints)).toEqual([
    { endpointValue: 3, endpointList: [endpoint(3, plug)], deviceType: plug },
    { endpointValue: 4, endpointList: [endpoint(5, plug), endpoint(6, light)], deviceType: light },
  ])
  // Endpoints 3 and 7 carry their own type, so only 4 costs a request.
  expect(getEndpointListByEndpointId.mock.calls).toEqual([[4]])
})
