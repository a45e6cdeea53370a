// node --import tsx tests/phone/start.ts [android|ios] [all]: starts the program that `npm run bundle:…` has made, and
// walks through it. Browsers know more than the engine of phones: what journeys find in order may still fail there.
import { runInContext } from 'node:vm'
import { readPlainRoutes } from '../../scripts/shots/plainRoutes'
import { demoAccount } from '../../simulator/homes/demo'
import { serve } from '../../simulator/serve'
import { compileFor } from './inProgram'
import { type PhoneSystem, startProgram } from './phone'
import type { View } from './screen'
import { addMissingTypes } from './types'

const system = (process.argv[2] ?? 'android') as PhoneSystem
/** Shows all pages. Otherwise each system shows half of them. */
const isAll = process.argv[3] === 'all'
const folder = `dist-phone/${system}`
const pageTimeout = 60_000 // for a page, on a busy machine
let app: ReturnType<typeof startProgram> | undefined
/** What the test is doing, for the message about a fault. */
let step = 'starting'
/** All that the app has logged. */
let log = ''
/** The faults of all pages, which are reported in the end. Before it is set, the first fault ends the run. */
let faults: string[] | undefined

/** Ends the run with a message about this error. */
function fail(error: unknown): never {
  console.error(`✗ The program for ${system}, ${step}: ${(error as Error)?.stack ?? error}`)
  console.error(`On its screen: ${app?.screen.read() || 'nothing'}`)
  process.exit(1)
}
/** Keeps a fault for the end, or ends the run with it. */
function handleFault(error: unknown): void {
  if (!faults) fail(error)
  faults.push(`${step}: ${(error as Error)?.stack?.split('\n').slice(0, 6).join('\n') ?? error}`)
}
/** Ignores errors about native modules that aren’t simulated here, as the app does without them. */
const onError = (error: unknown) => void (String(error).includes('is not available here') || handleFault(error))
process.on('uncaughtException', onError)
process.on('unhandledRejection', onError)

/** Requests that the network has lost, and the errors that the app logs about them. */
const lost: string[] = []
const unanswered = /TypeError(: Network request failed|, connected|\$?$)/
const fault = /\b(Type|Reference|Syntax|Range)Error\b|is not (a function|a constructor|defined)\b|Cannot read prop/
/** Looks for errors of the program in the app's log, as the app catches some by itself. */
function onLog(text: string): void {
  log += text
  const isFault = (entry: string) =>
    !entry.startsWith('$$info') && fault.test(entry) && !(lost.length && unanswered.test(entry))
  const line = text.split('\n').find(isFault)
  if (line) handleFault(`the log says ${line}`)
}

/** Waits until `look` returns something. Ends the run if that takes too long. */
async function waitFor<T>(what: string, look: () => T | undefined | false): Promise<T> {
  step = `waiting for ${what}`
  for (const end = Date.now() + pageTimeout; Date.now() < end; await new Promise((done) => setTimeout(done, 20))) {
    const found = look()
    if (found) return found
  }
  return fail(`${what} never came`)
}
/** Waits for a view. */
const find = (what: string, fits: (view: View, name: string) => unknown) => waitFor(what, () => app!.screen.find(fits))
/** Waits for these texts. */
const see = (...names: string[]) =>
  Promise.all(names.map((wanted) => find(`“${wanted}”`, (_, name) => name === wanted)))

/** Sends an event to the button or field with this name. */
async function touch(wanted: string, event: string, payload: object = {}): Promise<void> {
  const view = await waitFor(`“${wanted}”`, () => app!.screen.findButton(wanted))
  step = `after ${event} on “${wanted}”`
  app!.screen.sendEvent(view, event, payload)
}
const press = (name: string) => touch(name, 'topClick')
const type = (name: string, text: string) => touch(name, 'topChange', { text, eventCount: 1 })
/** Waits until the menu has closed. Its entries are hidden a moment before, which is longer on a busy machine. */
async function waitForClosedMenu(): Promise<void> {
  await waitFor('the menu to close', () => !app!.screen.find((_, name) => name === 'Scan a code'))
  await new Promise((done) => setTimeout(done, 1000))
}
const goBack = () => (system === 'ios' ? press('Back') : app!.emit('hardwareBackPress'))
/** Waits until nothing has been rendered for a moment. */
async function settle(): Promise<void> {
  const end = Date.now() + 1000
  for (let before = -1; before !== app!.screen.getRenderCount() && Date.now() < end;) {
    before = app!.screen.getRenderCount()
    await new Promise((done) => setTimeout(done, 30))
  }
}

/**
 * Checks that pages side by side lie from left to right. Phones count the scrolling from the left, so “Next” would lead back
 * otherwise.
 */
function checkPagers(): void {
  if (app!.screen.readPagers().includes('rtl')) throw new Error('Pages side by side lie from right to left')
}

/** Checks that the first press counts in lists beside a text field, such as the results of a search. */
function checkLists(): void {
  const [list] = app!.screen.readUnresponsiveLists()
  if (list) throw new Error(`Beside a field, the first press in this list only closes the keyboard: ${list}`)
}

const started = Date.now()
const home = await serve({ port: 0, built: folder })
addMissingTypes(home.world)
const onLost = (why: string) => void lost.push(why)
const phone = { system, folder, home: home.url, storage: new Map<string, string>(), onError, onLog, onLost }
app = startProgram(phone)
app.showApp()

