import { attempt } from '../../../core/launch/attempt'
import { settingStore } from '../../../core/session/SettingStore'

/** Who goes on accepts the terms that stand beside the button; from then on the phone may be named to the cloud. */
export async function acceptOnce(): Promise<void> {
  // a phone that can't write it down is no refusal: it holds for this run, and the next start asks again
  if (!settingStore.serviceAccepted) await attempt('acceptService', () => settingStore.acceptService())
}
