import { AppRegistry } from 'react-native'
import { name } from '../../app.json'
import { LogUtil } from '../core/log/LogUtil'
import { onUncaughtError } from '../native/services'
import { bootstrap } from './bootstrap'
import { startLaunch } from './launch'
import { Root } from './Root'

/** Starts the app, with screens or, for a home-screen widget, without. */
export function start(): void {
  onUncaughtError((error) => LogUtil.error('uncaught ', (error as Error)?.message ?? String(error)))
  bootstrap()
  AppRegistry.registerComponent(name, () => Root)
  void startLaunch()
}
