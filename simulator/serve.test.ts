/*
 * Tests the simulator from outside, with real HTTP requests and WebSockets to one server that all
 * tests share. They also reach into its `world` to sign in, add homes and things, or take a device
 * offline, and then check what clients are told. As the world is shared, tests that count things
 * make a home of their own, and each client signs in anew. The last test needs no server and calls
 * the check of a request's origin directly.
 */
import { createHmac } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { V2ApiPaths, type V2Path } from '../src/connectivity/http/paths'
import { getThirdPartConfig } from '../src/core/config/connectivity'
import { createWorld } from './createWorld'
import { demoAccount } from './homes/demo'
import { isOwnPage } from './http/sim'
import { serve } from './serve'
import type { Account, Params } from './world/types'

let simulator: Awaited<ReturnType<typeof serve>>
let demo: Account
beforeAll(async () => {
  // Port 0 lets the system pick a free one, and a given folder keeps the development server from
  // being started.
  simulator = await serve({ port: 0, built: '.' })
  simulator.world.clock.stop() // what devices report by themselves would be counted, too
  demo = simulator.world.findAccount('us', demoAccount)!
})
afterAll(() => simulator.close())

/** Sends a request to the simulated cloud, and returns its answer. */
async function sendRequest(method: string, key: V2Path, authorization: string, fields: Params = {}, region = 'us') {
  // `fetch` refuses a GET with a body, so its fields go into the query. Other methods send them as
  // JSON, which is `{}` if there are none.
  const query = method === 'GET' ? `?${new URLSearchParams(fields)}` : ''
  const body = method === 'GET' ? undefined : JSON.stringify(fields)
  const address = `${simulator.url}/region/${region}${V2ApiPaths[key]}${query}`
  return (await fetch(address, { method, body, headers: { authorization } })).json() as Promise<Params>
}

test('requests need the access token of a user of this region, until the user signs out', async () => {
  const { at, rt } = simulator.world.signIn(demo)
  // Gives only the error code of a simple request: 0 if the token is accepted, 401 if not.
  const enter = async (authorization: string, region?: string) =>
    (await sendRequest('GET', 'FAMILY', authorization, {}, region))['error']
  expect(await enter(`Bearer ${at}`)).toBe(0)
  // In turn: the token without its scheme, the refresh token, the token with a character too many,
  // the scheme alone, and nothing.
  for (const wrong of [at, `Bearer ${rt}`, `Bearer ${at}0`, 'Bearer ', '']) expect(await enter(wrong)).toBe(401)
  expect(await enter(`Bearer ${at}`, 'eu')).toBe(401)

  // A second world stands for a restarted simulator: it must still know the token. Its clock is
  // stopped here because `afterAll` closes only the shared simulator.
  const restarted = await createWorld()
  restarted.clock.stop()
  expect(restarted.tokens.find('at', at)?.email).toBe(demoAccount.email)

  await sendRequest('DELETE', 'LOGOUT', `Bearer ${at}`)
  expect(await enter(`Bearer ${at}`)).toBe(401)
})

test('a sign-in must be signed, and is sent on to the region of the account', async () => {
  // The signature covers the exact text of the body. It fits because `sendRequest` turns the same
  // object into the same JSON.
  const sign = (text: string) =>
    `Sign ${createHmac('sha256', getThirdPartConfig().segmentSecret).update(text).digest('base64')}`
  const signed = sign(JSON.stringify(demoAccount))
  expect(await sendRequest('POST', 'LOGIN', signed, demoAccount)).toMatchObject({ error: 0, data: { region: 'us' } })
  // One more field changes the body but not the signature, so the sign-in is refused.
  expect(await sendRequest('POST', 'LOGIN', signed, { ...demoAccount, lang: 'en' })).toMatchObject({ error: 401 })
  // The signature is right here, but the account belongs to another region. The answer names that
  // region, so that the client can ask there.
  const elsewhere = await sendRequest('POST', 'LOGIN', signed, demoAccount, 'eu')
  expect(elsewhere).toMatchObject({ error: 10004, data: { region: 'us' } })
})

/** Opens a lasting connection to the simulated cloud, as an app does for a signed-in user. */
async function connect(account: Account) {
  const socket = new WebSocket(`${simulator.url.replace('http', 'ws')}/api/ws`)
  const frames: Params[] = []
  // Listens before the connection opens, so that no frame is missed.
  socket.on('message', (data) => frames.push(JSON.parse(String(data))))
  await new Promise((done) => socket.once('open', done))
  // Each call signs in anew, so two connections of the same account have a token each and count as
  // two clients.
  const { at } = simulator.world.signIn(account)
  const send = (message: Params) => socket.send(JSON.stringify(message))
  send({ action: 'userOnline', sequence: '1', at, apikey: account.apikey })
  await expect.poll(() => frames.length).toBe(1)
  // Takes the answer to the greeting out of the list, so that tests start with no frames.
  expect(frames.pop()).toMatchObject({ error: 0, sequence: '1', config: { hbInterval: expect.any(Number) } })
  return { socket, frames, send }
}

