import { AppRegistry, LogBox } from 'react-native'
import { name } from '../../app.json'
import { LogUtil } from '../core/log/LogUtil'
import { getSlot } from '../core/registry'
import type { WidgetTask } from '../core/slots'
import { onUncaughtError } from '../native/services'
import { bootstrap } from './bootstrap'
import { startLaunch } from './launch'
import { startWithoutPage } from './navigation/firstPageShown'
import { Root } from './Root'

let hasPage = false

/** Handles a tap on an Android home-screen widget, for which the phone may have started the app without screens. */
const runWidgetTask: WidgetTask = async (data) => {
  LogUtil.info(`headless task ${data.action}`)
  if (!hasPage) startWithoutPage()
  for (const run of getSlot('widgetTasks')) await run(data)
}

/** Starts the app, with screens or, for a home-screen widget, without. Completes when the stores are loaded. */
export function start(): Promise<void> {
  onUncaughtError((error, isFatal) =>
    LogUtil.error(isFatal ? 'fatal ' : 'uncaught ', (error as Error)?.message ?? String(error)),
  )
  bootstrap()
  AppRegistry.registerComponent(name, () => {
    hasPage = true
    return Root
  })
  AppRegistry.registerHeadlessTask('HeadLessDispatcher', () => runWidgetTask as (data: object) => Promise<void>)
  LogBox.ignoreAllLogs()
  return startLaunch()
}
