/*
 * Registers a headless task with React Native for one widget kind, and passes what arrives to the
 * matching method of the given actions. The store's kind picks the entry of `widgetKinds`, which
 * names the task, the log tag and the ending of the action names.
 */
import { AppRegistry } from 'react-native'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { lookUp } from '../../../core/util/outside'
import type { WidgetTask } from '../../../native/widgets'
import { maxTaskTime, widgetKinds } from '../core/kinds'
import type { WidgetActions } from '../core/WidgetActions'

/** Starts the program that serves one kind of widgets, also while the app itself doesn't run. */
export function startProgram(actions: WidgetActions<any>): void {
  const { TAG, task, action } = widgetKinds[actions.store.kind]
  const headlessTasks: Record<string, (data: WidgetTask) => unknown> = {
    [`ACTION_CREATE_${action}`]: (data) => actions.create(data),
    [`ACTION_CLICK_${action}`]: (data) => actions.click(data),
    [`ACTION_UPDATE_${action}`]: () => actions.updateAll(),
    [`ACTION_DELETE_${action}`]: (data) => actions.delete(data),
  }
  LogUtil.start()
  AppRegistry.registerHeadlessTask(task, () => async (data: unknown) => {
    const { action: name } = (data ?? {}) as Partial<WidgetTask>
    LogUtil.info(TAG, ' task ', name)
    // An action without an entry does nothing. React Native counts the task as running until this
    // promise settles, hence the await.
    await attempt(`${TAG} task`, () => lookUp(headlessTasks, name)?.(data as WidgetTask), maxTaskTime)
  })
}
