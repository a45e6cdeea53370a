import type { BrowserContext, Page, Request, WebSocket } from 'playwright-core'
import { expect } from 'vitest'

/** The requests of a phone that have no answer yet. */
interface Traffic {
  requests: Set<Request>
  commands: Map<WebSocket, Map<string, string>>
  /** All calls of native modules and of devices nearby. */
  calls: string[]
}
const traffics = new WeakMap<Page, Traffic>()

/** Whether a request stays open as long as the page. */
const isStream = (request: Request): boolean => /^\/sim\/\w+\/events$/.test(new URL(request.url()).pathname)
/** Whether the app repeats this call all the time, as for the lights of a partner's bridge. */
const isPolled = (call: string): boolean => /\/api\/[\w-]+\/lights"/.test(call)
/** After so many ms a native call no longer counts as open, as some never get an answer. */
const longestCall = 3000
/** The numbers by which an answer is matched with its command. */
const getSequences = (frame: string | Buffer): string[] =>
  [...String(frame).matchAll(/"sequence":"?(\w+)/g)].map(([, sequence]) => sequence!)

/** Follows the requests of a phone. Call it before its first page opens. */
export function followTraffic(page: Page): void {
  const traffic: Traffic = { requests: new Set(), commands: new Map(), calls: [] }
  traffics.set(page, traffic)
  const forget = (request: Request) => void traffic.requests.delete(request)
  // The driver doesn't say that the connections of the page before have ended; it may open one until the next page comes.
  page.on('domcontentloaded', () => traffic.commands.clear())
  page.on('request', (request) => {
    if (!isStream(request)) traffic.requests.add(request)
  })
  page.on('requestfinished', forget)
  page.on('requestfailed', forget)
  page.on('websocket', (socket) => {
    const commands = new Map<string, string>()
    socket.on('framesent', ({ payload }) => {
      const text = String(payload)
      const [sequence] = getSequences(text)
      if (text.includes('"/sim/')) traffic.calls.push(text)
      if (!sequence || isPolled(text)) return
      traffic.commands.set(socket, commands.set(sequence, text.slice(0, 80)))
      if (text.includes('"/sim/native/')) setTimeout(() => commands.delete(sequence), longestCall)
    })
    socket.on('framereceived', ({ payload }) => getSequences(payload).forEach((sequence) => commands.delete(sequence)))
    socket.on('close', () => void traffic.commands.delete(socket))
  })
}

/**
 * Lets tests remove their routes (faked answers) safely: one unused route always stays. Without any route the browser stops
 * intercepting, and a request that is intercepted at that moment never gets an answer.
 */
export function keepRoutes(owner: Page | BrowserContext): void {
  const route: Page['route'] = owner.route.bind(owner)
  owner.route = async (...order) => {
    await route('never://asked', () => undefined)
    return route(...order)
  }
}

/** The positions of pages and sheets, which are as wide as the phone. Animations within them don't count. */
const getPlaces = () =>
  [...document.querySelectorAll<HTMLElement>('[style*="translate"]')]
    .map((element) => element.getBoundingClientRect())
    .filter(({ width }) => Math.round(width) === innerWidth)
    .map(({ x, y }) => `${Math.round(x)},${Math.round(y)}`)
    .join(' ')

/** Names the requests and commands that still have no answer. */
const describeTraffic = ({ requests, commands }: Traffic): string[] => [
  ...[...requests].map((request) => `${request.method()} ${new URL(request.url()).pathname}`),
  ...[...commands.values()].flatMap((open) => [...open.values()]),
]

/** The phone's calls of native modules and of devices nearby since the page was opened, as text. */
export const getCalls = (phone: Page): readonly string[] => traffics.get(phone)!.calls

/** Names the requests that have no answer yet. */
export const describeOpen = (phone: Page): string => describeTraffic(traffics.get(phone)!).join(', ') || 'nothing'

/** `settle` returns after so many looks in a row, `pause` ms apart, that found the phone at rest. */
const looks = 2
const pause = 50
/** How long the tests wait for anything on the phone, in ms. The machine may be busy. */
export const patience = 30_000

/**
 * Returns once the phone has an answer to everything that it has asked, and no page slides any more: before the world or
 * another phone acts, before a reload, a drag, or "Back" on a page that closes by itself. Not after a provoked silence.
 */
export async function settle(phone: Page): Promise<void> {
  const traffic = traffics.get(phone)!
  const end = Date.now() + patience
  let before: string | undefined
  for (let calm = 0; calm < looks;) {
    const places = (await Promise.all(phone.frames().map((frame) => frame.evaluate(getPlaces).catch(() => '')))).join()
    const open = describeTraffic(traffic)
    calm = open.length || places !== before ? 0 : calm + 1
    if (Date.now() > end) throw new Error(`The phone doesn’t settle: ${open.join(', ') || 'a page slides on'}`)
    before = places
    await new Promise((done) => setTimeout(done, pause))
  }
}

/** Waits until the phone has searched the home network, and so knows which devices it can reach there. */
export async function awaitSearch(phone: Page): Promise<void> {
  await expect.poll(() => getCalls(phone).some((call) => call.includes('RNQxMdnsModule/scan'))).toBe(true)
  await settle(phone)
}
