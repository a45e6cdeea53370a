/*
 * Follows the account between this app and its partners in both directions: linking Alexa from
 * here, and answering partners that ask for the account or show a login code. The phone's page
 * plays the user, `world.tell` and `askToLink` play the native side, and the records of the
 * simulated partners show what reached them. Several tests press on while something is still under
 * way, to check that a link is made once and a request is answered once.
 */
import { expect, test } from 'vitest'
import { getPartners } from '../../simulator/cloud/partners'
import { askToLink, comeBack, getApps } from '../../simulator/native/partnerApps'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { openHome, press, see, seeToast } from './atHome'
import { choose } from './newDevices'
import { holdRequests, partnersOf, signInPage } from './partners'
import { loseAnswer, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { links, getHost, openPartners } = partnersOf(simulator)

test('without its app Alexa is linked on Amazon’s page', async () => {
  const phone = await openHome(simulator)
  await openPartners(phone)
  await press(phone, /^Amazon Alexa, /)
  // The refusal must be set before the link is started. It is lifted afterwards so that the second
  // try can succeed.
  getPartners(simulator.world).refuses = true
  await press(phone, 'Link with Alexa')
  await phone.getByRole('heading', { name: 'Sign in to Amazon' }).waitFor()
  await signInPage(phone).getByRole('button', { name: 'Allow' }).click()
  await seeToast(phone, 'Linking didn’t work. Please try again.')
  getPartners(simulator.world).refuses = false
  await settle(phone)
  // The request still gets through and just its answer is lost. So the app reports a connection
  // problem although the link exists, and the list of partners has to show it as linked.
  await loseAnswer(phone, '/alexa/enablement-skill')
  await press(phone, 'Link with Alexa')
  await signInPage(phone).getByRole('button', { name: 'Allow' }).click()
  await seeToast(phone, 'Check your connection')
  await expect.poll(() => links()).toHaveProperty('alexa')
  await press(phone, 'Back')
  await phone.getByRole('button', { name: /^Amazon Alexa, .*Linked/ }).waitFor()
  simulator.forgetProblems()
})

test('Alexa’s app returns to this app to finish the link, even after a restart; links from strangers are ignored', async () => {
  const { world } = simulator
  const apps = getApps(world)
  apps.installed.add('alexa')
  // Alexa's app doesn't return by itself now. The test calls `comeBack` later, which leaves time
  // for strange links and a restart.
  apps.isSlow = true
  const { alexaUploads } = getPartners(world)
  // A starting count, so that uploads from before don't matter. The array is the live one, and its
  // length grows with each upload.
  const before = alexaUploads.length
  const phone = await openHome(simulator)
  /** Opens the app by the link with which Alexa's app leads back. */
  const openByLink = (query: string) => {
    const payload = { schemeUrl: `https://orvane.test/alexa/app2app?${query}`, readNfcResult: '' }
    world.tell('native', { event: 'ASYNC_SCHEME_DATA_URL', payload, host: getHost() })
  }
  // A code without a state, before any linking has begun. The later one comes during a link but
  // with a state that isn't the one awaited.
  openByLink('code=stranger')
  await openPartners(phone)
  await press(phone, /^Amazon Alexa, /)
  await press(phone, 'Link with Alexa')
  await expect.poll(() => apps.back).toBeDefined()
  openByLink('code=stranger&state=sq1')
  // The count is right from the start, so the poll would pass at once. Settling first gives a
  // wrong upload time to show itself.
  await settle(phone)
  await expect.poll(() => alexaUploads.length).toBe(before)

  // A reload clears the page's memory, so the app must have stored the link it is waiting for
  // somewhere that outlasts it.
  await phone.reload()
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await settle(phone)
  const { schemeUrl } = apps.back!
  comeBack(world)
  await seeToast(phone, 'Linked')
  await expect.poll(() => links()).toHaveProperty('alexa')
  // The genuine link comes a second time. It has been used up, so the count stays at one more than
  // before. Only the part after the question mark is passed, as `openByLink` adds the address.
  openByLink(schemeUrl.split('?')[1]!)
  openByLink('code=stranger')
  await settle(phone)
  await expect.poll(() => alexaUploads.length).toBe(before + 1)
})

test('Google asks for the account: a press on “Allow” sends a code, the back key a refusal', async () => {
  const { world } = simulator
  const { answers } = getApps(world)
  const phone = await openHome(simulator)
  askToLink(world, 'google', getHost())
  await see(phone, 'Google Home wants to use your Orvane account')
  await press(phone, 'Allow')
  await expect.poll(() => answers[0]?.got).toMatch(/^google-/)
  await phone.getByText('Google Home asks').waitFor({ state: 'detached' })

  askToLink(world, 'huawei', getHost())
  await see(phone, 'Huawei wants to use your Orvane account')
  await phone.keyboard.press('Escape')
  // The newest answer stands first in the list, ahead of the one Google got.
  await expect.poll(() => answers[0]).toEqual({ app: 'huawei', got: 'refused' })

  // another user's account
  askToLink(world, 'google', getHost())
  await press(phone, 'Use another account')
  await phone.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
  await phone.getByLabel('Email').fill('ann@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await press(phone, 'Sign in')
  await see(phone, 'Signed in as ann@orvane.test')
  await press(phone, 'Don’t allow')
  // The length is checked first: Huawei's refusal would otherwise still be the first entry while
  // the third answer is on its way.
  await expect.poll(() => answers.length).toBe(3)
  await expect.poll(() => answers[0]).toEqual({ app: 'google', got: 'refused' })
})

test('when partner apps ask for the account, each request gets exactly one answer', async () => {
  const { world } = simulator
  const { answers } = getApps(world)
  const getRepliesToPartners = () => answers.map(({ got }) => got)
  const phone = await openHome(simulator)
  askToLink(world, 'google', getHost())
  await see(phone, 'Google Home wants to use your Orvane account')
  await settle(phone)
  askToLink(world, 'google', getHost())
  // The second request opens its own page above the first, and one refusal must answer one of the
  // two.
  await expect.poll(() => phone.getByText('Google Home wants to use your Orvane account').count()).toBe(2)
  await settle(phone)
  await press(phone, 'Don’t allow')
  await expect.poll(getRepliesToPartners).toEqual(['refused'])
  await settle(phone)

  // The grant is held back so that Escape arrives while “Allow” is still waiting. The refusal goes
  // out first, and the code that comes after `goOn` must not become a second answer.
  const goOn = await holdRequests(phone, V2ApiPaths.THIRDPARTY_GRANT_AUTH)
  await press(phone, 'Allow')
  await phone.keyboard.press('Escape')
  await expect.poll(getRepliesToPartners).toEqual(['refused', 'refused'])
  goOn()
  await settle(phone)
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await expect.poll(getRepliesToPartners).toEqual(['refused', 'refused'])
})

test('a scanned login code signs in elsewhere after the user agrees; a used one is refused', async () => {
  const phone = await openHome(simulator)
  await phone.context().grantPermissions(['camera'])
  const scanCode = async (text: string) => {
    await choose(phone, 'Scan a code')
    // The scanner has to be open before the code is told, so that something is there to receive
    // it.
    await see(phone, 'Enter the code instead')
    simulator.world.tell('native', { event: 'codeBeforeCamera', payload: { text }, host: getHost() })
  }
  await scanCode('login_used')
  await see(phone, 'This code has already been used. Get a new one.')
  await press(phone, 'OK')
  await phone.keyboard.press('Escape')
  await settle(phone)
  await scanCode('login_new')
  await see(phone, 'Orvane Forum wants to use your Orvane account')
  await press(phone, 'Allow')
  // The whole list is compared, so the used code must not have left an answer.
  await expect.poll(() => getPartners(simulator.world).loginAnswers).toEqual([{ code: 'login_new', isAllowed: true }])
})
