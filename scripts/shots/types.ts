import { mkdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { Browser, Page } from 'playwright-core'
import { demoAccount } from '../../simulator/homes/demo'
import type { SimThing } from '../../simulator/world/types'
import type { World } from '../../simulator/world/World'
import type { Driver } from './page'
import { type Column, writeSheets } from './sheets'

declare const shotDriver: Driver // in the page

/** A browser page that shows the app in one look, such as dark. */
export interface TypePhone {
  look: string
  page: Page
  /** Loads the app again, with the home's list in front. */
  restart(): Promise<void>
}

const states = ['on', 'off', 'offline'] as const
type State = (typeof states)[number]
/** What is photographed of a device: its own page, or its settings. */
type Place = 'page' | 'settings'
const places: Place[] = ['page', 'settings']
const size = { width: 390, height: 844 }
/** The window gets this height for each device, so that the whole list is rendered. */
const heightPerDevice = 120

/** Moves one device of each type, and its hub, from the demo account's homes into a new home. */
export function gatherTypes(world: World): void {
  const account = world.accounts.find(({ email }) => email === demoAccount.email)!
  const mine = new Set(world.homes.flatMap(({ id, owner }) => (owner === account.apikey ? id : [])))
  const things = world.things.filter(({ itemData }) => mine.has(itemData['family']?.familyid))
  const types = new Map<number, SimThing>()
  for (const thing of things) {
    const uiid: number | undefined = thing.itemData['extra']?.uiid
    if (uiid === undefined) continue
    const known = types.get(uiid)
    if (!known || (!known.itemData['online'] && thing.itemData['online'])) types.set(uiid, thing)
  }
  const chosen = new Set(types.values())
  for (const { itemData } of chosen) {
    const hub = world.findThing(itemData['params']['parentid'])
    if (hub) chosen.add(hub)
  }
  const home = world.addHomeOf(account, 'Every type')
  for (const { itemData } of chosen) itemData['family'] = { familyid: home.id }
  account.currentFamilyId = home.id
}

/** Takes the pictures of devices and lists in all states. */
class TypePhotographer {
  /** The pictures of this run. The folder may still hold older ones. */
  private readonly pictures = new Map<string, string>()
  constructor(
    private readonly world: World,
    private readonly folder: string,
  ) {}

  private toPath(look: string, name: string, place: string, state: State): string {
    return join(this.folder, `${name.replaceAll(/[^\p{L}\p{N}]+/gu, '-')}-${place}-${state}-${look}.png`)
  }
  private async shoot({ look, page }: TypePhone, name: string, place: string, state: State) {
    const path = this.toPath(look, name, place, state)
    await page.screenshot({ path, caret: 'hide' })
    this.pictures.set(`${look} ${name} ${place} ${state}`, path)
  }

  /** Turns a device on or off, or takes it offline, as if by hand. It reports that to the phones. */
  private async setState(phone: TypePhone, deviceid: string, state: State): Promise<void> {
    const thing = this.world.findThing(deviceid)!
    if (state === 'offline') return this.world.setOnline(thing, false)
    if (!thing.itemData['online']) this.world.setOnline(thing, true)
    const ask = ([id, on]: readonly [string, boolean]) => shotDriver.getCommand(id, on)
    const params = await phone.page.evaluate(ask, [deviceid, state === 'on'] as const).catch(() => undefined)
    if (params) this.world.command(thing, params)
  }

  /** Photographs the home's list, cut into pieces as high as a phone. */
  async takeList(phones: TypePhone[], ids: string[], form: 'cards' | 'rows'): Promise<Column[][]> {
    const measure = async ({ page }: TypePhone) => {
      await page.evaluate((asCards) => shotDriver.openList(asCards), form === 'cards')
      await page.setViewportSize({ ...size, height: ids.length * heightPerDevice }) // a list draws only what is seen
      return page.evaluate(() => shotDriver.measureList())
    }
    const parts = Math.ceil(Math.max(...(await Promise.all(phones.map(measure)))) / size.height)
    const toPart = (look: string, part: number, state: State) => this.toPath(look, `${form} ${part + 1}`, 'list', state)
    const numbers = Array.from({ length: parts }, (_, part) => part)
    for (const state of states) {
      for (const id of ids) await this.setState(phones[0]!, id, state)
      for (const { page, look } of phones) {
        await page.evaluate(() => shotDriver.settle())
        for (const part of numbers) {
          const clip = { x: 0, y: part * size.height, ...size }
          await page.screenshot({ path: toPart(look, part, state), clip })
        }
      }
    }
    for (const { page } of phones) await page.setViewportSize(size)
    const toColumn = (look: string, part: number): Column => ({
      name: `${part + 1}`,
      pictures: states.map((state) => toPart(look, part, state)),
    })
    return phones.map(({ look }) => numbers.map((part) => toColumn(look, part)))
  }

  /** Photographs a device's page and settings in all states. All phones show the same page while the device changes. */
  async takeDevice(phones: TypePhone[], deviceid: string, name: string): Promise<void> {
    for (const place of places) {
      await this.setState(phones[0]!, deviceid, 'on')
      const open = async (phone: TypePhone) => {
        const openPlace = ([id, where]: readonly [string, Place]) =>
          where === 'page' ? shotDriver.openThing(id) : shotDriver.openSettings(id)
        try {
          return (await phone.page.evaluate(openPlace, [deviceid, place] as const)).needsRestart
        } catch (error) {
          console.log(`  ${phone.look} ${name} ${place}: ${(error as Error).message.split('\n')[0]}`)
          return true
        }
      }
      const needRestart = await Promise.all(phones.map(open))
      for (const state of states) {
        if (state !== 'on') await this.setState(phones[0]!, deviceid, state)
        const shoot = async (phone: TypePhone) => {
          if (state !== 'on') await phone.page.evaluate(() => shotDriver.settle())
          await this.shoot(phone, name, place, state)
        }
        await Promise.all(phones.map(shoot))
      }
      await Promise.all(phones.map((phone, at) => needRestart[at] && phone.restart()))
    }
    await this.setState(phones[0]!, deviceid, 'on')
  }
  /** The pictures of a device's page or settings in all states, as a column of an overview. */
  toColumn(look: string, name: string, place: Place): Column {
    return { name, pictures: states.map((state) => this.pictures.get(`${look} ${name} ${place} ${state}`) ?? '') }
  }
}

/** Whether a device's name contains this lower-case word as a whole. */
const hasWord = (name: string, word: string): boolean => ` ${name} `.toLowerCase().includes(` ${word} `)

/**
 * Photographs card, page and settings of every type, on, off and offline. `words` name some of them, or "lists" alone.
 * `phoneSets` work side by side.
 */
export async function photographTypes(
  browser: Browser,
  world: World,
  folder: string,
  phoneSets: TypePhone[][],
  words: string[],
): Promise<void> {
  if (!words.length) rmSync(folder, { recursive: true, force: true })
  mkdirSync(folder, { recursive: true })
  await Promise.all(phoneSets.flat().map((phone) => phone.restart()))
  const isLists = words.join() === 'lists'
  const all = await phoneSets[0]![0]!.page.evaluate(() => shotDriver.listThings())
  const things = all
    .map((thing) => ({ ...thing, name: `${thing.uiid} ${thing.name}` }))
    .filter(({ name }) => !words.length || isLists || words.some((word) => hasWord(name, word)))
    .toSorted((a, b) => a.uiid - b.uiid)
  const unknown = isLists ? [] : words.filter((word) => !things.some(({ name }) => hasWord(name, word)))
  if (unknown.length) console.log(`No home has a device of the type ${unknown.join(', ')}`)
  const types = new TypePhotographer(world, folder)
  const sheet = { perSheet: 8, width: 200 }
  if (!words.length || isLists)
    for (const form of ['cards', 'rows'] as const) {
      const ids = things.map(({ deviceid }) => deviceid)
      for (const [at, columns] of (await types.takeList(phoneSets[0]!, ids, form)).entries())
        await writeSheets(browser, join(folder, '..', `types-${form}-${phoneSets[0]![at]!.look}`), columns, sheet)
    }
  if (isLists) return
  const waiting = things.slice()
  const work = async (phones: TypePhone[]) => {
    for (let next = waiting.shift(); next; next = waiting.shift())
      await types
        .takeDevice(phones, next.deviceid, next.name)
        .catch((error: Error) => console.log(`  ${next!.name}: ${error.message.split('\n')[0]}`))
  }
  await Promise.all(phoneSets.map(work))
  for (const { look } of phoneSets[0]!)
    for (const place of places) {
      const columns = things.map(({ name }) => types.toColumn(look, name, place))
      await writeSheets(browser, join(folder, '..', `types-${place}-${look}`), columns, sheet)
    }
}
