import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getMessageBook } from '../../simulator/cloud/messages'
import { getRecord } from '../../simulator/cloud/smartCentre'
import { getCameras } from '../../simulator/native/cameras/Camera'
import { panelCommands } from '../../simulator/panel/commands'
import { button, openDevice, openHome, see } from './atHome'
import { readStorage, settle, signIn, swipe, useSimulator } from './phone'

const simulator = useSimulator()
const { find } = simulator
const idOf = (name: string): string => find(name).itemData['deviceid']
const homeOf = (name = 'Maple Street') => simulator.world.homes.find((home) => home.name === name)!
const act = (command: string, fields: object = {}) => panelCommands[command]!(simulator.world, fields)
const setNetwork = (phone: Page, network: 'wifi' | 'none') =>
  act('network', { host: new URL(phone.url()).host, network })

const press = (phone: Page, name: string | RegExp) => button(phone, name).click()
const goBack = (phone: Page) => phone.getByRole('button', { name: 'Back', exact: true }).last().click()

async function openTab(home?: string): Promise<Page> {
  const phone = await openHome(simulator, home)
  await phone.getByRole('tab', { name: 'Smart' }).click()
  return phone
}
/** The home is a new one again. */
function forget(): void {
  const record = getRecord(homeOf())
  for (const key of Object.keys(record)) delete record[key]
}
/** From top to bottom, by the first word of what they are called. */
const names = ['At home', 'Cameras', 'Still on', 'Energy', 'Somebody’s home']
async function readCards(phone: Page): Promise<string[]> {
  const places = await Promise.all(
    names.map(async (name) => ({
      name,
      box: await button(phone, name)
        .boundingBox({ timeout: 300 })
        .catch(() => null),
    })),
  )
  return places
    .filter(({ box }) => box)
    .sort((a, b) => a.box!.y - b.box!.y)
    .map(({ name }) => name)
}
const expectCards = (phone: Page, cards: readonly string[]) => expect.poll(() => readCards(phone)).toEqual(cards)

test('shows the home at a glance, as the user has arranged it, also without a network', async () => {
  const phone = await openTab()
  await expectCards(phone, names)
  await press(phone, 'Arrange this page')
  await press(phone, 'Arrange')
  await press(phone, 'Hide Energy')
  const last = phone.getByRole('listitem').filter({ hasText: 'Somebody’s home' })
  await last.focus()
  for (const key of ['Space', 'ArrowUp', 'ArrowUp', 'ArrowUp', 'Space']) await phone.keyboard.press(key)
  await press(phone, 'Save')
  await see(phone, 'Done')
  await goBack(phone)
  const arranged = ['Somebody’s home', 'At home', 'Cameras', 'Still on']
  await expectCards(phone, arranged)
  await settle(phone)

  await phone.route('**/region/**', (route) => route.abort())
  await phone.reload()
  await phone.getByRole('tab', { name: 'Smart' }).click()
  await expectCards(phone, arranged)
  await phone.unroute('**/region/**')
  simulator.forgetProblems()
  await setNetwork(phone, 'none')
  await swipe(phone, [195, 300], [0, 300])
  await phone.getByText('No internet connection', { exact: true }).waitFor()
  await setNetwork(phone, 'wifi')
  simulator.forgetProblems()
  forget()
})

test('two phones arrange the page at the same time, and both are heard', async () => {
  const [one, other] = [await openTab(), await openTab()]
  await press(one, 'Arrange this page')
  await press(one, 'Arrange')
  await press(one, 'Hide Still on')
  await press(other, 'Arrange this page')
  await press(other, 'Arrange')
  await press(other, 'Hide Energy')
  await press(other, 'Save')
  await see(other, 'Done')
  await settle(other)
  await press(one, 'Save')
  await see(one, 'Done')
  await goBack(one)
  await expectCards(one, ['At home', 'Cameras', 'Somebody’s home'])
  forget()
})

test('a guest sees neither cameras nor energy, and changes no source', async () => {
  const phone = await openTab()
  await press(phone, /^Maple Street/)
  await phone.getByRole('menuitem', { name: 'Leo’s flat' }).click()
  await expectCards(phone, ['Still on', 'Somebody’s home'])
  await press(phone, 'Arrange this page')
  await see(phone, 'Still on')
  await expect.poll(() => phone.getByText('Energy', { exact: true }).count()).toBe(0)

  const leo = { email: 'us@orvane.test', password: 'password1' }
  simulator.world.accounts.find(({ email }) => email === leo.email)!.currentFamilyId = homeOf().id
  const guest = await simulator.openPhone()
  await signIn(guest, leo)
  await guest.getByRole('tab', { name: 'Smart' }).click()
  await expectCards(guest, ['At home', 'Still on', 'Somebody’s home'])
  await press(guest, 'At home')
  await press(guest, 'Where readings come from')
  await see(guest, 'Only the owner of the home can change this')
})

