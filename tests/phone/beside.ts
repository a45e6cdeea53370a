// Runs in the phone's engine, on the modules of the program that is tested there.
import shotFiles from 'shots'
import { listPages } from '../../scripts/shots/list'
import { globalNavigate, globalPush, navigationRef, tabOfScreen } from '../../src/core/navigation/navigation'
import { UserHttp } from '../../src/connectivity/user/UserHttp'
import { currentUserStore } from '../../src/core/session/CurrentUserStore'
import { createDeviceInfo } from '../../src/features/widgets/app/records'
import { deviceWidgetStoreManger } from '../../src/features/widgets/core/device'
import { I18n } from '../../src/core/texts/I18n'
import { openThing } from '../../src/things/cards/openThing'
import type { Thing } from '../../src/things/model/Thing'
import { ThingsStore } from '../../src/things/model/ThingsStore'
import { modules } from '../../src/start/modules'
import type { ShotPhone, Shots } from '../../src/ui/gallery/shots'
import { layers } from '../../src/ui/overlays/layers'
import { examples, twins } from './examples'

/** The routes that were shown. */
const seen = new Set<string>()
const getFrontRoute = () => navigationRef.getCurrentRoute()?.name
/** Pages that were in front since the last return to the home tab. A page may close by itself, such as an unanswered call. */
const opened = new Set<string | undefined>()
navigationRef.addListener('state', () => setTimeout(() => opened.add(getFrontRoute()), 0)) // not what is taken back at once
/** Thrown to skip a page that was shown before, or can't be reached. */
const skipPage = new Error('seen')

/** Waits until this page is in front, or was in front for a moment. Throws after ten seconds. */
async function waitForFront(route: string): Promise<void> {
  for (
    const end = Date.now() + 10_000;
    !opened.has(route) && getFrontRoute() !== route;
    await new Promise((done) => setTimeout(done, 10))
  )
    if (Date.now() > end) throw new Error(`${route} isn’t in front, but ${getFrontRoute()}`)
}
/** Closes all pages, with a pause between, as the navigator takes back what is opened in the same turn. */
async function goHome(): Promise<void> {
  for (const layer of layers.slice()) layer.close({ atOnce: true })
  opened.clear()
  globalNavigate('AppNavigator')
  await new Promise((done) => setTimeout(done, 10))
  globalNavigate('HomePageScreen')
  await waitForFront('HomePageScreen')
  opened.clear()
}

/**
 * Lists the pages that can be opened, each route once, in the order of `npm run shots`. Pages that are named by their
 * route come first.
 */
export function getPages(plainRoutes: readonly string[], press: (name: string) => Promise<boolean>) {
  const routes = new Set(modules.flatMap(({ screens = {} }) => Object.keys(screens)))
  /** The page that has to be in front in the end. */
  let wanted: string | undefined
  let isNamed = false
  /** Opens a page by its route. Throws `skipPage` if it was shown before. */
  function showPage(route: string, params?: object): void {
    if (!isNamed && seen.has(route)) throw skipPage
    if (!isNamed) wanted = route
    if (tabOfScreen.has(route)) globalNavigate(route, params)
    else globalPush(route, params)
  }
  /** The phone as the `shots.ts` files use it, to open their pages. */
  const phone: ShotPhone = {
    open: (route, ...params) => showPage(route as string, params[0]),
    async press(name) {
      if (!(await press(I18n.t(name as never)))) throw skipPage
      if (!isNamed) wanted = undefined // a press may lead on
    },
    thing(name) {
      const thing = ThingsStore.thingsList.find((one) => one.name === name)
      if (!thing) throw new Error(`The demo home has no ${name}`)
      return thing
    },
  }
  /** Opens a device's own page, or another that the device has instead. */
  function openDevice(thing: Thing) {
    if (seen.has(thing.template.detailTemplate.name)) throw skipPage
    const push = (route: string, params?: object) => {
      wanted = route // some devices open another page than their type has
      globalPush(route, params)
    }
    return openThing({ push, navigate: push, replace: push } as never, thing)
  }
  const described = { ...Object.assign({}, ...Object.values(shotFiles)), ...examples } as Shots
  const others = Object.entries(twins).map(([twin, route]) => {
    const open: ShotPhone['open'] = (_, ...params) => showPage(twin, params[0])
    return [twin, () => (described[route] ? described[route]({ ...phone, open }) : showPage(twin))]
  })
  const pages = listPages(
    { modules, things: ThingsStore.thingsList, phone, openPlain: showPage, openDevice },
    { ...shotFiles, 'src/start/examples': { ...examples, ...Object.fromEntries(others) } },
    plainRoutes,
  )
  const named = pages.filter(({ name }) => routes.has(name))
  /** Returns to the home, then opens a page and waits for it. Returns false if it was shown before. */
  const open = async ({ name, take }: (typeof pages)[number]) => {
    isNamed = routes.has(name)
    if (isNamed && seen.has(name)) return false
    await goHome()
    wanted = isNamed ? name : undefined
    try {
      await take()
    } catch (error) {
      if (error !== skipPage) throw error
      if (!isNamed) return false // else the page stands there, without what a press would have added
    }
    if (wanted) await waitForFront(wanted)
    seen.add(wanted ?? getFrontRoute() ?? '')
    return true
  }
  return [...named, ...pages.filter((page) => !named.includes(page))].map((page) => ({
    name: `${page.module}: ${page.name}`,
    /** Opens the page. Returns false if it was shown before. */
    open: () => open(page),
  }))
}

/** Lists the routes that were never shown. */
export const getUnseen = () =>
  modules.flatMap(({ screens = {} }) => Object.keys(screens)).filter((route) => !seen.has(route))

/** Whether all devices of the home have loaded. */
export const isHomeWhole = () => ThingsStore.isKnownWhole

/** Requests the user's profile, to test whether the phone's engine can reach the cloud. */
export const requestProfile = () => UserHttp.getUserProfile(currentUserStore.at)

/** Sets up a widget with a switch for this device. */
export const placeWidget = (name: string) =>
  deviceWidgetStoreManger.change((data) => {
    const thing = ThingsStore.thingsList.find((one) => one.name === name)!
    data['7'] = { detailInfo: [createDeviceInfo(thing)] }
  })
