import { observable, reaction, runInAction } from 'mobx'
import { AppStateStore } from '../../core/session/AppStateStore'
import { I18n } from '../../core/texts/I18n'
import { Permission, PermissionsModule } from '../../native/permissions'
import { phone } from '../../native/phone'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { PermissionUtils } from '../../ui/permissions/PermissionUtils'
import { goAppSettings, showGoSettingDialog } from '../pairing/locationDialog'
import { PairCheckUtil } from '../pairing/PairCheckUtil'
import { PairUtils } from '../pairing/PairUtils'
import { SwitchOnGuide } from './SwitchOnGuide'

/** What a phone may lack to search for devices: the permission, the location, or Bluetooth switched on. */
export type ScanNeed = 'bluetooth' | 'location' | 'power'
/** What the user has refused in the system's prompt. The page doesn't offer the settings for these again. */
export type Refused = Partial<Record<ScanNeed, boolean>>

/** How often a waiting page checks. Phones don't report that Bluetooth was switched on in the quick settings. */
const lookInterval = 2000

/** Whether the location is allowed and switched on. iPhones don't need it. */
const checkLocated = async (): Promise<boolean> =>
  phone.isIOS || ((await PairCheckUtil.checkLocationAuth()) && (await PairCheckUtil.checkLocationService()))

/**
 * Asks for Bluetooth in the phone's own prompt, which the phone shows only once. Returns whether an Android phone has shown
 * it: then the app doesn't ask the same again.
 */
async function askForBluetooth(): Promise<boolean> {
  if (phone.isIOS) await PermissionsModule.request(Permission.ios.BLUETOOTH_PERIPHERAL)
  const answer = await PairCheckUtil.grantBlePermissionWithDialog()
  return answer !== true && answer.isSysRequest
}

/** Checks whether the phone can search for devices over Bluetooth, and helps the user to allow it. */
class ScanAccess {
  /** Whether the user lets the app use Bluetooth. */
  @observable accessor isAllowed = true
  /** Whether the location is allowed and switched on, which Android needs, too. */
  @observable accessor isLocated = true
  @observable accessor isOn = true
  private dialog?: { close(): void }

  /** Whether a search can begin. Android itself asks to turn Bluetooth on then. */
  get isReady(): boolean {
    return this.isAllowed && this.isLocated && (phone.isAndroid || this.isOn)
  }
  get needs(): ScanNeed[] {
    return [
      ...(this.isAllowed ? [] : (['bluetooth'] as const)),
      ...(this.isLocated ? [] : (['location'] as const)),
      ...(this.isAllowed && !this.isOn ? (['power'] as const) : []),
    ]
  }

  /** Checks everything, without asking the user. True if a search can begin. */
  async look(): Promise<boolean> {
    const [isAllowed, isLocated, isOn] = await Promise.all([
      phone.isIOS ? PairUtils.checkHasBlueToothAuth() : PairCheckUtil.checkBlePermission(),
      checkLocated(),
      PairUtils.checkHasOpenBlueTooth(),
    ])
    runInAction(() => Object.assign(this, { isAllowed, isLocated, isOn }))
    if (!this.needs.length) this.close()
    return this.isReady
  }
  /** Checks again and again while a page waits for what is missing. Returns a function that stops this. */
  watch(): () => void {
    const look = () => void (this.needs.length && this.look().catch(() => undefined))
    const timer = setInterval(look, lookInterval)
    const stop = reaction(
      () => AppStateStore.appState,
      (state) => state === 'active' && look(),
    )
    return () => {
      clearInterval(timer)
      stop()
      this.close()
    }
  }

