import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Command, Road } from '../operator/road'
import { type WsRequest, WsUpdateRequest } from '../socket/requests'
import { WsErrors } from '../socket/wsErrors'
import { BLEManager } from './BLEManager'

/** What a device's protocol object makes of a request, and of the answer. */
interface BleProtocol {
  parseBleCommod?(request: object): { data: number[]; responseCommod?: string; requestID?: string } | undefined
  disposeBLEResponse?(command: string, reply: number[]): Result | undefined
}
type CreateRequest = (command: Command) => WsRequest

const createUpdate: CreateRequest = ({ thing, params, timeOut }) =>
  new WsUpdateRequest(thing, params, currentUserStore.apikey, timeOut)

async function send(command: Command, request: WsRequest): Promise<Result> {
  const { thing, params, customHandler } = command
  const protocol = thing.protocol as BleProtocol
  const frame = protocol.parseBleCommod?.(request.data)
  if (!frame) return { ...WsErrors.ERROR_BLE, msg: 'the device has no such command over Bluetooth' }
  const { data, responseCommod = '16', requestID } = frame
  const options = { responseCommod, requestID, timeout: request.timeOut }
  const reply = (await BLEManager.getInstance().sendData(thing.deviceid, data, options)) as number[]
  const result = protocol.disposeBLEResponse?.(responseCommod, reply)
  if (typeof result?.error !== 'number') return { ...result, ...WsErrors.ERROR_BLE_SHORT_REPLY }
  if (customHandler) customHandler(result)
  else if (result.error === 0) command.update(thing, params)
  return result
}

/** Sends any request that the device knows, not just a change of its state. Never fails: every end is a result. */
export async function sendOverBluetooth(command: Command, createRequest = createUpdate): Promise<Result> {
  try {
    return await send(command, createRequest(command))
  } catch (failure) {
    const { error } = failure as Partial<Result>
    return typeof error === 'number' ? (failure as Result) : WsErrors.ERROR_BLE
  }
}

/** Over the link that the device's own screen holds. */
export const bleRoad: Road = {
  sign: 'ble',
  condition: ({ bleControl }) => bleControl,
  send: (command) => sendOverBluetooth(command),
}
