/*
 * Checks how presses on widgets become commands, how reports become readings, and how the stored
 * records survive parallel changes and failures. Requests end at a mocked `WidgetHttp.Fetch`,
 * whose recorded calls show what a widget would have sent. Several stores of one kind stand for
 * the app and a widget's program: each has its own memory, but they share the key-value storage.
 * The tests therefore call `init()` on a store before they look at what another one has written.
 * Both the mock's calls and the storage are emptied after each test.
 */
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { WidgetHttp } from '../../../connectivity/http/WidgetHttp'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { keyValue } from '../../../core/storage/keyValue'
import type { WidgetDeviceInfo, WidgetStatusInfo } from '../../../native/widgets'
import { createCommand } from './commands'
import { DeviceActions, type DeviceItem } from './DeviceActions'
import { type WidgetKind, widgetKinds } from './kinds'
import { signOutWidgets } from './newWidget'
import { readStatus } from './readings'
import type { SceneItem } from './requests'
import { SceneActions } from './SceneActions'
import { StatusActions } from './StatusActions'
import { WidgetBridge } from './WidgetBridge'
import { type Item, WidgetStore } from './WidgetStore'

/**
 * Has neither `switches` nor a `widgetType`, so no command can be made from it alone. The tests
 * spread it and add what they need.
 */
const base = { deviceid: 'lamp', uiid: 1, name: 'Lamp', isOffline: false, displayIconType: -1 }
/**
 * Starts switched off, so a press that works sends `turnOn` and leaves `isOff` false.
 */
const lamp = { ...base, isSingle: true, isOff: true, turnOn: { switch: 'on' }, turnOff: { switch: 'off' } }
/**
 * The position of a word is its outlet: 'on off' gives outlet 0 on and outlet 1 off.
 */
const toSwitches = (list: string) =>
  list.split(' ').map((word, outlet) => ({ outlet, switch: word })) as NonNullable<WidgetDeviceInfo['switches']>
/**
 * The names belong to the widget only: the commands expected below carry just `outlet` and
 * `switch`.
 */
const namedSwitches = toSwitches('on off').map((one) => ({ ...one, channelName: `Channel ${one.outlet}` }))

const fetch = vi.spyOn(WidgetHttp, 'Fetch')
/**
 * Leaves out requests that read with GET, since a press may read the device's state before it
 * sends its command.
 */
const getSentCommands = () =>
  fetch.mock.calls.flatMap(([, options]) =>
    options!.method === 'POST' ? (options!.params as Record<string, any>) : [],
  )
// By default the cloud accepts everything but returns no `data`, so a read brings no state. This
// also replaces an implementation that the test before has set.
beforeEach(() => void fetch.mockResolvedValue({ error: 0 }))
// Clearing the mocks forgets their calls, which the tests count. Clearing the storage keeps
// widgets and logins of one test out of the next.
afterEach(async () => {
  vi.clearAllMocks()
  await keyValue.clear()
})

// For a fan, outlet 0 is the lamp, and a press on a gear sends all four outlets. Pressing gear 2
// at 'on on on off' stops the fan, as it already runs at that gear: only outlet 1 changes.
// Pressing gear 3 while outlet 1 is off turns that on and moves the gear from outlet 2 to 3. The
// lamp's row has its switches reversed to show that they are found by `outlet`, not by position.
it.each<[what: string, info: Partial<WidgetDeviceInfo>, index: number, params: object | undefined]>([
  ['a lamp that is on', { ...lamp, isOff: false }, 3, { switch: 'off' }],
  ['one of two channels', { switches: namedSwitches }, 1, { switches: [{ outlet: 1, switch: 'on' }] }],
  [
    'a channel of its own, whatever button is named',
    { switches: namedSwitches, isSplitDevice: true, currentSplitOutlet: 0 },
    1,
    { switches: [{ outlet: 0, switch: 'off' }] },
  ],
  ['a curtain', { widgetType: 'curtain' }, 1, { switch: 'pause' }],
  ['a curtain beside its buttons', { widgetType: 'curtain' }, 7, undefined],
  ['a motor, up', { widgetType: 'hbkn_m8', workMode: 2 }, 0, { motorTurn: 2 }],
  ['a motor, down', { widgetType: 'hbkn_m8', workMode: 2 }, 2, { motorTurn: 1 }],
  [
    'a relay',
    { widgetType: 'hbkn_m8', workMode: 1, switches: namedSwitches },
    0,
    { switches: [{ outlet: 0, switch: 'off' }] },
  ],
  [
    'a fan at its gear',
    { widgetType: 'fan_light', switches: toSwitches('on on on off') },
    2,
    { switches: toSwitches('on off on off') },
  ],
  [
    'a fan that is off',
    { widgetType: 'fan_light', switches: toSwitches('on off on off') },
    3,
    { switches: toSwitches('on on off on') },
  ],
  [
    'its lamp',
    { widgetType: 'fan_light', switches: toSwitches('on off on off').reverse() },
    0,
    { switches: toSwitches('off off on off') },
  ],
])('a press on a widget sends the right command for %s', (_, info, index, params) =>
  expect(createCommand({ ...base, ...info }, index).params).toEqual(params),
)