test('a command is answered to its sender and pushed to other clients; a device’s report reaches all clients', async () => {
  const { world } = simulator
  const lamp = world.things.find(({ itemData }) => itemData['name'] === 'Desk lamp')!
  const { deviceid } = lamp.itemData
  const [one, other] = [await connect(demo), await connect(demo)]
  one.send({ action: 'update', sequence: '2', deviceid, params: { switch: 'on' } })
  // Waits for the push to the other client, then compares the sender's whole list: one answer, and
  // no copy of its own command.
  await expect.poll(() => other.frames.length).toBe(1)
  expect(one.frames).toEqual([{ error: 0, sequence: '2', deviceid }])
  expect(other.frames[0]).toMatchObject({ action: 'update', userAgent: 'app', seq: lamp.seq, params: { switch: 'on' } })

  world.setOnline(lamp, false)
  // Each client had one frame before, so the report brings both to two.
  await expect.poll(() => [one.frames.length, other.frames.length]).toEqual([2, 2])
  expect(one.frames[1]).toMatchObject({ action: 'sysmsg', userAgent: 'device', params: { online: false } })
  expect(one.frames[1]).not.toHaveProperty('seq')

  // Keeps the console quiet while a text that isn't JSON makes the server close this connection.
  // An unknown action, sent below by the other client, is answered with error 400 instead.
  const complaint = vi.spyOn(console, 'error').mockReturnValue()
  one.socket.send('nonsense')
  await new Promise((done) => one.socket.once('close', done))
  complaint.mockRestore()
  other.send({ action: 'sing', sequence: '3', deviceid })
  await expect.poll(() => other.frames.at(-1)).toMatchObject({ error: 400, sequence: '3' })
  other.socket.close()
})

test('the pages of a home’s list name each device once, even after others were removed and added', async () => {
  const { world } = simulator
  const home = world.addHomeOf(demo, 'Greenhouse')
  const add = () => world.addThing(home, { name: 'Lamp', uiid: 1 })
  // With 30 things to a page, 35 need two pages.
  const first = Array.from({ length: 35 }, add)
  // Removes the fourth lamp before another is added, so the count is 35 again, but places in the
  // list no longer agree with the order of adding.
  world.things.splice(world.things.indexOf(first[3]!), 1)
  add()
  const authorization = `Bearer ${world.signIn(demo).at}`
  const load = async (last?: Params): Promise<Params[]> => {
    // The second page starts from the index of the last thing on the first. Without such a thing
    // the field is left out.
    const fields = { familyid: home.id, num: 30, ...(last && { beginIndex: last['index'] }) }
    return (await sendRequest('GET', 'THING_PAGE', authorization, fields))['data'].thingList
  }
  const firstPage = await load()
  const seen = [...firstPage, ...(await load(firstPage.at(-1)))].map(({ itemData }) => itemData.deviceid)
  // The length shows that the pages hold 35 entries together, and the set that none of them is a
  // repetition.
  expect(seen).toHaveLength(35)
  expect(new Set(seen).size).toBe(35)
})

test('each phone learns whether others have changed the home since it has read it', async () => {
  const { world } = simulator
  const home = world.addHomeOf(demo, 'Attic')
  const { itemData } = world.addThing(home, { name: 'Lamp', uiid: 1 })
  // Two sign-ins of one account give two tokens, and the cloud tells the phones apart by these.
  const phones = [1, 2].map(() => `Bearer ${world.signIn(demo).at}`)
  const read = () => Promise.all(phones.map((phone) => sendRequest('GET', 'THING_PAGE', phone, { familyid: home.id })))
  const checkForChanges = () =>
    Promise.all(phones.map(async (phone) => (await sendRequest('POST', 'FAMILY_RESOURCE_CHECK', phone))['data'].update))
  // Both phones must read first, as changes are counted from there.
  await read()
  expect(await checkForChanges()).toEqual([false, false])
  await sendRequest('POST', 'DEVICE_TAGS', phones[0]!, { deviceid: itemData['deviceid'], tags: { rate: 1 } })
  // Only the phone that didn't make the change is told. Asking twice shows that the check itself
  // doesn't use up the news; only reading the home does.
  for (const _ of ['first', 'again']) expect(await checkForChanges()).toEqual([false, true])
  await read()
  expect(await checkForChanges()).toEqual([false, false])
})

// The columns are a name, whether the request is allowed, its method, path, host and origin. An
// `undefined` origin is a missing header, while 'null' is the text that browsers send for a page
// without one. A GET without an origin passes for the events but not for a command, even if the
// command's path ends in the same word. In the last row host and origin agree, which isn't enough
// for a foreign name.
test.each([
  ['the panel', true, 'POST', '/sim/panel/cut', 'localhost:5173', 'http://localhost:5173'],
  ['a tool without a page', true, 'POST', '/sim/panel/cut', '127.0.0.1:5173', undefined],
  ['a page that listens', true, 'GET', '/sim/panel/events', 'localhost:5173', undefined],
  ['a phone on its line', true, 'GET', '/sim/native/line', 'localhost:5173', 'http://localhost:5173'],
  ['a foreign page on a line', false, 'GET', '/sim/native/line', 'localhost:5173', 'https://elsewhere.example'],
  ['a picture on a foreign page', false, 'GET', '/sim/panel/cut', 'localhost:5173', undefined],
  ['a foreign page with a similar path', false, 'GET', '/sim/panel/cut/events', 'localhost:5173', undefined],
  ['a foreign page', false, 'POST', '/sim/panel/cut', 'localhost:5173', 'https://elsewhere.example'],
  ['a page without an origin', false, 'POST', '/sim/panel/cut', 'localhost:5173', 'null'],
  ['a foreign name for this machine', false, 'POST', '/sim/panel/cut', 'elsewhere.example', 'http://elsewhere.example'],
])('%s may control the home: %s', (_, may, method, url, host, origin) => {
  // The check reads only these parts of a request, so a plain object will do.
  expect(isOwnPage({ method, url, headers: { host, origin } } as unknown as IncomingMessage)).toBe(may)
})
