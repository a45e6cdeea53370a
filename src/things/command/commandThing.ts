import type { Meaning } from '../../connectivity/operator/presses'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import type { WsError } from '../../connectivity/socket/wsErrors'
import { trackShortCutControl } from '../../connectivity/statistics/GAEventUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { toast } from '../../ui/toasts/ToastUtil'
import { DeviceHelper, isNear } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { whileBusy } from './onItsWay'
import { tellFailure } from './tellFailure'
import { waitingValues } from './waitingValues'

/*
 * The way of a press: `toggleThing` makes the command, `commandThing` marks the thing as busy and explains failures.
 * `OperatorUtils` (or `RequestQueueOperator`, for types with a `requestPriority`) lists the transports that reach the device.
 * `sendByTransports` tries one after the other, and drops the command if a newer press has replaced it. `sendOverTransport`
 * waits for the answer or the device's report. `cloudTransport`, `lanTransport` and the others put the command on the wire.
 */

/** Details of how a command is sent, and how its answer is handled. */
export interface CommandOptions extends Meaning {
  /** The command's path on the device's own interface; without it the local network isn't used. */
  path?: string
  /** The channel that the command is for; undefined for the whole device. */
  outlet?: number
  /** How long to wait for the answer, for slow devices. */
  wsTimeOut?: number
  /** Handlers for errors that this command explains itself. */
  customErrorConfig?: Record<string, WsError>
  /** False for what takes its time: the thing stays as it is until the device reports how far it has got. */
  merge?: boolean
  /** Sends by the request queue, for types whose row has a `requestPriority`. */
  byQueue?: boolean
  /** The command was given in a list of devices; analytics count that. */
  isShortCut?: boolean
  /** The type that analytics count it for, if it isn't the thing's own. */
  countedAs?: number
  /** Receives the answer of a device that has accepted the command. */
  onAnswer?(answer: Result): void
}

async function send(thing: Thing, params: Params, options: CommandOptions): Promise<Result> {
  const { wsTimeOut, byQueue, path, merge, about } = options
  // also if the device isn't reached locally yet: it may be while the cloud doesn't answer
  const LAN = thing.groupThing || thing.parentid ? undefined : path
  return byQueue
    ? RequestQueueOperator.handleWithVibrate(thing, params, { LAN, about })
    : OperatorUtils.handleWithVibrate(thing, params, LAN, Boolean(LAN), null, { wsTimeOut, merge, about })
}

/**
 * Sends a command to a device or a group; true if it was accepted. Until then `isBusy` is true for the thing. After a failure
 * the user gets a message with the thing's name.
 */
export async function commandThing(thing: Thing, params: Params, options: CommandOptions = {}): Promise<boolean> {
  if (DeviceHelper._isMainZigbeeInOTA(thing)) {
    toast('UPGRADING_NO_RELEVANT')
    return false
  }
  waitingValues.get(thing.deviceid)?.()
  const { userId } = currentUserStore
  const wasNear = isNear(thing)
  const result = await whileBusy(thing, options.outlet, () => send(thing, params, options))
  if (options.isShortCut) trackShortCutControl(result, { uiid: options.countedAs ?? thing.uiid })
  if (userId === currentUserStore.userId) tellFailure(thing, result, options.customErrorConfig, wasNear)
  if (result.error === 0) options.onAnswer?.(result)
  return result.error === 0
}
