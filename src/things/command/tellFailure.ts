import { intereptorRespnose } from '../../connectivity/operator/intereptorRespnose'
import { isNotReceived } from '../../connectivity/operator/transport'
import { type WsError, WsErrors } from '../../connectivity/socket/wsErrors'
import { WsManager } from '../../connectivity/socket/WsManager'
import { ERROR_CODE_APP_MAP, ERROR_CODE_V2_MAP, SHARE_EXPIRED_MAP } from '../../core/errors/codes'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { joinList } from '../../core/util/words'
import { ToastUtil, toast } from '../../ui/toasts/ToastUtil'
import { asksToSignIn } from '../model/asksToSignIn'
import { DeviceHelper, isNear } from '../model/DeviceHelper'
import { reloadHome } from '../model/homepage'
import type { Thing } from '../model/Thing'

const timeouts: readonly number[] = [WsErrors.ERROR_TIMOUT.error, WsErrors.BLE_ERROR_COMMOD_TIME_OUT.error, 4000]

/** Whether the device hasn't answered: it may be asleep, or out of reach. */
export const isDeviceSilent = (result: Result): boolean => timeouts.includes(result.error) || isNotReceived(result)

const { ERROR_CODE_APP_NET_WORK_FAIL: cloudSilent } = ERROR_CODE_APP_MAP
/** Whether the command never reached the device. The app's own error codes are negative; a failed request may have none. */
const isOfConnection = ({ error }: Result): boolean => !(error > 0) || error === cloudSilent

const { ERROR_CODE_APP_NEED_OPEN_BLE: bluetoothOff, ERROR_CODE_APP_NEED_BLE_PERMISSION: bluetoothRefused } =
  ERROR_CODE_APP_MAP

const { ERROR_CODE_V2_MAP_UNDEFINED_DATA: deviceGone, ERROR_CODE_V2_MAP_SERVER_ERROR_3: notReached } = ERROR_CODE_V2_MAP
const isShareEnded = (error: number): boolean => Object.values<number>(SHARE_EXPIRED_MAP).includes(error)

/** The text for the user. It names the thing, as several may have been pressed. */
function describeFailure(thing: Thing, result: Result, wasNear: boolean): string {
  const { name } = thing
  const { error } = result
  if (error === deviceGone && !thing.groupThing) return I18n.t('COMMAND_GONE', { name })
  if (error === WsErrors.ERROR_OTHER_WORK.error) return I18n.t('COMMAND_OTHER_WORK', { name })
  if (error === WsErrors.ERROR_HALF_HOME.error) return I18n.t('COMMAND_HALF_HOME', { name })
  if (error === bluetoothOff) return I18n.t('COMMAND_BLUETOOTH_OFF', { name })
  if (error === bluetoothRefused) return I18n.t('COMMAND_BLUETOOTH_REFUSED', { name })
  if (!netWorkStore.network.isNetConnected && !thing.bleControl) return I18n.t('NETWORK_DISABLE')
  const hasGoneOffline = error === notReached && !thing.groupThing // for a group this may be a fault of the server
  if (hasGoneOffline || !DeviceHelper.isOnline(thing)) return I18n.t('COMMAND_OFFLINE', { name })
  if (isOfConnection(result)) return I18n.t('OPERATION_FAIL_CHECK_NETWORK_RETRY')
  if (!isDeviceSilent(result)) return I18n.t('COMMAND_REFUSED', { name })
  const isCloudSilent = WsManager.connection !== 'up' && !wasNear
  return I18n.t(isCloudSilent ? 'OPERATION_FAIL_CHECK_NETWORK_RETRY' : 'COMMAND_UNANSWERED', { name })
}

/** Names the devices that didn't respond. */
export const tellNotResponding = (things: readonly Pick<Thing, 'name'>[]): void =>
  toast('COMMAND_UNMOVED', { names: joinList(things.map(({ name }) => name)) })

/**
 * Tells the user of a failed command. A device type may have its own texts for some errors. `wasNear`: the answer of `isNear`
 * before the command, as a device that doesn't answer counts as out of reach.
 */
export function tellFailure(
  thing: Thing,
  result: Result,
  ownErrors: Record<string, WsError> | undefined = thing.protocol?.ownErrors,
  wasNear = isNear(thing),
): void {
  if (asksToSignIn(result)) return // the cloud has refused the user's token, not the device
  const hasOwn = Object.values(ownErrors ?? {}).some(
    ({ error, defaultHandler }) => error === result.error && defaultHandler,
  )
  // It has been deleted elsewhere, or is no longer shared.
  if (result.error === deviceGone || (isShareEnded(result.error) && thing.belongToHomeShared())) reloadHome()
  const showText = () => {
    if (!hasOwn) ToastUtil.showToast(describeFailure(thing, result, wasNear))
    return !hasOwn
  }
  intereptorRespnose(result, () => undefined, ownErrors, showText)
}
