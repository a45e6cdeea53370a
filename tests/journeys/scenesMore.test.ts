/*
 * Follows scenes through their whole life in the app: made by hand or from an idea, run, looked up
 * in the history, shifted in time and repaired when a device changes. Steps on the screen
 * alternate with changes made straight in the simulator's world, such as a device going offline or
 * a cloud request set to fail, and the outcome is mostly polled there. The helpers share one
 * `phone` variable, so a test must open the app and set it before it uses them.
 */
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import type { Params } from '../../simulator/world/types'
import { openHome, press } from './atHome'
import { called, scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const getState = (name: string): Params => findThing(name).itemData['params']
const findScene = (name: string) => getSceneBook(simulator.world).scenes.find((scene) => scene['name'] === name)!
/**
 * Looks at the first action alone, so the order in which a test adds its actions matters.
 */
const getFirstAction = (name: string): Params => findScene(name)['operations'][0].deviceInfo

/**
 * Each test replaces this page with its own, either through `openScenes` or directly.
 */
let phone: Page
const chooseRadio = (name: string) => phone.getByRole('radio', { name: called(name) }).click()
/**
 * A text can be on the screen more than once; the last match is the one waited for.
 */
const expectText = (text: string | RegExp) => phone.getByText(text).last().waitFor()

async function openScenes(tab = 'Tap to run'): Promise<void> {
  phone = await openHome(simulator)
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: tab }).click()
}
async function addAction(device: string): Promise<void> {
  await press(phone, 'Add an action')
  await press(phone, 'Control a device')
  await (await scrollTo(phone, phone.getByRole('button', { name: called(device) }))).click()
}

// One test below takes this lamp offline and leaves it so; the others need it reachable.
beforeEach(() => simulator.world.setOnline(findThing('Bedside lamp'), true))

test('a scene can control devices that only a plug-in knows, with the plug-in’s own choices', async () => {
  await openScenes()
  await press(phone, 'New scene')
  await addAction('Desk fan')
  await chooseRadio('Work mode, Manual')
  // The work mode decides about the temperature: “Manual” switches it on, “Automatic” switches it
  // off. The test goes back to “Manual” because the temperature is filled in next.
  await phone.getByRole('switch', { name: 'Target temperature', checked: true }).waitFor()
  await chooseRadio('Work mode, Automatic')
  await phone.getByRole('switch', { name: 'Target temperature', checked: false }).waitFor()
  await chooseRadio('Work mode, Manual')
  await phone.getByRole('textbox', { name: 'Target temperature' }).fill('22.5')
  await press(phone, 'Save')
  await expectText(/^Work mode Manual, Target temperature 22.5 ℃/)

  await addAction('Study curtain')
  // The plug-in sits in a frame within a frame, and both bear the same title. A frame locator is
  // looked up at each use, so this one still works when the plug-in is opened a second time below.
  const plugin = phone.frameLocator('iframe[title="Study curtain"]').frameLocator('iframe[title="Study curtain"]')
  await plugin.getByRole('button', { name: 'Half open' }).click()
  await plugin.getByRole('button', { name: 'Save' }).click()
  // Opens the finished action again, to see that the plug-in gets back the choice it had saved.
  await press(phone, /^Study curtain, Open to 50/)
  await plugin.locator('button[aria-pressed=true]', { hasText: 'Half open' }).waitFor()
  await plugin.getByRole('button', { name: 'Close' }).click()
  await plugin.getByRole('button', { name: 'Save' }).click()
  await expectText(/^Curtain Close/)

  await press(phone, 'Save')
  await phone.getByLabel('Scene name').fill('Warm study')
  await press(phone, 'Save')
  await phone.getByRole('heading', { name: 'Scene saved' }).waitFor()
  // The temperature is stored in tenths of a degree: 22.5 typed above becomes 225.
  await expect.poll(() => getFirstAction('Warm study')['params']).toMatchObject({ workMode: '0', targetTemp: 225 })
  await press(phone, 'Try it now')
  await expect.poll(() => getState('Study curtain')['curtainAction']).toBe('close')
  await expect.poll(() => getState('Desk fan')).toMatchObject({ workMode: '0', targetTemp: 225 })
})

