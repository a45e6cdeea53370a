import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { hear } from '../../simulator/native/peers/receiver'
import { panelCommands } from '../../simulator/panel/commands'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { StorageKeys } from '../../src/core/storage/StorageKeys'
import { openHome, see } from './atHome'
import { scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator()
const { find } = simulator
const paramsOf = (name: string) => find(name).itemData['params']
const tagsOf = (name: string) => find(name).itemData['tags']
const act = (command: string, fields: object) => panelCommands[command]!(simulator.world, fields)
const refuse = (name: string, fault?: string) => act('fault', { id: find(name).itemData['deviceid'], fault })
const setNetwork = (phone: Page, network: 'wifi' | 'none') =>
  act('network', { host: new URL(phone.url()).host, network })

const workshop = 'Doors and curtains'
/** Keys stand in the middle of the rows. */
async function open(phone: Page, name: string, room = workshop): Promise<void> {
  await phone.getByRole('tab', { name: room, exact: true }).click()
  const tile = await scrollTo(phone, phone.getByRole('button', { name: `${name}, details`, exact: true }))
  await tile.click({ position: { x: 60, y: 30 } })
  await phone.getByRole('heading', { name, exact: true }).waitFor()
}
async function openAt(name: string, home = 'Workbench', room?: string): Promise<Page> {
  const phone = await openHome(simulator, home)
  await open(phone, name, room)
  return phone
}
const press = (phone: Page, name: string | RegExp) => phone.getByRole('button', { name, exact: true }).last().click()
/** What lies below is still there. */
const sliderOf = (phone: Page, name: string) => phone.getByRole('slider', { name: new RegExp(`^${name}`) })
const read = (phone: Page, name: string) => sliderOf(phone, name).getAttribute('aria-valuenow')

/** Longer than any motor takes from one end to the other. */
const way = 15_000

/** What a device is asked for, from now on. */
function listen(name: string): object[] {
  const heard: object[] = []
  const { world } = simulator
  world.listen((event, { thing, params, userAgent }) => {
    if (event === 'change' && userAgent === 'app' && thing === find(name)) heard.push(params)
  })
  return heard
}

test('a garage door shows where it is, also when the home is loaded again, and a refused place is taken back', async () => {
  const phone = await openAt('Garage door', 'Maple Street', 'Hall')
  await see(phone, '40% open')
  const other = await openAt('Garage door', 'Maple Street', 'Hall')
  await press(phone, 'Garage door, Open')
  await see(phone, 'Opening…')
  await see(other, 'Opening…') // its reports say so
  await see(phone, /^(4|5)\d% open$/) // not at its end before it has moved
  simulator.world.clock.step(way)
  act('push', { message: { action: 'reportSubDevice', params: { state: 1 } } })
  await see(phone, 'Fully open')
  await expect.poll(() => read(phone, 'Garage door')).toBe('100')
  await expect.poll(() => phone.getByText('Opening…').count()).toBe(0)

  await settle(phone)
  refuse('Garage door', 'refuse')
  const slider = sliderOf(phone, 'Garage door')
  const { x, y, width, height } = (await slider.boundingBox())!
  await phone.mouse.move(x + width - 14, y + height / 2)
  await phone.mouse.down()
  await phone.mouse.move(x + width * 0.4, y + height / 2, { steps: 6 })
  await expect.poll(async () => Number(await read(phone, 'Garage door'))).toBeLessThan(50)
  await phone.mouse.up()
  await see(phone, 'Garage door couldn’t do that')
  await expect.poll(() => read(phone, 'Garage door')).toBe('100')
  refuse('Garage door')
  await press(phone, 'Back')
  await see(phone, 'Fully open')
})

test('a locked door only takes "stop", also when it was unlocked without a network', async () => {
  const phone = await openAt('Shop door')
  await press(phone, 'Lock')
  await see(phone, 'The keys are locked. Press “Stop” to unlock them.')
  await press(phone, 'OK')
  await expect
    .poll(() => [find('Shop door').own?.['heard'], tagsOf('Shop door').isLock?.value])
    .toEqual(['fourth key', true])
  await expect
    .poll(() => phone.getByRole('button', { name: 'Open', exact: true }).getAttribute('aria-disabled'))
    .toBe('true')
  await press(phone, 'Stop')
  await expect.poll(() => tagsOf('Shop door').isLock.value).toBe(false)
  await press(phone, 'Open')
  await expect.poll(() => find('Shop door').own?.['heard']).toBe('opens')
  await settle(phone)
  await press(phone, 'Back')

  await open(phone, 'Store door')
  await settle(phone)
  setNetwork(phone, 'none')
  await press(phone, 'Stop')
  await phone.getByRole('button', { name: 'Lock', pressed: false }).waitFor()
  await expect.poll(() => find('Store door').own?.['heard']).toBe('stops')
  await expect.poll(() => tagsOf('Store door').isLock.value).toBe(true)
  setNetwork(phone, 'wifi')
  await phone.reload()
  await open(phone, 'Store door')
  await phone.getByRole('button', { name: 'Lock', pressed: false }).waitFor()
  await expect.poll(() => tagsOf('Store door').isLock.value).toBe(false)
  simulator.forgetProblems() // of the cut connection
})

test('the timer that closes a blind still does so after its time was changed', async () => {
  const phone = await openAt('Blind', 'Maple Street', 'Conservatory room')
  await press(phone, /^Schedule/)
  await phone.getByRole('button', { name: /0%/ }).first().click()
  await see(phone, 'Fully closed')
  await phone.getByRole('checkbox', { name: 'Sun' }).click()
  await press(phone, 'Save')
  await phone.getByRole('button', { name: /0%.*Sun/ }).waitFor()
  await expect
    .poll(() => paramsOf('Blind').timers)
    .toMatchObject([{ at: expect.stringContaining('0'), do: { location: 0 } }])
})

test('a new curtain learns its ends, and goes back to a place that somebody likes', async () => {
  const phone = await openAt('New curtain')
  const heard = listen('New curtain')
  await press(phone, 'Start now')
  refuse('New curtain', 'refuse')
  await press(phone, 'Next')
  await phone.getByRole('button', { name: 'Try again' }).waitFor()
  refuse('New curtain')
  await press(phone, 'Try again')
  await phone.getByLabel('Step 3 of 5').waitFor()
  // another phone leaves it to the first one, which comes back to it
  const other = await openAt('New curtain')
  await other.getByRole('button', { name: 'New curtain, Open' }).waitFor()
  await settle(other)
  await expect.poll(() => other.getByLabel(/^Step/).count()).toBe(0)
  await phone.reload()
  await open(phone, 'New curtain')
  for (const name of ['Start now', 'Next', 'Pause', 'Done']) await press(phone, name)
  await see(phone, 'The end positions are set.')
  await expect.poll(() => phone.getByText('The end positions are set.').count()).toBe(0)
  await expect
    .poll(() => heard)
    .toEqual([{ calibration: 1 }, { calibration: 1 }, { switch: 'pause' }, { switch: 'pause' }, { calibration: 2 }])
  await expect.poll(() => tagsOf('New curtain').finishQuickSetting).toBe(true)
  await phone.getByRole('button', { name: /^Position 1/, disabled: false }).waitFor() // it has told that it knows them
  await settle(phone)
  await press(phone, 'Back')

  await open(phone, 'Left curtain')
  await see(phone, '20% closed')
  const preset = phone.getByRole('button', { name: /^Position 2/ })
  await preset.click({ delay: 800 })
  await see(phone, 'Saved: 20%')
  await expect.poll(() => tagsOf('Left curtain').percentPreferences).toEqual({ 2: 20 })
  await press(phone, 'Left curtain, Close')
  await see(phone, 'Closing…')
  await see(phone, /^[34]\d% closed$/)
  await preset.click()
  await see(phone, 'Opening…')
  simulator.world.clock.step(way)
  await see(phone, '20% closed')
  await expect.poll(() => paramsOf('Left curtain').setclose).toBe(20)

  await settle(phone)
  await phone.route(`**${V2ApiPaths.DEVICE_BATCH_TAGS}`, (route) => route.fulfill({ json: { error: 9999 } }))
  await phone.getByRole('button', { name: /^Position 1/ }).click({ delay: 800 })
  await see(phone, /^That didn.t work/)
  await phone.getByRole('button', { name: 'Position 1, Hold to save' }).waitFor()
})

test('a curtain that doesn’t know its ends is drawn as it probably moves', async () => {
  const phone = await openAt('Unset curtain')
  await see(phone, '53% closed')
  await press(phone, 'Unset curtain, Open')
  for (const place of [48, 43]) await see(phone, `${place}% closed`)
  await see(phone, 'Fully open')
  await phone.getByRole('button', { name: 'Schedule' }).click({ force: true }) // it rests, and says why
  await phone.getByText('Set the end positions first').last().waitFor()
})

test('a blind warns of its battery once, and its ends are set only while it stands', async () => {
  const phone = await openAt('Kitchen blind')
  await see(phone, 'The battery of Kitchen blind is low. Please charge it soon.')
  await press(phone, 'OK')
  act('report', { id: find('Kitchen blind').itemData['deviceid'], params: { battery: 18 } })
  await phone.getByLabel('Battery 18%').waitFor()
  await expect.poll(() => phone.getByText(/^The battery of/).count()).toBe(0)
  await settle(phone)
  await press(phone, 'Back')

  await open(phone, 'New blind')
  await phone.getByLabel('Step 1 of 5').waitFor()
  await press(phone, 'Start now')
  await press(phone, 'Next') // the mode
  await phone.getByRole('heading', { name: 'Direction' }).waitFor()
  await press(phone, 'Next')
  refuse('New blind', 'refuse')
  await press(phone, 'Next')
  await phone.getByRole('button', { name: 'Try again' }).waitFor()
  await expect.poll(() => paramsOf('New blind')).toMatchObject({ runningMode: 2, limitState: 0 })
  refuse('New blind')
  await press(phone, 'Try again')
  await press(phone, 'Done')
  await expect.poll(() => paramsOf('New blind').limitState).toBe(3)
  await expect.poll(() => phone.getByLabel(/^Step/).count()).toBe(0)
  await expect.poll(() => sliderOf(phone, 'New blind').getAttribute('aria-disabled')).not.toBe('true')
})

test('a receiver hears one call for a tap, and none for a second one at once', async () => {
  const phone = await openAt('Fairy lights', 'Maple Street', 'Conservatory room')
  const key = phone.getByRole('button', { name: 'Fairy lights', exact: true })
  await settle(phone)
  const before = hear(simulator.world).length
  await key.evaluate((element: HTMLElement) => {
    element.click()
    element.click()
  })
  await expect.poll(() => hear(simulator.world).length).toBe(before + 1)
  await phone.waitForTimeout(200)
  await key.click()
  await expect.poll(() => hear(simulator.world).length).toBe(before + 2)
})

/** As the phone keeps it once it has been added. */
const addReceiver = (phone: Page) =>
  phone.evaluate(
    ([key, record]) =>
      new Promise<void>((done) => {
        const opening = indexedDB.open('orvane')
        opening.onsuccess = () => {
          const change = opening.result.transaction('entries', 'readwrite')
          change.objectStore('entries').put(record, key)
          change.oncomplete = () => done(opening.result.close())
        }
      }),
    [
      StorageKeys.REMOTE_2_4G_LIST,
      JSON.stringify([{ id: 'pond', name: 'Fountain', uiid: 6667, address: [1, 2, 3, 4], group: 0, version: 0 }]),
    ],
  )

test('a receiver that this phone alone knows gets its names there, and can be forgotten', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await settle(phone)
  await addReceiver(phone)
  await phone.reload()
  await open(phone, 'Fountain', 'All')
  await phone.getByRole('button', { name: 'Channel 2' }).click()
  await expect.poll(() => hear(simulator.world)[0]).toMatchObject({ address: '01020304', params: [2, 1, 0, 0, 0, 0] })
  await press(phone, 'Settings')
  await phone
    .getByRole('button', { name: /^Channel 2/ })
    .last()
    .click()
  await phone.getByRole('textbox', { name: 'Channel 2' }).last().fill('Lights')
  await press(phone, 'Save')
  await phone.getByRole('button', { name: 'Channel 2, Lights' }).waitFor()
  await phone.reload()
  await open(phone, 'Fountain', 'All')
  await phone.getByRole('button', { name: 'Lights' }).waitFor()
  await press(phone, 'Settings')
  await press(phone, 'Delete')
  await see(phone, 'Delete Fountain?')
  await press(phone, 'Delete')
  await expect.poll(() => phone.getByRole('button', { name: /^Fountain/ }).count()).toBe(0)
})

