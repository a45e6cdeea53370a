import { strToU8, zipSync } from 'fflate'
import { autorun, observable, runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getHttpContext, setHttpContext } from '../../connectivity/http/context'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { registerModules } from '../../core/registry'
import { appLock } from '../../core/session/appLock'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStore } from '../../core/session/DataStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { emitNative } from '../../native/standIns/emit'
import { PluginFrame } from '../../native/standIns/pluginFrame'
import { pluginStandIns } from '../../native/standIns/plugins'
import { files } from '../../native/files'
import type { PluginAnswer, PluginSpec } from '../../native/pluginHost'
import { DeviceHelper } from '../model/DeviceHelper'
import { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import { thingEvents } from '../model/thingEvents'
import { ThingsStore } from '../model/ThingsStore'
import type { Params } from '../templates/template'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { fireWareEntityStore } from '../firmware/fireWareEntityStore'
import { DynamicDeviceProtocol } from './DynamicDeviceProtocol'
import { dynamicDeviceManager } from './dynamicDeviceManager'
import { DynamicDownloadManager } from './DynamicDownloadManager'
import { DynamicTimerData } from './DynamicTimerData'
import { DynamicFunctionTemplates } from './functions/DynamicFunctionTemplates'
import { DynamicDeviceHolder, DynamicNavigateManager } from './pluginBridge'
import { pluginRequests } from './pluginSlots'
import { followOpenPlugin } from './followOpenPlugin'
import { openPlugin } from './openPlugin'
import { downloadDynamicUIIDList, opensPlugin } from './pluginTypes'
import { withoutSecrets } from './reach'
import { unpackBundle } from './unpackBundle'

// The slot takes functions that load handlers, so the finished list is wrapped in one. It is the
// list that the folder itself offers, so the requests below run through the real handlers.
registerModules([{ name: 'plugins', adds: { pluginRequests: [async () => pluginRequests] } }])

/**
 * `log` notes answers and messages in one sequence, which the two separate lists can't show.
 */
const answers: PluginAnswer[] = []
const notices: [string, object][] = []
const log: string[] = []
// The bridge's methods are fields of its single instance, so the spies are set on that instance,
// and anew for each test, as `restoreAllMocks` removes them.
beforeEach(() => {
  const bridge = DynamicNavigateManager.getInstance()
  vi.spyOn(bridge, 'replyDispatchResult').mockImplementation((answer) => {
    answers.push(answer)
    log.push('answer')
  })
  vi.spyOn(bridge, 'dispatchToBundle').mockImplementation((name, payload) => {
    notices.push([name, payload])
    log.push(name)
  })
  dynamicDeviceManager.getInstance()
})
afterEach(() => {
  vi.restoreAllMocks()
  // The arrays are emptied in place, because the spies and the tests hold on to these same arrays.
  for (const list of [answers, notices, log]) list.length = 0
  DynamicDeviceHolder.getInstance().setDeviceId('')
  runInAction(() => (ThingsStore.thingsList = []))
})

/**
 * A thing with just the fields that the handlers read; `fields` replace the defaults. The type 226
 * is in `withAppModel`, so it is served by a plug-in without the cloud's list.
 */
const createThing = (fields: Params = {}): Thing =>
  ({
    deviceid: 'd',
    uiid: 226,
    params: {},
    subDevices: [],
    family: {},
    template: { device: {} },
    groupThing: false,
    setThingName: vi.fn(),
    tags: { setDynamicTags: vi.fn() },
    ...fields,
  }) as unknown as Thing
/** Sends the app a request as an open plug-in does, and returns the answer. */
async function sendRequest(name: string, params: Params): Promise<Omit<PluginAnswer, 'extra'>> {
  // The wait ends when the count is exactly one higher, so a request that gets no answer, or two
  // at once, fails here. Of `extra`, the answer must bring back `promiseKey` alone; `more` is
  // there to show that other fields are dropped.
  const before = answers.length
  emitNative('onPluginRequest', { name, params, extra: { promiseKey: 'k', more: 1 } as { promiseKey: string } })
  await vi.waitFor(() => expect(answers.length).toBe(before + 1))
  const { extra, ...answer } = answers.at(-1)!
  expect(extra).toEqual({ promiseKey: 'k' })
  return answer
}

// The first four requests go through the checks in their order: id, data, thing, and then the
// change itself. An unknown id without data is therefore refused for the data (7101), and with
// data for the thing (3102). An empty object counts as data, so the last of them is refused by the
// change, without a text.
test('every request gets exactly one answer, also after a failure', async () => {
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  runInAction(() => (ThingsStore.thingsList = [createThing()]))
  const rename = 'QXSDK_DEVICE_INFO_CHANGE_NOTIFY'
  expect(await sendRequest(rename, {})).toEqual({ error: 3101, msg: '' })
  expect(await sendRequest(rename, { deviceid: 'x' })).toEqual({ error: 7101, msg: 'data is missing' })
  expect(await sendRequest(rename, { deviceid: 'x', data: {} })).toEqual({ error: 3102, msg: '' })
  expect(await sendRequest(rename, { deviceid: 'd', data: {} })).toEqual({ error: 7101, msg: '' })
  // None of the refused changes may have sent a message to the plug-in.
  expect(notices).toEqual([])
  expect(await sendRequest(rename, { deviceid: 'd', data: { name: 'Fan' } })).toEqual({ error: 0, msg: '' })
  // The message about the new name must follow the answer, which is what `afterwards` of an
  // `Outcome` is for.
  expect(log.slice(-2)).toEqual(['answer', rename])
  expect((await sendRequest('QXSDK_GET_DEVICE_INFO', { deviceid: 'gone' })).error).not.toBe(0)
  // A name without a handler is answered as well; otherwise the plug-in would wait for good.
  expect((await sendRequest('QXSDK_UNHEARD_OF', {})).error).toBe(7101)
})

test('if an answer can’t be sent, the plug-in gets an error', async () => {
  // Just the first call throws. The next one falls back to the spy from `beforeEach`, which
  // records the error -1 as the one answer.
  vi.mocked(DynamicNavigateManager.getInstance().replyDispatchResult).mockImplementationOnce(() => {
    throw new TypeError('circular')
  })
  expect((await sendRequest('QXSDK_GET_FAMILY_INFO', {})).error).toBe(-1)
})

/**
 * Shared by several tests, so they copy it or leave it as it is. `isZigbee` in its template is
 * what makes it count as a hub.
 */
const aHub = createThing({ deviceid: 'hub', template: { device: { isZigbee: true } } })

test('a plug-in can change its own device, group and sub-devices, but no other device', async () => {
  // The device lists the lamp as its sub-device, but the lamp itself names no parent. `behind`
  // does name `d` as its parent, and that is the side that counts.
  const own = createThing({ parentid: 'hub', devGroups: [{ groupId: 'g' }], subDevices: [{ deviceid: 'lamp' }] })
  const group = createThing({ deviceid: 'g', groupId: 'g', groupThing: true, deviceList: [own] })
  const behind = createThing({ deviceid: 'sub', parentid: 'd' })
  runInAction(() => (ThingsStore.thingsList = [own, group, behind, aHub, createThing({ deviceid: 'lamp' })]))
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  vi.spyOn(DeviceHelper, '_isMainZigbeeInOTA').mockReturnValue(false)
  const handle = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  const command = async (deviceid: string, data: Params = {}) =>
    (await sendRequest('QXSDK_CONTROL_DEVICE', { deviceid, data })).error
  for (const id of ['d', 'g', 'sub']) expect([id, await command(id)]).toEqual([id, 0])
  // The hub takes a command if it is meant for the open device behind it.
  expect(await command('hub', { subDevId: 'd' })).toBe(0)
  // In turn: another device, another device named as a part of the own one, the hub without a
  // sub-device, and the hub named as its own sub-device.
  const refused = [['lamp'], ['d', 'lamp'], ['hub'], ['hub', 'hub']] as const
  for (const [id, subDevId] of refused) expect([id, await command(id, subDevId && { subDevId })]).toEqual([id, 3102])
  // Data that would change who belongs to whom is refused even for the own device, also if the
  // field lies deeper in the data.
  const claims = [{ subDevices: [{ deviceid: 'lamp' }] }, { nested: [{ parentid: 'lamp' }] }]
  for (const data of claims) expect([data, await command('d', data)]).toEqual([data, 7101])
  // Three commands by id and one through the hub make four. The refused ones must not have reached
  // `handle`.
  expect(handle).toHaveBeenCalledTimes(4)
  // Requests of other kinds keep to the same rule about whose device it is.
  for (const name of [
    'QXSDK_GET_DEVICE_INFO',
    'QXSDK_DEVICE_DELETE_INFO',
    'QXSDK_CONTROL_OTA',
    'QXSDK_SAVE_FAMILY_INFO',
  ])
    expect([name, (await sendRequest(name, { deviceid: 'lamp' })).error]).toEqual([name, 3102])
  // Without `extra` there is no `promiseKey` to answer to. The request is emitted directly, as
  // `sendRequest` would wait for an answer; it must not throw.
  emitNative('onPluginRequest', { name: 'QXSDK_GET_DEVICE_INFO', params: { deviceid: 'd' } } as never)
})

test('a plug-in can only start an update if there is newer firmware, and for the device’s owner', async () => {
  const isOwn = vi.fn(() => true)
  const fields = { fwVersion: '1.0.0', extra: {}, belongToCurrentUser: isOwn, belongToHomeShared: () => false }
  runInAction(() => (ThingsStore.thingsList = [createThing(fields)]))
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  const start = vi.spyOn(fireWareEntityStore, 'startOta').mockResolvedValue()
  // Returns the answer's code and how many updates have started so far, so that a refusal shows as
  // an unchanged count.
  const update = async () => [
    (await sendRequest('QXSDK_CONTROL_OTA', { deviceid: 'd' })).error,
    start.mock.calls.length,
  ]
  // No firmware is known yet, so there is nothing to start. With 1.1.0 known against the device's
  // 1.0.0 the count goes to 1, and it stays there once the user isn't the owner.
  expect(await update()).toEqual([7101, 0])
  fireWareEntityStore.getFirmEntity('d')!.updateLatesFirewareInfo('model', '1.1.0', [])
  expect(await update()).toEqual([0, 1])
  isOwn.mockReturnValue(false)
  expect(await update()).toEqual([7101, 1])
  // The store outlives the test, and its entry for `d` would offer the newer firmware to later
  // tests.
  fireWareEntityStore.clear()
})

test('a plug-in gets neither people’s contacts nor the names of other devices', () => {
  runInAction(() => (ThingsStore.thingsList = [createThing()]))
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  const owner = { nickname: 'Ana', email: 'ana@orvane.test', phoneNumber: '+49123456' }
  const hidden = { nickname: 'Ana', email: '', phoneNumber: '' }
  const things = [
    { deviceid: 'd', name: 'Fan', sharedBy: owner },
    { deviceid: 'lamp', name: 'Bed' },
  ]
  // Contacts are emptied at any depth shown here, while nicknames stay. An account keeps its first
  // three and last two characters before the @: `ana.maria` becomes `ana****ia`. The open device
  // keeps its name, and the lamp's is emptied.
  expect(withoutSecrets({ ...owner, histories: [{ opsAccount: 'ana.maria@orvane.test' }], things })).toEqual({
    ...hidden,
    histories: [{ opsAccount: 'ana****ia@orvane.test' }],
    things: [
      { deviceid: 'd', name: 'Fan', sharedBy: hidden },
      { deviceid: 'lamp', name: '' },
    ],
  })
})

test('a plug-in can read the state of its hub, but not change it', async () => {
  const known = { belongToCurrentUser: () => true, belongToHomeShared: () => true, extra: {}, devicekey: 'k' }
  const own = createThing({ ...known, parentid: 'hub' })
  // The hub is a copy of `aHub` with a `devicekey` of its own, so the key's absence from the
  // answer below shows that it was taken out.
  const things = [own, { ...aHub, ...known, online: true }, createThing({ ...known, deviceid: 'lamp' })] as Thing[]
  runInAction(() => (ThingsStore.thingsList = things))
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  const read = async (deviceid: string) => (await sendRequest('QXSDK_GET_DEVICE_INFO', { deviceid })).data
  expect(await read('d')).toMatchObject({ deviceid: 'd', devicekey: 'k' })
  expect(await read('hub')).toMatchObject({ deviceid: 'hub', online: true })
  expect(await read('hub')).not.toHaveProperty('devicekey')
  Object.assign(own, { parentid: 'lamp' }) // the lamp is no hub, whatever the device claims
  expect(await read('lamp')).toBeUndefined()
  // The parent is set back first, so that the refusals below come from the rule for hubs and not
  // from a missing link to the hub.
  Object.assign(own, { parentid: 'hub' })
  for (const name of ['QXSDK_DEVICE_DELETE_INFO', 'QXSDK_CONTROL_OTA', 'QXSDK_SAVE_FAMILY_INFO'])
    expect([name, (await sendRequest(name, { deviceid: 'hub' })).error]).toEqual([name, 3102])
})

test('a plug-in can send requests only to the cloud, only about its own device, and gets no keys of others', async () => {
  // The HTTP context, the host and the token are replaced for this test and put back at its end.
  const before = getHttpContext()
  const config = { ...before.config, v2: 'https://cloud.test' }
  setHttpContext({ ...before, config })
  // `host` may not be a property of `DataStore` itself. The descriptor is then undefined, and
  // deleting the replacement is enough to restore it.
  const host = Object.getOwnPropertyDescriptor(DataStore, 'host')
  Object.defineProperty(DataStore, 'host', { value: { config }, configurable: true })
  currentUserStore.at = 'the token'
  // Stands for a protocol's check of a state change, with its three results: undefined refuses the
  // change, another object is sent in its place, and the same object lets it pass.
  const guard = (params: Params) => ('both' in params ? undefined : 'loud' in params ? { quiet: 1 } : params)
  const own = createThing({ parentid: 'hub', protocol: { guard } })
  runInAction(() => (ThingsStore.thingsList = [own, createThing({ deviceid: 'lamp' }), aHub]))
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  const sent: string[] = []
  const bodies: Params[] = []
  const params = { partnerDevice: { p2pPasswd: 'p' } }
  // Both entries carry a key and a password, so the answer shows for which of them they are taken
  // out.
  const list = ['d', 'lamp'].map((deviceid) => ({ deviceid, devicekey: 'k', at: '22:30', params }))
  // Takes the place of the network. It notes the method and the path without the query, and its
  // answer also has the fields `at` and `rt`, which must not reach the plug-in.
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    sent.push(`${method} ${new URL(url).pathname}`)
    if (body) bodies.push(JSON.parse(String(body)))
    return Response.json({ error: 0, data: { list, at: 'a', rt: 'r' } })
  })
  // Each of these must be refused before anything is sent. They cover addresses outside the cloud,
  // other devices named in the query or the data, a repeated `deviceid`, a method in small
  // letters, `path` and `url` that disagree, changes that the guard refuses, things that the home
  // doesn't have, the token in plain and encoded form, and paths that plug-ins may not use.
  const refused: Params[] = [
    { path: '@evil.test/v2' },
    { url: 'https://evil.test/' },
    { url: 'no address' },
    { path: '/v2/device?deviceid=lamp', method: 'DELETE' },
    { path: '/v2/device?deviceid=d&deviceid=lamp', method: 'DELETE' },
    { path: '/v2/device?deviceid=hub', method: 'delete' },
    { path: '/v2/share-device', data: { deviceidList: ['hub'] } },
    { path: '/v2/get-device-history', data: { deviceid: 'hub' }, method: 'DELETE' },
    { path: '/v2/get-device-history', url: 'https://cloud.test/v2/share-device', data: { deviceidList: ['hub'] } },
    { path: '/v2/update-device-status', data: { type: 1, id: 'd', params: { both: 'on' } } },
    { path: '/v2/device-timer', data: { deviceid: 'd', timers: [{ do: { both: 'on' } }] } },
    { path: '/v2/update-device-status', data: { type: 1, id: 'd', params: { parentid: '' } } },
    { path: '/v2/device-tags', data: { deviceid: 'of another home' } },
    { path: '/v2/update-device-status', data: { type: 1, id: 'of another home', params: {} } },
    { path: '/v2/group-delete?id=of+another+home' },
    { path: '/v2/thing', data: { thingList: [{ itemType: 1, id: 'of another home' }] } },
    { path: '/v2/update-device-info', data: { deviceid: 'd', name: 'the token' } },
    { path: '/v2/device-tags?deviceid=the%20%74oken' },
    ...['smart-scene', 'family', 'user-profile', 'message-clean', 'forum-login', 'thirdparty-unlink'].map((name) => ({
      path: `/v2/${name}`,
    })),
    { url: 'https://cloud.test/alexa/enablement-skill', data: { code: 'x' } },
    { path: '/v2/family/../device-tags/x', data: { deviceid: 'd' } },
    { path: '/v2/thing', method: 'GET' }, // lists all devices of the home
  ]
  // POST is the default, which an entry replaces with its own `method`. The request is part of the
  // compared value, so that a failure shows which one it was.
  for (const request of refused)
    expect([request, (await sendRequest('QXSDK_SEND_HTTP_REQUEST', { method: 'POST', ...request })).error]).toEqual([
      request,
      7101,
    ])
  const askPartner = async (fnName: string, url: string) =>
    (await sendRequest('QXSDK_GET_THIRD_PLAT_DATA', { fnName, url, data: {} })).error
  // The partner requests are a second way to the network, with the same limits: the first address
  // is not the cloud's, and the other two paths are refused although the host is right.
  expect(await askPartner('doPostRequestToServer', 'https://evil.test/')).toBe(7101)
  for (const path of ['/api/user/remove', '/alexa/enablement-skill'])
    expect(await askPartner('doV1PostRequestToServer', `https://cloud.test${path}`)).toBe(7101)
  // The token is looked for in commands to devices as well, here inside an array.
  expect((await sendRequest('QXSDK_CONTROL_DEVICE', { deviceid: 'd', data: { note: ['the token'] } })).error).toBe(7101)
  // The refusals count only if they came before the network, so `fetch` must not have been called
  // up to here.
  expect(sent).toEqual([])
  const { error, data } = await sendRequest('QXSDK_SEND_HTTP_REQUEST', {
    path: '/v2/get-device-history',
    method: 'GET',
  })
  expect([error, sent]).toEqual([0, ['GET /v2/get-device-history']])
  // The own entry comes back whole. The lamp's loses `devicekey` and `p2pPasswd`, but keeps `at`,
  // which is a time there; the `at` and `rt` beside the list are gone.
  expect((data as Params)['data']).toEqual({
    list: [list[0], { deviceid: 'lamp', at: '22:30', params: { partnerDevice: {} } }],
  })

  // The guard turns `loud` into `quiet`, and the body that was sent must have the replaced params.
  const status = '/v2/update-device-status'
  const tell = { type: 1, id: 'd', params: { loud: 1 } }
  expect((await sendRequest('QXSDK_SEND_HTTP_REQUEST', { path: status, data: tell })).error).toBe(0)
  expect(bodies.at(-1)).toMatchObject({ id: 'd', params: { quiet: 1 } })
  // Reading the hub's history is allowed, while the same path with DELETE and the hub's id was
  // refused above.
  const ofHub = { path: '/v2/get-device-history?deviceid=hub', method: 'GET' }
  expect((await sendRequest('QXSDK_SEND_HTTP_REQUEST', ofHub)).error).toBe(0)
  // Emptied so that the order of the next requests can be compared as a whole.
  sent.length = 0

  // The listener delays the removal with a promise. What it reads must be noted before the DELETE,
  // as the device's data may be gone afterwards.
  const stop = thingEvents.thingLeaving.listen(({ thing, waitFor }) =>
    waitFor(Promise.resolve().then(() => sent.push(`read what ends with ${thing.deviceid}`))),
  )
  await sendRequest('QXSDK_SEND_HTTP_REQUEST', { url: 'https://cloud.test/v2/device?deviceid=d', method: 'DELETE' })
  stop()
  const isOfScenes = (request: string) => request.includes('smart-scene') // the app looks which scenes need the device
  expect(sent.filter((one) => !isOfScenes(one))).toEqual(['read what ends with d', 'DELETE /v2/device'])
  // The app removes the device from its own list once the cloud has deleted it.
  expect(ThingsStore.thingsList.map(({ deviceid }) => deviceid)).toEqual(['lamp', 'hub'])
  // `restoreAllMocks` doesn't undo stubbed globals, so `fetch` is restored here.
  vi.unstubAllGlobals()
  setHttpContext(before)
  currentUserStore.at = ''
  Reflect.deleteProperty(DataStore, 'host')
  if (host) Object.defineProperty(DataStore, 'host', host)
})

