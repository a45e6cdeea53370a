import { type Browser, chromium, type Page } from 'playwright-core'
import { findBrowser } from '../../scripts/browser.mjs'
import { serve } from '../../simulator/serve'
import type { Entries } from './knownUser'

export type Simulator = Awaited<ReturnType<typeof serve>>

const events = [
  'request',
  'response',
  'requestfinished',
  'requestfailed',
  'websocket',
  'dialog',
  'download',
  'console',
  'pageerror',
  'domcontentloaded',
] as const
type Event = (typeof events)[number]
type Listener = () => void
const getListeners = (page: Page, event: Event): Listener[] =>
  (page as unknown as { listeners(event: Event): Listener[] }).listeners(event)

/** What is needed to make a used phone like new. */
interface Kept {
  kind: string
  origin: string
  size: { width: number; height: number }
  listeners: Map<Event, Listener[]>
}

/**
 * Whether the page still has the browser's clock. One that a test has replaced can't be restored. It is known by its
 * `setTimeout`, as its `Date` claims to be native.
 */
export const hasOwnClock = (page: Page): Promise<boolean> =>
  page.evaluate(() => [Date, setTimeout].every((one) => String(one).includes('[native code]')))

/** Resets a phone after a test. False if the next test can't use it. */
async function resetPage(page: Page, { origin, size, listeners }: Kept): Promise<boolean> {
  const context = page.context()
  if (page.isClosed() || context.pages().length > 1) return false
  for (const event of events)
    for (const listener of getListeners(page, event))
      if (!listeners.get(event)!.includes(listener)) page.off(event as 'request', listener)
  await Promise.all([page.unrouteAll({ behavior: 'ignoreErrors' }), context.unrouteAll({ behavior: 'ignoreErrors' })])
  await Promise.all([context.setOffline(false), context.clearPermissions(), context.setGeolocation(null)])
  await page.evaluate(() => sessionStorage.clear())
  await page.goto('about:blank')
  await page.mouse.move(0, 0)
  await page.setViewportSize(size)
  const session = await context.newCDPSession(page)
  await session.send('Storage.clearDataForOrigin', { origin, storageTypes: 'cookies,indexeddb,local_storage' })
  await session.detach()
  return hasOwnClock(page)
}

/**
 * Phones that were reset after a test, for the next tests that need one of the same kind. A new browser page would have to
 * read the whole app again, which takes longer than most journeys.
 */
class Phones {
  private readonly free = new Map<string, Page[]>()
  private readonly known = new WeakMap<Page, Kept>()
  private port = 0
  /** What a phone has stored about the demo account after the first sign-in. */
  user?: Entries

  constructor(
    readonly browser: Browser,
    /** Starts the simulator of the present test file. Each file loads the simulator's modules again. */
    public open: typeof serve,
  ) {}

  /** Uses the same port as the simulator before, if it is free, so that the browser can use its cache. */
  async serve(built: string | undefined): Promise<Simulator> {
    const simulator = await this.open({ port: this.port, built }).catch(() => this.open({ port: 0, built }))
    this.port = Number(new URL(simulator.url).port)
    return simulator
  }
  /** Finds a phone that no test uses now; undefined if there is none of this kind. */
  take(kind: string, origin: string): Page | undefined {
    const page = this.free.get(kind)?.pop()
    if (page) this.known.get(page)!.origin = origin
    return page
  }
  /** Adds a new phone. Listeners that are added to its page later end with the test. */
  add(page: Page, kind: string, origin: string): void {
    const listeners = new Map(events.map((event) => [event, [...getListeners(page, event)]]))
    this.known.set(page, { kind, origin, size: page.viewportSize()!, listeners })
  }
  /** Resets a phone after its test and keeps it for the next one, or closes it if that fails. */
  async giveBack(page: Page): Promise<void> {
    const kept = this.known.get(page)!
    if (!(await resetPage(page, kept).catch(() => false))) return page.context().close()
    this.free.set(kept.kind, [...(this.free.get(kept.kind) ?? []), page])
  }
}

/** The browser of this worker, with the phones of earlier test files. */
export async function findPhones(args: string[] = []): Promise<Phones> {
  const shelf = ((globalThis as unknown as Record<symbol, Map<string, Phones>>)[Symbol.for('orvane.phones')] ??=
    new Map())
  const kind = args.join()
  const known = shelf.get(kind)
  if (known?.browser.isConnected()) return Object.assign(known, { open: serve })
  const phones = new Phones(await chromium.launch({ executablePath: findBrowser(), args }), serve)
  shelf.set(kind, phones)
  return phones
}
