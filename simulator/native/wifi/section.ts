/*
 * Draws the panel's controls for adding devices and for Wi-Fi, and passes what is chosen there to
 * the simulated module over HTTP. Each draw starts an `update`, which fetches the state and asks
 * for a new draw only if its JSON differs from the last one, so the cycle stops once two replies
 * are equal. Controls that change the module go through `runOperation`, which waits for the
 * operation and then updates. The loaded state, the chosen device and the code text are kept in
 * module variables and so outlast a draw.
 */
import { actions, button, choice, make, row, type Run, type Section, select } from '../../panel/section'
import { bluetoothSteps } from './bluetoothSteps'

/** What the simulated modules know of Wi-Fi and new devices. */
interface State {
  networks: { ssid: string; rssi: number; password: string }[]
  current: string
  devices: {
    deviceid: string
    name: string
    did?: string
    fault?: string
    faultStep?: string
    isSetUp?: boolean
    owner?: string
  }[]
  /**
   * Keyed by the ids in `requests`; a request without an entry is shown as "Works".
   */
  faults: Record<string, string | number>
  uploads: string[]
  isHomeAway: boolean
  isCalling: boolean
  answers: Record<string, string>
}
/**
 * Undefined until the first reply has arrived; `draw` returns no rows until then.
 */
let state: State | undefined
/** The state for which the panel was last drawn, as JSON. */
let drawnState = ''

/** Calls an operation of the simulated module `Air`. */
async function call(operation: string, ...args: unknown[]): Promise<unknown> {
  const headers = { 'content-type': 'application/json' }
  // JSON has no undefined: inside `args` it becomes null and keeps its place. For a device without
  // a fault, `setDeviceFault` thus still gets the step as its third argument.
  const reply = await fetch(`/sim/native/Air/${operation}`, { method: 'POST', headers, body: JSON.stringify({ args }) })
  return ((await reply.json()) as { result: unknown }).result
}
/** Loads the state, and draws the panel again if it has changed. */
async function update(host: string, run: Run): Promise<void> {
  const next = (await call('getState', host)) as State
  const text = JSON.stringify(next)
  if (text === drawnState) return
  // This must be set before `run`. The new draw calls `update` again, which would find a
  // difference once more and go on drawing without end.
  drawnState = text
  state = next
  await run('state')
}

/** Answers of the phone when the app asks for a permission. */
const decisions = { '': 'Browser', granted: 'Yes', refused: 'No', asks: 'Asks' }
/**
 * Shares the ids '' and 'refused' with `decisions`, so both kinds go through the same `setAnswer`
 * operation.
 */
const switches = { '': 'On', refused: 'Off' }
/** The phone's permissions and radios, with what each can be set to. */
const answers = {
  location: ['Location', decisions],
  bluetooth: ['Bluetooth', decisions],
  locationService: ['Location service', switches],
  bluetoothOn: ['Bluetooth itself', switches],
  localNetwork: ['Local network', switches],
} as const
/** Requests that can go wrong. */
const requests = {
  factory: 'Factory information',
  register: 'Adding a device',
  partner: 'Adding a camera',
  upload: 'Uploads',
  join: 'Joining a network',
  kit: 'The partner’s camera kit',
  hub: 'Adding a home hub',
}
/** What can go wrong with a request: nothing, no answer, or an error with this number. */
const faults = ['', 'silent', 30011, 30012, 30007, 409, 401, 500]
/** How a new device acts. */
const deviceFaults = {
  '': 'Answers',
  silent: 'Silent',
  refuse: 'Refuses',
  refuseWifi: 'Refuses the Wi-Fi',
  noKey: 'No key',
  garbage: 'Garbage',
  noChip: 'No chip id',
  noAddress: 'Gets no address',
  lateWifi: 'Takes too long to join (Bluetooth)',
}
const faultNames = Object.entries(deviceFaults).map(([id, name]) => ({ id, name }))
/**
 * The empty id stands for no particular step, and is also what a device without a `faultStep`
 * shows.
 */
const stepNames = [{ id: '', name: 'every step' }, ...bluetoothSteps.map((id) => ({ id, name: `Bluetooth: ${id}` }))]
/**
 * Belongs to the panel alone and isn't sent to the module. While it is undefined or matches no
 * device, `draw` takes the first one.
 */
let chosenDeviceId: string | undefined

const createLink = (kind: string, id: string) => `https://orvane.link/add-${kind}-device?id=${id}`
/** Codes to show to the app, right and wrong ones. */
const codes = {
  GSM: createLink('gsm', '1000c0de01'),
  'Wi-Fi': createLink('wifi', '1000c0de02'),
  'Soft AP': createLink('ap', '1000a90b02'),
  'With a guide': createLink('ap', '1000a90b07'),
  Matter: 'MT:Y.K9042C00KA0648G00',
  'Matter light': 'MT:Y.K9042C00KA0648G01',
  'Matter bridge': 'MT:Y.K9042C00KA0648G02',
  'Matter, unknown maker': 'MT:Y.K9042C00KA0648G03',
  'Somebody else’s': createLink('wifi', '1000c0de03'),
  Camera: 'ORNX-310552-CABLE',
  'Home hub': 'ADDDEVICE_c204_us_10009a2204_key204',
  Zigbee: createLink('ap', '1000219b77'),
  Introduction: 'http://orvane.link/BKlVsZ',
  Foreign: 'http://stranger.test/?to=http://orvane.link/BKlVsZ',
  Nonsense: 'MT:nonsense',
}
let code = codes['Wi-Fi']

