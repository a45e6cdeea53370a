import { AppLauncher } from '../../../core/launch/AppLauncher'
import type { WidgetTask } from '../../../native/widgets'
import { AndroidAppWidgetUtil } from './controllers'
import { startFollowing } from './follow'

// What `module.ts` needs to keep home-screen widgets up to date, loaded together with the first widget.
export { setDetailDeviceidCache } from './openDevice'
export { trackUtils } from './trackUtils'
export { startFollowing }

/** Toggles the device of a touched widget. `startFollowing` makes all widgets show the new state. */
export async function clickSingleAppWidget(task: WidgetTask): Promise<void> {
  const touchedAt = Date.now()
  await AppLauncher.waitForLauch() // before that no user is known, and all widgets would ask for a sign-in
  startFollowing()
  return AndroidAppWidgetUtil.clickSingleAppWidget(task, touchedAt)
}
