/*
 * Feeds `judgePartner` different answers of the cloud while the reading of the user's homes is
 * mocked, and checks whether a record or an error code comes back. The steps build on one another,
 * as each new mocked home list stays until the next one replaces it.
 */
import { expect, test, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { findAtHome, findPartnerName, judgePartner } from './registration'

test('a partner’s device that is in a home of the user counts as added, although the cloud calls it taken, unless its owner has lent it', async () => {
  homeStore.currentHome.id = 'home'
  const own = { itemType: 1, itemData: { deviceid: '1', params: { did: 'A' } } }
  const read = vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([] as never)
  const isIt = ({ did }: Record<string, unknown>) => did === 'A'
  const judge = (reply: object | false) => judgePartner(reply as never, isIt)
  // This code is neither of kind `noCloud` nor `others`, so it is returned without a search; that
  // must be checked before later calls read the homes.
  expect(await judge({ error: 30006 })).toBe(30006)
  expect(read).not.toHaveBeenCalled()
  // The home is readable but empty, so each code stands: 30005 as it came, and 6000 for a missing
  // answer.
  expect([await judge({ error: 30005 }), await judge(false)]).toEqual([30005, 6000])
  read.mockResolvedValue(false)
  // the cloud hasn't said whose it is: another account isn't blamed
  expect([await judge({ error: 30005 }), await findAtHome('1')]).toEqual([6000, false])
  // `sharedBy` excludes the record twice: in the home list and among the devices that the app
  // already holds.
  const lent = { ...own.itemData, name: 'Porch', sharedBy: { nickname: 'Mia' } }
  read.mockResolvedValue([{ ...own, itemData: lent }] as never)
  vi.spyOn(ThingsStore, 'getDevices').mockReturnValue([lent] as never)
  expect([await judge({ error: 30005 }), await findPartnerName(isIt)]).toEqual([30005, undefined])
  read.mockResolvedValue([own] as never)
  expect(await judge({ error: 30005 })).toBe(own.itemData) // an earlier run of the app had begun to add it
  expect(await judge(false)).toBe(own.itemData)
})
