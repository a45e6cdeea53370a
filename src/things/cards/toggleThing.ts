import { intereptorRespnose } from '../../connectivity/operator/intereptorRespnose'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import type { WsError } from '../../connectivity/socket/wsErrors'
import { trackShortCutControl } from '../../connectivity/statistics/GAEventUtil'
import { I18n } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'

export interface ToggleOptions {
  /** For devices that take their time. */
  wsTimeOut?: number
  /** Judges the reply in place of the common table. */
  customErrorConfig?: Record<string, WsError>
  /** Sends by the request queue, for types that have one. */
  byQueue?: boolean
}

/** Sends a command from a list or a detail screen and tells of a failure; success shows by itself. */
export async function commandThing(thing: Thing, params: Params, options: ToggleOptions = {}): Promise<boolean> {
  if (DeviceHelper._isMainZigbeeInOTA(thing)) {
    ToastUtil.showToast(I18n.t('UPGRADING_NO_RELEVANT'))
    return false
  }
  const LAN = !thing.groupThing && thing.mdns ? thing.protocol['getToggleApi']?.() : undefined
  const { wsTimeOut, customErrorConfig, byQueue } = options
  const result = byQueue
    ? await RequestQueueOperator.handleWithVibrate(thing, params, { LAN })
    : await OperatorUtils.handleWithVibrate(thing, params, LAN, Boolean(LAN), null, { wsTimeOut })
  trackShortCutControl(result, thing)
  intereptorRespnose(result, () => undefined, customErrorConfig)
  return result.error === 0
}

/** Turns a thing on or off, or one channel of it. The state shown changes once the device has accepted. */
export function toggleThing(thing: Thing, outlet?: number, options?: ToggleOptions): Promise<boolean> {
  const { protocol } = thing
  const params = outlet === undefined ? protocol['toggle'](protocol['isOn']()) : protocol['toggleIndex'](outlet)
  return commandThing(thing, params, options)
}
