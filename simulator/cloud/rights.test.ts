/*
 * Sends requests over HTTP to one simulator as Alex, Leo or Ann, and checks both the answers and
 * the world behind them. The tests look things up and add scenes directly in simulator.world,
 * while sendRequest goes through the cloud's routes with the user's own token. All tests share
 * that world, so what one changes remains for the next; the refusals in the table count on Ann
 * being outside Alex's home.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { V2ApiPaths, type V2Path } from '../../src/connectivity/http/paths'
import { demoAccount } from '../homes/demo'
import { serve } from '../serve'
import type { Account, Params, SimHome } from '../world/types'
import { getSceneBook } from './scenes'

// Leo is a member of Alex's home, Ann isn't. They send requests that the app doesn't offer them.

let simulator: Awaited<ReturnType<typeof serve>>
/**
 * Filled by beforeAll, so they are undefined while the tests are being declared. Code that needs
 * an account must read it inside a function that runs later.
 */
let [alex, leo, ann] = [] as unknown as [Account, Account, Account]
let maple: SimHome
beforeAll(async () => {
  // Port 0 lets the system pick a free port, so requests must take their address from
  // simulator.url.
  simulator = await serve({ port: 0, built: '.' })
  const find = (email: string) => simulator.world.findAccount('us', { email })!
  ;[alex, leo, ann] = [demoAccount.email, 'us@orvane.test', 'ann@orvane.test'].map(find) as [Account, Account, Account]
  maple = simulator.world.homes.find(({ name }) => name === 'Maple Street')!
})
afterAll(() => simulator.close())

const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
/**
 * Falls back to id for things that have no deviceid.
 */
const idOf = (name: string): string => findThing(name).itemData['deviceid'] ?? findThing(name).itemData['id']
/**
 * Finds a home that the account owns, so for Leo it doesn't give Maple Street, where he is only a
 * member.
 */
const homeOf = ({ apikey }: Account) => simulator.world.homes.find(({ owner }) => owner === apikey)!
/** Sends a request to the simulated cloud as this user, and returns its answer. */
async function sendRequest(account: Account, method: string, key: V2Path, fields: Params): Promise<Params> {
  // GET and DELETE carry their fields in the query, where each value becomes a string. Nested
  // fields only survive in the JSON body of the other methods.
  const hasQuery = ['GET', 'DELETE'].includes(method)
  const query = hasQuery ? `?${new URLSearchParams(fields)}` : ''
  const headers = { authorization: `Bearer ${simulator.world.signIn(account).at}` }
  const options = { method, headers, ...(!hasQuery && { body: JSON.stringify(fields) }) }
  return (await fetch(`${simulator.url}/region/us${V2ApiPaths[key]}${query}`, options)).json() as Promise<Params>
}

// The fields are functions because ids and homes only exist once beforeAll has run, which is after
// this table is built.
test.each<[who: string, method: string, path: V2Path, fields: () => Params]>([
  ['leo', 'POST', 'UPDATE_DEVICE_INFO', () => ({ deviceid: idOf('Kettle'), name: 'Mine' })],
  ['leo', 'POST', 'UPDATE_DEVICE_INFO', () => ({ deviceid: idOf('Kettle'), familyid: homeOf(leo).id })],
  ['leo', 'DELETE', 'DEVICE', () => ({ deviceid: idOf('Kettle') })],
  ['leo', 'POST', 'BATCH_DELETE_DEVICE', () => ({ deviceidList: [idOf('Kettle')] })],
  ['leo', 'POST', 'GROUP_ADD', () => ({ name: 'g', familyid: maple.id, mainDeviceId: idOf('Kettle') })],
  ['leo', 'POST', 'ROOM_THINGS', () => ({ familyid: homeOf(leo).id, thingList: [{ id: idOf('Kettle') }] })],
  ['ann', 'POST', 'ROOM_THINGS', () => ({ familyid: homeOf(ann).id, thingList: [{ id: idOf('Kettle') }] })],
  ['ann', 'POST', 'GROUP_ADD', () => ({ name: 'g', familyid: homeOf(ann).id, mainDeviceId: idOf('Kettle') })],
  [
    'ann',
    'POST',
    'DEVICE_TIMER',
    () => ({ deviceid: idOf('Kettle'), feature: 'autoControl', spanInfo: { timers: [] } }),
  ],
  ['ann', 'GET', 'IOT_IPC_VIDEO_FILE', () => ({ key: `${idOf('Front door')}-1` })],
  ['ann', 'POST', 'FAMILY_SHARE_ACCEPT', () => ({ shareID: maple.id })],
])('%s may not send this %s %s', async (who, method, path, fields) => {
  // Taken as text, since the world changes its objects in place: a kept reference would always
  // equal itself.
  const before = JSON.stringify([findThing('Kettle').itemData, maple.members, simulator.world.things.length])
  expect((await sendRequest({ leo, ann }[who]!, method, path, fields()))['error']).not.toBe(0)
  const after = JSON.stringify([findThing('Kettle').itemData, maple.members, simulator.world.things.length])
  expect(after).toBe(before)
})

