import type { WidgetTask } from '../../../native/widgets'
import { AndroidAppWidgetUtil } from './controllers'
import { startFollowing } from './follow'

export { setDetailDeviceidCache } from './openDevice'
export { trackUtils } from './trackUtils'
export { startFollowing }

/** What the touch changes reaches the widgets as any other change does. */
export function clickSingleAppWidget(task: WidgetTask): Promise<void> {
  startFollowing()
  return AndroidAppWidgetUtil.clickSingleAppWidget(task)
}
