import type { NativeCall, NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import type { World } from '../world/World'
import { forged, genuine, paiAkid } from './peers/certificates'
import { getMatterAir, type MatterStep, type NewNode, resetNodes } from './peers/newNodes'
import { getAir } from './wifi/Air'

const times = { search: 1500, step: 500 }
const refused = (message: string, code = 259) => Object.assign(new Error(message), { code })
const silence = new Promise<never>(() => undefined)

const findNode = (world: World, code: string): NewNode | undefined =>
  getMatterAir(world).nodes.find((node) => [node.code, node.digits].includes(code))

/** Takes the time of a step, and fails if the panel says so. */
async function pass({ world }: NativeCall, step: MatterStep): Promise<void> {
  await world.clock.pause(times.step)
  const fault = getMatterAir(world).faults.get(step)
  if (fault === 'silent') await silence
  if (fault) throw refused(`${step} refused`)
}

// The phone looks for a device

const searches = new Map<string, () => void>()
const endSearch = ({ host = '' }: NativeCall): void => {
  searches.get(host)?.()
  searches.delete(host)
}
/** Looks for the device with this code. Returns whether it was found on the network or over Bluetooth. */
async function search(call: NativeCall): Promise<object> {
  const { world, host = '', args } = call
  endSearch(call)
  const stopped = new Promise<never>((_, fail) => searches.set(host, () => fail(refused('stopped', 262))))
  const find = async () => {
    await world.clock.pause(times.search)
    await pass(call, 'search')
    const node = findNode(world, args[0])
    if (!node || node.nodeId) return silence
    return node.address ? { type: 'address', address: node.address } : { type: 'ble' }
  }
  return Promise.race([stopped, find()])
}

// It adds the device to the user's fabric

/** The app's calls for which the adding of a device waits. */
interface Waiting {
  goOn(): void
  take(chain: { nodeid: string }): void
  stop(): void
}
const waiting = new Map<string, Waiting>()

/** Adds a device to the user's fabric, step by step. */
async function commission(call: NativeCall, node: NewNode): Promise<true> {
  const { world, host = '' } = call
  const tell = (event: string, payload: unknown) => world.tell('native', { event, payload, host: call.host })
  const steps = {} as Waiting
  const stopped = new Promise<never>((_, fail) => (steps.stop = () => fail(refused('stopped'))))
  const continued = new Promise<void>((done) => (steps.goOn = done))
  const certified = new Promise<{ nodeid: string }>((done) => (steps.take = done))
  stopped.catch(() => undefined)
  waiting.get(host)?.stop()
  waiting.set(host, steps)
  const work = async (): Promise<true> => {
    await pass(call, 'connect')
    tell('MatterCommissioningInfo', { vendorId: node.vid, productId: node.pid })
    await pass(call, 'attestation')
    const papers = node.isGenuine ? genuine : forged
    tell('MatterAttestation', { devicePtr: node.digits, paiAkid, ...papers })
    await continued
    await pass(call, 'certificates')
    tell('MatterCertificateRequest', { csr: `simulated-${node.digits}` })
    node.nodeId = (await certified).nodeid
    return true
  }
  return Promise.race([stopped, work()])
}
function pair(call: NativeCall, code: string): Promise<true> {
  const node = findNode(call.world, code)
  if (!node || node.nodeId) throw refused('no such device')
  return commission(call, node)
}
const stop = ({ host = '' }: NativeCall): void => {
  waiting.get(host)?.stop()
  waiting.delete(host)
}

Object.assign(panelCommands, {
  matterFault(world: World, { step, fault }: { step: MatterStep; fault?: 'refuse' | 'silent' }) {
    const { faults } = getMatterAir(world)
    if (fault) faults.set(step, fault)
    else faults.delete(step)
  },
  matterReset: (world: World) => resetNodes(world),
})

const file: NativeFile = {
  MatterSdkModule: {
    getSetupPayloadByCode({ world, args: [code] }) {
      const node = findNode(world, code)
      if (!node) throw refused('unreadable', 257)
      return { vendorId: node.vid, productId: node.pid }
    },
    searchMatterDevice: search,
    stopSearchMatterDevice: endSearch,
    pairDeviceWithAddress: (call) => pair(call, call.args[1]),
    pairDeviceWithBLE(call) {
      const [code, , , { wifiMessage }] = call.args
      const isOnNetwork = findNode(call.world, code)?.address
      if (!isOnNetwork && !getAir(call.world).isHome(wifiMessage))
        throw refused('the device can’t join this Wi-Fi', 264)
      return pair(call, code)
    },
    continuePairDevice: ({ host = '' }) => waiting.get(host)?.goOn(),
    onNOCChainGeneration: ({ host = '', args: [chain] }) => waiting.get(host)?.take(chain),
    stopDevicePairing: () => undefined,
    shutdownCommissioning: stop,
    releaseBluetoothGatt: () => undefined,
    unPairDevice({ world, args: [, nodeId] }) {
      for (const node of getMatterAir(world).nodes) if (node.nodeId === nodeId) node.nodeId = undefined
    },
  },
  /** An iPhone adds the device by itself, and asks for its name meanwhile. */
  QXMattertSupportBridge: {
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