test('the scene history lists all runs, and shows which action has failed', async () => {
  await openScenes()
  // The kettle must be offline before the scene runs, so that this one action fails.
  simulator.world.setOnline(findThing('Kettle'), false)
  await press(phone, /^Cooking,/)
  await phone.getByRole('alert').first().waitFor()
  await settle(phone)
  // Back online before the history opens: the entry has to tell how things were during the run,
  // not how they are now.
  simulator.world.setOnline(findThing('Kettle'), true)
  await press(phone, 'Scene history')
  await phone.getByRole('heading', { name: 'Today' }).waitFor()
  await phone.getByRole('heading', { name: 'Yesterday' }).waitFor()
  await press(phone, /^Cooking, .*Kettle: Was offline/)
  await phone.getByLabel('Turn on Kettle, Was offline').waitFor()

  // Set only after the first entries are on the screen, so that the fault hits the request for
  // older ones. It strikes once, and the retry further down succeeds.
  simulator.world.troubles.set('SMART_SCENE_V2_GET_HISTORY_NEW', { error: 500, times: 1 })
  // The wait starts before the scrolling and is awaited together with it. Started afterwards, it
  // could miss the message.
  const told = expectText('No response. Try again in a moment.') // it shows only for a moment
  // The wheel scrolls whatever lies under the pointer, so the pointer has to be over the list
  // first.
  await phone.mouse.move(195, 500)
  /** Scrolls down, so that more of the history loads. Returns how many of the faults set above are still to come. */
  const scrollAndCountFaults = async () => {
    await phone.mouse.wheel(0, 600) // a slow phone is still drawing the rows: there may be nothing to scroll yet
    return simulator.world.troubles.size
  }
  await Promise.all([told, expect.poll(scrollAndCountFaults, { interval: 200 }).toBe(0)])
  // Entries that were loaded before the fault must stay on the screen.
  await expect.poll(() => phone.getByRole('button', { name: /^(Wake up|Evening light), / }).count()).toBeGreaterThan(0)
  await press(phone, /^Couldn’t load more/)
  // The label marks the end of the history, so reaching it shows that loading went on after the
  // retry.
  await scrollTo(phone, phone.getByLabel('That’s everything'))
  await phone
    .getByRole('button', { name: /^Wake up, / })
    .last()
    .click()
  await press(phone, 'All runs of this scene')
  await phone.getByRole('heading', { name: 'Wake up' }).waitFor()
  await phone.getByText('All done').first().click()
  await phone.getByLabel('Turn on Bedside lamp, All done').last().waitFor()
})

test('an idea is turned into a scene with the devices of this home; the name of a missing device can be copied', async () => {
  await openScenes('Ideas')
  await press(phone, /^Coming home/)
  await expectText('Turn on Desk lamp')
  await expectText('Turn on Bedside lamp')
  // A lamp that must not be offered here. The two waits before this line make sure that the list
  // of actions is already drawn, as a count of 0 would also fit an empty page.
  await expect.poll(() => phone.getByText('Studio lamp').count()).toBe(0)
  await press(phone, 'Use this idea')
  await expect.poll(() => phone.getByLabel('Scene name').inputValue()).toBe('Coming home')
  await press(phone, 'Save')
  await press(phone, 'Done')
  await phone.getByRole('button', { name: 'Coming home, Maple Street', exact: true }).waitFor()
  await expect
    .poll(() => findScene('Coming home')['index'])
    .toBe(Math.min(...getSceneBook(simulator.world).scenes.map(({ index }) => index)))

  // Without these permissions the page couldn't read the clipboard back for the check below.
  await phone.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await phone.getByRole('tab', { name: 'Ideas' }).click()
  await press(phone, /^Fresh air when it’s hot/)
  await press(phone, /^Smart fan/)
  await press(phone, 'Copy')
  await expect.poll(() => phone.evaluate(() => navigator.clipboard.readText())).toBe('Orvane Smart fan')
})

