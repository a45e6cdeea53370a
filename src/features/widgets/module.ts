import { homeTabOpened } from '../../core/events/homeTabOpened'
import { AppLauncher } from '../../core/launch/AppLauncher'
import { attempt } from '../../core/launch/attempt'
import { loadBehind, startBehind } from '../../core/launch/firstPage'
import type { Module } from '../../core/module'
import { globalNavigate, NavigationStore, RouteNameTracker } from '../../core/navigation/navigation'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { SignOutStep, WidgetTask as Run } from '../../core/slots'
import { lookUp } from '../../core/util/outside'
import { onNativeEvent } from '../../native/events'
import { phone } from '../../native/phone'
import { AppWidgetModule, type WidgetTask } from '../../native/widgets'
import { widgetKinds } from './core/kinds'
import { longestTask } from './core/longestTask'
import { singleRoute, singleWidget } from './core/single'

const load = () => import('./app/part')
const loadCore = () => import('./core/newWidget')

/** What a widget for a single device asks of the app. */
const tasks: Record<string, (task: WidgetTask) => unknown> = {
  ACTION_UPDATE_APP_WIDGET: singleWidget.updateAll,
  ACTION_CREATE_SINGLE_APP_WIDGET: singleWidget.create,
  ACTION_CLICK_SINGLE_APP_WIDGET: (task) => load().then((part) => part.clickSingleAppWidget(task)),
}
const run: Run = (task) => attempt('widget task', () => lookUp(tasks, task.action)?.(task as WidgetTask), longestTask)

/** A widget has opened the app: to be set up, or for the page of its device. */
async function open(task: WidgetTask): Promise<void> {
  if (task.action === 'ACTION_OPEN_DEVICE') return (await load()).setDetailDeviceidCache(String(task.deviceid))
  const widget = lookUp((await loadCore()).newWidgets, task.action)
  if (!widget) return
  await widget.create(task)
  await AppLauncher.waitForLauch()
  if (currentUserStore.at) globalNavigate(NavigationStore.afterAuthRoute.route, { taskData: task })
}

/** Somebody who has just signed in may have gone on to another page by the time that this can be told. */
async function reportUse(): Promise<void> {
  const before = await RouteNameTracker.getPreRouteName()
  const { trackUtils } = await loadBehind(load)
  void trackUtils.widgetTrack(before === 'LoginScreen')
}

const pages = [...Object.values(widgetKinds).map(({ route }) => route), singleRoute]
const signOut = () => loadCore().then((core) => core.signOutWidgets())
const forget: SignOutStep = { name: 'widgets', logout: signOut, clear: signOut }

/** Widgets on the phone's home page, which Android alone has. */
const widgets: Module = {
  name: 'widgets',
  adds: {
    rootScreens: pages.map((route) => ({ route, load: () => import('./app/pickers/WidgetConfigRoot') })),
    widgetTasks: [run],
    signOut: [forget],
  },
  start() {
    if (!phone.isAndroid) return () => undefined
    void AppWidgetModule.getOpeningTask().then((task) => task && open(task))
    const stops = [
      onNativeEvent('onOpeningTask', (task) => void open(task)),
      homeTabOpened.listen(() => void reportUse()),
      startBehind(async () => (await load()).startFollowing),
    ]
    return () => stops.forEach((stop) => stop())
  },
}

export default widgets
