import { expect, test, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { homeStore } from '../../../things/model/HomeStore'
import { judgePartner } from './registration'

test('a partner’s device that this phone has begun to add is its own, whatever the cloud calls it', async () => {
  homeStore.currentHome.id = 'home'
  const own = { itemType: 1, itemData: { deviceid: '1', params: { did: 'A' } } }
  const read = vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([] as never)
  const judge = (reply: object | false) => judgePartner(reply as never, 'A', ({ did }) => did === 'A')
  expect(await judge({ error: 30005 })).toBe(30005) // somebody else’s, for all that is known
  expect(read).not.toHaveBeenCalled()
  expect(await judge(false)).toBe(6000)
  read.mockResolvedValue([own] as never)
  expect(await judge({ error: 30005 })).toBe(own.itemData)
  expect(await judge(false)).toBe(own.itemData)
})
