// npm run shots [-- module, page or device …] [light, dark, ar]: photographs what the demo home can reach
// npm run shots -- homes de th: the same in other languages, by their tags
// npm run shots -- types [uiid or name …, or lists] [light, dark, ar]: one device of each type, on, off and offline
import { mkdirSync, readdirSync } from 'node:fs'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Browser, chromium, type Page } from 'playwright-core'
import { build, type Plugin } from 'vite'
import { demoAccount } from '../simulator/homes/demo'
import { serve } from '../simulator/serve'
import type { World } from '../simulator/world/World'
import { languageSource } from '../src/core/config/languages'
import { I18n } from '../src/core/texts/I18n'
import { findBrowser } from './browser.mjs'
import type { Driver } from './shots/page'
import { readPlainRoutes } from './shots/plainRoutes'
import { type Column, writeSheets } from './shots/sheets'
import { gatherTypes, photographTypes, type TypePhone } from './shots/types'

declare const shotDriver: Driver // in the page

const folder = 'shots'
const defaultLooks = {
  light: { language: 'en', scheme: 'light' },
  dark: { language: 'en', scheme: 'dark' },
  ar: { language: 'ar', scheme: 'light' },
} as const
/** All languages by their tags, in the light scheme. */
const languageLooks = languageSource.map(({ tag }) => [tag, { language: tag, scheme: 'light' }] as const)
const looks: Record<string, { language: string; scheme: 'light' | 'dark' }> = {
  ...Object.fromEntries(languageLooks),
  ...defaultLooks,
}
/** A key of `looks`. */
type Look = string
/** Devices that move into the demo home, as some pages need their types. */
const guests = ['Curtain hub', 'Kitchen blind', 'Terrace lamp']
/** Pages that are seen before the sign-in. */
const firstPages = ['ViewPageScreen', 'AppGuideNavigator', 'AuthNavigator']
const size = { width: 390, height: 844 }

const words = process.argv.slice(2)
const isLook = (word: string): boolean => Object.hasOwn(looks, word)
const wantedLooks = words.some(isLook) ? words.filter(isLook) : Object.keys(defaultLooks)
const wantedNames = words.filter((word) => !isLook(word)).map((word) => word.toLowerCase())

/** A page that is photographed, and the module that it belongs to. */
interface Shot {
  module: string
  name: string
}
const modules = new Set(
  readdirSync('src/features').concat(readdirSync('src/families'), 'things', 'ui', 'start', 'gallery'),
)
/** Whether the command asks for this page: by its module, or by a word of its name. Without words it asks for all. */
const isWanted = ({ module, name }: Shot) =>
  !wantedNames.length ||
  wantedNames.some((word) => (modules.has(word) ? module === word : name.toLowerCase().includes(word)))

/** Whether single pages are wanted, which are photographed in double resolution. */
const hasSinglePages = wantedNames.length > 0 && !wantedNames.some((word) => modules.has(word))

/** Adds `shots/page.ts` to the app. */
const addDriver: Plugin = {
  name: 'shots',
  transformIndexHtml: {
    order: 'pre',
    handler: (html) => html.replace('</body>', '<script type="module" src="/scripts/shots/page.ts"></script></body>'),
  },
}
/** Replaces missing files by empty ones, so that pages can be photographed while others are being built. */
const fillGaps: Plugin = {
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
  const options = { outDir, emptyOutDir: true, reportCompressedSize: false, rolldownOptions }
  try {
    await build({ mode: 'production', logLevel: 'error', plugins: [addDriver, fillGaps], build: options })
  } catch (error) {
    if (tries <= 1) throw error
    console.log("Doesn't build; next try in 10 s")
    await new Promise((done) => setTimeout(done, 10_000))
    await buildApp(outDir, tries - 1)
  }
}

const toFile = ({ module, name }: Shot, look: Look) =>
  join(folder, module, `${name.replaceAll(/[^\p{L}\p{N}]+/gu, '-')}-${look}.png`)

/** Photographs all pages in one look. */
class Photographer {
  private currentPage = ''
  constructor(
    private readonly page: Page,
    private readonly look: Look,
  ) {
    page.on('pageerror', (error) => this.logProblem(error.message))
  }
  private logProblem(problem: string) {
    console.log(`  ${this.look} ${this.currentPage}: ${problem.split('\n')[0]}`)
  }
  /** Opens a page and photographs it. Returns an empty list if that fails. */
  private async shoot(shot: Shot, work: () => Promise<unknown>): Promise<Shot[]> {
    this.currentPage = shot.name
    try {
      await work()
      const path = toFile(shot, this.look)
      mkdirSync(join(folder, shot.module), { recursive: true })
      await this.page.screenshot({ path, caret: 'hide' })
      return [shot]
    } catch (error) {
      this.logProblem((error as Error).message)
      return []
    }
  }
  /** Starts the app on this page. */
  async startAt(url: string, route: string): Promise<void> {
    const { language, scheme } = looks[this.look]!
    await this.page.goto(`${url}/app?lang=${language}`)
    await this.page.waitForFunction(() => 'shotDriver' in globalThis)
    await this.page.evaluate(([name, colours]) => shotDriver.begin(name, colours), [route, scheme] as const)
  }

  async photographFirstPages(url: string): Promise<Shot[]> {
    const taken: Shot[] = []
    for (const name of firstPages) {
      const shot = { module: 'start', name }
      if (isWanted(shot)) taken.push(...(await this.shoot(shot, () => this.startAt(url, name))))
    }
    return taken
  }

