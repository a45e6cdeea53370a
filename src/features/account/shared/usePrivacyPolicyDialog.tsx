/*
 * Shows the privacy dialog over a page for as long as the service isn't accepted. Agreeing stores
 * the acceptance, while declining starts leaving the sign-in and keeps the dialog open. Opening a
 * policy text closes the dialog, and the next focus of the page asks again.
 */
import { useEffect } from 'react'
import { View } from 'react-native'
import { VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { PolicyText } from './PolicyText'
import { leaveSignIn } from './leaveSignIn'

function showPrivacyPolicyDialog(navigation: ScreenNavigation, onClosed: () => void) {
  const dialog = DialogUtil.createPrivacyPolicyDialog({
    confirmText: I18n.t('AGREE'),
    cancelText: I18n.t('EXIT'),
    onClosed,
    confirmCallBack: () => void settingStore.acceptService(),
    cancelCallBack() {
      void leaveSignIn()
      return 'stayOpen'
    },
    otherContent: (
      <View style={{ marginTop: VerticalSize(24) }}>
        <PolicyText navigation={navigation} onOpen={() => dialog.close()} />
      </View>
    ),
  })
  return dialog
}

/** Asks users in China to agree to the terms before anything else, and again after they have read them. */
export function usePrivacyPolicyDialog(navigation: ScreenNavigation, isNeeded: boolean): void {
  useEffect(() => {
    if (!isNeeded) return
    let dialog: ReturnType<typeof showPrivacyPolicyDialog> | undefined
    const askIfNeeded = () => {
      // `??=` keeps to one dialog however many focus events come. `onClosed` empties the variable,
      // else no later focus could open another.
      if (!settingStore.serviceAccepted) dialog ??= showPrivacyPolicyDialog(navigation, () => (dialog = undefined))
    }
    // A page that is in front already may get no focus event, hence the direct call.
    if (navigation.isFocused()) askIfNeeded()
    const stop = navigation.addListener('focus', askIfNeeded)
    return () => {
      stop()
      dialog?.close()
    }
  }, [navigation, isNeeded])
}