test('a device’s report can neither replace methods of the state object nor add fields to it', () => {
  const thing = createThing({ isDynamicDevice: true, dynamicDeviceJSON: DynamicFunctionTemplates['uiid226'] })
  // `updateParams` and `thing` are also names of the object's own members. The calls below work
  // only if the reported values haven't replaced them.
  const protocol = new DynamicDeviceProtocol({ switch: null, updateParams: 1, thing: 2, plain: 3 }, thing)
  const seen: unknown[] = []
  // The autorun runs again when `switch` changes, so `seen` shows that the field is observable:
  // null at first, then false.
  const stop = autorun(() => seen.push((protocol as Params)['switch']))
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  const change = { switch: false, stranger: 4, plain: 5 }
  protocol.updateParams(change)
  stop()
  expect(seen).toEqual([null, false])
  // The thing's params take over the whole report, including the field `stranger` that the
  // protocol object leaves out.
  expect(thing.params).toMatchObject(change) // which its page reads when it opens
  expect(protocol.thing).toBe(thing)
  expect(protocol).toMatchObject({ plain: 5 })
  expect(protocol).not.toHaveProperty('stranger')
  // The open plug-in, too, gets the report as it came.
  expect(notices).toEqual([['QXSDK_DEVICE_DATA_CHANGE_NOTIFY', change]])
  expect(protocol.toggle(false)).toEqual({ switch: true })
})

