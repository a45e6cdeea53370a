import type { FrameLocator, Locator, Page } from 'playwright-core'
import { openDesk as openKnownDesk } from './atHome'
import { called, type useSimulator } from './phone'
import { patience } from './traffic'

/** The simulator's panel with a phone beside it. */
export interface Desk {
  desk: Page
  /** The app. */
  phone: FrameLocator
  /** The phone's own home page, which lies over the app. */
  home: Locator
}
/** Returns functions that open the panel with a phone, and read the devices' params. */
export function deskOf(simulator: ReturnType<typeof useSimulator>) {
  /** Finds the phone and its home page, which the simulator's page shows. */
  const findParts = (desk: Page): Desk => ({
    desk,
    phone: desk.frameLocator('#phone'),
    home: desk.getByRole('region', { name: 'Home page' }),
  })
  return {
    openDesk: async () => findParts(await simulator.openDesk()),
    openSignedIn: async () => findParts((await openKnownDesk(simulator)).desk),
    params: (name: string) => simulator.find(name).itemData['params'],
  }
}
/** Leaves the app for the phone's own home page. */
export const goHome = ({ desk }: Desk): Promise<void> => desk.getByRole('button', { name: 'Home', exact: true }).click()

type Kind = 'One device, small' | 'One device' | 'Several devices' | 'Scene' | 'Readings'
/** Adds a widget of this kind to the phone's home page, which opens the app to set it up. */
export async function startPlacing(opened: Desk, kind: Kind): Promise<void> {
  const { home } = opened
  if (!(await home.isVisible())) await goHome(opened)
  await home.getByRole('button', { name: 'Add a widget' }).click()
  await home.getByRole('button', { name: kind, exact: true }).click()
}
/** Scrolls to a row, and waits until the list has rendered the rows beside it. Runs in the page. */
async function showRow(row: Element): Promise<void> {
  row.scrollIntoView({ block: 'nearest' })
  for (const _ of [1, 2]) await new Promise(requestAnimationFrame)
}
/** Scrolls a list until the target is there. `scrollTo` does this with the wheel, which doesn't work in a frame. */
export async function scrollToRow(rows: Locator, target: Locator): Promise<Locator> {
  const end = Date.now() + patience
  for (let i = 0; !(await target.count()) && Date.now() < end; i++)
    await (i % 60 < 30 ? rows.last() : rows.first()).evaluate(showRow) // down, and up again
  return target.first()
}
/** Chooses a device or scene for a widget. */
export async function chooseItem(opened: Desk, name: string, role: 'radio' | 'checkbox' = 'radio'): Promise<void> {
  const rows = opened.phone.getByRole(role)
  await (await scrollToRow(rows, opened.phone.getByRole(role, { name: called(name) }))).click()
}
/** Confirms the choice, with which the widget is placed. */
export const saveWidget = ({ phone }: Desk): Promise<void> =>
  phone.getByRole('button', { name: /^(Save|Confirm)$/ }).click()
/** Adds a widget for these devices or scenes, and returns it. `from` names the home that has them. */
export async function placeWidget(opened: Desk, kind: Kind, names: string[], from?: string): Promise<Locator> {
  const { home, phone } = opened
  const widgets = home.getByRole('article', { name: new RegExp(`^${kind} \\d`) })
  if (!(await home.isVisible())) await goHome(opened)
  const count = await widgets.count()
  await startPlacing(opened, kind)
  await phone.getByRole('heading', { name: /^Choose/ }).waitFor()
  if (from) {
    await phone.getByRole('button', { name: /, choose/i }).click()
    await phone.getByRole('menuitem', { name: from }).click()
  }
  for (const name of names) await chooseItem(opened, name, kind === 'Several devices' ? 'checkbox' : 'radio')
  await saveWidget(opened)
  await widgets.nth(count).waitFor()
  return widgets.nth(count)
}
/** Finds a button of a widget. */
export const findKey = (widget: Locator, name: string, pressed?: boolean): Locator =>
  widget.getByRole('button', { name, exact: true, pressed })
