import type { ElementHandle, Page } from 'playwright-core'
import type { World } from '../simulator/world/World'

type Names = readonly (string | RegExp)[]

/** Pages that list or choose devices, by what is pressed from the home page on; where there are boxes, one is ticked. */
const lists: readonly [what: string, way: Names][] = [
  ['A room', ['More', 'Rooms', /^Kitchen/]],
  ['Devices of a room', ['More', 'Rooms', /^Kitchen/, /^Choose devices/]],
  ['Order of devices', ['More', 'Reorder devices']],
  ['Devices of a group', ['Lamp 1, details', 'Settings', 'Create a group']],
  ['Devices for a scene', ['Scenes', 'New scene', 'Add an action', /^Control a device/]],
  ['Still on', ['Smart', /^Still on/]],
  ['Devices on this list', ['Smart', /^Still on/, 'Devices on this list']],
  ['Devices of a rule', ['Smart', /^Look like you’re home/, 'OK', 'Add a rule', /^Devices/]],
  ['Share devices', ['Me', 'Sharing', /^Device sharing/, 'Share devices']],
  ['Device of a request', ['Me', 'Support', /^Contact us/, /^Device/]],
  ['Small panel, screen', ['Panels', /^Small panel/, 'Settings', 'Shown on the screen', 'Add to the screen']],
  ['Small panel, thermostat', ['Panels', /^Small panel/, 'Thermostat']],
  ['Large panel, devices', ['Panels', /^Large panel/, 'Devices on the panel', 'Page 2', 'Add or remove']],
]

/** Runs in the page: from the next touch to the first picture of such a list, or of a box that has changed. */
const waitFor = (box: Element | null): Promise<number> =>
  new Promise((done) => {
    let touched = 0
    const before = box?.ariaChecked
    const touch = () => (touched ||= performance.now())
    document.addEventListener('pointerdown', touch, { capture: true, once: true })
    const isRow = (node: Node) =>
      /Lamp \d/.test(node.textContent ?? '') || (node instanceof Element && !!node.querySelector('[role=checkbox]'))
    const observer = new MutationObserver((changes) => {
      const isDone = box ? box.ariaChecked !== before : changes.some(({ addedNodes }) => [...addedNodes].some(isRow))
      if (!touched || !isDone) return
      observer.disconnect()
      requestAnimationFrame(() => done(performance.now() - touched))
    })
    observer.observe(document, { childList: true, subtree: true, attributes: true })
  })

/** In a large home of which something is on. */
export async function measureLists(
  page: Page,
  world: World,
  tell: (what: string, time: number, beside: string) => void,
) {
  const home = world.homes.at(-1)!
  home.rooms.unshift({ id: 'panels', name: 'Panels', index: -1 })
  world.addThing(home, { name: 'Small panel', uiid: 133, room: 'Panels' })
  world.addThing(home, { name: 'Large panel', uiid: 195, room: 'Panels' })

  const find = (name: string | RegExp) =>
    page
      .getByRole('button', { name })
      .or(page.getByRole('tab', { name }))
      .or(page.getByRole('menuitem', { name }))
      .last()
  const measure = async (press: () => Promise<unknown>, box?: ElementHandle<Element> | null) => {
    const waiting = box ? box.evaluate(waitFor) : page.evaluate(waitFor, null)
    await page.waitForTimeout(100) // the page is watching by then
    await press()
    const time = await waiting
    await page.waitForTimeout(500)
    return time
  }
  /** The home page shows the room of last time. */
  const begin = async () => {
    await page.reload()
    await page.getByRole('tab', { name: 'All', exact: true }).click()
    await page.getByRole('button', { name: 'Lamp 1, details' }).waitFor()
    await page.waitForTimeout(1500) // what follows a start is over
  }
  for (const [what, way] of lists) {
    await begin()
    for (const name of way.slice(0, -1)) {
      await find(name).click()
      await page.waitForTimeout(1000)
    }
    tell(what, await measure(() => find(way.at(-1)!).click()), 'at most 300 ms')
    const box = page.getByRole('checkbox', { disabled: false }).last()
    if (!(await box.count())) continue
    const handle = await box.elementHandle()
    tell(`${what}: a tick`, await measure(() => handle!.click(), handle), 'at most 100 ms')
  }
  await begin()
}
