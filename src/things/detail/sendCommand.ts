import { intereptorRespnose } from '../../connectivity/operator/intereptorRespnose'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { I18n } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'

/**
 * Sends a command from a device's page; true when the device has accepted it. Success shows by itself, a failure is
 * told. `path` is the command's path on the device's own interface, for when both are on the same network.
 */
export async function sendCommand(thing: Thing, params: Params, path?: string): Promise<boolean> {
  const LAN = !thing.groupThing && thing.mdns ? path : undefined
  const result = await OperatorUtils.handleWithVibrate(thing, params, LAN, true)
  intereptorRespnose(result, () => undefined)
  return result.error === 0
}

/** A hub that updates its firmware passes nothing on; the user is told so. */
export function isHubBusy(thing: Thing): boolean {
  const isBusy = DeviceHelper._isMainZigbeeInOTA(thing)
  if (isBusy) ToastUtil.showToast(I18n.t('UPGRADING_NO_RELEVANT'))
  return isBusy
}