// Each call is wrapped in a function so that `expect` can catch the error. The second fan has a
// valid button but only outlet 0 of its four, which is a different error from a missing button.
it('has no command for a button that isn’t there', () => {
  expect(() => createCommand({ ...base, widgetType: 'fan_light', switches: toSwitches('on off off off') }, 4)).toThrow(
    'no button',
  )
  expect(() => createCommand({ ...base, widgetType: 'fan_light', switches: toSwitches('on') }, 0)).toThrow('no outlet')
  expect(() => createCommand({ ...base, widgetType: 'hbkn_m8', workMode: 2 }, 3)).toThrow('no button')
  expect(() => createCommand(base, 0)).toThrow('not known')
})

// Plain sensors report hundredths: 2375 becomes '23.8', and Fahrenheit is worked out from that
// rounded value, 23.8 × 1.8 + 32 = 74.84, shown as '74.8'. A humidity of 0 is a reading, not a
// gap. Names with `current` mean whole units, so 40 passes through unchanged. The times are built
// from local parts, which makes the expected text the same in every time zone.
it.each<[uiid: number, widgetType: WidgetStatusInfo['widgetType'], reported: Record<string, unknown>, shown: object]>([
  [
    1770,
    'temperature_humidity',
    { temperature: 2375, humidity: 5678 },
    { currentTemperature: '23.8', currentTemperatureF: '74.8', currentHumidity: '56.8' },
  ],
  [
    1770,
    'temperature_humidity',
    { humidity: 0 },
    { currentTemperature: '--', currentTemperatureF: '--', currentHumidity: '0.0' },
  ],
  [
    15,
    'temperature_humidity',
    { currentTemperature: 'unavailable', currentHumidity: 40 },
    { currentTemperature: '--', currentHumidity: 40, tempHumiType: 3 },
  ],
  [
    181,
    'temperature_humidity',
    { currentTemperature: '23.5', tempUnit: 1 },
    { currentTemperatureF: '74.3', unit: 'f', currentHumidity: '--' },
  ],
  [2026, 'human_sensor', { motion: 1 }, { motion: 1, lastTriggerTime: '' }],
  [
    2026,
    'human_sensor',
    { trigTime: String(new Date(2026, 0, 5, 7, 8, 9).getTime()) },
    { lastTriggerTime: '2026.01.05  07:08:09' },
  ],
  [
    154,
    'door_sensor',
    { switch: 'on', actionTime: new Date(2026, 0, 5, 7, 8, 9).toISOString() },
    { switch: 'on', lastTriggerTime: '2026.01.05  07:08:09' },
  ],
])('uiid %i, %s: reads %o', (uiid, widgetType, reported, shown) =>
  expect(readStatus({ ...base, uiid, widgetType }, (key) => reported[key])).toMatchObject(shown),
)

/** Another program of the app, with a memory of its own. */
const aProgram = <I extends Item>(kind: WidgetKind) => new WidgetStore<I>(kind)
/**
 * Replaces the whole entry of that widget. `void` keeps the callback from returning the assigned
 * value.
 */
const storeWidget = (store: WidgetStore<any>, id: string, ...detailInfo: object[]) =>
  store.change((data) => void (data[id] = { detailInfo }))

// The program is never told about the app's changes, so it has to find widget 2 in the storage.
test('the app and a widget’s program can change the stored widgets at the same time without losing any', async () => {
  const [app, program] = [aProgram<DeviceItem>('device'), aProgram<DeviceItem>('device')]
  await storeWidget(app, '1', lamp)
  const actions = new DeviceActions(program, new WidgetBridge('device'))
  await actions.click({ action: '', appWidgetId: 1, deviceid: 'lamp' })
  // All three start before any has finished. If one wrote back a record that it had read earlier,
  // a new widget would vanish or the deleted one would return.
  await Promise.all([
    storeWidget(app, '2', lamp),
    storeWidget(app, '3', lamp),
    actions.delete({ action: '', appWidgetIds: [1] }),
  ])
  await actions.click({ action: '', appWidgetId: 2, deviceid: 'lamp' })
  // The last press was saved by the other store, so the app's own copy is out of date until it
  // reads again.
  await app.init()
  expect(Object.keys(app.data)).toEqual(['2', '3'])
  // Only widget 2 was pressed, yet widget 3 changes too, because it shows the same lamp.
  expect(Object.values(app.data).map(({ detailInfo }) => detailInfo[0]!.isOff)).toEqual([false, false])
  expect(getSentCommands().map(({ id, params }) => [id, params])).toEqual([
    ['lamp', { switch: 'on' }],
    ['lamp', { switch: 'on' }],
  ])
})

