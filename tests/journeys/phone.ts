import type { Frame, FrameLocator, Locator, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect } from 'vitest'
import { demoAccount } from '../../simulator/homes/demo'
import type { SimThing } from '../../simulator/world/types'
import { StorageKeys } from '../../src/core/storage/StorageKeys'
import { pressLikePeople } from './finger'
import { findPhones, hasOwnClock, type Simulator } from './keep'
import { type Entries, readUser, replaceTokens, writeUser } from './knownUser'
import { describeOpen, followTraffic, keepRoutes, patience } from './traffic'

// How a journey reads the simulated world: only by `expect.poll(() => …)`, as a text on the phone may stand before its
// write has arrived; and `settle(phone)` comes before the world, another phone or a reload goes on.
export { settle } from './traffic'

/** Whether this is the browser's own message about a missing network. It may come after the phone is online again. */
const isOffline = (message: string): boolean => message.includes('net::ERR_INTERNET_DISCONNECTED')

/** Lets the app follow the phone's light or dark scheme. Without this it is light. */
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

/** Describes the screen after a failed journey, as the machine that runs it is often out of reach. */
async function describeScreen(page: Page): Promise<string> {
  const read = (frame: Frame) => frame.locator('body').ariaSnapshot({ timeout: 2000 }).catch(String)
  const screens = await Promise.all(page.frames().map(read)) // a desk has its phones in frames
  const shown = screens.map((screen) => screen.slice(0, 4000)).join('\n---\n')
  return `The phone shows:\n${shown}`
}
/** The line below the error of a failed journey: the phone's page and its open requests. */
async function describePlace(page: Page): Promise<string> {
  const read = (frame: Frame) =>
    frame
      .getByRole('heading')
      .first()
      .textContent({ timeout: 2000 })
      .catch(() => 'none')
  const headings = await Promise.all(page.frames().map(read))
  return `The phone was on the page “${headings.join(' / ')}”, and still waited for ${describeOpen(page)}.`
}

interface PhoneOptions {
  os?: 'android' | 'ios'
  /** An old Android, which joins the networks of devices by itself. */
  system?: 28
  language?: string
  scheme?: 'light' | 'dark'
  width?: number
  /** The phone's time zone. With it the phone also takes over the simulated world's time, which may be moved ahead. */
  timezone?: string
  /** Pages and sheets are animated, for journeys about gestures. Without animations the journeys are quicker. */
  moves?: boolean
  /** The phone uses the simulator's second port. Simulated cameras and radios tell two phones apart by their ports. */
  isSecond?: boolean
}

/** Turns off the optimising compilers: pages are open too briefly to gain from them. */
const plainScript = '--js-flags=--no-maglev --no-turbofan'
/** Gives the browser a microphone that hears a tone. */
const microphone = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']

/** Presses a button. False if something lies over it. */
const press = (button: Locator): Promise<boolean> =>
  button.click({ timeout: 2000 }).then(
    () => true,
    () => false,
  )
/** Returns to the list of the home. False if that fails, as on a page with unsaved changes. */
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
    await home.waitFor({ timeout: 500 }).catch(() => undefined) // a busy phone takes a moment for the page below
  }
  return false
}

interface FileOptions {
  hasMicrophone?: boolean
  /** The app stays open between the tests, which saves its start. They must leave the home as it was. */
  staysOpen?: boolean
}
/**
 * Starts a simulated world for the tests of a file, and opens phones in it. An error on a phone's console fails the test,
 * unless `forgetProblems` was called.
 */
