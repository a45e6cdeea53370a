// Runs beside the app in the build that `npm run shots` makes, and opens its pages.
import type { Thing } from '../../src/things/model/Thing'
import type { ShotPhone, Shots } from '../../src/ui/gallery/shots'
import { listPages, type Shot } from './list'

const shotFiles = import.meta.glob<Shots>('../../src/**/shots.ts', { import: 'default' })
delete shotFiles['../../src/ui/gallery/shots.ts']

const wait = (time: number) => new Promise((done) => setTimeout(done, time))

/** Waits until `find` has found something. */
async function waitFor<T>(find: () => T | undefined | null | false, what: string): Promise<T> {
  for (const end = Date.now() + 30_000; Date.now() < end; await wait(50)) {
    const found = find()
    if (found) return found
  }
  throw new Error(`${what} doesn't come`)
}

/** Waits until nothing has changed or moved for a moment, three seconds at most. */
function settle(): Promise<void> {
  const [minTime, quietTime, maxTime] = [450, 250, 3000]
  const start = Date.now()
  return new Promise((done) => {
    let last = start + minTime
    const observer = new MutationObserver(() => (last = Math.max(last, Date.now())))
    observer.observe(document, { subtree: true, childList: true, characterData: true, attributeFilter: ['style'] })
    const timer = setInterval(() => {
      const now = Date.now()
      if (now - last < quietTime && now - start < maxTime) return
      clearInterval(timer)
      observer.disconnect()
      done()
    }, 50)
  })
}

/** Loads the app's own functions and stores, with which the driver below opens pages. */
const loadApp = async () => {
  const [
    navigation,
    registry,
    { I18n },
    { ThingsStore },
    { DeviceHelper },
    { homeStore },
    { settingStore },
    home,
    { openThing },
    { layers },
    { modules },
  ] = await Promise.all([
    import('../../src/core/navigation/navigation'),
    import('../../src/core/registry'),
    import('../../src/core/texts/I18n'),
    import('../../src/things/model/ThingsStore'),
    import('../../src/things/model/DeviceHelper'),
    import('../../src/things/model/HomeStore'),
    import('../../src/core/session/SettingStore'),
    import('../../src/things/model/freshness'),
    import('../../src/things/cards/openThing'),
    import('../../src/ui/overlays/layers'),
    import('../../src/start/modules'),
  ])
  return {
    ...navigation,
    ...registry,
    ...home,
    I18n,
    ThingsStore,
    DeviceHelper,
    homeStore,
    settingStore,
    openThing,
    layers,
    modules,
  }
}
let app: Awaited<ReturnType<typeof loadApp>>

/** Whether an element is visible, and nothing lies over it. */
const isSeen = (node: Element) => {
  const { width, height, x, y } = node.getBoundingClientRect()
  const top = width > 0 && height > 0 && document.elementFromPoint(x + width / 2, y + height / 2)
  return Boolean(top) && (node.contains(top as Element) || (top as Element).contains(node))
}
/** The visible element with this text or label. One that is out of sight is scrolled into view. */
const findByLabel = (name: string): HTMLElement | undefined => {
  const text = app.I18n.t(name as never)
  const all = [...document.querySelectorAll<HTMLElement>('[aria-label], [dir="auto"], input')]
  const bears = (node: HTMLElement) =>
    node.getAttribute('aria-label') === text || (!node.childElementCount && node.textContent === text)
  const found = all.filter(bears)
  const seen = found.findLast(isSeen)
  if (!seen) found.at(-1)?.scrollIntoView({ block: 'center', inline: 'center' })
  return seen
}
const hasContent = () => [...document.querySelectorAll('[dir="auto"], svg, img, canvas, iframe')].some(isSeen)

const findThing = (name: string): Thing => {
  const thing = app.ThingsStore.thingsList.find((one) => one.name === name)
  if (!thing) throw new Error(`The demo home has no ${name}`)
  return thing
}
const findById = (id: string): Thing => {
  const thing = app.ThingsStore.thingsList.find(({ deviceid }) => deviceid === id)
  if (!thing) throw new Error(`The home has lost ${id}`)
  return thing
}
/** What a `shots.ts` gets to open its pages with. */
const phone: ShotPhone = {
  open: (route, ...params) => app.globalPush(route as string, params[0]),
  async press(name) {
    await settle() // until the page is there: the one below may have such a button, too
    const node = await waitFor(() => findByLabel(name), `"${name}"`)
    node.click()
    await settle()
  },
  thing: findThing,
}

let shots: Shot[] = []

async function openDevice(thing: Thing): Promise<void> {
  app.openThing({ push: app.globalPush, navigate: app.globalNavigate, replace: app.globalPush } as never, thing)
  if (thing.template.detailTemplate.name) return
  await waitFor(() => document.querySelector('iframe'), 'The plug-in')
  await wait(1500) // its page says nothing of its progress
}

