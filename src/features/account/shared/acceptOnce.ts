import { settingStore } from '../../../core/session/SettingStore'

/** Who goes on accepts the terms that stand beside the button; from then on the phone may be named to the cloud. */
export async function acceptOnce(): Promise<void> {
  if (!settingStore.serviceAccepted) await settingStore.acceptService()
}
