import type { Page } from 'playwright-core'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { getPartners, type PartnerName, setLink } from '../../simulator/cloud/partners'
import { behindBridge } from '../../simulator/devices/partnerLights'
import { askToLink, comeBack, getApps } from '../../simulator/native/partnerApps'
import { getBridges, HueBridge } from '../../simulator/native/peers/hueBridges'
import { getAir } from '../../simulator/native/wifi/Air'
import { button, openDevice, openHome, see } from './atHome'
import { choose, passSteps } from './newDevices'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { called, loseAnswer, scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator()
const day = 86_400_000
const getHost = () => new URL(simulator.url).host
const demo = () => simulator.world.accounts[0]!
const links = () => getPartners(simulator.world).links.get(demo().apikey) ?? {}
const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)
const link = (partner: PartnerName, how: 'none' | 'linked' | 'expired') =>
  setLink(simulator.world, demo(), partner, how)

const press = (phone: Page, name: string | RegExp) => button(phone, name).click()
const hear = (phone: Page, text: string) => phone.getByRole('alert').getByText(text).waitFor()
const signInPage = (phone: Page) => phone.frameLocator('iframe')

/** The cloud thinks about requests of this kind until it is told to go on. */
async function hold(phone: Page, path: string): Promise<() => void> {
  let goOn = () => undefined as void
  const isAwaited = new Promise<void>((done) => (goOn = done))
  await phone.route(`**${path}*`, async (route) => {
    await isAwaited
    await route.continue()
  })
  return goOn
}

async function openPartners(phone: Page): Promise<void> {
  getAir(simulator.world).answers.set('location', 'granted')
  await choose(phone, 'Add device')
  await passSteps(phone)
  await press(phone, 'Other ways')
  await press(phone, 'Link an account')
  await see(phone, 'Yeelight')
}
const getPlace = async (phone: Page, name: string): Promise<number> =>
  (await phone.getByText(name, { exact: true }).last().boundingBox())?.y ?? 0

beforeEach(() => {
  for (const partner of ['alexa', 'google', 'hue', 'smartthings', 'yeelight'] as const) link(partner, 'none')
})
afterEach(() => {
  const apps = getApps(simulator.world)
  Object.assign(apps, { isSlow: false, back: undefined, answers: [] })
  apps.installed.clear()
  getPartners(simulator.world).refuses = false
})

test('an account is linked, and its card moves up; one refusal is one question, and unlinking takes the lamps along', async () => {
  const phone = await openHome(simulator)
  await openPartners(phone)
  await expect.poll(() => phone.getByText('Linked', { exact: true }).count()).toBe(0)
  await press(phone, /^Philips Hue, /)

  getPartners(simulator.world).refuses = true
  await press(phone, 'Link Philips Hue')
  await signInPage(phone).getByRole('button', { name: 'Say something else' }).click()
  await signInPage(phone).getByRole('button', { name: 'Allow' }).click()
  await see(phone, 'Linking didn’t work. Please try again.')
  await expect.poll(() => phone.getByRole('dialog').count()).toBe(1)
  await press(phone, 'OK')
  await expect.poll(() => links()).not.toHaveProperty('hue')

  getPartners(simulator.world).refuses = false
  await press(phone, 'Link Philips Hue')
  await signInPage(phone).getByRole('button', { name: 'Refuse' }).click()
  await see(phone, 'Linking didn’t work. Please try again.')
  await press(phone, 'OK')
  await settle(phone)
  await loseAnswer(phone, V2ApiPaths.THIRDPARTY_LINK) // the cloud knows that it has linked them
  await press(phone, 'Link Philips Hue')
  await signInPage(phone).getByRole('button', { name: 'Allow' }).click()
  await see(phone, 'Your accounts are linked')
  await press(phone, 'Back')
  await see(phone, 'Not linked yet')
  await expect.poll(() => getPlace(phone, 'Philips Hue')).toBeLessThan(await getPlace(phone, 'Not linked yet'))

  await press(phone, /^Philips Hue, /)
  await press(phone, 'Unlink')
  await press(phone, 'Confirm')
  await expect.poll(() => find('Reading corner')).toBeUndefined()
  await expect.poll(() => phone.getByText('Not linked yet').count()).toBe(0)
  simulator.forgetProblems()
})

