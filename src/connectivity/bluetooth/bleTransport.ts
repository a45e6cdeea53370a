/*
 * Turns a command into a Bluetooth frame through the device's protocol, sends it over the shared
 * manager and parses the reply into a result. The inner `send` may throw; the transport's own
 * `send` catches this, so callers get a result with an error code instead of a rejection.
 */
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Command, Transport } from '../operator/transport'
import { WsUpdateRequest } from '../socket/requests'
import { WsErrors } from '../socket/wsErrors'
import { BLEManager } from './BLEManager'

/** Sends a command, and takes over the accepted params. Throws if the device isn't connected or doesn't answer. */
async function send(command: Command): Promise<Result> {
  const { thing, params, customHandler, timeOut, press, customRequest: Request = WsUpdateRequest } = command
  const request = new Request(thing, params, currentUserStore.apikey, timeOut)
  const { protocol } = thing
  const frame = protocol.parseBleCommod?.(request.data)
  if (!frame) return { ...WsErrors.ERROR_BLE, msg: 'the device has no such command over Bluetooth' }
  const { data, responseCommod = '16', requestID } = frame
  const options = { responseCommod, requestID, timeout: request.timeOut, press }
  const reply = (await BLEManager.getInstance().sendData(thing.deviceid, data, options)) as number[]
  const result = protocol.disposeBLEResponse?.(responseCommod, reply)
  // The spread order matters: the short-reply error overrides what the parser returned, and an
  // undefined result adds nothing.
  if (typeof result?.error !== 'number') return { ...result, ...WsErrors.ERROR_BLE_SHORT_REPLY }
  if (customHandler) customHandler(result)
  else if (result.error === 0) command.update(thing, params)
  return result
}

/** Sends commands over the Bluetooth connection that the device's own page has opened. */
export const bleTransport: Transport = {
  sign: 'ble',
  condition: ({ bleControl }) => bleControl,
  async send(command) {
    try {
      // Without `await` here, a rejection would skip the catch below.
      return await send(command)
    } catch (failure) {
      const { error } = (failure ?? {}) as Partial<Result>
      // A failure with a numeric `error` keeps its own code; anything else, even a thrown null,
      // becomes the general one.
      return typeof error === 'number' ? (failure as Result) : WsErrors.ERROR_BLE
    }
  },
}