test('a pet door opens by itself at the hours that were chosen', async () => {
  const phone = await openAt('Cat flap')
  await press(phone, 'Cat flap, Open')
  await expect.poll(() => paramsOf('Cat flap').doorState).toBe(1)
  await press(phone, 'Automatic')
  await phone.getByRole('switch', { name: 'By the clock' }).click()
  await press(phone, 'Opens at, more')
  await press(phone, 'Save')
  await expect.poll(() => paramsOf('Cat flap').ctrlSet).toMatchObject({ time: { enable: 1, open: 8, close: 21 } })
  await press(phone, 'Automatic')
  await phone.getByRole('button', { name: 'Opens at, 08:00' }).waitFor()
  await press(phone, 'Opens at, more')
  // somebody else changes the other hour meanwhile
  const ctrlSet = { time: { enable: 1, open: 8, close: 20 } }
  act('report', { id: find('Cat flap').itemData['deviceid'], params: { ctrlSet } })
  await phone.getByRole('button', { name: 'Closes at, 20:00' }).waitFor()
  await press(phone, 'Save')
  await expect.poll(() => paramsOf('Cat flap').ctrlSet).toMatchObject({ time: { open: 9, close: 20 } })
})

test('a group keeps its places with its main device, also while that is offline', async () => {
  const phone = await openAt('Both curtains')
  const setOnline = (online: boolean) => act('online', { id: find('Left curtain').itemData['deviceid'], online })
  setOnline(false)
  act('report', { id: find('Right curtain').itemData['deviceid'], params: { setclose: 65 } })
  await see(phone, '65% closed')
  await phone.getByRole('button', { name: /^Position 3/ }).click({ delay: 800 })
  await see(phone, 'Saved: 65%')
  await expect.poll(() => tagsOf('Left curtain').percentPreferences[3]).toBe(65)
  setOnline(true)
})