test('no plug-in opens while the app is locked, nor for another user after that', async () => {
  // Observable, so that code which waits for the lock notices when it opens.
  const isClosed = observable.box(true)
  vi.spyOn(appLock, 'isClosed').mockImplementation(() => isClosed.get())
  const navigate = vi.spyOn(pluginStandIns.NavigationModule, 'navigate').mockResolvedValue(undefined)
  const open = () => DynamicNavigateManager.getInstance().navigate({} as PluginSpec, '{}')
  const signIn = (apikey: string) => runInAction(() => Object.assign(currentUserStore, { at: apikey, apikey }))
  // `navigate` notes the user before it waits. The first call began before `other` signed in and
  // ends without opening anything; the second began afterwards and opens, which makes one call in
  // all.
  const first = open()
  signIn('other')
  const second = open()
  await Promise.resolve()
  expect(navigate).not.toHaveBeenCalled()
  runInAction(() => isClosed.set(false))
  await Promise.all([first, second])
  expect(navigate).toHaveBeenCalledTimes(1)
  signIn('')
})

test('the rights of a plug-in end as soon as another one is opened', async () => {
  const holder = DynamicDeviceHolder.getInstance()
  const events: string[] = []
  // Each event is noted with the id that the holder has at that moment, which shows whose rights
  // apply during each step.
  const note = (event: string) => void events.push(`${event} ${holder.deviceId}`)
  vi.spyOn(pluginStandIns.NavigationModule, 'goBack').mockImplementation(() => note('close'))
  const navigate = vi.spyOn(pluginStandIns.NavigationModule, 'navigate').mockImplementation(async () => note('open'))
  const manager = DynamicDownloadManager.getInstance()
  let fetched!: (isThere: boolean) => void
  // The test itself ends the search for the plug-in's file, and so can look at the holder while
  // the search is under way.
  const isThere = () => new Promise<boolean>((done) => (fetched = done))
  vi.spyOn(manager, 'bundleFileIsExist').mockImplementation(isThere)
  vi.spyOn(manager, 'getLocalUseableConfigAndBundle').mockResolvedValue({})
  const open = async (deviceid: string, isFound: boolean) => {
    const opening = manager.navigateToDynamicDetailScreen(9101, { deviceid })
    await vi.waitFor(() => expect(fetched).toBeTruthy())
    note('fetch')
    fetched(isFound)
    await opening
  }
  await open('fan', true)
  await open('curtain', false)
  // While the fan's plug-in is fetched no device has rights, hence the empty id. The curtain's
  // isn't found, so the fan's stays open and keeps its rights.
  expect(events.splice(0)).toEqual(['fetch ', 'open fan', 'fetch fan'])
  await open('curtain', true)
  // `goBack` empties the id before the screen closes, and the new id is set before the next one
  // opens, so at no time does the old screen have the new device's rights.
  expect(events).toEqual(['fetch fan', 'close ', 'open curtain'])
  // If the screen can't be opened, `navigate` empties the id again. The error itself ends in the
  // manager, as `open` doesn't reject.
  navigate.mockRejectedValueOnce(new Error('no room'))
  await open('fan', true)
  expect(holder.deviceId).toBe('')
})

