import type { Locator, Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { demoAccount } from '../../simulator/homes/demo'
import { beginScene, openDevice, openHome, openSettings, press } from './atHome'
import { passIntroduction, settle, useSimulator } from './phone'

const simulator = useSimulator()
const getThings = (name: string) => simulator.world.things.filter(({ itemData }) => itemData['name'] === name)
const getScenes = (name: string) => getSceneBook(simulator.world).scenes.filter((scene) => scene['name'] === name)
const save = (phone: Page) => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
const openScenes = async (phone: Page, tab: string) => {
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: tab }).click()
}

interface Wish {
  /** All but the last press. */
  prepare(phone: Page): Promise<unknown>
  press(phone: Page): Promise<unknown>
  /** What says that it is done, or that it may not be. */
  getEnd(phone: Page): Locator
  /** How often it has happened by now. */
  count?(): number
}
const wishes: Record<string, Wish> = {
  'running a scene': {
    prepare: (phone) => openScenes(phone, 'Tap to run'),
    press: (phone) => press(phone, 'Party'),
    getEnd: (phone) => phone.getByRole('alert', { name: 'The scene has run' }).or(phone.getByText(/^No response/)),
    count: () => getSceneBook(simulator.world).histories.filter(({ sceneName }) => sceneName === 'Party').length,
  },
  'switching an automation': {
    prepare: (phone) => openScenes(phone, 'Automations'),
    press: (phone) => phone.getByRole('switch', { name: 'Evening light', checked: true }).click(),
    getEnd: (phone) => phone.getByRole('switch', { name: 'Evening light', checked: false }),
  },
  'a device’s name': {
    async prepare(phone) {
      await openSettings(phone, 'Kitchen', 'Kettle')
      await press(phone, 'Name')
      await phone.getByRole('textbox', { name: 'Name', exact: true }).fill('Teapot')
    },
    press: save,
    getEnd: (phone) => phone.getByText('Teapot').last(),
  },
  'another home': {
    prepare: (phone) => press(phone, /choose another home/),
    press: (phone) => phone.getByRole('menuitem', { name: 'Leo’s flat' }).click(),
    getEnd: (phone) => phone.getByRole('button', { name: 'Studio lamp, details' }),
  },
  'a new timer': {
    async prepare(phone) {
      await openDevice(phone, 'All', 'Desk lamp')
      await press(phone, 'Schedule')
      await phone.getByRole('button', { name: 'Add' }).first().click()
    },
    press: save,
    getEnd: (phone) => phone.getByRole('button', { name: /^\d\d:\d\d,/ }),
    count: () => getThings('Desk lamp')[0]!.itemData['params'].timers?.length ?? 0,
  },
  'a new scene': {
    async prepare(phone) {
      await beginScene(phone, 'Living room', 'Desk lamp')
      await phone.getByRole('radio', { name: 'Off' }).click()
      await save(phone)
      await save(phone)
      await phone.getByLabel('Scene name').fill('Lights out')
    },
    press: save,
    getEnd: (phone) => phone.getByRole('heading', { name: 'Scene saved' }).or(phone.getByText(/^That didn.t work/)),
    count: () => getScenes('Lights out').length,
  },
}

/** Statistics are nobody's wish. */
const isIdle = (route: Route): boolean => /event-tracking|common-statistics/.test(route.request().url())
/** The next thing that the phone asks the cloud gets lost, or its answer. */
async function loseNext(phone: Page, part: 'request' | 'answer'): Promise<void> {
  let isLost = false
  await phone.route('**/region/**', async (route) => {
    if (isIdle(route) || isLost) return route.continue()
    isLost = true
    if (part === 'answer') await route.fetch()
    return undefined // nobody hears of it any more
  })
}
/** It takes 6 s at most, and a busy machine a little more. */
const longest = 8000

/** What may happen only once is tried with a lost answer, too. */
const losses = Object.entries(wishes).flatMap(([name, wish]) =>
  (wish.count ? (['request', 'answer'] as const) : (['request'] as const)).map((part) => [name, part, wish] as const),
)

test.each(losses)('%s takes no half a minute when one %s is lost, and happens once', async (_, part, wish) => {
  const phone = await openHome(simulator)
  await wish.prepare(phone)
  await settle(phone)
  const before = wish.count?.() ?? 0
  await loseNext(phone, part)
  const begin = Date.now()
  await wish.press(phone)
  await wish.getEnd(phone).first().waitFor()
  expect(Date.now() - begin).toBeLessThan(longest)
  expect((wish.count?.() ?? 0) - before).toBeLessThan(2)
  await phone.unroute('**/region/**')
  simulator.forgetProblems()
})

test('signing in takes no half a minute either', async () => {
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  await phone.getByLabel('Email').fill(demoAccount.email)
  await phone.getByLabel('Password', { exact: true }).fill(demoAccount.password)
  await loseNext(phone, 'request')
  const begin = Date.now()
  await phone.getByRole('button', { name: 'Sign in', exact: true }).click()
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  expect(Date.now() - begin).toBeLessThan(longest)
  simulator.forgetProblems()
})
