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
import type { ShotPhone } from '../../src/ui/gallery/shots'
import { layers } from '../../src/ui/overlays/layers'

const seen = new Set<string>()
/** Ends what leads to a page that was opened before, or that can't be reached. */
const enough = new Error('seen')

function begin(route: string, again: boolean): void {
  if (!again && seen.has(route)) throw enough
  seen.add(route)
  for (const layer of layers.slice()) layer.close({ atOnce: true })
  globalNavigate('AppNavigator')
  globalNavigate('HomePageScreen')
}

const show = (route: string, params?: object) =>
  tabOfScreen.has(route) ? globalNavigate(route) : globalPush(route, params)

/** Each route once, in the order in which `npm run shots` takes them; those that are named themselves come first. */
export function getPages(plainRoutes: readonly string[], press: (name: string) => Promise<boolean>) {
  const routes = new Set(modules.flatMap(({ screens = {} }) => Object.keys(screens)))
  let isNamed = false
  const phone: ShotPhone = {
    open(route, ...params) {
      begin(route, isNamed)
      show(route as string, params[0])
    },
    async press(name) {
      if (!(await press(I18n.t(name as never)))) throw enough
    },
    thing(name) {
      const thing = ThingsStore.thingsList.find((one) => one.name === name)
      if (!thing) throw new Error(`The demo home has no ${name}`)
      return thing
    },
  }
  function openPlain(route: string): void {
    begin(route, false)
    show(route)
  }
  function openDevice(thing: Thing): void {
    begin(thing.template.detailTemplate.name ?? 'plug-in', false)
    openThing({ push: globalPush, navigate: globalNavigate, replace: globalPush } as never, thing)
  }
  const pages = listPages(
    { modules, things: ThingsStore.thingsList, phone, openPlain, openDevice },
    shotFiles,
    plainRoutes,
  )
  const named = pages.filter(({ name }) => routes.has(name))
  const open = async ({ name, take }: (typeof pages)[number]) => {
    isNamed = routes.has(name)
    if (isNamed && seen.has(name)) return false
    try {
      await take()
    } catch (error) {
      if (error !== enough) throw error
      return false
    }
    seen.add(navigationRef.getCurrentRoute()?.name ?? '')
    return true
  }
  return [...named, ...pages.filter((page) => !named.includes(page))].map((page) => ({
    name: `${page.module}: ${page.name}`,
    /** False for what was seen before. */
    open: () => open(page),
  }))
}

/** A large home comes in parts. */
export const isHomeWhole = () => ThingsStore.isWhole

/** Any request. */
export const askCloud = () => UserHttp.getUserProfile(currentUserStore.at)

/** A widget with a switch for this device, as if it had been set up. */
export const placeWidget = (name: string) =>
  deviceWidgetStoreManger.change((data) => {
    const thing = ThingsStore.thingsList.find((one) => one.name === name)!
    data['7'] = { detailInfo: [createDeviceInfo(thing)] }
  })
