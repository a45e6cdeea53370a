import type { FrameLocator, Locator, Page } from 'playwright-core'
import { panelCommands } from '../../simulator/panel/commands'
import type { Params } from '../../simulator/world/types'
import { called, scrollTo, settle, type useSimulator } from './phone'

/** Closes the guide that the home shows at first. */
export async function closeGuide(phone: Page): Promise<void> {
  for (const name of ['Next', 'Got it']) await press(phone, name)
}
type Simulator = ReturnType<typeof useSimulator>

/** Makes this the home that the app opens. */
function chooseHome({ world: { homes, accounts } }: Simulator, home: string): void {
  const { id, owner } = homes.find(({ name }) => name === home)!
  accounts.find(({ apikey }) => apikey === owner)!.currentFamilyId = id
}
/** Opens a phone in one of the demo account's homes, past the guide. */
export async function openHome(
  simulator: Simulator,
  home = 'Maple Street',
  options?: Parameters<Simulator['openHome']>[0],
): Promise<Page> {
  chooseHome(simulator, home)
  return simulator.openKnownHome(closeGuide, options)
}
/** Takes these steps on a phone in another time zone. The app starts anew there. */
export async function inTimeZone(phone: Page, timezoneId: string, steps: () => Promise<void>): Promise<void> {
  const session = await phone.context().newCDPSession(phone)
  await session.send('Emulation.setTimezoneOverride', { timezoneId })
  await phone.reload()
  await steps()
  await session.detach() // the phone is back in its own time zone
}
/** Opens the phone beside the simulator's panel. */
export async function openDesk(
  simulator: Simulator,
  options?: Parameters<Simulator['openKnownDesk']>[1],
): Promise<{ desk: Page; phone: FrameLocator }> {
  chooseHome(simulator, 'Maple Street')
  const desk = await simulator.openKnownDesk(closeGuide, options)
  const phone = desk.frameLocator('#phone')
  await phone.getByText('Desk lamp').waitFor()
  return { desk, phone }
}

/** Finds a device's card on the home tab. */
export const findCard = (phone: Page, name: string): Locator =>
  phone.getByRole('button', { name: `${name}, details`, exact: true })
/** Opens a device's page from the list of its room. */
export async function openDevice(phone: Page, room: string, name: string): Promise<void> {
  await phone.getByRole('tab', { name: room, exact: true }).click()
  await (await scrollTo(phone, findCard(phone, name))).click()
}
/** Opens a device's page by the picture on its card, as there may be buttons in the middle. */
export async function openByPicture(phone: Page, room: string, name: string): Promise<void> {
  await phone.getByRole('tab', { name: room, exact: true }).click()
  await (await scrollTo(phone, findCard(phone, name))).click({ position: { x: 60, y: 30 } })
  await phone.getByRole('heading', { name, exact: true }).waitFor()
}

/** Searches the home's list for a name. */
export async function search(phone: Page, name: string): Promise<void> {
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: 'Search' }).click()
  await phone.getByRole('textbox').fill(name)
}
/** Opens a device of the home in front, whatever its room. */
export async function findDevice(phone: Page, name: string): Promise<void> {
  await search(phone, name)
  await findCard(phone, name).click()
  await phone.getByRole('heading', { name, exact: true }).waitFor()
}
/** Opens the settings of a device. */
export async function openSettings(phone: Page, room: string, name: string): Promise<void> {
  await openDevice(phone, room, name)
  await press(phone, 'Settings')
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
}

/** Finds things of the simulated world by name, and runs the panel's commands. */
export function worldOf(simulator: Simulator) {
  const { find } = simulator
  return {
    /** The id of a device. */
    idOf: (name: string): string => find(name).itemData['deviceid'],
    /** The params of a device. */
    read: (name: string): Params => find(name).itemData['params'],
    /** Runs a command of the simulator's panel. */
    act: (command: string, fields: object = {}) => panelCommands[command]!(simulator.world, fields),
  }
}

/** Finds the frontmost button with this name. */
export const button = (phone: Page | FrameLocator, name: string | RegExp): Locator =>
  phone.getByRole('button', { name: called(name) }).last()
/** Presses the frontmost button with this name. */
export const press = (phone: Page | FrameLocator, name: string | RegExp): Promise<void> => button(phone, name).click()
/** Chooses a radio button. */
export const pick = (phone: Page, name: string): Promise<void> =>
  phone
    .getByRole('radio', { name: called(name) })
    .last()
    .click()
/** Waits until this text is on the screen. */
export const see = (phone: Page, words: string | RegExp): Promise<void> => phone.getByText(words).last().waitFor()
/** Waits for this short message. */
export const seeToast = (phone: Page, text: string): Promise<void> => phone.getByRole('alert').getByText(text).waitFor()
/** Saves the page or sheet in front. */
export const save = (phone: Page): Promise<void> =>
  phone.getByRole('button', { name: 'Save', exact: true }).last().click()
/** Presses "Back" on the page in front. */
export async function goBack(phone: Page): Promise<void> {
  await settle(phone)
  await phone.getByRole('button', { name: 'Back', exact: true }).last().click()
  await settle(phone)
}

/** Drags a row or tile to the place of another one, after a long press. */
export async function carry(phone: Page, from: Locator, to: Locator): Promise<void> {
  await settle(phone)
  const [start, end] = [(await from.boundingBox())!, (await to.boundingBox())!]
  await phone.mouse.move(start.x + start.width / 2, start.y + start.height / 2)
  await phone.mouse.down()
  await phone.locator('[role="listitem"][style*="z-index: 1"]').waitFor()
  await phone.mouse.move(end.x + end.width / 2, end.y + end.height / 2, { steps: 8 })
  await phone.mouse.up()
}

/** Begins a new scene with an action of a device, and opens the list of its actions. */
export async function beginScene(phone: Page, room: string, device: string): Promise<void> {
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await press(phone, 'New scene')
  await press(phone, 'Add an action')
  await press(phone, 'Control a device')
  await phone.getByRole('tab', { name: room }).last().click()
  await press(phone, device)
}
/** Begins a new automation with a condition of a device, and opens the list of its conditions. */
export async function beginAutomation(phone: Page, room: string, device: string): Promise<void> {
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await press(phone, 'New scene')
  await press(phone, 'Add a condition')
  await press(phone, 'A device changes')
  await phone.getByRole('tab', { name: room }).last().click()
  await press(phone, device)
}