// The program's store exists before the first login and is kept through all three, so a token held
// in its memory would show up as a wrong header.
test('a widget’s program that keeps running uses the token of the current user, and tokens are stored encrypted', async () => {
  const [app, program] = [aProgram<DeviceItem>('device'), aProgram<DeviceItem>('device')]
  const actions = new DeviceActions(program, new WidgetBridge('device'))
  await storeWidget(app, '1', lamp)
  const touchAs = async (userAt: string) => {
    await app.saveLogin({ isNotLogin: !userAt, userAt, requestUrl: 'https://cloud/status' })
    const texts = await Promise.all((await keyValue.getAllKeys()).map((key) => keyValue.getItem(key)))
    // Every text contains the empty string, so after the sign-out the search is for the earlier
    // token instead, which must be gone as well.
    expect(texts.join().includes(userAt || 'first')).toBe(false)
    await actions.click({ action: '', appWidgetId: '1', deviceid: 'lamp' })
    return fetch.mock.lastCall![1]!.headers!['Authorization']
  }
  // The elements are awaited one after another, so each touch ends before the next login is saved.
  expect([await touchAs('first'), await touchAs(''), await touchAs('second')]).toEqual([
    'Bearer first',
    'Bearer ',
    'Bearer second',
  ])
})

// The error still has to reach the caller, but only after the tokens of all four kinds are gone.
test('signing out removes the tokens of all widgets, even if the phone’s storage is full', async () => {
  const kinds = Object.keys(widgetKinds) as WidgetKind[]
  for (const kind of kinds)
    await aProgram(kind).saveLogin({ isNotLogin: false, userAt: `token of ${kind}`, requestUrl: 'https://cloud' })
  // Only `setItem` fails here, so what removes the tokens can't depend on writing.
  const write = vi.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full'))
  await expect(signOutWidgets()).rejects.toThrow('full')
  write.mockRestore()
  // New stores have nothing in memory, so the tokens they report come from the storage.
  const stores = kinds.map(aProgram)
  await Promise.all(stores.map((store) => store.init()))
  expect(stores.map(({ userAt }) => userAt)).toEqual(kinds.map(() => ''))
})

// An answer with an error code and a request that fails outright must have the same result, and
// `click` must not throw for either.
test('if the cloud refuses a command or doesn’t answer, the widget stays as it was', async () => {
  const store = aProgram<DeviceItem>('device')
  const actions = new DeviceActions(store, new WidgetBridge('device'))
  await storeWidget(store, '1', lamp)
  for (const answer of [async () => ({ error: 503 }), () => Promise.reject(new Error('silent'))]) {
    fetch.mockImplementationOnce(answer)
    await actions.click({ action: '', appWidgetId: '1', deviceid: 'lamp' })
  }
  // No widget 9 is stored, so this press sends nothing and the count of requests stays at 2.
  await actions.click({ action: '', appWidgetId: '9', deviceid: 'lamp' })
  await store.init()
  expect([store.data['1']!.detailInfo[0]!.isOff, fetch.mock.calls.length]).toEqual([true, 2])
})

// The same device is stored three times: as two separate channels on widget 1 and as a whole on
// widget 2.
test('switching one channel keeps the names and pictures on its widget, and updates the widget of the whole device', async () => {
  const store = aProgram<DeviceItem>('device')
  const channel = (outlet: number) => ({
    ...base,
    switches: namedSwitches,
    isSplitDevice: true,
    currentSplitOutlet: outlet,
    displayIconType: 7,
    channelName: `Own ${outlet}`,
  })
  await storeWidget(store, '1', channel(0), channel(1))
  await storeWidget(store, '2', { ...base, size: 2, switches: namedSwitches })
  // Outlet 1 was off, so this turns it on. Widget 2 must then show both outlets on while it keeps
  // its own `size`.
  await new DeviceActions(store, new WidgetBridge('device')).click({
    action: '',
    appWidgetId: 1,
    deviceid: 'lamp',
    index: 1,
    isSplitDevice: true,
  })
  await store.init()
  const [first, second] = store.data['1']!.detailInfo
  expect([first!.channelName, second!.channelName, second!.displayIconType]).toEqual(['Own 0', 'Own 1', 7])
  expect(store.data['2']!.detailInfo[0]).toMatchObject({ size: 2, switches: [{ switch: 'on' }, { switch: 'on' }] })
})

