import type { Frame, FrameLocator, Locator, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect } from 'vitest'
import { demoAccount } from '../../simulator/homes/demo'
import type { SimThing } from '../../simulator/world/types'
import { StorageKeys } from '../../src/core/storage/StorageKeys'
import { pressLikePeople } from './finger'
import { findPhones, hasOwnClock, type Simulator } from './keep'
import { type Entries, readUser, signInAgain, writeUser } from './knownUser'
import { describeOpen, followTraffic, keepRoutes, patience } from './traffic'

// How a journey reads the simulated world: only by `expect.poll(() => …)`, as a text on the phone may stand before its
// write has arrived; and `settle(phone)` comes before the world, another phone or a reload goes on.
export { settle } from './traffic'

/** The browser says so itself, at times only after the phone is online again. */
const isOffline = (message: string): boolean => message.includes('net::ERR_INTERNET_DISCONNECTED')

/** As if the user had let the app follow the phone's colours; it is light otherwise. */
async function followPhone(page: Page): Promise<void> {
  await page.evaluate(
    ([key]) =>
      new Promise((done) => {
        const opening = indexedDB.open('orvane', 1)
        opening.onupgradeneeded = () => opening.result.createObjectStore('entries')
        opening.onsuccess = () => {
          const change = opening.result.transaction('entries', 'readwrite')
          change.objectStore('entries').put('3', key)
          change.oncomplete = () => done(opening.result.close())
        }
      }),
    [StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY],
  )
}

/** What a phone shows when its journey has failed: the machine where that happens is often out of reach. */
async function describeScreen(page: Page): Promise<string> {
  const read = (frame: Frame) => frame.locator('body').ariaSnapshot({ timeout: 2000 }).catch(String)
  const screens = await Promise.all(page.frames().map(read)) // a desk has its phones in frames
  const shown = screens.map((screen) => screen.slice(0, 4000)).join('\n---\n')
  return `The phone shows:\n${shown}`
}
/** Stands below the error of a red journey, which says itself what it waited for. */
async function describePlace(page: Page): Promise<string> {
  const titles = await Promise.all(page.frames().map((frame) => frame.title().catch(() => 'none')))
  return `The phone was on the page “${titles.join(' / ')}”, and still waited for ${describeOpen(page)}.`
}

interface PhoneOptions {
  os?: 'android' | 'ios'
  /** An old Android, which joins the networks of devices by itself. */
  system?: 28
  language?: string
  scheme?: 'light' | 'dark'
  width?: number
  /** Where it is; it then has the simulated world's time, however far that was moved ahead. */
  timezone?: string
  /** Its pages and sheets glide, for journeys about fingers; otherwise they stand at once, which is less work. */
  moves?: boolean
  /** Cameras and radios tell phones apart by the door that they come through: there are two. */
  isSecond?: boolean
}

/** No page lives long enough to get back what the browser spends on making its script quicker. */
const plainScript = '--js-flags=--no-maglev --no-turbofan'
/** The browser has none of its own here: it hears a tone. */
const microphone = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']

/** False if something lies over it. */
const press = (button: Locator): Promise<boolean> =>
  button.click({ timeout: 500 }).then(
    () => true,
    () => false,
  )
/** Back from wherever a test has ended, if no unsaved change holds it there. */
async function goHome(page: Page): Promise<boolean> {
  await Promise.all([page.unrouteAll({ behavior: 'ignoreErrors' }), page.context().setOffline(false)])
  const home = page.getByRole('tab', { name: 'Home', exact: true })
  const search = page.getByRole('button', { name: 'Cancel', exact: true })
  const rooms = page.getByRole('tab', { name: 'All', exact: true })
  for (let pages = 0; pages < 5; pages++) {
    if ((await home.count()) && (await press(home))) {
      if (await search.count()) await press(search)
      return press(rooms)
    }
    await page.keyboard.press('Escape')
  }
  return false
}

interface FileOptions {
  hasMicrophone?: boolean
  /** The tests open other devices of one home, and leave it as it was: the app needn't start for each of them. */
  staysOpen?: boolean
}
/**
 * A simulated world of its own for the tests of a file, and phones to hold in hand. A message on a phone's console fails
 * the test, unless it was expected.
 */
