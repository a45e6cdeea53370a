// Stands beside the app in the build that `npm run shots` makes, and leads it from page to page.
import type { Thing } from '../../src/things/model/Thing'
import type { ShotPhone, Shots } from '../../src/ui/gallery/shots'

const shotFiles = import.meta.glob<Shots>('../../src/**/shots.ts', { import: 'default' })
delete shotFiles['../../src/ui/gallery/shots.ts']

const later = (time: number) => new Promise((done) => setTimeout(done, time))

async function until<T>(find: () => T | undefined | null | false, what: string): Promise<T> {
  for (const end = Date.now() + 8000; Date.now() < end; await later(50)) {
    const found = find()
    if (found) return found
  }
  throw new Error(`${what} doesn't come`)
}

/** Until nothing has changed or moved for a moment; what moves for ever isn't waited for. */
function settle(): Promise<void> {
  const [shortest, quiet, longest] = [450, 250, 3000]
  const start = Date.now()
  return new Promise((done) => {
    let last = start + shortest
    const observer = new MutationObserver(() => (last = Math.max(last, Date.now())))
    observer.observe(document, { subtree: true, childList: true, characterData: true, attributeFilter: ['style'] })
    const timer = setInterval(() => {
      const now = Date.now()
      if (now - last < quiet && now - start < longest) return
      clearInterval(timer)
      observer.disconnect()
      done()
    }, 50)
  })
}

const load = async () => {
  const [navigation, registry, { I18n }, { ThingsStore }, home, { openThing }, { layers }, { modules }] =
    await Promise.all([
      import('../../src/core/navigation/navigation'),
      import('../../src/core/registry'),
      import('../../src/core/texts/I18n'),
      import('../../src/things/model/ThingsStore'),
      import('../../src/things/model/freshness'),
      import('../../src/things/cards/openThing'),
      import('../../src/ui/overlays/layers'),
      import('../../src/start/modules'),
    ])
  return { ...navigation, ...registry, ...home, I18n, ThingsStore, openThing, layers, modules }
}
let app: Awaited<ReturnType<typeof load>>

const isSeen = (node: Element) => {
  const { width, height, x, y } = node.getBoundingClientRect()
  const top = width > 0 && height > 0 && document.elementFromPoint(x + width / 2, y + height / 2)
  return Boolean(top) && (node.contains(top as Element) || (top as Element).contains(node))
}
const findNamed = (name: string): HTMLElement | undefined => {
  const text = app.I18n.t(name as never)
  const all = [...document.querySelectorAll<HTMLElement>('[aria-label], [dir="auto"], input')]
  const bears = (node: HTMLElement) =>
    node.getAttribute('aria-label') === text || (!node.childElementCount && node.textContent === text)
  const found = all.filter(bears)
  const seen = found.findLast(isSeen)
  if (!seen) found.at(-1)?.scrollIntoView({ block: 'center' })
  return seen
}
const isDrawn = () => [...document.querySelectorAll('[dir="auto"], svg, img, canvas, iframe')].some(isSeen)

const findThing = (name: string): Thing => {
  const thing = app.ThingsStore.thingsList.find((one) => one.name === name)
  if (!thing) throw new Error(`The demo home has no ${name}`)
  return thing
}
const phone: ShotPhone = {
  open: (route, ...params) => app.globalPush(route as string, params[0]),
  async press(name) {
    await settle() // until the page is there: the one below may have such a button, too
    const node = await until(() => findNamed(name), `"${name}"`)
    node.click()
    await settle()
  },
  thing: findThing,
}

interface Shot {
  module: string
  name: string
  take(): unknown
}
let shots: Shot[] = []

const openFrom = (thing: Thing) =>
  app.openThing({ push: app.globalPush, navigate: app.globalNavigate, replace: app.globalPush } as never, thing)