// A fan's command names all its outlets. If the second press started from the state before the
// first, it would switch the lamp off again.
test('two quick presses on a widget both take effect, and keep a name that was changed meanwhile', async () => {
  const store = aProgram<DeviceItem>('device')
  const actions = new DeviceActions(store, new WidgetBridge('device'))
  await storeWidget(store, '1', { ...base, widgetType: 'fan_light', switches: toSwitches('off off off off') })
  await storeWidget(store, '2', { ...base, deviceid: 'strip', switches: namedSwitches })
  // The cloud's own idea of the devices, which the mocked requests read and change.
  const devices: Record<string, any[]> = { lamp: toSwitches('off off off off'), strip: toSwitches('on off') }
  // A read has no `params`, so `find` gives undefined and the spread changes nothing. A command
  // overwrites just the outlets it names, and both get the resulting state as their answer.
  fetch.mockImplementation(async (_, options) => {
    const { id, params } = options!.params as { id: string; params?: { switches: any[] } }
    const find = (outlet: number) => params?.switches.find((one) => one.outlet === outlet)
    devices[id] = devices[id]!.map((one) => ({ ...one, ...find(one.outlet) }))
    return { error: 0, data: { params: { switches: devices[id] } } }
  })
  const touch = (appWidgetId: number, deviceid: string, index: number) =>
    actions.click({ action: '', appWidgetId, deviceid, index })
  // Not awaited here, so the presses overlap with each other and with the change of the name
  // below.
  const touches = [touch(1, 'lamp', 0), touch(1, 'lamp', 2), touch(2, 'strip', 0), touch(2, 'strip', 1)]
  await store.change((data) => void (data['2']!.detailInfo[0]!.name = 'Desk'))
  await Promise.all(touches)
  await store.init()
  const [fan, strip] = Object.values(store.data).map(({ detailInfo }) => detailInfo[0]!)
  // Press 0 lights the lamp and press 2 starts the stopped fan at its middle gear, hence 'on on on
  // off'.
  expect(fan).toMatchObject({ lightOn: true, middleStatus: true, switches: toSwitches('on on on off') })
  expect(strip).toMatchObject({ name: 'Desk', switches: [{ switch: 'off' }, { switch: 'on' }] })
})

test('before switching one of several channels, a widget reads their current states and the device’s work mode', async () => {
  const store = aProgram<DeviceItem>('device')
  const actions = new DeviceActions(store, new WidgetBridge('device'))
  await storeWidget(store, '1', { ...base, widgetType: 'fan_light', switches: toSwitches('off off off off') })
  await storeWidget(store, '2', { ...base, deviceid: 'strip', switches: namedSwitches })
  await storeWidget(store, '3', {
    ...base,
    deviceid: 'relay',
    widgetType: 'hbkn_m8',
    workMode: 1,
    switches: namedSwitches,
  })
  // Indexed by widget id. The ids start at 1, so the first place is empty.
  const ids = ['', 'lamp', 'strip', 'relay']
  const touch = async (appWidgetId: number, index: number, params: object) => {
    fetch.mockClear()
    // Only a GET brings the state. The answer to a command has empty `data`.
    fetch.mockImplementation(async (_, { method } = {}) => ({ error: 0, data: method === 'GET' ? { params } : {} }))
    await actions.click({ action: '', appWidgetId, deviceid: ids[appWidgetId]!, index })
    return getSentCommands().map((command) => command['params'].switches)
  }
  expect(await touch(1, 1, { switches: toSwitches('on off off off') })).toEqual([toSwitches('on on off off')]) // lit at the wall
  // With outlets 0 and 1 locked together, turning on outlet 1 also has to send outlet 0 as off.
  const locks = [{ enabled: true, outlets: [0, 1] }]
  expect(await touch(2, 1, { switches: toSwitches('on off'), locks })).toEqual([toSwitches('off on')])
  // The stored items are for channels, but the device now reports work mode 2, so no command may
  // go out.
  expect(await touch(2, 0, { switches: toSwitches('on on'), workMode: 2 })).toEqual([])
  expect(await touch(3, 0, { switches: toSwitches('on on'), workMode: 2 })).toEqual([])
  await store.init()
  const [, lamps, relay] = Object.values(store.data).map(({ detailInfo }) => detailInfo[0]!)
  // The leading comma skips the fan, so `lamps` is the strip's item. The strip gets marked with
  // `isNotExist`, while the relay only takes over the new mode, as its widget type can show both.
  expect([lamps!.isNotExist, relay!.isNotExist, relay!.workMode]).toEqual([true, undefined, 2])
})