test('lamps follow their own bridge: one that falls silent takes only its lamps away', async () => {
  const { world } = simulator
  link('hue', 'linked')
  const home = world.homes.find(({ name }) => name === 'Maple Street')!
  const lamps = { 'Window lamp': '1A2B3C', 'Stairs lamp': '4D5E6F' }
  for (const [place, [name, bridge]] of Object.entries(lamps).entries())
    world.addThing(home, { name, uiid: 145, room: 'Living room', params: behindBridge(bridge, 20 + place) })
  const phone = await openHome(simulator)
  await phone.getByRole('tab', { name: 'Living room', exact: true }).click()
  const toggle = (name: string) => phone.getByRole('switch', { name: called(name) })
  const turn = (name: string) =>
    HueBridge.turn({ world, args: [find(name)!.itemData['deviceid']], emit: () => undefined })
  for (const name of Object.keys(lamps)) await (await scrollTo(phone, toggle(name))).waitFor()
  const stands = (name: string, checked: boolean, timeout = 1500) =>
    phone.getByRole('switch', { name: called(name), checked }).waitFor({ timeout })
  turn('Window lamp')
  await stands('Window lamp', false, 15_000) // the phone finds the bridges first
  turn('Window lamp')
  await stands('Window lamp', true)

  const silent = getBridges(world).find(({ id }) => id.endsWith('4D5E6F'))!
  silent.isSilent = true
  await stands('Stairs lamp', false, 20_000)
  turn('Window lamp')
  await stands('Window lamp', false)
  silent.isSilent = false
  for (const name of Object.keys(lamps)) world.things.splice(world.things.indexOf(find(name)!), 1) // they are asked without end
})

test('a relayed socket shows what was done elsewhere, takes commands, and says when the link has expired', async () => {
  const { world } = simulator
  link('smartthings', 'linked')
  const home = world.homes.find(({ name }) => name === 'Maple Street')!
  const socket = world.addThing(home, { name: 'Veranda socket', uiid: 187, room: 'Hall' })
  const told = (value: string) => ({ switch: { switch: { value } } })
  socket.own = told('on')
  const phone = await openHome(simulator)
  await openDevice(phone, 'Hall', 'Veranda socket')
  const hero = (checked: boolean) => phone.getByRole('switch', { name: called('Veranda socket'), checked })
  await hero(true).click()
  await expect.poll(() => socket.own).toEqual(told('off'))
  await hero(false).click()
  await expect.poll(() => socket.own).toEqual(told('on'))
  await hero(true).waitFor()
  link('smartthings', 'expired')
  await settle(phone)
  await hero(true).click()
  await hear(phone, 'SmartThings no longer accepts the link. Link it again')
  await hero(true).waitFor()
})

test('without its app Alexa is linked on Amazon’s page', async () => {
  const phone = await openHome(simulator)
  await openPartners(phone)
  await press(phone, /^Amazon Alexa, /)
  getPartners(simulator.world).refuses = true
  await press(phone, 'Link with Alexa')
  await phone.getByRole('heading', { name: 'Sign in to Amazon' }).waitFor()
  await signInPage(phone).getByRole('button', { name: 'Allow' }).click()
  await hear(phone, 'Linking didn’t work. Please try again.')
  getPartners(simulator.world).refuses = false
  await settle(phone)
  await loseAnswer(phone, '/alexa/enablement-skill')
  await press(phone, 'Link with Alexa')
  await signInPage(phone).getByRole('button', { name: 'Allow' }).click()
  await hear(phone, 'Linked')
  await see(phone, 'Not linked yet')
  await expect.poll(() => links()).toHaveProperty('alexa')
  simulator.forgetProblems()
})