test('a guest who is asked to leave loses the page of that home, and is told', async () => {
  const home = homeOf()
  const { members } = home
  const leo = { email: 'us@orvane.test', password: 'password1' }
  simulator.world.accounts.find(({ email }) => email === leo.email)!.currentFamilyId = home.id
  const guest = await simulator.openPhone()
  await signIn(guest, leo)
  await guest.getByRole('tab', { name: 'Smart' }).click()
  await press(guest, 'Arrange this page')
  await press(guest, 'Arrange')
  await press(guest, 'Hide Still on')
  await settle(guest)
  home.members = []
  await press(guest, 'Save')
  await see(guest, 'Maple Street is no longer shared with you')
  await expectCards(guest, ['Still on', 'Energy', 'Somebody’s home'])
  home.members = members
  forget()
})

/** Of the first meters, n × 0.1 kWh times the day of the month each. */
function sumOfMonth(meters: number): number {
  const day = new Date(simulator.world.clock.now()).getDate()
  return Math.round((((meters * (meters + 1)) / 2) * day * (day + 1)) / 2) / 10
}

test('energy: what was chosen last is shown, on the card too, whichever answer comes last', async () => {
  const phone = await openTab()
  await press(phone, 'Energy')
  await see(phone, 'What uses the most?')
  await press(phone, 'OK')
  await see(phone, 'Compared')
  await settle(phone)
  await goBack(phone)
  await settle(phone)

  let slow = ''
  let letGo = () => undefined as void
  const isLate = new Promise<void>((done) => (letGo = done))
  await phone.route('**/device-consumption-query', async (route) => {
    const { id } = route.request().postDataJSON()
    slow ||= id
    const response = await route.fetch()
    if (id === slow) await isLate
    await route.fulfill({ response })
  })
  await press(phone, 'Energy')
  await press(phone, /^All meters/)
  await phone.getByRole('menuitem', { name: 'Kitchen' }).click()
  const kitchen = `This month ${sumOfMonth(2)} kWh`
  await phone.getByLabel(kitchen).last().waitFor()
  letGo()
  await settle(phone)
  await phone.getByLabel(kitchen).last().waitFor()
  await goBack(phone)
  await button(phone, new RegExp(`^Energy, .*${kitchen}`)).waitFor()
  await phone.unrouteAll({ behavior: 'ignoreErrors' })
  await expect.poll(() => getRecord(homeOf())['demPanel']?.groupId).toBeTruthy()
  forget()
})

test('energy: a ranked meter opens its own page, or says why not', async () => {
  const phone = await openTab()
  await press(phone, 'Energy')
  await press(phone, 'OK')
  await press(phone, /^4, Old freezer/)
  await see(phone, 'This device has been deleted')
  const row = phone.getByRole('button', { name: /^2, / })
  const name = (await row.getAttribute('aria-label'))!.split(', ')[1]!
  simulator.world.setOnline(find(name), false)
  await expect.poll(() => find(name).itemData['online']).toBe(false)
  await settle(phone)
  await row.click()
  await see(phone, 'This device is offline')
  simulator.world.setOnline(find(name), true)
  await phone.getByText('This device is offline').waitFor({ state: 'detached' })
  await row.click()
  await see(phone, 'Total energy')
})

