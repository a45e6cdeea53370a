import { expect, test, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { homeStore } from '../../../things/model/HomeStore'
import type { StepContext } from './PairRun'
import { judgePartner, judgeRegistration, keepName } from './registration'

test('a partner’s device that stands at home is the user’s own, whatever the cloud calls it', async () => {
  homeStore.currentHome.id = 'home'
  const own = { itemType: 1, itemData: { deviceid: '1', params: { did: 'A' } } }
  const read = vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([] as never)
  const judge = (reply: object | false) => judgePartner(reply as never, ({ did }) => did === 'A', false)
  expect(await judge({ error: 30006 })).toBe(30006)
  expect(read).not.toHaveBeenCalled()
  expect([await judge({ error: 30005 }), await judge(false)]).toEqual([30005, 6000])
  read.mockResolvedValue([own] as never)
  expect(await judge({ error: 30005 })).toBe(own.itemData) // an earlier run of the app had begun to add it
  expect(await judge(false)).toBe(own.itemData)
})

test.each([
  ['a new device comes to the home from which it was added, before the next page opens', [], 1],
  ['one that stood in another home stays there', [{ itemData: { deviceid: '1', name: 'Iron' } }], 0],
  ['so does one of which this isn’t known', false, 0],
])('%s', async (_, cabin, moves) => {
  homeStore.currentHome.id = 'home'
  vi.spyOn(homeStore, 'ownHomeList', 'get').mockReturnValue([{ id: 'home' }, { id: 'cabin' }] as never)
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue(cabin as never)
  const itemData = { deviceid: '1', name: 'Plug', family: { familyid: 'cabin' } }
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [{ itemData }] } as never)
  let refuse = (_: object) => {}
  const refusal = new Promise<never>((_, fail) => (refuse = fail))
  refusal.catch(() => undefined)
  const move = vi.spyOn(HomeHttp, 'httpUpdateThingRoomPosition').mockReset().mockReturnValue(refusal)
  const context = { run: {}, info: { deviceid: '1' } } as unknown as StepContext
  await keepName(context)
  const reply = { error: 0 }
  const entry = PairErrorCode.getErrorCode().ESP_PAIR.RegisterDeviceToServerFail
  const handOn = vi.fn()
  const judged = judgeRegistration(reply, { entry }, context).then(handOn)
  await new Promise((done) => setTimeout(done, 20))
  expect([move.mock.calls.length, handOn.mock.calls.length]).toEqual([moves, 1 - moves])
  if (moves) expect(move).toHaveBeenCalledWith({ deviceid: '1', familyid: 'home', roomid: '' })
  refuse({ error: 406 }) // it is added all the same
  await judged
  expect(handOn).toHaveBeenCalledWith(reply)
})
