import { randomUUID } from 'node:crypto'
import { bluetoothSettings } from '../../src/core/config/bluetooth'
import type { BleIdentity, JoinAnswer } from '../../src/native/bluetooth'
import type { NativeCall, NativeFile } from '../http/sim'
import { getAir } from './wifi/Air'
import { getVisibleNetworks } from './wifi/seen'
import type { BluetoothStep } from './wifi/bluetoothSteps'
import { decipher, encipher, type NewDevice } from './wifi/newDevices'

/** A phone's connection with a new device. */
interface Link {
  device: NewDevice
  /** The random texts by which phone and device check each other. */
  appCode?: string
  deviceCode?: string
  isAuthorised?: boolean
  /** How many Wi-Fi networks the device has found so far. */
  networkCount: number
}
/** The connection of each phone, by the host of its app. */
const links = new Map<string, Link>()
/** Functions that stop each phone's search. */
const scans = new Map<string, () => void>()
/** How long each kind of step takes, in ms. */
const times = { advertise: 500, answer: 300, network: 250, join: 1500 }
const { payloadVector } = bluetoothSettings
/** The answer of a device that never answers. */
const silence = new Promise<never>(() => undefined)

/** Sends an event to the phone. */
const notifyPhone = ({ world, host }: NativeCall, event: string, payload: unknown) =>
  world.tell('native', { event, payload, host })
const getMac = ({ deviceid }: NewDevice): string => `AC:${deviceid.slice(-10).match(/../g)!.join(':').toUpperCase()}`
const getAdvertisedName = ({ advertises, deviceid }: NewDevice): string =>
  advertises === 'opl' ? `Scale-${deviceid.slice(-4)}` : `qx_${deviceid}`

// The phone looks around

const stopScan = ({ host = '' }: NativeCall): void => {
  scans.get(host)?.()
  scans.delete(host)
}
/** Reports new devices in range, two more at a time, until the search is stopped or its time is over. */
async function scan(call: NativeCall): Promise<string> {
  const { world, host = '', args } = call
  const air = getAir(world)
  if (air.answers.get('bluetoothOn') === 'refused') throw new Error('NOT_OPEN_BLUETOOTH')
  stopScan(call)
  let isOver = false
  const stopped = new Promise<void>((done) => scans.set(host, done)).then(() => void (isOver = true))
  const end = world.clock.now() + args[0] * 1000
  let told = 0
  while (world.clock.now() < end) {
    await Promise.race([stopped, world.clock.pause(times.advertise)])
    if (isOver) return 'STOPPED'
    const near = air.devices.filter(({ advertises, isSetUp }) => advertises && !isSetUp)
    if (told === near.length) continue
    told = Math.min(told + 2, near.length)
    const found = near.slice(0, told).map((device) => ({ name: getAdvertisedName(device), mac: getMac(device) }))
    notifyPhone(call, 'EVENT_GET_BLE_ARR', found)
  }
  return 'SCAN_BLE_TIMEOUT'
}

// The linked device

/**
 * Runs one step of adding the linked device, or lets it fail as set on the panel. "qx" devices need authorisation
 * first.
 */
async function runStep<T>(call: NativeCall, step: BluetoothStep, answer: (link: Link) => T | Promise<T>): Promise<T> {
  const link = links.get(call.host ?? '')
  await call.world.clock.pause(times.answer)
  if (!link) throw new Error('no device is linked')
  const { device, isAuthorised } = link
  if (device.advertises === 'qx' && !isAuthorised && !['code', 'token'].includes(step))
    throw new Error('not authorised')
  const fault = !device.faultStep || device.faultStep === step ? device.fault : undefined
  if (fault === 'silent') return silence
  if (fault === 'refuse') throw new Error('refused')
  return answer(link)
}

/** Links the phone with the new device that has this MAC address. */
async function connect(call: NativeCall): Promise<boolean> {
  const { world, host = '', args } = call
  const device = getAir(world).devices.find((one) => one.advertises && getMac(one) === args[0])
  if (!device) throw new Error('out of reach')
  const isAsked = !device.faultStep || device.faultStep === 'connect'
  if (isAsked && device.fault === 'silent') return silence
  await world.clock.pause(times.answer)
  if (isAsked && device.fault === 'refuse') throw new Error('refused')
  links.set(host, { device, networkCount: 0 })
  return true
}
const disconnect = ({ host = '' }: NativeCall): void => void links.delete(host)

