import type { LanHandler, LanRequest, NativeCall, NativeFile } from '../http/sim'
import type { Params } from '../world/types'
import { type Air, getAir } from './wifi/Air'
import { decipher, encipher, getHotspotName, type NewDevice } from './wifi/newDevices'

/** How long the phone's Wi-Fi and the new devices take for each step, in milliseconds. */
const times = { join: 900, touch: 3000, scan: 4500, link: 700, answer: 300 }

// The phone's own Wi-Fi

/** Whether phones tell the app the names of Wi-Fi networks: only if it may know the position. */
const tellsNames = (air: Air) => !['refused', 'asks'].includes(air.answers.get('location') ?? '')
/** Returns the phone's Wi-Fi. */
const getCurrentNetwork = ({ world, host }: NativeCall) => {
  const air = getAir(world)
  const network = tellsNames(air) ? air.getNetwork(host) : undefined
  return network && { ssid: network.ssid, bssid: `02:00:00:${network.frequency}`, frequency: network.frequency }
}
/** Operations with which the app joins a network. */
const joining = {
  /** Joins this Wi-Fi. Returns "connect" if that has worked, and wasn't stopped meanwhile. */
  async connectAssignWifi({ world, host, args: [ssid, password] }: NativeCall) {
    const air = getAir(world)
    const phone = air.getPhone(host)
    phone.joins = ssid
    await world.clock.pause(times.join)
    return phone.joins === ssid && air.join(host, ssid, password) ? 'connect' : 'failed'
  },
  getCurrentWifiSSID: (call: NativeCall) => getCurrentNetwork(call)?.ssid ?? '',
}

/** Lists the hotspots of new devices in range, the strongest first. */
const listHotspots = (air: Air) =>
  air
    .getNetworks()
    .filter(({ device }) => device && tellsNames(air))
    .map(({ ssid, rssi }) => ({ ssid, rssi }))
    .sort((a, b) => b.rssi - a.rssi)

/** Functions that stop each phone's sending of the home Wi-Fi, to one device or to many. */
const calls = { one: new Map<string, () => void>(), many: new Map<string, () => void>() }
/** Creates an operation that stops the sending of the home Wi-Fi. */
const endCall =
  (kind: keyof typeof calls) =>
  ({ host = '', world }: NativeCall) => {
    calls[kind].get(host)?.()
    if (calls[kind].delete(host)) world.tell('panel', {})
  }
const stopSingle = endCall('one')
const stopMany = endCall('many')

/** Lists the new devices that receive the home Wi-Fi and can join it. None can if the password is wrong. */
function listReceivers(air: Air, ssid: string, password: string): NewDevice[] {
  if (!air.canJoinHome({ ssid, password })) return []
  return air.devices.filter(({ hears, address }) => hears && !address)
}
/** Lets devices that have failed before receive the home Wi-Fi again. */
const resetAddresses = (air: Air) => {
  for (const device of air.devices) if (!device.isSetUp) device.address = undefined
}
/** Lets a new device join the home's network. Returns its address there. */
const giveAddress = (air: Air, device: NewDevice): string =>
  (device.address = `192.168.1.${200 + air.devices.indexOf(device)}`)

/** Sends the home Wi-Fi until a new device has joined it. Returns the device's address. */
async function sendToOne(call: NativeCall): Promise<string | undefined> {
  const { world, host = '', args } = call
  const [ssid, password, , timeout] = args
  const air = getAir(world)
  stopSingle(call)
  resetAddresses(air)
  let isStopped = false
  const stopped = new Promise<void>((done) => calls.one.set(host, done)).then(() => void (isStopped = true))
  const end = world.clock.now() + timeout
  while (!isStopped && world.clock.now() < end) {
    await Promise.race([stopped, world.clock.pause(times.touch)])
    const [device] = isStopped ? [] : listReceivers(air, ssid, password)
    if (device) return giveAddress(air, device)
  }
  return undefined
}

/** Functions that stop the reports about hotspots, by phone. */
const hotspotReports = new Map<string, () => void>()
const stopReports = ({ host = '' }: NativeCall) => {
  hotspotReports.get(host)?.()
  hotspotReports.delete(host)
}
/** Tells the app which hotspots of new devices are in range. */
const reportHotspots = ({ world, host }: NativeCall) =>
  world.tell('native', { event: 'EVENT_GET_VELMO_WIFI', payload: listHotspots(getAir(world)), host })

/** Sends the home Wi-Fi to many devices, which join one after the other. */
function sendToMany(call: NativeCall): void {
  const { world, host, args } = call
  const [ssid, password] = args
  stopMany(call)
  resetAddresses(getAir(world))
  const cancel = world.clock.every(times.touch, () => {
    const air = getAir(world)
    const [device] = listReceivers(air, ssid, password)
    if (device)
      world.tell('native', { event: 'ESP_TOUCH_FOUND_DEVICE', payload: { ip: giveAddress(air, device) }, host })
  })
  calls.many.set(host ?? '', cancel)
  world.tell('panel', {})
}

// The devices

/** Finds a new device by its address in the home's network, or by the fixed address in its own one. */
function findByAddress(air: Air, address: string, host?: string): NewDevice | undefined {
  const device = air.getNetwork(host)?.device
  if (!device) return air.devices.find((one) => one.address === address)
  const own = device.pairMode === 1 ? '192.168.1.1' : '10.10.7.1'
  return !device.did && own === address ? device : undefined
}

