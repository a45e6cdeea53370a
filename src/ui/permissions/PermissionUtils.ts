import { explainPermissionAfter } from '../../core/config/session'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { I18n } from '../../core/texts/I18n'
import { BLEReactModule } from '../../native/bluetooth'
import { AndroidReactModule } from '../../native/general'
import { PermissionsModule } from '../../native/permissions'
import { phone } from '../../native/phone'
import { answerOf } from '../../native/registry'
import { backgroundTimer } from '../../native/timers'
import { DialogUtil } from '../dialogs/DialogUtil'
import { PermissionManager } from './PermissionManager'

export const permissionDialogEvent = 'AndroidPermissionDialogEvent'
interface Grants {
  hasAllPermissions: boolean
  /** The system has asked the user. */
  isSysRequest: boolean
}

/** Allowed for some pictures only counts as granted: the user can pick these. */
const isGranted = (answer: string): boolean => answer === 'granted' || answer === 'limited'
/** A blocked permission is never asked for; whether it counts as refused depends on the phone and the caller. */
const countsAsRefused = (blockedRefuses: boolean): boolean => phone.isIOS || blockedRefuses

/**
 * Asks, and explains why while the system's question is up: it answers at once for what is granted, so when it takes
 * longer it is asking the user.
 */
export async function explained<T>(
  key: string,
  ask: () => Promise<T>,
  onExplain?: () => void,
): Promise<{ answer: T; isSysRequest: boolean }> {
  let isSysRequest = false
  const timer = phone.isAndroid
    ? backgroundTimer.setTimeout(() => {
        isSysRequest = true
        onExplain?.()
        PermissionUtils.openPermissionSelfDialog(key)
      }, explainPermissionAfter)
    : undefined
  try {
    return { answer: await ask(), isSysRequest }
  } finally {
    backgroundTimer.clearTimeout(timer)
    if (isSysRequest) PermissionUtils.hidePermissionSelfDialog()
  }
}

const check = (list: readonly string[]) => Promise.all(list.map((permission) => PermissionsModule.check(permission)))

export const PermissionUtils = {
  async checkPermissions(list: readonly string[], blockedRefuses = false): Promise<boolean> {
    const held = await check(list)
    let result = true
    for (const [index, permission] of list.entries()) {
      if (held[index] === 'blocked') result &&= !countsAsRefused(blockedRefuses)
      else if (!isGranted(await PermissionsModule.request(permission))) result = false
    }
    return result
  },

  /** Asks for all in one request, as the system wants for some; the explanation stays until the last is answered. */
  async checkPermissionsWithDialog(
    list: readonly string[],
    blockedRefuses = false,
    onlyFirst = false,
    key = list.join('-'),
  ): Promise<Grants> {
    const held = await check(list)
    const isBlocked = held.includes('blocked')
    const open = list.filter((_, index) => held[index] !== 'blocked')
    const { answer, isSysRequest } = await explained(key, async () => {
      const answers = await PermissionsModule.requestMultiple(onlyFirst ? open.slice(0, 1) : open)
      return Object.values(answers).every(isGranted)
    })
    return { hasAllPermissions: answer && !(isBlocked && countsAsRefused(blockedRefuses)), isSysRequest }
  },

  async grantPermissions(list: readonly string[]): Promise<boolean> {
    let result = true
    for (const permission of list)
      if (!(await PermissionUtils.hasPermission(permission)) && !(await PermissionUtils.getPermission(permission)))
        result = false
    return result
  },

  async grantPermissionWithDialog(permission: string): Promise<{ _hasAllPermission: boolean; _isSysRequest: boolean }> {
    if (await PermissionUtils.hasPermission(permission)) return { _hasAllPermission: true, _isSysRequest: false }
    const { answer, isSysRequest } = await explained(permission, () => PermissionUtils.getPermission(permission))
    return { _hasAllPermission: answer, _isSysRequest: isSysRequest }
  },

  openPermissionSelfDialog(key: string): void {
    if (phone.isAndroid) AppEventEmitter.emit(permissionDialogEvent, key)
  },
  hidePermissionSelfDialog(): void {
    if (phone.isAndroid) AppEventEmitter.emit(permissionDialogEvent)
  },

  /** Android only. */
  hasPermission: (permission: string): Promise<boolean> =>
    answerOf((callback) => AndroidReactModule.hasPermission(permission, callback)),
  /** Android only; asks the user when needed. */
  getPermission: (permission: string): Promise<boolean> =>
    answerOf((callback) => AndroidReactModule.getPermission(permission, callback)),

  /** Whether the phone may use Bluetooth; an iPhone that may not is told where to allow it. */
  async checkBlueToothState(): Promise<boolean> {
    if (!phone.isIOS || (await answerOf((callback) => BLEReactModule.getBluetoothPermission(callback)))) return true
    DialogUtil.createWarnDialog({
      title: I18n.t('LEAK_BLUE_TOOTH_PERMISSION'),
      confirmText: I18n.t('GO_SETTING'),
      cancelText: I18n.t('CANCEL'),
      confirmCallBack: () => PermissionManager.jumpToSystemAppSetting(),
    })
    return false
  },
}
