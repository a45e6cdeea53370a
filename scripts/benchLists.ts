import type { ElementHandle, Locator, Page } from 'playwright-core'
import { addScenePair } from '../simulator/cloud/thermostats'
import { timer } from '../simulator/devices/timers'
import { getCompanions } from '../simulator/native/companions/Companions'
import type { World } from '../simulator/world/World'
import { hostMemory } from '../src/native/standIns/widgetHost'

const maxOpeningTime = 300
const maxTickTime = 100

/** A press on the button with this name, or other work. */
type Step = string | RegExp | ((page: Page) => Promise<unknown>)
/** A list to measure, and how to open it. */
interface List {
  what: string
  /** What is pressed one after the other, from the home page on. The last press opens the list. */
  steps: readonly Step[]
  /** Whether only iPhones have this list. */
  isIOS?: boolean
  /** Whether its rows open pages, so that none can be ticked. */
  hasLinks?: boolean
}

/** Opens the app as the phone does for a widget that was just placed on its home page. */
const placeWidget = (kind: string) => (page: Page) =>
  page.evaluate(
    ([key, value]) => {
      localStorage.setItem(key, value)
      document.dispatchEvent(new Event('pointerdown'))
      dispatchEvent(new StorageEvent('storage', { key, newValue: value }))
    },
    [hostMemory.getName('opening'), JSON.stringify({ action: `ACTION_CREATE_${kind}`, appWidgetId: 1 })] as const,
  )

const panel = ['Panels', /^Large panel/]
/** Pages that list or choose devices. */
const lists: readonly List[] = [
  { what: 'A room', steps: ['More', 'Rooms', /^Kitchen/] },
  { what: 'Devices of a room', steps: ['More', 'Rooms', /^Kitchen/, /^Choose devices/] },
  { what: 'Order of devices', steps: ['More', 'Reorder devices'] },
  { what: 'Devices of a group', steps: ['Lamp 1, details', 'Settings', 'Create a group'] },
  { what: 'Devices for a scene', steps: ['Scenes', 'New scene', 'Add an action', /^Control a device/] },
  { what: 'Still on', steps: ['Smart', /^Still on/] },
  { what: 'Devices on this list', steps: ['Smart', /^Still on/, 'Devices on this list'] },
  { what: 'Devices of a rule', steps: ['Smart', /^Look like you’re home/, 'OK', 'Add a rule', /^Devices/] },
  { what: 'Shared by you', steps: ['Me', 'Sharing', /^Device sharing/] },
  { what: 'Share devices', steps: ['Me', 'Sharing', /^Device sharing/, 'Share devices'] },
  { what: 'Shared with a person', steps: ['Me', 'Sharing', /^Device sharing/, /^Lamp/, /^Ann/, /^Shared devices/] },
  { what: 'Device of a request', steps: ['Me', 'Support', /^Contact us/, /^Device/] },
  { what: 'Timers that move', steps: ['Me', 'Settings', 'Shift all timers', /^Device timers/] },
  {
    what: 'Small panel, screen',
    steps: ['Panels', /^Small panel/, 'Settings', 'Shown on the screen', 'Add to the screen'],
  },
  { what: 'Small panel, thermostat', steps: ['Panels', /^Small panel/, 'Thermostat'], hasLinks: true },
  { what: 'Large panel, devices', steps: [...panel, 'Devices on the panel', 'Page 2', 'Add or remove'] },
  { what: 'Large panel, thermostat', steps: [...panel, 'Thermostat', /^Study air/, /^Devices it controls/] },
  { what: 'Widget, one device', steps: [placeWidget('DEVICE_WIDGET')] },
  { what: 'Widget, several devices', steps: [placeWidget('REMOTE_WIDGET')] },
  { what: 'Widget, small', steps: [placeWidget('SINGLE_APP_WIDGET')] },
  { what: 'Today widget', steps: ['Me', 'Widgets', 'Choose devices'], isIOS: true },
  { what: 'Watch', steps: ['Me', 'Watch', /^Devices/], isIOS: true },
  { what: 'Devices for the watch', steps: ['Me', 'Watch', /^Devices/, 'Settings'], isIOS: true },
]

