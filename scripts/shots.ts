// npm run shots [-- module, page or device …] [light, dark, ar]: photographs what the demo home can reach
import { mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Browser, chromium, type Page } from 'playwright-core'
import { build, type Plugin } from 'vite'
import { demoAccount } from '../simulator/homes/demo'
import { serve } from '../simulator/serve'
import { findBrowser } from './browser.mjs'
import type { Driver } from './shots/page'

declare const shotDriver: Driver // in the page

const folder = 'shots'
const looks = {
  light: { language: 'en', scheme: 'light' },
  dark: { language: 'en', scheme: 'dark' },
  ar: { language: 'ar', scheme: 'light' },
} as const
type Look = keyof typeof looks
const firstPages = ['ViewPageScreen', 'AppGuideNavigator', 'AuthNavigator']
const size = { width: 390, height: 844 }

const words = process.argv.slice(2)
const isLook = (word: string): word is Look => word in looks
const wantedLooks = words.some(isLook) ? words.filter(isLook) : (Object.keys(looks) as Look[])
const wanted = words.filter((word) => !isLook(word)).map((word) => word.toLowerCase())

interface Shot {
  module: string
  name: string
}
const modules = new Set(
  readdirSync('src/features').concat(readdirSync('src/families'), 'things', 'ui', 'start', 'gallery'),
)
/** The name of a module means all of its pages, any other word those that have it in their name. */
const isWanted = ({ module, name }: Shot) =>
  !wanted.length || wanted.some((word) => (modules.has(word) ? module === word : name.toLowerCase().includes(word)))

/** Who asks for single pages wants to see their details. */
const isClose = wanted.length > 0 && !wanted.some((word) => modules.has(word))

/** Routes that open by their name alone, as the types of their params say. */
function readPlainRoutes(): string[] {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.ts'))
  const blocks = files.flatMap((name) =>
    [...readFileSync(join('src', name), 'utf8').matchAll(/^ {2}interface Routes \{$(.*?)^ {2}\}$/gms)].map(
      ([, block]) => block!,
    ),
  )
  const entries = blocks.flatMap((block) => [...block.matchAll(/^ {4}(\w+):(.*?)(?=^ {4}\w|(?![^]))/gms)])
  return entries.filter(([, , type]) => /\bundefined\s*(\/\*.*|\/\/.*)?$/s.test(type!)).map(([, name]) => name!)
}

const withDriver: Plugin = {
  name: 'shots',
  transformIndexHtml: {
    order: 'pre',
    handler: (html) => html.replace('</body>', '<script type="module" src="/scripts/shots/page.ts"></script></body>'),
  },
}
/** Pages are looked at while others are being built: what a file doesn't have yet must not keep the rest from showing. */
const withGaps: Plugin = {
  name: 'gaps',
  async resolveId(id, importer, options) {
    if (!id.startsWith('.') || !importer || (await this.resolve(id, importer, { ...options, skipSelf: true }))) return
    console.log(`  ${importer.replace(/^.*\/src\//, 'src/')} wants ${id}, which isn't there`)
    return '\0gap'
  },
  load: (id) => (id === '\0gap' ? 'export default undefined' : undefined),
}
async function buildApp(outDir: string, tries = 4): Promise<void> {
  const rolldownOptions = { shimMissingExports: true }
  const options = { outDir, emptyOutDir: true, minify: false, reportCompressedSize: false, rolldownOptions }
  try {
    await build({ mode: 'production', logLevel: 'error', plugins: [withDriver, withGaps], build: options })
  } catch (error) {
    if (tries <= 1) throw error
    console.log("Doesn't build; next try in 10 s")
    await new Promise((done) => setTimeout(done, 10_000))
    await buildApp(outDir, tries - 1)
  }
}

const toFile = ({ module, name }: Shot, look: Look) =>
  join(folder, module, `${name.replaceAll(/[^\p{L}\p{N}]+/gu, '-')}-${look}.png`)

class Photographer {
  private current = ''
  constructor(
    private readonly page: Page,
    private readonly look: Look,
  ) {
    page.on('pageerror', (error) => this.tell(error.message))
  }
  private tell(problem: string) {
    console.log(`  ${this.look} ${this.current}: ${problem.split('\n')[0]}`)
  }
  private async shoot(shot: Shot, work: () => Promise<unknown>): Promise<Shot[]> {
    this.current = shot.name
    try {
      await work()
      const path = toFile(shot, this.look)
      mkdirSync(join(folder, shot.module), { recursive: true })
      await this.page.screenshot({ path, caret: 'hide' })
      return [shot]
    } catch (error) {
      this.tell((error as Error).message)
      return []
    }
  }
  private async begin(url: string, route: string): Promise<void> {
    const { language, scheme } = looks[this.look]
    await this.page.goto(`${url}/app?lang=${language}`)
    await this.page.waitForFunction(() => 'shotDriver' in globalThis)
    await this.page.evaluate(([name, colours]) => shotDriver.begin(name, colours), [route, scheme] as const)
  }

  async takeFirstPages(url: string): Promise<Shot[]> {
    const taken: Shot[] = []
    for (const name of firstPages) {
      const shot = { module: 'start', name }
      if (isWanted(shot)) taken.push(...(await this.shoot(shot, () => this.begin(url, name))))
    }
    return taken
  }