const section: Section = {
  title: 'New devices and Wi-Fi',
  order: 5,
  draw(_, run, { current: phone }) {
    const { host, os, isOld } = phone
    // The empty age stays empty as the system; 'old' becomes '28' on Android and '12' otherwise.
    // This changes the phone and not the module, so it asks for a new draw itself.
    const setAge = (age: string) => {
      phone.restart({ system: age && (os === 'android' ? '28' : '12') })
      return run('state')
    }
    // The operation has to end before the state is fetched, or the panel could draw the state from
    // before it.
    const runOperation = async (operation: string, ...args: unknown[]) => {
      await call(operation, ...args)
      await update(host, run)
    }
    // Not awaited, since `draw` must return its rows at once. It shows the state known so far, and
    // a changed reply leads to another draw.
    void update(host, run)
    if (!state) return []
    const { networks, current, devices, isHomeAway, isCalling, uploads } = state
    // Needs at least one device in the list, because the rows below read its fields.
    const device = devices.find(({ deviceid }) => deviceid === chosenDeviceId) ?? devices[0]!
    // With no current network nothing matches and `password` is undefined, whereas an open network
    // has an empty one, shown as "none".
    const { password } = networks.find(({ ssid }) => ssid === current) ?? {}
    const places = networks.map(({ ssid, rssi }) => ({ id: ssid, name: `${ssid} (${rssi} dBm)` }))
    return [
      row(
        'Wi-Fi',
        select('Wi-Fi', [...places, { id: '', name: 'none' }], current, (ssid) => runOperation('join', host, ssid)),
      ),
      row('Its password', make('b', {}, password === '' ? 'none' : password)),
      row('App sends the Wi-Fi', make('span', {}, isCalling ? 'to new devices' : 'no')),
      choice<string>(
        'System version',
        { '': 'New', old: os === 'android' ? 'Android 9' : 'iOS 12' },
        isOld ? 'old' : '',
        setAge,
      ),
      actions(
        button('Home Wi-Fi is gone once left', () => runOperation('setHomeAway', !isHomeAway), isHomeAway),
        button('Unpack new devices again', () => runOperation('reset')),
      ),
      ...Object.entries(answers).map(([what, [name, options]]) =>
        choice<string>(name, options, state?.answers[what] ?? '', (answer) => runOperation('setAnswer', what, answer)),
      ),
      ...Object.entries(requests).map(([request, name]) => {
        const options = faults.map((fault) => ({ id: String(fault), name: fault ? String(fault) : 'Works' }))
        // Select ids are texts, so numbers are turned back: '409' becomes 409. 'silent' gives NaN
        // and '' gives 0, both falsy, so these two are sent as they are.
        const set = (fault: string) => runOperation('setFault', request, Number(fault) || fault)
        return row(name, select(name, options, String(state?.faults[request] ?? ''), set))
      }),
      select(
        'New device',
        devices.map(({ deviceid, did, name, owner }) => ({
          id: deviceid,
          name: `${name} ${did ?? deviceid}${owner ? ' (added)' : ''}`,
        })),
        device.deviceid,
        (id) => {
          chosenDeviceId = id
          return run('state')
        },
      ),
      row(
        'This device',
        select('What it does', faultNames, device.fault ?? '', (fault) =>
          runOperation('setDeviceFault', device.deviceid, fault, device.faultStep),
        ),
      ),
      row(
        'In this step',
        select('In this step', stepNames, device.faultStep ?? '', (step) =>
          runOperation('setDeviceFault', device.deviceid, device.fault, step),
        ),
      ),
      row(
        'Code',
        make('input', {
          type: 'text',
          label: 'Code before the camera',
          value: code,
          // Only remembers the text. "Show it" reads the variable when pressed, so it sends the
          // latest value without a new draw.
          onchange: ({ currentTarget }) => void (code = (currentTarget as HTMLInputElement).value),
        }),
        button('Show it', () => runOperation('showCode', host, code)),
      ),
      actions(
        ...Object.entries(codes).map(([name, text]) =>
          button(name, () => {
            // Also puts the preset into the variable, so that the next draw has it in the field
            // and "Show it" sends it again.
            code = text
            return runOperation('showCode', host, text)
          }),
        ),
      ),
      row('Uploaded files'),
      ...uploads.slice(-5).map((name) => make('div', { className: 'code' }, name)),
    ]
  },
}
export default section