test('energy: groups are made, warn, and go; there can’t be more than the cloud allows', async () => {
  const phone = await openTab()
  await press(phone, 'Energy')
  await press(phone, 'OK')
  await press(phone, 'Groups of meters')
  for (const name of ['Cellar', 'Attic']) {
    await press(phone, 'Add a group')
    await press(phone, 'Save')
    await see(phone, 'Give it a name first')
    await phone.getByRole('textbox', { name: 'Name' }).fill(name)
    await press(phone, 'Meters')
    await phone.getByRole('checkbox', { name: 'Fridge' }).click()
    await press(phone, 'Save')
    await press(phone, 'Meters, 1')
    await goBack(phone)
    await phone.getByRole('switch', { name: 'Warn me' }).click()
    await press(phone, 'Above, in a month')
    await phone.getByRole('textbox', { name: 'Above, in a month' }).fill('0.5')
    await press(phone, 'Save')
    await see(phone, '0.5 kWh')
    await press(phone, 'Save')
    await button(phone, name).waitFor()
  }
  await press(phone, 'Add a group')
  await see(phone, 'There can’t be more than 3 groups')
  await press(phone, 'Attic')
  await press(phone, 'Delete')
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect.poll(() => phone.getByText('Attic').count()).toBe(0)
  const { accounts } = simulator.world
  const alex = accounts.find(({ apikey }) => apikey === homeOf().owner)!
  await expect
    .poll(() =>
      getMessageBook(simulator.world)
        .of(alex)
        .map(({ text }) => text),
    )
    .toContain('Cellar has used more than 0.5 kWh')
})

test('how warm it is, in the unit of the device; what refuses to go off stays and is named', async () => {
  const phone = await openTab()
  simulator.world.report(find('Ceiling fan'), { currentTemperature: 20, currentHumidity: 50 })
  await button(phone, /^At home, 20 ℃, 50%/).waitFor()
  await press(phone, 'At home')
  await press(phone, 'Where readings come from')
  await phone.getByRole('radio', { name: /^Greenhouse, 52%/ }).click()
  await press(phone, 'Save')
  await see(phone, 'Done')
  await goBack(phone)
  await button(phone, /^At home, 20 ℃, 52%/).waitFor()
  await expect
    .poll(() => getRecord(homeOf())['sensor'])
    .toMatchObject({ humSource: idOf('Greenhouse'), tempSource: '' })

  await press(phone, 'Still on')
  await press(phone, 'Devices on this list')
  const kept = ['Kettle', 'Ceiling lights', 'Sofa light']
  for (const box of await phone.getByRole('checkbox').all()) {
    const name = (await box.getAttribute('aria-label')) ?? ''
    if (!kept.some((one) => name.startsWith(one))) await box.click()
  }
  await press(phone, 'Save')
  find('Sofa light').fault = 'refuse'
  await phone.getByRole('switch', { name: 'Kettle' }).click()
  await phone.getByRole('switch', { name: 'Kettle' }).waitFor({ state: 'detached' })
  await press(phone, 'Turn all off')
  await phone.getByRole('dialog').getByRole('button', { name: 'Turn all off' }).click()
  await see(phone, 'Sofa light didn’t follow')
  await phone.getByRole('switch', { name: 'Sofa light', checked: true }).waitFor()
  await expect.poll(() => phone.getByRole('switch').count()).toBe(1)
  find('Sofa light').fault = undefined
  forget()
})

test('somebody’s home: lamps go on and off on the chosen evenings, and their history says why', async () => {
  const phone = await openTab()
  await press(phone, 'Somebody’s home')
  await press(phone, 'OK')
  await press(phone, 'Add a rule')
  await phone.getByRole('textbox', { name: 'Name' }).fill('Evenings')
  await press(phone, 'Save')
  await see(phone, 'Choose a device first')
  await press(phone, 'Devices')
  await phone.getByRole('checkbox', { name: 'Desk lamp' }).click()
  await press(phone, 'Save')
  await see(phone, 'Desk lamp')
  await phone.getByRole('checkbox', { name: 'Tuesday' }).click()
  await phone.getByRole('checkbox', { name: 'Sunday' }).click()
  await press(phone, 'Save')
  await see(phone, '19:00–23:00 · Sun, Tue')
  const getRule = () => getRecord(homeOf())['presenceSimulation']?.randomSwitches[0]
  await expect.poll(getRule).toMatchObject({ name: 'Evenings', repeat: { type: 'dayOfWeek', days: [3, 1] } })

  await press(phone, /^Evenings/)
  for (const day of ['Tuesday', 'Sunday']) await phone.getByRole('checkbox', { name: day }).click()
  await press(phone, 'Save')
  await see(phone, '19:00–23:00 · Once')
  await settle(phone)
  const seen: string[] = []
  const stop = simulator.world.listen((event, { thing, params }) => {
    if (event === 'change' && thing === find('Desk lamp') && params.switch) seen.push(params.switch)
  })
  simulator.world.report(find('Desk lamp'), { switch: 'off' })
  seen.length = 0
  await act('step', { milliseconds: 24 * 3_600_000 })
  await expect.poll(() => [seen[0], seen.at(-1)]).toEqual(['on', 'off'])
  stop()
  await expect.poll(() => getRule().enable).toBe(false)
  await goBack(phone)
  await phone.getByRole('tab', { name: 'Home' }).click()
  await openDevice(phone, 'Living room', 'Desk lamp')
  await press(phone, 'Settings')
  await press(phone, 'History')
  await see(phone, /By simulated presence/)
  forget()
})

