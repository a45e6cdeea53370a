// npm run bench: how quick the built app is, each figure beside what could be expected in the same run
// npm run bench -- panel: only the lists with this word in their name
import { readdirSync, readFileSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { type BrowserContext, type CDPSession, chromium, type Page } from 'playwright-core'
import { demoAccount } from '../simulator/homes/demo'
import { panelCommands } from '../simulator/panel/commands'
import { serve } from '../simulator/serve'
import type { SimThing } from '../simulator/world/types'
import { StorageKeys } from '../src/core/storage/StorageKeys'
import { measureLists } from './benchLists'
import { findBrowser } from './browser.mjs'
import { makeApp } from './makeApp.mjs'

/** How many things the large home and the small one have. */
const thingCount = 1000
const smallCount = 40
/** How many states are reported at once: to the large home to measure the work, and to the small one for the delay. */
const pushCount = 10_000
const burstCount = 1000
/** Scrolling is measured with a processor that is so many times slower. */
const slowdown = 4
/** After so many ms without a request the page has loaded all. */
const restTime = 4000
/** Generous limits, which only a large mistake exceeds. */
const maxRequests = 100
const maxScriptSize = 750_000
/** A phone on the road: 100 ms to the server, 20 Mbit/s. */
const farAway = { offline: false, latency: 100, downloadThroughput: 2.5e6, uploadThroughput: 2.5e6 }
const nearby = { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 }

/** Prints a figure, and beside it one to compare it with. */
const print = (what: string, value: string, beside: string) =>
  console.log(`${what.padEnd(46)}${value.padStart(12)}   ${beside}`)
const ms = (time: number) => `${time.toFixed(1)} ms`
const kilobytes = (bytes: number) => `${Math.round(bytes / 1000)} kB`

/** Notes in `marks` when the first card, a press and messages come. Runs in the page before the app does. */
function recordMarks(): void {
  const marks = { firstThing: 0, click: 0, sent: 0, heard: 0, lastHeard: 0 }
  Object.assign(globalThis, { marks })
  performance.setResourceTimingBufferSize(2000) // a browser keeps 250, and a large home comes after them
  // a card counts once it is seen: a cover may lie over the home
  const look = () => {
    const card = document.querySelector('[aria-label^="Lamp 1,"]')
    const { x, y, width, height } = card?.getBoundingClientRect() ?? {}
    const top = card && document.elementFromPoint(x! + width! / 2, y! + height! / 2)
    if (top && card.parentElement!.contains(top)) marks.firstThing = performance.now()
    else requestAnimationFrame(look)
  }
  requestAnimationFrame(look)
  document.addEventListener('click', () => (marks.click = performance.now()), true)
  // The command may go by the long connection or straight to the device.
  const leaves = (message: string) => {
    if (marks.click && /"update"|\/sim\/lan/.test(message)) marks.sent ||= performance.now()
  }
  const { send } = WebSocket.prototype
  WebSocket.prototype.send = function (data) {
    leaves(String(data))
    send.call(this, data)
  }
  globalThis.WebSocket = class extends WebSocket {
    constructor(...address: ConstructorParameters<typeof WebSocket>) {
      super(...address)
      this.addEventListener('message', () => {
        marks.lastHeard = performance.now()
        marks.heard ||= marks.lastHeard
      })
    }
  }
  const { fetch } = globalThis
  globalThis.fetch = (address, options) => {
    leaves(String(address))
    return fetch(address, options)
  }
}

/** Opens an empty page that will note the app's times, see `recordMarks`. */
async function openPage(context: BrowserContext): Promise<Page> {
  const page = await context.newPage()
  await page.addInitScript('globalThis.__name = (work) => work') // the compiler names functions with it
  await page.addInitScript(recordMarks)
  return page
}
/** Turns the browser's cache off. */
async function disableCache(page: Page): Promise<CDPSession> {
  const network = await page.context().newCDPSession(page)
  await network.send('Network.enable')
  await network.send('Network.setCacheDisabled', { cacheDisabled: true })
  return network
}

/** Opens the app in a new browser context, and signs in to a home with so many lamps. */
async function openHome(count: number): Promise<Page> {
  panelCommands['bigHome']!(world, { count })
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  const page = await openPage(context)
  await page.goto(`${simulator.url}/app?lang=en`)
  await page.getByRole('button', { name: 'Skip' }).click()
  await page.getByLabel('Email').fill(demoAccount.email)
  await page.getByLabel('Password', { exact: true }).fill(demoAccount.password)
  await page.getByRole('button', { name: 'Sign in', exact: true }).click()
  for (const name of ['Next', 'Got it']) await page.getByRole('button', { name }).click() // the guide for new users
  await page.getByRole('button', { name: 'Lamp 1, details' }).waitFor()
  await page.waitForTimeout(1500) // what follows a sign-in is over
  return page
}

/** Deletes the stored list of devices, so that the app waits for the cloud's. */
const forgetList = (page: Page) =>
  page.evaluate(
    (key) =>
      new Promise<void>((done) => {
        const opening = indexedDB.open('orvane', 1)
        opening.onsuccess = () => {
          const change = opening.result.transaction('entries', 'readwrite')
          change.objectStore('entries').delete(key)
          change.oncomplete = () => done(opening.result.close())
        }
      }),
    StorageKeys.DEVICE_DATA_LIST,
  )

/** Loads the app again over a slow connection and without a cache, and returns its times and sizes. */
async function reloadSlowly(page: Page) {
  await forgetList(page)
  const network = await disableCache(page)
  await network.send('Network.emulateNetworkConditions', farAway)
  await page.reload({ waitUntil: 'commit' })
  await page.waitForFunction(() => (globalThis as any).marks?.firstThing > 0)
  await network.send('Network.emulateNetworkConditions', nearby)
  return page.evaluate(() => {
    const { firstThing } = (globalThis as any).marks
    const all = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const before = all.filter(({ responseEnd }) => responseEnd < firstThing)
    const scripts = before.filter(({ name }) => name.endsWith('.js'))
    const program = before.filter(({ name }) => /\.js$|\/translation\//.test(name))
    const [page] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
    const first = scripts.filter(({ startTime }) => startTime < page!.domInteractive)
    const replies = ['/v2/family', '/v2/thing-page'].map((path) => before.find(({ name }) => name.includes(path))!)
    return {
      firstThing,
      firstPicture: performance.getEntriesByName('first-contentful-paint')[0]!.startTime,
      program: program.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0),
      /** The page, its scripts, the home and its things, one after the other, if the app itself took no time. */
      network:
        Math.max(...first.map(({ responseEnd }) => responseEnd)) +
        replies.reduce((sum, { duration }) => sum + duration, 0),
    }
  })
}
/** Prints the best of three loadings over a slow connection, and returns its figures. */
async function measureSlowLoading(page: Page, count: number) {
  let best = await reloadSlowly(page)
  for (let again = 1; again < 3; again++) {
    await page.waitForTimeout(1000)
    const next = await reloadSlowly(page)
    if (next.firstThing < best.firstThing) best = next
  }
  print(`First of ${count} cards from far away`, ms(best.firstThing), `${ms(best.network)} for the network alone`)
  return best
}

/** Measures how quickly the app opens without the browser's cache. It has its stored list of devices. */
async function measureOpening(page: Page, count: number): Promise<void> {
  const times = { card: Infinity, work: Infinity }
  for (let again = 0; again < 5; again++) {
    const next = await openPage(page.context())
    await disableCache(next)
    await next.goto(`${simulator.url}/app?lang=en`, { waitUntil: 'commit' })
    await next.waitForTimeout(1500)
    const { firstThing: card } = await next.evaluate(() => (globalThis as any).marks)
    const work = await next.evaluate(() => {
      const begun = performance.now()
      new Function(`let a;${'a=(b)=>b+1;'.repeat(100_000)}`)()
      return performance.now() - begun
    })
    if (card) times.card = Math.min(times.card, card)
    times.work = Math.min(times.work, work)
    await next.close()
  }
  print(`First of ${count} cards nearby`, ms(times.card), `${ms(times.work)} to read and run a megabyte of script`)
}

/** Measures all that the app loads by itself without a cache, until nothing has come for a while. */
async function measureAllRequests(page: Page): Promise<void> {
  await page.reload({ waitUntil: 'networkidle' })
  await page.waitForTimeout(restTime)
  const { requests, script } = await page.evaluate(() => {
    const all = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const scripts = all.filter(({ name }) => name.endsWith('.js'))
    return { requests: all.length, script: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) }
  })
  print('Requests until the page rests', String(requests), `at most ${maxRequests}`)
  print('Script until the page rests', kilobytes(script), `at most ${kilobytes(maxScriptSize)}`)
}