/** Lists all pages that can be photographed in the current home. */
async function listShots(plainRoutes: readonly string[]): Promise<Shot[]> {
  const files = Object.entries(shotFiles).map(async ([path, read]) => [path, await read()] as const)
  const openPlain = (route: string) => (app.tabOfScreen.has(route) ? app.globalNavigate(route) : app.globalPush(route))
  const things = app.ThingsStore.thingsList
  return listPages(
    { ...app, things, phone, openPlain, openDevice },
    Object.fromEntries(await Promise.all(files)),
    plainRoutes,
  )
}

function closeLayers(): void {
  for (const layer of app.layers.slice()) layer.close({ atOnce: true })
}

/** Opens a page from anywhere in the app, and waits until it stands still. */
async function openFromHome(open: () => unknown) {
  closeLayers()
  app.globalNavigate('AppNavigator') // from pages that stand alone
  await wait(50)
  app.globalNavigate('HomePageScreen')
  await wait(50)
  await open()
  await settle()
  await waitFor(hasContent, 'The page')
  await settle()
  const isAlive = document.querySelector('#root')!.childElementCount > 0
  const isCovered = document.querySelector('iframe') !== null // a plug-in's page closes by itself only
  return { isAlive, needsRestart: !isAlive || isCovered }
}

/** What `npm run shots` calls in the page, as `shotDriver`. */
const driver = {
  /** The pages of the component kit's gallery, by the name in their address. */
  async listGallery() {
    const [{ getSlot }, { toSlug }] = await Promise.all([
      import('../../src/core/registry'),
      import('../../src/ui/gallery/slug'),
    ])
    const pages = await waitFor(() => getSlot('gallery').length > 0 && getSlot('gallery'), 'The gallery')
    return pages.map(({ name }) => toSlug(name))
  },
  /** The full height of a page of the gallery. */
  async measure() {
    await waitFor(() => document.querySelector('h1, h2, [role=heading]'), 'The page')
    await settle()
    return Math.max(...[...document.querySelectorAll('div')].map(({ scrollHeight }) => scrollHeight))
  },
  /** Waits for the app's start, then opens this page in this scheme. */
  async begin(route: string, scheme: 'light' | 'dark') {
    app = await loadApp()
    const { AppLauncher } = await import('../../src/core/launch/AppLauncher')
    await waitFor(() => AppLauncher.luanchState === 2, 'The app')
    await waitFor(() => app.navigationRef.isReady(), 'The navigation')
    await settle()
    app.settingStore.changeColorScheme(scheme)
    app.globalNavigate(route)
    await waitFor(() => document.querySelector('#root [dir=auto]'), route)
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
  /** Opens the page at this place in `list`, ready to be photographed. */
  take: (index: number) => openFromHome(() => shots[index]!.take()),

  /** The ids, types and names of all things in the home. */
  async listThings() {
    await app.freshness.load()
    return app.ThingsStore.thingsList.map(({ deviceid, uiid, name }) => ({ deviceid, uiid, name }))
  },
  /** The command that turns a device on or off; undefined for devices without a switch. */
  getCommand(deviceid: string, on: boolean) {
    const thing = findById(deviceid)
    const { protocol } = thing
    const size = app.DeviceHelper.getDeviceChannelNumber(thing)
    if (size > 1 && protocol.turnAll) return protocol.turnAll(on, size)
    return (on ? protocol.turnOn?.() : protocol.turnOff?.()) ?? protocol.toggle?.(!on)
  },
  async openThing(deviceid: string) {
    const state = await openFromHome(() => openDevice(findById(deviceid)))
    closeLayers() // what a page asks when it opens for the first time
    await settle()
    return state
  },
  openSettings: (deviceid: string) =>
    openFromHome(() => app.globalPush('DeviceSettingScreen', { thing: findById(deviceid) })),
  /** Opens the home's list, as cards or as rows. */
  async openList(asCards: boolean) {
    app.settingStore.setShowHomeGuide5_0()
    void app.homeStore.saveIsSwitchToListStyle(!asCards)
    await openFromHome(() => undefined)
  },
  /** How far down the home's cards reach in a window that has room for all. */
  async measureList() {
    await settle()
    const bottoms = [...document.querySelectorAll('[dir="auto"]')].map((node) => node.getBoundingClientRect().bottom)
    const seen = bottoms.filter((bottom) => bottom < innerHeight - 200).toSorted((a, b) => b - a) // above the tabs
    return seen[0] ?? innerHeight
  },
  settle,
}
export type Driver = typeof driver
Object.assign(globalThis, { shotDriver: driver })