const picture = (phone: Page, name: string) => phone.getByRole('img', { name: `${name}, live`, exact: true })
const isWatched = (name: string) => getCameras(simulator.world).findByThing(find(name))!.isWatched
const front = 'Front door camera'
const garage = 'Garage camera'

test('cameras: up to four, in the user’s order; only the one in view plays, and only while somebody looks', async () => {
  const phone = await openTab()
  await press(phone, 'Cameras')
  await press(phone, 'OK')
  await press(phone, 'Choose cameras')
  for (const name of [front, 'Garden gate camera', garage, 'Cellar camera', 'Old phone'])
    await press(phone, `Show ${name}`)
  await see(phone, 'Up to four cameras can be shown')
  await press(phone, 'Hide Garden gate camera')
  await press(phone, 'Hide Cellar camera')
  await press(phone, 'Show Old phone')
  const grip = phone.getByRole('listitem').filter({ hasText: garage })
  await grip.focus()
  for (const key of ['Space', 'ArrowUp', 'Space']) await phone.keyboard.press(key)
  await press(phone, 'Save')
  await see(phone, 'Done')
  await expect.poll(() => getRecord(homeOf())['cameras']).toEqual([garage, front, 'Old phone'].map(idOf))
  await settle(phone)
  await goBack(phone)

  await picture(phone, garage).waitFor()
  await expect.poll(() => [isWatched(garage), isWatched(front)]).toEqual([true, false])
  const { x, y, width, height } = (await picture(phone, garage).boundingBox())!
  const turn = () => swipe(phone, [x + width - 30, y + height / 2], [-width + 60, 0])
  await turn()
  await picture(phone, front).waitFor()
  await expect.poll(() => [isWatched(garage), isWatched(front)]).toEqual([false, true])

  await act('cameraFaults', { id: idOf(front), isFrozen: true })
  await see(phone, /The picture takes too long/)
  await act('cameraFaults', { id: idOf(front), isFrozen: false })
  await press(phone, 'Try again')
  await expect.poll(() => isWatched(front)).toBe(true)
  await turn()
  await phone.getByLabel(/^Old phone.* live/).waitFor()
  await phone.getByRole('tab', { name: 'Home' }).click()
  await expect.poll(() => [isWatched(garage), isWatched(front)]).toEqual([false, false])
  forget()
})

test('cameras: one that is off can be replaced', async () => {
  getRecord(homeOf())['cameras'] = [idOf('Cellar camera')]
  const phone = await openTab()
  await see(phone, /^The camera is offline/)
  await press(phone, 'Cellar camera, Choose cameras')
  await press(phone, 'Choose cameras')
  await press(phone, 'Hide Cellar camera')
  await press(phone, `Show ${front}`)
  await press(phone, 'Save')
  await see(phone, 'Done')
  await goBack(phone)
  await picture(phone, front).waitFor()
  forget()
})

test('whoever signs in next finds nothing of the one before', async () => {
  const phone = await openTab()
  await expectCards(phone, names)
  await settle(phone)
  const ofAlex = homeOf().owner
  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  await press(phone, 'Settings')
  await press(phone, 'Sign out')
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('textbox', { name: 'Email' }).fill('ann@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await press(phone, 'Sign in')
  await phone.getByRole('tab', { name: 'Smart' }).click()
  await expectCards(phone, ['Still on', 'Energy', 'Somebody’s home'])
  await button(phone, /^Energy, No meter here yet/).waitFor()
  await settle(phone)
  const readOwn = async () => {
    const [keys, values] = JSON.parse(await readStorage(phone)) as [string[], string[]]
    const isOwn = (key: string) => key.startsWith('smart_center_cache') && !key.includes(ofAlex)
    return keys.flatMap((key, place) => (isOwn(key) ? values[place]! : [])).join()
  }
  await expect.poll(readOwn).toMatch(/^(?!.*Kitchen).*groupList/)
})