test('a scene only controls devices that its owner may use', async () => {
  // The opposite of the kettle's present state, so that a command that gets through can be told
  // from one that doesn't: from 'on' the scene asks for 'off'.
  const params = { switch: findThing('Kettle').itemData['params'].switch === 'on' ? 'off' : 'on' }
  const step = { actionType: 'device', deviceInfo: { deviceid: idOf('Kettle'), params } }
  const run = async (account: Account, home: SimHome) => {
    // Puts the scene straight into the book, so that only the request to run it is tested.
    const { id } = getSceneBook(simulator.world).add(home, { sceneType: 'manual', operations: [step] })
    return (await sendRequest(account, 'POST', 'SMART_SCENE_V2_EXCUTE', { id }))['error']
  }
  // Ann owns this home, so she may run the scene. The 405 is the error of its action, because the
  // kettle isn't found for her home.
  expect(await run(ann, homeOf(ann))).toBe(405)
  expect(findThing('Kettle').itemData['params'].switch).not.toBe(params.switch)
  expect(await run(alex, maple)).toBe(0)
  expect(findThing('Kettle').itemData['params'].switch).toBe(params.switch)
})

test('only users of a blaster can read the keys of its remotes', async () => {
  const { macAddress } = findThing('Infrared blaster').itemData['params']
  const save = (account: Account, word: string) =>
    sendRequest(account, 'PUT', 'INFRARED_RC', { rid: 'r', zip: 1, rcCommand: { power: { srcCode: word } } })
  const read = async (account: Account) =>
    (await sendRequest(account, 'GET', 'INFRARED_RC', { macAddress, rid: 'r' }))['data']?.rcCommand?.power.srcCode
  // Ann saves first and under the same rid. If the remote were found by rid alone, Leo would read
  // her word in the next step.
  await save(ann, 'of a stranger')
  expect(await read(leo)).toBeUndefined()
  await save(alex, 'own')
  expect([await read(alex), await read(leo), await read(ann)]).toEqual(['own', 'own', undefined])
})

test('each person can use a card once: a removed member can’t come back with it', async () => {
  const { data } = await sendRequest(alex, 'POST', 'FAMILY_SHARE_CARD', { familyid: maple.id })
  const accept = async () => (await sendRequest(ann, 'POST', 'FAMILY_SHARE_ACCEPT', data))['error']
  // The calls run one after the other. The second repeats the first while Ann is still a member,
  // and is accepted as well; only her removal makes the card useless to her.
  expect([await accept(), await accept()]).toEqual([0, 0])
  await sendRequest(alex, 'DELETE', 'FAMILY_SHARE', { familyid: maple.id, apikey: ann.apikey })
  expect(await accept()).toBe(20011)
  expect(simulator.world.canSee(ann, maple)).toBe(false)
})

test('only the user who renames a borrowed device sees the new name', async () => {
  const light = idOf('Ann’s hall light')
  await sendRequest(alex, 'POST', 'UPDATE_DEVICE_INFO', { deviceid: light, name: 'Next door' })
  // Asks through the cloud rather than reading the thing's itemData, because the name depends on
  // who asks.
  const nameFor = async (account: Account) =>
    (await sendRequest(account, 'POST', 'THING', { thingList: [{ id: light }] }))['data'].thingList[0].itemData.name
  expect([await nameFor(alex), await nameFor(ann)]).toEqual(['Next door', 'Ann’s hall light'])
})
