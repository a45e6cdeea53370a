import { MatterClusterIds as ids } from '../../src/connectivity/matter/matterIds'
import type { MatterAttribute } from '../../src/native/matter'
import type { NativeCall, NativeFile } from '../http/sim'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'
import { getFabricId } from './peers/matterCloud'
import { getNodesBetween } from './peers/newNodes'
import { answersOn, follow, obey, delayAnswer } from './peers/presence'

/** A phone's connection with a Matter device or bridge, and the attributes whose changes it gets. */
interface Link {
  nodeId: string
  attributes: MatterAttribute[]
  /** The last reported values, by attribute. */
  reported: Map<MatterAttribute, string>
  isSubscribed?: boolean
}
const links = new Map<string, Link>()
let lastLink = 0

/** Creates the error with which the phone's Matter software (the kit) refuses an operation. */
const createError = (message: string) => Object.assign(new Error(message), { code: 263 })

/** Finds the devices with this number: a bridge shares it with all devices behind it. */
const findDevices = (world: World, nodeId: string): SimThing[] =>
  [...world.things, ...getNodesBetween(world)].filter(({ itemData }) => itemData['params']?.matterNodeId === nodeId)
const isReachable = (world: World, nodeId: string): boolean => {
  const [node] = findDevices(world, nodeId)
  return Boolean(node && answersOn('matter', node))
}

const getEndpoints = ({ itemData }: SimThing): { endpointValue: number | string }[] =>
  itemData['params'].endpointList ?? [{ endpointValue: itemData['params'].subDeviceEndpointValue ?? 1 }]
/** Finds the device and the channel behind an endpoint. */
function findEndpoint(world: World, nodeId: string, endpoint: number | string) {
  for (const thing of findDevices(world, nodeId)) {
    const outlet = getEndpoints(thing).findIndex(({ endpointValue }) => String(endpointValue) === String(endpoint))
    if (outlet >= 0) return { thing, outlet }
  }
  throw createError('no such endpoint')
}

/** The params of a colour, by the id of their attribute. */
const colors: Record<number, string> = {
  [ids.COLOR_ATTRIBUTE_CURRENT_HUE]: 'currentHue',
  [ids.COLOR_ATTRIBUTE_CURRENT_SATURATIO]: 'currentSaturation',
  [ids.COLOR_ATTRIBUTE_CURRENT_X]: 'currentX',
  [ids.COLOR_ATTRIBUTE_CURRENT_Y]: 'currentY',
  [ids.COLOR_ATTRIBUTE_TEMPERATURE_ID]: 'colorTemperatureMireds',
  [ids.COLOR_ATTRIBUTE_COLOR_MODE_ID]: 'colorMode',
}
/** The names with which the kit reports the clusters. */
const clusterNames: Record<number, string> = {
  [ids.NORMAL_CLUSTER_ID]: 'ClusterTypeDescription',
  [ids.BASIC_INFO_CLUSTER_ID]: 'BasicInfoCluster',
  [ids.ON_OFF_CLUSTER_ID]: 'ClusterTypeOnOff',
  [ids.LEVEL_CONTROL_CLUSTER_ID]: 'LevelControlCluster',
  [ids.COLOR_CONTROL_CLUSTER_ID]: 'ColorControlCluster',
}

/** Returns the present value of an attribute. */
function readAttribute(world: World, nodeId: string, { endpointId, clusterId, attributeId }: MatterAttribute): unknown {
  if (clusterId === ids.NORMAL_CLUSTER_ID) return findDevices(world, nodeId).flatMap(getEndpoints)
  const { thing, outlet } = findEndpoint(world, nodeId, endpointId)
  const { params } = thing.itemData
  if (clusterId === ids.BASIC_INFO_CLUSTER_ID) return answersOn('matter', thing)
  if (clusterId === ids.LEVEL_CONTROL_CLUSTER_ID) return params.currentLevel
  if (clusterId === ids.COLOR_CONTROL_CLUSTER_ID) return params[colors[attributeId]!]
  return (params.switches?.[outlet]?.switch ?? params.switch) === 'on'
}

/** Reports changed values and lost connections to phones that have subscribed. */
function reportChanges({ world, emit }: NativeCall, device: string, link: Link): void {
  const isSubscribed = isReachable(world, link.nodeId)
  if (link.isSubscribed !== isSubscribed) emit('MatterSubscriptionState', { device, isSubscribed })
  link.isSubscribed = isSubscribed
  if (!isSubscribed) return link.reported.clear()
  for (const attribute of link.attributes) {
    const value = readAttribute(world, link.nodeId, attribute)
    const text = JSON.stringify(value)
    if (!text || link.reported.get(attribute) === text) continue
    link.reported.set(attribute, text)
    const { endpointId: endpointValue, clusterId, attributeId } = attribute
    const clusterType = clusterNames[clusterId]
    const matterParams = { clusterId, attributeId }
    emit('MatterAttributeReport', { device, nodeId: link.nodeId, endpointValue, clusterType, matterParams, value })
  }
}

