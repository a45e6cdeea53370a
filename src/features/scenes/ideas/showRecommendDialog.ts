/*
 * Opens a dialog about a device that the home lacks; confirming it copies the app's name and the
 * device's name to the clipboard.
 */
import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { I18n } from '../../../core/texts/I18n'
import { PhoneModule } from '../../../native/services'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Offers search words to find a missing device in a shop. */
export function showRecommendDialog(deviceName: string): void {
  // The name is inserted by a function, because replace would read signs such as "$&" in a plain
  // string as a pattern.
  DialogUtil.createNormalDialog({
    title: deviceName,
    desc: I18n.t('RECOMMEND_SCENE_NO_DEVICE_DIALOG_DESC').replace('%@', () => deviceName),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('RECOMMEND_SCENE_NO_DEVICE_DIALOG_COPY_BTN_TEXT'),
    confirmCallBack() {
      PhoneModule.setClipboard(`${I18n.t('APP_NAME')} ${deviceName}`)
      toast('SUCCED')
    },
  })
  // Counted when the dialog is opened, whether or not the words are copied.
  GA_eventTrackClick(CUSTOM_GA_PARAMS.FeaturedScenePurchaseClick)
}
