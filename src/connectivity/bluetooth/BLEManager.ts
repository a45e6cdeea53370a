import { runInAction } from 'mobx'
import {
  bluetoothSettings,
  connectTimeout,
  reconnectDelay,
  replyTimeout,
  requestedMTU,
  fallbackMTU,
  scanRestart,
  scanSeconds,
  settleTime,
} from '../../core/config/bluetooth'
import { loadCipher } from '../../core/util/crypto'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { CommonUtils } from '../../core/util/CommonUtils'
import { createUUID } from '../../core/util/identifiers'
import { BleManager as central, type BlePeripheral, type BluetoothEvents } from '../../native/bluetooth'
import { onNativeEvent } from '../../native/events'
import { phone } from '../../native/phone'
import type { Device } from '../device'
import type { Press } from '../operator/presses'
import { WsErrors } from '../socket/wsErrors'
import { BLELink } from './BLELink'
import { bluetoothWorld } from './bluetoothWorld'
import { BLE_ERROR_CODE, DEVICE_OFF_LINE } from './codes'
import { createFrame, getCommand, isEmpty, readText } from './frames'
import { checkHasOpenBlueTooth, checkScanPermission, grantBlePermission } from './permissions'

export { BLE_ERROR_CODE, DEVICE_OFF_LINE } from './codes'
export { decodeCryptData, encodeCryptData } from './frames'
export { checkHasOpenBlueTooth } from './permissions'

interface SendOptions {
  /** Command number of the answer. Without it the request doesn't wait for one. */
  responseCommod?: string
  /** `responseCallBack` is called with every frame of this command from now on. */
  extraResponse?: { Commod: string; responseCallBack: (frame: number[]) => void }
  timeout?: number
  /** Tells apart requests that are answered by the same command. */
  requestID?: string
  /** The user's command that this request is for. When a newer one replaces it, the next request doesn't wait. */
  press?: Press
}

const success: Result = { error: BLE_ERROR_CODE.BLE_ERROR_CODE_SUCCESS }
/** The part of a device's record that has the state reported over Bluetooth. */
const pool = 'bleLatestState'
/** Command number of messages with params. */
const messageCommand = '16'
/** Actions of messages in which a device reports its state. */
const reportActions = ['sysmsg', 'update', 'updateShare']
const { controlService, writeCharacteristic, notifyCharacteristic } = bluetoothSettings

const log = (error: unknown): void => LogUtil.info('BLEManager ', (error as Error)?.message ?? error)
/** Turns an error into a result with a code. */
const toResult = (failure: unknown): Result => {
  log(failure)
  const { error, message: msg } = (failure ?? {}) as { error?: unknown; message?: string }
  return typeof error === 'number' ? (failure as Result) : { error: WsErrors.ERROR_BLE.error, msg }
}

/** Connects to devices over Bluetooth, sends them commands and receives their reports. */
export class BLEManager {
  private static instance?: BLEManager
  static getInstance(): BLEManager {
    return (this.instance ??= new BLEManager())
  }

  /** The connections that screens have asked for, by device id. */
  private readonly links = new Map<string, BLELink>()
  private searchedLink?: BLELink
  /** Whether the running search has found any device at all. */
  private hasDiscovered = false
  private restartTimer?: ReturnType<typeof setTimeout>
  private isTurningOn = false
  private returnCallBack: (() => void) | null = null
  private isNeedWriteWithoutResponse = false
  /** Functions that remove the listeners to the phone's Bluetooth events. */
  private stops: (() => void)[] = []
  /** The start of the phone's Bluetooth module, which is started only once. */
  private started?: Promise<unknown>

  /** Sets a function that is called whenever the user turns Bluetooth on. */
  setReTurnCallBack(callback: (() => void) | null): void {
    this.returnCallBack = callback
    if (callback) this.listen()
  }
  /** Despite its name: while `flag` is true, iPhones wait for a response to everything they write. Android always does. */
  switchWriteWithoutResponse(flag: boolean): void {
    this.isNeedWriteWithoutResponse = flag
  }

