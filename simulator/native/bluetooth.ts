import { createCipheriv, createDecipheriv, createHash, randomUUID } from 'node:crypto'
import { bluetoothSettings } from '../../src/core/config/bluetooth'
import type { NativeCall, NativeFile } from '../http/sim'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'
import { moveToWifi, describeNetworks } from './wifi/seen'
import { answerPairing } from './peers/pairingCall'
import { hear, hearCommand } from './peers/receiver'
import { answersOn, follow, garbage, obey, delayAnswer } from './peers/presence'

/** A phone's Bluetooth connection with a device of the home. */
interface Link {
  thing: SimThing
  /** The size of its packets, in bytes. */
  mtu: number
  /** The phone has asked for the device's messages. */
  isNotified?: boolean
  /** The codes that phone and device have exchanged, by which the phone proves that it has the key. */
  appCode?: string
  deviceCode?: string
  isAuthorised?: boolean
  /** Ends when the last message has been sent, so that the packets of two messages don't mix. */
  lastMessage?: Promise<void>
}
/** The connections, by the id that the phone has for the device. */
const links = new Map<string, Link>()
/** Whether a phone is linked to this device and has shown its key. */
export const isLinked = (thing: SimThing): boolean =>
  [...links.values()].some((link) => link.thing === thing && link.isAuthorised)

/** The pause between two packets, in ms. */
const betweenPackets = 10
/** The status of a connection that has broken. */
const lostStatus = 8

/** What stands before a device's id in its Bluetooth name. */
const prefix = 'peripheral-'
const findDevice = (world: World, peripheral: string): SimThing | undefined =>
  world.findThing(peripheral.slice(prefix.length))

/** The key with which a device and its owner's phone encipher messages. */
const getKey = ({ itemData }: SimThing) => createHash('md5').update(itemData['apikey']).digest()
const { payloadVector, controlService, writeCharacteristic, notifyCharacteristic } = bluetoothSettings
function encipher(thing: SimThing, text: string): string {
  const cipher = createCipheriv('aes-128-cbc', getKey(thing), payloadVector)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}
function decipher(thing: SimThing, payload: number[]): string {
  const cipher = createDecipheriv('aes-128-cbc', getKey(thing), payloadVector)
  return cipher.update(Buffer.from(payload).toString(), 'base64', 'utf8') + cipher.final('utf8')
}

/** Sends packets one after the other, until the link ends. */
async function sendPackets(
  { world, emit }: NativeCall,
  peripheral: string,
  link: Link,
  frame: number[],
): Promise<void> {
  for (let start = 0; start < frame.length; start += link.mtu - 3) {
    if (start) await world.clock.pause(betweenPackets)
    if (!link.isNotified || links.get(peripheral) !== link) return
    emit('BleManagerDidUpdateValueForCharacteristic', {
      peripheral,
      value: frame.slice(start, start + link.mtu - 3),
    })
  }
}
/** Sends a message to the phone, after the messages before it. */
async function notify(call: NativeCall, peripheral: string, command: number, payload: Buffer): Promise<void> {
  const header = Buffer.alloc(4)
  header.writeUInt16BE(command, 0)
  header.writeUInt16BE(payload.length, 2)
  const link = links.get(peripheral)
  if (!link) return
  const send = () => sendPackets(call, peripheral, link, [...header, ...payload])
  return (link.lastMessage = link.lastMessage ? link.lastMessage.then(send) : send())
}

/** Handles a message of the phone: a step of the authorisation (0 and 2) or a command (15). */
async function handleMessage(call: NativeCall, peripheral: string, link: Link, bytes: number[]): Promise<void> {
  const { thing } = link
  const [command, , low, high] = bytes
  const payload = bytes.slice(4)
  if (payload.length !== low! + high! * 256) return // a device ignores an incomplete message
  const say = (reply: number, text: string | Buffer) => notify(call, peripheral, reply, Buffer.from(text))
  if (command === 0) {
    link.appCode = decipher(thing, payload)
    link.deviceCode = randomUUID()
    await say(1, encipher(thing, link.deviceCode))
  }
  if (command === 2) {
    link.isAuthorised = thing.fault !== 'refuse' && decipher(thing, payload) === `${link.appCode}_${link.deviceCode}`
    await say(3, Buffer.from([link.isAuthorised ? 0 : 1]))
  }
  if (command === 15 && link.isAuthorised) {
    await delayAnswer(call.world, thing)
    if (thing.fault === 'garbage') return say(16, garbage)
    const { sequence, deviceid, params } = JSON.parse(decipher(thing, payload)) as Params
    if (params['wifiList'] === 'get')
      return say(16, encipher(thing, JSON.stringify({ error: 0, sequence, deviceid, config: describeNetworks() })))
    const { error } = moveToWifi(call.world, thing, params) ?? obey(call.world, thing, params)
    if (thing.itemData['extra'].reportsFirst)
      // reports something else just before it answers
      await say(16, encipher(thing, JSON.stringify({ action: 'update', params: { rssi: -50 } })))
    await say(16, encipher(thing, JSON.stringify({ error, sequence, deviceid })))
  }
}