test('a window is tilted, and a press shows until the answer is there', async () => {
  const phone = await openAt('Roof window')
  await press(phone, 'Tilt inwards')
  await expect.poll(() => paramsOf('Roof window').dtype).toBe(6)
  const id = find('Roof window').itemData['deviceid']
  act('delay', { id, delay: 4000 })
  await press(phone, 'Roof window, Open')
  await phone.getByRole('button', { name: 'Roof window, Open', pressed: true }).waitFor({ timeout: 3500 })
  act('delay', { id, delay: 0 })
  await expect.poll(() => paramsOf('Roof window').dtype).toBe(1)
  act('report', { id, params: { child: 1 } })
  await see(phone, 'Child lock is on')
  await settle(phone)
  await press(phone, 'Back')
  // also in the list
  await expect
    .poll(() => phone.getByRole('button', { name: 'Roof window, Close' }).getAttribute('aria-disabled'))
    .toBe('true')
})

test('an automation that starts when a blind opens still does so after it was edited', async () => {
  const phone = await openHome(simulator, 'Workbench')
  const next = async (name: string | RegExp) => {
    await settle(phone) // pages that follow each other have buttons of the same name
    const target = phone.getByRole('button', { name, exact: true })
    await scrollTo(phone, target)
    await target.last().click()
  }
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await press(phone, 'New scene')
  await next('Add a condition')
  await next(/^A device changes/)
  await next(/^Kitchen blind/)
  await phone.getByRole('radio', { name: 'Action, Open', checked: true }).waitFor()
  await next('Save')
  await next('Add an action')
  await next(/^Control a device/)
  await next(/^Roof window/)
  await next('Save')
  await next('Save')
  await phone.getByLabel('Scene name').fill('Air')
  await next('Save')
  await next(/^Air,/)
  await next(/^Kitchen blind opens/)
  await phone.getByRole('radio', { name: 'Action, Open', checked: true }).waitFor()
  await phone.getByRole('radio', { name: 'Action, Close' }).click()
  await phone.getByRole('radio', { name: 'Action, Open' }).click()
  await next('Save')
  await next('Save')
  await phone.getByRole('switch', { name: 'Air' }).waitFor()
  const readScene = () => JSON.stringify(getSceneBook(simulator.world).scenes.find(({ name }) => name === 'Air'))
  await expect.poll(readScene).toContain("update.params.curtainAction=='open'||update.params.curPercent==0")
})
