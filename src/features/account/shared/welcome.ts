import { attempt } from '../../../core/launch/attempt'
import { settingStore } from '../../../core/session/SettingStore'

/**
 * Loads a signed-in user's features and starts their notices, after a sign-in or at the start of the app. The page doesn't
 * wait for it.
 */
export function welcome(): void {
  void attempt('features', () => settingStore.updateSetting())
  void attempt('notices', () => settingStore.initUMengSDKAfterLogin(true))
}