export function useSimulator({ hasMicrophone = false, staysOpen = false }: FileOptions = {}) {
  let phones: Awaited<ReturnType<typeof findPhones>>
  let simulator: Simulator
  const problems: string[] = []
  const pages: Page[] = []
  /** The phone that stays open, and whether the last test has left it at home. */
  let open: { page: Page; like: string; isFree: boolean } | undefined

  beforeAll(async () => {
    phones = await findPhones([plainScript, ...(hasMicrophone ? microphone : [])])
    simulator = await phones.serve(process.env['BUILT'])
  })
  async function closeApp() {
    if (!open?.isFree) return
    await phones.giveBack(open.page)
    open = undefined
  }
  afterAll(async () => {
    await closeApp()
    await simulator?.close()
  })
  afterEach(async ({ task }) => {
    const seen = problems.splice(0)
    const isWell = task.result?.state !== 'fail' && !seen.length
    if (!isWell)
      for (const page of pages) {
        const place = await describePlace(page)
        for (const error of task.result?.errors ?? []) error.message += `\n${place}`
        console.log(await describeScreen(page))
      }
    for (const page of pages.splice(0)) {
      if (page === open?.page) {
        open.isFree = isWell && (await hasOwnClock(page)) && (await goHome(page).catch(() => false))
        if (open.isFree) continue
        open = undefined
      }
      await (isWell ? phones.giveBack(page) : page.context().close())
    }
    problems.length = 0
    expect(seen).toEqual([])
  })

  async function makePhone(kind: string, url: string, options: PhoneOptions) {
    const { scheme = 'light', width = 390, timezone: timezoneId, moves } = options
    const reducedMotion = moves ? 'no-preference' : 'reduce'
    const screen = { viewport: { width, height: 844 }, colorScheme: scheme, hasTouch: true, reducedMotion } as const
    const context = await phones.browser.newContext({ ...screen, ...(timezoneId && { timezoneId }) })
    if (timezoneId) await context.clock.install({ time: simulator.world.clock.now() })
    const page = await context.newPage()
    page.setDefaultTimeout(patience)
    for (const owner of [context, page]) keepRoutes(owner)
    phones.add(page, kind, url)
    await pressLikePeople(page)
    return page
  }

  function listenTo(page: Page) {
    page.on('pageerror', (error) => problems.push(error.message))
    page.on('console', (message) => {
      if (message.type() === 'error' && !isOffline(message.text())) problems.push(message.text())
    })
    followTraffic(page)
  }

  async function take(url: string, like: PhoneOptions = {}) {
    await closeApp()
    const kind = JSON.stringify(like)
    const page = phones.take(kind, url) ?? (await makePhone(kind, url, like))
    listenTo(page)
    pages.push(page)
    return page
  }

  async function openPhone(options: PhoneOptions = {}, user?: Entries) {
    const { os = 'android', system, language = 'en', ...like } = options
    const url = like.isSecond ? `http://localhost:${simulator.world.secondPort}` : simulator.url
    const page = await take(url, like)
    if (like.scheme === 'dark' || user) await page.goto(`${url}/content/page/start`)
    if (like.scheme === 'dark') await followPhone(page)
    if (user) await writeUser(page, user)
    await page.goto(`${url}/app?os=${os}&lang=${language}${system ? `&system=${system}` : ''}`)
    return page
  }

  /** The demo account as it was kept when it signed in. */
  function findUser(): Entries | undefined {
    const known = phones.user
    const account = simulator.world.findAccount(undefined, demoAccount)
    return known && account && signInAgain(known, simulator.world.signIn(account))
  }

  /** Past the guide. An account that has signed in once need not do so in each journey. */
  async function openKnownHome(passGuide: (phone: Page) => Promise<void>, options?: PhoneOptions) {
    const home = simulator.world.findAccount(undefined, demoAccount)?.currentFamilyId
    const like = JSON.stringify([home, options])
    if (open?.isFree && open.like === like) {
      open.isFree = false
      pages.push(open.page)
      return open.page
    }
    const page = await startAtHome(passGuide, options)
    if (staysOpen) open ??= { page, like, isFree: false }
    return page
  }
  async function startAtHome(passGuide: (phone: Page) => Promise<void>, options?: PhoneOptions) {
    const user = findUser()
    const page = await openPhone(options, user)
    if (user) {
      await page.getByRole('tab', { name: 'Home' }).waitFor()
      return page
    }
    await signIn(page)
    await passGuide(page)
    phones.user = await readUser(page)
    return page
  }

  async function showDesk(page: Page, width = 1280) {
    await page.setViewportSize({ width, height: 980 })
    await page.goto(simulator.url)
    return page
  }

  return {
    get world() {
      return simulator.world
    },
    get url() {
      return simulator.url
    },
    /** A thing of the simulated world, by its name there. */
    find: (name: string): SimThing => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!,
    openPhone: (options?: PhoneOptions) => openPhone(options),
    /** The phone on its desk, with all that the desk does to the world. */
    openDesk: async () => showDesk(await take(simulator.url)),
    /** The same with the demo account at home on the phone. */
    async openKnownDesk(
      passGuide: (phone: Page) => Promise<void>,
      { os = 'android', width }: Pick<PhoneOptions, 'os' | 'width'> = {},
    ) {
      const page = findUser() ? await take(simulator.url) : await openKnownHome(passGuide)
      await page.goto(`${simulator.url}/content/page/start`)
      await writeUser(page, findUser()!)
      await page.evaluate((system) => sessionStorage.setItem('phones', JSON.stringify({ Phone: { os: system } })), os)
      return showDesk(page, width)
    },
    /** A phone on which the demo account has just signed in. */
    async openHome(options?: PhoneOptions) {
      const page = await openPhone(options)
      await signIn(page)
      return page
    },
    openKnownHome,
    /** Forgets console messages that the test has provoked. */
    forgetProblems: () => void problems.splice(0),
  }
}

