import type { NativeCall, NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import type { World } from '../world/World'
import { forged, genuine, paiAkid } from './peers/certificates'
import { getMatterAir, type MatterStep, type NewNode, resetNodes } from './peers/newNodes'
import { getAir } from './wifi/Air'

const times = { search: 1500, step: 500 }
/** Creates the error with which the phone's Matter module refuses an operation. */
const createError = (message: string, code = 259) => Object.assign(new Error(message), { code })
/** The answer that never comes. */
const silence = new Promise<never>(() => undefined)

const findNode = (world: World, code: string): NewNode | undefined =>
  getMatterAir(world).nodes.find((node) => [node.code, node.digits].includes(code))

/** Waits for the end of a step, which fails if the panel says so. */
async function finishStep({ world }: NativeCall, step: MatterStep): Promise<void> {
  await world.clock.pause(times.step)
  const fault = getMatterAir(world).faults.get(step)
  if (fault === 'silent') await silence
  if (fault) throw createError(`${step} refused`)
}

// The phone looks for a device

/** Functions that stop each phone's search. */
const searches = new Map<string, () => void>()
const endSearch = ({ host = '' }: NativeCall): void => {
  searches.get(host)?.()
  searches.delete(host)
}
/** Looks for the device with this code. Returns whether it was found on the network or over Bluetooth. */
async function search(call: NativeCall): Promise<object> {
  const { world, host = '', args } = call
  endSearch(call)
  const stopped = new Promise<never>((_, fail) => searches.set(host, () => fail(createError('stopped', 262))))
  const find = async () => {
    await world.clock.pause(times.search)
    await finishStep(call, 'search')
    const node = findNode(world, args[0])
    if (!node || node.nodeId) return silence
    return node.address ? { type: 'address', address: node.address } : { type: 'ble' }
  }
  return Promise.race([stopped, find()])
}

// It adds the device to the user's fabric

/** Functions that let the adding of a device go on, as the app has asked for it. */
interface Waiting {
  continue(): void
  /** Hands over the device's certificates. */
  certify(chain: { nodeid: string }): void
  stop(): void
}
/** The devices that are being added, by phone. */
const waiting = new Map<string, Waiting>()

/** Adds a device to the user's fabric, step by step. */
async function commission(call: NativeCall, node: NewNode): Promise<true> {
  const { world, host = '' } = call
  const tell = (event: string, payload: unknown) => world.tell('native', { event, payload, host: call.host })
  const steps = {} as Waiting
  const stopped = new Promise<never>((_, fail) => (steps.stop = () => fail(createError('stopped'))))
  const continued = new Promise<void>((done) => (steps.continue = done))
  const certified = new Promise<{ nodeid: string }>((done) => (steps.certify = done))
  stopped.catch(() => undefined)
  waiting.get(host)?.stop()
  waiting.set(host, steps)
  const work = async (): Promise<true> => {
    await finishStep(call, 'connect')
    tell('MatterCommissioningInfo', { vendorId: node.vid, productId: node.pid })
    await finishStep(call, 'attestation')
    const certificates = node.isGenuine ? genuine : forged
    tell('MatterAttestation', { devicePtr: node.digits, paiAkid, ...certificates })
    await continued
    await finishStep(call, 'certificates')
    tell('MatterCertificateRequest', { csr: `simulated-${node.digits}` })
    node.nodeId = (await certified).nodeid
    return true
  }
  return Promise.race([stopped, work()])
}
/** Adds the device with this code. */
function pair(call: NativeCall, code: string): Promise<true> {
  const node = findNode(call.world, code)
  if (!node || node.nodeId) throw createError('no such device')
  return commission(call, node)
}
const stopPairing = ({ host = '' }: NativeCall): void => {
  waiting.get(host)?.stop()
  waiting.delete(host)
}

Object.assign(panelCommands, {
  /** Lets a step of adding a Matter device fail, or work again. */
  matterFault(world: World, { step, fault }: { step: MatterStep; fault?: 'refuse' | 'silent' }) {
    const { faults } = getMatterAir(world)
    if (fault) faults.set(step, fault)
    else faults.delete(step)
  },
  /** Makes all Matter devices new again. */
  matterReset: (world: World) => resetNodes(world),
})

/** The phone's modules that add new Matter devices. */
const file: NativeFile = {
  MatterSdkModule: {
    /** Reads which product a set-up code is for. */
    getSetupPayloadByCode({ world, args: [code] }) {
      const node = findNode(world, code)
      if (!node) throw createError('unreadable', 257)
      return { vendorId: node.vid, productId: node.pid }
    },
    searchMatterDevice: search,
    stopSearchMatterDevice: endSearch,
    /** Adds a device that is on the network already; `pairDeviceWithBLE` one that is found over Bluetooth. */
    pairDeviceWithAddress: (call) => pair(call, call.args[1]),
    pairDeviceWithBLE(call) {
      const [code, , , { wifiMessage }] = call.args
      const isOnNetwork = findNode(call.world, code)?.address
      if (!isOnNetwork && !getAir(call.world).canJoinHome(wifiMessage))
        throw createError('the device can’t join this Wi-Fi', 264)
      return pair(call, code)
    },
    /** The app has checked the device's certificates, and lets the phone go on. */
    continuePairDevice: ({ host = '' }) => waiting.get(host)?.continue(),
    /** The app hands over the certificates that make the device part of the user's fabric. */
    onNOCChainGeneration: ({ host = '', args: [chain] }) => waiting.get(host)?.certify(chain),
    /** Stops adding one device. `shutdownCommissioning` stops whatever is being added. */
    stopDevicePairing: () => undefined,
    shutdownCommissioning: stopPairing,
    /** Ends the Bluetooth connection to the device. */
    releaseBluetoothGatt: () => undefined,
    /** Removes a device from the user's fabric. */
    unPairDevice({ world, args: [, nodeId] }) {
      for (const node of getMatterAir(world).nodes) if (node.nodeId === nodeId) node.nodeId = undefined
    },
  },
  /** An iPhone adds the device by itself, and asks for its name meanwhile. */
  QXMattertSupportBridge: {
    /** Shows the phone's own pages for adding a Matter device. */
    async openMatterSupport({ world, host, args: [, code] }) {
      const tell = (event: string, payload: string) => world.tell('native', { event, payload, host })
      await world.clock.pause(times.step)
      tell('QXMatterSupportStartSetNameNotificaiton', 'Box in the hall')
      tell('QXMatterSupportStartCommissionDeviceNotificaiton', code)
      await world.clock.pause(times.step)
    },
  },
}
export default file