test('“Shift all timers” moves the times of scenes and their days; timers of offline devices stay unchanged', async () => {
  const lamp = findThing('Bedside lamp')
  const timer = { mId: 'night', type: 'repeat', tessaly_timer_type: 'repeat', enabled: 1, do: { switch: 'off' } }
  // The timer is reported while the lamp is still online, and only then is the lamp cut off. The
  // time is a cron expression: minute 30, hour 21, each Monday.
  simulator.world.report(lamp, { timers: [{ ...timer, at: '30 21 * * 1' }] })
  simulator.world.setOnline(lamp, false)
  phone = await openHome(simulator)
  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  await press(phone, 'Settings')
  /** Moves the chosen times of this kind with the page “Shift all timers”. */
  const shiftTimes = async (kind: string | RegExp, ...times: RegExp[]) => {
    await press(phone, 'Shift all timers')
    await press(phone, kind)
    for (const name of times) await (await scrollTo(phone, phone.getByRole('checkbox', { name }))).click()
    await press(phone, 'Next')
    await press(phone, 'Shift')
  }
  // The page's own suggestion is kept, which moves times by one hour. 23:30 on Saturday passes
  // midnight and becomes 00:30 on Sunday, so the day has to move along with the hour.
  await shiftTimes('When scenes start', /^Sat at 23:30, Late lamp/)
  await phone.getByText('Sun at 00:30').waitFor()
  await press(phone, 'Done')
  const { condition, optRanges } = findScene('Late lamp')
  await expect
    .poll(() => (condition.triggers as Params[]).map(({ timerInfo }) => timerInfo))
    .toMatchObject([
      { days: [1], hour: 0, minute: 30 },
      { days: [2, 4], hour: 5, minute: 15 },
    ])

  await shiftTimes('When scenes can run', /^05:00 – 06:00.*Late lamp/)
  await phone.getByText(/^06:00 – 07:00/).waitFor()
  await press(phone, 'Done')
  // The first range is compared with the one read before this shift, as only the range from 05:00
  // to 06:00 was ticked.
  await expect
    .poll(() => findScene('Late lamp')['optRanges'])
    .toMatchObject([optRanges[0], { startHour: 6, endHour: 7 }])

  await shiftTimes('Device timers', /Bedside lamp/)
  await phone.getByText('Bedside lamp · Not changed').waitFor()
  // Still 21:30 on Monday: the app can't reach the lamp, so it must not pretend that the timer has
  // moved.
  await expect.poll(() => getState('Bedside lamp')['timers'][0].at).toBe('30 21 * * 1')
})

test('in the single list, an automation that can’t be turned off stays on, and a message says so', async () => {
  await openScenes()
  await press(phone, 'Show all in one list')
  // The state is part of the search, so finding the switch also proves whether it's on or off.
  const getSwitch = (checked: boolean) => phone.getByRole('switch', { name: 'Evening light', checked })
  await scrollTo(phone, getSwitch(true))
  // Only changes fail; reading goes on as usual, so the list still loads. The answer has HTTP
  // status 200 and carries the error in its body.
  await phone.route('**/region/**', (route) =>
    route.request().method() === 'PUT' ? route.fulfill({ json: { error: 500 } }) : route.continue(),
  )
  await getSwitch(true).click()
  await expectText(/That didn.t work/)
  await getSwitch(true).waitFor()
  // The choice of the single list has to outlast the reload: “Show on pages” is offered only if
  // the app still knows it.
  await phone.reload()
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await press(phone, 'Show on pages')
  await phone.getByRole('tab', { name: 'Automations' }).waitFor()
})

test('after a relay was set to drive a motor elsewhere, the app offers to correct the scenes that no longer fit', async () => {
  const { world } = simulator
  const pumps = findThing('Pumps')
  // A copy made before the relay is changed, which the last line of the test reports back.
  const before = { ...pumps.itemData['params'] }
  const on = [0, 1].map((outlet) => ({ outlet, switch: 'on' }))
  const createAction = (name: string, params: Params) => ({
    actionType: 'device',
    deviceInfo: { deviceid: findThing(name).itemData['deviceid'], params },
  })
  const operations = [createAction('Pumps', { switches: on }), createAction('Desk lamp', { switch: 'on' })]
  const home = world.homes.find(({ name }) => name === 'Maple Street')!
  // Put into the scene book directly, before the app opens, so that the app meets it as an
  // existing scene.
  getSceneBook(world).add(home, { name: 'Water', sceneType: 'manual', operations, optRanges: [] })
  await openScenes()
  await phone.getByRole('button', { name: called('Water') }).waitFor()
  world.report(pumps, { workMode: 2, switches: on.map((one) => ({ ...one, switch: 'off' })) })
  await press(phone, 'Some scenes no longer fit their devices')
  await expectText(/: Water$/)
  await press(phone, 'Change them')
  // Only the action for the relay is gone. The comparison is exact, so the lamp's action must come
  // through unchanged.
  await expect.poll(() => findScene('Water')['operations']).toEqual([operations[1]])
  await expect.poll(() => phone.getByText('Some scenes no longer fit their devices').count()).toBe(0)
  world.report(pumps, before)
})
