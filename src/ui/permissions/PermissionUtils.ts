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

/** The event that shows why the app needs the permission in its payload; without one it hides that again. */
export const permissionDialogEvent = 'AndroidPermissionDialogEvent'
interface Grants {
  hasAllPermissions: boolean
  /** The system has asked the user. */
  isSysRequest: boolean
}

/** Whether a permission is granted. “limited” counts, too: the user has allowed some pictures only. */
const isGranted = (answer: string): boolean => answer === 'granted' || answer === 'limited'
/** Whether a blocked permission, for which the system never asks, counts as refused. */
const countsAsRefused = (blockedRefuses: boolean): boolean => phone.isIOS || blockedRefuses

/**
 * Runs `ask`, and shows why the app needs the permission while the system asks the user. The system answers at once if
 * it needn't ask, so a longer wait means that its question is open.
 */
export async function askWithExplanation<T>(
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

const checkAll = (list: readonly string[]) => Promise.all(list.map((permission) => PermissionsModule.check(permission)))

export const PermissionUtils = {
  /** Asks for these permissions one by one. True when none is refused. */
  async checkPermissions(list: readonly string[], blockedRefuses = false): Promise<boolean> {
    const held = await checkAll(list)
    let result = true
    for (const [index, permission] of list.entries()) {
      if (held[index] === 'blocked') result &&= !countsAsRefused(blockedRefuses)
      else if (!isGranted(await PermissionsModule.request(permission))) result = false
    }
    return result
  },

  /**
   * Asks for all permissions in one request, as some need it, and shows why until the last one is answered. With
   * `onlyFirst` only the first one is asked for. `key` decides which reason is shown.
   */
  async checkPermissionsWithDialog(
    list: readonly string[],
    blockedRefuses = false,
    onlyFirst = false,
    key = list.join('-'),
  ): Promise<Grants> {
    const held = await checkAll(list)
    const isBlocked = held.includes('blocked')
    const open = list.filter((_, index) => held[index] !== 'blocked')
    const { answer, isSysRequest } = await askWithExplanation(key, async () => {
      const answers = await PermissionsModule.requestMultiple(onlyFirst ? open.slice(0, 1) : open)
      return Object.values(answers).every(isGranted)
    })
    return { hasAllPermissions: answer && !(isBlocked && countsAsRefused(blockedRefuses)), isSysRequest }
  },

  /** Android only: asks for the permissions that are missing. True when all are granted. */
  async grantPermissions(list: readonly string[]): Promise<boolean> {
    let result = true
    for (const permission of list)
      if (!(await PermissionUtils.hasPermission(permission)) && !(await PermissionUtils.getPermission(permission)))
        result = false
    return result
  },

  /** Android only: asks for a permission if it is missing, and shows why. */
  async grantPermissionWithDialog(permission: string): Promise<{ _hasAllPermission: boolean; _isSysRequest: boolean }> {
    if (await PermissionUtils.hasPermission(permission)) return { _hasAllPermission: true, _isSysRequest: false }
    const { answer, isSysRequest } = await askWithExplanation(permission, () =>
      PermissionUtils.getPermission(permission),
    )
    return { _hasAllPermission: answer, _isSysRequest: isSysRequest }
  },

  /** Shows why the app needs a permission: see `PermissionExplanation`. */
  openPermissionSelfDialog(key: string): void {
    if (phone.isAndroid) AppEventEmitter.emit(permissionDialogEvent, key)
  },
  hidePermissionSelfDialog(): void {
    if (phone.isAndroid) AppEventEmitter.emit(permissionDialogEvent)
  },

  /** Whether the app already has a permission. Android only. */
  hasPermission: (permission: string): Promise<boolean> =>
    answerOf((callback) => AndroidReactModule.hasPermission(permission, callback)),
  /** Asks the user for a permission. True if the app has it then. Android only. */
  getPermission: (permission: string): Promise<boolean> =>
    answerOf((callback) => AndroidReactModule.getPermission(permission, callback)),

  /** Whether the phone may use Bluetooth. If an iPhone may not, a dialog leads to its settings. */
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