// Scene 1 is marked as gone: it must be left out of what is drawn but stay in the record.
test('a scene widget shows only scenes that still exist, and the phone is told whether a user is signed in', async () => {
  const draw = vi.spyOn(NativeModules['SceneWidgetModule'], 'createOrUpdateSceneWidget')
  const store = aProgram<SceneItem>('scene')
  const actions = new SceneActions(store, new WidgetBridge('scene'))
  const scene = { id: '1', name: 'Night', familyName: 'Home', iconIndex: 0 }
  await storeWidget(store, '7', { ...scene, isNotExist: true }, { ...scene, id: '2' })
  await actions.updateLocal('2', { ...scene, id: '2', name: 'Day' })
  expect(JSON.parse(draw.mock.lastCall![0] as string)).toEqual({
    currentUserId: ' ',
    isLogin: true, // nothing stored yet
    sceneAppWidgetData: { 7: { detailInfo: [{ ...scene, id: '2', name: 'Day' }] } },
  })
  expect(store.data['7']!.detailInfo).toHaveLength(2)
  // Ids are compared with their type, so the number 2 finds no scene. Only the text '2' on the
  // next line sends a command, and the check below allows exactly one.
  await actions.click({ action: '', appWidgetId: 7, id: 2 as never })
  await actions.click({ action: '', appWidgetId: 7, id: '2' })
  expect(getSentCommands()).toMatchObject([{ id: '2', localDevice: true }])
})

// A failed read must not pass for an empty record: writing widget 2 into that would erase widget
// 1.
test('if the phone’s storage can’t be read or written, no widget is lost', async () => {
  const store = aProgram('status')
  await storeWidget(store, '1', { deviceid: 'door' })
  const read = vi.spyOn(keyValue, 'getItem').mockRejectedValueOnce(new Error('locked'))
  await expect(storeWidget(store, '2', { deviceid: 'window' })).rejects.toThrow('locked')
  read.mockRestore()
  const write = vi.spyOn(keyValue, 'setItem').mockRejectedValueOnce(new Error('full'))
  await expect(storeWidget(store, '2', { deviceid: 'window' })).rejects.toThrow('full')
  write.mockRestore()
  // Runs with the storage working again, to show that neither failure has left widget 2 in memory
  // to be saved later.
  await new StatusActions(store as never, new WidgetBridge('status')).updateAll()
  expect(Object.keys(store.data)).toEqual(['1'])
  expect(await DataStorageUtils.get('STATUS_WIDGET_DATA')).toEqual({ 1: { detailInfo: [{ deviceid: 'door' }] } })
})

// Uses `namedSwitches` because a device with several channels has its state read before the
// command is sent.
test('if reading the state takes too long, a press is sent without it; a press that is too old isn’t sent', async () => {
  const store = aProgram<DeviceItem>('device')
  const actions = new DeviceActions(store, new WidgetBridge('device'))
  await storeWidget(store, '1', { ...base, switches: namedSwitches })
  // Only these three are faked, so promises and other ways of scheduling work go on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const touch = async (ways: readonly Promise<{ error: number }>[]) => {
    // A reset also drops one-time answers left from the call before. Requests beyond those in
    // `ways` get the default answer at once.
    fetch.mockReset().mockResolvedValue({ error: 0 })
    for (const way of ways) fetch.mockReturnValueOnce(way)
    const clicked = actions.click({ action: '', appWidgetId: 1, deviceid: 'lamp', index: 1 })
    // The press has to reach its first request before the 20 seconds pass, or they would run out
    // before there is anything to wait for.
    await vi.waitFor(() => expect(fetch).toHaveBeenCalled())
    await vi.advanceTimersByTimeAsync(20_000)
    await clicked
    return getSentCommands().length
  }
  const silence = new Promise<never>(() => undefined)
  // A function, as the 15 seconds count from the moment the promise is made. `silence` never
  // settles and needs no such care.
  const late = () => new Promise<{ error: number }>((answer) => setTimeout(() => answer({ error: 0 }), 15_000))
  // In the first case one read stays unanswered and the command still goes out. In the second,
  // both reads answer only after 15 seconds, and by then the press is dropped.
  expect([await touch([silence]), await touch([late(), late()])]).toEqual([1, 0])
  vi.useRealTimers()
})
