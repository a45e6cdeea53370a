import { attempt } from '../../../core/launch/attempt'
import { settingStore } from '../../../core/session/SettingStore'

/** Stores that the user has accepted the terms, by going on. Only then may the app send the phone's id to the cloud. */
export async function acceptOnce(): Promise<void> {
  // if the phone can't store it, it counts until the app ends
  if (!settingStore.serviceAccepted) await attempt('acceptService', () => settingStore.acceptService())
}
