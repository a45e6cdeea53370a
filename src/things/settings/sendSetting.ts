import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import { isDeviceSilent, tellFailure } from '../command/tellFailure'
import { isNear } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'

/** How a setting is sent, and what the user sees of it. */
export interface SendOptions {
  /** Sends by the request queue, for types whose row has a `requestPriority`; other requests ignore that order. */
  byQueue?: boolean
  /** Path of the setting on the device's own interface; without it the local network isn't used. */
  lan?: string
  /** Not by Bluetooth advertisements. */
  withoutBroad?: boolean
  /** With `byQueue`: tries every connection to the device, not just the first. */
  tryMyBest?: boolean
  /** The phone buzzes when the device has accepted. */
  vibrates?: boolean
  /** Called instead of the message "Done". */
  onSuccess?(): void
  /** Called instead of the message that the device didn't answer. */
  onSilence?(): void
  /** Doesn't cover the page while waiting, because the control itself shows that. */
  isQuiet?: boolean
}

/** Options for controls that show the result themselves: the page isn't covered, and there is no message "Done". */
export const quietOptions: SendOptions = { isQuiet: true, onSuccess: () => undefined }

/** Sends the setting over the connections that the options name. */
function send(thing: Thing, params: Params, options: SendOptions): Promise<Result> {
  const { byQueue, lan, tryMyBest, vibrates, withoutBroad } = options
  if (byQueue)
    return RequestQueueOperator[vibrates ? 'handleWithVibrate' : 'request'](thing, params, { LAN: lan, tryMyBest })
  if (withoutBroad) return OperatorUtils.handle(thing, params, lan, true, null, { withoutBroad })
  return lan
    ? OperatorUtils[vibrates ? 'handleWithVibrate' : 'handle'](thing, params, lan, true)
    : OperatorUtils[vibrates ? 'handleWithVibrate' : 'handle'](thing, params)
}

/** Sends a setting to its device and shows a message for the result; true when the device has accepted. */
export async function sendSetting(thing: Thing, params: Params, options: SendOptions = {}): Promise<boolean> {
  const { onSuccess = () => toast('SUCCED'), onSilence, isQuiet } = options
  const { userId } = currentUserStore
  const wasNear = isNear(thing)
  if (!isQuiet) void LoadingUtil.loading()
  const result = await send(thing, params, options)
  if (!isQuiet) LoadingUtil.hiddenLoading()
  const isAccepted = result.error === 0
  if (userId !== currentUserStore.userId) return isAccepted // the user has signed out meanwhile: no message
  if (isAccepted) onSuccess()
  else if (onSilence && isDeviceSilent(result)) onSilence()
  else tellFailure(thing, result, undefined, wasNear)
  return isAccepted
}