/** The name of a row or card by what it begins with: what it says follows. */
export const called = (name: string | RegExp): RegExp =>
  typeof name === 'string' ? new RegExp(`^${name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}(, |$)`) : name

/** All that the app keeps on the phone, as one text. */
export const readStorage = (phone: Page): Promise<string> =>
  phone.evaluate(
    () =>
      new Promise<string>((done, fail) => {
        const opening = indexedDB.open('orvane')
        opening.onerror = () => fail(opening.error)
        opening.onsuccess = () => {
          const entries = opening.result.transaction('entries').objectStore('entries')
          const [keys, values] = [entries.getAllKeys(), entries.getAll()]
          values.onsuccess = () => {
            opening.result.close()
            done(JSON.stringify([keys.result, values.result]))
          }
        }
      }),
  )

/** A phone, or one that is drawn on the desk. */
type Screen = Page | FrameLocator

/** Past the first pages, in English. */
export async function passIntroduction(page: Screen): Promise<void> {
  await page.getByRole('button', { name: 'Skip' }).click()
}

export async function signIn(page: Screen, { email, password }: { email: string; password: string } = demoAccount) {
  await passIntroduction(page)
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await page.getByRole('button', { name: 'Sign in', exact: true }).click()
  await page.getByRole('tab', { name: 'Home' }).waitFor()
}

/** The cloud does what the next request of this kind asks, and the phone never hears of it. */
export const loseAnswer = (phone: Page, path: string): Promise<unknown> =>
  phone.route(
    `**${path}`,
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )

/** In the page, once it has drawn what the last turn of the wheel has brought: whether there is more that way. */
const canScroll = async ([x, y, way]: readonly [number, number, number]): Promise<boolean> => {
  for (const _ of [1, 2]) await new Promise(requestAnimationFrame)
  for (let element = document.elementFromPoint(x, y); element; element = element.parentElement) {
    const { scrollTop, clientHeight, scrollHeight } = element
    const rest = way > 0 ? scrollHeight - clientHeight - scrollTop : scrollTop
    if (rest > 1 && /auto|scroll/.test(getComputedStyle(element).overflowY)) return true
  }
  return false
}

/**
 * Long lists draw only what is near: scrolls down to the end and up again until this is there. What the page shows may come
 * late, therefore it does so for as long as a press waits for its button, and once in any case.
 */
export async function scrollTo(page: Page, target: Locator): Promise<Locator> {
  const [x, y] = [195, 500]
  await page.mouse.move(x, y)
  const end = Date.now() + patience
  for (let way = 350; !(await target.count());) {
    if (await page.evaluate(canScroll, [x, y, way] as const)) await page.mouse.wheel(0, way)
    else if (way < 0 && Date.now() > end) break
    else {
      await target
        .first()
        .waitFor({ timeout: 500 })
        .catch(() => undefined) // a busy phone draws the last rows late
      way = -way
    }
  }
  await target.first().waitFor()
  return target.first()
}

/**
 * A real finger: the browser decides whether it scrolls. It moves from the start and waits for no answer of the phone, as
 * one that does rests there and means something else.
 */
export async function swipe(
  phone: Page,
  from: readonly [number, number],
  by: readonly [number, number],
): Promise<void> {
  const session = await phone.context().newCDPSession(phone)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', part: number) => {
    const point = { x: from[0] + by[0] * part, y: from[1] + by[1] * part }
    return session.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [point] })
  }
  const first = [touch('touchStart', 0), touch('touchMove', 1 / 12), touch('touchMove', 2 / 12)]
  const rest = (async () => {
    for (let step = 3; step <= 12; step++) {
      await phone.waitForTimeout(16)
      await touch('touchMove', step / 12)
    }
  })()
  await Promise.all([...first, rest])
  await touch('touchEnd', 1)
  await session.detach()
}

/** Another app comes in front of this one, or it comes back. */
export const hide = (phone: Page, isHidden: boolean): Promise<void> =>
  phone.evaluate(
    (state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    },
    isHidden ? 'hidden' : 'visible',
  )