export function useSimulator({ hasMicrophone = false, staysOpen = false }: FileOptions = {}) {
  let phones: Awaited<ReturnType<typeof findPhones>>
  let simulator: Simulator
  const problems: string[] = []
  const pages: Page[] = []
  /** The phone that stays open. `isFree`: no test uses it, and it shows the list of the home. */
  let open: { page: Page; like: string; isFree: boolean } | undefined

  beforeAll(async () => {
    phones = await findPhones([plainScript, ...(hasMicrophone ? microphone : [])])
    simulator = await phones.serve(process.env['BUILT'])
  })
  /** Closes the phone that stays open between tests, unless a test uses it. */
  async function closeOpenPhone() {
    if (!open?.isFree) return
    await phones.giveBack(open.page)
    open = undefined
  }
  afterAll(async () => {
    await closeOpenPhone()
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

  /** Opens a new browser page that behaves like a phone with these options. The app isn't loaded yet. */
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

  /** Collects the page's errors, which fail the test, and follows its requests. */
  function listenTo(page: Page) {
    page.on('pageerror', (error) => problems.push(error.message))
    page.on('console', (message) => {
      if (message.type() === 'error' && !isOffline(message.text())) problems.push(message.text())
    })
    followTraffic(page)
  }

  /** Takes a free phone of this kind, or makes a new one. */
  async function takePhone(url: string, like: PhoneOptions = {}) {
    await closeOpenPhone()
    const kind = JSON.stringify(like)
    const page = phones.take(kind, url) ?? (await makePhone(kind, url, like))
    listenTo(page)
    pages.push(page)
    return page
  }

  /** Starts the app on a phone. With `user` that user is signed in already. */
  async function openPhone(options: PhoneOptions = {}, user?: Entries) {
    const { os = 'android', system, language = 'en', ...like } = options
    const url = like.isSecond ? `http://localhost:${simulator.world.secondPort}` : simulator.url
    const page = await takePhone(url, like)
    if (like.scheme === 'dark' || user) await page.goto(`${url}/content/page/start`)
    if (like.scheme === 'dark') await followPhone(page)
    if (user) await writeUser(page, user)
    await page.goto(`${url}/app?os=${os}&lang=${language}${system ? `&system=${system}` : ''}`)
    return page
  }

  /** What a phone has stored when the demo account signed in, with new tokens. Undefined before the first sign-in. */
  function findUser(): Entries | undefined {
    const known = phones.user
    const account = simulator.world.findAccount(undefined, demoAccount)
    return known && account && replaceTokens(known, simulator.world.signIn(account))
  }

  /** Opens the app at home, past the guide. Only the first journey signs in; later phones get its stored user. */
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
  /** Starts the app with the demo account, and waits until it shows the home. */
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

  /** Opens the simulator's own page, the "desk": the phone in a frame, and beside it the panel that changes the home. */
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
    /** Opens the simulator's page (see `showDesk`) with a phone on which nobody has signed in. */
    openDesk: async () => showDesk(await takePhone(simulator.url)),
    /** Opens the simulator's page (see `showDesk`) with a phone on which the demo account is signed in. */
    async openKnownDesk(
      passGuide: (phone: Page) => Promise<void>,
      { os = 'android', width }: Pick<PhoneOptions, 'os' | 'width'> = {},
    ) {
      const page = findUser() ? await takePhone(simulator.url) : await openKnownHome(passGuide)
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

/** Matches the label of a row or card by its name, which comes first. Its state may follow after a comma. */
export const called = (name: string | RegExp): RegExp =>
  typeof name === 'string' ? new RegExp(`^${name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}(, |$)`) : name

/** All that the app has stored on the phone, as one text. */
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

/** Skips the first pages, in English. */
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

/** Loses the answer to the next request of this kind. The cloud carries it out. */
export const loseAnswer = (phone: Page, path: string): Promise<unknown> =>
  phone.route(
    `**${path}`,
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )

/** Runs in the page: whether the list at this place can still scroll in this direction. */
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
 * Scrolls down and up again until the target is there, as long lists draw only what is near. It goes on for `patience`,
 * as the page may load late.
 */
export async function scrollTo(page: Page, target: Locator, end = Date.now() + patience): Promise<Locator> {
  const [x, y] = [195, 500]
  await page.mouse.move(x, y)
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
  // the list may be drawn anew just now, without the target
  const isShown = await target
    .first()
    .waitFor({ timeout: 2000 })
    .then(() => true)
    .catch(() => false)
  if (!isShown && Date.now() < end) return scrollTo(page, target, end)
  await target.first().waitFor()
  return target.first()
}

/**
 * Swipes with touch events, so that the browser decides whether the page scrolls. The first ones don't wait for the phone's
 * answer: a finger that rests at the start would be a long press.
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

/** Puts the app into the background, or back in front. */
export const hide = (phone: Page, isHidden: boolean): Promise<void> =>
  phone.evaluate(
    (state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    },
    isHidden ? 'hidden' : 'visible',
  )
