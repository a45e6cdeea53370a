/*
 * Finds out whether a device search may use Bluetooth, and leads the user to the settings if the
 * permission is missing and the system's prompt hasn't just been answered. An object tells what is
 * available; undefined means that there is no answer yet. The flag `isAsking` is shared by all
 * calls, so that a second dialog can't cover the first.
 */
import { checkHasOpenBlueTooth } from '../../../connectivity/bluetooth/permissions'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { explained, PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { goAppSettings } from '../checkLocation'

/** What the search for every device may use. */
export interface Bluetooth {
  hasBlePermission: boolean
  isBleOpen: boolean
}
const without: Bluetooth = { hasBlePermission: false, isBleOpen: false }

let isAsking = false

/** Nothing when the user has gone to the settings, and presses "Next" again afterwards. */
function askForPermission(isBleOpen: boolean): Promise<Bluetooth | undefined> {
  if (isAsking) return Promise.resolve(undefined)
  isAsking = true
  return new Promise((answer) =>
    DialogUtil.createNormalDialog({
      title: I18n.t('GRANT_BLE_PERMISSION'),
      desc: I18n.t('PAIR_NEED_BLE_PERMISSION_TO_SCAN'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('TAP_TO_SETTINGS'),
      cancelCallBack: () => answer({ hasBlePermission: false, isBleOpen }),
      confirmCallBack: goAppSettings,
      // A promise keeps its first answer, so undefined counts only if Cancel hasn't answered
      // before. Cancel therefore relies on its callback running ahead of this one.
      onClosed() {
        isAsking = false
        answer(undefined)
      },
    }),
  )
}

/** Nobody is asked for what nothing uses: without Bluetooth pairing there is no question. */
export async function checkBluetooth(): Promise<Bluetooth | undefined> {
  if (!hasRoute('ScanBlueToothDeviceScreen')) return without
  const { answer: isBleOpen, isSysRequest } = await explained('BLUETOOTH_SCAN', checkHasOpenBlueTooth)
  PermissionUtils.hidePermissionSelfDialog()
  if (await PairCheckUtil.checkBlePermission()) return { hasBlePermission: true, isBleOpen }
  // A refusal just given in Android's own prompt stands, without a second question.
  return phone.isAndroid && isSysRequest ? { hasBlePermission: false, isBleOpen } : askForPermission(isBleOpen)
}