async function listShots(plainRoutes: readonly string[]): Promise<Shot[]> {
  const { modules, ThingsStore } = app
  const described = await Promise.all(
    Object.entries(shotFiles).map(async ([path, read]) => {
      const [, area, folder] = /src\/(\w+)\/([\w-]+)/.exec(path)!
      const module = ['families', 'features'].includes(area!) ? folder! : area!
      return Object.entries(await read()).map(([name, take]) => ({ module, name, take: () => take(phone) }))
    }),
  )
  const own = described.flat()
  const isDescribed = (route: string) => own.some(({ name }) => name === route)
  const plain = modules.flatMap(({ name: module, screens = {} }) =>
    Object.keys(screens)
      .filter((route) => plainRoutes.includes(route) && !isDescribed(route))
      .map((route) => ({
        module,
        name: route,
        take: () => (app.tabOfScreen.has(route) ? app.globalNavigate(route) : app.globalPush(route)),
      })),
  )
  const owners = new Map(modules.flatMap(({ name, screens = {} }) => Object.keys(screens).map((key) => [key, name])))
  const devices = ThingsStore.thingsList.map((thing) => ({
    module: owners.get(thing.template.detailTemplate.name) ?? 'things',
    name: thing.name,
    async take() {
      openFrom(thing)
      if (thing.template.detailTemplate.name) return
      await until(() => document.querySelector('iframe'), 'The plug-in')
      await later(1500) // its page says nothing of its progress
    },
  }))
  return [...plain, ...own, ...devices]
}

const driver = {
  /** The pages of the component kit's gallery, by the name in their address. */
  async listGallery() {
    const [{ getSlot }, { toSlug }] = await Promise.all([
      import('../../src/core/registry'),
      import('../../src/ui/gallery/slug'),
    ])
    const pages = await until(() => getSlot('gallery').length > 0 && getSlot('gallery'), 'The gallery')
    return pages.map(({ name }) => toSlug(name))
  },
  /** The whole length of what a page of the gallery shows. */
  async measure() {
    await until(() => document.querySelector('h1, h2, [role=heading]'), 'The page')
    await settle()
    return Math.max(...[...document.querySelectorAll('div')].map(({ scrollHeight }) => scrollHeight))
  },
  /** Opens a page of the start itself, whatever would come first on this phone. */
  async begin(route: string, scheme: 'light' | 'dark') {
    app = await load()
    const { AppLauncher } = await import('../../src/core/launch/AppLauncher')
    const { settingStore } = await import('../../src/core/session/SettingStore')
    await until(() => AppLauncher.luanchState === 2, 'The app')
    await until(() => app.navigationRef.isReady(), 'The navigation')
    await settle()
    settingStore.changeColorScheme(scheme)
    app.globalNavigate(route)
    await until(() => document.querySelector('#root [dir=auto]'), route)
    await settle()
  },
  async signIn(account: string, secret: string) {
    const { signIn } = await import('../../src/features/account/signIn/signIn')
    await signIn({ retryCount: 1 }, { account, secret, loginType: 'default' }, {} as never)
  },
  /** The pages that can be reached now, by module and name. */
  async list(plainRoutes: readonly string[]) {
    await app.freshness.load() // a list shows its beginning before the rest has come
    if (!app.ThingsStore.thingsList.length) throw new Error('The home is empty')
    shots = await listShots(plainRoutes)
    return shots.map(({ module, name }) => ({ module, name }))
  },
  async take(index: number) {
    for (const layer of app.layers.slice()) layer.close({ atOnce: true })
    app.globalNavigate('AppNavigator') // from pages that stand alone
    await later(50)
    app.globalNavigate('HomePageScreen')
    await later(50)
    await shots[index]!.take()
    await settle()
    await until(isDrawn, 'The page')
    await settle()
    const isAlive = document.querySelector('#root')!.childElementCount > 0
    const isCovered = document.querySelector('iframe') !== null // a plug-in's page closes by itself only
    return { isAlive, needsRestart: !isAlive || isCovered }
  },
}
export type Driver = typeof driver
Object.assign(globalThis, { shotDriver: driver })