await press('Skip')
await type('Email', demoAccount.email)
await type('Password', demoAccount.password)
await press('Sign in')
await see('Living room')
/** How many modules run before the first card. A cheap phone waits for them. */
const { modulesRun } = app.engine
const maxModules = 1900
if (modulesRun > maxModules) fail(`${modulesRun} modules run before the first card: ${maxModules} are enough`)

const lamp = home.world.things.find(({ itemData }) => itemData['name'] === 'Desk lamp')!.itemData
const isOn = () => lamp['params'].switch === 'on'
const wasOn = isOn()
await press('Desk lamp')
await waitFor('the lamp to hear of it', () => isOn() !== wasOn)
await press('Desk lamp, details')
await see('Countdown')
await press('Settings')
await see('Firmware name', 'Delete device')
await goBack()
await goBack()

await press('Scenes')
await press('Edit Party')
await see('Edit scene', 'Turn on Desk lamp')
await goBack()

await press('Home')
await press('Add device')
await see('Scan a code')
await press('Add device')
await see('Your new device, in three steps')
await goBack()
await waitForClosedMenu()

await press('Add device')
app.willSay('denied')
await press('Scan a code')
if (system === 'ios') await press('Cancel') // it has told where to allow it
else await see('Why Orvane needs this')
await waitForClosedMenu()
await press('Add device')
app.willSay('granted')
await press('Scan a code')
const camera = await find('the camera', (view) => view.type === 'QrCodeView')
app.screen.sendEvent(camera, 'topCode', { text: 'https://orvane.link/add-ap-device?id=1000a90b02' })
await see('Connect it to your Wi-Fi')

const besideCode = await compileFor(folder, 'beside')
if (system === 'ios') {
  // A second phone, whose texts are read from right to left; it takes the way through all pages
  app = startProgram({ ...phone, storage: new Map(), language: 'ar' })
  app.showApp()
  await press('التالي')
  await see('لمسة واحدة لأشياء كثيرة')
  checkPagers()
  await press('تخطٍّ')
  await type('البريد الإلكتروني', demoAccount.email)
  await type('كلمة المرور', demoAccount.password)
  await press('تسجيل الدخول')
  await see('Living room')
}
/** The functions of `beside.ts`, which runs in the same engine as the app. */
const beside = runInContext(besideCode, app.engine)
await waitFor('the whole home', beside.isHomeWhole)
if (system === 'android') {
  app.setInBackground(true)
  let answer: unknown
  beside.requestProfile().then((reply: unknown) => (answer = reply), fail)
  await waitFor('the cloud’s answer in the background', () => answer)
  app.setInBackground(false)

  app.emit('onOpeningTask', { action: 'ACTION_CREATE_DEVICE_WIDGET', appWidgetId: 7 })
  await waitFor('what widgets sign with', () => phone.storage.has('has_DEVICE_REQUEST_AT'))
  await beside.placeWidget('Desk lamp')
  let drawn: any
  const widget = startProgram({ ...phone, onWidget: (payload) => (drawn = payload) }, 'widget.device')
  const data = { action: 'ACTION_CLICK_DEVICE_WIDGET', appWidgetId: 7, deviceid: lamp['deviceid'] }
  for (const time of ['first', 'second']) {
    const before = isOn()
    step = `after the ${time} touch on a widget`
    await widget.runTask('HeadLessDeviceWidgetDispatcher', data)
    const { isOff } = drawn.deviceWidgetData[7].detailInfo[0]
    if (isOn() === before || isOff === isOn()) fail(`the lamp is on: ${isOn()}, the widget says ${!isOff}`)
  }
}

faults = []
let count = 0
/** All pages, and how to press a button there. Long lists render only their first rows here, so others can't be pressed. */
const pages = beside.getPages(readPlainRoutes(), async (name: string) => {
  await settle()
  const view = app!.screen.findButton(name)
  if (view) app!.screen.sendEvent(view, 'topClick', {})
  await settle()
  return Boolean(view)
})
if (system === 'ios') {
  await pages.find(({ name }: { name: string }) => name.endsWith('SmartCenterScreen chosen')).open()
  await waitFor('the cameras', () => app!.screen.readPagers().length)
  checkPagers()
}
/** Each system shows every second page, from this one on. */
const firstPage = system === 'android' ? 0 : 1
for (const [index, { name, open }] of pages.entries()) {
  if (!isAll && index % 2 !== firstPage) continue
  step = `on the page ${name}`
  try {
    if (!(await open())) continue
    count++
    await settle()
    checkPagers()
    checkLists()
  } catch (error) {
    handleFault(error)
  }
}
if (lost.length) console.log(`${lost.length} requests got no answer: ${[...new Set(lost)].slice(0, 5).join('\n')}`)
if (isAll) console.log(`Never opened: ${beside.getUnseen().join(' ')}`)
if (faults.length) fail(faults.join('\n\n'))

const end = 'the walk is over'
app.emit('sendLog', end)
await waitFor('the log', () => log.includes(end))
console.log(
  `✓ the program for ${system}: ${modulesRun} modules before the first card, ${count} pages (${((Date.now() - started) / 1000).toFixed(1)} s)`,
)
process.exit(0)