  /** Finds a device, connects to it and proves that the user owns it. Resolves with undefined without permission to scan. */
  connect(deviceid: string): Promise<Result | undefined> {
    const open = this.links.get(deviceid)
    if (open) return open.lastAttempt!
    const link = new BLELink(deviceid)
    this.links.set(deviceid, link)
    return this.endIfFailed(link, this.attemptConnection(link))
  }
  async disConnect(deviceid: string): Promise<void> {
    const link = this.links.get(deviceid)
    if (!link) return
    this.links.delete(deviceid)
    link.end()
    this.endControl(link)
    if (link.peripheralId) await central.disconnect(link.peripheralId, true).catch(log)
  }
  /** Disconnects all devices and stops listening. */
  async end(): Promise<void> {
    await Promise.all([...this.links.keys()].map((deviceid) => this.disConnect(deviceid)))
    for (const stop of this.stops.splice(0)) stop()
    this.started = undefined
  }
  private listen(): void {
    if (this.stops.length) return
    this.stops = [
      onNativeEvent('BleManagerDidUpdateState', (event) => this.onUpdateBLEState(event)),
      onNativeEvent('BleManagerDiscoverPeripheral', (peripheral) => this.onDiscoverPeripheral(peripheral)),
      onNativeEvent('BleManagerConnectPeripheral', ({ peripheral }) => this.findLink(peripheral)?.answer('link')),
      onNativeEvent('BleManagerDisconnectPeripheral', (event) => this.onDisconnectPeripheral(event)),
      onNativeEvent('BleManagerDidUpdateValueForCharacteristic', (event) => this.onUpdateValue(event)),
    ]
  }

  /** Waits for an attempt to connect. Disconnects if it fails, as a half-connected device can't be found again. */
  private endIfFailed(link: BLELink, attempt: Promise<Result | undefined>): Promise<Result | undefined> {
    const finish = async () => {
      const result = await attempt.catch(toResult)
      if (result?.error !== 0 && this.links.get(link.deviceid) === link) await this.disConnect(link.deviceid)
      return result
    }
    return (link.lastAttempt = finish())
  }

  /** Makes one attempt: starts Bluetooth, finds the device and connects to it. */
  private async attemptConnection(link: BLELink): Promise<Result | undefined> {
    if (!(await checkScanPermission())) return undefined
    await loadCipher()
    const started = await this.startBleModule()
    if (started.error !== 0) return started
    await CommonUtils.sleep(settleTime)
    return this.findAndControl(link)
  }
  private async findAndControl(link: BLELink): Promise<Result> {
    // its page has gone, and the next one may be searching
    if (this.links.get(link.deviceid) !== link) return { error: BLE_ERROR_CODE.BLE_ERROR_SEND_NO_CONNECT_DEVICE }
    await this.searchDevice(link)
    return this.startControl(link)
  }

  /** Asks for the permission and starts the phone's Bluetooth module. Resolves with an error if Bluetooth is off. */
  private async startBleModule(): Promise<Result> {
    if (!(await grantBlePermission())) return { error: BLE_ERROR_CODE.BLE_ERROR_CODE_NO_PERMISSION }
    this.listen()
    const isOpen = await checkHasOpenBlueTooth()
    await (this.started ??= this.startModule())
    return isOpen ? success : { error: BLE_ERROR_CODE.BLE_ERROR_NOT_OPEN_BLE }
  }

  /** After a failure the next call tries again. */
  private async startModule(): Promise<void> {
    try {
      await central.start({ showAlert: true })
    } catch (error) {
      this.started = undefined
      throw error
    }
  }

