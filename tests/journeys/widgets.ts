import type { FrameLocator, Locator, Page } from 'playwright-core'
import { openDesk as openKnownDesk } from './atHome'
import { called, type useSimulator } from './phone'
import { patience } from './traffic'

export interface Desk {
  desk: Page
  /** The app, and what stands before it: the phone's own page. */
  phone: FrameLocator
  home: Locator
}
/** The phone on its desk, with its own home page. */
export function deskOf(simulator: ReturnType<typeof useSimulator>) {
  const describe = (desk: Page): Desk => ({
    desk,
    phone: desk.frameLocator('#phone'),
    home: desk.getByRole('region', { name: 'Home page' }),
  })
  return {
    openDesk: async () => describe(await simulator.openDesk()),
    openSignedIn: async () => describe((await openKnownDesk(simulator)).desk),
    params: (name: string) => simulator.find(name).itemData['params'],
  }
}
export const goHome = ({ desk }: Desk): Promise<void> => desk.getByRole('button', { name: 'Home', exact: true }).click()

type Kind = 'One device, small' | 'One device' | 'Several devices' | 'Scene' | 'Readings'
export async function begin(opened: Desk, kind: Kind): Promise<void> {
  const { home } = opened
  if (!(await home.isVisible())) await goHome(opened)
  await home.getByRole('button', { name: 'Add a widget' }).click()
  await home.getByRole('button', { name: kind, exact: true }).click()
}
/** In the page, until it has drawn what comes with it. The row itself may be gone by then. */
async function showRow(row: Element): Promise<void> {
  row.scrollIntoView({ block: 'nearest' })
  for (const _ of [1, 2]) await new Promise(requestAnimationFrame)
}
/** As `scrollTo`, for the phone on its desk: it is a frame, in which the wheel finds no place of its own. */
export async function reach(rows: Locator, target: Locator): Promise<Locator> {
  const end = Date.now() + patience
  for (let i = 0; !(await target.count()) && Date.now() < end; i++)
    await (i % 60 < 30 ? rows.last() : rows.first()).evaluate(showRow) // down, and up again
  return target.first()
}
export async function choose(opened: Desk, name: string, role: 'radio' | 'checkbox' = 'radio'): Promise<void> {
  const rows = opened.phone.getByRole(role)
  await (await reach(rows, opened.phone.getByRole(role, { name: called(name) }))).click()
}
export const save = ({ phone }: Desk): Promise<void> => phone.getByRole('button', { name: /^(Save|Confirm)$/ }).click()
/** The newest of its kind, once it is there. */
export async function place(opened: Desk, kind: Kind, names: string[], from?: string): Promise<Locator> {
  const { home, phone } = opened
  const widgets = home.getByRole('article', { name: new RegExp(`^${kind} \\d`) })
  if (!(await home.isVisible())) await goHome(opened)
  const count = await widgets.count()
  await begin(opened, kind)
  await phone.getByRole('heading', { name: /^Choose/ }).waitFor()
  if (from) {
    await phone.getByRole('button', { name: /, choose/i }).click()
    await phone.getByRole('menuitem', { name: from }).click()
  }
  for (const name of names) await choose(opened, name, kind === 'Several devices' ? 'checkbox' : 'radio')
  await save(opened)
  await widgets.nth(count).waitFor()
  return widgets.nth(count)
}
export const key = (widget: Locator, name: string, pressed?: boolean): Locator =>
  widget.getByRole('button', { name, exact: true, pressed })