  /** Asks the user for all that is missing. True if a search can begin then. */
  async ask(refused: Refused = {}, onCancel?: () => unknown): Promise<boolean> {
    await this.look()
    if (phone.isIOS) {
      if (!this.isAllowed) void PermissionUtils.checkBlueToothState()
      else if (!this.isOn) this.showSwitchOnDialog()
    } else if (!this.isAllowed) {
      const answer = await PairCheckUtil.grantBlePermissionWithDialog()
      const { bleService, isSysRequest } = answer === true ? { bleService: true, isSysRequest: false } : answer
      if (!this.applyAnswer('bluetooth', bleService, isSysRequest, refused, onCancel)) return false
    }
    if (phone.isAndroid && !this.isLocated) {
      const isServed = await PairCheckUtil.grantLocationService()
      const { hasAuth, isSysRequest } = await PairCheckUtil.grantLocationAuthWithDialog()
      if (!this.applyAnswer('location', isServed && hasAuth, isSysRequest, refused, onCancel)) return false
    }
    return this.isReady
  }
  /** Notes the user's answer to a permission request, and offers the settings after a refusal. */
  private applyAnswer(
    need: 'bluetooth' | 'location',
    isGranted: boolean,
    isSysRequest: boolean,
    refused: Refused,
    onCancel?: () => unknown,
  ): boolean {
    runInAction(() => (this[need === 'bluetooth' ? 'isAllowed' : 'isLocated'] = isGranted))
    refused[need] ||= isSysRequest
    if (!isGranted && !refused[need]) this.showSettingsDialog(need, onCancel)
    return isGranted
  }

  /** Asks the user for one missing permission, or to switch Bluetooth on. */
  async mend(need: ScanNeed): Promise<void> {
    if (need === 'power') return this.showSwitchOnDialog()
    const isGranted =
      need === 'bluetooth'
        ? phone.isAndroid && (await PairCheckUtil.grantBlePermission())
        : (await PairCheckUtil.grantLocationService()) && (await PairCheckUtil.grantLocationAuth())
    if (!isGranted) this.showSettingsDialog(need)
    await this.look()
  }

  /**
   * Asks the user to allow Bluetooth for a search that also works without it. False if the user goes to the settings
   * first.
   */
  async offer(): Promise<boolean> {
    const hasAnswered = await askForBluetooth()
    const [isOn, isAllowed, isLocated] = await Promise.all([
      PairUtils.checkHasOpenBlueTooth(),
      PairCheckUtil.checkBlePermission(),
      checkLocated(),
    ])
    runInAction(() => Object.assign(this, { isOn, isAllowed, isLocated }))
    if (isAllowed || hasAnswered) return true
    if (this.dialog) return false
    return new Promise((answer) => {
      this.showSettingsDialog(
        'bluetooth',
        () => answer(true),
        () => answer(false),
      )
    })
  }

  private showSettingsDialog(need: 'bluetooth' | 'location', cancelCallBack?: () => void, onClosed?: () => void): void {
    const options = {
      cancelCallBack,
      onClosed: () => {
        this.dialog = undefined
        onClosed?.()
      },
    }
    this.dialog ??=
      need === 'location'
        ? showGoSettingDialog({ title: I18n.t('REQUEST_LOCATION_PERMISSIONS'), ...options })
        : DialogUtil.createNormalDialog({
            title: I18n.t('GRANT_BLE_PERMISSION'),
            desc: I18n.t('PAIR_NEED_BLE_PERMISSION_TO_SCAN'),
            cancelText: I18n.t('CANCEL'),
            confirmText: I18n.t('TAP_TO_SETTINGS'),
            confirmCallBack: goAppSettings,
            ...options,
          })
  }
  private showSwitchOnDialog(): void {
    this.dialog ??= DialogUtil.createNormalDialog({
      title: I18n.t('TURN_ON_BLE'),
      customBody: SwitchOnGuide(),
      onClosed: () => void (this.dialog = undefined),
    })
  }
  /** Closes the dialog, when the page closes or as soon as nothing is missing. */
  close(): void {
    this.dialog?.close()
  }
}

export const scanAccess = new ScanAccess()