/** Handles a request to a new device. Returns its identity, or whether it accepts the home Wi-Fi. */
function answerRequest(air: Air, device: NewDevice, { path, body }: LanRequest): object {
  const isSecret = device.pairMode === 1 && !device.address
  if (device.fault === 'refuse') return { error: 1 }
  if (path === '/device') {
    const { deviceid, apikey, chipid } = device
    const identity = { deviceid, ...(device.fault !== 'noKey' && { apikey }), ...(chipid && { chipid }) }
    if (!isSecret) return identity
    return { data: device.fault === 'garbage' ? 'AAAA' : encipher(device, JSON.stringify(identity)) }
  }
  const message = (typeof body === 'string' ? JSON.parse(body) : body) as Params
  const settings = isSecret ? (JSON.parse(decipher(device, message['data'])) as Params) : message
  if (device.fault === 'refuseWifi') return { error: 1 }
  if (!settings['serverName'] || !air.canJoinHome(settings as { ssid: string; password: string })) return { error: 1 }
  air.finishSetup(device)
  return { error: 0 }
}
/** Answers requests to new devices. */
const lan: LanHandler = (request, world, host) => {
  const air = getAir(world)
  const device = findByAddress(air, request.address, host)
  if (!device || !['/device', '/ap'].includes(request.path ?? '')) return undefined
  return world.clock
    .pause(times.answer)
    .then(() =>
      device.fault === 'silent'
        ? undefined
        : { status: 200, body: JSON.stringify(answerRequest(air, device, request)) },
    )
}

/** The phone's modules for Wi-Fi, and the panel's commands for new devices. */
const file: NativeFile = {
  /** The phone's own Wi-Fi, and sending it to one new device. */
  WifiInfoModule: {
    getCurrentNetwork,
    startSingleEspTouch: sendToOne,
    stopSingleEspTouch: stopSingle,
  },
  /** Joins Wi-Fi networks on Android, also the hotspots of new devices. */
  ApManager: {
    ...joining,
    /** Looks for hotspots of new devices. Returns the name of the strongest, or all of them. */
    async scanVelmoHeaderWifi({ world, args: [asList] }) {
      await world.clock.pause(times.scan)
      const found = listHotspots(getAir(world))
      return asList ? found : found[0]?.ssid
    },
    /** Stops joining a device's hotspot, or returns the phone from there to its former Wi-Fi. */
    stopApTask: ({ world, host }) => getAir(world).leaveHotspot(host),
  },
  /** Joins Wi-Fi networks on iPhones. */
  WifiControlModule: joining,
  /** Sends the home Wi-Fi to many new devices at once. */
  MultiMEspTouchManager: { startEspTouchWithSsid: sendToMany, stopEspTouch: stopMany },
  AndroidReactModule: {
    /** Reports the hotspots of new devices again and again, until `unRegisterWifiListReceiver`. */
    registerWifiListReceiver(call) {
      stopReports(call)
      hotspotReports.set(
        call.host ?? '',
        call.world.clock.every(times.scan, () => reportHotspots(call)),
      )
      call.world.clock.after(times.answer, () => reportHotspots(call))
    },
    unRegisterWifiListReceiver: stopReports,
    /** Looks for the hotspots again at once. */
    reStartScanWifiList: reportHotspots,
  },
  /** Called when a phone's app is closed: ends what it has left running. */
  GoneApp: {
    endCalls(call) {
      stopSingle(call)
      stopMany(call)
      getAir(call.world).blasterCalls.delete(call.host)
    },
  },
  /** What the panel sets and shows: the phone's permissions, the Wi-Fi around the house, and new devices. */
  Air: {
    /** All that the panel shows about Wi-Fi and new devices. */
    getState: ({ world, host, args: [phone = host] }) => {
      const air = getAir(world)
      const { faults, uploads, isHomeAway, answers } = air
      const networks = air.getNetworks().map(({ ssid, rssi, password }) => ({ ssid, rssi, password }))
      const devices = air.devices.map((device) => ({ ...device, hotspotName: getHotspotName(device) }))
      const isCalling = calls.one.has(phone ?? '') || calls.many.has(phone ?? '') || air.blasterCalls.has(phone)
      const listed = { isCalling, faults: Object.fromEntries(faults), answers: Object.fromEntries(answers) }
      return { networks, current: air.getPhone(phone).ssid, devices, uploads, isHomeAway, ...listed }
    },
    /** Moves a phone to another Wi-Fi. */
    join: ({ world, args: [host, ssid] }) => getAir(world).move(host, ssid),
    /** How a permission or a switch of the phone is set, such as "location": "granted", "refused" or "asks". */
    getAnswer: ({ world, args: [what] }) => getAir(world).answers.get(what),
    /** Sets a permission or a switch of the phone. Without an answer the browser decides again. */
    setAnswer: ({ world, args: [what, answer] }) => {
      const { answers } = getAir(world)
      if (answer) answers.set(what, answer)
      else answers.delete(what)
    },
    /** Lets requests of one kind go wrong, such as uploads. Without a fault they work again. */
    setFault: ({ world, args: [request, fault] }) => {
      const { faults } = getAir(world)
      if (fault) faults.set(request, fault)
      else faults.delete(request)
    },
    /** Sets what goes wrong with a new device, and in which step of adding it. */
    setDeviceFault: ({ world, args: [deviceid, fault, step] }) => {
      const device = getAir(world).devices.find((one) => one.deviceid === deviceid)
      if (device) Object.assign(device, { fault: fault || undefined, faultStep: step || undefined })
    },
    /** Holds a code before the phone's camera. */
    showCode: ({ world, args: [host, text] }) =>
      world.tell('native', { event: 'codeBeforeCamera', payload: { text }, host }),
    /** Sets whether the home's Wi-Fi is gone once a phone has left it, so that the phone can't return to it. */
    setHomeAway: ({ world, args: [isAway] }) => void (getAir(world).isHomeAway = isAway),
    /** Makes all new devices new again, so that they can be added once more. */
    reset: ({ world }) => getAir(world).reset(),
  },
}
export default { ...file, lan }
