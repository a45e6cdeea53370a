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
const getFront = () => navigationRef.getCurrentRoute()?.name
/** Pages since the last return to the home tab. One may close by itself, such as a call that isn't answered. */
const stood = new Set<string | undefined>()
navigationRef.addListener('state', () => setTimeout(() => stood.add(getFront()), 0)) // not what is taken back at once
/** Ends an example whose page was shown before, or can't be reached. */
const enough = new Error('seen')

async function waitForFront(route: string): Promise<void> {
  for (
    const end = Date.now() + 10_000;
    !stood.has(route) && getFront() !== route;
    await new Promise((done) => setTimeout(done, 10))
  )
    if (Date.now() > end) throw new Error(`${route} isn’t in front, but ${getFront()}`)
}
/** Closes all pages. It pauses between, as the navigator takes back what is opened in the same turn. */
async function goHome(): Promise<void> {
  for (const layer of layers.slice()) layer.close({ atOnce: true })
  stood.clear()
  globalNavigate('AppNavigator')
  await new Promise((done) => setTimeout(done, 10))
  globalNavigate('HomePageScreen')
  await waitForFront('HomePageScreen')
  stood.clear()
}

/** Each route once, in the order in which `npm run shots` takes them; those that are named themselves come first. */
export function getPages(plainRoutes: readonly string[], press: (name: string) => Promise<boolean>) {
  const routes = new Set(modules.flatMap(({ screens = {} }) => Object.keys(screens)))
  /** The page that has to be in front in the end. */
  let wanted: string | undefined
  let isNamed = false
  function show(route: string, params?: object): void {
    if (!isNamed && seen.has(route)) throw enough
    if (!isNamed) wanted = route
    if (tabOfScreen.has(route)) globalNavigate(route, params)
    else globalPush(route, params)
  }
  const phone: ShotPhone = {
    open: (route, ...params) => show(route as string, params[0]),
    async press(name) {
      if (!(await press(I18n.t(name as never)))) throw enough
      if (!isNamed) wanted = undefined // a press may lead on
    },
    thing(name) {
      const thing = ThingsStore.thingsList.find((one) => one.name === name)
      if (!thing) throw new Error(`The demo home has no ${name}`)
      return thing
    },
  }
  function openDevice(thing: Thing) {
    if (seen.has(thing.template.detailTemplate.name)) throw enough
    const push = (route: string, params?: object) => {
      wanted = route // some devices open another page than their type has
      globalPush(route, params)
    }
    return openThing({ push, navigate: push, replace: push } as never, thing)
  }
  const described = { ...Object.assign({}, ...Object.values(shotFiles)), ...examples } as Shots
  const others = Object.entries(twins).map(([twin, route]) => {
    const open: ShotPhone['open'] = (_, ...params) => show(twin, params[0])
    return [twin, () => (described[route] ? described[route]({ ...phone, open }) : show(twin))]
  })
  const pages = listPages(
    { modules, things: ThingsStore.thingsList, phone, openPlain: show, openDevice },
    { ...shotFiles, 'src/start/examples': { ...examples, ...Object.fromEntries(others) } },
    plainRoutes,
  )
  const named = pages.filter(({ name }) => routes.has(name))
  const open = async ({ name, take }: (typeof pages)[number]) => {
    isNamed = routes.has(name)
    if (isNamed && seen.has(name)) return false
    await goHome()
    wanted = isNamed ? name : undefined
    try {
      await take()
    } catch (error) {
      if (error !== enough) throw error
      if (!isNamed) return false // else the page stands there, without what a press would have added
    }
    if (wanted) await waitForFront(wanted)
    seen.add(wanted ?? getFront() ?? '')
    return true
  }
  return [...named, ...pages.filter((page) => !named.includes(page))].map((page) => ({
    name: `${page.module}: ${page.name}`,
    /** False for what was seen before. */
    open: () => open(page),
  }))
}

/** The routes that were never shown. */
export const getUnseen = () =>
  modules.flatMap(({ screens = {} }) => Object.keys(screens)).filter((route) => !seen.has(route))

/** Whether all devices of the home have loaded. */
export const isHomeWhole = () => ThingsStore.isKnownWhole

/** Sends any request to the cloud. */
export const askCloud = () => UserHttp.getUserProfile(currentUserStore.at)

/** A widget with a switch for this device, as if it had been set up. */
export const placeWidget = (name: string) =>
  deviceWidgetStoreManger.change((data) => {
    const thing = ThingsStore.thingsList.find((one) => one.name === name)!
    data['7'] = { detailInfo: [createDeviceInfo(thing)] }
  })
