import { ofWorld } from '../../world/ofWorld'
import type { Params, SimThing } from '../../world/types'
import type { World } from '../../world/World'

/** Steps of adding a Matter device. The panel can make each fail. */
export const matterSteps = ['search', 'connect', 'attestation', 'certificates', 'register', 'roots'] as const
export type MatterStep = (typeof matterSteps)[number]

/** A Matter device that hasn't been added yet. */
export interface NewNode {
  name: string
  code: string
  /** The code in digits. */
  digits: string
  /** The numbers of its maker and its product in the public list. */
  vid: number
  pid: number
  /** The ledger knows its maker. */
  isGenuine: boolean
  /** On the network already, at this address. */
  address?: string
  endpointList: Params[]
  /** Its number in a user's fabric, once it was added. */
  nodeId?: string
}
/** Describes an endpoint; `parts` are the endpoints that belong to it. */
const createEndpoint = (endpointValue: number, deviceType: number[], clusters: number[], parts?: number[]): Params => ({
  endpointValue,
  deviceType: deviceType.map(String),
  serverClusterList: clusters,
  clientClusterList: [],
  ...(parts && { parts }),
})
/** Ids of clusters, then of device types. */
const [onOff, level, color] = [6, 8, 0x300]
const [plug, light, bridge, bridged, sensor, root] = [0x10a, 0x10d, 0x0e, 0x13, 0x302, 0x16]
const createCode = (place: number) => ({ code: `MT:Y.K9042C00KA0648G0${place}`, digits: `3497011233${2 + place}` })
const createNodes = (): NewNode[] => {
  const maker = { vid: 65_521, isGenuine: true }
  const first = createEndpoint(0, [root], [29])
  return [
    {
      name: 'Matter plug',
      ...createCode(0),
      ...maker,
      pid: 1,
      endpointList: [first, createEndpoint(1, [plug], [onOff])],
    },
    {
      name: 'Matter lamp',
      ...createCode(1),
      ...maker,
      pid: 2,
      endpointList: [first, createEndpoint(1, [light], [onOff, level, color])],
    },
    {
      name: 'Matter box',
      ...createCode(2),
      ...maker,
      pid: 3,
      address: 'fe80::302',
      endpointList: [
        first,
        createEndpoint(1, [bridge], [29]),
        createEndpoint(3, [bridged, light], [onOff, level, color]),
        createEndpoint(4, [bridged], [57], [5]),
        createEndpoint(5, [plug], [onOff]),
        createEndpoint(6, [bridged, sensor], [57]),
      ],
    },
    {
      name: 'Nameless plug',
      ...createCode(3),
      vid: 4660,
      pid: 9,
      isGenuine: false,
      endpointList: [first, createEndpoint(1, [plug], [onOff])],
    },
  ]
}

/** The new Matter devices, and the steps that fail. */
interface MatterAir {
  nodes: NewNode[]
  faults: Map<MatterStep, 'refuse' | 'silent'>
}
/** Returns a world's new Matter devices, and the steps that fail when one is added. */
export const getMatterAir = ofWorld((): MatterAir => ({ nodes: createNodes(), faults: new Map() }))
/** Makes all Matter devices new again, so that they can be added once more. */
export function resetNodes(world: World): void {
  getMatterAir(world).nodes = createNodes()
}

/** New devices that are in the user's fabric but not in a home yet. */
export const getNodesBetween = (world: World): SimThing[] =>
  getMatterAir(world).nodes.flatMap(({ nodeId: matterNodeId, name, endpointList }) =>
    matterNodeId
      ? {
          itemType: 1,
          index: 0,
          closed: new Set<string>(),
          seq: 1,
          itemData: { name, online: true, extra: {}, params: { matterNodeId, endpointList } },
        }
      : [],
  )