  /** Searches for one device. Ends a search that is still running. */
  private async searchDevice(link: BLELink): Promise<void> {
    this.searchedLink?.lose()
    this.searchedLink = link
    try {
      link.peripheralId = await link.expect('device', scanSeconds * 1000, () => this.scan())
    } finally {
      if (this.searchedLink === link) {
        this.searchedLink = undefined
        clearTimeout(this.restartTimer)
        void central.stopScan().catch(log)
      }
    }
  }
  /** Searches for devices. Starts the search anew if nothing at all is found for a while. */
  private async scan(): Promise<void> {
    this.hasDiscovered = false
    clearTimeout(this.restartTimer)
    this.restartTimer = setTimeout(() => {
      if (!this.hasDiscovered) void this.scan().catch(log)
    }, scanRestart)
    await central.scan([], scanSeconds, false)
  }
  /** Ends the search if the phone has found the device that is searched for. */
  private onDiscoverPeripheral({ id, name, advertising }: BlePeripheral): void {
    this.hasDiscovered = true
    const shown = phone.isAndroid ? name : advertising?.localName
    if (this.searchedLink && shown?.includes(`qx_${this.searchedLink.deviceid}`)) this.searchedLink.answer('device', id)
  }

  /** Connects to a device that was found, and starts to control it over Bluetooth. */
  private async startControl(link: BLELink): Promise<Result> {
    const { peripheralId, deviceid } = link
    await link.expect('link', connectTimeout, () => central.connect(peripheralId))
    link.isLinked = true
    await link.expect('services', connectTimeout, () => this.prepare(link)) // the phone may forget to say that it has failed
    const thing = bluetoothWorld.findThing(deviceid)
    if (!thing) throw new Error(`no device ${deviceid}`)
    if (!(await this.authorise(thing))) return { error: BLE_ERROR_CODE.BLE_ERROR_AUTH_FAIL }
    link.isAuthorised = true
    link.stateBefore = thing.protocol.defaultLatestState
    runInAction(() => {
      thing.bleControl = true
      thing.protocol.useMyStatePool(pool)
    })
    return success
  }

  /** Prepares a connected device for the exchange of frames: sets their length, and makes it report. */
  private async prepare(link: BLELink): Promise<void> {
    const { peripheralId } = link
    link.mtu = await central.requestMTU(peripheralId, requestedMTU).then(
      () => requestedMTU,
      () => fallbackMTU,
    )
    await central.retrieveServices(peripheralId)
    await central.startNotification(peripheralId, controlService, notifyCharacteristic)
    link.answer('services')
  }

  /** Proves to the device that the user owns it, by sending its code back enciphered with the owner's key. */
  private async authorise({ deviceid, apikey }: Device): Promise<boolean> {
    const appCode = createUUID()
    const ask = (frame: number[], responseCommod: string) =>
      this.sendData(deviceid, frame, { responseCommod }) as Promise<number[]>
    const deviceCode = readText(await ask(createFrame(0, appCode, apikey), '1'), apikey)
    const [state] = (await ask(createFrame(2, `${appCode}_${deviceCode}`, apikey), '3')).slice(4)
    return state === 0
  }

  /** Sends a whole frame. Resolves with the frame that answers it, or at once if none is expected. */
  async sendData(deviceid: string, bytes: number[], options: SendOptions = {}): Promise<number[] | Result> {
    const { responseCommod, extraResponse, timeout = replyTimeout, requestID, press } = options
    const link = this.links.get(deviceid)
    if (!link?.isLinked) throw { error: BLE_ERROR_CODE.BLE_ERROR_SEND_NO_CONNECT_DEVICE }
    if (extraResponse) link.extraCallbacks.set(extraResponse.Commod, extraResponse.responseCallBack)
    const write = () => this.write(link, bytes)
    const ask = () => link.expect<number[]>(getReplyName(responseCommod!, requestID), timeout, write)
    if (responseCommod) return requestID ? ask() : link.inTurn(ask, press)
    await write()
    return success
  }
  /** Writes a frame to a device in packets of the agreed size. Throws `DEVICE_OFF_LINE` if that fails. */
  private async write({ peripheralId, mtu }: BLELink, bytes: number[]): Promise<void> {
    const how = phone.isAndroid || this.isNeedWriteWithoutResponse ? 'write' : 'writeWithoutResponse'
    try {
      await central[how](peripheralId, controlService, writeCharacteristic, bytes, mtu - 3)
    } catch (error) {
      log(error)
      throw DEVICE_OFF_LINE
    }
  }