/** Lets the linked device look for Wi-Fi networks, and reports each to the phone. */
const searchWifiFromDevice = (call: NativeCall) =>
  runStep(call, 'search', async (link) => {
    link.networkCount = 0
    const seen = getVisibleNetworks(link.device.isFar).map(({ password: _, ...network }) => network)
    for (const network of seen) {
      await call.world.clock.pause(times.network)
      link.networkCount++
      notifyPhone(call, 'EVENT_GET_BLE_WIFI_ARR', network)
    }
    return seen
  })

/** Lets the device join a Wi-Fi network, and returns whether it could. */
const joinWifi = (call: NativeCall, by: 'ssid' | 'bssid') =>
  runStep(call, 'join', async ({ device }): Promise<JoinAnswer> => {
    await call.world.clock.pause(times.join)
    const [network, secret] = call.args
    const password = device.advertises === 'qx' && secret ? decipher(device, secret, payloadVector) : secret
    const found = getVisibleNetworks(device.isFar).find((one) => one[by] === network)
    if (device.fault === 'refuseWifi') return { connect_ap_status: 1 }
    if (!found) return { connect_ap_status: 3 }
    if (found.password !== password) return { connect_ap_status: 2 }
    if (device.fault === 'noAddress') return { connect_ap_status: 0 }
    if (device.fault === 'lateWifi') return { connect_ap_status: 4 }
    device.address = `192.168.1.${200 + getAir(call.world).devices.indexOf(device)}`
    return { connect_ap_status: 0, acquire_ip_status: 0 }
  })

/** Reads the id and the keys of the device. */
const readIdentity = (call: NativeCall) =>
  runStep(call, 'identity', ({ device }): Partial<BleIdentity> => {
    const { deviceid, apikey, chipid, advertises, fault } = device
    const write = (text = '') => (advertises === 'qx' ? encipher(device, text, payloadVector) : text)
    return { deviceid, apikey: write(apikey), ...(fault !== 'noChip' && { chipid: write(chipid) }) }
  })

/** Tells the device where its cloud is. A device with Bluetooth alone needs its owner's key instead. */
const setCloudAddress = (call: NativeCall) =>
  runStep(call, 'address', ({ device }) => {
    const [address, ownerKey] = call.args
    const isOwned = device.pairMode !== 4 || decipher(device, ownerKey, payloadVector) === device.owner
    if (!URL.canParse(address) || !isOwned) return false
    getAir(call.world).finishSetup(device)
    return true
  })

/** Operations that the modules of both systems have. */
const common = {
  /** Asked after a failed connection alone. */
  getConnectionState: () => 'STATE_DISCONNECTED',
  /** How many Wi-Fi networks the device has found so far. */
  getWifiListSize: ({ host = '' }: NativeCall) => links.get(host)?.networkCount ?? 0,
  scanWifiList: searchWifiFromDevice,
  /** Lets the device join a Wi-Fi: the access point with this address, or any with this name. */
  connectWifi: (call: NativeCall) => joinWifi(call, 'bssid'),
  connectWifiBySsid: (call: NativeCall) => joinWifi(call, 'ssid'),
  /** Reads the id and the keys of the device. */
  getDeviceInfo: readIdentity,
  /** Tells the device the address of its cloud. */
  postNetInfo: setCloudAddress,
  disconnect,
}

/** The phone's modules that add new devices over Bluetooth. */
const file: NativeFile = {
  AndroidReactModule: { startScanBLE: scan, stopScanBLE: stopScan },
  /** Adds other makers' devices ("opl"), which encipher nothing. */
  BLEReactModule: {
    ...common,
    startScanBLE: scan,
    stopScanBLE: stopScan,
    connectBLE: connect,
    /** Drops all pending commands. */
    stopAllCommod: () => undefined,
  },
  /** Adds the maker's own devices ("qx"). */
  BLEPairModule: {
    ...common,
    connectBLEDevice: connect,
    /** First half of the authorisation: device and phone exchange codes, enciphered with the device's key. */
    blueToothAuth: (call) =>
      runStep(call, 'code', (link) => {
        link.appCode = decipher(link.device, call.args[0], payloadVector)
        link.deviceCode = randomUUID()
        return encipher(link.device, link.deviceCode, payloadVector)
      }),
    /** Second half: authorises the phone if it returns both codes. */
    blueToothConfirmAuth: (call) =>
      runStep(call, 'token', (link) => {
        link.isAuthorised = decipher(link.device, call.args[0], payloadVector) === `${link.appCode}_${link.deviceCode}`
        return link.isAuthorised
      }),
    /** Drops all pending commands. */
    stopAllCommand: () => undefined,
  },
}
export default file
