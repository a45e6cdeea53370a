import type { WidgetTask } from '../../../native/widgets'
import { AndroidAppWidgetUtil } from './controllers'
import { startFollowing } from './follow'

export { setDetailDeviceidCache } from './openDevice'
export { trackUtils } from './trackUtils'
export { startFollowing }

/** The widgets show the new state as they do after any other change. */
export function clickSingleAppWidget(task: WidgetTask): Promise<void> {
  startFollowing()
  return AndroidAppWidgetUtil.clickSingleAppWidget(task)
}
