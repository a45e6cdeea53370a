import type { FrameLocator, Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { called, passIntroduction, readStorage, signIn, useSimulator } from './phone'

const simulator = useSimulator()
const thing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const params = (name: string) => thing(name).itemData['params']

interface Desk {
  desk: Page
  /** The app, and what stands before it: the phone's own page. */
  phone: FrameLocator
  home: Locator
}
async function openDesk(): Promise<Desk> {
  const desk = await simulator.openDesk()
  return { desk, phone: desk.frameLocator('#phone'), home: desk.getByRole('region', { name: 'Home page' }) }
}
async function openSignedIn(): Promise<Desk> {
  const opened = await openDesk()
  await signIn(opened.phone)
  await opened.phone.getByText('Desk lamp').waitFor()
  return opened
}
const goHome = ({ desk }: Desk) => desk.getByRole('button', { name: 'Home', exact: true }).click()

type Kind = 'One device, small' | 'One device' | 'Several devices' | 'Scene' | 'Readings'
async function begin(opened: Desk, kind: Kind): Promise<void> {
  const { home } = opened
  if (!(await home.isVisible())) await goHome(opened)
  await home.getByRole('button', { name: 'Add a widget' }).click()
  await home.getByRole('button', { name: kind, exact: true }).click()
}
/** Long lists draw only what is near: turns the wheel over `list` until this is there. */
async function reach({ desk }: Desk, list: Locator, target: Locator): Promise<Locator> {
  await list.first().hover()
  for (let i = 0; i < 120 && !(await target.count()); i++) {
    await desk.mouse.wheel(0, i % 60 < 30 ? 350 : -350)
    await desk.waitForTimeout(60)
  }
  return target.first()
}
async function choose(opened: Desk, name: string, role: 'radio' | 'checkbox' = 'radio'): Promise<void> {
  const rows = opened.phone.getByRole(role)
  await (await reach(opened, rows, opened.phone.getByRole(role, { name: called(name) }))).click()
}
const save = ({ phone }: Desk) => phone.getByRole('button', { name: /^(Save|Confirm)$/ }).click()
/** The newest of its kind, once it is there. */
async function place(opened: Desk, kind: Kind, names: string[], from?: string): Promise<Locator> {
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
const key = (widget: Locator, name: string, pressed?: boolean) =>
  widget.getByRole('button', { name, exact: true, pressed })

test('a widget needs somebody who is signed in, and then switches with the app closed', async () => {
  const opened = await openDesk()
  const { desk, phone, home } = opened
  await passIntroduction(phone)
  await phone.getByRole('textbox', { name: 'Email' }).waitFor()
  await begin(opened, 'One device')
  await phone.getByRole('textbox', { name: 'Email' }).waitFor()
  await desk.getByRole('button', { name: 'Back', exact: true }).click()
  await home.getByText('add a widget').waitFor()
  await expect.poll(() => home.getByRole('article').count()).toBe(0)

  await begin(opened, 'One device')
  await phone.getByRole('textbox', { name: 'Email' }).fill('demo@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('welcome-home')
  await phone.getByRole('button', { name: 'Sign in', exact: true }).click()
  await choose(opened, 'Desk lamp')
  await save(opened)
  const widgets = [home.getByRole('article')]
  await key(widgets[0]!, 'Desk lamp', false).waitFor()
  widgets.push(await place(opened, 'Several devices', ['Desk lamp', 'Kettle']))
  widgets.push(await place(opened, 'One device, small', ['Desk lamp']))
  await expect.poll(() => simulator.world.widgetReport?.length).toBe(3)

  widgets[0] = home.getByRole('article', { name: /^One device \d/ })
  const all = async (isOn: boolean) => {
    for (const widget of widgets) await key(widget, 'Desk lamp', isOn).waitFor()
  }
  for (const [index, widget] of widgets.entries()) {
    const isOn = index % 2 === 0
    await key(widget, 'Desk lamp').click()
    await expect.poll(() => params('Desk lamp').switch).toBe(isOn ? 'on' : 'off')
    await all(isOn)
  }

  thing('Desk lamp').fault = 'refuse'
  await key(widgets[0]!, 'Desk lamp').click()
  await key(widgets[2]!, 'Desk lamp').click()
  await desk.getByRole('status').waitFor() // the small one says so
  await all(true)
  thing('Desk lamp').fault = undefined

  await home.getByRole('button', { name: 'Orvane' }).click()
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).click()
  await expect.poll(() => params('Desk lamp').switch).toBe('off')
  await goHome(opened)
  await all(false)
})

test('each kind of device has its own buttons, and no program undoes what another has done', async () => {
  const opened = await openSignedIn()
  const { home } = opened
  const strip = await place(opened, 'One device', ['Speakers'])
  await key(strip, 'Speakers', true).click()
  await expect
    .poll(() => params('Power strip').switches.map((one: { switch: string }) => one.switch))
    .toEqual(Array(4).fill('off'))
  await key(strip, 'Speakers', false).click()
  await expect.poll(() => params('Power strip').switches[1].switch).toBe('on')

  // its program is still running while the next ones are placed
  Object.assign(params('Fan light'), {
    switches: ['off', 'on', 'on', 'off'].map((word, outlet) => ({ outlet, switch: word })),
  })
  const fan = await place(opened, 'One device', ['Fan light'], 'Workbench')
  await key(fan, 'Fan light, Middle', true).click()
  await key(fan, 'Fan light, Middle', false).waitFor()
  await expect.poll(() => params('Fan light').switches[1].switch).toBe('off')

  const blind = await place(opened, 'One device', ['Blind'])
  for (const [button, turn] of [
    ['Open', 2],
    ['Stop', 0],
    ['Close', 1],
  ] as const) {
    await key(blind, `Blind, ${button}`).click()
    await expect.poll(() => params('Blind').motorTurn).toBe(turn)
  }

  await home.getByRole('button', { name: 'Orvane' }).click()
  await opened.phone.getByRole('tab', { name: 'Home' }).waitFor()
  await goHome(opened)
  await key(strip, 'Speakers', true).click()
  await expect.poll(() => params('Power strip').switches[1].switch).toBe('off')
  await expect.poll(() => home.getByRole('article').count()).toBe(3)
})

test('scenes run from the home page, and follow what becomes of them', async () => {
  const opened = await openSignedIn()
  const { phone, home } = opened
  await begin(opened, 'Scene')
  await phone.getByRole('radio', { name: called('Good night') }).waitFor()
  await expect.poll(() => phone.getByRole('radio', { name: called('Hub lamp') }).count()).toBe(0)
  await choose(opened, 'Good night')
  await save(opened)
  const scene = home.getByRole('article').first()
  params('Desk lamp').switch = 'on'
  await key(scene, 'Good night').click()
  await expect.poll(() => params('Desk lamp').switch).toBe('off')
  const other = await place(opened, 'Scene', ['Tea time'])

  const edit = async (name: string) => {
    await home.getByRole('button', { name: 'Orvane' }).click()
    await phone.getByRole('tab', { name: 'Scenes' }).click()
    const button = phone.getByRole('button', { name: `Edit ${name}`, exact: true })
    await (await reach(opened, phone.getByRole('button', { name: /^Edit / }), button)).click()
    await phone.getByRole('heading', { name: 'Edit scene' }).waitFor()
  }
  const rename = async (from: string, to: string) => {
    await edit(from)
    await phone.getByLabel('Scene name').fill(to)
    await phone.getByRole('button', { name: 'Save', exact: true }).last().click()
    await phone.getByRole('tab', { name: 'Scenes' }).waitFor()
    await goHome(opened)
  }
  await rename('Good night', 'Sleep well')
  await key(scene, 'Sleep well').waitFor()
  await edit('Sleep well')
  await phone.getByRole('button', { name: 'Delete', exact: true }).last().click()
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await phone.getByRole('tab', { name: 'Scenes' }).waitFor()
  await goHome(opened)
  await scene.getByText('No longer there').waitFor()
  await rename('Tea time', 'Coffee time')
  await key(other, 'Coffee time').waitFor()
  await scene.getByText('No longer there').waitFor()
})

test('readings come in the unit of their device; a touch asks anew', async () => {
  const opened = await openSignedIn()
  const air = await place(opened, 'Readings', ['Cabin air'], 'Lake cabin')
  await air.getByText('16.4 ℃').waitFor()
  Object.assign(params('Cabin air'), { temperature: 2345 })
  const refresh = (widget: Locator) => widget.getByRole('button', { name: /, Refresh$/ }).click()
  await refresh(air)
  await air.getByText('23.5 ℃').waitFor()
  delete params('Cabin air').temperature
  await refresh(air)
  await air.getByText('-- ℃').waitFor()

  const door = await place(opened, 'Readings', ['Front door'])
  const time = door.getByText(/\d{4}\.\d\d\.\d\d/)
  const before = await time.textContent()
  params('Front door').actionTime = new Date(params('Front door').actionTime).toISOString()
  params('Front door').switch = 'on'
  await refresh(door)
  await door.getByText('Open').waitFor()
  await expect.poll(() => time.textContent()).toBe(before)
})

test('whoever signs out leaves nothing that a touch could reach', async () => {
  const opened = await openSignedIn()
  const { phone, home } = opened
  const one = await place(opened, 'One device', ['Desk lamp'])
  const small = await place(opened, 'One device, small', ['Desk lamp'])
  await key(one, 'Desk lamp').click()
  await key(one, 'Desk lamp', true).waitFor()

  await home.getByRole('button', { name: 'Orvane' }).click()
  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  for (const name of ['Settings', 'Sign out']) await phone.getByRole('button', { name: called(name) }).click()
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('textbox', { name: 'Email' }).waitFor()
  await goHome(opened)
  for (const widget of [one, small]) await widget.getByText('Sign in').waitFor()
  await expect
    .poll(() => readStorage(opened.desk).then((text) => text.includes('secure:DEVICE_REQUEST_AT')))
    .toBe(false)

  await home.getByRole('button', { name: 'Orvane' }).click()
  await phone.getByRole('textbox', { name: 'Email' }).fill('ann@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await phone.getByRole('button', { name: 'Sign in', exact: true }).click()
  await phone.getByText('Ann’s hall light').waitFor()
  await goHome(opened)
  for (const widget of [one, small]) await widget.getByText('No longer there').waitFor()
  // the program that has lived all the time, should a touch still be on its way
  const { deviceid } = thing('Desk lamp').itemData
  const answer = opened.desk.waitForResponse((response) => response.request().postData()?.includes(deviceid) ?? false)
  await opened.desk.evaluate((id) => {
    const program = document.querySelector<HTMLIFrameElement>('iframe[title="Program: device"]')!.contentWindow!
    const data = { action: 'ACTION_CLICK_DEVICE_WIDGET', appWidgetId: 101, deviceid: id }
    program.postMessage({ task: 'HeadLessDeviceWidgetDispatcher', data }, location.origin)
  }, deviceid)
  await answer
  await expect.poll(() => params('Desk lamp').switch).toBe('on')
})

test('a picker that was left stores nothing more, and a phone without room is no widget', async () => {
  const opened = await openSignedIn()
  const { desk, phone, home } = opened
  await begin(opened, 'One device')
  await choose(opened, 'Desk lamp')
  await goHome(opened)
  await home.getByRole('button', { name: 'Orvane' }).click()
  await save(opened)
  await desk.getByRole('status').getByText('has left the home page').waitFor()
  await home.getByText('add a widget').waitFor()

  await begin(opened, 'One device')
  await choose(opened, 'Desk lamp')
  await desk.getByText('Widgets', { exact: true }).click()
  await desk.getByRole('checkbox', { name: 'The phone has no room' }).click()
  await save(opened)
  await phone.getByRole('alert').waitFor()
  await desk.getByRole('checkbox', { name: 'The phone has no room' }).click()
  await desk.waitForTimeout(500) // two presses that come close are one
  await save(opened)
  await home.getByRole('article').waitFor()
  simulator.forgetProblems()
})

test('a silent cloud keeps nobody before an empty page', async () => {
  const opened = await openSignedIn()
  const { desk, phone, home } = opened
  await desk.context().route(/\/region\//, () => undefined)
  await begin(opened, 'Scene')
  await phone.getByRole('button', { name: 'Go on without waiting' }).click()
  const scene = phone.getByRole('radio') // they may have been on their way before the cloud fell silent
  await phone.getByText('This couldn’t be loaded').or(scene).first().waitFor()
  await desk.context().unroute(/\/region\//)
  await phone.getByRole('button', { name: 'Try again' }).or(scene).first().click()
  await scene.first().waitFor()
  await desk.getByRole('button', { name: 'Back', exact: true }).click()
  await home.getByText('add a widget').waitFor()
})

test('a device’s name leads to its page, also from a closed app, and past a widget that was given up', async () => {
  const opened = await openSignedIn()
  const { phone, home } = opened
  const lamp = await place(opened, 'One device', ['Desk lamp'])
  const openLamp = async () => {
    await lamp.getByRole('button', { name: /^Desk lamp, O/ }).click()
    await phone.getByRole('heading', { name: 'Desk lamp' }).waitFor()
  }
  await openLamp()
  await begin(opened, 'Scene')
  await phone.getByRole('heading', { name: /^Choose/ }).waitFor()
  await goHome(opened)
  await openLamp()
  const heater = await place(opened, 'One device', ['Cabin heater'], 'Lake cabin')
  await heater.getByRole('button', { name: /^Cabin heater, O/ }).click()
  await phone.getByText('in another home').waitFor()
  await home.waitFor({ state: 'hidden' })
})
