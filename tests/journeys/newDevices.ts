import type { Page } from 'playwright-core'
import { getAir } from '../../simulator/native/wifi/Air'
import type { World } from '../../simulator/world/World'

/** The devices that are unpacked, by a part of their names. */
export function unpack(world: World, ...names: string[]): void {
  const air = getAir(world)
  air.reset()
  const isWanted = (name: string) => names.some((one) => name.includes(one))
  air.devices = air.devices.filter(({ name, did = '' }) => isWanted(name) || isWanted(did))
}
export function mendAir(world: World): void {
  const air = getAir(world)
  air.faults.clear()
  air.answers.clear()
}

export const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click()
export const see = (page: Page, text: string | RegExp) => page.getByText(text).last().waitFor({ timeout: 60_000 })

/** What the home shows when it is seen first. */
export async function closeGuide(page: Page): Promise<void> {
  const next = page.getByRole('button', { name: /^(Next|Got it|Done)$/ })
  await next.first().waitFor()
  while (await next.count()) {
    await next.first().click()
    await page.waitForTimeout(400)
  }
}
/** From the home's menu. */
export async function choose(page: Page, way: 'Add device' | 'Scan a code'): Promise<void> {
  await press(page, 'Add device')
  await page.getByText(way, { exact: true }).last().click()
}
export async function enterPassword(page: Page, password = 'sunflower'): Promise<void> {
  await page.getByLabel('Wi-Fi password').last().fill(password)
  await press(page, 'Next')
}