  async takeGallery(url: string): Promise<Shot[]> {
    const { language, scheme } = looks[this.look]
    const taken: Shot[] = []
    await this.page.goto(`${url}/gallery`)
    for (const name of await this.page.evaluate(() => shotDriver.listGallery())) {
      const shot = { module: 'gallery', name }
      if (!isWanted(shot)) continue
      const open = async () => {
        await this.page.setViewportSize(size)
        await this.page.goto(
          `${url}/gallery/frame?page=${name}&scheme=${scheme}&dir=${language === 'ar' ? 'rtl' : 'ltr'}`,
        )
        await this.page.setViewportSize({ ...size, height: await this.page.evaluate(() => shotDriver.measure()) })
      }
      taken.push(...(await this.shoot(shot, open)))
    }
    await this.page.setViewportSize(size)
    return taken
  }

  async takeAll(url: string, plainRoutes: string[]): Promise<Shot[]> {
    const { email, password } = demoAccount
    await this.begin(url, 'AuthNavigator')
    await this.page.evaluate(([account, secret]) => shotDriver.signIn(account, secret), [email, password] as const)
    const list = () => this.page.evaluate((routes) => shotDriver.list(routes), plainRoutes)
    const taken: Shot[] = []
    for (const [index, shot] of (await list()).entries()) {
      if (!isWanted(shot)) continue
      let state = { isAlive: true, needsRestart: false }
      const take = async () => (state = await this.page.evaluate((at) => shotDriver.take(at), index))
      taken.push(...(await this.shoot(shot, take)))
      if (!state.isAlive) this.tell('has taken the app down')
      if (!state.needsRestart) continue
      await this.begin(url, 'AppNavigator')
      await list()
    }
    return taken
  }
}

async function photograph(browser: Browser, url: string, look: Look, plainRoutes: string[]): Promise<Shot[]> {
  const context = await browser.newContext({
    viewport: size,
    hasTouch: true,
    permissions: ['notifications', 'microphone', 'geolocation'],
    deviceScaleFactor: isClose ? 2 : 1,
  })
  const page = await context.newPage()
  page.setDefaultTimeout(30_000)
  const photographer = new Photographer(page, look)
  const taken = await photographer.takeFirstPages(url)
  if (wanted.includes('gallery')) taken.push(...(await photographer.takeGallery(url)))
  if (wanted.join() !== 'gallery') taken.push(...(await photographer.takeAll(url, plainRoutes)))
  await context.close()
  return taken
}

/** One below the other the same page in each look, so many pages side by side. */
const pagesInSheet = 6
async function hangUp(browser: Browser, module: string, shots: Shot[]): Promise<void> {
  const page = await browser.newPage({ viewport: { width: pagesInSheet * 290 + 10, height: 100 } })
  const isOld = (name: string) => /^(.+?)(-\d+)?\.png$/.exec(name)?.[1] === module
  for (const name of readdirSync(folder).filter(isOld)) rmSync(join(folder, name))
  const parts = Math.ceil(shots.length / pagesInSheet)
  for (let part = 0; part < parts; part++) {
    const figures = shots.slice(part * pagesInSheet, (part + 1) * pagesInSheet).map((shot) => {
      const pictures = wantedLooks.map((look) => {
        try {
          return `<img src="data:image/png;base64,${readFileSync(toFile(shot, look), 'base64')}">`
        } catch {
          return '<i></i>'
        }
      })
      return `<div><b>${shot.name}</b>${pictures.join('')}</div>`
    })
    await page.setContent(`<style>
      body { display: flex; gap: 10px; margin: 10px; background: #8a8f8d; font: 12px sans-serif; color: white }
      div { width: 280px } b { display: block; height: 16px; overflow: hidden; white-space: nowrap }
      img, i { display: block; width: 280px; height: 606px; margin-bottom: 8px; object-fit: cover; object-position: top }
    </style>${figures.join('')}`)
    const path = join(folder, `${module}${parts > 1 ? `-${part + 1}` : ''}.png`)
    await page.screenshot({ path, fullPage: true })
    console.log(path)
  }
  await page.close()
}

const outDir = await mkdtemp(join(tmpdir(), 'orvane-shots-'))
const browser = await chromium.launch({ executablePath: findBrowser() })
let simulator: Awaited<ReturnType<typeof serve>> | undefined
try {
  await buildApp(outDir)
  simulator = await serve({ port: 0, built: outDir })
  const { url, world } = simulator
  // SHOTS_HOME=Showroom: the devices of another home than the demo's
  const home = world.homes.find(({ name }) => name === process.env['SHOTS_HOME'])
  if (home) world.accounts.find(({ apikey }) => apikey === home.owner)!.currentFamilyId = home.id
  const plainRoutes = readPlainRoutes()
  const taken = await Promise.all(wantedLooks.map((look) => photograph(browser, url, look, plainRoutes)))
  const toKey = ({ module, name }: Shot) => `${module} ${name}`
  const unique = [...new Map(taken.flat().map((shot) => [toKey(shot), shot])).values()]
  for (const [index, look] of wantedLooks.entries()) {
    const has = new Set(taken[index]!.map(toKey))
    const missing = unique.filter((shot) => !has.has(toKey(shot))).map(toKey)
    if (missing.length) console.log(`Missing in ${look}: ${missing.join(', ')}`)
  }
  for (const module of new Set(unique.map((shot) => shot.module)))
    await hangUp(
      browser,
      module,
      unique.filter((shot) => shot.module === module),
    )
  if (!unique.length) console.log('No page has such a name')
} catch (error) {
  console.error((error as Error).message) // often somebody else's change that isn't complete yet
  process.exitCode = 1
} finally {
  await browser.close()
  await simulator?.close()
  await rm(outDir, { recursive: true, force: true })
}
