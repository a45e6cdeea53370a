import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import type { Change } from '../../simulator/world/World'
import { openHome, search } from './atHome'
import { called, hide, readStorage, scrollTo, settle, signIn, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const findLampSwitch = (phone: Page, checked?: boolean) =>
  phone.getByRole('switch', { name: called('Desk lamp'), checked })
/** Leaves all connections open, but lets nothing through any more. */
const deadenConnections = () => panelCommands['numb']!(simulator.world, {})

test('if the connection has died unnoticed, at most one press is lost, and the user is told within seconds; after the background the first press works at once', async () => {
  const lamp = find('Desk lamp')
  for (const { closed } of simulator.world.things) closed.add('mdns')
  simulator.world.report(lamp, { switch: 'off' })
  const done: unknown[] = []
  const stop = simulator.world.listen((event, { thing, params, userAgent }: Change) => {
    if (event === 'change' && thing === lamp && userAgent === 'app') done.push(params['switch'])
  })
  const phone = await openHome(simulator)
  await scrollTo(phone, findLampSwitch(phone, false))
  await settle(phone)

  deadenConnections()
  const pressedAt = Date.now()
  await findLampSwitch(phone, false).click()
  await phone.getByText('That didn’t work. Check your connection and try again.').waitFor()
  expect(Date.now() - pressedAt).toBeLessThan(8500) // it says so after 4.5 s, and not after 10
  await findLampSwitch(phone, false).click()
  await findLampSwitch(phone, true).waitFor()
  await expect.poll(() => done).toEqual(['on'])

  await settle(phone)
  await hide(phone, true)
  deadenConnections()
  await hide(phone, false)
  const returnedAt = Date.now()
  await findLampSwitch(phone, true).click()
  await expect.poll(() => done).toEqual(['on', 'off'])
  expect(Date.now() - returnedAt).toBeLessThan(2000) // the old connection would be given up only after 2.5 s
  await findLampSwitch(phone, false).waitFor()
  stop()
  for (const { closed } of simulator.world.things) closed.delete('mdns')
})

/** What a network may make of each answer of the cloud. */
const badAnswers = {
  'a page to sign in to the Wi-Fi': (route: Route) =>
    route.fulfill({ contentType: 'text/html', body: '<h1>Welcome to our hotel</h1>' }),
  'an answer without its list': (route: Route) => route.fulfill({ json: { error: 0, data: {} } }),
  'a busy cloud': (route: Route) => route.fulfill({ json: { error: 429 } }),
}

test('whatever invalid answers the cloud sends, devices and scenes stay and the user remains signed in', async () => {
  const phone = await openHome(simulator)
  await scrollTo(phone, findLampSwitch(phone))
  await expect.poll(() => readStorage(phone)).toContain('Desk lamp')
  await settle(phone)
  /** Shows the list of scenes, which must still be there, and returns to the home. */
  const visitScenes = async () => {
    await phone.getByRole('tab', { name: 'Scenes' }).click()
    await phone.getByRole('button', { name: called('Edit Nap') }).waitFor()
    await phone.getByRole('tab', { name: 'Home' }).click()
  }
  for (const [name, answer] of Object.entries(badAnswers)) {
    await phone.route('**/region/**', answer)
    panelCommands['cut']!(simulator.world, {}) // the home is read again
    const notice = phone.getByRole('button', { name: /^Last seen / }) // devices may say so, too
    await notice.waitFor()
    // the cloud leaves out empty lists: scenes that are missing twice are gone until the list is read again
    if (name !== 'an answer without its list') await visitScenes()
    await findLampSwitch(phone).waitFor()
    await phone.unroute('**/region/**')
    await notice.waitFor({ state: 'detached' })
    await visitScenes()
  }
  await phone.reload()
  await scrollTo(phone, findLampSwitch(phone))
  simulator.forgetProblems()
})

test('a home with 300 devices loads completely although many requests fail', async () => {
  panelCommands['bigHome']!(simulator.world, { count: 300 })
  const phone = await simulator.openPhone()
  let asked = 0
  await phone.route('**/thing-page*', async (route) => {
    const isLost = ++asked % 4 > 1 // one page may take several tries, and a try several pages
    await new Promise((done) => setTimeout(done, 100))
    await (isLost ? route.abort() : route.continue())
  })
  await signIn(phone)
  await phone.getByRole('button', { name: 'Lamp 1, details' }).waitFor()
  await search(phone, 'Lamp 300')
  await phone.getByRole('button', { name: 'Lamp 300, details' }).waitFor()
  simulator.forgetProblems()
})
