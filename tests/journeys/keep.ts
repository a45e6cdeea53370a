import type { Page } from 'playwright-core'

const events = ['request', 'response', 'requestfinished', 'requestfailed', 'websocket', 'dialog', 'download'] as const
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
  // a clock that was moved can't be moved back; the driver's one calls its `Date` native
  return page.evaluate(() => [Date, setTimeout].every((one) => String(one).includes('[native code]')))
}

/**
 * Most of a journey's work for the machine would be a browser that reads the whole app for the first time. A phone that
 * a test has done with therefore goes, emptied, to the next one that wants its like.
 */
export function keepPhones() {
  const free = new Map<string, Page[]>()
  const known = new WeakMap<Page, Kept>()
  return {
    take: (kind: string): Page | undefined => free.get(kind)?.pop(),
    /** Before a test gets it for the first time. */
    add(page: Page, kind: string, origin: string): void {
      const listeners = new Map(events.map((event) => [event, [...getListeners(page, event)]]))
      known.set(page, { kind, origin, size: page.viewportSize()!, listeners })
    },
    async giveBack(page: Page): Promise<void> {
      const kept = known.get(page)!
      if (!(await empty(page, kept).catch(() => false))) return page.context().close()
      free.set(kept.kind, [...(free.get(kept.kind) ?? []), page])
    },
  }
}
