import type { Locator, Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { demoAccount } from '../../simulator/homes/demo'
import { beginScene, openDevice, openHome, openSettings, press, save } from './atHome'
import { passIntroduction, settle, useSimulator } from './phone'

const simulator = useSimulator()
async function openScenes(phone: Page, tab: string): Promise<void> {
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: tab }).click()
}

/** Something that a user does again and again; `turn` counts from 0. */
interface Wish {
  /** The way from the home to the page where it begins. */
  open?(phone: Page): Promise<unknown>
  /** The steps before the last press. */
  prepare?(phone: Page, turn: number): Promise<unknown>
  /** The last press, which sends the request. */
  press(phone: Page, turn: number): Promise<unknown>
  /** The text or button that shows the end: it is done, or it may not be. */
  getEnd(phone: Page, turn: number): Locator
  /** Returns to the page where it can begin again. */
  leave?(phone: Page): Promise<unknown>
  /** How often the simulated world has done it. */
  count?(): number
  /** Also tried with lost answers, not only with lost requests. */
  isRequest?: boolean
}
const wishes: Record<string, Wish> = {
  'signing in': {
    async prepare(phone) {
      await phone.getByRole('textbox', { name: 'Email' }).fill(demoAccount.email)
      await phone.getByLabel('Password', { exact: true }).fill(demoAccount.password)
    },
    press: (phone) => phone.getByRole('button', { name: 'Sign in', exact: true }).click(),
    getEnd: (phone) => phone.getByRole('tab', { name: 'Home' }),
    async leave(phone) {
      await phone.getByRole('tab', { name: 'Me', exact: true }).click()
      await press(phone, 'Settings')
      await press(phone, 'Sign out')
      await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
    },
  },
  'running a scene': {
    async open(phone) {
      simulator.world.setOnline(simulator.find('Bedside lamp'), true)
      await openScenes(phone, 'Tap to run')
    },
    prepare: (phone) => phone.getByRole('alert').first().waitFor({ state: 'hidden' }),
    press: (phone) => press(phone, 'Party'),
    getEnd: (phone) => phone.getByRole('alert', { name: 'The scene has run' }).or(phone.getByText(/^No response/)),
    count: () => getSceneBook(simulator.world).histories.filter(({ sceneName }) => sceneName === 'Party').length,
    isRequest: true,
  },
  'switching an automation': {
    open: (phone) => openScenes(phone, 'Automations'),
    press: (phone, turn) => phone.getByRole('switch', { name: 'Evening light', checked: turn % 2 === 0 }).click(),
    getEnd: (phone, turn) => phone.getByRole('switch', { name: 'Evening light', checked: turn % 2 === 1 }),
    isRequest: true,
  },
  'a device’s name': {
    open: (phone) => openSettings(phone, 'Kitchen', 'Kettle'),
    async prepare(phone, turn) {
      await press(phone, 'Name')
      await phone.getByRole('textbox', { name: 'Name', exact: true }).fill(`Teapot ${turn}`)
    },
    press: save,
    getEnd: (phone, turn) => phone.getByRole('button', { name: `Name, Teapot ${turn}` }),
    isRequest: true,
  },
  'another home': {
    open: (phone) => phone.getByRole('tab', { name: 'All', exact: true }).click(),
    async press(phone, turn) {
      await press(phone, /choose another home/)
      await phone.getByRole('menuitem', { name: turn % 2 ? 'Maple Street' : 'Leo’s flat' }).click()
    },
    getEnd: (phone, turn) => phone.getByRole('button', { name: `${turn % 2 ? 'Desk' : 'Studio'} lamp, details` }),
  },
  'a new timer': {
    async open(phone) {
      await openDevice(phone, 'All', 'Desk lamp')
      await press(phone, 'Schedule')
    },
    prepare: (phone) => phone.getByRole('button', { name: 'Add' }).first().click(),
    press: save,
    getEnd: (phone, turn) => phone.getByRole('button', { name: /^\d\d:\d\d,/ }).nth(turn),
    count: () => simulator.find('Desk lamp').itemData['params'].timers?.length ?? 0,
    isRequest: true,
  },
  'a new scene': {
    async prepare(phone, turn) {
      await beginScene(phone, 'Living room', 'Desk lamp')
      await phone.getByRole('radio', { name: 'Off' }).click()
      await save(phone)
      await save(phone)
      await phone.getByLabel('Scene name').fill(`Lights out ${turn}`)
    },
    press: save,
    getEnd: (phone) => phone.getByRole('heading', { name: 'Scene saved' }),
    leave: (phone) => press(phone, 'Done'),
    count: () => getSceneBook(simulator.world).scenes.length,
    isRequest: true,
  },
}

