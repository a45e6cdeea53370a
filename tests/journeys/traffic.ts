import type { BrowserContext, Page, Request, WebSocket } from 'playwright-core'
import { expect } from 'vitest'

/** What a phone has asked and not yet been told. */
interface Traffic {
  requests: Set<Request>
  commands: Map<WebSocket, Map<string, string>>
  /** All that it has asked of its own parts and of devices nearby. */
  calls: string[]
}
const traffics = new WeakMap<Page, Traffic>()

/** Open for as long as the page is. */
const isStream = (request: Request): boolean => /^\/sim\/\w+\/events$/.test(new URL(request.url()).pathname)
/** The lights of a partner's bridge are asked again and again: with a slow answer there is always one such question. */
const isPolled = (call: string): boolean => /\/api\/[\w-]+\/lights"/.test(call)
/** In milliseconds. A radio may be silent for as long as it likes. */
const longestCall = 3000
const getSequences = (frame: string | Buffer): string[] =>
  [...String(frame).matchAll(/"sequence":"?(\w+)/g)].map(([, sequence]) => sequence!)

/** From the phone's first page on. */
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
 * When the last route goes, the browser no longer stops requests, and one that is stopped at that moment never gets an
 * answer. From the first route on there is therefore always one left, which nobody takes.
 */
export function keepRoutes(owner: Page | BrowserContext): void {
  const route: Page['route'] = owner.route.bind(owner)
  owner.route = async (...order) => {
    await route('never://asked', () => undefined)
    return route(...order)
  }
}

/** Where the pages and sheets stand: all that is as wide as the phone. What moves for ever within them doesn't count. */
const getPlaces = () =>
  [...document.querySelectorAll<HTMLElement>('[style*="translate"]')]
    .map((element) => element.getBoundingClientRect())
    .filter(({ width }) => Math.round(width) === innerWidth)
    .map(({ x, y }) => `${Math.round(x)},${Math.round(y)}`)
    .join(' ')

const describe = ({ requests, commands }: Traffic): string[] => [
  ...[...requests].map((request) => `${request.method()} ${new URL(request.url()).pathname}`),
  ...[...commands.values()].flatMap((open) => [...open.values()]),
]

export const getCalls = (phone: Page): readonly string[] => traffics.get(phone)!.calls

/** What a phone still waits for. */
export const describeOpen = (phone: Page): string => describe(traffics.get(phone)!).join(', ') || 'nothing'

const looks = 2
const pause = 50
/** How long a busy machine may take for what a person sees at once: the usual end of every wait. */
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
    const open = describe(traffic)
    calm = open.length || places !== before ? 0 : calm + 1
    if (Date.now() > end) throw new Error(`The phone doesn’t settle: ${open.join(', ') || 'a page slides on'}`)
    before = places
    await new Promise((done) => setTimeout(done, pause))
  }
}

/** Returns once the phone has looked through the home network: then every device is known to be near. */
export async function awaitSearch(phone: Page): Promise<void> {
  await expect.poll(() => getCalls(phone).some((call) => call.includes('RNQxMdnsModule/scan'))).toBe(true)
  await settle(phone)
}