/**
 * Reports many changes at once. Returns the ms from the arrival of the first until the page shows the last (`drawn`), and
 * until the last has arrived.
 */
async function reportChanges(page: Page, lamps: readonly SimThing[], count: number) {
  for (const { closed } of lamps) closed.add('mdns') // else each change is told on the local network too
  const next = lamps[0]!.itemData['params'].switch === 'on' ? 'off' : 'on'
  await page.evaluate(() => {
    const { marks } = globalThis as any
    marks.heard = marks.drawn = 0
    const observer = new MutationObserver(() => requestAnimationFrame(() => (marks.drawn = performance.now())))
    observer.observe(document, { subtree: true, attributeFilter: ['aria-checked'] }) // knobs go on moving for a while
    marks.stop = () => observer.disconnect()
  })
  for (let i = 0; i < count; i++) {
    const isLast = i + lamps.length >= count
    world.report(lamps[i % lamps.length]!, { switch: isLast || i % 2 ? next : 'off' })
  }
  await page.waitForFunction(
    (wanted) => document.querySelector('[role=switch][aria-label="Lamp 1"]')?.ariaChecked === wanted,
    String(next === 'on'),
  )
  await page.waitForTimeout(500)
  return page.evaluate(() => {
    const { heard, lastHeard, drawn, stop } = (globalThis as any).marks
    stop()
    return { drawn: drawn - heard, arrived: lastHeard - heard }
  })
}
/** Reports many changes five times, and returns the best times. */
async function findBestReport(page: Page, size: number, count: number) {
  const lamps = world.things.slice(-size)
  let best = await reportChanges(page, lamps, count)
  for (let again = 1; again < 5; again++) {
    const next = await reportChanges(page, lamps, count)
    if (next.drawn < best.drawn) best = next
  }
  return best
}