function disconnect({ emit }: NativeCall, peripheral: string, status: number): void {
  if (links.delete(peripheral)) emit('BleManagerDisconnectPeripheral', { peripheral, status })
}

/** Lets a phone that searches find this device, if it is in reach and not connected. */
function announce({ emit }: NativeCall, thing: SimThing): void {
  const name = `qx_${thing.itemData['deviceid']}`
  const id = prefix + thing.itemData['deviceid']
  if (answersOn('ble', thing) && !links.has(id))
    emit('BleManagerDiscoverPeripheral', { id, name, advertising: { localName: name } })
}

/** Sends the changes of devices to their phones, and ends the connections of devices that get out of reach. */
function followDevices(call: NativeCall): void {
  follow(call.world, 'bluetooth', (thing, params, byDevice) => {
    if (!params) announce(call, thing) // it may have come back into reach
    for (const [peripheral, link] of links) {
      if (link.thing !== thing) continue
      if (!answersOn('ble', thing)) disconnect(call, peripheral, lostStatus)
      else if (params && byDevice && link.isAuthorised)
        void notify(call, peripheral, 16, Buffer.from(encipher(thing, JSON.stringify({ action: 'update', params }))))
    }
  })
}

/** Passes bytes from the phone to the device. They must fit into one packet and name the right characteristic. */
function write(call: NativeCall): void {
  const [peripheral, service, characteristic, bytes, maxChunk] = call.args
  const link = links.get(peripheral)
  const isRight = service === controlService && characteristic === writeCharacteristic
  if (!link || !isRight || maxChunk > link.mtu - 3) throw new Error('the device takes no such bytes')
  handleMessage(call, peripheral, link, bytes).catch(() => undefined) // from a phone without the key: no answer
}

/** The phone's Bluetooth modules, over which the app connects with simulated devices. */
const file: NativeFile = {
  /** Connects the phone with the home's devices. */
  BleManager: {
    start({ emit }) {
      links.clear() // links end when the app starts again
      emit('BleManagerDidUpdateState', { state: 'on' })
    },
    scan(call) {
      for (const thing of call.world.things) announce(call, thing)
    },
    stopScan: () => undefined,
    connect(call) {
      const [peripheral] = call.args
      const thing = findDevice(call.world, peripheral)
      if (!thing || !answersOn('ble', thing)) throw new Error('the device is out of reach')
      followDevices(call)
      links.set(peripheral, { thing, mtu: 23 })
      call.emit('BleManagerConnectPeripheral', { peripheral })
    },
    disconnect: (call) => disconnect(call, call.args[0], 0),
    /** Sets the size of the packets (MTU). */
    requestMTU({ args: [peripheral, mtu] }) {
      const link = links.get(peripheral)
      if (!link || mtu > (link.thing.itemData['extra']?.mtu ?? mtu)) throw new Error('the packets would be too large')
      link.mtu = mtu
    },
    /** Reads what the device offers, which real phones need before they can send anything. */
    retrieveServices: () => undefined,
    /** Lets the phone get the device's messages. */
    startNotification({ args: [peripheral, service, characteristic] }) {
      const link = links.get(peripheral)
      if (!link || service !== controlService || characteristic !== notifyCharacteristic)
        throw new Error('no such characteristic')
      link.isNotified = true
    },
    write,
    writeWithoutResponse: write,
  },
  /** Sends commands to devices without a connection. */
  BLEReactModule: {
    /** Sends a frame as an advertisement, which the devices nearby hear. */
    advertisingWithOptions: ({ args: [frame, companyId], world }) => hear(world, frame, companyId),
    /** Sends a command as an advertisement. Here the phone builds the frame; the command in it is the same. */
    advertising(call) {
      const [address, command, params] = call.args
      hearCommand(call.world, { address, command, params, companyId: 0, kind: 'light' })
      answerPairing(call, address, command)
    },
  },
  /** Starts and stops listening to the advertisements of devices. */
  BleAdvertisingModule: { startListen: () => undefined, stopListen: () => undefined },
  /** Lists the received commands for the panel, the latest first. */
  Receiver: { getHeard: ({ world }) => hear(world) },
}
export default file