/** Turns the kit's commands into params. */
const commands: Record<string, (params: Params, outlet: number, args: any[]) => Params> = {
  sendOn: (params, outlet) => toSwitch(params, outlet, 'on'),
  sendOff: (params, outlet) => toSwitch(params, outlet, 'off'),
  sendLevelControl: (_params, _outlet, [currentLevel]) => ({ currentLevel }),
  sendColorXYControl: (_params, _outlet, [currentX, currentY]) => ({ currentX, currentY, colorMode: 1 }),
  sendColorControl: (_params, _outlet, [currentHue, currentSaturation]) => ({
    currentHue,
    currentSaturation,
    colorMode: 0,
  }),
  sendColorTemperatureControl: (_params, _outlet, [colorTemperatureMireds]) => ({
    colorTemperatureMireds,
    colorMode: 2,
  }),
}
/** The params that switch this channel, or the whole device if it has only one. */
const toSwitch = ({ switches }: Params, outlet: number, state: string): Params =>
  switches ? { switches: [{ outlet, switch: state }] } : { switch: state }

/** The answers to the kit's requests that don't change a device, by method. */
const answers: Record<string, (node: SimThing[], endpoint: Params) => unknown> = {
  getEndpointList: (node) => node.flatMap(getEndpoints).map(({ endpointValue }) => endpointValue),
  /** The clusters (sets of functions) that an endpoint offers. "Client" clusters are those that it uses on others. */
  getServerClusterList: (_node, endpoint) => endpoint['serverClusterList'] ?? [],
  getClientClusterList: (_node, endpoint) => endpoint['clientClusterList'] ?? [],
  getDeviceTypeList: (_node, endpoint) => endpoint['deviceType'] ?? [],
  /** The endpoints that belong to a bridged device. */
  getEndpointListByEndpointId: (_node, endpoint) => endpoint['parts'] ?? [],
  /** The optional functions of a cluster, one bit for each. */
  getFeatureMap: () => 31,
  /** The lowest and the highest brightness of a lamp. */
  getMinLevel: () => 1,
  getMaxLevel: () => 254,
  /** The coldest and the warmest white of a lamp, in mireds. */
  getCTPhyMin: () => 153,
  getCTPhyMax: () => 500,
  getCurrentColorMode: ([node]) => node!.itemData['params'].colorMode ?? 0,
  /** Ends the time in which another app can add the device. */
  revokeCommissioning: () => true,
}

/** Runs a method of a cluster: a command or a request. */
async function callCluster({ world, args }: NativeCall): Promise<unknown> {
  const [device, , method, [endpoint, ...values]] = args
  const { nodeId } = getLink(device)
  const node = findDevices(world, nodeId)
  const answer = answers[method]
  if (answer) return answer(node, node.flatMap(getEndpoints).find((one) => one.endpointValue === endpoint) ?? {})
  const { thing, outlet } = findEndpoint(world, nodeId, endpoint)
  await delayAnswer(world, thing)
  if (!isReachable(world, nodeId) || thing.fault === 'garbage') throw createError('the node gave no usable answer')
  const { error } = obey(world, thing, commands[method]!(thing.itemData['params'], outlet, values))
  if (error) throw createError('the node refuses the command')
  return true
}
function getLink(device: string): Link {
  const link = links.get(device)
  if (!link) throw createError('not connected')
  return link
}

/** The phone's Matter software (the kit): finds devices, connects with them and sends commands. */
const file: NativeFile = {
  MatterMdnsSearchModule: {
    /** Reports the user's Matter devices on the local network. */
    startDiscoverMatter({ world, emit }) {
      const announce = ({ itemData }: SimThing): void => {
        const { matterNodeId, parentid } = itemData['params'] ?? {}
        if (matterNodeId && !parentid && isReachable(world, matterNodeId))
          emit('SEARCH_MATTER_DEVICE', { serviceName: `${getFabricId(itemData['apikey'])}-${matterNodeId}` })
      }
      follow(world, 'matter discovery', (thing, params) => params ?? announce(thing))
      world.things.forEach(announce)
    },
    stopDiscoveringMatter: () => undefined,
  },
  MatterSdkModule: {
    /** Creates the app's key pair, and the request (CSR) with which the cloud certifies it. */
    createKeyPairAndCSR: () => ({ csr: `simulated-${Date.now()}` }),
    /** The short id of the user's fabric, with which the names of its devices on the network begin. */
    getAppCompressedFabricId: ({ args: [info] }) => info.matterFabricId.toUpperCase(),
    /** Starts the kit anew after a failed connection. */
    useNewDeviceController: () => undefined,
    async connectNode({ world, args: [nodeId] }) {
      if (!isReachable(world, nodeId)) throw createError('the node is out of reach')
      const device = `link ${++lastLink}`
      links.set(device, { nodeId, attributes: [], reported: new Map() })
      return device
    },
    disconnectNode: ({ args: [device] }) => links.delete(device),
    /** Subscribes to values of a device. */
    registerDeviceStateChange(call) {
      const [device, attributes] = call.args
      const link = getLink(device)
      link.attributes = attributes
      reportChanges(call, device, link)
      follow(call.world, 'matter reports', () => {
        for (const [name, one] of links) if (one.attributes.length) reportChanges(call, name, one)
      })
    },
    /** Lets another app add the device, too. Returns the codes for that. */
    openCommisioningWindow: ({ args: [device] }) => {
      getLink(device)
      return { manualPairingCode: '34970112332', qrCode: 'MT:Y.K9042C00KA0648G00' }
    },
    callCluster,
  },
}
export default file
