import { attempt } from '../../../core/launch/attempt'
import { settingStore } from '../../../core/session/SettingStore'

/**
 * What every user needs who is in, whether they have come through the door just now or with the last run of the app. Nobody
 * waits for it.
 */
export function welcome(): void {
  void attempt('features', () => settingStore.updateSetting())
  void attempt('notices', () => settingStore.initUMengSDKAfterLogin(true))
}