test('if several plug-ins are opened at once, the last one stays open', async () => {
  const opened: string[] = []
  vi.spyOn(DynamicDownloadManager.getInstance(), 'navigateToDynamicDetailScreen').mockImplementation(
    async (_uiid, { deviceid }) => void opened.push(deviceid),
  )
  // All four calls come before the first opening has ended. The second `fan` and the second
  // `curtain` match the device in `opening` and are ignored, and the first `curtain` waits for the
  // fan.
  for (const deviceid of ['fan', 'fan', 'curtain', 'curtain']) openPlugin(createThing({ deviceid }))
  await vi.waitFor(() => expect(opened).toEqual(['fan', 'curtain']))
})

test('an open plug-in gets changes from a load of the home, and closes if its device is deleted', () => {
  const holder = DynamicDeviceHolder.getInstance()
  const goBack = vi.spyOn(pluginStandIns.NavigationModule, 'goBack').mockImplementation(() => undefined)
  const toast = vi.spyOn(ToastUtil, 'showToast').mockImplementation(() => undefined)
  // Replaces all things with new objects, as a load of the home does. With `isKnownWhole` set, a
  // device that is absent from the list counts as gone. The action makes both changes arrive as
  // one.
  const load = (...things: Params[]) =>
    runInAction(() => {
      ThingsStore.isKnownWhole = true
      ThingsStore.thingsList = things.map((fields) => createThing({ online: true, rawTags: {}, ...fields }))
    })
  const withTimers = (at: string) => ({ dynamicTimerData: new DynamicTimerData({} as Thing, [{ at }], []) })
  const stop = followOpenPlugin()
  load({ name: 'Fan', ...withTimers('21:00') }, { deviceid: 'lamp' })
  holder.setDeviceId('d')
  // The name and the timers are equal although the objects are new, and the lamp isn't the open
  // device, so no message may be sent.
  load({ name: 'Fan', ...withTimers('21:00') }, { deviceid: 'lamp', name: 'Other' })
  expect(notices).toEqual([])
  // Both differ now, and each has a message of its own with just the part that changed.
  load({ name: 'Big fan', ...withTimers('22:00') })
  expect(notices).toEqual([
    ['QXSDK_DEVICE_INFO_CHANGE_NOTIFY', { name: 'Big fan' }],
    ['QXSDK_DEVICE_TIMERS_CHANGE_NOTIFY', { enableTimerList: [{ at: '22:00' }], disableTimerList: [] }],
  ])
  // The open device is missing from the load: the plug-in closes, the user is told, and the id is
  // emptied.
  load({ deviceid: 'lamp' })
  expect([goBack.mock.calls.length, toast.mock.calls.length, holder.deviceId]).toEqual([1, 1, ''])

  // A deletion that the app announces itself closes the plug-in without a toast, so just the first
  // count goes up, from 1 to 2.
  holder.setDeviceId('lamp')
  thingEvents.thingDeleted.emit(ThingsStore.findDeviceEntityById('lamp')!)
  load({})
  expect([goBack.mock.calls.length, toast.mock.calls.length]).toEqual([2, 1])
  holder.setDeviceId('d')
  // After the user has left the plug-in no device is open, so even an empty home closes nothing
  // and shows nothing.
  emitNative('onPluginLeft', {})
  load()
  expect([goBack.mock.calls.length, toast.mock.calls.length]).toEqual([2, 1])
  stop()
})

