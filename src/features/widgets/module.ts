import { observable, runInAction } from 'mobx'
import { homeTabOpened } from '../../core/events/homeTabOpened'
import { AppLauncher } from '../../core/launch/AppLauncher'
import { attempt } from '../../core/launch/attempt'
import { firstPage, loadBehind, startBehind } from '../../core/launch/firstPage'
import type { Module } from '../../core/module'
import { globalNavigate, NavigationStore, RouteNameTracker } from '../../core/navigation/navigation'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { SignOutStep, WidgetTask as Run } from '../../core/slots'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { lookUp } from '../../core/util/outside'
import { onNativeEvent } from '../../native/events'
import { phone } from '../../native/phone'
import { AppWidgetModule, type WidgetMap, type WidgetTask } from '../../native/widgets'
import { maxTaskTime, widgetKinds } from './core/kinds'
import { SharedRecord } from './core/SharedRecord'
import { singleRoute, singleWidget } from './core/single'

/** Loads the code that keeps widgets up to date. */
const loadControllers = () => import('./app/part')
/** Loads the code that sets up new widgets and signs all of them out. */
const loadSetUp = () => import('./core/newWidget')

/** What to do when a widget for a single device sends a task, by the task's action. */
const tasks: Record<string, (task: WidgetTask) => unknown> = {
  ACTION_UPDATE_APP_WIDGET: singleWidget.updateAll,
  ACTION_CREATE_SINGLE_APP_WIDGET: singleWidget.create,
  ACTION_CLICK_SINGLE_APP_WIDGET: (task) => loadControllers().then((part) => part.clickSingleAppWidget(task)),
}

/** Most users have no widgets: the code that keeps them up to date loads with the first one. */
const hasWidgets = observable.box(false)
const noteWidget = () => runInAction(() => hasWidgets.set(true))
/** Checks whether the phone has stored any widgets. */
async function findWidgets(): Promise<void> {
  await firstPage.shown()
  const single = singleWidget.store
  await single.init()
  const others = await Promise.all(
    Object.values(widgetKinds).map(({ keys }) => new SharedRecord<WidgetMap<unknown>>(keys.data).read()),
  )
  if ([single.record.singleAppWidgetData, ...others].some((all) => Object.keys(all).length)) noteWidget()
}
/** Does what a widget asks for, while the app may have no screen. */
const runWidgetTask: Run = (task) => {
  noteWidget() // it may be the first one, placed while the app was running
  return attempt('widget task', () => lookUp(tasks, task.action)?.(task as WidgetTask), maxTaskTime)
}

/** Called when a widget has opened the app: shows the page that sets up a new widget, or the page of a device. */
async function openTaskPage(task: WidgetTask): Promise<void> {
  noteWidget()
  if (task.action === 'ACTION_OPEN_DEVICE')
    return (await loadControllers()).setDetailDeviceidCache(String(task.deviceid))
  const widget = lookUp((await loadSetUp()).newWidgets, task.action)
  if (!widget) return
  await widget.create(task)
  await AppLauncher.waitForLauch()
  if (currentUserStore.at) globalNavigate(NavigationStore.afterAuthRoute.route, { taskData: task })
}

/** Reports the use of widgets after a sign-in. The page before is read at once, as the user may go on to another one. */
async function reportUse(): Promise<void> {
  const hasSignedIn = (await RouteNameTracker.getPreRouteName()) === 'LoginScreen'
  if (!hasSignedIn && (await DataStorageUtils.get<boolean>(StorageKeys.IS_INIT_TRACKING))) return
  const { trackUtils } = await loadBehind(loadControllers)
  void trackUtils.widgetTrack(hasSignedIn)
}

const setUpRoutes = [...Object.values(widgetKinds).map(({ route }) => route), singleRoute]
const signOut = () => loadSetUp().then((core) => core.signOutWidgets())
const signOutStep: SignOutStep = { name: 'widgets', logout: signOut, clear: signOut }

/** Widgets on the phone's home page, which Android alone has. */
const widgets: Module = {
  name: 'widgets',
  adds: {
    rootScreens: setUpRoutes.map((route) => ({ route, load: () => import('./app/pickers/WidgetConfigRoot') })),
    widgetTasks: [runWidgetTask],
    signOut: [signOutStep],
  },
  start() {
    if (!phone.isAndroid) return () => undefined
    void attempt('widgets', findWidgets)
    void AppWidgetModule.getOpeningTask().then((task) => task && openTaskPage(task))
    const stops = [
      onNativeEvent('onOpeningTask', (task) => void openTaskPage(task)),
      homeTabOpened.listen(() => void reportUse()),
      startBehind(
        async () => (await loadControllers()).startFollowing,
        () => hasWidgets.get(),
      ),
    ]
    return () => stops.forEach((stop) => stop())
  },
}

export default widgets