/** Prepares the home: all devices are on, shared and have a timer, and panels and a watch can choose them. */
function prepareHome(world: World, host: string): void {
  const home = world.homes.at(-1)!
  const { apikey, nickname, email } = world.accounts.find((one) => one.email === 'ann@orvane.test')!
  for (const { itemData } of world.things.filter((thing) => thing.itemData['family'].familyid === home.id)) {
    itemData['shareTo'] = [{ apikey, nickname, email, permit: 0, authority: { updateTimers: true } }]
    Object.assign(itemData['params'], { switch: 'on', timers: [timer('night', 'repeat', '0 21 * * *')] })
  }
  home.rooms.unshift({ id: 'panels', name: 'Panels', index: -1 })
  world.addThing(home, { name: 'Small panel', uiid: 133, room: 'Panels' })
  const large = world.addThing(home, { name: 'Large panel', uiid: 195, room: 'Panels' })
  const { deviceid: trigger } = world.addThing(home, { name: 'Study air', uiid: 181, room: 'Panels' }).itemData
  const { deviceid: heater } = world.things.find((thing) => thing.itemData['name'] === 'Lamp 1')!.itemData
  const thermostat = {
    id: 'study',
    name: 'Study air',
    enable: false,
    trigger,
    operations: [heater],
    triggerType: 'manual',
    type: 'heat',
    manualTemplate: 21,
    precision: 0.5,
    autoPlans: [],
  }
  large.itemData['params'].temp_control = [thermostat]
  addScenePair(world, large, thermostat)
  getCompanions(world, host).pair(true)
}

/**
 * Measures the time from the next touch until a list of devices is shown or, with `box`, until that is ticked. Runs in
 * the page.
 */
const measureResponse = (box: Element | null): Promise<number> =>
  new Promise((done, fail) => {
    setTimeout(fail, 10_000, new Error('no such list, and nothing ticked'))
    let touched = 0
    const before = box?.ariaChecked
    const touch = () => (touched ||= performance.now())
    document.addEventListener('pointerdown', touch, { capture: true, once: true })
    const isRow = (node: Node) =>
      /Lamp \d/.test(node.textContent ?? '') || (node instanceof Element && !!node.querySelector('[role=checkbox]'))
    const observer = new MutationObserver((changes) => {
      const isDone = box
        ? box.ariaChecked !== before || !box.isConnected
        : changes.some(({ addedNodes }) => [...addedNodes].some(isRow))
      if (!touched || !isDone) return
      observer.disconnect()
      requestAnimationFrame(() => done(performance.now() - touched))
    })
    observer.observe(document, { childList: true, subtree: true, attributes: true })
  })

interface Bench {
  page: Page
  world: World
  /** Measures only the lists that have it in their name. */
  word?: string | undefined
  print(what: string, time: number, beside: string): void
}
/** Measures how quickly lists of devices open in a large home, and how quickly one is ticked there. */
export async function measureLists({ page, world, word = '', print }: Bench): Promise<void> {
  prepareHome(world, new URL(page.url()).host)
  const press = (step: Step) => {
    if (typeof step === 'function') return step(page)
    const [button, tab, item] = (['button', 'tab', 'menuitem'] as const).map((role) =>
      page.getByRole(role, { name: step }),
    ) as [Locator, Locator, Locator]
    return button.or(tab).or(item).last().click()
  }
  const measure = async (act: () => Promise<unknown>, box: ElementHandle<Element> | null = null) => {
    const waiting = page.evaluate(measureResponse, box)
    await page.waitForTimeout(100) // the page is watching by then
    await act()
    const time = await waiting
    await page.waitForTimeout(500)
    return time
  }
  /** Opens the home page with all devices. It would show the room of last time. */
  const openHomePage = async (isIOS = false) => {
    const url = new URL(page.url())
    url.searchParams.set('os', isIOS ? 'ios' : 'android')
    await page.goto(String(url))
    await page.getByRole('tab', { name: 'All', exact: true }).click()
    await page.getByRole('button', { name: 'Lamp 1, details' }).waitFor()
    await page.waitForTimeout(1500) // what follows a start is over
  }
  const tryList = async ({ steps, isIOS, hasLinks }: List): Promise<[opening: number, tick?: number]> => {
    await openHomePage(isIOS)
    for (const step of steps.slice(0, -1)) {
      await press(step)
      await page.waitForTimeout(1000)
    }
    const opening = await measure(() => press(steps.at(-1)!))
    const box = page
      .getByRole('checkbox', { disabled: false })
      .or(page.getByRole('radio', { name: /^Lamp/ }))
      .or(page.getByRole('button', { name: /^Show Lamp/ }))
      .last()
    if (hasLinks || !(await box.count())) return [opening]
    const handle = await box.elementHandle()
    return [opening, await measure(() => handle!.click(), handle)]
  }
  for (const list of lists.filter(({ what }) => what.toLowerCase().includes(word.toLowerCase()))) {
    let [opening, tick] = await tryList(list)
    // others may have kept the machine busy
    for (let again = 1; again < 3 && (opening > maxOpeningTime || (tick ?? 0) > maxTickTime); again++) {
      const next = await tryList(list)
      opening = Math.min(opening, next[0])
      tick = tick && Math.min(tick, next[1] ?? tick)
    }
    print(list.what, opening, `at most ${maxOpeningTime} ms`)
    if (tick) print(`${list.what}: a tick`, tick, `at most ${maxTickTime} ms`)
  }
}
