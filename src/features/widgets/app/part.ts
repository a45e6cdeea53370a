import type { WidgetTask } from '../../../native/widgets'
import { AndroidAppWidgetUtil } from './controllers'
import { startFollowing } from './follow'

export { setDetailDeviceidCache } from './openDevice'
export { trackUtils } from './trackUtils'
export { startFollowing }

/** Toggles the device of a touched widget. `startFollowing` makes all widgets show the new state. */
export function clickSingleAppWidget(task: WidgetTask): Promise<void> {
  startFollowing()
  return AndroidAppWidgetUtil.clickSingleAppWidget(task)
}