/** Counts the cards that change when one device reports a new state. */
async function countRenderedCards(page: Page, lamp: SimThing): Promise<number> {
  await page.evaluate(() => {
    const { marks } = globalThis as any
    marks.cards = new Set<unknown>()
    const all = [...document.querySelectorAll('[aria-label$=", details"]')]
    const observer = new MutationObserver((records) => {
      for (const { target } of records) {
        const card = all.find((one) => one.parentElement!.contains(target))
        if (card) marks.cards.add(card)
      }
    })
    observer.observe(document, { subtree: true, childList: true, attributes: true, characterData: true })
  })
  world.report(lamp, { switch: lamp.itemData['params'].switch === 'on' ? 'off' : 'on' })
  await page.waitForTimeout(1000)
  return page.evaluate(() => (globalThis as any).marks.cards.size)
}

/** The ms from the arrival of the last page of things to the first picture of them. */
const getListTime = (page: Page) =>
  page.evaluate(() => {
    const { firstThing } = (globalThis as any).marks
    const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const last = replies.findLast(({ name, responseEnd }) => name.includes('/thing-page') && responseEnd < firstThing)
    return firstThing - last!.responseEnd
  })

/**
 * Measures the frames a second while the list is scrolled as fast as a thumb can, or a list of plain cards to compare it
 * with. Runs in the page.
 */
