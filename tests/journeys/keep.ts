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

interface Kept {
  kind: string
  origin: string
  size: { width: number; height: number }
  listeners: Map<Event, Listener[]>
}

/** A clock that was moved can't be moved back; the driver's one calls its `Date` native. */
export const hasOwnClock = (page: Page): Promise<boolean> =>
  page.evaluate(() => [Date, setTimeout].every((one) => String(one).includes('[native code]')))

/** As it was before a test had it: empties the phone, and says whether nothing is left of what the test has changed. */
async function empty(page: Page, { origin, size, listeners }: Kept): Promise<boolean> {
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
 * Most of a journey's work for the machine would be a browser that reads the whole app for the first time. A phone that
 * a test has done with therefore goes, emptied, to the next one that wants its like.
 */
class Phones {
  private readonly free = new Map<string, Page[]>()
  private readonly known = new WeakMap<Page, Kept>()
  private port = 0
  /** Who has signed in. */
  user?: Entries

  constructor(
    readonly browser: Browser,
    /** Of the file that has the phones now: each reads the simulator's modules anew, and with them what they remember. */
    public open: typeof serve,
  ) {}

  /** On the door of the simulator before it, if that is still free: the browser knows the app by its address. */
  async serve(built: string | undefined): Promise<Simulator> {
    const simulator = await this.open({ port: this.port, built }).catch(() => this.open({ port: 0, built }))
    this.port = Number(new URL(simulator.url).port)
    return simulator
  }
  take(kind: string, origin: string): Page | undefined {
    const page = this.free.get(kind)?.pop()
    if (page) this.known.get(page)!.origin = origin
    return page
  }
  /** Before anybody listens to it. */
  add(page: Page, kind: string, origin: string): void {
    const listeners = new Map(events.map((event) => [event, [...getListeners(page, event)]]))
    this.known.set(page, { kind, origin, size: page.viewportSize()!, listeners })
  }
  async giveBack(page: Page): Promise<void> {
    const kept = this.known.get(page)!
    if (!(await empty(page, kept).catch(() => false))) return page.context().close()
    this.free.set(kept.kind, [...(this.free.get(kept.kind) ?? []), page])
  }
}

/** The browser of this worker, with the phones that the files before have left. */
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