test('a group opens the plug-in of its members, which gets the state that they report', () => {
  const fan = createThing({ isDynamicDevice: true, online: true, protocol: {}, params: observable({ switch: false }) })
  const group = new GroupEntity({ itemType: 3, itemData: { id: 'g' }, index: 0 })
  // The group takes over the member's type, which is why `opensPlugin` is true for it below.
  group.adoptType(fan)
  runInAction(() => {
    group.deviceList = [fan]
    ThingsStore.thingsList = [fan, group]
  })
  expect(opensPlugin(group)).toBe(true)
  DynamicDeviceHolder.getInstance().setDeviceId('g')
  const stop = followOpenPlugin()
  // The change is made to the member alone, while the open id is the group's. The message has the
  // new `switch` together with `online`.
  runInAction(() => (fan.params['switch'] = true))
  stop()
  expect(notices).toEqual([['QXSDK_DEVICE_DATA_CHANGE_NOTIFY', { switch: true, online: true }]])
})

test('opens the plug-in in the app’s package if the cloud’s newer one can’t be downloaded', async () => {
  const manager = DynamicDownloadManager.getInstance()
  const folder = manager.getAbsPathByUiidRule(manager.bundleFolder, 225, '1.0.0')
  // The list gives 225 an address and a digest, so the app tries the cloud's plug-in before the
  // one in its package.
  await DataStorageUtils.save('DYNAMIC_UIID_LIST', [{ uiid: 225, url: 'https://cloud.test/a.zip', md5: 'newer' }])
  await downloadDynamicUIIDList()
  const { PluginFilesModule, NavigationModule } = pluginStandIns
  // Does what unpacking the package would do: it leaves the code and the config in the folder for
  // version 1.0.0.
  const unpack = vi.spyOn(PluginFilesModule, 'copyAssertZipBundleToFile').mockImplementation(async () => {
    await files.makeFolder(folder)
    await files.writeText(`${folder}/index.bundle`, 'code')
    await files.writeText(`${folder}/uiid225.dynamic.config.json`, '{"version":"1"}')
    return true
  })
  const navigate = vi.spyOn(NavigationModule, 'navigate').mockResolvedValue(undefined)
  const download = vi.spyOn(manager, 'downloadBundle').mockResolvedValue({ error: -1, reason: 'downloadBundle err' })
  const remove = vi.spyOn(files, 'remove')
  // Each opening tries the download again and then opens the plug-in from the package. That is
  // unpacked once, as the second round finds its folder: the counts are 1, 1, 1 and then 2, 2, 1.
  for (const count of [1, 2]) {
    await manager.navigateToDynamicDetailScreen(225, { deviceid: 'd' })
    expect([navigate, download, unpack].map(({ mock }) => mock.calls.length)).toEqual([count, count, 1])
    // the file of another download, which has stopped this one
    const archives = manager.getAbsPathByUiidRule(manager.zipFolder, 225, '1.0.0')
    // `archives` ends with a separator, which is cut off to get the folder's path.
    await files.makeFolder(archives.slice(0, -1))
    await files.writeText(`${archives}uiid225.zip`, 'newest')
  }
  // Leaves time for a removal that might run after the opening, so that the next line would notice
  // it.
  await new Promise((done) => setTimeout(done, 50))
  expect(remove).not.toHaveBeenCalled()
  await files.remove(folder)
  // An empty list is stored, not deleted: `downloadDynamicUIIDList` keeps the present types if it
  // finds nothing in storage.
  await DataStorageUtils.save('DYNAMIC_UIID_LIST', [])
  await downloadDynamicUIIDList()
})

