import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import type { World } from '../../simulator/world/World'
import { openHome, worldOf } from './atHome'
import { called, settle, type useSimulator } from './phone'

/** Resets the new devices, and leaves only those with one of these texts in their names. */
function unpack(world: World, ...names: string[]): void {
  const air = getAir(world)
  air.reset()
  const isWanted = (name: string) => names.some((one) => name.includes(one))
  air.devices = air.devices.filter(({ name, did = '' }) => isWanted(name) || isWanted(did))
}
/** Ends all faults and permissions that a test has set. */
export function mendAir(world: World): void {
  const air = getAir(world)
  air.faults.clear()
  air.answers.clear()
}

/** Chooses the element on the page in front, as the pages below it may have the same buttons and fields. */
export const inFront = (found: Locator) => found.filter({ visible: true }).last()
/** Presses a button of the page in front. */
export const pressInFront = (page: Page, name: string | RegExp) =>
  inFront(page.getByRole('button', { name: called(name) })).click()
/** Waits until the app shows this text. */
export const see = (page: Page, text: string | RegExp) => page.getByText(text).last().waitFor({ timeout: 60_000 })

/** Passes the introduction that is shown only before the first device is added. */
export async function passSteps(page: Page): Promise<void> {
  const steps = page.getByText('Your new device, in three steps')
  await steps
    .or(page.getByRole('button', { name: 'Other ways' }))
    .last()
    .waitFor()
  if (await steps.count()) await pressInFront(page, 'Next')
}
/** Passes the guide of a scanned device. It is a page in a frame, which takes no press while it slides in. */
export async function passGuide(page: Page): Promise<void> {
  const ready = page.frameLocator('iframe').last().getByRole('button', { name: 'My device is ready' })
  await ready.waitFor()
  await settle(page)
  await ready.click()
}
/** Goes from the first form to the one for devices with a network of their own. */
export async function openHotspotForm(page: Page): Promise<void> {
  await pressInFront(page, 'The device’s own network')
  await see(page, 'Turn on the device’s own network')
  await pressInFront(page, 'Next')
  await page.getByText('Turn on the device’s own network').filter({ visible: true }).waitFor({ state: 'detached' })
}
/** Chooses one of the ways to add a device in the home's menu. */
export async function choose(page: Page, way: 'Add device' | 'Scan a code'): Promise<void> {
  await pressInFront(page, 'Add device')
  await page.getByText(way, { exact: true }).last().click()
}
/** Enters the home's Wi-Fi password, which a new device needs, and goes on. */
export async function enterPassword(page: Page, password = 'sunflower'): Promise<void> {
  await inFront(page.getByLabel('Wi-Fi password')).fill(password)
  await pressInFront(page, 'Next')
}
/** Finds a field of the page in front. */
export const field = (page: Page, name: string): Locator => inFront(page.getByLabel(name, { exact: true }))
/** Enters the password of a Wi-Fi network that the device has found itself. */
export async function joinWith(page: Page, password: string): Promise<void> {
  await field(page, 'Wi-Fi password').fill(password)
  await pressInFront(page, 'Save')
}
/** Corrects a refused password. The form must show what was typed, with the cursor in its field. */
export async function mendPassword(page: Page, typed: string): Promise<void> {
  const input = inFront(page.getByLabel('Wi-Fi password'))
  await expect.poll(() => input.evaluate((node: HTMLInputElement) => node === document.activeElement)).toBe(true)
  expect(await input.evaluate(({ type, value }: HTMLInputElement) => [type, value])).toEqual(['text', typed])
  await enterPassword(page)
}

/** Opens the list of all ways to add a device. */
export async function openOtherWays(page: Page): Promise<void> {
  await choose(page, 'Add device')
  await passSteps(page)
  await pressInFront(page, 'Other ways')
}
/** Opens the list of all kinds of devices that can be added. */
export async function openAllDevices(page: Page): Promise<void> {
  await openOtherWays(page)
  await pressInFront(page, 'All devices')
  await see(page, 'Doorbells')
}
/** Ends the adding of a device, and returns to the home. */
export async function finish(page: Page): Promise<void> {
  await see(page, 'Your device is ready')
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
}
/** Opens the scanner; the phone may use its camera. */
export async function scan(page: Page): Promise<void> {
  await page.context().grantPermissions(['camera'])
  await choose(page, 'Scan a code')
  await see(page, 'Enter the code instead')
}

/** An old Android phone (version 28 of its interface) or an iPhone. */
export type System = 28 | 'ios'
/** Opens the app on a new Android phone, an old one, or an iPhone. */
export async function openOn(
  simulator: ReturnType<typeof useSimulator>,
  system?: System,
  home?: string,
): Promise<Page> {
  getAir(simulator.world).answers.set('location', 'granted')
  return openHome(simulator, home, system === 'ios' ? { os: system } : { system })
}

/** Returns functions that prepare the simulated world for adding devices. */
export function airOf(simulator: ReturnType<typeof useSimulator>) {
  const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)
  /** The address by which the simulated home knows the phone. */
  const getHost = () => new URL(simulator.url).host
  return {
    find,
    getHost,
    /** Runs a command of the panel beside the phone. */
    run: worldOf(simulator).act,
    /** Leaves only these new devices, found by a part of their names, and resets them. */
    unpack: (...names: string[]) => unpack(simulator.world, ...names),
    isAtHome: (name: string) => Boolean(find(name)?.itemData['online']),
    setBluetooth: (what: 'bluetooth' | 'bluetoothOn', answer: string) =>
      void getAir(simulator.world).answers.set(what, answer),
    /** Lets the phone's camera see a code. */
    showCode: (text: string) =>
      simulator.world.tell('native', { event: 'codeBeforeCamera', payload: { text }, host: getHost() }),
  }
}