  private findLink(peripheral: string): BLELink | undefined {
    return [...this.links.values()].find(({ peripheralId }) => peripheralId === peripheral)
  }
  /** Collects the parts of a frame that a device sends. */
  private onUpdateValue({ peripheral, value }: BluetoothEvents['BleManagerDidUpdateValueForCharacteristic']): void {
    const link = this.findLink(peripheral)
    const frame = link?.collect(value)
    if (frame) this.dealWithResponse(link!, frame)
  }

  /** Passes a received frame to the device's record, if it reports a state, and to the request that it answers. */
  private dealWithResponse(link: BLELink, frame: number[]): void {
    const command = getCommand(frame)
    if (isEmpty(frame)) return LogUtil.info('BLEManager short frame ', command)
    let sequence: string | undefined
    let isReport = false
    if (command === messageCommand) {
      const report = readMessage(link.deviceid, frame)
      if (!report) return
      if (reportActions.includes(report.action) && report.params)
        report.thing.updateParams(report.params, 'updateFromBLEDevice')
      sequence = report.sequence
      isReport = Boolean(report.action) // a report is no answer to a request
    }
    link.extraCallbacks.get(command)?.(frame)
    if (!isReport) link.answer(getReplyName(command), frame)
    if (sequence) link.answer(getReplyName(command, sequence), frame)
  }

  /**
   * Searches for a device that was lost while a screen needs it, and connects again. With status 0 it doesn't: the app has
   * ended the connection itself, or Bluetooth is off.
   */
  private onDisconnectPeripheral({ peripheral, status }: BluetoothEvents['BleManagerDisconnectPeripheral']): void {
    const link = this.findLink(peripheral)
    if (!link) return
    const wasAuthorised = link.isAuthorised
    link.lose()
    this.endControl(link)
    if (!wasAuthorised) return // the attempt to link deals with the failure
    if (status === 0) this.links.delete(link.deviceid)
    else
      void this.endIfFailed(
        link,
        CommonUtils.sleep(reconnectDelay).then(() => this.findAndControl(link)),
      )
  }

  /** Ends control over Bluetooth, and takes over what cloud and local network have reported meanwhile. */
  private endControl({ deviceid, stateBefore }: BLELink): void {
    const thing = bluetoothWorld.findThing(deviceid)
    if (!thing?.bleControl) return
    runInAction(() => {
      thing.bleControl = false
      thing.protocol.stopUse(pool)
      const { online: _now, timers: _same, ...state } = thing.protocol.defaultLatestState
      const news = Object.entries(state).filter(([key, value]) => value !== stateBefore[key])
      if (news.length) thing.updateParams(Object.fromEntries(news), 'updateFromServer')
    })
  }

  /** Calls the page's `returnCallBack`, once the attempts that have found Bluetooth off have ended. */
  private async reportTurnedOn(): Promise<void> {
    await Promise.all([...this.links.values()].map(({ lastAttempt }) => lastAttempt))
    this.returnCallBack?.()
  }
  private onUpdateBLEState({ state }: BluetoothEvents['BleManagerDidUpdateState']): void {
    if (state === 'turning_on' || (phone.isIOS && state === 'on')) this.isTurningOn = true
    if (phone.isIOS && state === 'off')
      for (const { peripheralId: peripheral } of this.links.values())
        this.onDisconnectPeripheral({ peripheral, status: 0 })
    if (state !== 'on' || !this.isTurningOn) return
    this.isTurningOn = false
    void this.reportTurnedOn()
  }
}

/** The name under which `BLELink` waits for a reply. */
const getReplyName = (command: string, id = ''): string => `reply ${command} ${id}`

/** Reads a message of a device: an answer, or a report of its state. */
function readMessage(deviceid: string, frame: number[]) {
  const thing = bluetoothWorld.findThing(deviceid)
  try {
    const { action, params, sequence } = JSON.parse(readText(frame, thing!.apikey))
    return { thing: thing!, action, params, sequence: sequence && String(sequence) }
  } catch (error) {
    LogUtil.error('BLEManager unreadable message ', deviceid, ' ', (error as Error).name)
    return undefined
  }
}
