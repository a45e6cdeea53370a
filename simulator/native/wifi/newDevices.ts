import { createCipheriv, createDecipheriv, createHash } from 'node:crypto'
import type { BluetoothStep } from './bluetoothSteps'

/** A device that hasn't been added to a home yet. */
export interface NewDevice {
  deviceid: string
  uiid: number
  name: string
  apikey: string
  chipid?: string
  /** 0: in plain text; 1: enciphered with its own key; 2, 3, 4 and 6: over Bluetooth; none: a camera. */
  pairMode?: 0 | 1 | 2 | 3 | 4 | 5 | 6
  secretKey: string
  /** Receives the home Wi-Fi that the phone sends out. */
  hears?: boolean
  /** In the home's network by cable, at this address. */
  cable?: string
  /** How a camera gets the home Wi-Fi: as sound, or from a code on the phone's screen. */
  learnsBy?: 'sound' | 'code'
  /** It opens a network of its own, with this strength in dBm. */
  hotspot?: number
  /** Is found over Bluetooth: "qx" of the maker's own, "opl" of another maker. */
  advertises?: 'qx' | 'opl'
  /** It stands where the home's Wi-Fi doesn't reach. */
  isFar?: boolean
  /** The cloud has never heard of it. */
  isUnknown?: boolean
  /** The number that links a camera, and the password that opens it now. */
  did?: string
  password?: string
  /** The address that it has got in the home's network. */
  address?: string
  /** Knows the home Wi-Fi and its server. */
  isSetUp?: boolean
  owner?: string
  /** What goes wrong when the device is added, set on the panel. */
  fault?: 'silent' | 'refuse' | 'refuseWifi' | 'noKey' | 'garbage' | 'noChip' | 'noAddress' | 'lateWifi'
  /** Over Bluetooth, the fault comes only at this step. */
  faultStep?: BluetoothStep | undefined
  /** The page that explains how it is added. */
  guide?: string
  /** Its own network comes and goes. */
  flickers?: boolean
}

/** AES initialisation vector of new devices that are asked over the network. Bluetooth has its own. */
const networkVector = '8274619305718264'
/** Enciphers a text with the device's own key, as Base64. */
export function encipher({ secretKey }: NewDevice, text: string, vector = networkVector): string {
  const cipher = createCipheriv('aes-128-cbc', Buffer.from(secretKey, 'hex'), vector)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}
/** Deciphers what `encipher` has made. */
export function decipher({ secretKey }: NewDevice, data: string, vector = networkVector): string {
  const cipher = createDecipheriv('aes-128-cbc', Buffer.from(secretKey, 'hex'), vector)
  return cipher.update(data, 'base64', 'utf8') + cipher.final('utf8')
}

/** The password of cameras that haven't been added yet. */
export const factoryPassword = '888'
/** Invents an id or key: always the same for the same text. */
const hash = (text: string, length: number) => createHash('sha256').update(text).digest('hex').slice(0, length)

/** Creates a new device with invented keys. */
const create = (deviceid: string, uiid: number, name: string, more: Partial<NewDevice>): NewDevice => ({
  deviceid,
  uiid,
  name,
  apikey: hash(deviceid, 36),
  secretKey: hash(`key${deviceid}`, 32),
  ...more,
})
/** A device that the phone finds over Bluetooth. */
const createBluetoothDevice = (deviceid: string, name: string, more: Partial<NewDevice>) =>
  create(deviceid, 1, name, { advertises: 'qx', pairMode: 3, chipid: hash(`chip${deviceid}`, 6), ...more })
/** Creates a new camera. `did` is the number by which phones reach it. */
const createCamera = (did: string, hotspot?: number, more: Partial<NewDevice> = {}) =>
  create(hash(did, 10), 87, 'Camera', { did, password: factoryPassword, ...(hotspot && { hotspot }), ...more })

/** Creates the new devices. `atHome` is the id of a device that was added before, and can be found all the same. */
export const createNewDevices = (atHome = '1000b1ee00'): NewDevice[] => [
  create('1000be0a01', 1, 'Smart plug', { hears: true }),
  create('1000be0a02', 7, 'Wall switch', { hears: true, chipid: 'c41f2a', pairMode: 0, hotspot: -52 }),
  create('1000be0a03', 1, 'Reading lamp', { hears: true }),
  create('1000be0a04', 1, 'Stubborn plug', { hears: true, fault: 'refuseWifi' }),
  create('1000be0a05', 7, 'Switch of somebody else', { hears: true, owner: 'somebody' }),
  create('1000a90b01', 1, 'Garden plug', { pairMode: 0, hotspot: -47 }),
  create('1000a90b02', 7, 'Hall switch', { pairMode: 1, hotspot: -58, chipid: 'c41f2b' }),
  create('1000a90b07', 7, 'Porch switch', { pairMode: 1, hotspot: -73, guide: '/content/page/add-soft-plug' }),
  create('1000a90b03', 1, 'Attic plug', { pairMode: 0, hotspot: -90 }),
  create('1000a90b04', 1, 'Unknown', { pairMode: 0, hotspot: -66, isUnknown: true }),
  create('1000a90b05', 1, 'Balcony plug', { pairMode: 0, hotspot: -69, flickers: true }),
  create('1000a90b06', 7, 'Cellar switch', { pairMode: 0, hotspot: -76, flickers: true }),
  createCamera('ORNX-204417-KDPWS', -62),
  createCamera('AIOT-117730-MBZQH', -71),
  createCamera('XMAS-000001-ABCDE', -74),
  createBluetoothDevice('1000b1ee01', 'Heated shelf', { pairMode: 2 }),
  createBluetoothDevice('1000b1ee02', 'Patio heater', { pairMode: 3 }),
  createBluetoothDevice('1000b1ee03', 'Night light', { pairMode: 4 }),
  createBluetoothDevice('1000b1ee04', 'Bird house', { pairMode: 6 }),
  createBluetoothDevice('1000b1ee05', 'Shed pump', { isFar: true }),
  createBluetoothDevice('1000b1ee06', 'Twin socket', { hears: true }),
  createBluetoothDevice('1000b1ee07', 'Nameless', { isUnknown: true }),
  createBluetoothDevice('1000b1ee08', 'Bath scale', { advertises: 'opl' }),
  createBluetoothDevice(atHome, 'Known lamp', { pairMode: 3 }),
  createCamera('ORNX-310552-CABLE', undefined, { cable: '192.168.1.231' }),
  createCamera('AIOT-310553-WIRED', undefined, { cable: '192.168.1.232' }),
  createCamera('ORNX-415201-SOUND', undefined, { learnsBy: 'sound' }),
  // one was reset but is still in another account, the other wasn't reset
  createCamera('ORNX-415202-RESET', undefined, { learnsBy: 'sound', owner: 'somebody' }),
  createCamera('ORNX-415203-STAYS', undefined, { learnsBy: 'sound', password: 'its own' }),
  createCamera('AIOT-520118-VIEWS', undefined, { learnsBy: 'code' }),
  create('1000219b66', 66, 'Zigbee hub', { cable: '192.168.1.233', pairMode: 1 }),
  create('1000219b77', 3026, 'Zigbee door', { pairMode: 5, guide: '/content/page/add-soft-plug' }),
]
/** Returns the name of the device's own Wi-Fi. */
export const getHotspotName = ({ did, deviceid }: NewDevice): string => (did ? `HAP-${did}` : `VELMO-${deviceid}`)
