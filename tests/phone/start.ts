// node --import tsx tests/phone/start.ts: starts the program that `npm run bundle:android` has made, and walks through it.
// Browsers know more than the engine of phones: what the journeys find in order may still fail there.
import { demoAccount } from '../../simulator/homes/demo'
import { serve } from '../../simulator/serve'
import { startPhone } from './phone'
import type { View } from './screen'

const folder = 'dist-phone/android'
const patience = 60_000 // for a page, on a busy machine
let phone: ReturnType<typeof startPhone> | undefined
let step = 'starting'
let log = ''

function fail(error: unknown): never {
  console.error(`✗ The phone’s program, ${step}: ${(error as Error)?.stack ?? error}`)
  console.error(`On its screen: ${phone?.screen.read() || 'nothing'}`)
  process.exit(1)
}
/** The app does without the native modules that aren’t played here. */
const onError = (error: unknown) => void (String(error).includes('is not available here') || fail(error))
process.on('uncaughtException', onError)
process.on('unhandledRejection', onError)

const fault = /\b(Type|Reference|Syntax|Range)Error\b|is not (a function|a constructor|defined)\b|Cannot read prop/
/** What the app has caught by itself stands in its log; a fault in the program is one all the same. */
function onLog(text: string): void {
  log += text
  const line = text.split('\n').find((entry) => fault.test(entry))
  if (line) fail(`the log says ${line}`)
}

async function waitFor<T>(what: string, look: () => T | undefined): Promise<T> {
  step = `waiting for ${what}`
  for (const end = Date.now() + patience; Date.now() < end; await new Promise((done) => setTimeout(done, 50))) {
    const found = look()
    if (found) return found
  }
  return fail('it never came')
}
const find = (what: string, fits: (view: View, name: string) => unknown) =>
  waitFor(what, () => phone!.screen.find(fits))
const see = (...names: string[]) =>
  Promise.all(names.map((wanted) => find(`“${wanted}”`, (_, name) => name === wanted)))

async function touch(wanted: string, event: string, payload: object = {}): Promise<void> {
  const view = await find(`“${wanted}”`, ({ props }, name) => props['onClick'] && name === wanted)
  step = `after ${event} on “${wanted}”`
  phone!.screen.tell(view, event, payload)
}
const press = (name: string) => touch(name, 'topClick')
const type = (name: string, text: string) => touch(name, 'topChange', { text, eventCount: 1 })
const goBack = () => phone!.emit('hardwareBackPress')

const started = Date.now()
const home = await serve({ port: 0, built: folder })
phone = startPhone(folder, home.url, onError, onLog)

await press('Skip')
await type('Email', demoAccount.email)
await type('Password', demoAccount.password)
await press('Sign in')
await see('Living room')

const lamp = home.world.things.find(({ itemData }) => itemData['name'] === 'Desk lamp')!.itemData
const state = lamp['params'].switch
await press('Desk lamp')
await waitFor('the lamp to hear of it', () => lamp['params'].switch !== state)
await press('Desk lamp, details')
await see('Countdown')
await press('Settings')
await see('Firmware name', 'Delete device')
goBack()
goBack()

await press('Scenes')
await press('Edit Party')
await see('Edit scene', 'Turn on Desk lamp')
goBack()

await press('Home')
await press('Add device')
await see('Scan a code')
await press('Add device')
await see('Your new device, in three steps')
goBack()
await waitFor('the menu to close', () => !phone!.screen.find((_, name) => name === 'Scan a code'))

await press('Add device')
await press('Scan a code')
const camera = await find('the camera', (view) => view.type === 'QrCodeView')
phone.screen.tell(camera, 'topCode', { text: 'https://orvane.link/add-ap-device?id=1000a90b02' })
await see('Connect it to your Wi-Fi')

const end = 'the walk is over'
phone.emit('sendLog', end)
await waitFor('the log', () => log.includes(end))
console.log(`✓ the phone’s program (${((Date.now() - started) / 1000).toFixed(1)} s)`)
process.exit(0)