test('the Alexa app leads back, also into an app that has started anew; nobody else’s link does anything', async () => {
  const { world } = simulator
  const apps = getApps(world)
  apps.installed.add('alexa')
  apps.isSlow = true
  const { alexaUploads } = getPartners(world)
  const before = alexaUploads.length
  const phone = await openHome(simulator)
  const arrive = (query: string) => {
    const payload = { schemeUrl: `https://orvane.test/alexa/app2app?${query}`, readNfcResult: '' }
    world.tell('native', { event: 'ASYNC_SCHEME_DATA_URL', payload, host: getHost() })
  }
  arrive('code=stranger')
  await openPartners(phone)
  await press(phone, /^Amazon Alexa, /)
  await press(phone, 'Link with Alexa')
  await expect.poll(() => apps.back).toBeDefined()
  arrive('code=stranger&state=sq1')
  await settle(phone)
  await expect.poll(() => alexaUploads.length).toBe(before)

  await phone.reload()
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await settle(phone)
  const { schemeUrl } = apps.back!
  comeBack(world)
  await hear(phone, 'Linked')
  await expect.poll(() => links()).toHaveProperty('alexa')
  arrive(schemeUrl.split('?')[1]!)
  arrive('code=stranger')
  await settle(phone)
  await expect.poll(() => alexaUploads.length).toBe(before + 1)
})