function measureScrolling(plain: boolean): Promise<number> {
  let surface = [...document.querySelectorAll('div')].find(
    (node) => node.scrollHeight > 3 * node.clientHeight && /auto|scroll/.test(getComputedStyle(node).overflowY),
  )!
  if (plain) {
    const layer = document.createElement('div')
    layer.style.cssText = 'position:fixed;inset:0;overflow:auto;background:#eee;z-index:9'
    for (let i = 0; i < 1000; i++) {
      const card = document.createElement('div')
      card.style.cssText = 'height:79px;margin:10px;border-radius:12px;background:#fff'
      card.textContent = `Card ${i}`
      layer.append(card)
    }
    document.body.append(layer)
    surface = layer
  }
  return new Promise((done) => {
    const start = performance.now()
    let frames = 0
    const step = () => {
      frames++
      surface.scrollTop += 40
      const time = performance.now() - start
      if (time < 3000) requestAnimationFrame(step)
      else {
        if (plain) surface.remove()
        done((1000 * frames) / time)
      }
    }
    requestAnimationFrame(step)
  })
}

const { folder: outDir, ok, text } = await makeApp()
if (!ok) throw new Error(text)
const scripts = readdirSync(outDir, { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.js'))
const allScripts = scripts.reduce((sum, name) => sum + gzipSync(readFileSync(join(outDir, name))).length, 0)

const simulator = await serve({ port: 0, built: outDir })
const { world } = simulator
const browser = await chromium.launch({ executablePath: findBrowser() })
/** Measures all but the lists of devices. Returns a page with the large home, to measure these too. */
async function measureAll(): Promise<Page> {
  const small = await openHome(smallCount)
  const together = await findBestReport(small, smallCount, burstCount)
  const expected = `${ms(together.arrived)} until the last has arrived`
  print(`${burstCount} changes at once of ${smallCount} things`, ms(together.drawn), expected)
  const { program: needed, firstPicture } = await measureSlowLoading(small, smallCount)
  print('Program and texts before the first card', kilobytes(needed), `of ${kilobytes(allScripts)} in all`)
  print('Something on the screen from far away', ms(firstPicture), `${farAway.latency} ms to the server and back`)
  await measureOpening(small, smallCount)
  await measureAllRequests(small)
  await small.context().close()

  const page = await openHome(thingCount)
  print(`${thingCount} things on screen after the reply`, ms(await getListTime(page)), 'at most 100 ms')

  const lamp = world.things.at(-thingCount)!
  await page.getByRole('switch', { name: 'Lamp 1', exact: true }).click()
  await page.waitForFunction(() => (globalThis as any).marks.sent > 0)
  const { click, sent } = await page.evaluate(() => (globalThis as any).marks)
  print('A touch is on its way to the device', ms(sent - click), 'one frame is 16.7 ms')

  await page.waitForTimeout(500)
  print('Cards drawn again for one pushed state', String(await countRenderedCards(page, lamp)), '1 has changed')

  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable')
  const getScriptTime = async () => {
    const { metrics } = await session.send('Performance.getMetrics')
    return 1000 * metrics.find(({ name }) => name === 'ScriptDuration')!.value
  }
  const before = await getScriptTime()
  const { arrived } = await reportChanges(page, world.things.slice(-thingCount), pushCount)
  const rate = (time: number) => ((1000 * pushCount) / time).toFixed(0)
  const taken = rate((await getScriptTime()) - before)
  print('Pushed states that the app can take a second', taken, `${rate(arrived)} brought by the browser`)

  await measureOpening(page, thingCount)
  await measureSlowLoading(page, thingCount)
  await page.waitForTimeout(1000)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  const plain = await page.evaluate(measureScrolling, true)
  const list = await page.evaluate(measureScrolling, false)
  print(`Frames a second, ${slowdown} times slowed`, list.toFixed(1), `${plain.toFixed(1)} with plain cards`)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  return page
}

/** Measures only the lists that have this word in their name. */
const [word] = process.argv.slice(2)
try {
  const page = word ? await openHome(thingCount) : await measureAll()
  await measureLists({ page, world, word, print: (what, time, beside) => print(what, ms(time), beside) })
} finally {
  await browser.close()
  await simulator.close()
  await rm(outDir, { recursive: true })
}
