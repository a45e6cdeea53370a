import { createHash } from 'node:crypto'
import { MatterDeviceType } from '../../../src/connectivity/matter/matterIds'
import type { MatterKind } from '../../../src/connectivity/matter/MatterTypeUtils'
import { type CloudFile, ok, refuse } from '../../http/Api'
import type { Params, SimHome, SimThing } from '../../world/types'
import type { World } from '../../world/World'
import { approvedCertificates } from './certificates'
import { getMatterAir } from './newNodes'

/** Returns the id of an account's Matter fabric, the group of its devices. */
export const getFabricId = (apikey: string): string => createHash('md5').update(apikey).digest('hex').slice(0, 16)

/** The number of the simulated maker. */
const vid = 65521
const { aggregator, extendedColorLight, pluginMatterType } = MatterDeviceType
/** A kind of Matter device that can be added. */
interface Kind {
  /** The simulated maker's product. */
  pid: number
  productName: string
  /** The cloud's own type. */
  uiid: number
  /** The state of a new device. */
  state: Params
}
/** The kinds of new Matter devices, by the type that Matter gives them. */
const kinds: Record<MatterKind, Kind> = {
  [pluginMatterType]: {
    pid: 1,
    productName: 'Plug',
    uiid: 30000,
    state: { switches: [{ outlet: 0, switch: 'off' }] },
  },
  [extendedColorLight]: {
    pid: 2,
    productName: 'Color light',
    uiid: 30001,
    state: { switch: 'off', currentLevel: 128, currentHue: 20, currentSaturation: 200, colorTemperatureMireds: 300 },
  },
  [aggregator]: { pid: 3, productName: 'Bridge', uiid: 30002, state: {} },
}
/** Adds a new Matter device to a home. */
function addDevice(world: World, home: SimHome, type: MatterKind, name: string, params: Params): SimThing {
  const { uiid, state } = kinds[type]
  const thing = world.addThing(home, { name, uiid, params: { ...state, ...params } })
  world.tell('transports', thing) // it announces itself as one of the user's nodes
  return thing
}

/** Gives the user's controllers and devices their certificates, and plays the public ledger. */
const matterCloud: CloudFile = (api) => {
  let lastNode = 0x100
  const createNodeId = () => String(++lastNode)
  const certify = (apikey: string, matterNodeId: string) =>
    ok({ nocCert: 'simulated', rcacCert: 'simulated', matterFabricId: getFabricId(apikey), matterNodeId })
  // Creates the id that a new device will have among the user’s Matter devices.
  api.on('POST', 'MATTER_NODE_ID', () => ok({ matterNodeId: createNodeId() }))
  // Returns the certificates with which the app itself controls Matter devices.
  api.on('POST', 'MATTER_APP_CERTS', ({ account }) => certify(account.apikey, createNodeId()))
  // Returns the certificates for a new device.
  api.on('POST', 'MATTER_DEVICE_CERTS', ({ account, fields }) => certify(account.apikey, fields['matterNodeId']))
  // Lists the devices that the cloud can reach through a hub.
  api.on('GET', 'MATTER_REACHABLE_DEVICES', () => ok({ devices: [] }))

  // Adds a new Matter device to a home.
  api.on('POST', 'MATTER_DEVICE', (call) => {
    const { world, account, fields } = call
    const { matterNodeId, name, params, familyid } = fields
    const { nodes, faults } = getMatterAir(world)
    const node = nodes.find(({ nodeId }) => nodeId === matterNodeId)
    const home = world.findHome(account, familyid)
    if (!node || !home || faults.has('register')) return refuse(400, 'no such node')
    const thing = addDevice(world, home, Number(params.model.deviceTypeId) as MatterKind, name ?? node.name, params)
    nodes.splice(nodes.indexOf(node), 1)
    return ok({ itemData: thing.itemData })
  })
  // Adds a device behind a Matter bridge to the bridge’s home.
  api.on('POST', 'MATTER_SUB_DEVICE', ({ world, account, fields }) => {
    const { parentid, matterType, endpointList, ...params } = fields
    const bridge = world.findThing(parentid)
    const home = bridge && world.findHome(account, bridge.itemData['family'].familyid)
    if (!home) return refuse(404, 'no such bridge')
    const name = matterType === extendedColorLight ? 'Lamp behind the box' : 'Plug behind the box'
    const thing = addDevice(world, home, matterType, name, { ...params, parentid, endpointList })
    const { deviceid, extra } = thing.itemData
    const own = bridge.itemData['params']
    own.subDevices = [...(own.subDevices ?? []), { deviceid, uiid: extra.uiid }]
    return ok({ itemData: thing.itemData })
  })

  // The public ledger: lists the certificates of trusted makers.
  api.onPath('GET', '/dcl/pki/certificates', ({ world }) =>
    getMatterAir(world).faults.has('roots') ? refuse(500, 'no list') : { error: 0, approvedCertificates },
  )
  // The ledger doesn't know the product of "Nameless plug".
  api.onPath('GET', '/dcl/model/models/4660/9', () => refuse(5, 'not found'))
  // The ledger describes the other products.
  for (const [id, { pid, productName }] of Object.entries(kinds))
    api.onPath('GET', `/dcl/model/models/${vid}/${pid}`, () => ({
      error: 0,
      model: { vid, pid, deviceTypeId: Number(id), productName },
    }))
}
export default matterCloud