/** Whether this is a request for statistics, which the user doesn't wait for. */
const isStatistics = (url: string): boolean => /event-tracking|common-statistics/.test(url)

/** Loses the next request of a kind that isn't in `lost` yet, or its answer, and adds its kind there. */
async function loseNext(phone: Page, lost: Set<string>, part: 'request' | 'answer') {
  let silent: Route | undefined
  await phone.route('**/region/**', async (route) => {
    const request = route.request()
    if (isStatistics(request.url())) return route.continue()
    const kind = `${request.method()} ${new URL(request.url()).pathname}`
    if (silent || lost.has(kind)) return route.continue()
    lost.add(kind)
    silent = route
    if (part === 'answer') await route.fetch()
    return undefined // the phone never hears of it
  })
  return {
    /** Lets all requests through again. Returns whether one was lost. */
    async end(): Promise<boolean> {
      const isLost = silent !== undefined
      await silent?.abort().catch(() => undefined) // the phone may have given it up
      await phone.unroute('**/region/**')
      return isLost
    },
  }
}
/** The app's message after a lost request. It doesn't send a change again by itself. */
const getFailure = (phone: Page) => phone.getByText(/^That didn.t work|Check your connection/)
/** The time in ms after which a press must have led to its end or to the message: 6 s, and as much again on a busy machine. */
const maxTime = 12_000

/** Fulfils a wish again and again, each time with another of its requests lost, until each was lost once. */
async function loseAll(phone: Page, { open, prepare, press, getEnd, leave, count, isRequest }: Wish): Promise<void> {
  await open?.(phone)
  let turn = 0
  const lost = new Set<string>()
  /** Fulfils the wish once. Returns whether a request was lost on the way. */
  const loseOne = async (part: 'request' | 'answer'): Promise<boolean> => {
    await prepare?.(phone, turn)
    await settle(phone)
    const before = count?.() ?? 0
    const loss = await loseNext(phone, lost, part)
    const begin = Date.now()
    await press(phone, turn)
    const done = getEnd(phone, turn).first()
    await done.or(getFailure(phone)).first().waitFor()
    expect(Date.now() - begin).toBeLessThan(maxTime)
    const isLost = await loss.end()
    if (!(await done.isVisible())) {
      await getFailure(phone).first().waitFor({ state: 'hidden' })
      await press(phone, turn)
      await done.waitFor()
    }
    await leave?.(phone)
    await settle(phone)
    expect((count?.() ?? 0) - before).toBeLessThan(2)
    turn++
    return isLost
  }
  while (await loseOne('request'));
  lost.clear()
  if (isRequest) await loseOne('answer')
}

test('whichever request gets lost, each action is done once and takes less than half a minute', async () => {
  /** Loses each request of this wish once. An error begins with the wish's name. */
  const fulfil = async (phone: Page, name: string) => {
    await loseAll(phone, wishes[name]!).catch((error: Error) => {
      throw new Error(`${name}: ${error.message}`)
    })
  }
  const [signingIn, otherHome] = ['signing in', 'another home']
  const waiting = Object.keys(wishes).filter((name) => ![signingIn, otherHome].includes(name))
  const fulfilWaiting = async (phone: Page) => {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      await fulfil(phone, next)
      await phone.reload()
      await phone.getByRole('tab', { name: 'Home' }).waitFor()
    }
  }
  const newPhone = await simulator.openPhone()
  await passIntroduction(newPhone)
  const phones = [await openHome(simulator), await openHome(simulator)] as const
  await Promise.all([fulfil(newPhone, signingIn), ...phones.map(fulfilWaiting)])
  await fulfil(phones[0], otherHome) // at the end, as the other phones would follow there
  simulator.forgetProblems()
})