test('a plug-in without its config isn’t opened, and the user is told', async () => {
  const manager = DynamicDownloadManager.getInstance()
  const folder = manager.getAbsPathByUiidRule(manager.bundleFolder, 226, '1.0.0')
  const { PluginFilesModule, NavigationModule } = pluginStandIns
  // Unpacks the code without the config file, which the test before this one writes as well.
  vi.spyOn(PluginFilesModule, 'copyAssertZipBundleToFile').mockImplementation(async () => {
    await files.makeFolder(folder)
    await files.writeText(`${folder}/index.bundle`, 'code')
    return true
  })
  const navigate = vi.spyOn(NavigationModule, 'navigate').mockResolvedValue(undefined)
  const toast = vi.spyOn(ToastUtil, 'showToast').mockImplementation(() => undefined)
  await manager.navigateToDynamicDetailScreen(226, { deviceid: 'd' })
  expect([navigate.mock.calls.length, toast.mock.calls.length]).toEqual([0, 1])
  await files.remove(folder)
})

test('a plug-in that the user leaves while it loads keeps no other from opening', async () => {
  const frame = new PluginFrame()
  // `openPlugin` starts the next plug-in when the promise of the one before has settled. If
  // closing left it pending, nothing could open after that, and this test would time out.
  const opening = frame.open({ theme: 'light' } as PluginSpec, {}, '', () => undefined)
  frame.close()
  await opening
})

test('refuses an archive with an entry that leads out of its folder', async () => {
  const folder = `${files.documentPath}/unpacked`
  const archive = `${files.documentPath}/a.zip`
  const write = (entries: Record<string, string>) =>
    files.writeBytes(
      archive,
      zipSync(Object.fromEntries(Object.entries(entries).map(([name, text]) => [name, strToU8(text)]))),
    )
  // Seen from `unpacked`, the second name leads to the folder above it. The whole archive is
  // refused, so the harmless first entry must not be unpacked either.
  await write({ 'index.bundle': 'code', '../evil.txt': 'x' })
  await expect(unpackBundle(archive, folder)).rejects.toThrow()
  expect(await files.exists(folder)).toBe(false)
  expect(await files.exists(`${files.documentPath}/evil.txt`)).toBe(false)
  // A name with a folder in it is allowed, and the folder is made while unpacking.
  await write({ 'index.bundle': 'code', 'a/b.txt': 'b' })
  await unpackBundle(archive, folder)
  expect(await files.readText(`${folder}/a/b.txt`)).toBe('b')
  await files.remove(folder)
})