  async photographGallery(url: string): Promise<Shot[]> {
    const { language, scheme } = looks[this.look]!
    const taken: Shot[] = []
    await this.page.goto(`${url}/gallery`)
    for (const name of await this.page.evaluate(() => shotDriver.listGallery())) {
      const shot = { module: 'gallery', name }
      if (!isWanted(shot)) continue
      const open = async () => {
        await this.page.setViewportSize(size)
        await this.page.goto(
          `${url}/gallery/frame?page=${name}&scheme=${scheme}&dir=${I18n.isRTL(language) ? 'rtl' : 'ltr'}`,
        )
        await this.page.setViewportSize({ ...size, height: await this.page.evaluate(() => shotDriver.measure()) })
      }
      taken.push(...(await this.shoot(shot, open)))
    }
    await this.page.setViewportSize(size)
    return taken
  }

  async signIn(url: string): Promise<void> {
    const { email, password } = demoAccount
    await this.startAt(url, 'AuthNavigator')
    await this.page.evaluate(([account, secret]) => shotDriver.signIn(account, secret), [email, password] as const)
  }

  /** Photographs the pages behind the sign-in. `plainRoutes` need no params, and are opened by their names. */
  async photographAppPages(url: string, plainRoutes: string[]): Promise<Shot[]> {
    await this.signIn(url)
    const list = () => this.page.evaluate((routes) => shotDriver.list(routes), plainRoutes)
    const taken: Shot[] = []
    for (const [index, shot] of (await list()).entries()) {
      if (!isWanted(shot)) continue
      let state = { isAlive: true, needsRestart: false }
      const take = async () => (state = await this.page.evaluate((at) => shotDriver.take(at), index))
      taken.push(...(await this.shoot(shot, take)))
      if (!state.isAlive) this.logProblem('has taken the app down')
      if (!state.needsRestart) continue
      await this.startAt(url, 'AppNavigator')
      await list()
    }
    return taken
  }
}

async function openPhone(browser: Browser): Promise<Page> {
  const context = await browser.newContext({
    viewport: size,
    hasTouch: true,
    permissions: ['microphone', 'geolocation'],
    deviceScaleFactor: hasSinglePages ? 2 : 1,
  })
  const page = await context.newPage()
  page.setDefaultTimeout(60_000)
  return page
}

/** Photographs the wanted pages in one look. */
async function photographLook(browser: Browser, url: string, look: Look, plainRoutes: string[]): Promise<Shot[]> {
  const page = await openPhone(browser)
  const photographer = new Photographer(page, look)
  const taken = await photographer.photographFirstPages(url)
  if (wantedNames.includes('gallery')) taken.push(...(await photographer.photographGallery(url)))
  if (wantedNames.join() !== 'gallery') taken.push(...(await photographer.photographAppPages(url, plainRoutes)))
  await page.context().close()
  return taken
}

/** Opens sets of phones that work side by side. Each set has a phone for every look. */
function openPhoneSets(browser: Browser, url: string, count: number) {
  const open = async (look: Look): Promise<TypePhone> => {
    const page = await openPhone(browser)
    const photographer = new Photographer(page, look)
    await photographer.signIn(url)
    return {
      look,
      page,
      async restart() {
        await photographer.startAt(url, 'AppNavigator')
        await page.evaluate(() => shotDriver.listThings())
      },
    }
  }
  return Promise.all(Array.from({ length: count }, () => Promise.all(wantedLooks.map(open))))
}

/** A page's pictures in all looks, as a column of its module's overview. */
const toColumn = (shot: Shot): Column => ({
  name: shot.name,
  pictures: wantedLooks.map((look) => toFile(shot, look)),
})

/** Photographs the wanted pages in all looks, and makes an overview of each module. */
async function photographPages(url: string, world: World): Promise<void> {
  const { currentFamilyId } = world.accounts.find(({ email }) => email === demoAccount.email)!
  for (const { itemData } of world.things)
    if (guests.includes(itemData['name'])) itemData['family'] = { familyid: currentFamilyId }
  const plainRoutes = readPlainRoutes()
  const taken = await Promise.all(wantedLooks.map((look) => photographLook(browser, url, look, plainRoutes)))
  const toKey = ({ module, name }: Shot) => `${module} ${name}`
  const unique = [...new Map(taken.flat().map((shot) => [toKey(shot), shot])).values()]
  for (const [index, look] of wantedLooks.entries()) {
    const has = new Set(taken[index]!.map(toKey))
    const missing = unique.filter((shot) => !has.has(toKey(shot))).map(toKey)
    if (missing.length) console.log(`Missing in ${look}: ${missing.join(', ')}`)
  }
  for (const module of new Set(unique.map((shot) => shot.module)))
    await writeSheets(browser, join(folder, module), unique.filter((shot) => shot.module === module).map(toColumn))
  if (!unique.length) console.log('No page has such a name')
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
  if (wantedNames[0] === 'types') {
    gatherTypes(world)
    const names = wantedNames.slice(1)
    const phoneSets = await openPhoneSets(browser, url, names.length ? 1 : 3)
    await photographTypes(browser, world, join(folder, 'types'), phoneSets, names)
  } else await photographPages(url, world)
} catch (error) {
  console.error((error as Error).message) // often a change in another folder that isn't complete yet
  process.exitCode = 1
} finally {
  await browser.close()
  await simulator?.close()
  await rm(outDir, { recursive: true, force: true })
}