test('Google asks for the account: a press on “Allow” sends a code, the back key a refusal', async () => {
  const { world } = simulator
  const { answers } = getApps(world)
  const phone = await openHome(simulator)
  askToLink(world, 'google', getHost())
  await see(phone, 'Google Home asks to use your Orvane account')
  await press(phone, 'Allow')
  await expect.poll(() => answers[0]?.got).toMatch(/^google-/)
  await phone.getByText('Google Home asks').waitFor({ state: 'detached' })

  askToLink(world, 'huawei', getHost())
  await see(phone, 'Huawei asks to use your Orvane account')
  await phone.keyboard.press('Escape')
  await expect.poll(() => answers[0]).toEqual({ app: 'huawei', got: 'refused' })

  // somebody else's account
  askToLink(world, 'google', getHost())
  await press(phone, 'Other account')
  await phone.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
  await phone.getByLabel('Email').fill('ann@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await press(phone, 'Sign in')
  await see(phone, 'Signed in as ann@orvane.test')
  await press(phone, 'Refuse')
  await expect.poll(() => answers.length).toBe(3)
  await expect.poll(() => answers[0]).toEqual({ app: 'google', got: 'refused' })
})

test('each request gets one answer of its own, also when two come at once or the cloud is slower than the user', async () => {
  const { world } = simulator
  const { answers } = getApps(world)
  const told = () => answers.map(({ got }) => got)
  const phone = await openHome(simulator)
  askToLink(world, 'google', getHost())
  await see(phone, 'Google Home asks to use your Orvane account')
  await settle(phone)
  askToLink(world, 'google', getHost())
  await expect.poll(() => phone.getByText('Google Home asks to use your Orvane account').count()).toBe(2)
  await settle(phone)
  await press(phone, 'Refuse')
  await expect.poll(told).toEqual(['refused'])
  await settle(phone)

  const goOn = await hold(phone, V2ApiPaths.THIRDPARTY_GRANT_AUTH)
  await press(phone, 'Allow')
  await phone.keyboard.press('Escape')
  await expect.poll(told).toEqual(['refused', 'refused'])
  goOn()
  await settle(phone)
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await expect.poll(told).toEqual(['refused', 'refused'])
})

test('a link that has expired or was ended on another phone is not shown as standing', async () => {
  link('hue', 'linked')
  link('yeelight', 'expired')
  const phone = await openHome(simulator)
  await openPartners(phone)
  await see(phone, 'The link with Yeelight doesn’t work. Link it again')
  await press(phone, 'Cancel')
  await settle(phone)
  await press(phone, /^Yeelight, /)
  await press(phone, 'Unlink')
  await press(phone, 'Confirm')
  await expect.poll(() => links()).not.toHaveProperty('yeelight')
  await settle(phone)

  await press(phone, /^Philips Hue, /)
  await press(phone, 'How to use it')
  await phone.getByRole('heading', { name: 'Philips Hue', exact: true }).last().waitFor()
  await settle(phone)
  link('hue', 'none')
  await phone.keyboard.press('Escape')
  await hear(phone, 'Philips Hue is no longer linked')
  await settle(phone)
  await expect.poll(() => phone.getByText('Linked', { exact: true }).count()).toBe(0)
})

test('a cloud that takes its time: a press waits for what is true, and who doesn’t wait still sees the link end', async () => {
  link('hue', 'linked')
  const phone = await openHome(simulator)
  const tell = await hold(phone, V2ApiPaths.THIRDPARTY_TH_LINK_STATUS)
  await openPartners(phone)
  await press(phone, /^Philips Hue, /)
  tell()
  await see(phone, 'Your accounts are linked')
  await settle(phone)

  const unlink = await hold(phone, V2ApiPaths.THIRDPARTY_UNLINK)
  await press(phone, 'Unlink')
  await press(phone, 'Confirm')
  await press(phone, 'Go on without waiting')
  await see(phone, 'Your accounts are linked')
  unlink()
  await hear(phone, 'Philips Hue is no longer linked')
  await settle(phone)
  await expect.poll(() => phone.getByText('Your accounts are linked').count()).toBe(0)
  await press(phone, /^Philips Hue, /)
  await see(phone, 'Philips Hue and Orvane')
})

test('a partner whose app is on the phone is suggested until it is dismissed, and again after a week', async () => {
  const { world } = simulator
  getApps(world).installed.add('hue')
  const phone = await openHome(simulator)
  const chip = button(phone, 'Link Philips Hue')
  const lookAway = async () => {
    await settle(phone)
    await phone.getByRole('tab', { name: 'Scenes' }).click()
    await phone.getByRole('tab', { name: 'Home' }).click()
    await settle(phone)
  }
  const restart = async (days: number) => {
    world.clock.skip(days * day)
    await phone.reload()
    await phone.getByRole('tab', { name: 'Home' }).waitFor()
    await lookAway()
  }
  await lookAway()
  await chip.waitFor()
  await press(phone, 'Don’t suggest Philips Hue')
  await chip.waitFor({ state: 'detached' })
  await restart(6)
  await expect.poll(() => chip.count()).toBe(0)
  await restart(1)
  await chip.waitFor()
  await press(phone, 'Don’t suggest Philips Hue')
  await restart(8)
  await expect.poll(() => chip.count()).toBe(0)
  await restart(17)
  await chip.click()
  await see(phone, 'Philips Hue and Orvane')
})

test('a login code that was used before is told; a new one asks first', async () => {
  const phone = await openHome(simulator)
  await phone.context().grantPermissions(['camera'])
  const scan = async (text: string) => {
    await choose(phone, 'Scan a code')
    await see(phone, 'Type the code instead')
    simulator.world.tell('native', { event: 'codeBeforeCamera', payload: { text }, host: getHost() })
  }
  await scan('login_used')
  await see(phone, 'This code has been used already. Ask for a new one')
  await press(phone, 'OK')
  await phone.keyboard.press('Escape')
  await settle(phone)
  await scan('login_new')
  await see(phone, 'Orvane Forum asks to use your Orvane account')
  await press(phone, 'Allow')
  await expect.poll(() => getPartners(simulator.world).loginAnswers).toEqual([{ code: 'login_new', isAllowed: true }])
})

test('Alexa’s page speaks of the channels by their names', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Living room', 'Ceiling lights')
  await press(phone, 'Settings')
  await (await scrollTo(phone, button(phone, 'Alexa'))).click()
  await see(phone, '“Turn on Reading”')
  await see(phone, '“Turn off Film”')
  await press(phone, 'Link now')
  await see(phone, 'Link your accounts, and Alexa switches your home when you ask.')
})

test('accessories join a HomeKit home one after the other; what fails can be tried again', async () => {
  const phone = await openHome(simulator, 'Maple Street', { os: 'ios' })
  getAir(simulator.world).answers.set('location', 'granted')
  await choose(phone, 'Add device')
  await passSteps(phone)
  await press(phone, 'Other ways')
  await press(phone, 'HomeKit')
  await press(phone, 'Next')
  for (const name of ['Orvane lamp', 'Orvane sensor, out of reach'])
    await phone.getByRole('checkbox', { name: called(name) }).click()
  await press(phone, 'Add')
  await see(phone, 'Not added')
  await button(phone, /^Orvane sensor/).click()
  await expect.poll(() => getApps(simulator.world).homeKit.added).toEqual(['lamp', 'far'])
  await expect.poll(() => phone.getByText('Added', { exact: true }).count()).toBe(2)
})
